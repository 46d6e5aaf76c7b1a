// What options and buffs come to in a duel, worked out by hand.
#include <cmath>

#include "engine/base/Random.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "tests/game/battle/buffs/OptionFight.h"

namespace {

// Opens what a test sets on a fighter.
struct Opened : OptionFighter {
  using Unit::m_criticalRate;
  using Unit::m_defenceRate;
};

class DuelTest : public OptionFight {
 protected:
  static float& Defence(OptionFighter* unit) { return unit->*(&Opened::m_defenceRate); }
  static float& Critical(OptionFighter* unit) { return unit->*(&Opened::m_criticalRate); }
  int Lasting(const std::string& function, int value, OptionRow option = {}) {
    return Add(function, {.BOFuncValue = value, .BOBuffDurTime = 100}, std::move(option));
  }
  void Frames(float seconds, float frame) {
    for (float t = 0; t < seconds - frame / 2; t += frame) engine.Frame(frame);
  }
};

TEST_F(DuelTest, AllThatChangesABlowWorksTogether) {
  // 100 x 1.2 x 1.1 x 0.75 = 99; her foe takes a tenth less: 89.1
  Use(Lasting("AtkPowerRateUp", 20), her);
  Use(Lasting("AtkPowerRateUp", 10), her);
  Use(Lasting("AtkPowerRateDown", 25, {.BOBuffType = "Debuff"}), her);
  Use(Lasting("DmgRateDown", 10), foe);
  EXPECT_NEAR(Blow(*her, *foe), 89.1f, 0.01f);
  // x 1.75 x 1.2 of a critical blow, x 0.75 of what her foe parries, x 0.75 behind its defence: 105.249
  Use(Lasting("CriDmgUp", 20), her);
  Use(Lasting("CriDefUp", 25), foe);
  her->decideCritical = true;
  Defence(foe) = 2500;
  EXPECT_NEAR(Blow(*her, *foe), 105.249f, 0.01f);
  // The shield loses half as much again, the hit points don't.
  her->decideCritical = false;
  Defence(foe) = 0;
  foe->m_curShield = foe->m_maxShield = 200;
  Use(Lasting("AtkPowerRateUpToShield", 50), her);
  EXPECT_NEAR(Blow(*her, *foe), 89.1f, 0.01f);
  EXPECT_NEAR(foe->curShield(), 200 - 133.65f, 0.01f);
}

// 1000 of 10,000, and 3000 that her buff adds; her foe halves it.
TEST_F(DuelTest, ChancesOfACriticalBlowAddUpAndAreResisted) {
  Random::Seed(3);
  Critical(her) = 1000;
  Use(Lasting("CriRateUp", 30), her);
  Use(Lasting("CriResistUp", 50), foe);
  int criticals = 0;
  for (int i = 0; i < 10'000; ++i) {
    bool critical = false;
    foe->CalcDamage(*her, eToExecuteType::Unit, 100, critical, false, false, nullptr, false);
    criticals += critical;
  }
  EXPECT_NEAR(criticals, 2000, 150);
}

// The same poison at any frame rate: ten at each of five ticks, twice as much when it is stacked, and three ticks on a
// unit that shortens its debuffs by 40 %.
TEST_F(DuelTest, PoisonHurtsAlikeAtEachFrameRate) {
  const int poison = Add("DotDmg", {.BOFuncValue = 10, .BOBuffDurTime = 5, .BOBuffTurnTime = 1, .BOBuffStackValue = 3},
                         {.BOBuffType = "Debuff"});
  const int resist = Add("DebuffTimeReduce", {.BOFuncValue = 40});
  for (float frame : {1 / 144.f, 1 / 60.f, 1 / 30.f, 0.1f}) {
    SCOPED_TRACE(frame);
    for (int stacks : {1, 2, 5}) {
      her->m_curHp = 1000;
      for (int i = 0; i < stacks; ++i) Use(poison, her);
      Frames(8, frame);
      EXPECT_NEAR(1000 - her->curHp(), 50 * std::min(stacks, 3), 0.01f) << stacks;
      EXPECT_FALSE(her->HasDebuff());
    }
    Use(resist, her);
    her->m_curHp = 1000;
    Use(poison, her);
    Frames(8, frame);
    EXPECT_NEAR(1000 - her->curHp(), 30, 0.01f);
    her->EndBattleOption(resist);
  }
}

// Four ticks of 25 break a shield of 100; then the next option heals 7 for each stack.
TEST_F(DuelTest, WhatEatsAShieldCallsTheNextOptionWhenItBreaks) {
  const int heal = Add("HealAbs", {.BOFuncValue = 7});
  const int eat =
      Add("DotShieldDmg", {.BOFuncValue = 25, .BOBuffDurTime = 6, .BOBuffTurnTime = 1, .BOBuffStackValue = 2},
          {.BOBuffType = "Debuff", .BOAddCallTiming = "OnEnd", .BOAddBOSetID = heal});
  for (int stacks : {1, 2}) {
    foe->m_curShield = foe->m_maxShield = 100;
    foe->m_curHp = 500;
    for (int i = 0; i < stacks; ++i) Use(eat, foe);
    Seconds(3.9f / static_cast<float>(stacks));
    EXPECT_GT(foe->curShield(), 0);
    EXPECT_EQ(foe->curHp(), 500);
    Seconds(0.3f);
    EXPECT_EQ(foe->curShield(), 0);
    EXPECT_EQ(foe->curHp(), 500 + 7 * stacks);
    EXPECT_FALSE(foe->HasDebuff());
  }
}

TEST_F(DuelTest, AFrozenFoeStandsAndThawsAtAHarderBlow) {
  Use(Add("Freeze", {.BOBuffDurTime = 5}, {.BOBuffType = "Debuff"}), foe);
  EXPECT_EQ(foe->speed(), 0);
  EXPECT_NEAR(Blow(*her, *foe), 130, 0.01f);
  EXPECT_EQ(foe->speed(), 5);
  EXPECT_FALSE(foe->HasDebuff());
  EXPECT_NEAR(Blow(*her, *foe), 100, 0.01f);
}

class DuelSkill : public ActionSelectSkillBase {
  CLASS(DuelSkill, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& rows) override {
    Base::Init(tableId, rows);
    actionCommand = eActionCommand::RushAttack;
  }
  Routine UpdateAction() override { co_yield ::Seconds(1); }
};

// -2: as long as the skill that runs; -1: until it is taken away.
TEST_F(DuelTest, BuffsOfASkillEndWithIt) {
  const int skill = Add("SpeedUp", {.BOFuncValue = 20, .BOBuffDurTime = -2});
  const int open = Add("SpeedUp", {.BOFuncValue = 40, .BOBuffDurTime = -1});
  Use(skill, her);
  EXPECT_EQ(her->speed(), 5);  // none runs
  her->actionSystem()->AddAction(her->object().Attach<DuelSkill>(), 0, {});
  ASSERT_TRUE(her->CommandAction(eActionCommand::RushAttack, nullptr));
  Use(skill, her);
  Use(open, her);
  EXPECT_NEAR(her->speed(), 8, 1e-4f);
  Seconds(0.8f);
  EXPECT_NEAR(her->speed(), 8, 1e-4f);
  Seconds(0.4f);
  EXPECT_NEAR(her->speed(), 7, 1e-4f);
  Seconds(20);
  EXPECT_NEAR(her->speed(), 7, 1e-4f);
  her->EndBattleOption(open);
  EXPECT_EQ(her->speed(), 5);
}

TEST_F(DuelTest, SkillPointsDrainToTheLastSecondOfTheirReturn) {
  her->m_curSp = 1000;
  Use(Add("DecreaseSP", {.BOFuncValue = 100, .BOBuffDurTime = 3, .BOBuffTurnTime = 1}), her);
  Seconds(5);
  EXPECT_EQ(her->curSp(), 800);  // its time ends before the third tick
  Use(Add("DecreaseSP", {.BOFuncValue = 100, .BOBuffDurTime = -1, .BOBuffTurnTime = 0.5f}), her);
  Seconds(5);
  EXPECT_EQ(her->curSp(), 0);
  EXPECT_FALSE(Buffs(her).IsExecution(eEventType::EVENT_DEBUFF_DECREASE_SP));
}

TEST_F(DuelTest, TwoHoldsLetGoOneByOne) {
  Use(Add("HoldPosition", {.BOFuncValue = 1}, {.BOBuffType = "Debuff"}), foe);
  Use(Add("HoldPosition", {.BOFuncValue = 2}, {.BOBuffType = "Debuff"}), foe);
  EXPECT_EQ(foe->holdPositionRef, 2);
  Seconds(1.1f);
  EXPECT_EQ(foe->holdPositionRef, 1);
  Seconds(1);
  EXPECT_EQ(foe->holdPositionRef, 0);
}

// It runs its options as heroines and enemies do.
class Avenger : public OptionFighter {
  CLASS(Avenger, OptionFighter)
 public:
  std::shared_ptr<BOCharacter> own;
  int blowsTaken = 0;
  void ExecuteBattleOption(eBOTimingType timing, int id, bool isProjectile, bool, Projectile*) override {
    if (timing == eBOTimingType::OnHit) ++blowsTaken;
    if (own) own->Execute(timing, id, isProjectile, false);
  }
};

class Surrounded : public Avenger {
  CLASS(Surrounded, Avenger)
 public:
  ColliderList GetEnemyColliderList() override {
    ColliderList found;
    for (const Ref<Unit>& enemy : foes) found.push_back(enemy->MainCollider);
    return found;
  }
};

TEST_F(DuelTest, TwoWhoStrikeBackComeToAnEnd) {
  const auto place = [&](Vec3 position) {
    SceneObject* object = NewObject("Avenger");
    object->SetPosition(position);
    object->Attach<CapsuleShape>();
    auto* unit = object->Attach<Avenger>();
    unit->Init(0, eCharacterType::Other, "");
    unit->Activate();
    unit->m_curHp = 1000;
    return unit;
  };
  Avenger *one = place({5, 0, 0}), *other = place({7, 0, 0});
  one->SetMainTarget(other);
  other->SetMainTarget(one);
  Defence(one) = Defence(other) = 10'000;  // nobody falls by it
  for (int answer : {Add("Reflection", {.BOFuncValue = 1}, {.CheckTimingType = "OnHit"}),
                     Add("Attack", {.BOFuncValue = 1}, {.CheckTimingType = "OnHit", .BOTarType = "MainTarget"})}) {
    for (Avenger* unit : {one, other}) unit->own = std::make_shared<BOCharacter>(answer, unit);
    one->blowsTaken = other->blowsTaken = 0;
    Blow(*one, *other);
    EXPECT_LT(one->blowsTaken + other->blowsTaken, 10);
  }
}

// Struck by an option, it strikes all around it, and is done with the first blow only then.
TEST_F(DuelTest, WhoeverStrikesAllAroundKeepsTheBlowThatItAnswers) {
  SceneObject* object = NewObject("Avenger");
  object->SetPosition({5, 0, 0});
  object->Attach<CapsuleShape>();
  auto* unit = object->Attach<Surrounded>();
  unit->Init(0, eCharacterType::Other, "");
  unit->Activate();
  unit->foes = {her, foe, her, foe};
  unit->own = std::make_shared<BOCharacter>(
      Add("ReflectionAround", {.BOFuncValue = 10}, {.CheckTimingType = "OnHit", .BOTarValue = 9}), unit);
  her->foes = {unit};
  her->SetMainTarget(unit);
  Use(Add("Attack", {.BOFuncValue = 100}, {.BOTarType = "MainTarget"}), her);
  EXPECT_EQ(unit->curHp(), 900);
  EXPECT_EQ(unit->MainCollider->HitCount, 1);
  EXPECT_EQ(her->curHp(), 990);
}

}  // namespace
