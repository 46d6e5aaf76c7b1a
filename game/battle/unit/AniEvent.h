#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/unit/AniEventTypes.h"

class Clip;
class StatePlayer;
class Unit;

// Plays the animations of a unit's model and tells the unit what happens in them.
class AniEvent : public Component {
  CLASS(AniEvent, Component)
 public:
  using sEvent = ::sEvent;
  using sAniInfo = ::sAniInfo;

  // Set-up
  void Init(Unit* owner, const std::string& folder, const std::string& faceAniControllerPath);
  bool LoadEvent(std::string_view eventFile, std::string_view soundFile);
  SceneObject* GetBoneByName(std::string_view name) const;

  // Playing
  float PlayAni(eAnimation type, bool crossFade = false, float duration = 0, float from = 0, int layer = 0);
  void StopAni(eAnimation type);
  void Clear(bool all);
  eAniPlayingState IsAniPlaying(eAnimation type, bool checkLoop) const;
  eAnimation curAniType() const { return m_curAniType; }
  bool HasAni(eAnimation type) const { return GetAniClip(type); }
  const Clip* GetAniClip(eAnimation type) const;
  float GetCutFrameLength(eAnimation type) const;
  float GetCurCutFrameLength() const;

  // Speed and pause
  float aniSpeed() const;
  void SetAniSpeed(float speed, bool changeEffectSpeed);
  void PauseFrame();
  void Resume();
  bool isPauseFrame() const { return m_pauseFrame; }

  // Timing
  void OnFixedStep() override;
  void PlayBehaviour(const std::shared_ptr<sEvent>& event);
  void StopEvent(EventList& list, bool inLoop, bool clear);
  float normalizedTime() const;
  float GetCurrentFrame() const;

  // Queries
  std::shared_ptr<sEvent> GetFirstAttackEvent(eAnimation type) const;
  EventList GetAllAttackEvent(eAnimation type) const;

  std::function<bool(std::shared_ptr<sEvent>, float, bool)> OnAttack;
  std::function<bool(std::shared_ptr<sEvent>)> OnFire;
  std::function<bool(float, float, bool, float)> OnStepForward;

 private:
  struct State {
    sAniInfo info;
    EventList events;
    Ref<Clip> clip;
  };
  const State* Find(eAnimation type) const;
  void CheckEvent();

  Ref<Unit> m_owner;
  Ref<StatePlayer> m_ani;
  std::vector<State> m_states;  // in the file's order
  State* m_current = nullptr;
  eAnimation m_curAniType = eAnimation::Idle01;
  float m_aniSpeed = 1, m_normalizedTime = 0;
  int m_loopCount = 0;
  bool m_startAni = false, m_pauseFrame = false;
};
