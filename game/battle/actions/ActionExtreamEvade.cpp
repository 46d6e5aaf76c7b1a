#include "game/battle/actions/ActionExtreamEvade.h"

#include "engine/base/Log.h"

void ActionExtreamEvade::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionExtreamEvade::OnStart(ActionParam) {
  NOT_BUILT;
}
void ActionExtreamEvade::ForceEnd() {
  NOT_BUILT;
}
Routine ActionExtreamEvade::ContinueDash() {
  NOT_BUILT;
  co_yield NextFrame();
}
