/*
 * Compiles a BattleOptionSet row and the BattleOption row it points to into an option with a ready
 * event. AddAction first settles the action command, then Compile fills the option's fields and
 * MakeEvent works out its numbers and builds the event. The table kFunctions says for each
 * function how the first value is read, which event goes out and what kind of event object carries
 * it; a switch in MakeEvent handles the exceptions. Finished options go into ListBattleOptionData
 * for the lookups, while mCompiled keeps all that were made, chained ones included, so that the
 * destructor can part them from their events.
 */
#include <algorithm>
#include <string>
#include <utility>

#include "engine/base/Log.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOption.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

using SetRow = GameClientTable::BattleOptionSet::Param;
using OptionRow = GameClientTable::BattleOption::Param;

// ---- What each function sends

namespace {

using enum eBOFuncType;
using enum eEventType;

// What a function makes of the row's first value: a share that grows with the level, an amount that does, or the value
// as it stands. "AndRest": it takes the other two values as they stand.
enum Form { Nothing, Rate, Amount, Whole, RateAndRest, AmountAndRest, WholeAndRest };

// The events of a linked kind know their option.
enum class Kind { Buff, Action, LinkedAction, Plain, LinkedPlain, Projectiles };

// One function's recipe. The defaults fit a buff that sends the same event whether it lasts for
// good or for a time.
struct Function {
  eBOFuncType type;
  Form form;
  eEventType permanent;  // what it sends for good, or always
  eEventType timed{};    // what it sends for a time, if that is another event
  Kind kind = Kind::Buff;
};
// Two events in a row mean that the duration picks one: CriRateUp on a hit sends
// EVENT_STAT_CRITICAL_RATE_UP if the set's duration is 0 and EVENT_BUFF_CRITICAL_RATE_UP if it is
// 5. The first row has to stay the one for None, because FunctionOf falls back on it. The order of
// the others is free. A function whose numbers don't fit a Form also needs a case in MakeEvent.
constexpr Function kFunctions[] = {
    {None, Nothing, EVENT_NONE, {}, Kind::LinkedPlain},
    {SprintTimeCut, Nothing, EVENT_ACTION_SET_SPRINT_START_TIME_RATE, {}, Kind::Action},
    {OnlyLastAttack, Nothing, EVENT_ACTION_SET_ONLY_LAST_MELEE_ATTACK, {}, Kind::Action},
    {LastAttackKnockBack, Nothing, EVENT_ACTION_SET_LAST_MELEE_ATTACK_KNOCKBACK, {}, Kind::Action},
    {CriRateUp, Rate, EVENT_STAT_CRITICAL_RATE_UP, EVENT_BUFF_CRITICAL_RATE_UP},
    {CriRateDown, Rate, EVENT_STAT_CRITICAL_RATE_DOWN, EVENT_DEBUFF_CRITICAL_RATE_DOWN},
    {CriDmgUp, Rate, EVENT_STAT_CRITICAL_DMG_UP, EVENT_BUFF_CRITICAL_DMG_UP},
    {CriDmgDown, Rate, EVENT_STAT_CRITICAL_DMG_DOWN, EVENT_DEBUFF_CRITICAL_DMG_DOWN},
    {CriResistUp, Rate, EVENT_STAT_CRITICAL_RESIST_UP, EVENT_BUFF_CRITICAL_RESIST_UP},
    {CriResistDown, Rate, EVENT_STAT_CRITICAL_RESIST_DOWN, EVENT_DEBUFF_CRITICAL_RESIST_DOWN},
    {CriDefUp, Rate, EVENT_STAT_CRITICAL_DEF_UP, EVENT_BUFF_CRITICAL_DEF_UP},
    {CriDefDown, Rate, EVENT_STAT_CRITICAL_DEF_DOWN, EVENT_DEBUFF_CRITICAL_DEF_DOWN},
    {ClearDebuff, Nothing, EVENT_BUFF_CLEAR_DEBUFF},
    {RemoveDebuff, Amount, EVENT_BUFF_REMOVE_DEBUFF},
    {RemoveDebuffAndIncapable, Amount, EVENT_BUFF_REMOVE_DEBUFF_AND_INCAPABLE},
    {ClearBuff, Nothing, EVENT_DEBUFF_CLEAR_BUFF},
    {RemoveBuff, Amount, EVENT_DEBUFF_REMOVE_BUFF},
    {IgnoreCriRate, Nothing, EVENT_BUFF_IGNORE_CRI_RATE},
    {DotDmg, RateAndRest, EVENT_DEBUFF_DOT_DMG},
    {BloodSucking, Rate, EVENT_BUFF_BLOODSUCKING},
    {DotHeal, Rate, EVENT_BUFF_DOT_HEAL},
    {Heal, Rate, EVENT_BUFF_HEAL},
    {DotHealAbs, Amount, EVENT_BUFF_DOT_HEAL_ABS},
    {HealAbs, Amount, EVENT_BUFF_HEAL_ABS},
    {DotHealCostHP, Rate, EVENT_BUFF_DOT_HEAL_COST_HP},
    {HealCostHP, Rate, EVENT_BUFF_HEAL_COST_HP},
    {DotHealCostHPCondiHP, Rate, EVENT_BUFF_DOT_HEAL_COST_HP_CONDI},
    {AddSP, Amount, EVENT_BUFF_ADD_SP},
    {AddSPPercentage, Rate, EVENT_BUFF_ADD_SP},
    {DecreaseSP, Amount, EVENT_DEBUFF_DECREASE_SP},
    {DecreaseSPPercentage, Rate, EVENT_DEBUFF_DECREASE_SP},
    {SpeedUp, Rate, EVENT_STAT_SPEED_UP, EVENT_BUFF_SPEED_UP},
    {SpeedDown, Rate, EVENT_STAT_SPEED_DOWN, EVENT_DEBUFF_SPEED_DOWN},
    {AtkPowerRateUpToShield, Rate, EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_UP, EVENT_BUFF_ATKPOWER_TO_SHIELD_RATE_UP},
    {AtkPowerRateDownToShield, Rate, EVENT_STAT_ATKPOWER_TO_SHIELD_RATE_DOWN,
     EVENT_DEBUFF_ATKPOWER_TO_SHIELD_RATE_DOWN},
    {UltimateSkillAtkPowerRateUp, Rate, EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_UP,
     EVENT_BUFF_ULTIMATESKILL_ATKPOWER_RATE_UP},
    {UltimateSkillAtkPowerRateDown, Rate, EVENT_STAT_ULTIMATESKILL_ATKPOWER_RATE_DOWN,
     EVENT_DEBUFF_ULTIMATESKILL_ATKPOWER_RATE_DOWN},
    {DmgRateDown, Rate, EVENT_STAT_DMG_RATE_DOWN, EVENT_BUFF_DMG_RATE_DOWN},
    {DmgRateUp, Rate, EVENT_STAT_DMG_RATE_UP, EVENT_DEBUFF_DMG_RATE_UP},
    {AtkPowerRateUp, Rate, EVENT_STAT_ATKPOWER_RATE_UP, EVENT_BUFF_ATKPOWER_RATE_UP},
    {AtkPowerRateDown, Rate, EVENT_STAT_ATKPOWER_RATE_DOWN, EVENT_DEBUFF_ATKPOWER_RATE_DOWN},
    {AtkPowerRateUpOnce, Rate, EVENT_STAT_ATKPOWER_RATE_UP_ONCE},
    {HealRateUp, Rate, EVENT_STAT_HEAL_RATE_UP, EVENT_BUFF_HEAL_RATE_UP},
    {HealRateDown, Rate, EVENT_STAT_HEAL_RATE_DOWN, EVENT_DEBUFF_HEAL_RATE_DOWN},
    {DotShieldDmg, Rate, EVENT_DEBUFF_DOT_SHIELD_DMG},
    {CommandAction, Rate, EVENT_ACTION_COMMAND_FROM_BATTLE_OPTION, {}, Kind::LinkedAction},
    {FireProjectile, Rate, EVENT_ACTION_FIRE_PROJECTILE, {}, Kind::Projectiles},
    {Reflection, RateAndRest, EVENT_ACTION_REFLECTION, EVENT_BUFF_REFLECTION},
    {ReflectionAround, RateAndRest, EVENT_ACTION_REFLECTION_AROUND, EVENT_BUFF_REFLECTION_AROUND},
    {RandomKnockback, Nothing, EVENT_BUFF_RANDOM_KNOCKBACK},
    {Attack, Rate, EVENT_ACTION_HIT_ATTACK, {}, Kind::LinkedAction},
    {UpperAttack, Rate, EVENT_ACTION_HIT_UPPER_ATTACK, {}, Kind::LinkedAction},
    {KnockBackAttack, Rate, EVENT_ACTION_HIT_KNOCKBACK_ATTACK, {}, Kind::LinkedAction},
    {DownAttack, Rate, EVENT_ACTION_HIT_DOWN_ATTACK, {}, Kind::LinkedAction},
    {StunAttack, Rate, EVENT_ACTION_HIT_STUN_ATTACK, {}, Kind::LinkedAction},
    {GroggyAttack, Rate, EVENT_ACTION_HIT_GROGGY_ATTACK, {}, Kind::LinkedAction},
    {HoldPosition, Nothing, EVENT_DEBUFF_HOLD_POSITION},
    {SendHoldPositionToTarget, Amount, EVENT_BUFF_HOLD_POSITION},
    {SendDotDmgToTarget, RateAndRest, EVENT_BUFF_DOT_DMG_TO_TARGET},
    {SendAttackToTarget, RateAndRest, EVENT_BUFF_ATTACK_TO_TARGET},
    {AddDropItemRate, AmountAndRest, EVENT_ITEM_DROP, {}, Kind::Plain},
    {AddDropItemCnt, AmountAndRest, EVENT_ITEM_DROP, {}, Kind::Plain},
    {SuperArmor, Whole, EVENT_BUFF_SUPER_ARMOR},
    {SuperArmorTimeInc, Nothing, EVENT_BUFF_SUPER_ARMOR},
    {ConditionalSuperArmor, WholeAndRest, EVENT_BUFF_CONDITIONAL_SUPER_ARMOR},
    {IncreaseSuperArmorDurationBySkill, Rate, EVENT_BUFF_INCREASE_SUPER_ARMOR_BY_SKILL},
    {AddAttack, RateAndRest, EVENT_ATTACK_ADD, {}, Kind::LinkedPlain},
    {ComboResetByHit, Nothing, EVENT_COMBO_RESET_BY_HIT, {}, Kind::Plain},
    {SkipEnemyAttack, Nothing, EVENT_DEBUFF_SKIP_ATTACK},
    {DecreaseSupporterCoolTime, Rate, EVENT_SUPPORTER_COOL_TIME_DECREASE, {}, Kind::Plain},
    {DecreaseSupporterCoolTimeInRealTime, Rate, EVENT_SUPPORTER_COOL_TIME_DECREASE_IN_REAL_TIME, {}, Kind::Plain},
    {DecreaseSkillCoolTime, Rate, EVENT_SKILL_COOL_TIME_DECREASE, {}, Kind::Plain},
    {DecreaseActionSkillCoolTime, Rate, EVENT_SKILL_ACTION_COOL_TIME_DECREASE, {}, Kind::LinkedPlain},
    {IncreaseSPRegenRate, Rate, EVENT_SP_REGEN_INC_RATE, {}, Kind::Plain},
    {IncreaseSPAddRate, Rate, EVENT_STAT_SP_ADD_INC_RATE, EVENT_BUFF_SP_ADD_INC_RATE},
    {DecreaseSPAddRate, Rate, EVENT_STAT_SP_ADD_DEC_RATE, EVENT_DEBUFF_SP_ADD_DEC_RATE},
    {IncreaseSPAddRateTimeInc, Nothing, EVENT_STAT_SP_ADD_INC_RATE, EVENT_BUFF_SP_ADD_INC_RATE},
    {DecreaseSPAddRateTimeInc, Nothing, EVENT_STAT_SP_ADD_DEC_RATE, EVENT_DEBUFF_SP_ADD_DEC_RATE},
    {ImmuneAttackAttr, Whole, EVENT_IMMUNE_ATKATTR, {}, Kind::Plain},
    {ImmuneAtkPowerRateDown, Nothing, EVENT_IMMUNE_ATKPOWER_RATE_DOWN, {}, Kind::Plain},
    {ImmuneDmgRateUp, Nothing, EVENT_IMMUNE_DMG_RATE_UP, {}, Kind::Plain},
    {ImmuneSpeedDown, Nothing, EVENT_IMMUNE_SPEED_DOWN, {}, Kind::Plain},
    {DebuffTimeReduce, Rate, EVENT_STAT_TIME_DEBUFF_REDUCE, EVENT_BUFF_TIME_DEBUFF_REDUCE},
    {DebuffTimePromote, Rate, EVENT_STAT_TIME_DEBUFF_PROMOTE, EVENT_DEBUFF_TIME_DEBUFF_PROMOTE},
    {SetAddAction, Nothing, EVENT_SET_ADD_ACTION, {}, Kind::LinkedPlain},
    {MovementInverse, Nothing, EVENT_DEBUFF_MOVEMENT_INVERSE},
    {AddMaxHp, Rate, EVENT_BUFF_ADD_MAX_HP},
    {Freeze, Nothing, EVENT_DEBUFF_FREEZE},
};

// The first match counts, so a second row for the same function would never be read. The fallback
// has another type than the one asked for, which is how HasRow notices a gap.
constexpr const Function& FunctionOf(eBOFuncType type) {
  for (const Function& function : kFunctions)
    if (function.type == type) return function;
  return kFunctions[0];
}

// The compiler names the function that lacks its row.
template <eBOFuncType type>
constexpr bool HasRow() {
  constexpr Function function = FunctionOf(type);
  static_assert(function.type == type, "this function has no row in kFunctions");
  static_assert(function.kind != Kind::Buff ||
                    (function.permanent < EVENT_IMMUNE_ATKATTR && function.timed < EVENT_IMMUNE_ATKATTR),
                "units take this function's event for no buff: it belongs before EVENT_IMMUNE_ATKATTR");
  return true;
}
// Checks HasRow for each number from 0 up to COUNT - 1 while compiling, so a new member of
// eBOFuncType without a row stops the build instead of acting as None in battle.
static_assert([]<int... i>(std::integer_sequence<int, i...>) {
  return (HasRow<static_cast<eBOFuncType>(i)>() && ...);
}(std::make_integer_sequence<int, +eBOFuncType::COUNT>()));

// Translates the tables' receivers into the events' subjects. None, and a member without a case
// here, become the subject None.
eEventSubject SubjectOf(eBOTargetType target) {
  switch (target) {
    case eBOTargetType::ActiveEnemies:
      return eEventSubject::ActiveEnemies;
    case eBOTargetType::ActiveEnemiesInRange:
      return eEventSubject::ActiveEnemiesInRange;
    case eBOTargetType::HitTargetList:
      return eEventSubject::HitTargetList;
    case eBOTargetType::HitTargetDie:
      return eEventSubject::HitTargetDie;
    case eBOTargetType::OnHitTargetDie:
      return eEventSubject::OnHitTargetDie;
    case eBOTargetType::Player:
      return eEventSubject::Player;
    case eBOTargetType::MainTarget:
      return eEventSubject::MainTarget;
    case eBOTargetType::Self:
      return eEventSubject::Self;
    case eBOTargetType::SelfAction:
      return eEventSubject::Action;
    case eBOTargetType::Caster:
      return eEventSubject::Caster;
    case eBOTargetType::All:
      // Made from the numbers of two subjects, so renumbering either of them changes what All
      // stands for.
      return static_cast<eEventSubject>(+eEventSubject::ActiveEnemies + +eEventSubject::Player);
    default:
      return eEventSubject::None;
  }
}

// For the log: the id, and the description in brackets if the row has one.
std::string NameOfRow(const SetRow& row) {
  return "BattleOptionSet " + std::to_string(row.ID) + (row.Desc.empty() ? "" : " (" + row.Desc + ")");
}

// The tables write "BO_Tar_Self": the last piece names the member.
template <class E>
E Member(const OptionRow& row, const char* column, const std::string& text) {
  E member{};
  // "BO_Tar_Self" has its last underscore at 6, so the name starts at 7: "Self". Without an
  // underscore rfind gives npos, and adding 1 wraps to 0, so the whole text is the name. A member
  // with an underscore in its own name could not be found this way.
  const std::string_view name = std::string_view(text).substr(text.rfind('_') + 1);
  // Empty text is a normal way to leave a column out: it gives the zero member and no log line.
  if (!text.empty() && !FromName(name, member))
    LogErrorOnce("BattleOption " + std::to_string(row.ID) + ": " + column + " is unknown: " + text);
  return member;
}

}  // namespace

// ---- Compiling

BattleOption::BattleOption(Unit* owner) : mOwner(owner), mSelf(std::make_shared<BattleOption*>(this)) {}

// An option and its event hold each other.
BattleOption::~BattleOption() {
  *mSelf = nullptr;
  // Without this the shared pointers would keep each linked pair alive for ever. It goes through
  // mCompiled, not ListBattleOptionData, because chained options and those taken out by
  // DeleteBattleOptionSet are missing from the latter. Whoever still holds the option afterwards
  // finds it without an event.
  for (const auto& data : mCompiled) data->evt.reset();
}

// An id of 0 or less means that no set is named, which isn't logged; a positive id without a row
// is.
const SetRow* BattleOption::FindSet(int id) {
  const SetRow* row = id > 0 ? Tables::Client().FindBattleOptionSet(id) : nullptr;
  if (id > 0 && !row) LogErrorOnce("BattleOptionSet " + std::to_string(id) + " doesn't exist");
  return row;
}

// Adds to the options that are there already, so a second call on the same list doubles them.
void BattleOption::Parse(int level, int actionTableId) {
  for (const SetRow* row : mListBattleOptionSet) AddBattleOptionSet(*row, level, actionTableId);
}

bool BattleOption::AddBattleOptionSet(const SetRow& paramBOSet, int level, int actionTableId) {
  // Comes before Compile because MakeEvent copies mActionCommand into the events that command an
  // action.
  AddAction(paramBOSet, mOwner ? mOwner->actionSystem().get() : nullptr, nullptr);
  return Compile(paramBOSet, level, actionTableId);
}

// The action that an option may bring along.
void BattleOption::AddAction(const SetRow& row, ActionSystem* actions, const SetRow* paramOfAction) {
  // mActionCommand then stays as it was.
  if (row.BOAction.empty()) return;
  const ClassInfo* info = FindClass("Action" + row.BOAction);
  // The cast below is unchecked, so a class counts as an action only if ActionBase is among its
  // bases.
  const bool isAction =
      info && std::find(info->bases.begin(), info->bases.end(), typeid(ActionBase)) != info->bases.end();
  // Without such a class, or with nobody to carry the action, the text is read as the name of a
  // command, and an unknown name gives None. No action is attached then; the events merely command
  // one.
  if (!isAction || !mOwner || !actions) {
    mActionCommand = Utility::GetActionCommandByString(row.BOAction).value_or(eActionCommand::None);
    return;
  }
  // A BOAction of "X" attaches a new "ActionX" to the owner's object. The command is then taken
  // from the action itself, not from the text.
  auto* action = static_cast<ActionBase*>(mOwner->object().Attach(info->make()));
  actions->AddAction(action, 0, {}, paramOfAction);
  mActionCommand = action->actionCommand;
}

bool BattleOption::Compile(const SetRow& row, int level, int actionTableId) {
  // Serves the set and the one chained to it. The option's row is handed back through the
  // reference, because the caller needs its BOAddBOSetID.
  const auto compiled = [&](const SetRow& set, const OptionRow*& option) -> std::shared_ptr<sBattleOptionData> {
    option = Tables::Client().FindBattleOption(set.BattleOptionID);
    if (option) return CreateBattleOptionData(set, *option, level, actionTableId);
    LogErrorOnce(NameOfRow(set) + ": BattleOption " + std::to_string(set.BattleOptionID) + " doesn't exist");
    return nullptr;
  };
  const OptionRow *option = nullptr, *chainedOption = nullptr;
  const auto data = compiled(row, option);
  if (!data) return false;
  // The chain is one link long: the chained option's own BOAddBOSetID isn't followed, so rows that
  // name each other can't loop. The chained option takes the same level, skill and mActionCommand,
  // and it is reached through dataOnEndCall, not through the list. If it is missing, the first
  // option still counts as compiled.
  if (const SetRow* chained = FindSet(option->BOAddBOSetID)) data->dataOnEndCall = compiled(*chained, chainedOption);
  ListBattleOptionData.push_back(data);
  return true;
}

// Joins two rows: the BattleOption row says what kind of option it is, when it fires and at whom,
// while the set's row gives the numbers, the times and the effects. Many sets can therefore share
// one option.
std::shared_ptr<sBattleOptionData> BattleOption::CreateBattleOptionData(const SetRow& paramBOSet,
                                                                        const OptionRow& paramBO, int level,
                                                                        int actionTableId) {
  const auto data = std::make_shared<sBattleOptionData>();
  const auto target = Member<eBOTargetType>(paramBO, "BOTarType", paramBO.BOTarType);
  data->toExecuteType = mToExecuteType;
  data->battleOptionSetId = paramBOSet.ID;
  data->timingType = Member<eBOTimingType>(paramBO, "CheckTimingType", paramBO.CheckTimingType);
  data->funcType = Member<eBOFuncType>(paramBO, "BOFuncType", paramBO.BOFuncType);
  data->targetValue = paramBO.BOTarValue;
  data->projectileName = paramBOSet.BOProjectile;
  data->preConditionType = Member<eBOConditionType>(paramBO, "BOPreCondType", paramBO.BOPreCondType);
  data->conditionType = Member<eBOConditionType>(paramBO, "BOCondType", paramBO.BOCondType);
  data->atkConditionType = Member<eBOAtkConditionType>(paramBO, "BOAtkCondType", paramBO.BOAtkCondType);
  data->buffDebuffType = Member<eBuffDebuffType>(paramBO, "BOBuffType", paramBO.BOBuffType);
  data->addCallTiming = Member<eBOAddCallTiming>(paramBO, "BOAddCallTiming", paramBO.BOAddCallTiming);
  data->referenceBattleOptionSetId = paramBOSet.BOReferenceSetID;
  data->actionTableId = actionTableId;
  // MakeEvent may still replace the duration for functions whose time comes from their first
  // value.
  data->duration = data->originalDuration = paramBOSet.BOBuffDurTime;
  data->tick = paramBOSet.BOBuffTurnTime;
  data->maxStack = paramBOSet.BOBuffStackValue;
  data->startDelay = paramBOSet.BOStartDelay;
  data->randomStart = paramBOSet.BORandomStart;
  data->effType = paramBOSet.BOEffectType;
  data->startEffId = paramBOSet.BOStartEffectId;
  data->endEffId = paramBOSet.BOEndEffectId;
  data->effId1 = paramBOSet.BOEffectIndex;
  data->effId2 = paramBOSet.BOEffectIndex2;
  data->useOnce = paramBOSet.UseOnce != 0;
  data->buffIconFlash = paramBO.BuffIconFlash != 0;
  data->repeat = paramBO.Repeat != 0;
  data->repeatDelay = paramBO.RepeatDelay;

  // Has to follow the assignments above, because MakeEvent reads the function, timing, target
  // value, times and effects from the option.
  MakeEvent(data, SubjectOf(target), paramBOSet, static_cast<eBuffIconType>(paramBO.BOBuffIconType), level);
  // Remembers the option for the destructor, whether or not it gets into the list.
  mCompiled.push_back(data);
  return data;
}

// The event that the option sends each time, and the numbers that go with it.
void BattleOption::MakeEvent(const std::shared_ptr<sBattleOptionData>& option, eEventSubject subject, const SetRow& row,
                             eBuffIconType icon, int level) {
  sBattleOptionData& data = *option;
  const Function& function = FunctionOf(data.funcType);
  const float v1 = static_cast<float>(row.BOFuncValue), v2 = static_cast<float>(row.BOFuncValue2),
              v3 = static_cast<float>(row.BOFuncValue3);
  // Level 1 adds nothing. With a first value of 20, a step of 2 and level 5, growth is 8, so rate
  // is 0.28 and amount is 28.
  const float growth = row.BOFuncIncValue * static_cast<float>(level - 1);
  const float rate = growth / 100 + v1 / 100, amount = growth + v1;
  // Options with these two timings send their permanent event even if the set has a duration.
  const bool always = data.timingType == eBOTimingType::GameStart || data.timingType == eBOTimingType::MaxSP;
  bool permanent = always || row.BOBuffDurTime == 0;

  float value = 0, value2 = 0, value3 = 0;
  if (function.form == Rate || function.form == RateAndRest) value = rate;
  if (function.form == Amount || function.form == AmountAndRest) value = amount;
  if (function.form == Whole || function.form == WholeAndRest) value = v1;
  // Relies on the order of Form, in which the three "AndRest" members come last.
  if (function.form >= RateAndRest) {
    value2 = v2;
    value3 = v3;
  }
  float longer = 0;  // seconds that only the event lasts longer
  // Corrects what the form gave. A function without a case keeps it, and one with the form Nothing
  // starts from 0 here.
  switch (data.funcType) {
    case SprintTimeCut:
      // A share that ignores the level: 30 gives 0.3 at each level.
      value = v1 / 100;
      break;
    case OnlyLastAttack:
    case LastAttackKnockBack:
      value = 1;
      break;
    case ClearDebuff:
    case ClearBuff:
    case MovementInverse:
      // The level lengthens the event instead of raising a value: a growth of 50 adds half a
      // second. The option's own duration doesn't show it.
      longer = growth / 100;
      break;
    case DotHealCostHPCondiHP:
      value2 = v2 / 100;
      break;
    case AddSPPercentage:
    case DecreaseSPPercentage:
      // AddSP and DecreaseSP send the same events with plain amounts, so the share has to become
      // an amount first: 20 gives a fifth of USMaxSP.
      value *= Tables::Battle().USMaxSP;
      break;
    case AtkPowerRateUp:
      // A repeating option sends the timed event, even with a duration of 0 or with the timing
      // GameStart.
      permanent = permanent && !data.repeat;
      break;
    case DotShieldDmg:
      // Takes the attack power at the moment of compiling; a later change of it doesn't reach this
      // value. Without an owner the value is 0.
      value *= mOwner ? mOwner->attackPower() : 0;
      break;
    case CommandAction:
      value2 = v2 / 100;
      value3 = v3;
      break;
    case FireProjectile:
      value2 = v2;
      // Here -1 asks for as many projectiles as the largest spawn group has monsters. Without a
      // current world there are none.
      if (const World* world = World::Current(); row.BOFuncValue2 == -1)
        value2 = world ? static_cast<float>(world->EnemyMgr->maxMonsterCountInSpawnGroup) : 0;
      break;
    case Reflection:
    case ReflectionAround:
      // The timing replaces the duration rule here: on a hit the action event goes out, and with
      // another timing the buff does, even if its duration is 0.
      permanent = data.timingType == eBOTimingType::OnHit;  // it strikes back once
      break;
    case RandomKnockback:
      value = growth / 100 + v1;
      break;
    case Attack:
    case UpperAttack:
    case KnockBackAttack:
    case DownAttack:
    case StunAttack:
    case GroggyAttack:
      // value2 stays 0, and that is what the action event gets below. The strength of the blow is
      // in the option's value.
      value3 = v3;
      break;
    case SkipEnemyAttack:
      // Falls into the next case, so its event lasts for the amount and a hundredth of the growth
      // on top.
      longer = growth / 100;
      [[fallthrough]];
    case HoldPosition:
      value2 = data.targetValue;
      // The first value is the time here, not BOBuffDurTime: 3 with a growth of 1 holds for 4
      // seconds. originalDuration keeps the set's duration.
      data.duration = amount;
      break;
    case SendHoldPositionToTarget:
      value2 = data.targetValue;
      value3 = v3;
      break;
    case AddDropItemCnt:
      // Both drop functions send EVENT_ITEM_DROP and differ in the slot that grows with the level:
      // the first for the rate, the third for the count. Values of 2 and 50 in the first and third
      // columns leave here as 50 and 2 at level 1.
      std::swap(value, value3);
      break;
    case SuperArmorTimeInc:
      // The first two columns change roles: the second is the value, which the level doesn't
      // touch, and the first is the time, which grows. originalDuration follows, so later
      // increases count from the grown time.
      value = v2;
      data.duration = data.originalDuration = amount;
      break;
    case IncreaseSPAddRateTimeInc:
    case DecreaseSPAddRateTimeInc:
      value = v2 / 100;
      data.duration = amount;
      // Decided again, because the time now comes from the first value and not from BOBuffDurTime.
      // With 8 and 30 at level 1 the option gives 0.3 for 8 seconds.
      permanent = always || amount == 0;
      break;
    case Freeze:
      value = -1;
      break;
    default:
      break;
  }

  // A function without a timed event sends its permanent one in both cases.
  const eEventType type = permanent || function.timed == EVENT_NONE ? function.permanent : function.timed;
  Unit* owner = mOwner.get();
  // These events carry the numbers themselves, and the option's own three values stay 0.
  if (function.kind == Kind::Plain || function.kind == Kind::LinkedPlain) {
    const auto event = std::make_shared<BaseEvent>();
    // An option that does nothing by itself addresses nobody, whatever target its row names. Its
    // event still exists, so the option can fire and be linked like the others.
    event->eventSubject = function.type == None ? eEventSubject::None : subject;
    event->eventType = type;
    event->sender = owner;
    event->value = value;
    event->value2 = value2;
    event->value3 = value3;
    data.evt = event;
  } else {
    // Kept in the option too, where receivers of linked events can read them and where the owners'
    // calls change them.
    data.value = value;
    data.value2 = value2;
    data.value3 = value3;
  }
  if (function.kind == Kind::Buff) {
    const auto event = std::make_shared<BuffEvent>();
    // The buff gets its own copy of the values and the time, so a later change of the option has
    // to be passed on to it as well.
    event->Set(data.battleOptionSetId, subject, type, owner, value, value2, value3, data.duration + longer, data.tick,
               data.effId1, data.effId2, icon);
    data.evt = event;
  }
  if (function.kind == Kind::Action || function.kind == Kind::LinkedAction) {
    const auto event = std::make_shared<ActionEvent>();
    // An event of Kind::Action carries no command; a linked one carries what AddAction found for
    // the set.
    const bool commands = function.kind == Kind::LinkedAction;
    const bool hits = commands && data.funcType != CommandAction;  // whose receiver reads the option's value
    event->Set(subject, type, owner, commands ? mActionCommand : eActionCommand::None, hits ? value2 : value,
               data.effId1);
    data.evt = event;
  }
  if (function.kind == Kind::Projectiles) {
    const auto event = std::make_shared<ProjectileEvent>();
    std::vector<Ref<Projectile>> projectiles;
    // The projectiles are made now, not when the option fires, and the event holds the same ones
    // each time it is sent. A prefab that can't be made is left out, so there may be fewer than
    // value2 says; the log hears of it only if there are none at all.
    for (int i = 0; i < static_cast<int>(value2); ++i)
      if (auto* made = GameSupport::CreateProjectile("Projectile/" + data.projectileName + ".prefab"))
        projectiles.emplace_back(made);
    if (projectiles.empty() && value2 > 0) LogErrorOnce(NameOfRow(row) + ": no projectile " + data.projectileName);
    event->Set(subject, type, owner, projectiles, value, value2);
    data.evt = event;
  }
  // Comes last, once the event is in place; each kind that gets here has made one. This closes the
  // ring between option and event that the destructor opens again.
  if (function.kind != Kind::Plain && function.kind != Kind::Action) data.evt->SetBattleOptionData(option);
}

// ---- Looking them up

void BattleOption::DeleteBattleOptionSet(int id) {
  // Takes out the first option with this set id; another with the same id stays. The option
  // remains in mCompiled with its event, so a buff that is running from it isn't cut off here.
  const auto data = GetBattleOptionInfo(id);
  if (data) ListBattleOptionData.erase(std::find(ListBattleOptionData.begin(), ListBattleOptionData.end(), data));
}

// The timing is that of the listed option, but the function may also be that of the option it
// calls in turn, whose own timing isn't looked at.
bool BattleOption::HasBattleOption(eBOTimingType timingType, eBOFuncType funcType) const {
  return std::any_of(ListBattleOptionData.begin(), ListBattleOptionData.end(), [&](const auto& data) {
    return data->timingType == timingType &&
           (data->funcType == funcType || (data->dataOnEndCall && data->dataOnEndCall->funcType == funcType));
  });
}

// The first in the list wins, which is the order of adding; nullptr if none passes. Chained
// options aren't searched.
template <class Test>
static std::shared_ptr<sBattleOptionData> First(const std::vector<std::shared_ptr<sBattleOptionData>>& list,
                                                Test test) {
  const auto found = std::find_if(list.begin(), list.end(), [&](const auto& data) { return test(*data); });
  return found != list.end() ? *found : nullptr;
}
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(int id) const {
  return First(ListBattleOptionData, [&](const auto& data) { return data.battleOptionSetId == id; });
}
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(eBOTimingType timingType) const {
  return First(ListBattleOptionData, [&](const auto& data) { return data.timingType == timingType; });
}
// Compares the condition on the other side of a hit; preConditionType isn't considered.
std::shared_ptr<sBattleOptionData> BattleOption::GetBattleOptionInfo(eBOConditionType conditionType) const {
  return First(ListBattleOptionData, [&](const auto& data) { return data.conditionType == conditionType; });
}
