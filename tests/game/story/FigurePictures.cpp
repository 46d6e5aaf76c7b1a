#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Body.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// Pictures of a figure before nothing, as favour scenes show them: a name, who, a pose, a face, a frame and a turn.
//   FIGURES="rina Rina Idle02 FaceIdle 0 -12, rina_smile Rina Hi01 FaceSmile 12 -12" ./tests
//   --gtest_filter=FigurePictures.*
// WIDE=1 leaves room for wide hair, TALL=1 for hair that stands high.
TEST(FigurePictures, ForFavourScenes) {
  const char* asked = std::getenv("FIGURES");
  if (!asked) GTEST_SKIP() << "pictures are taken with FIGURES=\"rina Rina Idle02 FaceIdle 0 0\"";
  Engine engine(OffscreenWindow());
  auto* units = AssetPackage::Open(PackageFolder() + "/unit");
  OffscreenTarget target(std::getenv("WIDE") ? 760 : 560, 760);
  auto* camera = NewObject("Camera")->Attach<SceneCamera>();
  camera->orthographic = true;
  camera->size = 0.44f;
  camera->clear = SceneCamera::Clear::Colour;
  camera->background = {0, 0, 0, 0};
  camera->target = &target;
  camera->object().SetPosition({0, std::getenv("TALL") ? 1.33f : 1.23f, -6});
  auto* sun = NewObject("Sun")->Attach<SceneLight>();
  sun->colour = {1, 0.94f, 0.87f, 1};
  sun->object().SetRotation(Euler({24, -28, 0}));
  NewObject("Sky")->Attach<Surroundings>();

  std::istringstream list(asked);
  for (std::string line; std::getline(list, line, ',');) {
    std::istringstream words(line);
    std::string name, who, pose, face;
    float frame = 0, turn = 0;
    words >> name >> who >> pose >> face >> frame >> turn;
    auto* figure = units->Find<ObjectTemplate>(who + "_F.prefab");
    ASSERT_TRUE(figure) << who;
    SceneObject* unit = Copy(*figure->root(), {}, Euler({0, 180 + turn, 0}));
    unit->Own<Body>()->kinematic = true;
    const std::vector<StatePlayer*> players = unit->BelowAll<StatePlayer>(true);
    players[0]->Play(pose, 0, frame / 30 / players[0]->states->Find(pose)->clip->length());
    players[1]->states = units->Find<StateSet>("Face.controller");
    players[1]->Play(face);
    players[1]->SetWeight(1, 0);
    for (StatePlayer* player : players) player->speed = 0;
    engine.Frame(0.001f);
    engine.Frame(0.001f);
    Picture picture = target.Read();
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4)  // its colours carry their alpha
      for (std::size_t part = 0; part < 3 && picture.pixels[i + 3]; ++part)
        picture.pixels[i + part] =
            static_cast<std::uint8_t>(std::min(255, picture.pixels[i + part] * 255 / picture.pixels[i + 3]));
    KeepPicture(picture, name);
    RemoveNow(unit);
  }
  RemoveNow(&camera->object());
}
