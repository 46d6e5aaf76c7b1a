/*
 * Drives the whole game through GameRun, from the start of a stage to the result, the fail screen,
 * the lobby or a restarted program. A typical test walks the heroine into an area, strikes her or
 * her enemies down, and lets simulated time pass with Seconds or WaitFor until a condition holds.
 * Areas are taken in turn: WalkInto brings on the enemies of one, ClearArea fells them, and then
 * the next is entered. Two GameRuns one after the other on the same folder stand for quitting and
 * starting again, since the folder is what they share.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "engine/animation/TimelinePlayer.h"
#include "engine/effects/Particles.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Obstacle.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleAreaScenario.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/BattleSpawnPoint.h"
#include "game/battle/world/DropItem.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"
#include "tests/support/GameRun.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Records of time attacks are kept apart from the list of cleared stages, so a stage counts as
// cleared when either of the two knows it.
bool IsCleared(GameRun& run, int stage) {
  return FirstRecord(run.account.info().StageClearList(), [=](auto& clear) { return clear.TableID == stage; }) ||
         run.account.info().GetTimeAttackClearData(stage);
}

// Sets her down at the area's own position instead of steering her there, then waits for the first
// living enemy. The outcome of the wait isn't handed on, so a test that needs more than that has
// to ask for it.
void WalkInto(GameRun& run, int area) {
  run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(area)->object().World().position, {});
  run.WaitFor([&] { return run.EnemiesAlive() > 0; });
}

// Strikes again at each check, since a wave may bring its enemies one after another. The area is
// over when no spawn group is current or when the manager has already gone on to another area,
// which is why the index is taken beforehand.
void ClearArea(GameRun& run) {
  const int area = run.areas()->CurBattleAreaIndex;
  run.WaitFor([&] {
    run.StrikeAllEnemies();
    return !run.areas()->GetCurrentSpawnGroup() || run.areas()->CurBattleAreaIndex != area;
  });
}

// ---- Each kind of stage, from its beginning to its result

class EveryKindOfStage : public testing::TestWithParam<int> {};

TEST_P(EveryKindOfStage, CanBeWon) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(GetParam());
  ASSERT_TRUE(run.heroine());
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  EXPECT_TRUE(IsCleared(run, GetParam()));
}
INSTANTIATE_TEST_SUITE_P(StageFlow, EveryKindOfStage,
                         testing::Values(2,       // story
                                         60021,   // of a day, with something to defend
                                         70002,   // of an event, with gates
                                         4,       // story, with a portal
                                         40001,   // of a heroine
                                         60011,   // of a day
                                         60031,   // of a day, with thieves
                                         70003,   // of an event
                                         71001,   // bonus of an event
                                         80001),  // against time
                         testing::PrintToStringParamName());

TEST(StageFlowTest, AWonTrialOpensTheNextHarderOne) {
  GameRun run;
  run.StartStage(80001);
  const auto isOpen = [](int difficulty) {
    return GameSupport::IsMainStoryChapter(1, difficulty, eSTAGETYPE::STAGE_TIMEATTACK, -1);
  };
  EXPECT_FALSE(isOpen(2));
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return isOpen(2); }));
  // One win opens one step: difficulty 2 follows from it, 3 has to stay shut.
  EXPECT_FALSE(isOpen(3));
}

TEST(StageFlowTest, TimeRunsOutAndTheStageIsLost) {
  GameRun run;
  run.StartStage(80001);
  const std::int64_t gold = run.account.Goods(eGOODSTYPE::GOLD);
  run.Seconds(30);
  // About 150 left after 30 seconds means a start from about 180. The 160 allowed in the next wait
  // therefore cover the rest.
  EXPECT_NEAR(run.world()->GameTime, 150, 2) << "it counts down";
  EXPECT_TRUE(run.WaitFor([&] { return run.world()->IsEndGame; }, 160));
  EXPECT_TRUE(run.ScreenIsOpen("GameFailPanel"));
  EXPECT_FALSE(IsCleared(run, 80001));
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
  EXPECT_EQ(run.account.Goods(eGOODSTYPE::GOLD), gold);
}

TEST(StageFlowTest, WhoeverFallsWithTheBossHasWon) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(5);
  WalkInto(run, 0);
  ClearArea(run);
  WalkInto(run, 1);
  run.WaitFor([&] { return run.ScreenIsOpen("GamePlayPanel") && !run.world()->IsPause; });  // it has appeared
  run.StrikeHeroine();
  ASSERT_EQ(run.heroine()->curHp(), 0);
  // She is down, but the loss must not be settled yet after 0.3 seconds: the last enemy falls
  // within that gap, and the win prevails.
  run.Seconds(0.3f);
  run.StrikeAllEnemies();
  bool failed = false;
  // Looks on while time passes, so that a fail screen that opened and shut again before the result
  // would be noticed too.
  run.watch = [&] { failed |= run.ScreenIsOpen("GameFailPanel"); };
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  EXPECT_FALSE(failed);
}

TEST(StageFlowTest, APauseInTheLastMomentOfACutSceneLastsUntilThePlayerIsBack) {
  GameRun run;
  run.StartStage(2);
  WalkInto(run, 0);
  run.Seconds(1);
  run.heroine()->AddSp(1e4f);
  run.Press(eKeyKind::USkill);
  ASSERT_TRUE(run.WaitFor([] { return Director::CurrentPlaying; }));
  // Frames of 4 ms bring the time to a narrow gap: the timeline has stopped, but CurrentPlaying
  // still holds the scene. The focus is lost exactly there, and the scene mustn't be closed until
  // the player resumes.
  const Ref<Director> scene = Director::CurrentPlaying;
  while (scene->playableDirector()->playing()) run.account.engine.Frame(0.004f);
  ASSERT_TRUE(Director::CurrentPlaying) << "its end is noticed in the next step";
  run.account.engine.SetFocus(false);
  run.Seconds(0.1f);
  EXPECT_TRUE(Director::CurrentPlaying);
  const SceneObject& pause = *FManager::Current()->GetUI("CinematicPopup")->object().Child("Root/Pause");
  EXPECT_TRUE(pause.Live());
  EXPECT_EQ(run.Tap("CinematicPopup", "OnBtnResume"), "");
  run.Seconds(0.1f);
  EXPECT_FALSE(Director::CurrentPlaying);
  EXPECT_FALSE(pause.Live());
}

TEST(StageFlowTest, ABossThatAppearsBehindHerIsInThePictureAtOnce) {
  GameRun run;
  run.StartStage(5);
  WalkInto(run, 0);
  ClearArea(run);
  WalkInto(run, 1);
  ASSERT_TRUE(run.WaitFor([] { return Director::IsPlaying; }));
  const Unit* boss = run.world()->EnemyMgr->listEnemy().front().get();
  for (const Ref<Unit>& enemy : run.world()->EnemyMgr->listEnemy())
    if (enemy && enemy->IsActivate()) boss = enemy.get();
  // Seven in front of the boss and turned the same way, she has the boss at her back when the
  // camera is set to its default mode.
  const Vec3 away = boss->object().World().position + boss->object().Forward() * 7;
  run.heroine()->SetInitialPosition(away, boss->object().World().rotation);
  run.world()->InGameCamera->SetInitialDefaultMode();
  ASSERT_TRUE(run.WaitFor([] { return !Director::IsPlaying; }));
  run.Seconds(0.5f);
  const Vec3 seen = run.world()->InGameCamera->MainCamera()->ToViewport(boss->GetCenterPos());
  EXPECT_GT(seen.z, 0);
  // Between 0.15 and 0.85 of the picture's width; the check of z before it makes sure that the
  // boss isn't behind the camera.
  EXPECT_NEAR(seen.x, 0.5f, 0.35f);
}

TEST(StageFlowTest, WhoeverFallsBeforeACutSceneHasLostBehindIt) {
  for (const float before : {0.02f, 0.5f, 0.98f}) {  // seconds; she falls for one
    SCOPED_TRACE(before);
    GameRun run;
    run.StartStage(5);
    WalkInto(run, 0);
    ClearArea(run);
    WalkInto(run, 1);
    ASSERT_TRUE(run.WaitFor([] { return !Director::IsPlaying && !World::Current()->IsPause; }));
    run.StrikeHeroine();
    ASSERT_EQ(run.heroine()->curHp(), 0);
    // The second in which she falls is sampled near its start, middle and end, for the loss might
    // get lost at any point where a scene cuts in.
    run.Seconds(before);
    Director* scene = nullptr;
    for (const Ref<Unit>& enemy : run.world()->EnemyMgr->listEnemy())
      if (enemy && enemy->IsActivate()) scene = enemy->GetDirector("BossAppear");
    ASSERT_TRUE(scene);
    scene->Play();
    EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameFailPanel"); }, 10));
    EXPECT_FALSE(scene->playableDirector()->playing());
    EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }, 15));
  }
}

// ---- Interrupted

TEST(StageFlowTest, AFightThatLoadsWhileThePlayerIsElsewhereWaitsForHer) {
  GameRun run;
  run.account.engine.SetFocus(false);
  run.StartStage(2);
  run.Seconds(20);
  EXPECT_TRUE(run.world()->IsPause);
  // Twenty seconds have gone by outside, but the fight's own time has hardly begun, so the pause
  // took hold as soon as the level was there.
  EXPECT_LT(run.world()->ProgressTime, 1);
  run.account.engine.SetFocus(true);
  run.Seconds(1);
  EXPECT_TRUE(run.world()->IsPause) << "until she says so";
}

// Her cut scene may be missing: nothing paused the fight then, and the next pause ends as any other.
TEST(StageFlowTest, APauseBehindAnUltimateSkillEndsForEveryone) {
  for (bool hasScene : {true, false}) {
    SCOPED_TRACE(hasScene);
    GameRun run;
    run.Grow(1, 40);
    run.StartStage(2);
    WalkInto(run, 0);
    Player& her = *run.heroine();
    if (!hasScene) Remove(&her.GetDirector("USkill01")->object());
    run.Seconds(0.1f);
    her.AddSp(1e4f);
    const float sp = her.curSp();
    // Pressed anew at each check until the sp drop below the value read before, which is the sign
    // that the skill has really begun; a single press might come while she can't use it.
    const auto begins = [&] { return run.Press(eKeyKind::USkill), her.curSp() < sp; };
    ASSERT_TRUE(run.WaitFor(begins, 3));
    ASSERT_TRUE(run.WaitFor([&] { return !her.actionSystem()->currentAction() && !her.Input()->isPause; }, 20));
    run.Seconds(3);
    run.world()->Pause(true);
    run.world()->Pause(false);
    EXPECT_FALSE(her.Input()->isPause);
    for (const Ref<Unit>& enemy : run.areas()->listEnemy()) EXPECT_FALSE(enemy->IsActivate() && enemy->isPause());
  }
}

TEST(StageFlowTest, WhateverHoldsOrSlowsAFightEndsWithIt) {
  GameRun run;
  run.StartStage(1);
  run.account.info().Send_ReqStageEndFail(0, {});
  EnterLobby();  // given up, but while the lobby loads the last enemy falls
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
  // The end of a fight may change the clock, and here it comes while the scene is already
  // changing; the lobby must not inherit that.
  EXPECT_EQ(Clock::Scale(), 1);

  run.StartStage(1);
  run.Press(eKeyKind::Pause);
  EXPECT_EQ(Clock::Scale(), 0);
  // The pause holds the clock at 0 here, so the change to the title must not depend on scaled
  // time.
  run.account.info().OnMsg_ToTitle();  // the connection is lost
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Title; }));
}

// What must survive a restart, taken from a running fight; heroine, world and areas have to exist
// when it is built.
struct Progress {
  float hp, sp, time;
  int area, gold;
  explicit Progress(GameRun& run)
      : hp(run.heroine()->curHp()),
        sp(run.heroine()->curSp()),
        time(run.world()->ProgressTime),
        area(run.areas()->CurBattleAreaIndex),
        gold(run.heroine()->goldCount) {}
};

class InterruptedStage : public testing::TestWithParam<int> {};

TEST_P(InterruptedStage, GoesOnInItsSecondAreaWithTheSameHpSpAndTime) {
  const TemporaryFolder data;
  // Declared outside the block, because the first GameRun has to be gone before the second one
  // opens the same folder, while its figures are still needed for comparing. It is optional since
  // Progress can't be made without a run.
  std::optional<Progress> before;
  {
    GameRun run(data.path);
    run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
    run.StartStage(GetParam());
    WalkInto(run, 0);
    run.heroine()->SubHp(200, false);
    run.heroine()->AddSp(120);
    run.heroine()->SetGoldCount(7);
    ClearArea(run);
    WalkInto(run, 1);
    before.emplace(run);
  }  // quit amid the fight
  GameRun run(data.path);
  run.GoOnWithStage();
  ASSERT_TRUE(run.areas());
  const Progress after(run);
  EXPECT_EQ(after.area, 1);
  EXPECT_EQ(after.hp, before->hp);
  // Less than full shows that the lost hp were brought back as lost, and that the equality above
  // doesn't just compare two full bars.
  EXPECT_LT(after.hp, run.heroine()->maxHp());
  EXPECT_NEAR(after.sp, before->sp, 1);
  EXPECT_NEAR(after.time, before->time, 3);
  EXPECT_EQ(after.gold, before->gold);
  EXPECT_EQ(run.world()->UIPlay->LbGold->text, std::to_string(after.gold));
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));
  EXPECT_FALSE(FSaveData::Instance().IsContinueStage());
}

INSTANTIATE_TEST_SUITE_P(StageFlow, InterruptedStage, testing::Values(2, 40001, 60011, 70001),
                         testing::PrintToStringParamName());

TEST(StageFlowTest, WhoQuitsBeforeTheFightSeesTheStoryAgainAndPaysOnce) {
  const TemporaryFolder data;
  {
    GameRun run(data.path);
    run.account.Goods(eGOODSTYPE::AP) = 100;
    // The story is left standing, so the block ends before the areas are live: she has paid but
    // not fought.
    run.skipsStories = false;
    run.StartStage(5);
    ASSERT_FALSE(run.areas() && run.areas()->object().Live());
  }
  GameRun run(data.path);
  const std::int64_t paid = run.account.Goods(eGOODSTYPE::AP);
  EXPECT_LT(paid, 100);
  run.skipsStories = false;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  run.Tap("MessagePopup", "OnClickYes");
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("StroyPopup"); }));
  EXPECT_EQ(run.account.Goods(eGOODSTYPE::AP), paid);
  run.SkipStory();
  ASSERT_TRUE(run.WaitFor([&] { return run.areas() && run.areas()->object().Live(); }));
  EXPECT_EQ(run.heroine()->curHp(), run.heroine()->maxHp());
}

TEST(StageFlowTest, AWaveThatFallsWithHerIsNoPlaceToGoOnFrom) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(2);
  WalkInto(run, 0);
  run.StrikeHeroine();
  run.StrikeAllEnemies();
  // The next group becomes current although she is down, and that is a moment at which progress
  // could be saved. The stored hp must not be her 0, or going on would start with a fallen
  // heroine.
  ASSERT_TRUE(run.WaitFor([&] { return run.areas()->CurSpawnGroupIndex == 1; }, 0.5f));
  EXPECT_TRUE(FSaveData::Instance().IsContinueStage());
  EXPECT_GT(Preferences::GetFloat("SAVE_STAGE_PLAYER_HP_"), 0);
}

// Whenever the program is killed, the stage is won once or not at all; those that can be gone on with aren't lost.
class KilledStage : public testing::TestWithParam<int> {};

TEST_P(KilledStage, NeverLosesAWinAndNeverPaysTwice) {
  const TemporaryFolder data, killed;
  std::vector<std::string> moments;
  std::int64_t before = 0, won = 0;
  {
    GameRun run(data.path);
    run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
    run.StartStage(GetParam());
    before = run.account.Goods(eGOODSTYPE::GOLD);
    // Copies the data folder as a kill at this moment would leave it. Waiting for Preferences
    // first lets pending writes reach the folder, and the running count gives each copy its own
    // name: 0, 1, 2 and so on.
    auto keep = [&] {
      Preferences::Wait();
      moments.push_back(killed.path + "/" + std::to_string(moments.size()));
      std::filesystem::copy(data.path, moments.back(), std::filesystem::copy_options::recursive);
    };
    keep();
    WalkInto(run, 0);
    keep();
    run.KillAllEnemies();
    // The win is booked somewhere between the last blow and the result, so that stretch is sampled
    // every 0.3 seconds.
    for (; !run.ScreenIsOpen("GameResultPanel"); run.Seconds(0.3f)) keep();
    keep();
    won = run.account.Goods(eGOODSTYPE::GOLD);
  }
  ASSERT_GT(won, before);
  const bool canGoOn = Tables::Game().FindStage(GetParam())->StageType <= +eSTAGETYPE::STAGE_EVENT;
  for (const std::string& moment : moments) {
    SCOPED_TRACE(moment);
    GameRun run(moment);
    const std::int64_t gold = run.account.Goods(eGOODSTYPE::GOLD);
    const bool paid = gold == won;
    // There is no third state: either the gold is that of the win and the stage is cleared, or the
    // gold is what it was at the start. A partial sum fails.
    EXPECT_TRUE(paid ? IsCleared(run, GetParam()) : gold == before);
    EXPECT_EQ(FSaveData::Instance().IsContinueStage(), canGoOn && !paid);
    // Addresses are compared to find the first and the last copy, whose answers are known: unpaid
    // at the start, paid once the result is open.
    EXPECT_TRUE(!paid || &moment != &moments.front()) << "amid the fight";
    EXPECT_TRUE(paid || &moment != &moments.back()) << "before the result";
  }
}
INSTANTIATE_TEST_SUITE_P(StageFlow, KilledStage, testing::Values(2, 40001, 60021, 70003, 71001, 80001),
                         testing::PrintToStringParamName());

// ---- What lies in a level

TEST(StageFlowTest, AWaveLastsUntilAllHaveComeHoweverFastTheyFall) {
  GameRun run;
  run.StartStage(2);
  WalkInto(run, 0);
  run.StrikeAllEnemies();
  ASSERT_TRUE(run.WaitFor([&] { return run.areas()->CurSpawnGroupIndex == 1 && run.EnemiesAlive() > 0; }));
  int fallen = 0;  // of four that come one by one
  run.WaitFor([&] {
    // Counted and struck in the same check, so that nobody is counted twice. Between two arrivals
    // nobody may be alive, and the wave mustn't take that for its end.
    fallen += run.EnemiesAlive();
    run.StrikeAllEnemies();
    return !run.areas()->GetCurrentSpawnGroup();
  });
  EXPECT_EQ(fallen, 4);
}

TEST(StageFlowTest, NobodyComesOutBehindTheBarricade) {
  GameRun run;
  run.StartStage(2);
  WalkInto(run, 0);
  const BattleArea& area = *run.areas()->GetBattleArea(0);
  // The second group is changed while the first still fights, so the new place, interval and count
  // are there when its turn comes. The point is only 1.2 from the barricade, where a newcomer
  // could easily end up beyond it.
  BattleSpawnPoint& point = *area.kSpawnGroupList[1]->kSpawnPointList[0];
  const Vec3 exit = area.kExitBarricade->object().World().position;
  point.object().SetPosition(exit - Vec3{1.2f, 0, 0});
  point.spawnIntervalTime = 1.5f;
  point.maxMonsterCount = 16;
  run.StrikeAllEnemies();
  run.WaitFor([&] {
    for (const Ref<Enemy>& enemy : point.ListSpawnEnemy)
      EXPECT_TRUE(!enemy->IsActivate() || enemy->object().World().position.x < exit.x);
    run.StrikeAllEnemies();
    return !run.areas()->GetCurrentSpawnGroup();
  });
  EXPECT_GE(point.ListSpawnEnemy.size(), 16u);
}

TEST(StageFlowTest, WhoeverHurriesOnFindsAllGatesOfTheNextArea) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(70002);
  WalkInto(run, 0);
  const auto points = [&] { return run.areas()->GetCurrentSpawnGroup()->kSpawnPointList; };
  // Takes out everyone but the gate during the three seconds. The gate is captured by value as the
  // first area's, so the watch has to be cleared before the next area, whose gates it would not
  // spare.
  run.watch = [&run, gate = points().front()->GateObj] {  // it stands alone
    for (const Ref<Unit>& enemy : run.areas()->listEnemy())
      if (enemy && enemy != gate && enemy->IsActivate()) enemy->SetDie(), enemy->Deactivate();
  };
  run.Seconds(3);
  run.watch = {};
  ClearArea(run);
  WalkInto(run, 1);
  for (const Ref<BattleSpawnPoint>& point : points()) EXPECT_TRUE(point->GateObj);
}

TEST(StageFlowTest, ABossWhoHidesKeepsTheAreaShut) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(10);
  WalkInto(run, 0);
  ClearArea(run);
  WalkInto(run, 1);
  Enemy& grisel = *run.areas()->GetCurrentSpawnGroup()->kSpawnPointList[0]->kMonsterObj;
  run.WaitFor([&] { return grisel.IsActivate() && !run.world()->IsPause; });
  // Hidden is not fallen: the boss is away for a second, but the group must stay current and its
  // area live.
  grisel.Hide();
  run.Seconds(1);
  EXPECT_TRUE(run.areas()->GetCurrentSpawnGroup());
  EXPECT_TRUE(run.areas()->GetBattleArea(1)->object().Live());
}

TEST(StageFlowTest, APortalCarriesHerToTheNextArea) {
  GameRun run;
  run.StartStage(4);
  WalkInto(run, 0);
  BattleArea& first = *run.areas()->GetBattleArea(0);
  EXPECT_FALSE(first.portalEntry->Live());
  ClearArea(run);
  ASSERT_TRUE(first.portalEntry->Live());
  // Two short of the portal and turned by 90 degrees to face along x, so that pushing the stick
  // forward leads her in.
  run.heroine()->SetInitialPosition(first.portalEntry->World().position - Vec3{2, 0, 0}, Euler({0, 90, 0}));
  run.Stick(0, 1);
  EXPECT_TRUE(run.WaitFor([&] { return run.areas()->CurBattleAreaIndex == 1; }));
  run.Stick(0, 0);
  EXPECT_TRUE(run.WaitFor([&] { return !first.portalEntry->Live(); }));
  EXPECT_GT(run.heroine()->object().World().position.x, 2) << "she is behind the wall";
  EXPECT_FALSE(run.heroine()->Input()->isPause);
  EXPECT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() > 0; }));
}

TEST(StageFlowTest, WhoeverFallsOnTheWayThroughAPortalHasLost) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(4);
  WalkInto(run, 0);
  ClearArea(run);
  const Vec3 portal = run.areas()->GetBattleArea(0)->portalEntry->World().position;
  run.heroine()->SetInitialPosition(portal - Vec3{1.5f, 0, 0}, Euler({0, 90, 0}));
  run.Stick(0, 1);
  // The way through shows as a Jump action. Striking 0.9 seconds into it catches her while she is
  // being carried, and the loss must still be declared.
  ASSERT_TRUE(run.WaitFor([&] { return run.heroine()->actionSystem()->IsCurrentAction(eActionCommand::Jump); }));
  run.Stick(0, 0);
  run.Seconds(0.9f);
  run.StrikeHeroine();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameFailPanel"); }, 10));
}

TEST(StageFlowTest, ACrateBreaksAndWhatItHeldIsPickedUp) {
  GameRun run;
  run.StartStage(2);
  WalkInto(run, 0);
  ClearArea(run);
  Unit* crate = run.areas()->GetActiveEnvObjects().at(0).get();
  const Vec3 place = crate->object().World().position;
  run.heroine()->SetInitialPosition(place - Vec3{0, 0, 1.2f}, {});
  for (int i = 0; i < 8 && crate->curHp() > 0; ++i) run.Press(eKeyKind::Attack, 0.3f);
  EXPECT_EQ(crate->curHp(), 0);
  EXPECT_FALSE(crate->object().Child("Whole")->Live());
  EXPECT_TRUE(run.WaitFor([&] {
    // Set back onto the spot at each check, so that what fell out of the crate lies within her
    // reach.
    run.heroine()->SetInitialPosition(place, {});
    return run.heroine()->goldCount > 0;
  }));
}

TEST(StageFlowTest, WhatEnemiesDropComesToRestWithinThreeSeconds) {
  GameRun run;
  run.StartStage(1);
  constexpr int kHeart = 1, kMany = 5;
  run.heroine()->LoadDropItem();
  run.heroine()->DropItemBySkill(kHeart, kMany);
  const std::vector<DropItem*> items = Scenes::FindAll<DropItem>();
  // Without this an empty list would pass, as the loop below would have nothing to check.
  ASSERT_FALSE(items.empty());
  run.Seconds(3);
  for (const DropItem* item : items) EXPECT_EQ(item->Own<Body>()->velocity, Vec3());
}

TEST(StageFlowTest, TheStageIsLostWithWhatSheDefends) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(60021);
  WalkInto(run, 0);
  run.heroine()->SetInitialPosition({-14, 0, 12}, {});
  Unit& keeper = *run.world()->EnemyMgr->otherObject;
  EXPECT_TRUE(run.world()->UIPlay->DefenceObjHp->object().Live());
  const float hp = keeper.curHp();
  EXPECT_TRUE(run.WaitFor([&] { return keeper.curHp() < hp; })) << "raiders go for it";
  // Leaves exactly 1 hp, so that the fall itself still comes from an enemy's blow and the loss
  // runs its usual course.
  keeper.SubHp(keeper.curHp() - 1, false);
  EXPECT_TRUE(run.WaitFor([&] { return run.world()->IsEndGame; }));
  EXPECT_TRUE(run.ScreenIsOpen("GameFailPanel"));
}

TEST(StageFlowTest, BehindATalkSheStillStandsWhereTheStageBegins) {
  GameRun run;
  run.StartStage(3);
  EXPECT_LT(run.heroine()->object().World().position.x, -20);
}

TEST(StageFlowTest, AStoryIsToldOnceWhereSheComesBy) {
  GameRun run;
  run.StartStage(2);
  run.Seconds(1);
  SceneObject* place = NewObject("Place");
  place->SetPosition({-24, 0, 8});
  place->layer = +eLayer::BattleAreaScenario;
  place->Attach<BoxShape>()->size = {1, 4, 6};
  place->Attach<BattleAreaScenario>()->ScenarioId = 1001;
  run.heroine()->SetInitialPosition({-24, 0, 8}, {});
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("StroyPopup"); }));
  run.SkipStory();
  EXPECT_TRUE(run.WaitFor([&] { return !place->Live(); }));
}

TEST(StageFlowTest, TheStageIsLostWhenAThiefGetsAway) {
  GameRun run;
  run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(60031);
  WalkInto(run, 0);
  run.heroine()->SetInitialPosition({-14, 0, 12}, {});
  const auto* flare = run.world()->EnemyMgr->otherObject->Below<Particles>(true);
  EXPECT_FALSE(flare->playing());
  const UIGamePlayPanel& panel = *run.world()->UIPlay;
  ASSERT_TRUE(run.WaitFor([&] { return panel.m_screenEffect->kHUDLabel->text == Text(1519); })) << "a warning";
  // In this stage the display shows no hp but how far the thief still has to go, and so it must
  // fall as he runs.
  const int left = panel.DefenceObjHp->Now();
  EXPECT_GT(left, 8) << "metres, so that there is time to stop him";
  run.Seconds(1);
  EXPECT_LT(panel.DefenceObjHp->Now(), left);
  EXPECT_TRUE(run.WaitFor([&] { return run.world()->IsEndGame; }));
  EXPECT_TRUE(flare->playing()) << "the portal shows that he is through";
  EXPECT_TRUE(run.ScreenIsOpen("GameFailPanel"));
  EXPECT_TRUE(run.world()->EndedBy(eEventType::EVENT_GAME_PASS_PORTAL));
}

TEST(StageFlowTest, WhoeverEntersByASceneWaitsForTheOneBefore) {
  for (int grade : {+eGrade::Epic, +eGrade::Boss}) {
    SCOPED_TRACE(grade);
    GameRun run;
    // Rewrites a row of the shared client table: 107 takes over everything from 201 but keeps its
    // own ID, so that the wave still finds it, and gets the grade under test. The old row is kept
    // to be put back at the end of the round.
    auto& hound = const_cast<GameClientTable::Monster::Param&>(*Tables::Client().FindMonster(107));
    const auto usual = hound;
    hound = *Tables::Client().FindMonster(201);  // who enters so
    hound.ID = usual.ID;
    hound.Grade = grade;
    run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
    run.StartStage(60031);  // its second wave brings two of them, and two thieves
    WalkInto(run, 0);
    std::set<const Director*> scenes;
    // A set, so that a scene that plays for many frames counts once; two entries mean that both
    // newcomers have had theirs.
    run.watch = [&] {
      if (const Director* scene = Director::CurrentPlaying.get()) scenes.insert(scene);
    };
    ASSERT_TRUE(run.WaitFor([&] {
      const bool second = run.areas()->CurSpawnGroupIndex == 1;
      if (!second) run.StrikeAllEnemies();
      return second;
    }));
    run.WaitFor([&] { return scenes.size() == 2 && !Director::IsPlaying && !run.world()->IsPause; }, 25);
    EXPECT_EQ(scenes.size(), 2u);
    EXPECT_FALSE(run.world()->IsPause);
    EXPECT_TRUE(run.WaitFor([&] { return run.EnemiesAlive() == 4; }, 12)) << "the rest of the wave";
    run.watch = {};
    hound = usual;
  }
}

TEST(StageFlowTest, ANoticePausesTheFightBehindIt) {
  GameRun run;
  run.StartStage(2);
  WalkInto(run, 0);
  run.Seconds(1);
  ASSERT_FALSE(run.world()->IsPause);
  MessagePopup::OK(eTEXTID::SERVERERROR, "...", {});
  run.Seconds(0.5f);
  EXPECT_TRUE(run.world()->IsPause);
  EXPECT_EQ(run.Tap("MessagePopup", "OnClickOK"), "");
  run.Seconds(0.5f);
  EXPECT_TRUE(AppMgr::Instance().CustomInput->IsShowCursor) << "for the pause";

  MessagePopup::OK(eTEXTID::SERVERERROR, "...", {});
  run.Seconds(0.5f);
  // Down and up come half a second apart, as in a real press. The key closes the notice, and the
  // pause menu behind it must not take the same press as its own.
  for (const bool down : {true, false}) {
    Input::InjectKey(Key::kPadB, down);
    run.Seconds(0.5f);
  }
  EXPECT_FALSE(run.ScreenIsOpen("MessagePopup"));
  EXPECT_TRUE(run.world()->IsPause) << "the key was the notice's";
  EXPECT_EQ(run.Tap("GameStoryPausePopup", "OnClick_RestartBtn"), "");
  run.Seconds(0.5f);
  EXPECT_FALSE(run.world()->IsPause);
}

// ---- The tower

TEST(StageFlowTest, InTheTowerTheNextHeroineTakesOverWhenOneFalls) {
  // The tower fight is set up by hand: IsTowerStage holds only while the level loads and the two
  // players are made, and then the second is put away, the first gets the controls and the enemies
  // are let loose.
  GameRun run;
  GameInfo& info = run.account.info();
  run.account.server().AddChar(2);
  info.IsTowerStage = true;
  info.SelecteStageTableId = 1;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Stage, "Stage_Tower");
  ASSERT_TRUE(run.WaitFor([&] { return run.areas(); }));
  World& world = *run.world();
  for (int heroine : {1, 2}) {
    Player* player = GameSupport::CreatePlayer(info.GetCharDataByTableID(heroine), false, false);
    ASSERT_TRUE(player);
    world.ListPlayer.emplace_back(player);
  }
  info.IsTowerStage = false;
  Player *first = world.ListPlayer[0].get(), *second = world.ListPlayer[1].get();
  second->Deactivate();
  world.Player = first;
  first->AddInputController();
  world.EnemyMgr->Active();
  WalkInto(run, 0);

  run.StrikeHeroine();
  EXPECT_TRUE(run.WaitFor([&] { return world.Player == second; }));
  EXPECT_FALSE(world.IsEndGame);
  EXPECT_TRUE(world.InvinciblePlayer);
  EXPECT_TRUE(world.UIPlay->object().Live() && world.UIPlay->m_screenEffect->object().Live());
  // The one who takes over can't be hurt for a while, so the next blow has to wait until that is
  // over.
  EXPECT_TRUE(run.WaitFor([&] { return !world.InvinciblePlayer; }));
  run.StrikeHeroine();
  EXPECT_TRUE(run.WaitFor([&] { return world.IsEndGame; }));
}

TEST(StageFlow, EnemiesFollowOneAnotherAsFastAtEachFrameRate) {
  const auto come = [](float framesPerSecond) {
    GameRun run;
    run.StartStage(107);
    run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    // Ten simulated seconds either way: 200 frames at 20 a second, 1000 at 100. An interval
    // rounded up to whole frames could add up differently and give another number of enemies.
    for (int frame = 0; frame < 10 * framesPerSecond; ++frame) run.account.engine.Frame(1 / framesPerSecond);
    return run.EnemiesAlive();
  };
  EXPECT_EQ(come(20), come(100));
}

}  // namespace
