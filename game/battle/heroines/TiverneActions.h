#pragma once
#include "game/battle/actions/ActionComboAttack.h"

// A combo whose second and third blow may be held: the longer, the harder they fall.
class ActionTiverneComboAttack : public ActionComboAttack {
  CLASS(ActionTiverneComboAttack, ActionComboAttack)
 public:
  static constexpr float FIRST_CHARGE_TIME = 1, FIRST_CHARGE_ATK_RATIO = 1.2f;
  static constexpr float SECOND_CHARGE_TIME = 2, SECOND_CHARGE_ATK_RATIO = 1.5f;

  bool IsCharging = false;

  ActionTiverneComboAttack();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override;
  void StartAttack() override;

  void StartCharging();  // during a blow that isn't the last: the next one will be held
  void EndCharging();    // the button is let go, or the world pauses

 private:
  bool Holds() const;  // the held blow's animation plays
  float HeldFor() const;
  void SetRatio(float ratio);
  void ShowCharge();
  void StopEff();
  void ManualExecuteBattleOption(float value);

  double mStart = 0;  // seconds of real time
  bool mStartEffect1 = false, mStartEffect2 = false;
};
OPERATIONS(ActionTiverneComboAttack, StartCharging, EndCharging)
