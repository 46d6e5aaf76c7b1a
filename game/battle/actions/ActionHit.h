#pragma once
#include <vector>

#include "game/battle/actions/ActionHitBase.h"

class HitStun;

// How a unit reacts to a hit: it flinches, floats, goes down, is knocked back or stunned, and stands up again.
class ActionHit : public ActionHitBase {
  CLASS(ActionHit, ActionHitBase)
 public:
  NESTED_ENUM(eState, std::int32_t, None = -1, Normal = 0, Float, Down, KnockBack, Stun, StandUp, Die, Abnormal)

  eState State = eState::None;  // the running reaction

  ActionHit();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;

  bool IsDownState() const;  // it lies on the ground after a fall
  HitStun* GetCurrentStunHitOrNull() const;

 private:
  ActionHitBase& Current() const { return *mListHitAction[mCurHitStateIndex]; }
  void React();

  std::vector<Ref<ActionHitBase>> mListHitAction;  // in the order of eState
  int mCurHitStateIndex = 0;
  std::vector<eState> mListNextState;
  bool mSkipUpdate = false;  // the hit went to ActionImmune
};

// A short show of being immune to what the hit would have done.
class ActionImmune : public ActionBase {
  CLASS(ActionImmune, ActionBase)
 public:
  ActionImmune();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;

 private:
  eAnimation m_curAni{};
};
