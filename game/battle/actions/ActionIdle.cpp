#include "game/battle/actions/ActionIdle.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionIdle)

void ActionIdle::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionIdle::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionIdle::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionIdle::OnEnd() {
  NOT_BUILT;
}
