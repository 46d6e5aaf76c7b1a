#include "game/battle/actions/ActionUpperAttack.h"

#include "engine/base/Log.h"

void ActionUpperAttack::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionUpperAttack::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionUpperAttack::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
float ActionUpperAttack::GetAtkRange() const {
  NOT_BUILT;
  return 0;
}
void ActionUpperAttack::ToUpperJump() {
  NOT_BUILT;
}
