#include "game/battle/actions/ActionUpperJump.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionUpperJump)

void ActionUpperJump::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionUpperJump::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionUpperJump::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionUpperJump::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void ActionUpperJump::OnEnd() {
  NOT_BUILT;
}
void ActionUpperJump::OnCancel() {
  NOT_BUILT;
}
bool ActionUpperJump::ChangeStartState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionUpperJump::ChangeDoingState(bool) {
  NOT_BUILT;
  return true;
}
bool ActionUpperJump::ChangeEndState(bool) {
  NOT_BUILT;
  return true;
}
void ActionUpperJump::ResumeRun() {
  NOT_BUILT;
}
