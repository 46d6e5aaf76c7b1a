/*
 * Checks how table rows of battle options turn into events, and when those take effect: by timing,
 * chance, delay, chain, running skill or condition. Most tests write a row with Add and pass its
 * id to Use, or to a BOCharacter when they need the option itself. They then look at the event, at
 * healed hit points or at the damage of a Blow, which is 100 without options. Some change the
 * tables in client after Add, where back() is the row just added, so this has to happen before the
 * next Add. The last test reaches the same options through cards and weapons.
 */
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/player/Player.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "tests/game/battle/buffs/OptionFight.h"

namespace {

using enum eEventType;

class BattleOptionTest : public OptionFight {};

TEST_F(BattleOptionTest, RowsBecomeEventsWithTheirNumbers) {
  struct Case {
    const char *name, *function, *timing;
    SetRow set;
    int level;
    eEventType type;
    float value, value2, value3, duration;
    int repeat = 0;
  };
  // The increment counts for each level above the first: at level 3 the value is 5 + 2 * 1 = 7,
  // which a rate turns into 0.07 and an amount keeps as 7.
  const SetRow grows{.BOFuncValue = 5, .BOFuncValue2 = 7, .BOFuncValue3 = 30, .BOFuncIncValue = 1, .BOBuffDurTime = 10};
  const SetRow lasting{.BOFuncValue = 5, .BOFuncValue2 = 7, .BOFuncValue3 = 30};
  // Duration, timing and repetition choose between a lasting stat and a buff: the same function is
  // a buff on attack with a duration, a stat without one, and a stat from GameStart even with one.
  // A repeated row is a buff although it has no duration. Some functions place their numbers
  // differently: a hold moves its value into the duration and BOTarValue into value2, and a drop
  // has value and value3 the other way round.
  const Case cases[] = {
      {"a share grows with the level", "CriRateUp", "BO_CkTime_OnAttack", grows, 3, EVENT_BUFF_CRITICAL_RATE_UP, 0.07f,
       0, 0, 10},
      {"without a duration it lasts", "CriRateUp", "OnAttack", lasting, 1, EVENT_STAT_CRITICAL_RATE_UP, 0.05f, 0, 0, 0},
      {"and from the start of a stage", "CriRateUp", "GameStart", grows, 1, EVENT_STAT_CRITICAL_RATE_UP, 0.05f, 0, 0,
       10},
      {"a repeated one is a buff", "AtkPowerRateUp", "Use", lasting, 1, EVENT_BUFF_ATKPOWER_RATE_UP, 0.05f, 0, 0, 0, 1},
      {"an amount", "HealAbs", "Use", grows, 3, EVENT_BUFF_HEAL_ABS, 7, 0, 0, 10},
      {"a part of the skill points", "AddSPPercentage", "Use", lasting, 1, EVENT_BUFF_ADD_SP, 50, 0, 0, 0},
      {"reflection once", "Reflection", "OnHit", grows, 1, EVENT_ACTION_REFLECTION, 0.05f, 7, 30, 10},
      {"reflection for a time", "Reflection", "Use", grows, 1, EVENT_BUFF_REFLECTION, 0.05f, 7, 30, 10},
      {"the level lengthens", "SuperArmorTimeInc", "Use", grows, 3, EVENT_BUFF_SUPER_ARMOR, 7, 0, 0, 7},
      {"a hold lasts as long as its value", "HoldPosition", "Use", grows, 3, EVENT_DEBUFF_HOLD_POSITION, 0, 4, 0, 7},
      {"drops by their number", "AddDropItemCnt", "Use", lasting, 1, EVENT_ITEM_DROP, 30, 7, 5, 0},
      {"damage to the shield", "DotShieldDmg", "Use", lasting, 1, EVENT_DEBUFF_DOT_SHIELD_DMG, 5, 0, 0, 0},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    const int id = Add(c.function, c.set, {.CheckTimingType = c.timing, .BOTarValue = 4, .Repeat = c.repeat});
    // It starts without options, so the result of adding the one under test can be checked by
    // itself.
    BOCharacter option(std::vector<int>(), her);
    ASSERT_TRUE(option.AddBattleOptionSet(id, c.level));
    const BaseEvent& event = *option.GetBattleOptionInfo(id)->evt;
    EXPECT_EQ(event.eventType, c.type);
    EXPECT_EQ(event.eventSubject, eEventSubject::Self);
    EXPECT_NEAR(event.value, c.value, 1e-5f);
    EXPECT_NEAR(event.value2, c.value2, 1e-5f);
    EXPECT_NEAR(event.value3, c.value3, 1e-5f);
    // For an event of another type the duration in the table above isn't compared.
    if (const auto* buff = dynamic_cast<const BuffEvent*>(&event)) {
      EXPECT_NEAR(buff->duration, c.duration, 1e-5f);
    }
  }
}

TEST_F(BattleOptionTest, DamagedRowsAreToldByNameAndTheFightGoesOn) {
  const int lost = Add("AtkPowerRateUp", {.Desc = "Lost logic", .BOFuncValue = 20});
  // Now the set refers to an option that doesn't exist. Its description is what the message has to
  // name.
  client.BattleOptionSets.back().BattleOptionID = 999;
  const int misspelt = Add("AtkPowerRateUpp", {.BOFuncValue = 20});
  // The option itself is sound; what it would call next is missing.
  const int lonely = Add("AtkPowerRateUp", {.BOFuncValue = 20}, {.BOAddCallTiming = "OnStart", .BOAddBOSetID = 888});
  const int actor = Add("AtkPowerRateUp", {.BOFuncValue = 10, .BOAction = "NeverHeardOf"});
  // Has to come before the options are used, as their messages are what is collected.
  testing::internal::CaptureStderr();
  for (int id : {777, lost, misspelt, lonely, actor}) Use(id, her);
  const std::string told = testing::internal::GetCapturedStderr();
  for (const char* name :
       {"BattleOptionSet 777", "Lost logic", "AtkPowerRateUpp", "BattleOptionSet 888", "NeverHeardOf"})
    EXPECT_NE(told.find(name), std::string::npos) << name;
  // The chained row and the one with the unknown action still count, with 20 and 10 percent. They
  // multiply to 132, and the lost and the misspelt row add nothing.
  EXPECT_NEAR(Blow(*her, *foe), 100 * 1.2f * 1.1f, 0.01f);
}

TEST_F(BattleOptionTest, OptionsFireByChanceLaterOnceAndInChains) {
  // Whether the option heals at once. It is gone when the function returns, so a delayed one
  // wouldn't count.
  const auto fires = [&](int id, eBOTimingType timing) {
    BOCharacter option(id, her);
    her->m_curHp = 100;
    option.Execute(timing, 0, false, false);
    return her->curHp() > 100;
  };
  using enum eBOTimingType;
  EXPECT_TRUE(fires(Add("HealAbs", {.BORandomStart = 100, .BOFuncValue = 10}), Use));
  // The timing asked for isn't that of the row.
  EXPECT_FALSE(fires(Add("HealAbs", {.BOFuncValue = 10}), OnHit));
  const int never = Add("HealAbs", {.BOFuncValue = 10}, {.CheckTimingType = "OnHit"});
  client.BattleOptionSets.back().BORandomStart = 0;
  EXPECT_FALSE(fires(never, OnHit));
  // The chance is still 0, but at the start of a stage it isn't asked.
  client.BattleOptions.back().CheckTimingType = "GameStart";
  EXPECT_TRUE(fires(never, GameStart));

  // After 0.5 s, with the next one half a second behind it
  const int next = Add("HealAbs", {.BOStartDelay = 0.5f, .BOFuncValue = 5});
  const int first = Add("HealAbs", {.BOStartDelay = 0.5f, .BOFuncValue = 10, .UseOnce = 1},
                        {.BOAddCallTiming = "OnStart", .BOAddBOSetID = next});
  BOCharacter option(first, her);
  her->m_curHp = 100;
  option.Execute(Use, 0, false, false);
  option.Execute(Use, 0, false, false);  // it fires once, however often it is asked
  // From here the clock reads 0.4 s, then 0.6 s with the first heal of 10, then 1.1 s with the
  // chained 5. Had the second Execute counted, there would be more than 110.
  Seconds(0.4f);
  EXPECT_EQ(her->curHp(), 100);
  Seconds(0.2f);
  EXPECT_EQ(her->curHp(), 110);
  Seconds(0.5f);
  EXPECT_EQ(her->curHp(), 115);
  // Used up, it is taken out of the list.
  EXPECT_FALSE(option.GetBattleOptionInfo(first));

  // Options that are gone fire no more.
  {
    // The option is destroyed before its 0.1 s are over, so the heal that waits must not arrive.
    BOCharacter brief(Add("HealAbs", {.BOStartDelay = 0.1f, .BOFuncValue = 10}), her);
    brief.Execute(Use, 0, false, false);
  }
  Seconds(0.3f);
  EXPECT_EQ(her->curHp(), 115);
}

TEST_F(BattleOptionTest, TheComboCountsAsValue) {
  // BOFuncValue counts for each hit of the combo, and BOTarValue limits the hits: 5 hits give 5 *
  // 2 = 10 percent, 30 hits count as 10 and give 20.
  const int id = Add("AtkPowerRateUp", {.BOFuncValue = 2, .BOBuffDurTime = 1},
                     {.BOCondType = "ComboCountAsValue", .BOTarValue = 10});
  for (int combo : {5, 30}) {
    her->m_combo = combo;
    Use(id, her);
    // The 120 also shows that the 10 percent of the first round don't multiply with the new ones.
    EXPECT_NEAR(Blow(*her, *foe), combo == 5 ? 110 : 120, 0.01f);
    // Using the option spends the combo.
    EXPECT_EQ(her->comboCount(), 0);
  }
}

// A skill that stays the current action for longer than the test runs, so that options can find it
// at work.
class OptionSkill : public ActionSelectSkillBase {
  CLASS(OptionSkill, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& rows) override {
    Base::Init(tableId, rows);
    actionCommand = eActionCommand::RushAttack;
  }
  Routine UpdateAction() override { co_yield ::Seconds(100); }
};

TEST_F(BattleOptionTest, OptionsOfSkillAttacksAskForTheSkill) {
  constexpr int kSkill = 5;
  her->actionSystem()->AddAction(her->object().Attach<OptionSkill>(), kSkill, {});
  const int id = Add("HealAbs", {.BOFuncValue = 10}, {.CheckTimingType = "OnSkillAttack"});
  const auto fires = [&](int skill, bool isProjectile) {
    her->m_curHp = 100;
    BOCharacter(id, her).Execute(eBOTimingType::OnSkillAttack, skill, isProjectile, false);
    return her->curHp() > 100;
  };
  // No skill is running, so a direct hit has none to belong to. A projectile is judged by the
  // skill id it carries.
  EXPECT_FALSE(fires(kSkill, false));
  EXPECT_TRUE(fires(kSkill, true));  // its shot lands later
  EXPECT_FALSE(fires(kSkill + 1, true));
  ASSERT_TRUE(her->CommandAction(eActionCommand::RushAttack, nullptr));
  EXPECT_TRUE(fires(kSkill, false));
  // Another skill is running than the one the hit names.
  EXPECT_FALSE(fires(kSkill + 1, false));
}

// A heroine of whom only the number is known.
class OptionHeroine : public Player {
  CLASS(OptionHeroine, Player)
 public:
  using Unit::m_tableId;
  // Leaves out what a player does on creation, since the conditions need no more than the table
  // id.
  void OnCreated() override {}
};

TEST_F(BattleOptionTest, ConditionsHoldForWhomTheyName) {
  struct Case {
    eBOConditionType condition;
    std::function<void()> makeTrue;  // of her foe; none: it already is
  };
  using enum eBOConditionType;
  // The action runs after this function has returned, so it holds copies of the parameters;
  // references to them would dangle.
  const auto icon = [&](const char* function, eBuffIconType type) {
    return [=, this] {
      Use(Add(function, {.BOFuncValue = 1, .BOBuffDurTime = 9, .BOBuffTurnTime = 1},
              {.BOBuffType = "Debuff", .BOBuffIconType = +type}),
          foe);
    };
  };
  // Puts the foe into a real hit action, since being stunned is a state of its actions and not a
  // field to set.
  const auto stun = [&] {
    foe->actionSystem()->AddAction(foe->object().Attach<ActionHit>(), 0, {});
    foe->CommandAction(eActionCommand::Hit,
                       std::make_shared<ActionParamHit>(her, eBehaviour::StunAttack, 0, eHitDirection::None, 0, false,
                                                        0, eHitState::Success, EAttackAttr::NONE));
  };
  // The order matters. A case without an action rests on what is already so, such as
  // HasDotAddiction on the debuff of the case before it, and RangeAttack changes the event that
  // MeleeAttack has created.
  const Case cases[] = {
      {HasBuff, [&] { Use(Add("DotHeal", {.BOBuffDurTime = 9, .BOBuffTurnTime = 1}, {.BOBuffType = "Buff"}), foe); }},
      {HoldPosition, [&] { Use(Add("HoldPosition", {.BOFuncValue = 9, .BOBuffDurTime = 9}), foe); }},
      {HasDebuff, icon("DotDmg", eBuffIconType::Debuff_Addiction)},
      {HasDotAddiction, {}},
      {HasDebuffGroggy, {}},
      {HasDotBleeding, icon("DotDmg", eBuffIconType::Debuff_Bleeding)},
      {HasDotFlame, icon("DotDmg", eBuffIconType::Debuff_Flame)},
      {MonTypeHuman, [&] { foe->m_monType = eMonType::Human; }},
      {MonTypeMachine, [&] { foe->m_monType = eMonType::Machine; }},
      {MonTypeDevil, [&] { foe->m_monType = eMonType::Devil; }},
      {MonGradeNormal, [&] { foe->m_grade = eGrade::Normal; }},
      {MonGradeEpic, [&] { foe->m_grade = eGrade::Epic; }},
      {MonGradeBoss, [&] { foe->m_grade = eGrade::Boss; }},
      {MeleeAttack, [&] { foe->m_onAttackAniEvent = std::make_shared<sEvent>(); }},
      {RangeAttack, [&] { foe->m_onAttackAniEvent->isRangeAttack = true; }},
      {Groggy, stun},
      {CancelOnHit, {}},
      {CharTypeUlvet, {}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(NameOf(c.condition));
    const int id = Add("AtkPowerRateUp", {.BOFuncValue = 20}, {.BOCondType = std::string(NameOf(c.condition))});
    Use(id, her);
    if (c.makeTrue) {
      // The option is already in use but its condition doesn't hold yet. That the next blow takes
      // 120 shows that the condition is asked at each blow, not when the option starts.
      EXPECT_NEAR(Blow(*her, *foe), 100, 0.01f);
      c.makeTrue();
    }
    EXPECT_NEAR(Blow(*her, *foe), 120, 0.01f);
    // Otherwise its 20 percent would multiply into the blows of the next case.
    her->EndBattleOption(id);
    foe->m_curHp = 1000;
  }

  auto* nadrel = NewObject("Nadrel")->Attach<OptionHeroine>();
  // Set by hand, and enough to tell one heroine from another.
  nadrel->m_tableId = 2;
  EXPECT_TRUE(GameSupport::IsBOConditionCheck(CharTypeNadrel, nadrel));
  EXPECT_FALSE(GameSupport::IsBOConditionCheck(CharTypeVeyra, nadrel));
  EXPECT_TRUE(GameSupport::IsBOConditionCheck(UnitTypePlayer, nadrel));
  EXPECT_FALSE(GameSupport::IsBOConditionCheck(UnitTypePlayer, foe));
  EXPECT_FALSE(GameSupport::IsBOConditionCheck(UnitTypeEnemy, nadrel));
}

TEST_F(BattleOptionTest, CardsAndWeaponsBringTheirOptions) {
  const int add = Add("HealAbs", {.BOFuncValue = 10, .BOFuncIncValue = 1});
  const int main = Add("HealAbs", {.BOFuncValue = 20, .BOFuncIncValue = 1});
  // The card holds a pointer to this row, so the row has to outlive the card and the supporter.
  GameTable::Card::Param row;
  row.SptBOWorkType = 1;
  row.SptAddBOSetID1 = add;
  row.SptMainBOSetID2 = main;
  const auto card = std::make_shared<CardData>();
  card->TableData = &row;
  card->SkillLv = 3;
  card->Wake = 4;
  // One place is empty and has to be passed over.
  const BOSupporter supporter({card, card, nullptr, card}, her);
  ASSERT_EQ(supporter.ListBattleOptionData.size(), 3u);
  // By the level of the skill: 10 + (3 - 1) * 1 = 12. The main option gets 20 + 4 * 1 = 24 from
  // Wake, which counts in full, without taking one off.
  EXPECT_FLOAT_EQ(supporter.ListBattleOptionData[0]->value, 12);
  EXPECT_FLOAT_EQ(supporter.ListBattleOptionData[1]->value, 24);  // by the main card's awakening
  EXPECT_TRUE(supporter.HasActiveSkill());

  GameTable::Weapon::Param blade;
  blade.WpnAddBOSetID1 = 999;  // damaged: neither of its options counts
  blade.WpnAddBOSetID2 = add;
  const auto weapon = std::make_shared<WeaponData>();
  weapon->TableData = &blade;
  EXPECT_TRUE(BOWeapon(weapon, her).ListBattleOptionData.empty());
  // Zero means no option in this place, unlike an id that leads nowhere. The weapon sees the
  // change because it points to this row.
  blade.WpnAddBOSetID1 = 0;
  EXPECT_EQ(BOWeapon(weapon, her).ListBattleOptionData.size(), 1u);
}

}  // namespace
