#include "game/battle/actions/ActionAirDownAttack.h"

#include "engine/base/Log.h"

void ActionAirDownAttack::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionAirDownAttack::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionAirDownAttack::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
float ActionAirDownAttack::GetAtkRange() const {
  NOT_BUILT;
  return 0;
}
bool ActionAirDownAttack::ChangeStartState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionAirDownAttack::ChangeEndState(bool) {
  NOT_BUILT;
  return true;
}
