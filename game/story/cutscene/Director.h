#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class AttachObject;
class SceneCamera;
class SceneLight;
class TimelinePlayer;
class Unit;

// Plays a cut scene: its timeline moves cameras and the units of the battle, which are put back at the end. Whoever
// wants to wait for the end asks CanPlay first; a scene that can't play ends at once, with all its callbacks.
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
    Vec3 originalPos;
    Quat originalRot;
    Ref<SceneObject> originalParent;
  };
  struct sVirtualCameraInfo {
    Ref<SceneCamera> vCam;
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

  static bool CanPlay();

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
  std::function<bool(bool)> OnStart, OnEnd;
  bool m_onStartParam = false, m_onEndParam = false;
  std::function<void()> OnEnd2, OnEnd3, OnHoldCallback, OnSkipBtnCallback, OnEndLoopOnce;
};
DESCRIBE(Director::sActorInfo, trackNumber, prefabName, parent)
DESCRIBE(Director, StartFrame, PauseGameBGM, holdCamPosition, showUIAfterEnd, backToActorOriginalPos, clickStartTime,
         loopStartTime, loopEndTime, showUIAniIndex, forceQuit, startPos, startRot, CharLight, moveToParentOnlyAniEvent,
         ChangeAllLayerToDirector, listActivationActorInfo, listAnimationActorInfo, camLayer)
