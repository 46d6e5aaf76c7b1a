#include "game/battle/actions/ActionHit.h"

#include "engine/base/Log.h"
#include "game/battle/actions/HitFloat.h"
#include "game/battle/actions/HitStun.h"

REGISTER_CLASS(ActionHit)
REGISTER_CLASS(ActionImmune)

void ActionHit::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionHit::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionHit::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionHit::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void ActionHit::OnEnd() {
  NOT_BUILT;
}
void ActionHit::OnCancel() {
  NOT_BUILT;
}
bool ActionHit::IsDownState() const {
  NOT_BUILT;
  return false;
}
HitStun* ActionHit::GetCurrentStunHitOrNull() const {
  NOT_BUILT;
  return nullptr;
}
ActionHit::eState ActionHit::Choose() {
  NOT_BUILT;
  return eState::Normal;
}

void ActionImmune::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionImmune::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionImmune::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
