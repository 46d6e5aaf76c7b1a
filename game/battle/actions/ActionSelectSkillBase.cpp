#include "game/battle/actions/ActionSelectSkillBase.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

void ActionSelectSkillBase::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  PossibleToUse = true;
}
void ActionSelectSkillBase::OnStart(ActionParam param) {
  Base::OnStart(param);
  IsSkillEnd = false;
}
void ActionSelectSkillBase::OnEnd() {
  Base::OnEnd();
  IsSkillEnd = true;
}
void ActionSelectSkillBase::OnCancel() {
  Base::OnCancel();
  IsSkillEnd = true;
}
void ActionSelectSkillBase::StartCoolTime() {
  if (MaxCoolTime > 0) NOT_BUILT;
}
void ActionSelectSkillBase::ExecuteBattleOption(eBOTimingType, int, bool) {
  NOT_BUILT;
}
void ActionSelectSkillBase::ExecuteStartOptions() {
  NOT_BUILT;
}
void ActionSelectSkillBase::IncreaseSuperArmorDuration(float) {
  NOT_BUILT;
}
void ActionSelectSkillBase::StopCoolTime() {
  NOT_BUILT;
}
Routine ActionSelectSkillBase::UpdateCoolTime() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionSelectSkillBase::UpdateMove(float) {
  NOT_BUILT;
}
void ActionSelectSkillBase::AddSkillInfo(const GameTable::CharacterSkillPassive::Param&) {
  NOT_BUILT;
}
void ActionSelectSkillBase::ChangeBOCharSkillSuperArmorDuration(const sBattleOptionData&, float) {
  NOT_BUILT;
}
