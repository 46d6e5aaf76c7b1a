/*
 * Pauses a running game in the middle of a fight and checks that everything stands still and goes
 * on again. Meet brings the heroine to living enemies, Fight then presses pause, and the tests
 * work on the popup that opens. Keys, mouse and pad are injected, so a press passes through the
 * game's own input before it reaches a screen. What counts in the end is the world's IsPause, its
 * time, the clock and the cursor.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Hand.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "tests/support/GameRun.h"

namespace {

// Amid a fight of the story she presses pause.
struct StoryPauseTest : testing::Test {
  GameRun run;

  // Puts the heroine straight into the first battle area instead of walking there, then waits for
  // enemies. A failed assertion ends only this helper, not the test that called it.
  void Meet(int stage) {
    run.StartStage(stage);
    run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(0)->object().World().position, {});
    ASSERT_TRUE(run.WaitFor([this] { return run.EnemiesAlive() > 0; }));
  }
  void Fight(int stage) {
    Meet(stage);
    run.Press(eKeyKind::Pause);
    ASSERT_TRUE(run.ScreenIsOpen("GameStoryPausePopup"));
  }
  // Looks the popup up at each call, so no reference is kept from one opening to the next. It has
  // to exist by then.
  SceneObject& Popup() { return FManager::Current()->GetUI("GameStoryPausePopup")->object(); }
  void Tap(const char* operation) {
    // An empty answer means that the tap went through; otherwise the text shows up in the failure.
    EXPECT_EQ(Hand::Tap(Popup(), operation), "");
    run.Seconds(0.1f);
  }
  void PressB() {
    // The key goes down and up with time in between, so that the game sees both.
    for (const bool down : {true, false}) {
      Input::InjectKey(Key::kPad + 1, down);
      run.Seconds(0.1f);
    }
  }
  bool Shows(const char* part) { return Popup().FindBelow(part)->Live(); }
};

TEST_F(StoryPauseTest, TheFightStandsStillUntilSheResumes) {
  Fight(2);
  EXPECT_TRUE(Shows("Mission0") && Shows("Mission2") && Shows("Enemies") && Shows("Skill0"));
  EXPECT_FALSE(Popup().FindBelow("Mission0")->Child("Done")->Live()) << "the stage isn't cleared yet";
  EXPECT_FALSE(Shows("Skill1")) << "she has equipped one skill";
  EXPECT_FALSE(Shows("SkipTutorial"));
  const float time = run.world()->ProgressTime;
  run.Seconds(2);
  // The times are compared exactly: even one frame of the fight would make them differ.
  EXPECT_EQ(run.world()->ProgressTime, time);

  // Each button opens something in front of the pause. If the pause key reached the popup behind
  // as well, the fight would go on unseen.
  for (const char* tap : {"OnClick_EnemyInfoBtn", "OnClick_BuffInfoBtn", "OnClick_HelpBtn"}) {
    Tap(tap);
    run.Press(eKeyKind::Pause);  // the back key closes only what lies in front
    EXPECT_TRUE(run.ScreenIsOpen("GameStoryPausePopup")) << tap;
    EXPECT_TRUE(run.world()->IsPause) << tap;
    run.Seconds(0.5f);
  }
  Tap("OnClick_RestartBtn");
  run.Seconds(1);
  EXPECT_FALSE(run.ScreenIsOpen("GameStoryPausePopup"));
  EXPECT_GT(run.world()->ProgressTime, time);
}

// With the last blow, or as a leader comes: its scene, and the end, set time going again.
TEST_F(StoryPauseTest, WhatBeginsInTheFrameOfThePauseIsNotHiddenByIt) {
  for (const bool won : {false, true}) {
    Fight(2);
    run.world()->IsEndGame = won;
    // Sets time going while the popup is open, as a scene or the end of the fight does. The popup
    // has to notice it and close by itself, and the cursor stays only when the fight is won.
    Clock::SetScale(1);
    run.Seconds(0.1f);
    EXPECT_FALSE(run.ScreenIsOpen("GameStoryPausePopup"));
    EXPECT_EQ(AppMgr::Instance().CustomInput->IsShowCursor, won) << "for the button of the result";
    // Releases the world by hand, because the same run starts the stage once more in the second
    // round.
    run.world()->Pause(false);
  }
}

TEST_F(StoryPauseTest, WhatTellsThatTheBattleBeginsIsGoneAfterAPause) {
  run.StartStage(2);
  ASSERT_TRUE(run.WaitFor([this] { return run.ScreenIsOpen("GameStartPanel"); }));
  run.Seconds(0.3f);
  // Pauses while the opening panel still shows, so the panel is caught halfway through its time.
  run.world()->UIPlay->OnBtnPause();
  run.Seconds(0.5f);
  Tap("OnClick_RestartBtn");
  run.Seconds(2);
  EXPECT_FALSE(run.ScreenIsOpen("GameStartPanel"));
}

TEST_F(StoryPauseTest, TheKeyThatPausesAlsoResumes) {
  Fight(2);
  run.Seconds(0.5f);
  run.Press(eKeyKind::Pause);
  run.Seconds(0.5f);
  EXPECT_FALSE(run.ScreenIsOpen("GameStoryPausePopup"));
  EXPECT_FALSE(run.world()->IsPause);
}

TEST_F(StoryPauseTest, AndSoItDoesAmidACutScene) {
  Meet(2);
  // Gives her more than enough for the skill, whose cut scene is what gets paused here.
  run.heroine()->AddSp(1e4f);
  run.Press(eKeyKind::USkill);
  run.Seconds(0.5f);
  const Ref<Director> scene = Director::CurrentPlaying;
  ASSERT_TRUE(scene);
  Input::InjectMouse({});  // away from the button that skips it
  for (bool paused : {true, false, true, false}) {
    run.Press(eKeyKind::Pause);
    // The time is read after the press has taken effect. While paused it must not move at all; two
    // rounds show that resuming leaves the key working.
    const double time = Clock::GameTime();
    run.Seconds(0.2f);
    EXPECT_EQ(scene->isPause, paused);
    EXPECT_EQ(Clock::GameTime() == time, paused) << "what is in force around the scene waits, too";
  }

  run.Press(eKeyKind::Pause);
  run.Seconds(0.2f);
  // The pad's button gets the same result as the key that paused.
  PressB();
  EXPECT_FALSE(scene->isPause);
}

TEST_F(StoryPauseTest, TheGamepadsBResumesAndCallsNoSupporter) {
  run.Grow(1, 10);
  Preferences::SetInt("KeyMappingType", 1);
  Fight(2);
  run.Seconds(0.5f);
  EXPECT_EQ(run.world()->UIPlay->btnDash->SprKey->sprite, "ico_Xbox_A");
  PressB();
  run.Seconds(0.5f);
  EXPECT_EQ(Preferences::GetInt("KeyMappingType"), 1) << "the buttons show the keyboard's keys";
  EXPECT_FALSE(run.ScreenIsOpen("GameStoryPausePopup"));
  EXPECT_FALSE(run.world()->IsPause);
  // The press that resumes must not go through to the fight, where a supporter called by it would
  // have begun to cool down.
  EXPECT_EQ(run.world()->UIPlay->sprSupporterCoolTime->fill, 0);
}

TEST_F(StoryPauseTest, WhoeverGivesUpIsBackInTheLobbyWithNothingToGoOnWith) {
  Fight(2);
  Tap("OnClick_GiveupBtn");
  // Giving up asks first; only the yes leads to the lobby.
  ASSERT_TRUE(MessagePopup::IsActive);
  EXPECT_EQ(run.Tap("MessagePopup", "OnClickYes"), "");
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
  EXPECT_FALSE(FSaveData::Instance().IsContinueStage());
}

TEST_F(StoryPauseTest, AMessageAmidAFightCanBeAnswered) {
  run.StartStage(2);
  const BaseCustomInput& input = *AppMgr::Instance().CustomInput;
  ASSERT_FALSE(input.IsShowCursor);
  MessagePopup::OK("Notice", "The server doesn't answer.", {});
  EXPECT_EQ(run.Tap("MessagePopup", "OnClickOK"), "");
  run.Seconds(1);
  EXPECT_FALSE(run.ScreenIsOpen("MessagePopup"));
  // Two screens need the cursor one after the other. Closing the message must not hide it while
  // the pause behind is still open; resuming does.
  EXPECT_TRUE(input.IsShowCursor) << "for the pause, which has opened behind it";
  EXPECT_EQ(run.Tap("GameStoryPausePopup", "OnClick_RestartBtn"), "");
  run.Seconds(1);
  EXPECT_FALSE(input.IsShowCursor);
}

}  // namespace
