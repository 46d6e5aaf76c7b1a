#include "engine/animation/StatePlayer.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"

std::shared_ptr<sEvent> AniEvent::GetFirstAttackEvent(eAnimation type) const {
  const State* state = Find(type);
  if (!state) return nullptr;
  for (const std::shared_ptr<sEvent>& event : state->events)
    if (Utility::IsAnyAttack(event->behaviour)) return event;
  return nullptr;
}

EventList AniEvent::GetAllAttackEvent(eAnimation type) const {
  EventList found;
  const State* state = Find(type);
  if (!state) return found;
  for (const std::shared_ptr<sEvent>& event : state->events) {
    if (!Utility::IsAnyAttack(event->behaviour)) continue;
    event->atkRatio = event->originalAtkRatio;
    found.push_back(event);
  }
  return found;
}
