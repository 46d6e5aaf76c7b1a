/*
 * Plays stage 20002 with simulated key presses and checks what a player gets out of it.
 * ThrowingRun starts the stage and reaches its manager and its panel; the tests then let time pass
 * in WaitFor, whose condition can also do the shooting. The manager's TimeChecker is the pulse of
 * the game here: it rises while the throws go on and falls back when they begin anew. Begins must
 * have succeeded before Game is used, since Game dereferences the current manager.
 */
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/modes/minigames/BikeModeResultPopup.h"
#include "game/modes/minigames/ThrowScope.h"
#include "game/modes/minigames/ThrowingManager.h"
#include "game/modes/minigames/UIBikeModeResultPopup.h"
#include "game/modes/minigames/UIShootingModePanel.h"
#include "game/modes/minigames/WorldThrowShooting.h"
#include "game/ui/battle/GameUIManager.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

constexpr int kThrowing = 20002;

struct ThrowingRun : GameRun {
  explicit ThrowingRun(bool seen = false) : GameRun(1, seen) { StartStage(kThrowing); }

  static ThrowingManager& Game() { return *ThrowingManager::Current(); }
  static UIShootingModePanel& Hud() {
    return *GameUIManager::Instance()->GetUI<UIShootingModePanel>("ShootingModePanel");
  }
  // The order matters: Current() is tested before Game() dereferences it, and a TimeChecker above
  // 0 means that the throws are under way.
  bool Begins() {
    return WaitFor([] { return ThrowingManager::Current() && Game().TimeChecker > 0; });
  }
  // Whether the scope of that side says that a shot hits.
  static bool Aims(const Part<UIThrowScope>& scope) { return scope->kThrowScope && scope->kThrowScope->bIsTrigger; }
  void ShootAtAll() {
    if (Aims(Hud().kLeftScope)) Press(eKeyKind::Left, 0.02f);
    if (Aims(Hud().kRightScope)) Press(eKeyKind::Right, 0.02f);
  }
};

std::int64_t Gold() {
  return OfflineAccount::Goods(eGOODSTYPE::GOLD);
}

TEST(Throwing, WhoHitsAllWinsAndIsPaidWhatTheResultShows) {
  ThrowingRun run;
  const std::int64_t gold = Gold();
  const std::size_t heroines = run.account.info().CharList().size(), weapons = run.account.info().WeaponList().size();
  ASSERT_TRUE(run.Begins());
  float before = 0;
  bool missed = false;
  // The condition is the player: whenever WaitFor asks, it looks for the end first, then for a
  // restart, then shoots. The 90 bounds the wait.
  ASSERT_TRUE(run.WaitFor(
      [&] {
        if (World::Current()->IsEndGame) return true;
        // A smaller TimeChecker than at the last look, say 0.1 after 2.4, means that a throw was
        // missed and the run began again.
        missed |= run.Game().TimeChecker < before;
        before = run.Game().TimeChecker;
        run.ShootAtAll();
        return false;
      },
      90));
  EXPECT_FALSE(missed) << "a target can't be hit";
  const int score = run.Game().GetScore();
  EXPECT_GT(score, 5000);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("BikeModeResultPopup"); }));
  run.Seconds(3);
  auto* result = GameUIManager::Instance()->GetUI<UIBikeModeResultPopup>("BikeModeResultPopup");
  EXPECT_EQ(result->kScoreLabel->text, FLocalizeString::Filled("{0:N0}", {score}));
  // A tenth of the score is paid in gold, by integer division: 5,237 points give 523.
  EXPECT_EQ(result->kGoldLabel->text, FLocalizeString::Filled("x{0:N0}", {score / 10}));
  EXPECT_EQ(Gold(), gold + score / 10);
  EXPECT_EQ(run.account.info().CharList().size(), heroines);
  EXPECT_EQ(run.account.info().WeaponList().size(), weapons);
  EXPECT_EQ(run.Tap("BikeModeResultPopup", "OnClick_ExitBtn"), "");
  EXPECT_TRUE(run.WaitFor([] { return !World::Current(); }));
  // The gold was already booked when the popup stood open; leaving must not pay it a second time.
  EXPECT_EQ(Gold(), gold + score / 10);
}

TEST(Throwing, AMissBeginsTheThrowsAnewAndTooFewHitsLose) {
  ThrowingRun run;
  const std::int64_t gold = Gold();
  ASSERT_TRUE(run.Begins());
  int begun = 0;
  float before = 0;
  ASSERT_TRUE(run.WaitFor(
      [&] {
        // The comparison adds 1 for each restart seen. No key is pressed here, so the targets are
        // missed again and again.
        begun += run.Game().TimeChecker < before;
        before = run.Game().TimeChecker;
        return World::Current()->IsEndGame;
      },
      90));
  EXPECT_GT(begun, 5);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("BikeModeResultPopup"); }));
  EXPECT_TRUE(GameUIManager::Instance()->GetUI<UIBikeModeResultPopup>("BikeModeResultPopup")->kFailed->Live());
  EXPECT_EQ(run.Tap("BikeModeResultPopup", "OnClick_ExitBtn"), "");
  EXPECT_TRUE(run.WaitFor([] { return !World::Current(); }));
  EXPECT_EQ(Gold(), gold);
}

TEST(Throwing, AShotAtNothingLocksItsSideForAMoment) {
  ThrowingRun run;
  ASSERT_TRUE(run.Begins());
  ASSERT_TRUE(run.WaitFor([&] { return run.Aims(run.Hud().kLeftScope); }));
  const float time = run.Game().TimeChecker;
  run.Press(eKeyKind::Right, 0.02f);  // nothing flies there
  run.Press(eKeyKind::Left, 0.02f);
  run.Seconds(0.3f);
  // One hit on the left gives 100; the shot to the right added nothing, and the next check shows
  // that it did not set the timer back either.
  EXPECT_EQ(run.Game().GetScore(), 100);
  EXPECT_GT(run.Game().TimeChecker, time);

  ASSERT_TRUE(run.WaitFor([&] { return !run.Aims(run.Hud().kLeftScope); }));
  run.Press(eKeyKind::Left, 0.02f);  // too early
  ASSERT_TRUE(run.WaitFor([&] { return run.Aims(run.Hud().kRightScope); }));
  run.Press(eKeyKind::Pause);
  ASSERT_TRUE(run.ScreenIsOpen("GamePausePopup"));
  // The right scope had a target just before the pause, so in a running game this press could
  // score.
  run.Press(eKeyKind::Right);
  run.Seconds(1);
  EXPECT_EQ(run.Game().GetScore(), 100) << "nobody shoots in a pause";
}

// For people to look at, with GALLERY=1.
TEST(ThrowingPictures, Show) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  ThrowingRun run(true);
  run.KeepMoments("throwing_", "0.5 2 7 8");
}

TEST(ThrowingPictures, Results) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  ThrowingRun run(true);
  // Steps the engine by 0.1 until the time is used up, so 2.6 makes about 26 frames, and then
  // keeps what the screen shows.
  auto show = [&](const char* name, float seconds) {
    for (; seconds > 0; seconds -= 0.1f) run.account.engine.Frame(0.1f);
    KeepPicture(Screen::Read(), name);
  };
  show("result_0", 4);
  BikeModeResultPopup::ScoreResultShot(true, 4'250, 425);
  show("result_throwing", 2.6f);
  BikeModeResultPopup::Show(true, 3, 456);
  show("result_race", 5.2f);
  BikeModeResultPopup::Show(false, 0, 0);
  show("result_lost", 1);
}

}  // namespace
