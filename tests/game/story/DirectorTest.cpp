#include <gtest/gtest.h>

#include <utility>

#include "engine/animation/ShotCamera.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "game/app/BaseCustomInput.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/BattleStage.h"

namespace {

// A cut scene of two seconds in a battle.
struct DirectorTest : BattleStage {
  DirectorTest() {
    player->TakeControl(panel);
    object->SwitchOn(false);
    timeline = object->Attach<TimelinePlayer>();
    timeline->duration = 2;
    shot = NewObject("Shot", object)->Attach<ShotCamera>();
    director = object->Attach<Director>();
    director->Init(nullptr);
    director->SetCallbackOnEnd([this](bool) { return Tell("end"), true; }, true);
    director->SetCallbackOnEnd2([this] { Tell("end2"); });
    director->SetCallbackOnEnd3([this] { Tell("end3"); });
    director->SetSkipBtnCallback([this] { Tell("skip"); });
  }
  void Tell(const std::string& what) { told += told.empty() ? what : " " + what; }
  void PressSelect() {
    const int key = AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Select)->GetPCKey();
    Input::InjectKey(key, true);
    Seconds(0.04f);
    Input::InjectKey(key, false);
    Seconds(0.04f);
  }

  SceneObject* object = NewObject("Scene");
  TimelinePlayer* timeline;
  ShotCamera* shot;
  Director* director;
  std::string told;
};

TEST_F(DirectorTest, TellsItsEndOnceAndASkipLast) {
  director->SetHoldCallbackOnHoldCallback([this] { Tell("held"); });
  director->Play();
  director->Play();
  Seconds(1.9f);
  EXPECT_EQ(told, "");
  Seconds(0.2f);
  EXPECT_EQ(told, "end end2 end3 held");
  director->End();
  EXPECT_EQ(told, "end end2 end3 held");

  told = "";
  director->Play();
  director->ForceQuit(true);
  EXPECT_EQ(told, "end end2 end3 skip") << "the callback of the hold is gone";
  EXPECT_FALSE(object->Live());
}

TEST_F(DirectorTest, TheNextSceneMayBeginInTheCallbackOfTheLast) {
  director->SetCallbackOnEnd2([this] {
    EXPECT_FALSE(Director::IsPlaying);
    director->SetCallbackOnEnd2([this] { Tell("again"); });
    director->Play();
  });
  director->Play();
  director->ForceQuit(false);
  EXPECT_TRUE(Director::IsPlaying);
  Seconds(2.1f);
  EXPECT_TRUE(told.find("again") != told.npos) << told;
}

// Whoever acts by a tree decides anew as soon as the battle goes on.
struct HastyEnemies : BaseEnemyMgr {
  Ref<Director> scene;
  void ResumeAll() override {
    if (const Ref<Director> next = std::exchange(scene, {})) next->Play();
  }
};

TEST_F(DirectorTest, OneThatIsPlayedAgainAsTheBattleGoesOnEndsToo) {
  auto* enemies = NewObject("Enemies")->Attach<HastyEnemies>();
  enemies->scene = director;
  world->EnemyMgr = enemies;
  director->showUIAfterEnd = false;
  director->Play();
  director->ForceQuit(false);
  EXPECT_TRUE(Director::IsPlaying);
  Seconds(2.1f);
  EXPECT_FALSE(Director::IsPlaying || world->IsPause);
  EXPECT_EQ(told, "end end2 end3 end end2 end3");
}

TEST_F(DirectorTest, AHeldSceneEndsOnlyWhenSomebodyWaitsForIt) {
  timeline->end = TimelinePlayer::End::Hold;
  director->Play();
  EXPECT_FALSE(Director::IsPlaying);
  Seconds(4);
  EXPECT_EQ(told, "");
  director->SetHoldCallbackOnHoldCallback([this] { Tell("held"); });
  Seconds(0.1f);
  EXPECT_EQ(told, "end end2 end3 held");
  EXPECT_TRUE(object->Live()) << "its last picture stands";
  director->Play();
  EXPECT_LT(director->GetTime(), 0.1f);
}

TEST_F(DirectorTest, ASectionRepeatsUntilThePlayerGoesOn) {
  int loops = 0;
  director->loopStartTime = 0.5f;
  director->loopEndTime = 1;
  director->SetCallbackOnEndLoopOnce([&] { ++loops; });
  director->Play();
  Seconds(5);
  EXPECT_EQ(loops, 1);
  EXPECT_LE(director->GetTime(), 1.05f);
  director->LockInput(true);
  PressSelect();
  Seconds(1);
  EXPECT_LE(director->GetTime(), 1.05f);
  director->LockInput(false);
  PressSelect();
  Seconds(0.5f);
  EXPECT_GT(director->GetTime(), 1.3f);
  Seconds(0.7f);
  EXPECT_EQ(told, "end end2 end3");
}

TEST_F(DirectorTest, SelectEndsASceneThatAllowsIt) {
  director->forceQuit = true;
  director->Play();
  PressSelect();
  EXPECT_EQ(told, "end end2 end3");
}

TEST_F(DirectorTest, TimeGoesOnlyForwardAndStandsInAPause) {
  director->StartFrame = 30;
  SceneObject& canvas = NewObject("Canvas", object)->Attach<Panel>()->object();
  director->Play();
  EXPECT_EQ(director->GetTime(), 0.5f);
  director->SetTime(0.2f);
  EXPECT_EQ(director->GetTime(), 0.5f);
  director->Pause();
  Seconds(3);
  EXPECT_EQ(director->GetTime(), 0.5f);
  EXPECT_FALSE(canvas.Live());
  director->Resume();
  EXPECT_TRUE(canvas.Live());
  Seconds(1.6f);
  EXPECT_EQ(told, "end end2 end3");
}

TEST_F(DirectorTest, NarrowScreensSeeAsMuchFromLeftToRight) {
  AppMgr::Instance().FieldOfViewRatio = 1.5f;
  shot->fieldOfView = 30;
  director->Init(nullptr);
  for (int play = 0; play < 2; ++play) {
    director->holdCamPosition = true;
    director->Play();
    EXPECT_EQ(shot->fieldOfView, 45);
    shot->fieldOfView = 20;  // the scene zooms
    Seconds(0.1f);
    EXPECT_EQ(shot->fieldOfView, 30);
    director->ForceQuit(false);
    EXPECT_EQ(camera->MainCamera()->fieldOfView, 30);
  }
  AppMgr::Instance().FieldOfViewRatio = 1;
}

TEST_F(DirectorTest, ASceneWithoutATimelineEndsAtOnceAndTakesNothing) {
  auto* empty = NewObject("Empty")->Attach<Director>();
  empty->Init(player);
  empty->SetCallbackOnEnd2([this] { Tell("empty"); });
  empty->Play();
  EXPECT_EQ(told, "empty");
  EXPECT_FALSE(Director::IsPlaying || world->IsPause);
  EXPECT_EQ(player->object().local().scale, Vec3(1, 1, 1));
}

TEST_F(DirectorTest, ASceneThatIsRemovedPlaysNoLonger) {
  director->Play();
  RemoveNow(object);
  EXPECT_FALSE(Director::IsPlaying);
}

}  // namespace
