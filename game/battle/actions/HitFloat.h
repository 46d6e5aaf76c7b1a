/*
 * Declares the reaction of a launched unit as a state machine: Init binds one Change method to
 * each state, UpdateAction decides when to move on, and OnUpdating redirects the flight when
 * another hit comes.
 */
#pragma once
#include "game/battle/actions/ActionHitBase.h"
#include "game/battle/unit/State.h"

// Thrown into the air, juggled there, and down to the ground.
class HitFloat : public ActionHitBase {
  CLASS(HitFloat, ActionHitBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Float, Fall, FloatEnd, Bounding, DownIdle, End)
  static constexpr float DOWN_IDLE_TIME = 0.5f;  // seconds on the ground

  eState state() const { return m_state.current<eState>(); }

  HitFloat();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;

 private:
  bool ChangeStartState(bool changeAni);
  bool ChangeFloatState(bool changeAni);
  bool ChangeFallState(bool changeAni);
  bool ChangeFloatEndState(bool changeAni);
  bool ChangeBoundingState(bool changeAni);
  bool ChangeDownIdleState(bool changeAni);
  bool ChangeEndState(bool changeAni);

  ::State m_state;
  // Where Fall leads on landing. It is FloatEnd at the start of each flight, and Bounding after a
  // slam if the unit can bounce.
  eState m_nextFallState = eState::FloatEnd;
};
