#include "game/battle/actions/ActionJumpComboAttack.h"

#include "engine/base/Log.h"

void ActionJumpComboAttack::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionJumpComboAttack::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionJumpComboAttack::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionJumpComboAttack::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void ActionJumpComboAttack::OnEnd() {
  NOT_BUILT;
}
void ActionJumpComboAttack::OnCancel() {
  NOT_BUILT;
}
void ActionJumpComboAttack::StartAttack() {
  NOT_BUILT;
}
bool ActionJumpComboAttack::ChangeAttackState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionJumpComboAttack::ChangeFallingState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionJumpComboAttack::ChangeEndFallState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionJumpComboAttack::ChangeJumpDownAttackState(bool) {
  NOT_BUILT;
  return true;
}
