#pragma once
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/unit/Animations.h"

// Held: as many spins as the skill's first value says, steered by the stick, and a last blow. An option lets them go on
// for as long as her skill points last.
class SpinningCharge : public ActionChargeAttack {
  CLASS(SpinningCharge, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override { return VisionRange(eAnimation::ChargingStart); }

 private:
  Routine Spin();
  Routine SpinWhileSpLasts();
  void UpdateMoveOnAttack(float speed);
  void StopSpendingSp();
};
