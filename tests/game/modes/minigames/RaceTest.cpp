/*
 * Plays the bike race in a simulated run and checks coins, crashes, ramps, lanes, pausing, rewards
 * and the way back to the lobby. RaceRun starts the stage and can steer by itself: Free and Worth
 * judge a lane by what VisitAhead finds on the track, and Ride presses keys towards the best one.
 * Other tests call ClearTrack and put their own things on the empty road. Begins has to succeed
 * before anything is measured, as the rider stands still until then. The last two tests take
 * pictures and are skipped unless GALLERY is set.
 */
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/PushButton.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/modes/minigames/RaceGameManager.h"
#include "game/modes/minigames/RaceRider.h"
#include "game/modes/minigames/UIBikeModeResultPopup.h"
#include "game/modes/minigames/UIBikeRaceModePanel.h"
#include "game/modes/minigames/WorldBike.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

constexpr int kRace = 20001;

// A race, and somebody who can ride.
struct RaceRun : GameRun {
  explicit RaceRun(std::uint64_t seed = 1, bool seen = false) : GameRun(seed, seen) { StartStage(kRace); }

  // The cast is unchecked, so Race() and what builds on it may be used only while the race is the
  // current world, not after the exit to the lobby.
  static WorldBike& Race() { return *static_cast<WorldBike*>(World::Current()); }
  static RaceRider& Rider() { return *Race().kRider; }
  static UIBikeRaceModePanel& Hud() { return *Race().mUIRacePlay; }
  bool Begins() {
    return WaitFor([] { return Rider().kSpeed > 0; });
  }

  // The lane that she is in or on her way to, and how far it is free of walls.
  static int Lane() { return static_cast<int>(std::lround(Rider().object().World().position.x / 6)); }
  // Gives the distance to the first wall in the lane, or 400 if there is none. If a ramp comes
  // first, walls up to 70 beyond it don't count: with a ramp at 60 and walls at 96 and 112, the
  // search starts anew at 130 and the lane is free.
  static float Free(int lane) {
    auto nearest = [lane](float beyond, auto is) {
      float found = 400;
      VisitAhead([&](const SceneObject& thing, Vec3 place, float ahead) {
        // Things are not visited in order of distance, so the smallest one is kept. Lanes are 6
        // apart, and less than 3 from the middle belongs to the lane.
        if (ahead > beyond && is(thing) && std::abs(place.x - static_cast<float>(lane) * 6) < 3)
          found = std::min(found, ahead);
      });
      return found;
    };
    auto isWall = [](const SceneObject& thing) { return thing.tag == "Wall"; };
    const float ramp =
        nearest(0, [](const SceneObject& thing) { return thing.name.find("jump") != std::string::npos; });
    const float wall = nearest(0, isWall);
    return ramp < wall ? nearest(ramp + 70, isWall) : wall;  // she flies over what stands behind it
  }
  // Counts what is worth taking within the next 60 metres: 1 for a coin, 8 for a booster or a
  // ramp.
  static float Worth(int lane) {
    float worth = 0;
    VisitAhead([&](const SceneObject& thing, Vec3 place, float ahead) {
      if (std::abs(place.x - static_cast<float>(lane) * 6) > 3 || ahead > 60) return;
      if (thing.name.find("coin") != std::string::npos) worth += 1;
      if (thing.name.find("booster") != std::string::npos || thing.name.find("jump") != std::string::npos) worth += 8;
    });
    return worth;
  }
  template <class F>
  static void VisitAhead(F visit) {
    const float z = Rider().object().World().position.z;
    for (const Ref<SceneObject>& piece : Race().mRaceMgr->levels) {
      // A piece counts by its origin, in front of her or behind, because one whose origin she has
      // passed may still hold things that lie ahead.
      if (!piece || !piece->Live() || std::abs(piece->World().position.z - z) > 420) continue;
      piece->VisitBranch([&](SceneObject& thing) {
        const Vec3 place = thing.World().position;
        // What is less than 2 ahead can no longer be avoided or chosen, so it is left out.
        if (thing.Live() && place.z > z + 2) visit(thing, place, place.z - z);
        return thing.Live();
      });
    }
  }
  // Nothing lies on the road any more, and she rides at her usual speed.
  void ClearTrack() {
    for (const Ref<SceneObject>& piece : Race().mRaceMgr->levels) piece->SwitchOn(false);
    // With the list empty, VisitAhead finds nothing either. Things that a test adds later are not
    // in it, so Ride would not see them.
    Race().mRaceMgr->levels.clear();
    Seconds(2.2f);
  }
  // Steers by keys until the race is over.
  void Ride(float atMost = 150) {
    // The condition does the steering as a side effect: each time it is asked it may press one
    // key, and it is true only when the race is over.
    WaitFor(
        [this] {
          if (Race().IsEndGame) return true;
          // How much free road she needs grows with her speed: at 60 it is 64 metres.
          const float need = Rider().kSpeed * 0.9f + 10;
          int best = Lane();
          float most = -1e6f;
          for (int lane = -1; lane <= 1; ++lane) {
            // Free road counts tenfold but no further than needed, so walls come before coins. At
            // speed 60 a clear lane gets 640 and one with a wall at 50 gets 500, which a booster's
            // 8 can't make up. Among lanes that are clear enough, the worth decides, less 1 for
            // each lane she has to cross.
            const float value =
                std::min(Free(lane), need) * 10 + Worth(lane) - static_cast<float>(std::abs(lane - Lane()));
            if (value > most) most = value, best = lane;
          }
          // One press moves her one lane, so from -1 to 1 she first goes to 0 and is judged anew
          // on the way.
          if (best != Lane()) Press(best < Lane() ? eKeyKind::Left : eKeyKind::Right, 0.04f);
          return false;
        },
        atMost);
  }
};

std::int64_t Owned(eGOODSTYPE type) {
  return OfflineAccount::Goods(type);
}

TEST(Race, AVictoryPaysWhatItsResultShowsAndOnlyOnce) {
  RaceRun run;
  // Taken before the race, because the account may own something already and only the difference
  // is the reward.
  const std::int64_t gold = Owned(eGOODSTYPE::GOLD), cash = Owned(eGOODSTYPE::CASH);
  const std::size_t heroines = run.account.info().CharList().size();
  ASSERT_TRUE(run.Begins());
  run.Ride();
  const int coins = run.Hud().CurCoins(), hearts = run.Hud().CurHp();
  EXPECT_GT(coins, 40);
  ASSERT_GT(hearts, 0);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("BikeModeResultPopup"); }));
  // The result is read only after it has had time to show everything.
  run.Seconds(7);
  auto* result = GameUIManager::Instance()->GetUI<UIBikeModeResultPopup>("BikeModeResultPopup");
  // Each coin pays once for every heart left: 50 coins and 3 hearts make 150 gold.
  EXPECT_EQ(result->kGoldLabel->text, FLocalizeString::Filled("x{0:N0}", {coins * hearts}));
  EXPECT_TRUE(result->kGetCashObj->Live());
  EXPECT_EQ(result->kRecordLabel->text, "New Record!");
  EXPECT_TRUE(result->kRecordLabel->object().Live());
  EXPECT_EQ(Owned(eGOODSTYPE::GOLD), gold + coins * hearts);
  EXPECT_EQ(Owned(eGOODSTYPE::CASH), cash + Tables::Config().SpecialModeRewardCash);
  EXPECT_EQ(run.account.info().CharList().size(), heroines);

  EXPECT_EQ(run.Tap("BikeModeResultPopup", "OnClick_ExitBtn"), "");
  EXPECT_TRUE(run.WaitFor([] { return !World::Current(); }));
  // Leaving the result must not pay a second time.
  EXPECT_EQ(Owned(eGOODSTYPE::GOLD), gold + coins * hearts);
  EXPECT_NE(run.account.info().UserData().NextPlaySpecialModeTableID, kRace) << "the other game comes next";
}

TEST(Race, ThreeCrashesLoseItAndItCanBeTriedAgain) {
  RaceRun run;
  const std::int64_t gold = Owned(eGOODSTYPE::GOLD);
  // A lost race must leave this time as it was, or the mode would count as played and could not be
  // tried again.
  const DateTime opens = run.account.info().UserData().LastPlaySpecialModeTime;
  ASSERT_TRUE(run.Begins());
  int hearts = run.Hud().CurHp();
  EXPECT_EQ(hearts, 3);
  // Nobody steers here, so she runs into walls. The watch notices a crash when the hearts differ
  // from the last number seen, and the speed must then have dropped below 21.
  run.watch = [&] {  // each one costs the speed, and some time passes before the next can hurt
    if (!run.Race().mUIRacePlay || run.Hud().CurHp() == hearts) return;
    hearts = run.Hud().CurHp();
    EXPECT_LT(run.Rider().kSpeed, 21);
  };
  ASSERT_TRUE(run.WaitFor([&] { return run.Race().IsEndGame; }, 120));
  // The watch refers to the HUD and to local variables, so it is taken away once the race is over.
  run.watch = {};
  EXPECT_EQ(run.Hud().CurHp(), 0);
  // The result comes between two and four seconds after the end, not at once.
  run.Seconds(2);
  EXPECT_FALSE(run.ScreenIsOpen("BikeModeResultPopup"));
  run.Seconds(2);
  ASSERT_TRUE(run.ScreenIsOpen("BikeModeResultPopup"));
  auto* result = GameUIManager::Instance()->GetUI<UIBikeModeResultPopup>("BikeModeResultPopup");
  EXPECT_TRUE(result->kFailed->Live());
  // The goal lies at 4500. The position is cut to whole metres first: at 1200.7 she is 3300 short.
  const int missing = 4500 - static_cast<int>(run.Rider().object().World().position.z);
  EXPECT_EQ(result->kMissingLabel->text, FLocalizeString::Filled("{0:N0} m short of the goal", {missing}));
  run.Seconds(2);
  // Presses the gamepad's button and then lets it go, which must be enough to leave the result.
  for (const bool down : {true, false}) {
    Input::InjectKey(Key::kPadB, down);
    run.Seconds(0.1f);
  }
  EXPECT_TRUE(run.WaitFor([] { return !World::Current(); }));
  EXPECT_EQ(Owned(eGOODSTYPE::GOLD), gold);
  EXPECT_EQ(run.account.info().UserData().LastPlaySpecialModeTime, opens);
}

TEST(Race, AVictoryThatTheServerRefusesStillLeadsToTheLobby) {
  RaceRun run;
  const std::int64_t gold = Owned(eGOODSTYPE::GOLD);
  ASSERT_TRUE(run.Begins());
  run.account.info().SeleteCharUID = -5;  // nobody of hers
  // Declares the victory directly, without riding. The reward is then asked for with a character
  // that doesn't exist and is refused, so no gold may arrive.
  run.Race().OnRaceSuccess();
  EXPECT_TRUE(run.WaitFor([] { return !World::Current(); }));
  EXPECT_EQ(Owned(eGOODSTYPE::GOLD), gold);
}

TEST(Race, ARampLiftsHerOverWallsAndLetsHerDownAtHerOwnSpeed) {
  RaceRun run;
  ASSERT_TRUE(run.Begins());
  run.ClearTrack();
  // Read after ClearTrack, because she rides on during its 2.2 seconds and the things are placed
  // relative to where she is now.
  const float z = run.Rider().object().World().position.z, speed = run.Rider().kSpeed;
  auto put = [&](const char* thing, float ahead) {
    ResourceMgr::Instance()
        .Instantiate("background", std::string("BackGround/Race/") + thing + ".prefab")
        ->SetPosition({0, 0, z + ahead});
  };
  put("RaceRamp", 60);
  put("race_barricade", 96);
  put("race_barricade", 112);
  float height = 0, most = 0;
  // Keeps the highest values on the way, since after four seconds she is down again and the peak
  // would be missed.
  run.watch = [&] {
    height = std::max(height, run.Rider().object().World().position.y);
    most = std::max(most, run.Rider().kSpeed);
  };
  run.Seconds(4);
  run.watch = {};
  EXPECT_GT(height, 2.4f);
  // The ramp brings her to full speed exactly and not beyond it.
  EXPECT_EQ(most, run.Rider().kMaxSpeed);
  EXPECT_EQ(run.Hud().CurHp(), 3);
  // Afterwards she must be near the speed she had before the ramp, not stay at the maximum.
  EXPECT_NEAR(run.Rider().kSpeed, speed, 12);
  EXPECT_LT(run.Rider().object().World().position.y, 0.1f);
}

// A step of the rider is four metres long then.
TEST(Race, AtFullSpeedEveryCoinIsTakenWhateverTheFrameRate) {
  // The long frame tests whether coins are skipped between two positions, the short one whether
  // small steps lose any.
  for (const float frame : {1 / 30.0f, 1 / 144.0f}) {
    for (const bool magnet : {false, true}) {
      RaceRun run;
      ASSERT_TRUE(run.Begins());
      run.ClearTrack();
      const int coins = 60;
      const float z = run.Rider().object().World().position.z;
      for (int i = 0; i < coins; ++i) {
        SceneObject* coin = ResourceMgr::Instance().Instantiate("background", "BackGround/Race/race_coin.prefab");
        // The remainder runs through 0, 1 and 2, which puts the coins at x = -6, 0 and 6 in turn
        // while she stays in the middle.
        const float lane = magnet ? static_cast<float>(i % 3 - 1) * 6 : 0;  // it draws those of the other lanes, too
        // The first coin is 60 ahead and the last 60 + 59 × 7.3 = 490.7.
        coin->SetPosition({lane, 0, z + 60 + 7.3f * static_cast<float>(i)});
      }
      if (magnet) run.Rider().SetMagnet();
      run.Rider().kSpeed = run.Rider().kMaxSpeed;
      // Frames are run by hand so that each has exactly the length under test: about 120 of them
      // for 1/30 and 576 for 1/144.
      for (float passed = 0; passed < 4; passed += frame) run.account.engine.Frame(frame);
      EXPECT_EQ(run.Hud().CurCoins(), coins) << "at " << 1 / frame << " frames a second" << (magnet ? ", drawn" : "");
    }
  }
}

TEST(Race, SheMovesInEveryFrame) {
  RaceRun run;
  ASSERT_TRUE(run.Begins());
  run.ClearTrack();
  constexpr float kFrame = 1 / 144.0f;
  float before = 0;
  for (int i = 0; i < 100; ++i) {
    run.account.engine.Frame(kFrame);
    const float z = run.Rider().kPlayerPos->World().position.z;
    // Her speed is worked out from the way made in one frame, so a frame without a step would give
    // 0 and one with two steps twice the speed. The first frame has no earlier position and is
    // compared with itself.
    const float speed = i > 0 ? (z - before) / kFrame : run.Rider().kSpeed;
    EXPECT_NEAR(speed, run.Rider().kSpeed, 4);
    before = z;
  }
}

TEST(Race, LanesAndPauseAnswerToKeysMouseAndButtons) {
  RaceRun run;
  ASSERT_TRUE(run.Begins());
  auto x = [&] { return run.Rider().object().World().position.x; };
  run.Press(eKeyKind::Left);
  run.Press(eKeyKind::Left);  // too soon, and there is no lane
  run.Seconds(1);
  EXPECT_FLOAT_EQ(x(), -6);
  run.Press(eKeyKind::MouseRight);
  run.Seconds(1);
  EXPECT_FLOAT_EQ(x(), 0);
  PushButton* left = AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::PadLB)->mUIBtn.get();
  // Makes the gamepad the last device used, which changes the label before any of its keys is
  // touched.
  AppMgr::Instance().CustomInput->SetLastDevice(true);
  EXPECT_EQ(left->LbKey->text, "LB") << "the button names the gamepad's key before it is pressed";
  Input::InjectKey(AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::PadLB)->GetGamePadKey(), true);
  run.Seconds(1);
  Input::InjectKey(AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::PadLB)->GetGamePadKey(), false);
  EXPECT_FLOAT_EQ(x(), -6);
  run.Press(eKeyKind::Right);
  run.Seconds(1);
  World::ShowCursor(true);  // as fingers do, which need none
  EXPECT_EQ(run.Tap("BikeRaceModePanel", "OnClick_BtnRightArrowBtn"), "");
  run.Seconds(1);
  EXPECT_FLOAT_EQ(x(), 6);

  run.Press(eKeyKind::Pause);
  ASSERT_TRUE(run.ScreenIsOpen("GamePausePopup"));
  // Both are compared exactly afterwards: while the game is paused neither she nor the clock may
  // move at all.
  const float z = run.Rider().object().World().position.z, time = run.Race().GameTime;
  run.Seconds(2);
  EXPECT_EQ(run.Rider().object().World().position.z, z);
  EXPECT_EQ(run.Race().GameTime, time);
  run.Press(eKeyKind::Pause);
  run.Seconds(0.5f);
  EXPECT_FALSE(run.ScreenIsOpen("GamePausePopup"));
  EXPECT_GT(run.Rider().object().World().position.z, z);
  run.account.engine.SetFocus(false);
  run.Seconds(0.5f);
  EXPECT_TRUE(run.ScreenIsOpen("GamePausePopup")) << "the player looks at something else";
}

// For people to look at, with GALLERY=1.
TEST(RacePictures, Show) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  RaceRun run(1, true);
  run.KeepMoments("race_", "0.4 2.2 5 7");
}

TEST(RacePictures, TheGoal) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  RaceRun run(2, true);
  auto show = [&](const char* name, float seconds) {
    // The limit of 0.01 absorbs rounding: 0.8 less eight times 0.1 may leave a tiny rest, which
    // must not cost a ninth frame.
    for (; seconds > 0.01f; seconds -= 0.1f) run.account.engine.Frame(0.1f);
    KeepPicture(Screen::Read(), name);
  };
  ASSERT_TRUE(run.WaitFor([&] { return run.Rider().kSpeed > 60; }));
  // Puts her 80 metres before the goal at 4500, once she is fast enough, so the pictures show the
  // finish without a whole race.
  run.Rider().object().SetPosition({0, 0, 4'420});
  run.Rider().SetBoost();
  show("race_goal_1", 0.1f);
  show("race_goal_2", 0.8f);
  show("race_goal_3", 0.6f);
  show("race_goal_4", 3.8f);
}

}  // namespace
