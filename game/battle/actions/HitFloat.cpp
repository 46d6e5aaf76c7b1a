#include "game/battle/actions/HitFloat.h"

#include "engine/base/Log.h"

REGISTER_CLASS(HitFloat)

void HitFloat::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void HitFloat::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine HitFloat::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void HitFloat::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void HitFloat::OnEnd() {
  NOT_BUILT;
}
void HitFloat::OnCancel() {
  NOT_BUILT;
}
bool HitFloat::ChangeStartState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeFloatState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeFallState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeFloatEndState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeBoundingState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeDownIdleState(bool) {
  NOT_BUILT;
  return true;
}
bool HitFloat::ChangeEndState(bool) {
  NOT_BUILT;
  return true;
}
