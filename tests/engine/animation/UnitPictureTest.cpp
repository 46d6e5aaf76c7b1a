/*
 * Takes pictures of units for people to look at, and checks that units nobody sees still move. The
 * fixture builds a lit floor with a camera; Place copies a unit into it, LookFrom aims, and Shoot
 * draws one frame and keeps it. The picture test shows front, back and face, then sheets of states
 * frozen halfway. The last test builds its own small engine and measures how far a box on the hand
 * travels during an attack.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Pictures of the units in content/, for people to look at.
class UnitPictureTest : public testing::Test {
 protected:
  UnitPictureTest() : engine(OffscreenWindow()) {
    camera = NewObject("camera")->Attach<SceneCamera>();
    camera->isMain = true;
    auto* sun = NewObject("sun")->Attach<SceneLight>();
    sun->object().SetRotation(Euler({48, 28, 0}));
    NewObject("sky")->Attach<Surroundings>();
    floor.AddPlate({}, {60, 60});
    auto* part = NewObject("floor")->Attach<ModelPart>();
    part->mesh = &floor;
    ground.Set("_Color", Colour{0.62f, 0.6f, 0.66f, 1});
    part->materials = {&ground};
    package = AssetPackage::Open(PackageFolder() + "/unit");
    items = AssetPackage::Open(PackageFolder() + "/item");
  }
  ~UnitPictureTest() override { RemoveNow(&camera->object()); }

  // Null when the package has no such unit. Veyra_G also gets her sword in the right hand, and a
  // body is made kinematic so that the unit stays where it is put.
  SceneObject* Place(const std::string& name, Vec3 position, float turn) {
    auto* made = package->Find<ObjectTemplate>(name + ".prefab");
    if (!made) return nullptr;
    SceneObject* unit = Copy(*made->root(), position, Euler({0, turn, 0}));
    if (auto* sword = items->Find<ObjectTemplate>("Veyra_01_R.prefab"); sword && name == "Veyra_G")
      Copy(*sword->root())->HangUnder(unit->FindBelow("Bip001 R Hand"), false);
    if (auto* body = unit->Own<Body>()) body->kinematic = true;
    return unit;
  }
  void LookFrom(Vec3 eye, Vec3 at, float fieldOfView) {
    camera->object().SetPosition(eye);
    camera->object().SetRotation(LookRotation(at - eye));
    camera->fieldOfView = fieldOfView;
  }
  void Shoot(const std::string& name) {
    // So short a frame draws the scene without visibly moving the poses on.
    engine.Frame(0.0001f);
    KeepPicture(Screen::Read(), name);
  }

  // Floor and ground are declared before the engine and so destroyed after it, since the floor's
  // part points at both.
  Mesh floor;
  Material ground{"Level/Lit"};
  Engine engine;
  SceneCamera* camera;
  AssetPackage *package, *items;
};

// UNIT=Hound shows all states of that unit at their middle, UNIT=all those of every unit; otherwise one unit's portrait
// has to do.
TEST_F(UnitPictureTest, EachStateAtItsMiddle) {
  const char* asked = std::getenv("UNIT");
  const std::string only = asked ? asked : "Veyra_G";
  for (std::string name :
       {"Veyra_G", "Hound", "HoundEmber", "Wanderer", "Patrol", "Shade", "Tyrant", "Colossus", "Bear"}) {
    if (only != "all" && name != only) continue;
    SceneObject* portrait = Place(name, {-0.75f, 0, 0}, 200);
    ASSERT_TRUE(portrait) << name;
    SceneObject* back = Place(name, {0.75f, 0, 0}, 20);
    LookFrom({0, 1.25f, -3.6f}, {0, 0.9f, 0}, 32);
    Shoot("unit_" + name);
    LookFrom({-0.75f, 1.5f, -1.3f}, {-0.72f, 1.38f, 0}, 28);
    Shoot("unit_" + name + "_face");
    RemoveNow(back);

    // Without UNIT the test ends after the first portrait, that of Veyra_G.
    if (!asked) return;

    auto* states = portrait->Below<StatePlayer>()->states.get();
    RemoveNow(portrait);
    const auto& all = states->layers[0];
    constexpr std::size_t kSheet = 10;
    // Ten states to a sheet: 23 would make sheets of 10, 10 and 3, numbered from 1.
    for (std::size_t first = 0; first < all.size(); first += kSheet) {
      std::vector<SceneObject*> row;
      for (std::size_t i = first; i < std::min(first + kSheet, all.size()); ++i) {
        std::size_t place = i - first;
        auto column = static_cast<float>(place % 5), line = static_cast<float>(place / 5);
        SceneObject* unit = Place(name, {column * 1.6f - 3.3f + line * 0.4f, 0, line * -2.4f}, 145);
        auto* player = unit->Below<StatePlayer>();
        player->Play(all[i].name, 0, 0.5f);
        player->speed = 0;
        row.push_back(unit);
      }
      LookFrom({0, 4.2f, -9.5f}, {0, 0.4f, -1.1f}, 30);
      Shoot("unit_" + name + "_states" + std::to_string(first / kSheet + 1));
      // Cleared before the next sheet, or the old units would stand in its picture.
      for (SceneObject* unit : row) RemoveNow(unit);
    }
  }
}

// Hit boxes hang on bones, and actions wait for the end of their state.
TEST(UnseenUnits, GoOnWithWhatTheyDo) {
  EngineSettings small = OffscreenWindow();
  small.width = 64;
  small.height = 36;
  Engine engine(small);
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  auto* package = AssetPackage::Open(PackageFolder() + "/unit");
  ASSERT_TRUE(package);
  const SceneObject& hound = *package->Find<ObjectTemplate>("Hound.prefab")->root();
  struct Unseen {
    StatePlayer* player;
    BoxShape* paw;
  };
  std::vector<Unseen> units;
  for (float z : {-5.0f, 5.0f, 5000.0f}) {  // behind the camera, switched off before it, too far away
    SceneObject* unit = Copy(const_cast<SceneObject&>(hound), {0, 0, z}, {});
    if (z == 5)
      for (ModelPart* part : unit->BelowAll<ModelPart>()) part->SwitchOn(false);
    unit->Own<Body>()->kinematic = true;
    // The box hangs on the hand bone, so its bounds show whether the bones are still animated.
    units.push_back({unit->Below<StatePlayer>(), unit->FindBelow("Bip001 R Hand")->Attach<BoxShape>()});
  }
  engine.Frame(0.1f);
  for (const Unseen& unit : units) {
    const Vec3 before = unit.paw->bounds().Centre();
    unit.player->Play("Attack01");
    float furthest = 0;
    for (int i = 0; i < 13; ++i) {
      engine.Frame(0.1f);
      // The largest distance counts, because the hand may be back near its start when the attack
      // ends.
      furthest = std::max(furthest, Distance(unit.paw->bounds().Centre(), before));
    }
    EXPECT_GT(furthest, 0.1f);
    // 13 frames of 0.1 are 1.3 seconds; by then the attack must have run to its end although
    // nothing of it was seen.
    EXPECT_GE(unit.player->Current().time, 0.99f);
  }
}

}  // namespace
