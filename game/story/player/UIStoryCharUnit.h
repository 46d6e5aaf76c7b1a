#pragma once
#include <array>
#include <map>
#include <string>

#include "engine/audio/SoundSource.h"
#include "engine/scene/Component.h"

class AttachObject;
class FigureUnit;
class FLabelTextShow;
class PositionTween;
class RotationTween;
class ScaleTween;
class SceneLight;
class UIStroyPopup;
enum class eAnimation : std::int32_t;

// One character of a story: a figure that stands among the widgets of the story player.
//
// Places are slots: across the screen one is 256 units wide, with 0 in the middle; in depth one is 300, higher further
// away. Until it is placed, a character waits far to the right of the screen.
class UIStoryCharUnit : public Component {
  CLASS(UIStoryCharUnit, Component)
 public:
  NESTED_ENUM(eStoryCharUnitState, std::int32_t, Talk, Listen, Stand, None)

  void Init(UIStroyPopup* popup);
  void InitLoadChar(UIStroyPopup* popup, const std::string& path, const std::string& faceAnimatorPath, float yAxis);
  bool LoadChar(const std::string& path, const std::string& faceAnimatorPath);

  void SetPos(float pos);
  void SetPos(int pos, float duration);                        // at one of the player's anchors
  void MovePos(float toPos, float duration, bool bNoneZaxis);  // bNoneZaxis: its depth stays
  void SetZAxis(float pos);
  void SetRootPosY(float y);
  void ReSetPosistion();  // back to where it waits
  void SetCharRotation(float yAngle, float duration);
  void SetCharLocalScale(float scale);

  void SetCharAlpha(bool b, float duration);             // b: it fades out, else in
  void SetCharAlpha(bool b, float pos, float duration);  // and then stands in that slot
  void Talk(float duration);
  void Listen(float duration);  // darker
  void Stand(float duration);
  eStoryCharUnitState UnitState() const { return m_unitState; }

  // Names, with commas between them: of the body's animation and the one that follows it ("NONE": it stays so), and of
  // the face's, by layer.
  void SetAnimation(const std::string& bodyAni, const std::string& faceAni, const std::string& faceAniWeight);
  void SetDefaultAnimation();
  void SetShyFace(bool b);

  void ShowWeapon(const std::string& bundlePath);
  void HideWeapon();
  void PlayShakeChar(float amount);
  void StopShakeChar();

  float PlayVoice(const std::string& voiceBundleName, const std::string& voiceFileName);  // gives its length in seconds
  void StopVoice();
  void PlayTextOnly(FLabelTextShow* scrollText, float mouthTime, float mouthHeight);  // the mouth moves with the text
  void StopTextOnly();

  const Ref<FigureUnit>& Figure() const { return m_FigureUnit; }
  SceneObject* Root() const { return kRoot.get(); }  // stands in the slot

  void OnFrame() override;

 private:
  void SetState(eStoryCharUnitState state, float brightness);
  float Move(eAnimation move);                 // gives its length in seconds
  void ShowShare(float share, float outline);  // of a fading figure
  void StartFading(bool out, float duration, bool endMove);
  void EndFading();
  void MoveLips();
  void ReadDeveloperKeys();
  void SetMouth(float weight);
  float Mouth() const;
  bool HasFace() const;
  AttachObject* AttachWeapon(const std::string& bundlePath);
  Routine Fading(bool out, float duration, bool endMove);
  Routine Shaking();
  Routine Mouthing(Ref<FLabelTextShow> scrollText, float mouthTime, float mouthHeight);

  Ref<PositionTween> kPosition;
  Ref<RotationTween> kRotation;
  Ref<ScaleTween> kScale;
  Ref<SceneObject> kRoot;
  Ref<UIStroyPopup> _stroypopup;
  Ref<FigureUnit> m_FigureUnit;
  Ref<SceneLight> m_FigureLight;
  float m_localYaxisPos = 0;
  eAnimation m_endAni{};  // that follows the present one; None: the idle pose
  Ref<SoundSource> m_VoicePlayer;
  float m_moveToPos = 0;
  std::map<std::string, Ref<AttachObject>> m_weaponDic;
  Vec3 m_defaultPos;
  eStoryCharUnitState m_unitState = eStoryCharUnitState::None;
  bool m_textOnly = false;
  RoutineHandle m_crTextOnly, m_crAlpha, m_crShake;
  bool m_charAlphaing = false, m_alphaFlag = false, m_alphaEndMove = false;
  Vec3 m_shakeOriginPos;
  float m_shakeAmount = 1;
};

// Makes the characters of stories.
class StoryCharUnit {
 public:
  static UIStoryCharUnit* CreateStoryUnit(UIStroyPopup* popup, SceneObject* parent);
  static UIStoryCharUnit* CreateStoryUnit(UIStroyPopup* popup, SceneObject* parent, const std::string& path,
                                          const std::string& faceAnimatorPath, const std::string& yAxis);
};
