#include "game/battle/actions/ActionTeleport.h"

#include "engine/base/Log.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/unit/UnitCollider.h"

REGISTER_CLASS(ActionTeleport)

void ActionTeleport::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionTeleport::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionTeleport::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionTeleport::OnEnd() {
  NOT_BUILT;
}
void ActionTeleport::OnCancel() {
  NOT_BUILT;
}
