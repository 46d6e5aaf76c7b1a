/*
 * Delivers an event to the receivers that the bits of its subject name, one after the other and
 * before the call returns, beginning with the sender and ending with the world. Subjects that mean
 * enemies go through SendToEnemies, which puts the main target first and keeps to a limit. Since
 * receivers may send events themselves, the event and the target lists are held in local copies
 * during the delivery.
 */
#include "game/battle/unit/EventMgr.h"

#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(EventMgr)

EventMgr::EventMgr() : mEvent(std::make_shared<BaseEvent>()) {}

void EventMgr::SendEvent(eEventSubject eventSubject, eEventType eventType, Unit* sender) {
  // While a receiver still deals with the last one, that record isn't free.
  if (mEvent.use_count() > 1) mEvent = std::make_shared<BaseEvent>();
  mEvent->eventSubject = eventSubject;
  mEvent->eventType = eventType;
  mEvent->sender = sender;
  SendEvent(mEvent);
}

void EventMgr::SendEvent(const std::shared_ptr<BaseEvent>& evt) {
  const std::shared_ptr<BaseEvent> event = evt;  // a receiver may drop the sender's own
  const int subjects = +event->eventSubject;     // or fill it again
  const Ref<Unit> sender = event->sender;
  const auto to = [&](eEventSubject subject) { return (subjects & +subject) != 0; };
  const auto isDead = [](const Ref<Unit>& unit) { return unit && unit->IsActivate() && unit->curHp() <= 0; };

  if (to(eEventSubject::Self) && sender) sender->OnEvent(event);
  World* world = World::Current();
  if (to(eEventSubject::Player) && world && world->Player) world->Player->OnEvent(event);
  if (to(eEventSubject::MainTarget)) {
    // Without a main target the delivery ends here, so subjects tested further down get nothing
    // either.
    if (!sender || !sender->mainTarget()) return;
    sender->mainTarget()->OnEvent(event);
  }
  if (to(eEventSubject::HitTargetList)) {
    if (!sender) return;
    // This is a copy, so the loop stays valid if a receiver changes the sender's list.
    const auto targets = sender->listHitTarget();
    for (const Ref<Unit>& target : targets)
      if (target && target->IsActivate() && target->curHp() > 0) target->OnEvent(event);
  }
  if (to(eEventSubject::HitTargetDie)) {
    if (!sender) return;
    const auto targets = sender->listHitTarget();
    for (const Ref<Unit>& target : targets)
      if (isDead(target)) target->OnEvent(event);
  }
  if (to(eEventSubject::OnHitTargetDie)) {
    if (!sender) return;
    const auto targets = sender->listHitTarget();
    // The sender itself is told, once for each dead target: three hit and two of them dead makes
    // two calls.
    for (const Ref<Unit>& target : targets)
      if (isDead(target) && sender) sender->OnEvent(event);
  }

  const auto& option = event->battleOptionData;
  if (to(eEventSubject::ActiveEnemies)) {
    if (!sender) return;
    const auto enemies = sender->GetEnemyList(true);
    const bool limited = option && option->targetValue > 0;
    SendToEnemies(event, enemies, limited ? static_cast<int>(option->targetValue) : static_cast<int>(enemies.size()));
  }
  if (to(eEventSubject::ActiveEnemiesInRange) && sender) {
    const float radius = option && option->targetValue > 0 ? option->targetValue : event->value2;
    std::vector<Ref<Unit>> owners;
    for (const auto& collider : sender->GetTargetColliderListByAround(sender->object().World().position, radius))
      if (collider && collider->Owner) owners.push_back(collider->Owner);
    // The option's limit goes before the event's own. The fraction is cut off, so 0.5 becomes 0
    // and then counts as no limit.
    int limit = static_cast<int>(option && option->value3 > 0 ? option->value3 : event->value3);
    if (limit == 0) limit = static_cast<int>(owners.size());
    SendToEnemies(event, owners, limit);
  }

  if (to(eEventSubject::Caster) && sender) sender->OnEvent(event);
  if (to(eEventSubject::Attacker) && sender && sender->attacker()) sender->attacker()->OnEvent(event);
  if (to(eEventSubject::Action) && sender) sender->OnEvent(event);
  if (to(eEventSubject::World))
    if (World* stage = World::Current()) stage->OnEvent(event);
}

// The main target comes first and counts, too.
void EventMgr::SendToEnemies(const std::shared_ptr<BaseEvent>& evt, const std::vector<Ref<Unit>>& candidates,
                             int limit) {
  const Ref<Unit> sender = evt->sender;
  if (!sender) return;
  auto targets = std::exchange(ListSendTarget, {});  // a receiver may send to enemies in turn
  const Unit* main = sender->mainTarget();
  const std::uint32_t hostile = Utility::GetEnemyLayer(sender->object().layer);
  // The mask holds one bit for each layer: a main target on layer 9 is taken if bit 9 is set.
  if (main && (hostile >> main->object().layer & 1) != 0) targets.emplace_back(sender->mainTarget());
  for (const Ref<Unit>& candidate : candidates) {
    // A hostile main target is in the list already and must not get the event twice.
    if (main && candidate == main) continue;
    // With a limit of 3 and a hostile main target, only two others follow.
    if (std::ssize(targets) >= limit) break;
    targets.push_back(candidate);
  }
  for (const Ref<Unit>& target : targets)
    if (target) target->OnEvent(evt);
  targets.clear();
  // The emptied list goes back with its storage, which the next call can use again.
  ListSendTarget = std::move(targets);
}
