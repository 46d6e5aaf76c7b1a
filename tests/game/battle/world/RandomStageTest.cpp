/*
 * Plays whole stages with random input and checks that each round gets back to the lobby. A round
 * starts a stage, lets Act choose what happens until a drawn time is over, then tries one of three
 * endings, win, loss or giving up, after each further act until the World has ended, and leaves
 * the result screens to ComesToLobby. Limits are counted in the simulated seconds that Frame adds
 * to time, and done collects the notable acts for the failure messages.
 */
#include <gtest/gtest.h>

#include <random>
#include <string>

#include "engine/scene/Clock.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/data/UserData.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/Asked.h"
#include "tests/support/GameRun.h"

// A stage in which anything happens at any moment: pauses, a lost focus, skipped scenes, waves that fall at once,
// frames of 4 to 300 ms. However it ends, the lobby stands behind it, and nothing of the fight goes on there. For more
// of it:
//   SEED=7 ROUNDS=10 build/release/tests --gtest_filter=All/RandomStage.*
namespace {

class RandomStage : public testing::TestWithParam<int> {
 protected:
  // The seed mixes the stage with SEED: stage 4 with SEED=7 gives 7004. The first number drawn
  // goes to GameRun, so random has to be declared before run.
  RandomStage() : random(static_cast<unsigned>(GetParam() + 1000 * Asked("SEED", 0))), run(random()) {
    AppMgr::Instance().configData->_Tutorial = false;
    run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 1000;
    run.account.info().UserData().Goods[+eGOODSTYPE::BP] = 100;
  }
  int Whole(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }
  void Note(const char* what) { done += std::string(what) + ", "; }

  void Frame() {
    constexpr float kLengths[] = {0.004f, 0.016f, 0.02f, 0.05f, 0.12f, 0.3f};
    // About one frame in fifty draws a new length, which then stays, so slow and fast frames come
    // in stretches.
    if (Whole(50) == 0) length = kLengths[Whole(6)];
    run.account.engine.Frame(length);
    time += length;
  }
  void Seconds(float seconds) {
    for (const float until = time + seconds; time < until;) Frame();
  }
  // False is an ordinary answer here: the screen may be shut, still moving or closing. So callers
  // may try blindly and use the result to choose what to do next.
  static bool Tap(const char* screen, const char* operation) {
    FComponent* open = FManager::Current() ? FManager::Current()->GetActiveUI(screen) : nullptr;
    return open && !open->IsPlayAnimtion() && !open->bClose() && Hand::Tap(open->object(), operation).empty();
  }

  void Resume() {
    Seconds(0.5f);
    Tap("CinematicPopup", "OnBtnResume");
    for (int i = 0; i < 4 && run.ScreenIsOpen("GameStoryPausePopup"); ++i) {
      run.Press(eKeyKind::Pause);
      Seconds(0.5f);
    }
    EXPECT_FALSE(run.ScreenIsOpen("GameStoryPausePopup")) << done;
  }
  void Act() {
    constexpr eKeyKind kKeys[] = {eKeyKind::Attack, eKeyKind::Dash, eKeyKind::WeaponSkill, eKeyKind::USkill};
    if (Player* her = run.heroine()) {
      her->AddHpPercentage(eToExecuteType::Unit, 1);
      if (Whole(10) == 0) her->AddSp(1e4f);
    }
    switch (Whole(9)) {
      case 0:
        Note("pause");
        run.Press(eKeyKind::Pause);
        return Resume();
      case 1:
        Note("away");
        run.account.engine.SetFocus(false);
        Frame();
        run.account.engine.SetFocus(true);
        return Resume();
      case 2:
        Note("skip");
        GameRun::SkipStory();
        Tap("CinematicPopup", "OnBtnSkip");
        return Frame();
      case 3:
        run.Stick(static_cast<float>(Whole(3) - 1), static_cast<float>(Whole(3) - 1));
        return Seconds(0.5f);
      case 4:
        Note("a wave falls");
        return Win();
      default:
        // Five of the nine draws have a case of their own; the other four come here and press a
        // key, one time in four for 0.8 instead of 0.06.
        run.Press(kKeys[Whole(4)], Whole(4) ? 0.06f : 0.8f);
        Seconds(0.1f * static_cast<float>(Whole(5)));
    }
  }
  static void Win() {
    if (!Director::IsPlaying) GameRun::FightOn();
  }
  static void Lose() {
    if (!Director::IsPlaying && GameRun::heroine() && GameRun::heroine()->curHp() > 0) GameRun::StrikeHeroine();
  }
  void GiveUp() {
    run.Press(eKeyKind::Pause);
    // The button can't be had at every moment. Then the pause is undone, and the test's loop tries
    // again after its next act.
    if (!Tap("GameStoryPausePopup", "OnClick_GiveupBtn")) return Resume();
    Seconds(0.7f);
    Tap("MessagePopup", "OnClickYes");
  }
  bool ComesToLobby() {
    for (const float until = time + 150; time < until; Frame()) {
      GameRun::SkipStory();
      if (!Tap("GameRewardPopup", "OnClick_ConfirmBtn")) Tap("GameResultPanel", "OnClick_Exit");
      if (!Tap("UserRankUpPopup", "OnClick_NextBtn")) Tap("BattleResultPopup", "OnClick_Confirm");
      if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby && !run.world() &&
          !run.ScreenIsOpen("BattleResultPopup"))
        return true;
    }
    return false;
  }

  std::mt19937 random;
  GameRun run;
  std::string done;
  float length = 0.02f, time = 0;
};

TEST_P(RandomStage, LeadsBackToTheLobby) {
  for (int round = Asked("ROUNDS", 1); round > 0; --round) {
    const int heroine = 1 + Whole(13), end = Whole(3);
    done = "heroine " + std::to_string(heroine) + ", end " + std::to_string(end) + ": ";
    run.StartStage(GetParam(), heroine);
    // Up to 29 seconds of free play. The 500 bound a stage that doesn't end; the loop is then left
    // and the check for the lobby decides.
    const float until = time + static_cast<float>(Whole(30)), atMost = time + 500;
    while (run.world() && !run.world()->IsEndGame && time < atMost) {
      Act();
      if (time < until) continue;
      if (end == 0) Win();
      if (end == 1) Lose();
      if (end == 2) GiveUp();
    }
    // Act leaves the stick as it last tilted it, so it is let go here.
    run.Stick(0, 0);
    ASSERT_TRUE(ComesToLobby()) << done;
    EXPECT_FALSE(FSaveData::Instance().IsContinueStage()) << done;
    EXPECT_FALSE(Director::IsPlaying) << done;
    EXPECT_EQ(Clock::Scale(), 1) << done;
  }
}
INSTANTIATE_TEST_SUITE_P(All, RandomStage,
                         testing::Values(1, 4, 5, 6, 7, 8, 10, 103, 110, 201, 60021, 60031, 70002, 80001),
                         testing::PrintToStringParamName());

}  // namespace
