#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/Animations.h"

class Clip;
class DataAsset;
class Material;
class ModelPart;
class Projectile;
class Shader;
class StatePlayer;
class Texture;
class Unit;

// Plays the animations of a unit's model and tells the unit what happens in them. It also knows the model's bones,
// meshes and materials. The unit's set-up calls Init, GetBones and LoadEvent, in this order.
class AniEvent : public Component {
  CLASS(AniEvent, Component)
 public:
  using sEvent = ::sEvent;
  using sAniInfo = ::sAniInfo;
  using sEffect = ::sEffect;
  using sSndEffect = ::sSndEffect;
  using sVoice = ::sVoice;
  using sProjectileInfo = ::sProjectileInfo;
  struct sAnimationClip {
    std::string Name;
    Ref<::Clip> Clip;
  };
  struct sState {
    sAniInfo info;
    EventList events;
  };
  using Materials = std::vector<Ref<Material>>;

  static constexpr int VERSION = 109;  // of the event files; the reader takes older ones, too

  // Handlers that the owner sets; each may be missing.
  std::function<bool(std::shared_ptr<sEvent> event, float atkRatio, bool notAniEventAtk)> OnAttack;
  std::function<bool(std::shared_ptr<sEvent> event)> OnFire;
  std::function<bool(float remainTime, float dist, bool ignoreTarget, float cutFrameLength)> OnStepForward;
  std::function<bool(float duration, Colour start, Colour end)> OnChangeColor;
  std::function<bool(float jumpPower, bool dirJump, bool fastFall)> OnJump;
  std::function<bool(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio, float fov, bool keep)>
      OnUseCameraSetting;
  std::function<void()> OnEndCameraSetting;
  std::function<bool(float duration, float power, float speed)> OnCameraShake;

  Ref<StatePlayer> AniAcc;  // set by the template: plays what the body plays on layer 0
  bool useRootMotion = true;
  Materials ListMtrl;  // all shader changes act on these

  // Event files
  void Init(Unit* owner, const std::string& folder, const std::string& faceAniControllerPath);
  const std::string& path() const { return m_path; }  // of the model's files, without ending
  bool LoadEvent(const DataAsset* aniEventFile, const DataAsset* aniSndEventFile);  // false without events
  bool LoadEventFileFromBinary(std::string_view bytes);  // false when damaged: what was loaded before stays
  bool LoadSndEventFileFromBinary(std::string_view bytes);
  static bool LoadProjectile(sEvent& event, std::size_t slot, std::string_view text);
  bool LoadEffect(sEffect& effect, std::string_view text) const;
  static bool LoadSndEff(sSndEffect& sound, std::string_view text);
  static bool LoadVoice(sVoice& voice, std::string_view text);
  const std::vector<sState>& dicAniEvent() const { return m_dicAniEvent; }  // in the file's order
  EventList* GetAniEventByStateName(std::string_view stateName);
  static eBehaviour GetBehaviourValue(std::string_view text);
  static eAttackDirection GetAtkDirValue(std::string_view text);
  static eHitDirection GetHitDirValue(std::string_view text);
  static EAttackAttr GetAtkAttrValue(std::string_view text);

  // Events that no file holds
  static std::shared_ptr<sEvent> CreateEvent(const sEvent& event);
  static void CopyEventForAttack(const sEvent& source, sEvent& destination);
  static std::shared_ptr<sEvent> CreateEvent(eBehaviour behaviour, int hitEffectId, eHitDirection hitDir,
                                             eAttackDirection atkDirection, float atkDirAngle, float atkRange,
                                             float atkRatio);
  static std::shared_ptr<sEvent> CreateEvent(eBehaviour behaviour, int hitEffectId, eHitDirection hitDir,
                                             const std::string& hitBoxBoneName, Vec3 hitBoxPosition,
                                             Vec3 hitBoxRotation, Vec3 hitBoxSize);
  static sProjectileInfo CreateProjectileInfo(Projectile* projectile);

  // Playing. PlayAni gives the clip's length in seconds, 0 when it can't play.
  float PlayAni(eAnimation type, bool crossFade = false, float duration = 0, float from = 0, int layer = 0);
  void StopAni(eAnimation type);
  void Clear(bool all);
  void PlayFaceAni(eFaceAnimation type, int layer = 0);
  void SampleAnimation(eAnimation type, float time);
  eAniPlayingState IsAniPlaying(eAnimation type, bool checkLoop = false) const;
  eAniPlayingState IsEndCutFrame(eAnimation type) const;
  bool IsLyingAni() const;
  bool IsCurAnyAttackAni() const;
  bool HasAni(eAnimation type) const { return GetAniClip(type); }
  Clip* GetAniClip(eAnimation type) const;
  const Ref<Clip>& curAniClip() const { return m_curAniClip; }
  eAnimation curAniType() const { return m_curAniType; }
  const Ref<StatePlayer>& aniFace() const { return m_faceAni; }
  const sAniInfo* GetAniInfo(std::string_view clipName) const;
  const sAniInfo* GetAniInfo(eAnimation type) const;
  const EventList* GetAniEvent(std::string_view clipName) const;

  // In seconds, 0 without such a state
  float GetCutFrameLength(eAnimation type) const;
  float GetCutFrameNomalizedTime(eAnimation type) const;
  float GetCurCutFrameLength() const;
  float GetFrameLength(eAnimation type, float frame) const;
  float GetAniLength(eAnimation type) const;
  float GetAniEndFrame(eAnimation type) const;  // in frames

  // Speed and pause
  float aniSpeed() const;  // as it plays now: 0 in a pause
  void SetAniSpeed(float speed, bool changeEffectSpeed);
  void Pause();
  void PauseFrame();   // the short stop of a hit
  void ResumeFrame();  // from that; a paused one stays so
  void Resume();       // from both
  bool IsPause() const;
  bool isPauseFrame() const { return m_pauseFrame; }

  // Root motion: the unit walks as its root bone does
  SceneObject* root() const { return m_root.get(); }
  void StartRootMotion();
  void EndRootMotion();
  void Reset();
  void OnAfterFrame() override;

  // Timing of the events, in fixed steps
  void OnFixedStep() override;
  void PlayBehaviour(const std::shared_ptr<sEvent>& event);
  void StopEvent(const EventList& list, bool inLoop, bool clear);
  void StopCurEvent(bool inLoop);
  void PassBeforeEvent(float normalizedTime);
  float GetCurrentFrame() const;
  float normalizedTime() const { return m_normalizedTime; }  // in lengths of the clip; grows past 1 in a loop
  int curLoopCount() const { return m_loopCount; }

  // What events show and sound
  void PlayEventParticles(const EffectList& effects, bool play);
  void SetParticlePos(sEffect& effect, const SceneObject* bone) const;
  void PlaySound(std::vector<sSndEffect>& sounds);
  void PlayVoice(std::vector<sVoice>& voices);
  void UseCameraSetting(sEvent& event);
  void PlayCameraShake(sEvent& event);
  void StopEffects();
  void InitTransform();
  EventList GetAllEventByEffectsWithBoneName(std::string_view boneName) const;

  // Attack events of a state
  std::shared_ptr<sEvent> GetFirstAttackEvent(eAnimation type) const;
  std::shared_ptr<sEvent> GetLastAttackEvent(eAnimation type) const;
  std::shared_ptr<sEvent> GetNextAttackEvent(eAnimation type, bool checkFired) const;
  EventList GetAllAttackEvent(eAnimation type) const;
  EventList GetAllMeleeAttackEvent(eAnimation type) const;
  std::vector<Ref<Projectile>> GetAllProjectile(eAnimation type) const;
  std::shared_ptr<sEvent> GetEventOnEndAction(eAnimation type) const;
  std::shared_ptr<sEvent> IsPossibleToEvade(eAnimation type) const;  // the attack that a dodge would evade now

  // Events of the current state
  bool IsAfterFirstAttackEvent() const;
  bool IsAfterLastAttackEvent() const;
  float GetFirstAttackEventFrame() const;
  float GetFirstAttackEventLength(eAnimation type) const;
  float GetFirstAttackEventRange() const;
  float GetLastAttackEventFrame() const;
  float GetLastAttackEventLength(eAnimation type) const;
  std::shared_ptr<sEvent> GetEvent(eBehaviour behaviour) const;
  bool IsAllEventEnd(eAnimation type) const;

  // Meshes and bones
  void GetBones();  // collects both, and the materials
  SceneObject* GetBoneByName(std::string_view name) const;
  const std::string* GetBoneName(std::size_t index) const;
  SceneObject* GetBone(std::size_t index) const;
  std::size_t GetBoneIndex(std::string_view name) const;  // 0 for an unknown one
  const std::vector<std::string>& listBoneName() const { return m_listBoneName; }
  const std::vector<Ref<ModelPart>>& listSkinnedMesh() const { return m_listSkinnedMesh; }
  const std::vector<Ref<ModelPart>>& listMesh() const { return m_listMesh; }
  const Ref<ModelPart>& faceSkinnedMesh() const { return m_faceSkinnedMesh; }
  SceneObject* shyFaceMeshObj() const { return m_shyFaceMeshObj.get(); }
  void ShowMesh(bool show);
  bool HasMesh(std::string_view name) const;
  ModelPart* GetMeshByName(std::string_view name) const;

  // Materials and their shaders
  Materials GetAllMtrl() const;
  void SetMtrl(Material* material, Texture* mainTexture, std::string_view textureName);
  void RestoreMtrl();
  void AddMtrl(Material* material);
  void RemoveMtrl(Material* material);
  void SetShader(Shader* shader);
  void ChangeShader(const Shader* from, Shader* to);
  void RestoreOriginalShader();
  void SetShaderColor(std::string_view property, Colour colour);
  Colour GetShaderColor(std::string_view property, std::size_t index) const;
  void SetShaderAlpha(std::string_view property, float alpha);
  void SetShaderFloat(std::string_view property, float value);
  void BackupOriginalShaderProperties(bool withColors);
  void RestoreOriginalColor();    // all that was backed up
  void SetOriginalShaderColor();  // only the light on the rim
  void SetFlash(Colour colour, float min, float max, float duration);
  void EndFlash();

  void OnDestroyed() override;

 private:
  // Loading
  static void RemoveObjects(const EventList& events);
  static void LoadProjectiles(sEvent& event);
  static void AddSounds(EventList& events, const AniSoundFile::Entry& entry);

  const sState* Find(eAnimation type) const;        // by the state's name
  const sState* FindPlayed(eAnimation type) const;  // whose events run while that state plays
  const EventList& EventsOf(eAnimation type) const;
  const EventList& CurrentEvents() const;
  float TimeOf(eAnimation type) const;
  eAniPlayingState PlayingState(eAnimation type, bool over) const;
  void CheckEvent();
  SceneObject& Body() const;
  void PlaceAtFeet(const sEffect& effect) const;
  int SpeakerId() const;
  Routine UpdateParticlePos(std::shared_ptr<sEffect> effect);
  void CollectMeshes(std::vector<Ref<ModelPart>>& meshes, std::vector<Materials>& materials, bool skinned);
  template <class F>
  void EachMesh(F visit) const;
  Routine UpdateFlash(float duration);
  void Backup(std::string_view property);
  void Restore(std::string_view property);

  Ref<Unit> m_owner;
  Ref<StatePlayer> m_ani, m_faceAni;
  std::string m_path;
  std::vector<sAnimationClip> m_aniClips;  // in the order of the controller
  std::vector<sState> m_dicAniEvent;       // in the order of the file

  // What plays now
  eAnimation m_curAniType = eAnimation::Idle01;
  const sState* m_current = nullptr;
  Ref<Clip> m_curAniClip;
  float m_normalizedTime = 0, m_aniSpeed = 1;
  int m_loopCount = 0;
  int m_plays = 0;                                                // counts starts and stops
  bool m_startAni = false, m_pauseFrame = false, m_held = false;  // held: by Pause

  Ref<SceneObject> m_root;
  Quat m_originalRootRot;
  bool m_startRootMotion = false;
  Vec3 mOffset;  // of the root bone, as seen last

  std::vector<Ref<ModelPart>> m_listSkinnedMesh, m_listMesh;
  std::vector<Materials> m_listSkinnedMeshMtrl, m_listMeshMtrl;  // of each mesh, as found
  // What effects change of a material, as it was.
  struct sOriginal {
    Ref<Material> material;
    std::string_view property;
    std::variant<Colour, float> value;
  };
  std::vector<sOriginal> m_listOriginal;
  std::vector<Ref<Shader>> m_listOriginalShader;  // of each material
  Ref<ModelPart> m_faceSkinnedMesh;
  Ref<SceneObject> m_shyFaceMeshObj;
  std::vector<Ref<Particles>> m_listAttachedParticle;
  std::unordered_map<std::string, Ref<SceneObject>> m_dicBone;
  std::vector<std::string> m_listBoneName;  // in the order of discovery
  RoutineHandle m_crFlash;
};
DESCRIBE(AniEvent, AniAcc)
