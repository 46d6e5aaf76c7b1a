/*
 * Tries single skills of Halvi with values chosen by the test instead of those in the table. The
 * constructor brings her five metres before an enemy whose behaviour is stopped. Learn then puts a
 * skill in place of what she had for its command, and the tests command it and watch animation,
 * visibility and position until it ends. OnUpdating(nullptr) stands in for the event a skill waits
 * for, such as a hit.
 */
#include <gtest/gtest.h>

#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Characters.h"
#include "tests/support/GameRun.h"

namespace {

// Halvi in the first stage, some metres before an enemy that doesn't think.
struct HalviActionsTest : testing::Test {
  HalviActionsTest() {
    run.StartStage(1, 10);
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);
    her = run.heroine();
    for (const Ref<Unit>& unit : run.world()->EnemyMgr->listEnemy())
      if (unit && unit->IsActivate()) unit->StopBT();
    run.Seconds(2);
    enemy = run.world()->EnemyMgr->GetNearestTarget(her, true, false, false, 0);
    her->SetInitialPosition(At(enemy) - Vec3{5, 0, 0}, LookRotation(Vec3::Right()));
    run.Seconds(0.1f);
  }
  // She learns a skill whose row has these values.
  ActionBase* Learn(const char* skill, int id, float value1 = 0, float value2 = 0, float value3 = 0) {
    row.Value1 = value1;
    row.Value2 = value2;
    row.Value3 = value3;
    auto* action = static_cast<ActionBase*>(her->object().Attach(skill));
    her->actionSystem()->RemoveAction(action->actionCommand);  // what she knew before
    her->actionSystem()->AddAction(action, id, {&row});
    return action;
  }
  bool Ends(const ActionBase* action, float seconds = 10) {
    return run.WaitFor([&] { return !action->isPlaying; }, seconds);
  }
  static Vec3 At(const Unit* unit) { return unit->object().World().position; }

  GameRun run;
  GameTable::CharacterSkillPassive::Param row;
  Player* her = nullptr;
  Unit* enemy = nullptr;
};

TEST_F(HalviActionsTest, WhoHitsHerStanceFindsHerGoneAndBesideTheNextEnemy) {
  ActionBase* counter = Learn("ActionHalviCounterAttack", 10103);
  const Vec3 from = At(her);
  her->CommandAction(eActionCommand::HoldingDefBtnAttack, nullptr);
  EXPECT_EQ(her->aniEvent()->curAniType(), eAnimation::Counter);
  ASSERT_TRUE(Ends(counter)) << "nobody hit it";
  EXPECT_LT(Distance(At(her), from), 0.3f);
  run.Seconds(11);  // the skill is ready again

  her->CommandAction(eActionCommand::HoldingDefBtnAttack, nullptr);
  run.Seconds(0.1f);
  counter->OnUpdating(nullptr);
  EXPECT_FALSE(her->IsShowMesh);
  ASSERT_TRUE(run.WaitFor([&] { return her->IsShowMesh; }, 3));
  EXPECT_LT(Distance(At(her), At(enemy)), 1.5f);
  EXPECT_TRUE(Ends(counter));
  EXPECT_TRUE(her->checkRayCollision);
}

TEST_F(HalviActionsTest, SheSpinsAsOftenAsTheSkillSays) {
  ActionBase* charge = Learn("ActionHalviChargeAttack", 10107, 3, 0, 0.5f);  // that row has no values of its own
  her->CommandAction(eActionCommand::ChargingAttack, nullptr);
  run.Seconds(2);
  charge->OnUpdating(nullptr);
  int spins = 0;
  float before = 9;
  ASSERT_TRUE(run.WaitFor(
      [&] {
        const AniEvent& ani = *her->aniEvent();
        const bool spinning = ani.curAniType() == eAnimation::ChargingAttack;
        // A spin begins when the animation's time falls back. Times of 0.2, 0.9 and 0.1 count two:
        // 0.2 is below the starting 9, and 0.1 is below 0.9. Any other animation sets 9 again, so
        // the next spin counts from its first moment.
        spins += spinning && ani.normalizedTime() < before;
        before = spinning ? ani.normalizedTime() : 9;
        return !charge->isPlaying;
      },
      20));
  EXPECT_EQ(spins, 2) << "the wind-up is the first";
}

// The speed read before the evade is the measure for both checks: lower shortly afterwards, and
// the same again 12 seconds later.
TEST_F(HalviActionsTest, AnEvadeSlowsThoseWhoAreNear) {
  Learn("ActionHalviExtreamEvade", 10106, 8, 0, 0);
  const float speed = enemy->aniEvent()->aniSpeed();
  her->actionSystem()->CancelCurrentAction();
  her->CommandAction(eActionCommand::ExtreamEvade, nullptr);
  run.Seconds(0.2f);
  EXPECT_LT(enemy->aniEvent()->aniSpeed(), speed);
  run.Seconds(12);
  EXPECT_NEAR(enemy->aniEvent()->aniSpeed(), speed, 0.01f);
}

}  // namespace
