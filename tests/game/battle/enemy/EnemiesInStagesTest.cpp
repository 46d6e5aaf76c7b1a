/*
 * Plays whole stages with tables or behaviour trees changed beforehand and checks that they can
 * still be won. In each test the GameRun comes first, then the changes, then StartStage; after
 * that the heroine is moved into a battle area, its enemies are killed and the result screen has
 * to open.
 */
#include <gtest/gtest.h>

#include "engine/assets/Packer.h"
#include "game/app/AssetBundleMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "tests/support/GameRun.h"

namespace {

// The table hands out constant rows. The cast lets a test write into the shared one, so everything
// that looks up this id sees the change.
GameClientTable::Monster::Param& Row(int id) {
  return const_cast<GameClientTable::Monster::Param&>(*Tables::Client().FindMonster(id));  // each run reads them anew
}

// Another monster stands in a stage where the level asks for this one.
void Replace(int id, int by) {
  GameClientTable::Monster::Param& row = Row(id);
  row = Row(by);
  // The copy brought the other's ID along. It is set back so that the row is still found under the
  // old one: after Replace(301, 303) row 301 holds the data of 303.
  row.ID = id;
}

void GiveTrees(const std::string& name, const std::string& text) {
  PackageWriter writer;
  writer.Add("AI/" + name + ".json", text);
  std::string error;
  // Taken out first, so that the new package stands in its place. It holds this one tree and
  // nothing else.
  AssetBundleMgr::Instance().RemoveAssetBundle("ai");
  AssetBundleMgr::Instance().AddAssetBundle("ai", AssetPackage::Open("ai", writer.Finish(error)));
}

TEST(EnemiesInStagesTest, WithADamagedTreeTheyStandAndTheStageCanBeWon) {
  // A text that breaks off, a command named Dance, a condition of two words and a Sequence without
  // contents.
  const char* damaged[] = {
      R"([{"Enemy_Melee": {"Node": [{"go": {"Type": "Acti)",
      R"({"Enemy_Melee": {"Node": [{"go": {"Type": "Action", "Command": "Dance"}}]}})",
      R"({"Enemy_Melee": {"CheckAggro": "true,much", "Node": [{"go": {"Type": "Action", "Command": "MoveToTarget"}}]}})",
      R"({"Enemy_Melee": {"Node": [{"go": {"Type": "Sequence"}}]}})"};
  for (const char* text : damaged) {
    GameRun run;
    GiveTrees("Enemy_Melee", text);
    // Begun before the stage starts, so that a complaint made while the tree is read is caught
    // too.
    testing::internal::CaptureStderr();
    run.StartStage(1);
    run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
    ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
    run.Seconds(3);
    auto stand = [&] {
      std::vector<Vec3> now;
      for (const Ref<Unit>& enemy : run.areas()->listEnemy())
        if (enemy && enemy->IsActivate()) now.push_back(enemy->object().World().position);
      return now;
    };
    const auto before = stand();
    run.Seconds(4);
    // Compared exactly, in the order of the list: the smallest step fails, and so does an enemy
    // who comes or goes.
    EXPECT_EQ(before, stand());
    EXPECT_NE(testing::internal::GetCapturedStderr().find("Enemy_Melee.json"), std::string::npos) << text;
    run.KillAllEnemies();
    EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); })) << text;
  }
}

class BossInStageTest : public testing::TestWithParam<int> {};

TEST_P(BossInStageTest, CanBeBeaten) {
  GameRun run;
  Replace(301, GetParam());
  run.StartStage(5);
  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(1)->object().World().position, {});
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
}
INSTANTIATE_TEST_SUITE_P(All, BossInStageTest, testing::Values(303, 304, 305, 306, 307, 308, 309));

TEST(EnemiesInStagesTest, WhoeverCallsOthersEndsTheWaveWithItsOwnDeath) {
  GameRun run;
  for (int id : {101, 102}) Replace(id, id == 101 ? 203 : 114);
  run.StartStage(2);
  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  const int came = run.EnemiesAlive();
  // Keeps her alive for the minute in which she only waits for the others to be called.
  run.heroine()->TemporaryInvincible = true;
  EXPECT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > came; }, 60)) << "nobody was called";
  run.heroine()->TemporaryInvincible = false;
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
}

}  // namespace
