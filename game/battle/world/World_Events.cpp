#include "game/battle/BattleEvents.h"
#include "game/battle/world/World.h"

World* World::Current() {
  return HasInstance() ? &Instance() : nullptr;
}

void World::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  if (IsEndGame || ProcessingEnd) return;
  if (event->eventType == eEventType::EVENT_BATTLE_ON_MELEE_ATTACK)
    CheckMeleeAttack(static_cast<const AttackEvent&>(*event));
}
