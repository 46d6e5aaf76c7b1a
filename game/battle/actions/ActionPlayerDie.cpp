#include "game/battle/actions/ActionPlayerDie.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionPlayerDie)

void ActionPlayerDie::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionPlayerDie::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionPlayerDie::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionPlayerDie::OnEnd() {
  NOT_BUILT;
}
void ActionPlayerDie::Begin() {
  NOT_BUILT;
}
void ActionPlayerDie::AfterGroggy() {
  NOT_BUILT;
}
void ActionPlayerDie::AfterDie() {
  NOT_BUILT;
}
void ActionPlayerDie::TellWorld() {
  NOT_BUILT;
}
Routine ActionPlayerDie::WaitForGroundedAndPlayDirector(bool) {
  NOT_BUILT;
  co_yield NextFrame();
}
