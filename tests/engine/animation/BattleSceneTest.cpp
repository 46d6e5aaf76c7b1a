/*
 * Puts a heroine and monsters into a street and drives them through whole engine frames. The
 * constructor opens packages and scene, adds a raised ledge and places the units; the first test
 * then moves her with Go and reads her position and her Feet, which turn touches into a standing
 * flag and a count of landings. Its legs build on one another, so their order matters. The second
 * test poses a fight, lets it run briefly and keeps the picture.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/app/Layers.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

constexpr int kPlayer = 8, kEnemy = 9;

// Knows whether its unit stands, by touches alone.
class Feet : public Component {
  CLASS(Feet, Component)
 public:
  bool stands = false;
  int landings = 0;
  void OnTouchBegin(const Touch& touch) override {
    // Touches begun while she already stands do not count, so crossing from one floor piece to the
    // next adds no landing.
    if (touch.otherObject.tag != "Floor" || stands) return;
    stands = true;
    ++landings;
  }
  void OnTouchEnd(const Touch& touch) override {
    Vec3 feet = object().World().position;
    // The end of one touch is not yet a fall, as another floor may carry her. The ray looks 0.15
    // down on layer 14, and the flag is cleared when it meets nothing there.
    if (touch.otherObject.tag == "Floor" && !Physics::Ray(feet, {0, -1, 0}, 0.15f, 1 << 14)) stands = false;
  }
};

// A heroine among monsters in the street, moved by the engine alone.
class BattleScene {
 public:
  explicit BattleScene(bool drawn) : engine(drawn ? OffscreenWindow() : EngineSettings()) {
    for (const char* name : {"unit", "effect", "item", "background"}) AssetPackage::Open(PackageFolder() + "/" + name);
    Scenes::Open("Stage_Street");
    engine.Frame(0);
    ledge = NewObject("Ledge");
    ledge->tag = "Floor";
    ledge->layer = 14;
    ledge->SetPosition({-8, -0.4f, 0});
    // Centred at -0.4 with a height of 2.2, the box tops out at 0.7 and reaches from x -10 to -6,
    // which the expected positions below rest on.
    ledge->Attach<BoxShape>()->size = {4, 2.2f, 6};
    heroine = Place("Veyra_G", {-16, 0, 0}, 90);
    feet = heroine->Attach<Feet>();
    for (int i = 0; i < 3; ++i)
      monsters.push_back(Place(i == 0   ? "Hound"
                               : i == 1 ? "Wanderer"
                                        : "Patrol",
                               {2.0f + 1.2f * static_cast<float>(i), 0, 0}, -90));
  }
  // The body runs before the members go, so the packages close while the engine still exists.
  ~BattleScene() { CloseAllPackages(); }

  static SceneObject* Place(const std::string& name, Vec3 position, float turn) {
    auto* made = dynamic_cast<ObjectTemplate*>(FindAsset(name + ".prefab"));
    return made ? Copy(*made->root(), position, Euler({0, turn, 0})) : nullptr;
  }
  Vec3 Her() const { return heroine->World().position; }
  void Play(const char* state) { heroine->Below<StatePlayer>()->BlendTo(state, 0.15f); }
  // Each step she goes on by so much.
  void Go(int steps, float stride, float rise = 0) {
    while (steps-- > 0) {
      auto* body = heroine->Own<Body>();
      if (rise > 0) heroine->SetPosition(Her() + Vec3{0, rise, 0});
      body->MoveTo(body->position() + heroine->Forward() * stride);
      engine.Frame(Clock::kStepTime);
    }
  }

  Engine engine;
  SceneObject *ledge, *heroine;
  Feet* feet;
  std::vector<SceneObject*> monsters;
};

TEST(BattleSceneTest, TheHeroineWalksJumpsFallsDashesAndIsStopped) {
  BattleScene scene(false);
  SetUpLayerTable();
  ASSERT_TRUE(scene.heroine);
  scene.Go(20, 0);
  EXPECT_TRUE(scene.feet->stands);
  scene.Go(50, 0.11f);
  EXPECT_NEAR(scene.Her().x, -10.5f, 0.2f);  // before the ledge
  scene.Go(30, 0.11f);
  EXPECT_LT(scene.Her().x, -10.2f);  // which is too high to walk up
  EXPECT_NEAR(scene.Her().y, 0, 0.01f);

  // Eight steps of 0.16 lift her by up to 1.28, enough to clear the 0.7 of the ledge before she
  // goes forward.
  scene.Go(8, 0, 0.16f);
  EXPECT_FALSE(scene.feet->stands);
  scene.Go(12, 0.11f);
  scene.Go(30, 0);
  EXPECT_TRUE(scene.feet->stands);
  EXPECT_NEAR(scene.Her().y, 0.702f, 0.005f);
  int landings = scene.feet->landings;

  scene.Go(45, 0.11f);  // over the far edge
  scene.Go(20, 0);
  EXPECT_NEAR(scene.Her().y, 0.002f, 0.005f);
  EXPECT_EQ(scene.feet->landings, landings + 1);

  while (scene.Her().x < 0.9f) scene.Go(1, 0.11f);
  Physics::SetLayersCollide(kPlayer, kEnemy, false);
  float stood = scene.monsters[0]->World().position.x;
  // The dash covers up to 7 units, past the monsters at 2, 3.2 and 4.4. With the two layers kept
  // apart she must get through without pushing the first one aside.
  scene.Go(14, 0.5f);
  EXPECT_GT(scene.Her().x, 6.5f);
  EXPECT_NEAR(scene.monsters[0]->World().position.x, stood, 0.02f);
  Physics::SetLayersCollide(kPlayer, kEnemy, true);

  // 36 units of way would lead far beyond 27.9, so something solid has to stop her, even at 0.6 a
  // step.
  scene.Go(60, 0.6f);
  EXPECT_NEAR(scene.Her().x, 28.2f - 0.3f, 0.01f);
  EXPECT_TRUE(scene.feet->stands);
}

TEST(BattleSceneTest, AFightIsDrawn) {
  BattleScene scene(true);
  ASSERT_TRUE(scene.heroine);
  SceneObject* boss = BattleScene::Place("Tyrant", {8, 0, 3}, -110);
  boss->SetLocalScale({1.6f, 1.6f, 1.6f});
  scene.heroine->SetPosition({0.4f, 0, -0.4f});
  SceneObject* sword = BattleScene::Place("Veyra_01_R", {}, 0);
  sword->HangUnder(scene.heroine->FindBelow("Bip001 R Hand"), false);
  sword->SetLocalPosition({});
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  camera->fieldOfView = 55;
  camera->object().SetPosition({-3.6f, 2.7f, -4.6f});
  camera->object().SetRotation(LookRotation(Vec3{2.6f, 0.9f, 1.4f} - camera->object().World().position));
  scene.monsters[0]->Below<StatePlayer>()->Play("Hit");
  scene.monsters[1]->Below<StatePlayer>()->Play("Run");
  scene.monsters[2]->Below<StatePlayer>()->Play("Attack01");
  scene.monsters[1]->SetPosition({4.4f, 0, -2.2f});
  scene.monsters[2]->SetPosition({4.2f, 0, 2.6f});
  boss->Below<StatePlayer>()->Play("Appear");
  scene.heroine->Below<StatePlayer>()->Play("Attack01");
  // 13 frames of 0.02 make 0.26 seconds; the burst comes in before the ninth and so has run for
  // five frames, 0.1 seconds, in the picture.
  for (int i = 0; i < 13; ++i) {
    if (i == 8) BattleScene::Place("Burst", {1.7f, 1.1f, -0.2f}, 0);
    scene.engine.Frame(0.02f);
  }
  KeepPicture(Screen::Read(), "fight");
}

}  // namespace
REGISTER_CLASS(Feet)
