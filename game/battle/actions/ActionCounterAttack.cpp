/*
 * Holds the Counter stance for EndTime until the first call of OnUpdating swaps it for the
 * animation of BlowAni.
 */
#include "game/battle/actions/ActionCounterAttack.h"

#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/unit/Unit.h"

ActionCounterAttack::ActionCounterAttack() {
  AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
  superArmor = eSuperArmor::Lv2;
}

void ActionCounterAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  Play(eAnimation::Counter);
  m_aniLength = EndTime;
  mAttack = false;
}

void ActionCounterAttack::OnUpdating(ActionParam) {
  // The exchange tests and sets the flag at once, so a second hit finds it true and doesn't
  // restart the blow.
  if (!std::exchange(mAttack, true)) Play(BlowAni());
}

void ActionCounterAttack::OnEnd() {
  Base::OnEnd();
  EndOptions();
}

void ActionCounterAttack::EndOptions() {
  if (BOCharSkill) BOCharSkill->EndBattleOption(eBOTimingType::DuringSkill, TableId);
}
