/*
 * Checks what a blow does to the unit it meets: damage, shield and stun, armour, death, and the
 * flash and hold that go with it, as well as heals and buff events. Many tests use Hit, which
 * hands a blow straight to OnHit without an animation; others ask CalcDamage, play a real attack
 * or send an event. Expected numbers are exact because Fight leaves no chance in the damage and a
 * TestFighter starts with 1000 hit points. These carry over within a test, so the order of the
 * blows matters.
 */
#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/unit/UnitCollider.h"
#include "tests/game/battle/unit/Fight.h"

namespace {

// A skill that goes on for a while.
class TestSkill : public ActionSelectSkillBase {
  CLASS(TestSkill, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& rows) override {
    // The base comes first, so that what is set below it stays.
    Base::Init(tableId, rows);
    actionCommand = eActionCommand::RushAttack;
    MaxCoolTime = 5;
  }
  // Long enough to remain the current action until a test cancels it.
  Routine UpdateAction() override { co_yield Seconds(100); }
};

class HitTest : public Fight {
 protected:
  // OnHit changes the state it is given, so the returned one tells how the target took the blow.
  // Whether the shield broke is kept in brokeShield until the next call.
  eHitState Hit(Unit& by, Unit& target, float power, eHitState state = eHitState::Success, bool ultimate = false,
                std::shared_ptr<sEvent> event = std::make_shared<sEvent>()) {
    bool critical = false;
    brokeShield = target.OnHit(by, eToExecuteType::Unit, event, power, critical, state, nullptr, ultimate);
    return state;
  }
  bool brokeShield = false;
};

// damage = power x options x skill x critical x (1 - defence)
TEST_F(HitTest, DamageFollowsItsFormula) {
  using Table = Unit2ndStatsTable;
  using enum Table::eSubjectType;
  // A case names just what differs from a plain hit. Defence and chance count in ten-thousandths,
  // so 2500 is a quarter; option values count in thousandths, so 100 is a tenth.
  struct Case {
    const char* name;
    float expected;
    float defence = 0, chance = 0;
    bool decided = false, skill = false, skipCritical = false;
    std::vector<Table::sOption> ofAttacker = {}, ofTarget = {};
    eToExecuteType type = eToExecuteType::Unit;
  };
  constexpr auto kWeapon = Table::eAddType::Weapon;
  constexpr auto Damage = Table::eIncreaseType::Damage, Defence = Table::eIncreaseType::Defence;
  // A critical hit multiplies by 1.75: with defence 5000 that gives 1000 x 1.75 x 0.5 = 875, and
  // with a critical option of 100 it gives 1750 x 1.1 = 1925. Options multiply with one another,
  // 1.1 x 1.2 = 1.32, instead of adding up to 1.3. Defence beyond 10'000 stops at no damage and
  // doesn't turn into healing.
  const Case cases[] = {
      {"plain", 1000},
      {"a quarter of defence", 750, 2500},
      {"full defence", 0, 10'000},
      {"more than full", 0, 20'000},
      {"a certain critical hit", 1750, 0, 10'000},
      {"a decided one", 1750, 0, 0, true},
      {"decided ones can't be skipped", 1750, 0, 0, true, false, true},
      {"chance can be", 1000, 0, 10'000, false, false, true},
      {"critical against defence", 875, 5000, 10'000},
      {"a skill", 1000 * 1.5f * 1.3f, 0, 0, false, true},
      {"a supporter's hit during a skill", 1000, 0, 0, false, true, false, {}, {}, eToExecuteType::Supporter},
      {"options multiply",
       1320,
       0,
       0,
       false,
       false,
       false,
       {{kWeapon, AllMob, Damage, 100}, {kWeapon, BossMob, Damage, 200}}},
      {"of another kind",
       1000,
       0,
       0,
       false,
       false,
       false,
       {{kWeapon, NormalMob, Damage, 500}, {kWeapon, Player, Damage, 500}}},
      {"harder critical hits", 1925, 0, 0, true, false, false, {{kWeapon, Critical, Damage, 100}}},
      {"the target's options", 900, 0, 0, false, false, false, {}, {{kWeapon, HumanMob, Defence, 100}}},
  };
  TestFighter* her = Heroine();
  TestFighter* boss = Hound();
  // The types decide which options count. She is Human, so the target's HumanMob defence works
  // against her; the hound is a Boss, so AllMob and BossMob apply to it but NormalMob and Player
  // don't.
  her->m_monType = eMonType::Human;
  her->IncreaseSkillAtkValue = 0.5f;
  boss->m_grade = eGrade::Boss;
  auto* skill = her->object().Attach<TestSkill>();
  her->actionSystem()->AddAction(skill, 0, {});
  for (const Case& one : cases) {
    boss->m_defenceRate = one.defence;
    her->m_criticalRate = one.chance;
    // A decided critical hit needs no chance and holds even if critical hits are to be skipped;
    // skipping rules out just those left to chance.
    her->decideCritical = one.decided;
    for (TestFighter* unit : {her, boss}) {
      // Options of the case before would otherwise add to those of this one.
      unit->m_2ndStats->Clear();
      for (const Table::sOption& option : unit == her ? one.ofAttacker : one.ofTarget)
        unit->m_2ndStats->AddStat(option.AddType, option.subjectType, option.increaseType, option.value);
    }
    // A skill still running from the last case would raise the damage of a plain one.
    her->actionSystem()->CancelCurrentAction();
    if (one.skill) her->CommandAction(eActionCommand::RushAttack, nullptr);
    // Makes sure that the skill runs exactly in the cases that want it, so a wrong number can't
    // come from a skill that didn't start.
    ASSERT_EQ(her->actionSystem()->currentAction() == skill, one.skill);
    bool critical = false;
    // The power of 1000 is given here, so her own power of 100 has no part in it.
    EXPECT_NEAR(boss->CalcDamage(*her, one.type, 1000, critical, false, one.skipCritical, nullptr, false), one.expected,
                0.01f)
        << one.name;
    // The result is also left with the attacker.
    EXPECT_NEAR(her->lastAttackPower, one.expected, 0.01f);
  }
}

TEST_F(HitTest, ABrokenShieldIsWholeAgainAfterTheStun) {
  TestFighter* her = Heroine();
  TestFighter* hound = Hound();
  // Two blows of 100 are needed: the first leaves 50, the second breaks the shield.
  hound->m_curShield = hound->m_maxShield = 150;
  hound->stunDuration = 1;
  hound->SetSuperArmor(eSuperArmor::None);
  // As long as the shield stands, armour can't be set below Lv2. It falls to None when the shield
  // breaks and returns with it.
  EXPECT_EQ(hound->CurrentSuperArmor, eSuperArmor::Lv2);
  Hit(*her, *hound, 100, eHitState::OnlyDamage);
  EXPECT_FALSE(brokeShield);
  EXPECT_EQ(hound->curShield(), 50);
  EXPECT_EQ(hound->curHp(), 900);  // the shield doesn't spare them
  Hit(*her, *hound, 100, eHitState::OnlyDamage);
  EXPECT_TRUE(brokeShield);
  EXPECT_EQ(hound->CurrentSuperArmor, eSuperArmor::None);
  Hit(*her, *hound, 100);
  // There is nothing left to break during the stun, so a further blow doesn't report it again.
  EXPECT_FALSE(brokeShield);
  // 45 steps are 0.9 seconds of a stun that lasts 1; ten more bring it to 1.1.
  Steps(45);
  EXPECT_EQ(hound->curShield(), 0);
  Steps(10);
  EXPECT_EQ(hound->curShield(), 150);
  EXPECT_EQ(hound->CurrentSuperArmor, eSuperArmor::Lv2);

  auto drag = std::make_shared<sEvent>();
  // A power of 1 couldn't wear down a shield of 150: a drag breaks it by its kind, then draws the
  // hound to a distance of 1 from her.
  drag->behaviour = eBehaviour::DragAttack;
  Hit(*her, *hound, 1, eHitState::OnlyDamage, false, drag);
  EXPECT_TRUE(brokeShield);
  Steps(30);
  EXPECT_NEAR(Length(hound->object().World().position - her->object().World().position), 1, 0.1f);
}

TEST_F(HitTest, ArmourAndImmunityTurnHitsAside) {
  TestFighter* her = Heroine();
  TestFighter* hound = Hound();
  // Invincible turns a normal blow into a mere effect. An ultimate skill gets through, except in a
  // PVP stage.
  hound->CurrentSuperArmor = eSuperArmor::Invincible;
  EXPECT_EQ(Hit(*her, *hound, 100), eHitState::OnlyEffect);
  EXPECT_EQ(hound->curHp(), 1000);
  EXPECT_EQ(Hit(*her, *hound, 100, eHitState::Success, true), eHitState::Success);  // her ultimate skill
  EXPECT_EQ(hound->curHp(), 900);
  World::Instance().StageType = eSTAGETYPE::STAGE_PVP;
  EXPECT_EQ(Hit(*her, *hound, 100, eHitState::Success, true), eHitState::OnlyEffect);
  // Set back so that the rest of the test runs under the ordinary rules.
  World::Instance().StageType = eSTAGETYPE::STAGE_NONE;
  hound->CurrentSuperArmor = eSuperArmor::None;

  auto fire = std::make_shared<sEvent>();
  fire->atkAttr = EAttackAttr::FIRE;
  // An entry of NONE doesn't shield against a plain blow; the one of fire does its work.
  hound->ListImmuneAtkAttr = {EAttackAttr::NONE, EAttackAttr::FIRE};
  EXPECT_EQ(Hit(*her, *hound, 100, eHitState::Success, false, fire), eHitState::OnlyEffect);
  EXPECT_EQ(Hit(*her, *hound, 100), eHitState::Success);
  EXPECT_EQ(hound->curHp(), 800);

  her->m_monType = eMonType::Human;
  // This armour counts only against attackers of the given type. Lv1 lets the damage through, 800
  // down to 700, but takes the rest of the blow away.
  hound->ConditionalSuperArmor.Set(ESuperArmorConditionType::MON_TYPE, +eMonType::Human, eSuperArmor::Lv1);
  EXPECT_EQ(Hit(*her, *hound, 100), eHitState::OnlyDamage);
  EXPECT_EQ(hound->curHp(), 700);

  hound->ignoreHit = true;
  Hit(*her, *hound, 100);
  EXPECT_EQ(hound->curHp(), 700);
}

TEST_F(HitTest, AKillingBlowRunsNoMoreOptions) {
  TestFighter* her = Heroine();
  TestFighter* hound = Hound();
  // 0.5 is left of 1000, which counts as dead and is set to 0. Neither this blow nor one at the
  // dead hound runs an option.
  Hit(*her, *hound, 999.5f, eHitState::OnlyDamage);
  EXPECT_EQ(hound->curHp(), 0);  // below 1 is dead
  EXPECT_TRUE(hound->options.empty());
  Hit(*her, *hound, 100);
  EXPECT_TRUE(hound->options.empty());

  TestFighter* other = Hound({0, 0, 5});
  // The lock keeps it alive through a blow of five times its hit points, so the option for being
  // hit does run.
  other->LockDie(true);
  EXPECT_EQ(Hit(*her, *other, 5000), eHitState::Success);
  EXPECT_EQ(other->options, std::vector{eBOTimingType::OnHit});
  EXPECT_TRUE(her->curSuccessAttack);
}

TEST_F(HitTest, ABlowHurtsFlashesAndHoldsTheAttackerForAMoment) {
  TestFighter* her = Heroine();
  TestFighter* hound = Hound();
  Steps(10);
  hound->CurrentSuperArmor = eSuperArmor::Invincible;
  Colour own = hound->aniEvent()->GetShaderColor("_RimColor", 0);
  hound->rimColorOnHit = {1, 0, 0, 1};
  // A real attack, because the flash and the pause belong to a blow that an animation strikes.
  // Both appear although the hound is invincible, and both are over 12 steps, 0.24 seconds, later.
  her->PlayAniImmediate(eAnimation::Attack01);
  while (!hound->attacker()) Steps(1);
  EXPECT_EQ(hound->aniEvent()->GetShaderColor("_RimColor", 0), hound->rimColorOnHit);
  EXPECT_TRUE(her->aniEvent()->isPauseFrame());
  Steps(12);
  EXPECT_EQ(hound->aniEvent()->GetShaderColor("_RimColor", 0), own);
  EXPECT_FALSE(her->aniEvent()->isPauseFrame());

  hound->CurrentSuperArmor = eSuperArmor::None;
  her->decideCritical = true;
  // The first attack left its timings in the list, which would spoil the comparison below.
  her->options.clear();
  her->PlayAniImmediate(eAnimation::Attack01);
  Steps(30);
  // Her power of 100 times 1.75 for the decided critical hit.
  EXPECT_EQ(hound->curHp(), 1000 - 175);
  EXPECT_EQ(her->options, (std::vector{eBOTimingType::OnAttack, eBOTimingType::OnCriAttack,
                                       eBOTimingType::OnSkillAttack, eBOTimingType::OnCriSkillAttack}));
}

TEST_F(HitTest, HealsStayWithinTheirBounds) {
  TestFighter* hound = Hound();
  hound->m_curHp = 400;
  hound->AddHp(eToExecuteType::Unit, 100);
  EXPECT_EQ(hound->curHp(), 500);
  hound->AddHpPerCost(eToExecuteType::Unit, 0.5f);
  EXPECT_EQ(hound->curHp(), 750);
  // A negative heal is ignored, not taken as damage.
  hound->AddHp(eToExecuteType::Unit, -100);
  EXPECT_EQ(hound->curHp(), 750);
  // Whatever the half comes to, the result stops at the maximum of 1000.
  hound->AddHpPercentage(eToExecuteType::Unit, 0.5f);
  EXPECT_EQ(hound->curHp(), 1000);
}

TEST_F(HitTest, EventsReachOnlyThoseWhoArentImmune) {
  TestFighter* her = Heroine();
  TestFighter* hound = Hound();
  // Without data the event carries an empty option, which sets no condition. The returned value
  // tells whether the hound used the event up.
  auto send = [&](eEventType type, float value = 0, std::shared_ptr<sBattleOptionData> data = {}) {
    auto event = std::make_shared<BuffEvent>(data ? data : std::make_shared<sBattleOptionData>());
    event->eventType = type;
    event->sender = her;
    event->value = value;
    return hound->OnEvent(event);
  };
  EXPECT_TRUE(send(eEventType::EVENT_IMMUNE_SPEED_DOWN));
  // One immunity covers two events, the debuff and the lowered stat.
  EXPECT_EQ(hound->ListImmuneDebuffType,
            (std::vector{eEventType::EVENT_DEBUFF_SPEED_DOWN, eEventType::EVENT_STAT_SPEED_DOWN}));
  EXPECT_FALSE(send(eEventType::EVENT_BUFF_IGNORE_CRI_RATE));  // others act on it, too
  EXPECT_EQ(hound->fixCriticalRate(), 0);
  EXPECT_FALSE(send(eEventType::EVENT_PLAYER_INPUT_ATK));

  hound->m_curHp = 500;
  // The condition isn't met here. The event still counts as used up, but heals nothing; the same
  // one without a condition heals 100.
  auto forHeroine = std::make_shared<sBattleOptionData>();
  forHeroine->preConditionType = eBOConditionType::Character;
  forHeroine->targetValue = 7;
  EXPECT_TRUE(send(eEventType::EVENT_BUFF_HEAL_ABS, 100, forHeroine));
  EXPECT_EQ(hound->curHp(), 500);
  EXPECT_TRUE(send(eEventType::EVENT_BUFF_HEAL_ABS, 100));
  EXPECT_EQ(hound->curHp(), 600);

  hound->m_curShield = hound->m_maxShield = 100;
  hound->CurrentSuperArmor = eSuperArmor::Invincible;
  auto debuff = std::make_shared<sBattleOptionData>();
  debuff->buffDebuffType = eBuffDebuffType::Debuff;
  // Invincible wards off a debuff that comes with a hit, so the shield stays at 100. The same
  // debuff with another timing gets through and breaks it.
  debuff->timingType = eBOTimingType::OnHit;
  EXPECT_TRUE(send(eEventType::EVENT_DEBUFF_BREAK_SHIELD, 0, debuff));
  EXPECT_EQ(hound->curShield(), 100);
  debuff->timingType = eBOTimingType::OnStartAddAction;
  EXPECT_TRUE(send(eEventType::EVENT_DEBUFF_BREAK_SHIELD, 0, debuff));
  EXPECT_EQ(hound->curShield(), 0);
}

}  // namespace
