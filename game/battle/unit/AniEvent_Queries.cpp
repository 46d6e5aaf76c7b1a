/*
 * Answers questions about the events of an animation, above all its attacks, without changing
 * them. Methods that take a type mostly read the events through EventsOf; the others read those of
 * the running animation through CurrentEvents. Both give an empty list when there is none, so
 * callers can loop without a null check. First and last mean the order in the list, and whether an
 * event has fired is read from startEvent, which CheckEvent sets and StopEvent clears.
 */
#include <algorithm>

#include "engine/animation/StatePlayer.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

static bool Attacks(const std::shared_ptr<sEvent>& event) {
  return Utility::IsAnyAttack(event->behaviour);
}
static std::shared_ptr<sEvent> First(const EventList& events) {
  auto found = std::find_if(events.begin(), events.end(), Attacks);
  return found == events.end() ? nullptr : *found;
}
static std::shared_ptr<sEvent> Last(const EventList& events) {
  auto found = std::find_if(events.rbegin(), events.rend(), Attacks);
  return found == events.rend() ? nullptr : *found;
}

// Goes through FindPlayed, so states with a common clip give the same event objects, and their
// startEvent flags are those of the running animation. The static list outlives the call, which
// lets a reference be returned.
const EventList& AniEvent::EventsOf(eAnimation type) const {
  static const EventList none;
  const sState* state = FindPlayed(type);
  return state ? state->events : none;
}
const EventList& AniEvent::CurrentEvents() const {
  static const EventList none;
  return m_current ? m_current->events : none;
}

std::shared_ptr<sEvent> AniEvent::GetFirstAttackEvent(eAnimation type) const {
  return First(EventsOf(type));
}
std::shared_ptr<sEvent> AniEvent::GetLastAttackEvent(eAnimation type) const {
  return Last(EventsOf(type));
}
// Without checkFired this is the first attack. An attack with an atkEndFrame isn't marked as fired
// until that frame, so it is still returned while it lasts.
std::shared_ptr<sEvent> AniEvent::GetNextAttackEvent(eAnimation type, bool checkFired) const {
  for (const std::shared_ptr<sEvent>& event : EventsOf(type))
    if (Attacks(event) && !(checkFired && event->startEvent)) return event;
  return nullptr;
}

EventList AniEvent::GetAllAttackEvent(eAnimation type) const {
  EventList found;
  for (const std::shared_ptr<sEvent>& event : EventsOf(type))
    if (Attacks(event)) found.push_back(event);
  return found;
}
EventList AniEvent::GetAllMeleeAttackEvent(eAnimation type) const {
  EventList found;
  for (const std::shared_ptr<sEvent>& event : EventsOf(type))
    if (Utility::IsAnyMeleeAttack(event->behaviour)) found.push_back(event);
  return found;
}
// One entry for each slot, in order; empty and repeated ones are kept.
std::vector<Ref<Projectile>> AniEvent::GetAllProjectile(eAnimation type) const {
  std::vector<Ref<Projectile>> found;
  for (const std::shared_ptr<sEvent>& event : EventsOf(type))
    for (const sProjectileInfo& slot : event->projectiles) found.push_back(slot.projectile);
  return found;
}
// PlayBehaviour passes over such events, so whoever ends the action has to fetch the attack here.
std::shared_ptr<sEvent> AniEvent::GetEventOnEndAction(eAnimation type) const {
  for (const std::shared_ptr<sEvent>& event : EventsOf(type))
    if (event->behaviourOnEndAction && Attacks(event)) return event;
  return nullptr;
}

// Without an upper bound: an attack whose frame has passed but that hasn't fired can still be evaded.
std::shared_ptr<sEvent> AniEvent::IsPossibleToEvade(eAnimation type) const {
  // The frame below is that of the running animation, so type should be the one that is running.
  std::shared_ptr<sEvent> event = GetNextAttackEvent(type, true);
  if (!event) return nullptr;
  float frame = GetCurrentFrame();
  // With an attack at frame 30 and a gap of 10, evading is possible from frame 20 on.
  bool possible = frame >= event->frame - Tables::Battle().EvadeAtkFrameGap;
  World* world = World::Current();
  // Replaces the rule instead of widening it: with the attack at frame 30, frames before 30 count
  // and later ones don't.
  if (world && world->TestScene && world->TestScene->EasyEvade) possible = frame < event->frame;
  return possible ? event : nullptr;
}

// False again after each loop, because StopEvent clears the flag.
bool AniEvent::IsAfterFirstAttackEvent() const {
  std::shared_ptr<sEvent> event = First(CurrentEvents());
  return event && event->startEvent;
}
bool AniEvent::IsAfterLastAttackEvent() const {
  std::shared_ptr<sEvent> event = Last(CurrentEvents());
  return event && event->startEvent;
}
// Gives 0 without an attack, the same as for an attack on frame 0.
float AniEvent::GetFirstAttackEventFrame() const {
  std::shared_ptr<sEvent> event = First(CurrentEvents());
  return event ? event->frame : 0;
}
// The type supplies just the frame rate; the frame comes from the running animation. The two
// belong together when type is the one being played.
float AniEvent::GetFirstAttackEventLength(eAnimation type) const {
  const Clip* clip = GetAniClip(type);
  return clip ? GetFirstAttackEventFrame() / clip->frameRate : 0;
}
float AniEvent::GetFirstAttackEventRange() const {
  std::shared_ptr<sEvent> event = First(CurrentEvents());
  return event ? event->atkRange : 0;
}
float AniEvent::GetLastAttackEventFrame() const {
  std::shared_ptr<sEvent> event = Last(CurrentEvents());
  return event ? event->frame : 0;
}
// Like GetFirstAttackEventLength, this takes the frame from the running animation.
float AniEvent::GetLastAttackEventLength(eAnimation type) const {
  const Clip* clip = GetAniClip(type);
  return clip ? GetLastAttackEventFrame() / clip->frameRate : 0;
}
std::shared_ptr<sEvent> AniEvent::GetEvent(eBehaviour behaviour) const {
  for (const std::shared_ptr<sEvent>& event : CurrentEvents())
    if (event->behaviour == behaviour) return event;
  return nullptr;
}
// An animation without events gives false, where all_of alone would say true. It is also false
// during a blend, until the player has reached the state.
bool AniEvent::IsAllEventEnd(eAnimation type) const {
  const EventList& events = CurrentEvents();
  return m_ani && !events.empty() && m_ani->Current().state == NameOf(type) &&
         std::all_of(events.begin(), events.end(), [](auto& event) { return event->startEvent; });
}
