#pragma once
#include <memory>
#include <string>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"

enum class eBOAtkConditionType : std::int32_t;
enum class eBOConditionType : std::int32_t;
enum class eBOFuncType : std::int32_t;
enum class eBOTimingType : std::int32_t;
enum class eBuffDebuffType : std::int32_t;
enum class eToExecuteType : std::int32_t;
struct BaseEvent;

// Whom an option reaches, seen from who sends it: "ActiveEnemies" of an enemy are the heroine and who fights for her.
// Nothing reaches an enemy's own companions.
ENUM(eBOTargetType, std::int32_t, None, ActiveEnemies, ActiveEnemiesInRange, HitTargetList, HitTargetDie,
     OnHitTargetDie, Player, MainTarget, Self, SelfAction, Caster, All)
ENUM(eBOAddCallTiming, std::int32_t, None, OnStart, OnSend, OnEnd)
ENUM(eBOCallAddBOSetTiming, std::int32_t, None, OnStart, OnEnd)
// When the skill of a card or a weapon can be used: never, always, or while its unit has a certain action.
ENUM(eSkillType, std::int32_t, Passive, Active, ConditionalActive_HasAction)

// A compiled battle option. Its owner's list, its event and whoever keeps that event share it.
struct sBattleOptionData {
  eToExecuteType toExecuteType{};
  int battleOptionSetId = 0;
  eBOTimingType timingType{};
  eBOFuncType funcType{};
  float targetValue = 0;  // how many receive it, or the radius in which they stand
  std::string projectileName;
  eBOConditionType preConditionType{}, conditionType{};  // of the receiver, and of the unit on the other side of a hit
  eBOAtkConditionType atkConditionType{};
  eBuffDebuffType buffDebuffType{};
  eBOAddCallTiming addCallTiming{};
  int referenceBattleOptionSetId = 0;
  int actionTableId = 0;           // the skill it belongs to, or -1
  std::shared_ptr<BaseEvent> evt;  // sent each time that it fires; none once its owner is gone
  float value = 0, value2 = 0, value3 = 0;
  float duration = 0, originalDuration = 0, tick = 0;  // seconds
  int maxStack = 0;
  float startDelay = 0;  // seconds
  int randomStart = 0;   // percent; below 0 always
  int effType = 0, startEffId = 0, endEffId = 0, effId1 = 0, effId2 = 0;
  std::shared_ptr<sBattleOptionData> dataOnEndCall;  // the option that it calls in turn
  bool useOnce = false;                              // in a stage
  bool buffIconFlash = true;                         // in its last seconds
  bool repeat = false;
  float repeatDelay = 0;  // seconds
  bool use = false;
  DateTime useTime;  // when it was sent last
};
