#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class AttachObject;
class Panel;
class Player;
class SceneLight;
class ShotCamera;
class TimelinePlayer;
class TrackOutput;
class Unit;

// Plays a cut scene: its timeline moves cameras and the units of the battle. However it ends, camera, units, input and
// HUD are given back before anybody is told. A scene without a timeline ends at once, with all its callbacks.
class Director : public Component {
  CLASS(Director, Component)
 public:
  // One place for an actor.
  struct sActorInfo {
    std::string trackNumber;   // "0", or what follows the track's default name
    std::string prefabName;    // whom the track moves; empty for nobody
    Part<SceneObject> parent;  // where the actor hangs meanwhile
    bool isEnemy = false;
    Ref<Unit> unit;  // one of these two at most
    Ref<AttachObject> attachObj;
    Vec3 originalPos;  // in the world
    Quat originalRot;
    Place originalPlace;  // of what was hung up, under its parent
    Ref<SceneObject> originalParent;
  };
  struct sVirtualCameraInfo {
    Ref<ShotCamera> vCam;
    Vec3 originalVitualCameraLocalPos;
    Quat originalVitualCameraLocalRot;
    float originalFieldOfView = 0, PrevFOV = 0;  // degrees
  };

  static inline bool IsPlaying = false;  // one that stops at its end
  static inline Ref<Director> CurrentPlaying;

  // Set by the template
  float StartFrame = 0;  // 60 a second
  bool PauseGameBGM = false;
  bool holdCamPosition = false;
  bool showUIAfterEnd = true;
  bool backToActorOriginalPos = true;
  float clickStartTime = 0;
  float loopStartTime = 0, loopEndTime = 0;  // seconds
  int showUIAniIndex = 0;
  bool forceQuit = false;  // the Select key ends it
  Vec3 startPos, startRot;
  Part<SceneLight> CharLight;
  bool moveToParentOnlyAniEvent = false;
  bool ChangeAllLayerToDirector = false;
  std::vector<sActorInfo> listActivationActorInfo, listAnimationActorInfo;
  int camLayer = 0;  // what the camera sees meanwhile

  bool isPause = false, isEnd = false;

  virtual void Init(Unit* owner);  // the owner may be none
  virtual void Play();
  virtual Routine EndDirector();   // watches for the end
  void ForceQuit(bool isSkipBtn);  // ends it now
  void End();
  void Pause();
  void Resume();
  void SetTime(float time);  // only forwards
  void SetLoop(float startTime, float endTime);
  void EndLoop();
  void LockInput(bool lockInput);
  float GetDuration() const;  // seconds
  float GetTime() const;
  void Hide();
  void ActiveCanvas(bool active);
  void BindingActors();
  Unit* GetUnitOrNullByName(const std::string& name) const;
  const Ref<TimelinePlayer>& playableDirector() const { return m_timeline; }
  const Ref<Unit>& owner() const { return Owner; }

  void OnCreated() override;
  void OnFrame() override;
  void OnAfterFrame() override;
  void OnDestroyed() override;

  // They stay for the next play, but for those of the hold and of the first loop.
  void SetCallbackOnStart(std::function<bool(bool)> CallbackOnStart, bool param);
  void SetCallbackOnEnd(std::function<bool(bool)> CallbackOnEnd, bool param);
  void SetCallbackOnEnd2(std::function<void()> CallbackOnEnd2);
  void SetCallbackOnEnd3(std::function<void()> CallbackOnEnd3);
  void SetHoldCallbackOnHoldCallback(std::function<void()> CallbackOnHoldCallback);
  void SetSkipBtnCallback(std::function<void()> callback);
  void SetCallbackOnEndLoopOnce(std::function<void()> callbackOnEndLoopOnce);

 protected:
  Ref<Unit> Owner;
  Ref<TimelinePlayer> m_timeline;
  float m_endTime = 0;    // seconds
  float m_checkTime = 0;  // the scene's own clock; only some scenes advance it
  bool m_lockInput = false;
  bool m_loopSection = false;
  std::function<bool(bool)> OnStart, OnEnd;
  bool m_onStartParam = false, m_onEndParam = false;
  std::function<void()> OnEnd2, OnEnd3, OnHoldCallback, OnSkipBtnCallback, OnEndLoopOnce;

 private:
  void TakeCamera();
  void FreezeBattle();
  void TakeOwner();
  void GiveBackOwner();
  void GiveBackCamera();
  void GiveBackShots();
  void GiveBackBattle();

  // Actors
  struct ActorCounts {
    int clones = 0, unitWeapons = 0;  // the number of the next one
  };
  void BindAnimation(TrackOutput& track, ActorCounts& counts);
  void BindActivation(TrackOutput& track, ActorCounts& counts);
  SceneObject* FindActor(sActorInfo& actor, ActorCounts& counts, bool animated);
  SceneObject* FindUnitWeapon(sActorInfo& actor, ActorCounts& counts, bool animated);
  SceneObject* FindNamed(sActorInfo& actor, bool animated);
  Player* Heroine() const;
  SceneObject* HungObject(const sActorInfo& actor) const;
  void RememberPoses();
  void HangActors();
  void KeepActors();
  void GiveBackActors();
  void GiveBackPlace(sActorInfo& actor) const;

  std::vector<sVirtualCameraInfo> m_listVirtualCamInfo;
  std::vector<sActorInfo*> m_listActor;  // those of this play
  Ref<Panel> m_canvas, mCanvas;          // the first one; the one that a pause hid
  Vec3 OwnerStartPos, OwnerStartRot, OwnerScale;
  float mInGameCameraFOV = 0, mInGameCameraNearClip = 0, mInGameCameraFarClip = 0;
  bool mbSkip = false, mbUseFog = false;
  bool m_holds = false;  // camera, units and input are taken
};
DESCRIBE(Director::sActorInfo, trackNumber, prefabName, parent)
DESCRIBE(Director, StartFrame, PauseGameBGM, holdCamPosition, showUIAfterEnd, backToActorOriginalPos, clickStartTime,
         loopStartTime, loopEndTime, showUIAniIndex, forceQuit, startPos, startRot, CharLight, moveToParentOnlyAniEvent,
         ChangeAllLayerToDirector, listActivationActorInfo, listAnimationActorInfo, camLayer)
