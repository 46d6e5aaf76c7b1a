#include "game/battle/actions/ActionDash.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionDash)

void ActionDash::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionDash::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionDash::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionDash::OnEnd() {
  NOT_BUILT;
}
void ActionDash::OnCancel() {
  NOT_BUILT;
}
bool ActionDash::ChangeStartState(bool) {
  NOT_BUILT;
  return true;
}
float ActionDash::StartEvading() {
  NOT_BUILT;
  return 0;
}
bool ActionDash::IsPossibleToDashAttack() const {
  NOT_BUILT;
  return false;
}
float ActionDash::GetEvadeCutFrameLength() const {
  NOT_BUILT;
  return 0;
}
bool ActionDash::GetEvadedProjectile() {
  NOT_BUILT;
  return false;
}
