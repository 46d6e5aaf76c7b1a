#include <gtest/gtest.h>

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Obstacle.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ScreenEffect.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"
#include "tests/support/GameRun.h"

namespace {

void WalkInto(GameRun& run, int area) {
  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(area)->object().World().position, {});
}

TEST(StageTest, FirstWave) {
  GameRun run;
  run.StartStage(1);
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
  const int experience = run.account.info().UserData().Exp;
  run.KillAllEnemies();
  EXPECT_TRUE(run.world()->IsEndGame);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  EXPECT_TRUE(FirstRecord(run.account.info().StageClearList(), [](auto& clear) { return clear.TableID == 1; }));
  EXPECT_GT(run.account.info().UserData().Exp, experience);
}

TEST(StageTest, HerDeathLosesTheStageAndLeadsBackToTheLobby) {
  GameRun run;
  run.StartStage(1);
  WalkInto(run, 0);
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  run.StrikeHeroine();
  ASSERT_TRUE(run.WaitFor([&] { return run.world()->IsEndGame; }));
  EXPECT_TRUE(run.ScreenIsOpen("GameFailPanel"));
  EXPECT_FALSE(FirstRecord(run.account.info().StageClearList(), [](auto& clear) { return clear.TableID == 1; }));
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
  EXPECT_FALSE(run.world());
}

TEST(StageTest, TheDuctAcrossTheRoofDoesntComeBetweenHerAndTheCamera) {
  GameRun run;
  run.StartStage(4);
  constexpr float kDuctEnds = 1.2f;
  run.heroine()->SetInitialPosition({kDuctEnds + 0.8f, 0, 5}, Euler({0, 90, 0}));
  run.world()->InGameCamera->SetPlayerBackCamera(0.1f);
  run.Seconds(1);
  EXPECT_GT(run.world()->InGameCamera->object().World().position.x, kDuctEnds);
}

TEST(StageTest, ANewPlayerFightsWithTheFirstHeroineAndThenLearnsInTheLobby) {
  GameRun run;
  run.StartAsNewPlayer();
  ASSERT_TRUE(run.heroine());
  EXPECT_EQ(run.heroine()->tableId(), 1);
  ASSERT_TRUE(run.ScreenIsOpen("GamePlayHelpPopup"));
  EXPECT_TRUE(run.world()->UIPlay->m_screenEffect) << "nothing shows her what to press";
  EXPECT_TRUE(AppMgr::Instance().CustomInput->IsShowCursor) << "nobody can press its button";
  run.world()->OnCloseHelpPopup();
  EXPECT_FALSE(AppMgr::Instance().CustomInput->IsShowCursor);
  run.KillAllEnemies();
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  EXPECT_TRUE(GameSupport::IsInLobbyTutorial());
}

TEST(StageTest, TheFirstFightTeachesStrikesAndOnItsLeaderTheUltimateSkill) {
  GameRun run;
  run.StartAsNewPlayer();
  run.world()->OnCloseHelpPopup();
  const ScreenEffect& signs = *run.world()->UIPlay->m_screenEffect;
  const auto says = [&](int id) {
    return signs.kHUD->Live() && signs.kHUDLabel->text == FLocalizeString::Instance().GetText(id);
  };
  EXPECT_TRUE(run.WaitFor([&] { return says(590991); }));
  run.Stick(0, 1);
  EXPECT_TRUE(run.WaitFor([&] { return says(590992); }));
  run.Stick(0, 0);
  ASSERT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
  run.StrikeHeroine();
  run.Seconds(1);
  EXPECT_EQ(run.heroine()->curHp(), 1) << "who learns can't fall";
  EXPECT_EQ(run.world()->UIPlay->m_playerHp->Now(), 1);
  run.StrikeAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return says(590993); }));
  EXPECT_GE(run.heroine()->curSp(), Tables::Battle().USMaxSP);

  UserData& user = run.account.info().UserData();
  user.SetTutorial(0, 3);  // her first blow has hit
  run.Stick(0, 1);
  run.Seconds(0.5f);
  run.Stick(0, 0);
  EXPECT_EQ(user.GetTutorialStep(), 3) << "the next blow would take the sign away";
}

TEST(StageTest, TheSameSeedGivesTheSameFight) {
  auto fight = [](std::uint64_t seed) {
    GameRun run(seed);
    run.StartStage(1);
    WalkInto(run, 0);
    for (int i = 0; i < 40; ++i) run.Press(eKeyKind::Attack, 0.3f);
    float hp = run.heroine()->curHp();
    for (const Ref<Unit>& enemy : run.world()->EnemyMgr->listEnemy()) hp += enemy->curHp();
    return std::pair(hp, run.world()->ProgressTime);
  };
  EXPECT_EQ(fight(7), fight(7));
}

TEST(StageTest, ABossStageIsWonByItsBoss) {
  GameRun run;
  run.StartStage(5);
  run.KillAllEnemies();
  EXPECT_TRUE(run.world()->IsBossDead);
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
}

}  // namespace
