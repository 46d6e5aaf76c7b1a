#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/data/GameClientTable.h"

class Projectile;
class Unit;
class UnitCollider;
enum class eActionCommand : std::int32_t;
enum class eBOFuncType : std::int32_t;
enum class eBuffIconType : std::int32_t;
enum class eEventType : std::int32_t;
struct sEvent;

// What happens between fighting units. EventMgr hands the very same record to all whom its subject names, one after the
// other; a receiver that keeps it shares it. Senders keep one of each kind and fill it again before they send it.
struct BaseEvent {
  eEventType eventType{};
  eEventSubject eventSubject{};
  Ref<Unit> sender;                         // may be none
  float value = 0, value2 = 0, value3 = 0;  // their meaning depends on the type
  // The option that sent it; an empty record without one.
  std::shared_ptr<sBattleOptionData> battleOptionData = std::make_shared<sBattleOptionData>();

  BaseEvent() = default;
  explicit BaseEvent(std::shared_ptr<sBattleOptionData> data) : battleOptionData(std::move(data)) {}
  virtual ~BaseEvent() = default;
  void SetBattleOptionData(std::shared_ptr<sBattleOptionData> data) { battleOptionData = std::move(data); }
};

// A hit that the world resolves.
struct AttackEvent : BaseEvent {
  Ref<Projectile> projectile;  // that hit; set by whoever fired it
  eToExecuteType ToExecuteType{};
  std::shared_ptr<sEvent> aniEvent;  // gives the hit's box, behaviour and ratios
  float atkPower = 0;
  eAttackDirection atkDir{};
  bool isCritical = false;  // in any case
  int attackerEffId = 0;
  int attackerEffType = 0;                            // an EffectManager::eType
  std::vector<Ref<UnitCollider>> listTargetCollider;  // empty: the world looks for them
  float delay = 0;                                    // seconds
  bool notAniEventAtk = false;
  bool isUltimateSkill = false;
  bool onlyDamageHit = false;  // without a reaction
  int ActionTableId = 0;       // of the skill that attacked
  bool IsProjectile = false;

  AttackEvent() { eventSubject = eEventSubject::World; }
  void Set(eEventType type, Unit* attacker, eToExecuteType toExecuteType, std::shared_ptr<sEvent> event, float power,
           eAttackDirection direction, bool critical, int effId, int effType,
           const std::vector<Ref<UnitCollider>>* list, float wait, bool notAniEvent, bool ultimate, bool onlyDamage,
           int actionTableId, bool isProjectile);
  void SetWithSingleTarget(eEventType type, Unit* attacker, eToExecuteType toExecuteType, std::shared_ptr<sEvent> event,
                           float power, eAttackDirection direction, bool critical, int effId, int effType,
                           UnitCollider* targetCollider, float wait, bool notAniEvent, bool ultimate, bool onlyDamage,
                           int actionTableId, bool isProjectile);
};

// A buff, a debuff or a change of a stat.
struct BuffEvent : BaseEvent {
  int id = 0;          // the same id again stacks on the running buff, or starts it anew
  float duration = 0;  // seconds; 0: for good, or at once
  float tick = 0;      // seconds between two effects
  int effId = 0, effId2 = 0;
  eBuffIconType buffIconType{};

  using BaseEvent::BaseEvent;
  void Set(int buffId, eEventSubject subject, eEventType type, Unit* caster, float first, float second, float third,
           float seconds, float every, int effect, int effect2, eBuffIconType icon);
  void ChangeSender(Unit* to);
  void ChangeValue1(float value1) { value = value1; }
  void ChangeDuration(float seconds) { duration = seconds; }
};

// Projectiles to fire.
struct ProjectileEvent : BaseEvent {
  std::vector<Ref<Projectile>> ListProjectile;

  using BaseEvent::BaseEvent;
  void Set(eEventSubject subject, eEventType type, Unit* unit, const std::vector<Ref<Projectile>>& listProjectile,
           float ratio, float count);  // adds to the list
};

// The boss is dead: the stage ends after a wait.
struct EndGameEvent : BaseEvent {
  float duration = 0;  // seconds

  EndGameEvent() { eventSubject = eEventSubject::World; }
  void Set(eEventType type, float seconds);
};

// What an option does when it was stacked up.
struct StackEvent : BaseEvent {
  Ref<Unit> caster;
  eBOTimingType timingType{};
  eBOFuncType funcType{};
  const GameClientTable::BattleOptionSet::Param* paramBOSet = nullptr;
  int executeBattleOptionIdOnMaxStack = 0;
  eEventType executeEventOnMaxStack{};
  std::string stackEffIds;

  void Set(eEventSubject subject, eEventType type, Unit* by, eBOTimingType timing, eBOFuncType function, float first,
           const GameClientTable::BattleOptionSet::Param* row, int optionOnMaxStack, eEventType eventOnMaxStack,
           std::string effIds);
};

// A command to act.
struct ActionEvent : BaseEvent {
  eActionCommand ActionCommand{};
  int EffId = 0;

  using BaseEvent::BaseEvent;
  void Set(eEventSubject subject, eEventType type, Unit* unit, eActionCommand command, float first, int effId);
};

// What the player does with stick and buttons.
struct InputEvent : BaseEvent {
  Vec3 dir, beforeDir;       // of the stick: x right, y up; not of length 1
  bool SkipRunStop = false;  // the heroine stands at once

  InputEvent() { eventSubject = eEventSubject::Self; }
};
