/*
 * Runs a held attack that ends in a row of spins and a closing blow. UpdateAction waits out the
 * charge, plays the opening spin, leaves each further one to Spin, and with SetAddAction goes on
 * in SpinWhileSpLasts until her points run low. The stick steers her in both of these routines.
 * Whichever way the action stops, OnEnd or OnCancel takes back what the long spin set up.
 */
#include "game/battle/heroines/SpinningCharge.h"

#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"

void SpinningCharge::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  if (mValue2 >= 1) ChangeMeleeBlows(*m_owner, eAnimation::ChargeEnd, eBehaviour::KnockBackAttack);
}

Routine SpinningCharge::UpdateAction() {
  co_yield Charge();
  if (!Discharge()) co_return;
  ShowSkillNames({m_data});
  const int spins = static_cast<int>(mValue1);
  // This opening counts as the first spin, so a value of 3 gives it and two calls of Spin. With 0
  // it is not waited for.
  Play(eAnimation::ChargingStart);
  if (spins > 0) co_yield UntilPlayed();
  for (int i = 1; i < spins; ++i) co_yield Spin();
  if (SetAddAction) co_yield SpinWhileSpLasts();
  Play(eAnimation::ChargeEnd);
  co_yield Seconds(m_aniLength);
}

Routine SpinningCharge::Spin() {
  for (Play(eAnimation::ChargingAttack); m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
    UpdateMoveOnAttack(m_owner->speed() * mValue3);
    co_yield NextStep();
  }
}

// A dash ends it.
Routine SpinningCharge::SpinWhileSpLasts() {
  const float regained = mOwnerPlayer->SpPerSecond();
  cancelActionCommand = {eActionCommand::Defence};
  m_owner->ExecuteBattleOption(eBOTimingType::OnStartAddAction, 0, false, false, nullptr);
  // Stops at one second's regain, not at zero: with 5 points a second she spins until 5 are left.
  while (mOwnerPlayer->curSp() > regained) {
    if (m_checkTime >= m_aniLength) Play(eAnimation::ChargingAttack);
    m_checkTime += m_owner->fixedDeltaTime();
    UpdateMoveOnAttack(m_owner->speed() * mValue3);
    co_yield NextStep();
  }
}

void SpinningCharge::UpdateMoveOnAttack(float speed) {
  const Vec3 stick = m_owner->Input() ? m_owner->Input()->GetRawDirection() : Vec3();
  if (stick == Vec3()) return;
  mDir = Utility::Get3DDirFrom2DDir({stick.x, stick.y}, true);
  m_owner->cmptRotate()->UpdateRotation(mDir, true, 1);
  m_owner->cmptMovement()->UpdatePosition(mDir, speed, false);
}

void SpinningCharge::StopSpendingSp() {
  // The long spin let Defence cancel the action, and the next use must not start out with that.
  cancelActionCommand.clear();
  m_owner->cmptBuffDebuff()->RemoveDebuff(eEventType::EVENT_DEBUFF_DECREASE_SP);
}

void SpinningCharge::OnEnd() {
  Base::OnEnd();
  StopSpendingSp();
}
void SpinningCharge::OnCancel() {
  Base::OnCancel();
  StopSpendingSp();
}
