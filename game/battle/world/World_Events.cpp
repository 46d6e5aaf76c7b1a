#include "engine/base/Log.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/world/World.h"

void World::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  if (IsEndGame || ProcessingEnd) return;
  if (event->eventType == eEventType::EVENT_BATTLE_ON_MELEE_ATTACK)
    CheckMeleeAttack(static_cast<const AttackEvent&>(*event));
}

void World::EndGame(eEventType) {
  NOT_BUILT;
}
bool World::CheckWinGame(eEventType) const {
  NOT_BUILT;
  return {};
}
void World::ShowResultUI() {
  NOT_BUILT;
}
int World::CheckStageMission(int, int) const {
  NOT_BUILT;
  return {};
}
bool World::CheckValueType(eCompareType, float, float) {
  NOT_BUILT;
  return {};
}
Routine World::CheckWinDirector() {
  NOT_BUILT;
  co_return;
}
Routine World::WaitForGroundedAndPlayWinDirector() {
  NOT_BUILT;
  co_return;
}
