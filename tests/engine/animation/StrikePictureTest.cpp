/*
 * Lines up copies of one unit side by side, each frozen at its own frame of the same move, and
 * keeps the row as one picture. Environment variables choose unit, move, frames and viewing side;
 * without STRIKE the test is skipped. Unit, weapons and blade arc come from three packages and
 * share one column per frame, so the two loops must compute the same place and turn.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/effects/Ribbon.h"
#include "engine/physics/Body.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// A row of pictures of one move, from its first frame to its last:
//   UNIT=Veyra STRIKE="Attack01 0 4 5 6 7 8 10 14" VIEW=back build/development/tests --gtest_filter=StrikePicture.*
TEST(StrikePicture, Row) {
  const char* asked = std::getenv("STRIKE");
  if (!asked) GTEST_SKIP() << "pictures are taken with STRIKE=\"Attack01 0 4 6 8\"";
  const char* view = std::getenv("VIEW");
  const std::string from = view ? view : "front";
  const char* named = std::getenv("UNIT");
  const std::string who = named ? named : "Veyra";
  std::istringstream words(asked);
  std::string state;
  std::vector<float> frames;
  words >> state;
  for (float frame; words >> frame;) frames.push_back(frame);
  EngineSettings settings = OffscreenWindow();
  // 300 pixels for each frame plus a margin: eight frames make 2600.
  settings.width = 300 * static_cast<int>(frames.size()) + 200;
  settings.height = 380;
  // Floor and ground stand before the engine so that they outlive it, because the floor's part
  // points at both.
  Mesh floor;
  Material ground{"Level/Lit"};
  Engine engine(settings);
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  NewObject("sun")->Attach<SceneLight>()->object().SetRotation(Euler({48, 28, 0}));
  NewObject("sky")->Attach<Surroundings>();
  floor.AddPlate({}, {90, 60});
  auto* part = NewObject("floor")->Attach<ModelPart>();
  part->mesh = &floor;
  ground.Set("_Color", Colour{0.62f, 0.6f, 0.66f, 1});
  part->materials = {&ground};
  auto* units = AssetPackage::Open(PackageFolder() + "/unit");
  auto* items = AssetPackage::Open(PackageFolder() + "/item");
  auto* model = units->Find<ObjectTemplate>(who + "_G.prefab");
  const bool heroine = model;
  if (!model) model = units->Find<ObjectTemplate>(who + ".prefab");
  ASSERT_TRUE(model) << who;
  const float wide = 2.1f;
  for (std::size_t i = 0; i < frames.size(); ++i) {
    // Centres the row on 0: four frames stand at -3.15, -1.05, 1.05 and 3.15.
    float x = (static_cast<float>(i) - static_cast<float>(frames.size() - 1) / 2) * wide;
    float turn = from == "front" ? 130 : from == "side" ? 90 : from == "back" ? 20 : 180;
    SceneObject* unit = Copy(*model->root(), {x, 0, 0}, Euler({0, turn, 0}));
    for (const char* side : {"R", "L"})
      if (auto* weapon = heroine ? items->Find<ObjectTemplate>(who + "_01_" + side + ".prefab") : nullptr)
        Copy(*weapon->root())->HangUnder(unit->FindBelow(std::string("Bip001 ") + side + " Hand"), false);
    if (auto* body = unit->Own<Body>()) body->kinematic = true;
    auto* player = unit->Below<StatePlayer>();
    const Clip* clip = player->states->Find(state)->clip.get();
    // Play takes the moment as a share of the clip: frame 7 of a clip of 15 is 7 / 14, its middle.
    // Speed 0 then keeps the pose while the picture is drawn.
    player->Play(state, 0, frames[i] / static_cast<float>(clip->frames - 1));
    player->speed = 0;
  }
  auto* effects = AssetPackage::Open(PackageFolder() + "/effect");
  auto* arc = effects->Find<ObjectTemplate>("arc_" + who + "_" + state + ".prefab");
  for (std::size_t i = 0; arc && i < frames.size(); ++i) {
    float x = (static_cast<float>(i) - static_cast<float>(frames.size() - 1) / 2) * wide;
    float turn = from == "front" ? 130 : from == "side" ? 90 : from == "back" ? 20 : 180;
    auto* made = Copy(*arc->root(), {x, 0, 0}, Euler({0, turn, 0}))->Own<BladeArc>();
    const char* wind = std::getenv("WIND");
    // The arc's clock starts WIND frames into the move, 5 if unset: at frame 8 it then reads 3 /
    // 30 = 0.1 seconds, and before frame 5 it is negative.
    made->time = (frames[i] - (wind ? std::strtof(wind, nullptr) : 5)) / 30;
  }
  camera->orthographic = true;
  // Half the visible height: 2.1 / 300 units to a pixel times 190 gives 1.33, so one column of 2.1
  // units fills 300 pixels.
  camera->size = wide / 300 * static_cast<float>(settings.height) / 2;
  camera->object().SetPosition({0, 2.6f, -12});
  camera->object().SetRotation(LookRotation(Vec3{0, 0.95f, 0} - Vec3{0, 2.6f, -12}));
  engine.Frame(0.0001f);
  KeepPicture(Screen::Read(), "strike_" + who + "_" + state + "_" + from);
  RemoveNow(&camera->object());
}
