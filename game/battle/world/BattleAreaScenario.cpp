#include "game/battle/world/BattleAreaScenario.h"

#include "engine/base/Log.h"

REGISTER_CLASS(BattleAreaScenario)

void BattleAreaScenario::OnCreated() {
  NOT_BUILT;
}
void BattleAreaScenario::OnTriggerBegin(const Touch&) {
  NOT_BUILT;
}
void BattleAreaScenario::OnEnd() {
  NOT_BUILT;
}
