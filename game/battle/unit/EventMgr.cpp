#include "game/battle/unit/EventMgr.h"

#include "game/battle/BattleEvents.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(EventMgr)

void AttackEvent::Set(eEventType type, Unit* attacker, eToExecuteType toExecuteType, std::shared_ptr<sEvent> event,
                      float power, eAttackDirection direction, bool critical, int effId, int effType,
                      const std::vector<Ref<UnitCollider>>* list, float wait, bool notAniEvent, bool ultimate,
                      bool onlyDamage, int actionTableId, bool isProjectile) {
  eventType = type;
  sender = attacker;
  ToExecuteType = toExecuteType;
  aniEvent = std::move(event);
  atkPower = power;
  atkDir = direction;
  isCritical = critical;
  attackerEffId = effId;
  attackerEffType = effType;
  listTargetCollider = list ? *list : std::vector<Ref<UnitCollider>>();
  delay = wait;
  notAniEventAtk = notAniEvent;
  isUltimateSkill = ultimate;
  onlyDamageHit = onlyDamage;
  ActionTableId = actionTableId;
  IsProjectile = isProjectile;
}

void EventMgr::SendEvent(const std::shared_ptr<BaseEvent>& event) {
  auto is = [&](eEventSubject subject) { return (+event->eventSubject & +subject) != 0; };
  if (is(eEventSubject::Self) && event->sender) event->sender->OnEvent(event);
  if (is(eEventSubject::World))
    if (World* world = World::Current()) world->OnEvent(event);
}
