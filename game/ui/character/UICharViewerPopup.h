#pragma once
#include "engine/render/SceneCamera.h"
#include "game/ui/framework/Screen.h"

struct RewardData;
class PositionTween;

// A heroine, a monster's figure or a weapon over the whole screen: the player turns it, comes nearer and looks about.
// The picture is that of the screen below, which gets everything back as it was. On phones it lies on its side, and so
// do the drags.
class UICharViewerPopup : public FComponent {
  CLASS(UICharViewerPopup, FComponent)
 public:
  Part<PushButton> kBackBtn;
  Part<SceneObject> VerticalBackBtnPos, HorizontalBackBtnPos;  // where it stands on phones, and elsewhere
  Part<SceneObject> kCharTexRoot;                              // holds the borrowed picture
  Part<TextureView> m_rewardCharTex;                           // its own one, for rewards

  void InitViewer(const std::string& prevUI, SceneObject& picture, SceneObject* parent);
  void InitWeaponViewer(const std::string& prevUI, SceneObject& picture, SceneObject* parent);
  void CreateCharViewer(const RewardData& reward);
  void OnClick_BackBtn() { OnClickClose(); }

  void OnDisabled() override;
  void OnFrame() override;
  void InitComponent() override;
  void OnClickClose() override;  // not before it has come in

 private:
  // A camera or a model, and how it was.
  struct Kept {
    Ref<SceneObject> object;
    Vec3 position;
    Quat rotation;
  };
  static Kept Keep(Component* component);
  static void GiveBack(Kept& kept);

  void Borrow(const std::string& prevUI, SceneObject& picture, SceneObject* parent);
  void AimAt(SceneCamera* camera);
  void TurnPicture(bool onItsSide);
  void ActionFlagDelay();
  void ReturnPicture();
  void CharRotation(Vec3 drag);
  void MoveCamera(Vec3 drag);

  std::string m_prevUI;  // whose picture it is
  Ref<TextureView> m_charTex;
  Ref<SceneObject> m_originParent;
  Vec3 m_originPos;
  int _width = 0, _height = 0;
  Vec3 m_originFrom, m_originTo;  // of a weapon's own motion
  Kept _camera, _model;
  float m_charCameraSize = 0;
  bool m_weaponViewer = false, m_rewardChar = false;
  bool m_actionFlag = false;  // it stands: the player may turn and close it
};
DESCRIBE(UICharViewerPopup, kBackBtn, VerticalBackBtnPos, HorizontalBackBtnPos, kCharTexRoot, m_rewardCharTex)
OPERATIONS(UICharViewerPopup, OnClick_BackBtn)
