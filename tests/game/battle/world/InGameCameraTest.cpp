/*
 * Moves the heroine, walls and fingers about and checks where the battle camera stands and what it
 * sees. The fixture puts her at (3, 0, 5) facing along x and then sets the default view, which
 * starts out from her place. Most tests change something, let time pass and ask Place, Yaw or
 * Sees, which read the camera as it is at that moment.
 */
#include <cmath>

#include "engine/services/Preferences.h"
#include "game/app/CustomMobileInput.h"
#include "tests/support/BattleStage.h"

namespace {

struct BattleCameraTest : BattleStage {
  BattleCameraTest() {
    player->object().SetPosition({3, 0, 5});
    player->object().SetRotation(Euler({0, 90, 0}));
    camera->SetInitialDefaultMode();
  }
  Vec3 Place() const { return camera->object().World().position; }
  float Yaw() const { return EulerAngles(camera->object().World().rotation).y; }
  // A point is in the picture if it lies ahead of the eye and between 0 and 1 both ways. Walls in
  // between don't count.
  bool Sees(Vec3 point) const {
    const Vec3 seen = camera->MainCamera()->ToViewport(point);
    return seen.z > 0 && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1;
  }
  // Calls each before the frame, so that the camera meets the change in that same frame.
  template <class F>
  void Steps(int count, F each) {
    for (int i = 0; i < count; ++i) {
      each();
      Seconds(0.02f);
    }
  }
};

TEST_F(BattleCameraTest, StaysBehindHerWhileSheRuns) {
  // Five behind her and 2.3 up, which is about 5.5 from her feet: the distance asked for again
  // after the run.
  EXPECT_NEAR(Distance(Place(), {-2, 2.3f, 5}), 0, 0.01f);
  EXPECT_NEAR(Yaw(), 90, 0.1f);
  Vec3 place{3, 0, 5};
  Steps(200, [&] { player->object().SetPosition(place += Vec3{0.1f, 0, 0.03f}); });
  EXPECT_TRUE(Sees(place + Vec3{0, 1, 0}));
  EXPECT_NEAR(Distance(Place(), place), 5.5f, 1.2f);
}

TEST_F(BattleCameraTest, ALungeTakesTheViewAlong) {
  Vec3 place{3, 0, 5};
  // Ten steps of -0.8 take her from x 3 to -5, past the eye at -2. The place adds up from one
  // lunge to the next.
  for (const Vec3 way : {Vec3{-0.8f, 0, 0.05f}, {0, 0, 0.7f}, {0.3f, 0, -0.8f}}) {  // past the eye, and aside
    Steps(10, [&] { player->object().SetPosition(place += way); });
    EXPECT_TRUE(Sees(place + Vec3{0, 1, 0}));
    EXPECT_LT(std::abs(Yaw() - 90), 40);
    Seconds(1);
  }
}

TEST_F(BattleCameraTest, ALeapKeepsWhoStandsBeforeHerInThePicture) {
  player->isGrounded = false;
  // The ground below her stays at 0 while her body is at 4, so her head is at 5.6.
  player->posOnGround = {3, 0, 5};
  player->object().SetPosition({3, 4, 5});
  Seconds(0.5f);
  EXPECT_TRUE(Sees({4.5f, 0.3f, 5}));
  EXPECT_TRUE(Sees({3, 5.6f, 5})) << "her head";
}

TEST_F(BattleCameraTest, TurnsToATargetUntilItIsInView) {
  auto* enemy = NewObject("Enemy")->Attach<ToldPlayer>();
  enemy->SetHp(10, 10);
  enemy->object().SetPosition({-6, 0, 5});  // behind the camera
  EXPECT_FALSE(Sees({-6, 1, 5}));
  camera->TurnToTarget({-6, 0, 5}, 0.5f, false);
  Seconds(1.5f);
  EXPECT_TRUE(Sees({-6, 1, 5}));
  EXPECT_TRUE(Sees({3, 1, 5}));
}

TEST_F(BattleCameraTest, WallsPullItInFrontOfThem) {
  SceneObject* wall = NewObject("Wall");
  wall->layer = 20;
  wall->SetPosition({0, 0, 5});
  wall->Attach<BoxShape>()->size = {0.2f, 10, 10};
  Seconds(0.3f);
  // The wall at 0 stands between her at 3 and the usual place at -2, so the camera has to come to
  // her side of it.
  EXPECT_GT(Place().x, 0);
  camera->SkipCollisionWall = true;
  Seconds(1);
  EXPECT_LT(Place().x, 0);
}

// The place's own walls leave it room, and aren't seen from outside. What is nearer than the ground stays.
TEST_F(BattleCameraTest, LooksPastTheWallBehindHer) {
  SceneObject* wall = NewObject("Wall");
  wall->layer = +eLayer::Wall;
  wall->SetPosition({1.5f, 0, 5});
  wall->Attach<BoxShape>()->size = {1, 10, 10};
  Seconds(0.3f);
  const SceneCamera& lens = *camera->MainCamera();
  for (const char* tag : {"Wall", "Wall_Barricade"}) {
    wall->tag = tag;
    Seconds(0.1f);
    EXPECT_LT(Place().x, 0);
    // A plain wall is cut away by moving the near plane beyond it; the barricade stays whole, and
    // the plane stays near.
    EXPECT_EQ(lens.nearPlane > 2, wall->tag == "Wall");
    // The lowest point of the near plane has to be above the floor, or the cut would take ground
    // away too.
    EXPECT_GT(lens.ViewportToWorld(0.5f, 0, lens.nearPlane).y, 0);  // no hole in the ground
  }
  SceneObject* behind = NewObject("Behind");  // a barricade
  behind->layer = +eLayer::Wall;
  behind->tag = "Wall";
  behind->SetPosition({0.2f, 0, 5});
  behind->Attach<BoxShape>()->size = {1, 10, 10};
  Seconds(0.1f);
  EXPECT_GT(lens.nearPlane, 1.5f);
  wall->tag = "Wall";
  // Freezes the view where it is. In this mode the cut is made while the game is ending, and
  // without that the plane goes back to 0.1.
  camera->SetFixedMode(Place(), EulerAngles(camera->object().World().rotation), 55, true);
  World::Instance().IsEndGame = true;  // the last blow
  Seconds(0.1f);
  EXPECT_GT(lens.nearPlane, 1.5f);
  World::Instance().IsEndGame = false;
  Seconds(0.1f);
  EXPECT_NEAR(lens.nearPlane, 0.1f, 0.001f);
}

TEST_F(BattleCameraTest, ASideViewIsRememberedForAStageThatGoesOn) {
  sSideSetting side({0, 3, -8}, {0, 1}, eAxisType::Z);
  camera->SetMode(eCameraMode::SIDE, &side, 0);
  side.Save();
  Seconds(1.5f);
  // Her place plus the side distance: (3, 0, 5) + (0, 3, -8) = (3, 3, -3).
  EXPECT_NEAR(Distance(Place(), {3, 3, -3}), 0, 0.05f);
  // A new object, so the values checked below can't come from the one that was saved.
  sSideSetting stored;
  stored.Load();
  EXPECT_EQ(Preferences::GetInt("SAVE_STAGE_CAMERA_MODE_"), 1);
  EXPECT_EQ(stored.Distance, side.Distance);
  EXPECT_EQ(stored.LockAxis, eAxisType::Z);
  sSideSetting::RemoveSaveData();
  EXPECT_FALSE(Preferences::Has("SAVE_STAGE_CAMERA_MODE_"));
}

TEST_F(BattleCameraTest, ShakesForItsTimeAndComesToRest) {
  Seconds(0.5f);
  const Quat rest = camera->object().World().rotation;
  camera->PlayShake(0.4f, 2, 2, 0.5f);
  float most = 0;
  Steps(15, [&] {
    const Vec3 ahead = camera->object().Forward();
    // Keeps the widest swing, since a single frame may catch the view just as it passes through
    // rest.
    most = std::max(most, Angle(ahead, rest * Vec3::Forward()));
  });
  EXPECT_GT(most, 0.3f);
  Seconds(1);
  EXPECT_LT(Angle(camera->object().Forward(), rest * Vec3::Forward()), 0.05f);
}

TEST_F(BattleCameraTest, FingersTurnItAndADoubleTapSwingsItBehindHer) {
  AppMgr& app = AppMgr::Instance();
  app.CustomInput = NewObject("Input")->Attach<CustomMobileInput>();
  app.CustomInput->Init(false);
  player->TakeControl(panel);
  const Vec2 middle{static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) * 0.6f};
  auto press = [&](float pause, Vec2 way = {}) {
    Input::InjectTouch(1, Finger::Phase::Began, middle);
    // Each phase of the touch gets time of its own, so that frames see the finger go down, move
    // and lift.
    Seconds(0.04f);
    if (way != Vec2()) Input::InjectTouch(1, Finger::Phase::Moved, middle + way);
    Seconds(0.04f);
    Input::InjectTouch(1, Finger::Phase::Ended, middle + way);
    Seconds(pause);
  };
  Seconds(1);
  press(1, {150, 0});
  const float turned = Yaw();
  EXPECT_GT(turned, 95);

  player->object().SetRotation(Euler({0, 200, 0}));
  // From one touch to the next it takes 0.08 s and the pause: 0.58 s here, which is no double tap,
  // and 0.18 s below, which is one.
  press(0.5f);
  press(1.2f);  // too late
  EXPECT_NEAR(Yaw(), turned, 1);
  press(0.1f);
  press(1.2f);
  EXPECT_NEAR(Yaw(), 200, 3);
}

TEST_F(BattleCameraTest, AThumbThatSteersOutOfItsCornerLeavesTheCameraToTheOther) {
  AppMgr& app = AppMgr::Instance();
  app.CustomInput = NewObject("Input")->Attach<CustomMobileInput>();
  app.CustomInput->Init(false);
  player->TakeControl(panel);
  const float width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  const auto touch = [&](int thumb, Finger::Phase phase, float x, float y) {
    // Places are given as shares of the screen, so the test holds for any size.
    Input::InjectTouch(thumb, phase, {width * x, height * y});
    Seconds(0.5f);
  };
  touch(1, Finger::Phase::Began, 0.12f, 0.2f);
  touch(2, Finger::Phase::Began, 0.5f, 0.6f);
  const float before = Yaw();
  touch(1, Finger::Phase::Moved, 0.4f, 0.2f);
  // This thumb began in the corner and went across 0.28 of the width, far more than the 0.1 by
  // which the other one turns the view below. Where a touch begins decides what it steers.
  EXPECT_NEAR(Yaw(), before, 1);
  touch(2, Finger::Phase::Moved, 0.6f, 0.6f);
  EXPECT_GT(Yaw(), before + 5);
}

}  // namespace
