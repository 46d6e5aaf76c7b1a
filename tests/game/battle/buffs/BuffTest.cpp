/*
 * Lets buffs and debuffs run on a heroine and her foe and checks what they do meanwhile and that
 * they leave nothing behind, whether they run out, are replaced or are cleared. Most tests write a
 * row with Add, start it with Use and measure its effect with Blow, hit points or speed; two also
 * fill a BuffEvent themselves. Buffs advance with the frames that Seconds plays, so the waits end
 * shortly before or after the moment at which something should change.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/unit/EventMgr.h"
#include "tests/game/battle/buffs/OptionFight.h"

namespace {

class BuffTest : public OptionFight {};

TEST_F(BuffTest, ABuffChangesAFightByItsShareAndEndsInTime) {
  struct Case {
    const char* function;
    bool onHer;       // or on her foe
    float blow, end;  // what her blow takes meanwhile, and for how long
    const char* kind = "BO_Buff_Buff";
  };
  const Case cases[] = {
      {"AtkPowerRateUp", true, 120, 2},
      {"AtkPowerRateDown", true, 80, 2, "BO_Buff_Debuff"},
      {"DmgRateDown", false, 80, 2},
      {"DmgRateUp", false, 120, 2, "BO_Buff_Debuff"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.function);
    Unit* on = c.onHer ? her : foe;
    // The three blows of a case take more than 300 hit points, so the foe starts each case afresh.
    foe->m_curHp = 1000;
    Use(Add(c.function, {.BOFuncValue = 20, .BOBuffDurTime = c.end}, {.BOBuffType = c.kind}), on);
    EXPECT_FLOAT_EQ(Blow(*her, *foe), c.blow);
    // Measured 0.1 s before the end and then 0.1 s after it, which pins the duration down from
    // both sides.
    Seconds(c.end - 0.1f);
    EXPECT_FLOAT_EQ(Blow(*her, *foe), c.blow);
    Seconds(0.2f);
    EXPECT_FLOAT_EQ(Blow(*her, *foe), 100);
    EXPECT_TRUE(on->unitBuffStats()->IsEmpty());
  }
}

TEST_F(BuffTest, HealingAndDamageOverTimeDoWhatTheirRowSays) {
  struct Case {
    const char* function;
    int value;
    float change;  // of 500 hit points out of 1000, in the 5 seconds that it lasts
    const char* kind = "BO_Buff_Buff";
  };
  // One step a second makes five in all. DotHeal is a share of the full 1000, so 2 percent are 20
  // a step and 100 together; the other two are amounts, 5 * 30 and 5 * 10.
  const Case cases[] = {
      {"DotHeal", 2, 100},
      {"DotHealAbs", 30, 150},
      {"DotDmg", 10, -50, "BO_Buff_Debuff"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.function);
    her->m_curHp = 500;
    Use(Add(c.function, {.BOFuncValue = c.value, .BOBuffDurTime = 5, .BOBuffTurnTime = 1}, {.BOBuffType = c.kind}),
        her);
    Seconds(0.9f);
    // The first step comes after a full second, not at the start.
    EXPECT_FLOAT_EQ(her->curHp(), 500);
    // Far beyond the 5 seconds, so a step too many would show.
    Seconds(9);
    EXPECT_FLOAT_EQ(her->curHp(), 500 + c.change);
    EXPECT_FALSE(her->HasBuff() || her->HasDebuff());
  }
}

TEST_F(BuffTest, SuperArmourComesAndGoes) {
  const int first = Add("SuperArmor", {.BOFuncValue = 1, .BOBuffDurTime = 2}, {.BOBuffType = "Buff"});
  const int second =
      Add("ConditionalSuperArmor", {.BOFuncValue = 1, .BOFuncValue2 = 2, .BOFuncValue3 = 1, .BOBuffDurTime = 2},
          {.BOBuffType = "Buff"});
  Use(first, her);
  EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::Lv1);
  Seconds(2.1f);
  EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::None);

  // Another one takes the place of the one that runs, and leaves nothing of it.
  Use(second, her);
  EXPECT_EQ(her->ConditionalSuperArmor.conditionType, ESuperArmorConditionType::GRADE);
  Use(first, her);
  EXPECT_EQ(her->ConditionalSuperArmor.conditionType, ESuperArmorConditionType::NONE);
  EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::Lv1);
  // Ends the buff ahead of its time; the armour has to go with it at once.
  Buffs(her).Clear();
  EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::None);

  // A weaker one takes nothing away from a stronger one.
  her->ForceSetSuperArmor(eSuperArmor::Invincible);
  Use(first, her);
  // When the weaker buff runs out, it must not reset the armour that it never replaced.
  Seconds(2.1f);
  EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::Invincible);
}

TEST_F(BuffTest, AnImmuneUnitRefusesTheDebuff) {
  const int weaken = Add("AtkPowerRateDown", {.BOFuncValue = 20, .BOBuffDurTime = 2}, {.BOBuffType = "Debuff"});
  Use(Add("ImmuneAtkPowerRateDown", {}), her);
  Use(weaken, her);
  EXPECT_FALSE(her->HasDebuff());
  EXPECT_FLOAT_EQ(Blow(*her, *foe), 100);
  // The same row works on a unit that isn't immune, so it was the immunity that held it back.
  Use(weaken, foe);
  EXPECT_TRUE(foe->HasDebuff());
}

TEST_F(BuffTest, TwoSendersDontSpoilEachOther) {
  // The first holds the enemies in place, the second makes them bleed. Both reach three metres.
  Use(Add("SendHoldPositionToTarget", {.BOFuncValue = 9, .BOBuffDurTime = 1.5f, .BOBuffTurnTime = 1},
          {.BOTarValue = 3}),
      her);
  Use(Add("SendDotDmgToTarget",
          {.BOFuncValue = 10, .BOFuncValue2 = 3, .BOFuncValue3 = 1, .BOBuffDurTime = 3, .BOBuffTurnTime = 1}),
      her);
  // Both send once a second, so by now each has reached the foe.
  Seconds(1.1f);
  EXPECT_TRUE(Buffs(foe).HasDebuff(eEventType::EVENT_DEBUFF_HOLD_POSITION));
  EXPECT_TRUE(Buffs(foe).HasDebuff(eEventType::EVENT_DEBUFF_DOT_DMG));
  // One hold, counted once. Each hold that ends takes its count back, so a surplus would keep the
  // foe in place.
  EXPECT_EQ(foe->holdPositionRef, 1);

  // A sender that fills its event again leaves alone what it sent before.
  const auto event = std::make_shared<BuffEvent>();
  using enum eEventType;
  // Lasts 1 s, the next one 9 s, both from the same event object. If the running buff kept hold of
  // that object, the second Set would change its id and its time as well.
  event->Set(901, eEventSubject::Self, EVENT_BUFF_ATKPOWER_RATE_UP, her, 0.5f, 0, 0, 1, 0, 0, 0, {});
  EventMgr::Instance().SendEvent(event);
  event->Set(902, eEventSubject::Self, EVENT_BUFF_HEAL_RATE_UP, her, 0.1f, 0, 0, 9, 0, 0, 0, {});
  EventMgr::Instance().SendEvent(event);
  Seconds(1.1f);
  EXPECT_FALSE(Buffs(her).FindBuffDebuffByIdOrNull(901));
  EXPECT_TRUE(Buffs(her).FindBuffDebuffByIdOrNull(902));
}

TEST_F(BuffTest, TheSameBuffAgainStacksOrStartsAnew) {
  const int stacking = Add("AtkPowerRateUp", {.BOFuncValue = 10, .BOBuffDurTime = 2, .BOBuffStackValue = 3});
  const int plain = Add("AtkPowerRateUp", {.BOFuncValue = 10, .BOBuffDurTime = 2, .BOBuffStackValue = 1});
  // Four uses, a second apart, of a buff that lasts 2 s. The stacking one stops at three layers, 3
  // * 10 percent, added and not multiplied; the plain one stays at 10.
  for (int id : {stacking, plain}) {
    for (int i = 0; i < 4; ++i) {
      Use(id, her);
      Seconds(1);
    }
    EXPECT_NEAR(Blow(*her, *foe), id == stacking ? 130 : 110, 0.01f);
    // This is 2.1 s after the last use. Until then everything held, although the first use was
    // long over, so each new use starts the time again.
    Seconds(1.1f);
    EXPECT_NEAR(Blow(*her, *foe), 100, 0.01f);
  }
}

TEST_F(BuffTest, ABuffRepeatsUntilItIsCleared) {
  Use(Add("AtkPowerRateUp", {.BOFuncValue = 10, .BOBuffDurTime = 1},
          {.BOBuffType = "Buff", .Repeat = 1, .RepeatDelay = 1}),
      her);
  // The buff runs for one second and pauses for one: 1.1 s falls into the pause and 2.1 s into the
  // second run.
  Seconds(1.1f);
  EXPECT_FALSE(her->HasBuff());
  Seconds(1);
  EXPECT_TRUE(her->HasBuff());
  Seconds(1);
  Buffs(her).ClearAllBuff();
  Seconds(2);
  EXPECT_FALSE(her->HasBuff());

  // One that ends at once and comes back without a delay doesn't stop the game.
  her->m_curHp = 0;
  Use(Add("AtkPowerRateUp", {.BOFuncValue = 10, .BOBuffDurTime = 1}, {.Repeat = 1}), her);
  Seconds(0.1f);
}

TEST_F(BuffTest, DebuffsGoInTheirOrderAndLastShorterOnAResistantUnit) {
  const OptionRow debuff{.BOBuffType = "Debuff"};
  const int slow = Add("SpeedDown", {.BOFuncValue = 50, .BOBuffDurTime = 10}, debuff);
  const int weak = Add("AtkPowerRateDown", {.BOFuncValue = 50, .BOBuffDurTime = 10}, debuff);
  const int strong = Add("AtkPowerRateUp", {.BOFuncValue = 50, .BOBuffDurTime = 10}, {.BOBuffType = "Buff"});
  for (int id : {strong, slow, weak}) Use(id, her);
  EXPECT_FLOAT_EQ(her->speed(), 2.5f);
  // Takes away the oldest debuff, the slowness. The buff used before it isn't counted, and the
  // weakness stays.
  Buffs(her).RemoveDebuff(1, false);
  EXPECT_FLOAT_EQ(her->speed(), 5);
  EXPECT_TRUE(Buffs(her).FindBuffDebuffByIdOrNull(weak));
  Buffs(her).ClearAllDebuff();
  EXPECT_FALSE(her->HasDebuff());
  EXPECT_TRUE(her->HasBuff());

  // Takes 30 percent off the 10 s, so the debuff ends after 7 s, between the two checks.
  Use(Add("DebuffTimeReduce", {.BOFuncValue = 30}), her);
  Use(slow, her);
  Seconds(6.9f);
  EXPECT_TRUE(her->HasDebuff());
  Seconds(0.2f);
  EXPECT_FALSE(her->HasDebuff());
}

// Each reaction to a hit is answered once, every second one harder.
TEST_F(BuffTest, AStruckUnitStrikesBack) {
  her->actionSystem()->AddAction(her->object().Attach<ActionHit>(), 0, {});
  // One full reaction of hers, returning what it cost the foe. The foe is filled up before the
  // frames in which she answers, so the difference is this one answer. Cancelling the hit makes
  // the next one a new reaction.
  const auto struck = [&] {
    her->CommandAction(eActionCommand::Hit,
                       std::make_shared<ActionParamHit>(foe, eBehaviour::StunAttack, 0, eHitDirection::None, 0, false,
                                                        0, eHitState::Success, EAttackAttr::NONE));
    Blow(*foe, *her);
    foe->m_curHp = 1000;
    Seconds(0.1f);
    her->actionSystem()->CancelCurrentAction();
    Seconds(0.1f);
    return 1000 - foe->curHp();
  };
  Use(Add("Reflection",
          {.BORandomStart = 100, .BOFuncValue = 50, .BOFuncValue2 = 2, .BOFuncValue3 = 2, .BOBuffDurTime = 9}),
      her);
  // The answer is 50 percent of a blow of 100; every second one is doubled, as BOFuncValue2 and
  // BOFuncValue3 say.
  EXPECT_FLOAT_EQ(struck(), 50);
  EXPECT_FLOAT_EQ(struck(), 100);
  EXPECT_FLOAT_EQ(struck(), 50);

  Use(Add("RandomKnockback", {.BOFuncValue = 100, .BOBuffDurTime = 1, .BOBuffTurnTime = 1}), her);
  Seconds(2.1f);
  // Two turns fit into 2.1 s, and the list must hold nothing besides them.
  EXPECT_EQ(her->blows, std::vector(2, eBehaviour::KnockBackAttack));
}

// Whatever an option does, nothing of it stays on the units when it is over.
TEST_F(BuffTest, EachFunctionRunsAndLeavesNothingBehind) {
  // Options that go by chance then behave alike in every run.
  Random::Seed(7);
  testing::internal::CaptureStderr();
  // Goes through the enum itself, so a function added there is tested without a change here.
  for (const EnumMember& function : Members<eBOFuncType>()) {
    SCOPED_TRACE(function.name);
    Use(Add(std::string(function.name),
            {.BOFuncValue = 1, .BOFuncValue2 = 1, .BOFuncValue3 = 1, .BOBuffDurTime = 1, .BOBuffTurnTime = 0.3f},
            {.BOTarValue = 3, .BOBuffType = "Buff"}),
        her);
    Seconds(0.5f);
    // Blows in both directions while the option runs, so that those which answer to hitting or
    // being hit come into play too.
    Blow(*foe, *her);
    Blow(*her, *foe);
    Seconds(1);
    for (OptionFighter* unit : {her, foe}) {
      Buffs(unit).Clear();  // some last until they are removed
      EXPECT_TRUE(unit->unitBuffStats()->IsEmpty());
      EXPECT_EQ(unit->holdPositionRef, 0);
      EXPECT_FALSE(unit->skipAttack);
      EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::None);
      EXPECT_EQ(unit->ConditionalSuperArmor.conditionType, ESuperArmorConditionType::NONE);
      EXPECT_FLOAT_EQ(unit->speed(), 5);
      unit->m_curHp = 1000;
    }
  }
  // The mark at the end of the buff events is no buff, so executing it has to bring the message
  // about doing nothing. This proves that the search below looks for the right words; otherwise it
  // would pass by finding none.
  const auto event = std::make_shared<BuffEvent>();
  event->Set(901, eEventSubject::Self, eEventType::_END_EVENT_BUFF, her, 0, 0, 0, 1, 0, 0, 0, {});
  Buffs(her).Execute(event);
  bool tellsOfUnknown = false;
  for (const std::string& line : Split(testing::internal::GetCapturedStderr(), '\n')) {
    if (line.find(" does nothing: ") == line.npos) continue;
    // Any other event in such a message is one that a function creates but nothing carries out.
    if (line.find("_END_EVENT_BUFF") == line.npos) ADD_FAILURE() << line;
    tellsOfUnknown = true;
  }
  EXPECT_TRUE(tellsOfUnknown);
}

}  // namespace
