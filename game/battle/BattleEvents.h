#pragma once
#include <memory>
#include <vector>

#include "engine/object/Object.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/buffs/BattleOptionData.h"

class Projectile;
class Unit;
class UnitCollider;
struct sEvent;

struct BaseEvent {
  virtual ~BaseEvent() = default;
  eEventType eventType{};
  eEventSubject eventSubject{};
  Ref<Unit> sender;
  float value = 0, value2 = 0, value3 = 0;
  std::shared_ptr<sBattleOptionData> battleOptionData = std::make_shared<sBattleOptionData>();
};

// A hit that the world resolves.
struct AttackEvent : BaseEvent {
  AttackEvent() { eventSubject = eEventSubject::World; }

  Ref<Projectile> projectile;
  eToExecuteType ToExecuteType{};
  std::shared_ptr<sEvent> aniEvent;
  float atkPower = 0;
  eAttackDirection atkDir{};
  bool isCritical = false;
  int attackerEffId = 0;
  int attackerEffType = 0;
  std::vector<Ref<UnitCollider>> listTargetCollider;
  float delay = 0;
  bool notAniEventAtk = false, isUltimateSkill = false, onlyDamageHit = false;
  int ActionTableId = 0;
  bool IsProjectile = false;

  void Set(eEventType type, Unit* attacker, eToExecuteType toExecuteType, std::shared_ptr<sEvent> event, float power,
           eAttackDirection direction, bool critical, int effId, int effType,
           const std::vector<Ref<UnitCollider>>* list, float wait, bool notAniEvent, bool ultimate, bool onlyDamage,
           int actionTableId, bool isProjectile);
};
