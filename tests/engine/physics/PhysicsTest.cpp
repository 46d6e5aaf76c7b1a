/*
 * Puts boxes and upright capsules into a scene, runs the physics step by step and checks where
 * bodies end, what their components are told and what queries find. Box and Unit build the scene,
 * velocities and MoveTo drive the bodies, and Steps runs engine frames of exactly one step time.
 * Feeler gathers touch and trigger events as short texts, so a test can compare their order as
 * well as their number. Moves and queries take effect at once, while touches between bodies are
 * found in the steps.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

// Layers are bit positions: a query takes a mask such as 1 << kFloor, which is 16384, while an
// object and the layer table take the plain number.
constexpr int kPlayer = 8, kEnemy = 9, kWall = 13, kFloor = 14;

// Notes what its object touches.
class Feeler : public Component {
  CLASS(Feeler, Component)
 public:
  std::vector<std::string> said;
  // Of the touch that began last; each new one overwrites it.
  Vec3 normal;
  int stays = 0;
  std::function<void(const Touch&)> atBegin;
  void OnTouchBegin(const Touch& touch) override {
    said.push_back("touch " + touch.otherObject.name);
    normal = touch.normal;
    // Comes last, since the handler may remove the very object that touch refers to.
    if (atBegin) atBegin(touch);
  }
  void OnTouchEnd(const Touch& touch) override { said.push_back("left " + touch.otherObject.name); }
  void OnTriggerBegin(const Touch& touch) override { said.push_back("in " + touch.otherObject.name); }
  // Only counted, since it comes again with each step and would drown the other events.
  void OnTriggerStay(const Touch&) override { ++stays; }
  void OnTriggerEnd(const Touch& touch) override { said.push_back("out " + touch.otherObject.name); }
};
using Said = std::vector<std::string>;

class PhysicsTest : public testing::Test {
 protected:
  // The position is the middle and the size is the full size, so a floor at y -1 with height 2 has
  // its top at 0. Without a Body it stays put.
  static BoxShape& Box(const std::string& name, Vec3 centre, Vec3 size, int layer = kFloor) {
    SceneObject* object = NewObject(name);
    object->layer = layer;
    object->SetPosition(centre);
    auto* box = object->Attach<BoxShape>();
    box->size = size;
    return *box;
  }
  // The position is at the feet: the capsule's middle lies 0.8 up, half its height of 1.6, so its
  // lowest point is the object's own position. Body::Turns keeps it from tipping over.
  static Body& Unit(const std::string& name, Vec3 feet, int layer = kPlayer) {
    SceneObject* object = NewObject(name);
    object->layer = layer;
    object->SetPosition(feet);
    auto* body = object->Attach<Body>();
    body->constraints = Body::Turns;
    auto* capsule = object->Attach<CapsuleShape>();
    capsule->radius = 0.3f;
    capsule->height = 1.6f;
    capsule->centre = {0, 0.8f, 0};
    object->Attach<Feeler>();
    return *body;
  }
  static Feeler& FeelerOf(const Component& component) { return *component.Own<Feeler>(); }
  // The action runs before its step, so that step already deals with the move it made.
  void Steps(int count, std::function<void()> each = {}) {
    while (count-- > 0) {
      if (each) each();
      engine.Frame(Clock::kStepTime);
    }
  }
  Engine engine;
};

TEST_F(PhysicsTest, AUnitFallsLandsAndRests) {
  Box("floor", {0, -1, 0}, {20, 2, 20});
  Body& unit = Unit("unit", {0, 1, 0});
  Steps(60);
  EXPECT_EQ(FeelerOf(unit).said, Said{"touch floor"});
  EXPECT_NEAR(FeelerOf(unit).normal.y, 1, 1e-4f);  // toward who lies on it
  EXPECT_LT(SquaredLength(unit.velocity), 1e-10f);
  // A body at rest keeps a small gap to the floor, about 0.002 as other tests expect.
  float height = unit.position().y;
  EXPECT_GT(height, 0);
  EXPECT_LT(height, 0.01f);
  // Rest has to be exact. The height is compared for equality after 200 more steps, so even a tiny
  // drift would fail.
  Steps(200, [&] { EXPECT_LT(SquaredLength(unit.velocity), 1e-10f); });
  EXPECT_EQ(unit.position().y, height);
  EXPECT_TRUE(Physics::Ray(unit.position(), {0, -1, 0}, 0.15f, 1 << kFloor));
}

TEST_F(PhysicsTest, ARiseAndAStrideInOneStepAddUp) {
  Box("floor", {0, -1, 0}, {20, 2, 20});
  Body& unit = Unit("unit", {0, 0, 0});
  Steps(5);
  // The rise is set on the object and the stride on the body. MoveTo starts from unit.position(),
  // which must already include the rise, or the stride would undo it: 0.002 + 0.3 gives 0.302.
  unit.object().SetPosition(unit.object().World().position + Vec3{0, 0.3f, 0});
  unit.MoveTo(unit.position() + Vec3{0, 0, 0.1f});
  EXPECT_NEAR(unit.position().y, 0.302f, 1e-3f);
  EXPECT_NEAR(unit.position().z, 0.1f, 1e-5f);
  unit.velocity = {0, 4, 0};
  Steps(1);
  EXPECT_EQ(FeelerOf(unit).said, (Said{"touch floor", "left floor"}));
  Steps(100);
  EXPECT_EQ(FeelerOf(unit).said, (Said{"touch floor", "left floor", "touch floor"}));
}

TEST_F(PhysicsTest, WalkingOverFloorBoxesNeverStopsNorFalls) {
  // Box i reaches from z 2i - 1 to 2i + 1, so the boxes meet without gaps and the floor ends at
  // 19. The walk of 150 times 0.11, which is 16.5, stays on it and crosses the seams.
  for (int i = 0; i < 10; ++i) Box("floor" + std::to_string(i), {0, -1, 2.0f * static_cast<float>(i)}, {4, 2, 2});
  Body& unit = Unit("unit", {0, 0, 0});
  Steps(3);
  float z = unit.position().z;
  for (int i = 0; i < 150; ++i) {
    Vec3 feet = unit.position();
    unit.MoveTo(feet + Vec3{0, 0, 0.11f});
    EXPECT_FALSE(Physics::Ray(feet, Vec3::Forward(), 0.11f, 1 << kFloor));  // a lunge along the floor goes on
    Steps(1);
    EXPECT_TRUE(Physics::Ray(unit.position(), {0, -1, 0}, 0.15f, 1 << kFloor));
    EXPECT_NEAR(unit.position().y, 0.002f, 1e-3f);
  }
  EXPECT_NEAR(unit.position().z, z + 16.5f, 0.01f);
}

TEST_F(PhysicsTest, HoveringUnitsStandStill) {
  Body& unit = Unit("unit", {0, 3, 0});
  for (int i = 0; i < 100; ++i) {
    // Gravity adds its share for one step to the velocity, so setting the opposite just before
    // leaves nothing to move by.
    unit.velocity = Physics::Gravity() * -Clock::kStepTime;
    Steps(1);
  }
  EXPECT_NEAR(unit.position().y, 3, 1e-4f);
}

TEST_F(PhysicsTest, AFastFallIsPushedUpAndOut) {
  Box("floor", {0, -1, 0}, {20, 2, 20});
  // The floor ends at z 10. One step of 0.02 seconds at speed 40 is 0.8 metres, which would put
  // the feet 0.7 deep, while the way out sideways is only about 0.4.
  Body& unit = Unit("unit", {0, 0.1f, 9.9f});  // beside the edge, where sideways would be shorter
  unit.velocity = {0, -40, 0};
  Steps(1);
  EXPECT_NEAR(unit.position().y, 0.002f, 1e-3f);
  EXPECT_NEAR(unit.position().z, 9.9f, 1e-3f);
  EXPECT_EQ(unit.velocity, Vec3());
}

TEST_F(PhysicsTest, WallsStopAndSlide) {
  Box("floor", {0, -1, 0}, {40, 2, 40});
  Box("wall", {0, 2, 5}, {20, 4, 1}, kWall);
  Body& runner = Unit("runner", {0, 0, 0});
  Steps(150, [&] { runner.MoveTo(runner.position() + Vec3{0.05f, 0, 0.12f}); });
  // The wall's front is at 5 - 0.5 = 4.5, and the capsule's radius keeps the middle 0.3 before it.
  // The sideways part isn't lost: 150 times 0.05 is 7.5.
  EXPECT_NEAR(runner.position().z, 4.5f - 0.3f, 0.01f);
  EXPECT_NEAR(runner.position().x, 7.5f, 0.05f);
  Body& dasher = Unit("dasher", {-5, 0, 3.9f});
  Steps(1);
  // From 3.9 this reaches 4.8 in one move, past the wall's front at 4.5. The next step has to
  // bring it back out on the side it came from.
  dasher.MoveTo(dasher.position() + Vec3{0, 0, 0.9f});  // its middle is behind the wall's middle now
  Steps(1);
  EXPECT_NEAR(dasher.position().z, 4.5f - 0.3f, 0.01f);
}

TEST_F(PhysicsTest, LayersSwitchedOffLetADashThroughAndNobodyJumpsAfterwards) {
  Box("floor", {0, -1, 0}, {40, 2, 40});
  Body& heroine = Unit("heroine", {0, 0, 0});
  Body& monster = Unit("monster", {0, 0, 2}, kEnemy);
  // Three metres of walking toward someone two metres away, so without a collision she would end
  // up beyond the monster.
  Steps(60, [&] { heroine.MoveTo(heroine.position() + Vec3{0, 0, 0.05f}); });
  EXPECT_GT(monster.position().z, heroine.position().z + 0.5f);  // she can't walk through
  float z = monster.position().z;
  Physics::SetLayersCollide(kEnemy, kPlayer, false);
  // Puts her 0.1 from the monster's middle, deep inside it. With the layers switched off, the step
  // must leave the monster exactly where it was.
  heroine.MoveTo(monster.position() + Vec3{0, 0, 0.1f});
  Steps(1);
  EXPECT_EQ(monster.position().z, z);
  // The layers are named the other way round than above; the table holds for a pair in either
  // order.
  Physics::SetLayersCollide(kPlayer, kEnemy, true);
  Vec3 before = heroine.position();
  Steps(1);
  // The overlap is undone little by little: less than 0.1 in the first step, and almost the full
  // 0.6 of two radii after 60 more.
  EXPECT_LT(Distance(heroine.position(), before), 0.1f);
  Steps(60);
  EXPECT_GT(Distance(heroine.position(), monster.position()), 0.55f);
}

TEST_F(PhysicsTest, TheHeavierOneIsNotShoved) {
  Box("floor", {0, -1, 0}, {40, 2, 40});
  Body& heavy = Unit("heavy", {0, 0, 1});
  heavy.mass = 100;
  Body& light = Unit("light", {0, 0, 0});
  // 2.5 metres of pushing against someone one metre away, who may give way by a tenth at most.
  Steps(50, [&] { light.MoveTo(light.position() + Vec3{0, 0, 0.05f}); });
  EXPECT_NEAR(heavy.position().z, 1, 0.1f);
  EXPECT_LT(light.position().z, heavy.position().z);
}

TEST_F(PhysicsTest, WhoStandsAtAWallHoldsUpTheHeaviest) {
  Box("floor", {0, -1, 0}, {40, 2, 40});
  Box("wall", {0, 2, 5}, {20, 4, 1}, kWall);
  Body& heavy = Unit("heavy", {0, 0, 2});
  heavy.mass = 100;
  Body& second = Unit("second", {0, 0, 3.3f});
  Body& first = Unit("first", {0, 0, 4.1f});
  // The heavy one pushes for 7.5 metres against two who have a wall behind them. The first stays
  // at 4.5 - 0.3 = 4.2, and the others must keep nearly two radii apart instead of being pressed
  // into each other.
  Steps(150, [&] { heavy.MoveTo(heavy.position() + Vec3{0, 0, 0.05f}); });
  EXPECT_NEAR(first.position().z, 4.2f, 0.02f);
  EXPECT_GT(first.position().z - second.position().z, 0.5f);
  EXPECT_GT(second.position().z - heavy.position().z, 0.5f);
}

TEST_F(PhysicsTest, SharpCornersHoldARunnerOnTheFloor) {
  Box("floor", {0, -1, 0}, {40, 2, 40});
  for (const float angle : {90.0f, 60.0f, 40.0f, 25.0f}) {
    const float half = angle / 2 * 3.14159f / 180;
    std::vector<BoxShape*> walls;
    for (const float side : {-1.0f, 1.0f}) {  // they meet 6 metres ahead of the runner
      // From the corner, back runs along the inner face toward the runner, and behind points out
      // of the wall.
      const Vec3 back{side * std::sin(half), 0, -std::cos(half)}, behind{side * std::cos(half), 0, std::sin(half)};
      // Half the thickness outward puts the inner face on the corner's line. The middle is 9 back
      // on a wall 20 long, so each wall reaches 1 past the corner and leaves no gap there.
      walls.push_back(&Box("wall", Vec3{0, 2, 6} + back * 9 + behind * 0.5f, {1, 4, 20}, kWall));
      walls.back()->object().SetRotation(Euler({0, -side * angle / 2, 0}));
    }
    Body& runner = Unit("runner", {0, 0, 0});
    Steps(150, [&] { runner.MoveTo(runner.position() + Vec3{0.03f, 0, 0.12f}); });
    EXPECT_NEAR(runner.position().y, 0.002f, 0.005f) << angle;
    // A circle between two walls has its middle at radius / sin(half) from the corner. For 90
    // degrees that is 0.42, so z is 5.58; for 25 degrees it is 1.39, so z is 4.61.
    EXPECT_NEAR(runner.position().z, 6 - 0.3f / std::sin(half), 0.2f) << angle;
    // The next angle builds its walls and runner in the same place, so these have to be gone by
    // then.
    for (BoxShape* wall : walls) RemoveNow(&wall->object());
    RemoveNow(&runner.object());
  }
}

TEST_F(PhysicsTest, QueriesSeeTheMomentAndNotTheLayerTable) {
  Physics::SetLayersCollide(kPlayer, kEnemy, false);
  Body& near = Unit("near", {0, 0, 3}, kEnemy);
  Body& far = Unit("far", {0, 0, 6}, kEnemy);
  // The direction is deliberately not of length 1. Distances still come in metres: the check below
  // finds 3 - 0.3 = 2.7.
  auto ahead = [](std::uint32_t mask = kAllLayers) {
    RayHit hit = Physics::Ray({0, 1, 0}, {0, 0, 5}, 100, mask);
    return hit ? hit.object().name : "";
  };
  EXPECT_EQ(ahead(), "near");
  EXPECT_NEAR(Physics::Ray({0, 1, 0}, {0, 0, 5}).distance, 2.7f, 1e-4f);
  EXPECT_EQ(ahead(1 << kPlayer), "");
  // No step runs in this test, so each query has to see moves, switches and removals by itself.
  near.object().SetPosition({5, 0, 3});
  EXPECT_EQ(ahead(), "far");
  near.object().SetPosition({0, 0, 3});
  near.Own<Shape>()->SwitchOn(false);
  EXPECT_EQ(ahead(), "far");
  near.Own<Shape>()->SwitchOn(true);
  near.object().SwitchOn(false);
  EXPECT_EQ(ahead(), "far");
  near.object().SwitchOn(true);
  EXPECT_EQ(ahead(), "near");
  // The second vector holds half sizes: the box spans z 1.5 to 6.5 and so takes in both units.
  EXPECT_EQ(Physics::InBox({0, 1, 4}, {1, 1, 2.5f}).size(), 2u);
  EXPECT_EQ(Physics::InSphere({0, 1, 3}, 0.5f), std::vector<Shape*>{near.Own<Shape>()});
  EXPECT_TRUE(Physics::Line({0, 1, 0}, {0, 1, 2.8f}));
  EXPECT_FALSE(Physics::Line({0, 1, 0}, {0, 1, 2.6f}));
  // The box starts inside the near unit, and that one counts too, unlike with a ray. The sweep
  // below gets no further than 2.2 and stops short of 2.7.
  EXPECT_EQ(Physics::SweepBoxAll({0, 1, 2.9f}, {0.2f, 0.2f, 0.2f}, {0, 0, 1}, {}, 5).size(), 2u);
  EXPECT_EQ(Physics::SweepBoxAll({0, 1, 0}, {0.2f, 0.2f, 0.2f}, {0, 0, 1}, {}, 2).size(), 0u);
  RemoveNow(&near.object());
  EXPECT_EQ(ahead(), "far");
  RemoveNow(&far);  // without its body the shape stays
  EXPECT_EQ(ahead(), "far");
}

TEST_F(PhysicsTest, ARayPassesByTheShapeItStartsIn) {
  Box("floor", {0, -1, 0}, {20, 2, 20}).object().SetRotation(Euler({0, 30, 0}));
  // The start is 0.01 below the top and so inside the box. A start exactly on the top counts as
  // outside: looking down from there hits at distance 0.
  EXPECT_FALSE(Physics::Ray({0, -0.01f, 0}, {0, -1, 0}));
  EXPECT_FALSE(Physics::Ray({0, 0, 0}, {0, 0, 1}));  // along its top
  RayHit onIt = Physics::Ray({0, 0, 0}, {0, -1, 0});
  EXPECT_TRUE(onIt);
  EXPECT_EQ(onIt.distance, 0);
  Unit("unit", {0, 1, 0});
  EXPECT_FALSE(Physics::Ray({0, 1.5f, 0}, {0, 0, 1}));
}

TEST_F(PhysicsTest, TriggersTellBothSidesAndForgetWhoGoes) {
  BoxShape& zone = Box("zone", {0, 1, 0}, {4, 2, 4}, kWall);
  zone.trigger = true;
  Feeler& area = *zone.object().Attach<Feeler>();
  Body& unit = Unit("unit", {0, 0.5f, 0});
  unit.gravityOn = false;
  Steps(3);
  EXPECT_EQ(area.said, Said{"in unit"});
  EXPECT_EQ(FeelerOf(unit).said, Said{"in zone"});
  // The first of the three steps begins the contact, and the other two count as stays.
  EXPECT_EQ(area.stays, 2);
  // Switching off and on is each noticed by the next step, whereas RemoveNow below has to report
  // the end at once, without one.
  unit.object().SwitchOn(false);
  Steps(1);
  unit.object().SwitchOn(true);
  Steps(1);
  EXPECT_EQ(area.said, (Said{"in unit", "out unit", "in unit"}));
  RemoveNow(&unit.object());
  EXPECT_EQ(area.said, (Said{"in unit", "out unit", "in unit", "out unit"}));

  // A projectile that code moves has a box below it, and hears of static walls.
  Box("wall", {9, 0, 0}, {1, 4, 4}, kWall);
  SceneObject* projectile = NewObject("projectile");
  projectile->Attach<Body>()->kinematic = true;
  // The Feeler sits beside the Body, while the trigger shape is on the child; events go to the
  // body's object.
  Feeler* hit = projectile->Attach<Feeler>();
  auto* box = NewObject("box", projectile)->Attach<BoxShape>();
  box->trigger = true;
  box->SwitchOn(false);
  projectile->SetPosition({9, 0, 0});
  Steps(2);
  EXPECT_EQ(hit->said, Said());
  // The box already overlaps the wall when it is switched on, so the event needs no movement.
  box->SwitchOn(true);
  Steps(1);
  EXPECT_EQ(hit->said, Said{"in wall"});
}

TEST_F(PhysicsTest, ATouchBeginsBetweenThoseThatStoodTogetherBefore) {
  Physics::SetLayersCollide(kPlayer, kEnemy, false);
  Body &heroine = Unit("heroine", {0, 0, 0}), &monster = Unit("monster", {0.5f, 0, 0}, kEnemy);
  heroine.gravityOn = monster.gravityOn = false;
  // Two kinematic bodies don't touch each other, even 0.5 apart with radii of 0.3 each. Once one
  // of them is no longer kinematic, the touch begins without a move.
  heroine.kinematic = monster.kinematic = true;
  Steps(2);
  Physics::SetLayersCollide(kPlayer, kEnemy, true);
  Steps(2);
  EXPECT_EQ(FeelerOf(heroine).said, Said());
  monster.kinematic = false;
  Steps(1);
  EXPECT_EQ(FeelerOf(heroine).said, Said{"touch monster"});
  Physics::SetLayersCollide(kPlayer, kEnemy, false);
  Steps(1);
  // She moves while the layers are off, and the next step must still report a new touch.
  heroine.MoveTo(monster.position());
  Physics::SetLayersCollide(kPlayer, kEnemy, true);
  Steps(1);
  EXPECT_EQ(FeelerOf(heroine).said, (Said{"touch monster", "left monster", "touch monster"}));
}

TEST_F(PhysicsTest, HandlersMayRemoveWhatTheyTouch) {
  Box("floor", {0, -1, 0}, {20, 2, 20});
  Body& one = Unit("one", {0, 0, 0});
  Body& two = Unit("two", {0.2f, 0, 0});
  auto remove = [](const Touch& touch) {
    // Both stand on the floor and touch it as well, so it has to be spared.
    if (touch.otherObject.name != "floor") RemoveNow(&touch.otherObject);
  };
  FeelerOf(one).atBegin = FeelerOf(two).atBegin = remove;
  Steps(2);
  // Whoever is told first removes the other, and the removed one must not be told anymore. If both
  // handlers ran, no body would be left.
  EXPECT_EQ(Scenes::FindAll<Body>().size(), 1u);
}

TEST_F(PhysicsTest, FrozenAxesHoldBackAllButMoves) {
  Body& unit = Unit("unit", {0, 3, 0});
  unit.constraints = Body::Turns | Body::Y;
  unit.velocity = {1, 5, 0};
  Steps(50);
  EXPECT_EQ(unit.position().y, 3);
  // 50 steps of 0.02 seconds at speed 1 make one metre. Speed 5 upward and gravity both come to
  // nothing on the frozen axis.
  EXPECT_NEAR(unit.position().x, 1, 1e-3f);
  unit.MoveTo({0, 4, 0});
  // Scaled to length 1, this is a quarter turn about y, which turns forward from z to x. Like
  // MoveTo, TurnTo ignores the frozen axes.
  unit.TurnTo({0, 2, 0, 2});  // not normalised
  EXPECT_EQ(unit.position().y, 4);
  EXPECT_NEAR(unit.object().Forward().x, 1, 1e-5f);
}

}  // namespace
// Belongs to the CLASS line in Feeler. It stands outside the unnamed namespace but can still use
// the name, as it is in the same file.
REGISTER_CLASS(Feeler)
