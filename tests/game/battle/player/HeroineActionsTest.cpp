/*
 * Plays skills of several heroines with the values of the real table and checks what they do to
 * one enemy: where she ends up, whether she is visible, and whether the enemy loses hit points.
 * Meet starts the stage, teaches her the skill, silences the enemies and places her at the wanted
 * distance, so it comes first in a test. The skills are then commanded directly or through the
 * events of the attack button, and the outcome is read after a fixed time of play.
 */
#include <gtest/gtest.h>

#include "engine/physics/Body.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "tests/support/GameRun.h"

namespace {

// The numbers of the heroines in the table. A skill's number starts with them: 11107 / 1000 = 11.
enum { kPendra = 3, kWessa = 4, kFerrow = 7, kHalvi = 10, kTomira = 11 };

// A heroine in the first fight with a skill of her table, and an enemy at some distance that does nothing.
class HeroineActionsTest : public testing::Test {
 protected:
  // Teaches the skill before the enemies are stopped, and places her last, when nobody moves any
  // more. She stands on the side of lower x and looks towards higher x, which the tests rely on.
  void Meet(int heroineId, int skillId, float distance) {
    run.StartStage(1, heroineId);
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(1.5f);  // they appear
    her = run.heroine();
    her->AddSelectSkillAction(*Tables::Game().FindCharacterSkillPassive(skillId), {});
    enemy = run.world()->EnemyMgr->GetNearestTarget(her, true, false, false, 0);
    ASSERT_TRUE(enemy);
    run.Seconds(2);
    for (const Ref<Unit>& other : run.world()->EnemyMgr->listEnemy()) {
      other->StopBT();
      // Stopping the behaviour prevents new actions; one that has already begun must be cancelled
      // as well.
      other->actionSystem()->CancelCurrentAction();
    }
    her->SetInitialPosition(enemy->object().World().position - Vec3{distance, 0, 0}, LookRotation(Vec3::Right()));
    run.Seconds(0.3f);
  }
  float Gap() const { return Distance(her->object().World().position, enemy->object().World().position); }
  // What she has played since, in turn.
  std::vector<eAnimation> Played(float seconds) {
    std::vector<eAnimation> all;
    // Looks once a frame and notes an animation only when it differs from the last one noted:
    // idle, idle, attack, idle becomes idle, attack, idle.
    for (; seconds > 0; seconds -= GameRun::kFrame) {
      run.Seconds(GameRun::kFrame);
      const eAnimation now = her->aniEvent()->curAniType();
      if (all.empty() || all.back() != now) all.push_back(now);
    }
    return all;
  }

  GameRun run;
  Player* her = nullptr;
  Unit* enemy = nullptr;
};

// She is out of sight during the leap, and must end within 2 metres of an enemy who stood 5 away.
TEST_F(HeroineActionsTest, TomiraComesDownOnHerTarget) {
  Meet(kTomira, 11107, 5);
  const float before = enemy->curHp();
  her->actionSystem()->CancelCurrentAction();
  auto* leap = her->actionSystem()->GetAction<ActionSelectSkillBase>(eActionCommand::Teleport);
  ASSERT_TRUE(leap);
  leap->conditionActionCommand.clear();  // as out of a dash
  ASSERT_TRUE(her->CommandAction(eActionCommand::Teleport, nullptr));
  run.Seconds(0.2f);
  EXPECT_FALSE(her->IsShowMesh);
  run.Seconds(3);
  EXPECT_TRUE(her->IsShowMesh);
  EXPECT_LT(Gap(), 2);
  EXPECT_LT(enemy->curHp(), before);
}

// She stands 7 metres towards lower x, so being drawn in shows as a falling x, here by more than
// 3. Her evading state must last into the hole and be over after 7 seconds.
TEST_F(HeroineActionsTest, WessasHoleDrawsEnemiesIn) {
  Meet(kWessa, 4106, 7);
  const float before = enemy->object().World().position.x;
  ASSERT_TRUE(her->CommandAction(eActionCommand::Defence, nullptr));
  auto evade = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
  ASSERT_TRUE(her->CommandAction(eActionCommand::ExtreamEvade, evade));
  EXPECT_TRUE(her->ExtreamEvading);
  run.Seconds(3);
  EXPECT_LT(enemy->object().World().position.x, before - 3);
  run.Seconds(4);
  EXPECT_FALSE(her->ExtreamEvading);
}

TEST_F(HeroineActionsTest, HalviAnswersABlowFromWhereItsSenderStands) {
  Meet(kHalvi, 10103, 5);
  const float before = enemy->curHp();
  ASSERT_TRUE(her->CommandAction(eActionCommand::HoldingDefBtnAttack, nullptr));
  run.Seconds(0.3f);
  // Still more than 4 of the 5 metres away: the stance alone must not move her. That way the short
  // distance further down can only come from the hit.
  EXPECT_GT(Gap(), 4);
  her->actionSystem()->currentAction()->OnUpdating(nullptr);  // a hit
  run.Seconds(1.2f);
  EXPECT_TRUE(her->IsShowMesh);
  EXPECT_LT(Gap(), 2);
  EXPECT_LT(enemy->curHp(), before);
}

TEST_F(HeroineActionsTest, FerrowsShadowFightsForHer) {
  Meet(kFerrow, 7106, 4);
  const float before = enemy->curHp();
  ASSERT_TRUE(her->CommandAction(eActionCommand::Defence, nullptr));
  auto evade = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
  ASSERT_TRUE(her->CommandAction(eActionCommand::ExtreamEvade, evade));
  run.Seconds(2);
  // The pointer is kept for the second call below, so showing clone 1 again has to bring back the
  // same unit.
  Unit* shadow = her->GetClone(1);
  ASSERT_TRUE(shadow);
  EXPECT_TRUE(shadow->IsActivate());
  run.Seconds(5);
  EXPECT_LT(enemy->curHp(), before);
  run.Seconds(3);
  EXPECT_FALSE(shadow->IsActivate());

  // Called again, it walks up to its enemy as before.
  const Vec3 far = enemy->object().World().position - Vec3{6, 0, 0};
  her->ShowClone(1, far, LookRotation(Vec3::Right()));
  her->AddAIToClone(1, "CharacterClone");
  run.Seconds(2);
  EXPECT_GT(Distance(shadow->object().World().position, far), 2);
}

// Starts 6 metres away and must end within 3, visible again and with the enemy hurt.
TEST_F(HeroineActionsTest, FerrowStandsBehindWhoStruckHer) {
  Meet(kFerrow, 7108, 6);
  const float before = enemy->curHp();
  auto* leap = her->actionSystem()->GetAction<ActionSelectSkillBase>(eActionCommand::EmergencyAttack);
  ASSERT_TRUE(leap);
  leap->conditionActionCommand.clear();  // as out of a dash
  ASSERT_TRUE(her->CommandAction(eActionCommand::EmergencyAttack, nullptr));
  run.Seconds(3);
  EXPECT_TRUE(her->IsShowMesh);
  EXPECT_LT(Gap(), 3);
  EXPECT_LT(enemy->curHp(), before);
}

TEST_F(HeroineActionsTest, PendraGoesOnIntoHerGroundSkillAsOftenAsSheIsAsked) {
  using enum eAnimation;
  Meet(kPendra, 3110, 3);
  ASSERT_TRUE(her->CommandAction(eActionCommand::Attack01, nullptr));
  ASSERT_TRUE(her->CommandAction(eActionCommand::GroundSkillCombo, nullptr));
  // One press for each further blow: the first leads to GroundSkillCombo01, the second, 1.1
  // seconds later, to GroundSkillCombo02. Without a third the skill finishes.
  her->OnEventAtk();
  std::vector<eAnimation> played = Played(1.1f);
  her->OnEventAtk();
  for (eAnimation next : Played(4)) played.push_back(next);
  // The second list may begin with the animation that ended the first, so equal neighbours are
  // joined.
  played.erase(std::unique(played.begin(), played.end()), played.end());
  EXPECT_EQ(played, (std::vector{PrepareGroundSkillCombo, GroundSkillCombo01, GroundSkillCombo02,
                                 FinishGroundSkillCombo, Idle01}));
}

TEST_F(HeroineActionsTest, AChargeReleasedTooEarlyFiresNothing) {
  Meet(kPendra, 3104, 4);
  const float before = enemy->curHp();
  // The short charge has to come first. The hit points are read once, before both, so a shot from
  // the longer charge would make the shorter one look as if it had fired, too. The 0.8 below just
  // separates the two cases.
  for (float held : {0.6f, 1.0f}) {
    her->OnEventChargeAtkStart();
    ASSERT_TRUE(her->actionSystem()->IsCurrentAction(eActionCommand::ChargingAttack));
    run.Seconds(held);
    her->OnEventChargeAtkEnd();
    run.Seconds(3);
    EXPECT_EQ(enemy->curHp() < before, held > 0.8f) << held;
  }
}

}  // namespace
