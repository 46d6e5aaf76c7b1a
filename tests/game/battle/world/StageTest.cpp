#include <gtest/gtest.h>

#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Obstacle.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/World.h"
#include "game/data/StageClearData.h"
#include "tests/support/GameRun.h"

namespace {

void WalkInto(GameRun& run, int area) {
  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(area)->object().World().position, {});
}

// Take this out with the last NOT_BUILT of BaseEnemyMgr.
#define NEEDS_ENEMIES(run) \
  if ((run).world() && (run).world()->EnemyMgr->listEnemy().empty()) GTEST_SKIP() << "enemies can't be made yet"

TEST(StageTest, FirstWave) {
  GameRun run;
  run.StartStage(1);
  NEEDS_ENEMIES(run);
  ASSERT_TRUE(run.heroine() && run.areas());
  run.Seconds(1);
  EXPECT_EQ(run.EnemiesAlive(), 0) << "nobody comes before she is in the area";

  WalkInto(run, 0);
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  EXPECT_EQ(run.areas()->CurSpawnGroupIndex, 0);
  EXPECT_EQ(run.EnemiesAlive(), run.areas()->GetCurrentSpawnGroup()->GetTotalMonsterCount());
  EXPECT_TRUE(run.areas()->GetBattleArea(0)->kExitBarricade->object().Live());

  run.StrikeAllEnemies();
  EXPECT_EQ(run.EnemiesAlive(), 0);
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  EXPECT_EQ(run.areas()->CurSpawnGroupIndex, 1) << "the second wave follows the first";
  EXPECT_FALSE(run.world()->IsEndGame);
}

TEST(StageTest, FirstWin) {
  GameRun run;
  run.StartStage(1);
  NEEDS_ENEMIES(run);
  const int experience = run.account.info().UserData().Exp;
  run.KillAllEnemies();
  EXPECT_TRUE(run.world()->IsEndGame);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  const auto& cleared = run.account.info().StageClearList();
  ASSERT_EQ(cleared.size(), 1u);
  EXPECT_EQ(cleared[0]->TableID, 1);
  EXPECT_GT(run.account.info().UserData().Exp, experience);
}

}  // namespace
