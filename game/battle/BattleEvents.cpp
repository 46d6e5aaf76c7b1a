/*
 * Fills event records before they are sent. Each Set overwrites the fields it has arguments for
 * and leaves the rest, so a record used again still carries, for instance, its old
 * battleOptionData. Attack and end-of-game events take no subject, as their constructors set it to
 * the world; the others are given one. ProjectileEvent differs in that its list grows with each
 * call.
 */
#include "game/battle/BattleEvents.h"

#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/Projectile.h"

// Doesn't touch projectile, so whoever reuses the record sets or clears it apart.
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
  // A null list clears the targets of the previous use, rather than keeping them.
  listTargetCollider = list ? *list : std::vector<Ref<UnitCollider>>();
  delay = wait;
  notAniEventAtk = notAniEvent;
  isUltimateSkill = ultimate;
  onlyDamageHit = onlyDamage;
  ActionTableId = actionTableId;
  IsProjectile = isProjectile;
}

void AttackEvent::SetWithSingleTarget(eEventType type, Unit* attacker, eToExecuteType toExecuteType,
                                      std::shared_ptr<sEvent> event, float power, eAttackDirection direction,
                                      bool critical, int effId, int effType, UnitCollider* targetCollider, float wait,
                                      bool notAniEvent, bool ultimate, bool onlyDamage, int actionTableId,
                                      bool isProjectile) {
  // Set copies the list, so a local one is enough. A null collider still makes a list of one,
  // which doesn't count as empty.
  const std::vector<Ref<UnitCollider>> one{targetCollider};
  Set(type, attacker, toExecuteType, std::move(event), power, direction, critical, effId, effType, &one, wait,
      notAniEvent, ultimate, onlyDamage, actionTableId, isProjectile);
}

void BuffEvent::Set(int buffId, eEventSubject subject, eEventType type, Unit* caster, float first, float second,
                    float third, float seconds, float every, int effect, int effect2, eBuffIconType icon) {
  id = buffId;
  eventSubject = subject;
  eventType = type;
  sender = caster;
  value = first;
  value2 = second;
  value3 = third;
  duration = seconds;
  tick = every;
  effId = effect;
  effId2 = effect2;
  buffIconType = icon;
}

// Only the sender changes; whoever shares the record sees the new one too.
void BuffEvent::ChangeSender(Unit* to) {
  sender = to;
}

void ProjectileEvent::Set(eEventSubject subject, eEventType type, Unit* unit,
                          const std::vector<Ref<Projectile>>& listProjectile, float ratio, float count) {
  eventSubject = subject;
  eventType = type;
  value = ratio;
  value2 = count;
  sender = unit;
  // Two calls with 2 and 3 projectiles leave 5, so a sender that starts afresh must empty the list
  // first.
  ListProjectile.insert(ListProjectile.end(), listProjectile.begin(), listProjectile.end());
}

void EndGameEvent::Set(eEventType type, float seconds) {
  eventType = type;
  duration = seconds;
}

// The unit goes into caster; sender keeps what it had.
void StackEvent::Set(eEventSubject subject, eEventType type, Unit* by, eBOTimingType timing, eBOFuncType function,
                     float first, const GameClientTable::BattleOptionSet::Param* row, int optionOnMaxStack,
                     eEventType eventOnMaxStack, std::string effIds) {
  eventSubject = subject;
  eventType = type;
  value = first;
  caster = by;
  timingType = timing;
  funcType = function;
  // Only the pointer is kept, so the row must outlive the event.
  paramBOSet = row;
  executeBattleOptionIdOnMaxStack = optionOnMaxStack;
  executeEventOnMaxStack = eventOnMaxStack;
  stackEffIds = std::move(effIds);
}

void ActionEvent::Set(eEventSubject subject, eEventType type, Unit* unit, eActionCommand command, float first,
                      int effId) {
  eventSubject = subject;
  eventType = type;
  sender = unit;
  ActionCommand = command;
  EffId = effId;
  value = first;
}
