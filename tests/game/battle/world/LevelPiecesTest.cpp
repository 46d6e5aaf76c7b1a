/*
 * Builds single pieces of a level and checks what each does by itself. A piece comes from a short
 * JSON text through Make, or is put together by hand as the paths are; Heroine adds a tagged body
 * that is moved about by setting its position. Seconds then drives the engine in steps of 0.02,
 * because triggers, fades and motion show nothing until frames have passed.
 */
#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/audio/SoundSource.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Engine.h"
#include "game/app/Layers.h"
#include "game/battle/world/PathMgr.h"

namespace {

// What a level may be built of, each alone.
struct LevelPiecesTest : testing::Test {
  Engine engine;

  // The object read from the text is only a pattern: the piece under test is a copy, and the
  // pattern is removed at once so that it can't take part as a second piece.
  static SceneObject* Make(std::string_view text) {
    std::string error;
    SceneObject* made = ObjectTemplate::Read(text, "Piece", nullptr, error);
    EXPECT_TRUE(made) << error;
    SceneObject* piece = Copy(*made);
    RemoveNow(made);
    return piece;
  }
  static SceneObject* Heroine(Vec3 at) {
    SceneObject* heroine = NewObject("Heroine");
    heroine->tag = "Player";
    heroine->layer = +eLayer::Player;
    heroine->SetPosition(at);
    heroine->Attach<Body>()->kinematic = true;
    heroine->Attach<CapsuleShape>();
    return heroine;
  }
  void Seconds(float seconds) {
    // Stops at 0.01, half a step, so that a rounding remainder doesn't add a frame: 0.1 gives five
    // frames, 0.5 gives 25.
    for (; seconds > 0.01f; seconds -= 0.02f) engine.Frame(0.02f);
  }
};

TEST_F(LevelPiecesTest, TheNearestWayIsTakenFromItsNearestPoint) {
  auto* ways = NewObject("Ways")->Attach<PathMgr>();
  for (const float side : {-4.f, 4.f}) {
    auto* way = NewObject("Way")->Attach<PathGroup>();
    ways->EDAddPath(way);
    for (int i = 0; i < 3; ++i) {
      way->EDCreatePoint();
      way->ListPoint.back()->object().SetPosition({side, 0, 5.f * static_cast<float>(i)});
    }
  }
  const auto* taken = ways->GetPathPointListOrNull({3, 0, 6});
  ASSERT_TRUE(taken);
  // The way at x 4 is one unit off to the side, the other seven. Of its points, z 5 is nearest to
  // z 6, so the list starts there and leaves out the point at z 0.
  EXPECT_EQ(*taken, (std::vector<Vec3>{{4, 0, 5}, {4, 0, 10}}));
  EXPECT_EQ(ways->GetPathPointListOrNull({0, 0, 0})->front().x, -4) << "equally far: the first one";
  EXPECT_FALSE(ways->GetPathPointListOrNull({0, 0, 2e5f}));
  ways->EDDeletePath(0);
  EXPECT_EQ(ways->GetPathPointListOrNull({0, 0, 0})->front().x, 4);
}

TEST_F(LevelPiecesTest, BlocksPassByWithoutAnEnd) {
  const SceneObject* row = Make(R"({"components": [{"class": "LoopBlock", "blocks": ["A", "B"]}],
                                    "children": [{"name": "A"}, {"name": "B", "position": [0, -10, 0]}]})");
  const SceneObject &first = *row->Child("A"), &second = *row->Child("B");
  Seconds(1.4f);
  EXPECT_NEAR(first.World().position.y, 14, 0.5f);
  Seconds(0.2f);
  // At about ten a second, A would stand near 16 and B near 6; A has been set back by the length
  // of both blocks, 20, to near -4.
  EXPECT_NEAR(first.World().position.y, second.World().position.y - 10, 0.5f) << "it comes again behind the last one";
}

TEST_F(LevelPiecesTest, ASoundFadesWhenSheLeavesItsPlace) {
  const SceneObject* place =
      Make(R"({"layer": 12, "components": [{"class": "BoxShape", "trigger": true, "size": [4, 4, 4]},
                                                     {"class": "EnvSndTrigger"}]})");
  SceneObject* heroine = Heroine({9, 0, 0});
  Seconds(0.5f);
  const auto* sound = place->Own<SoundSource>();
  heroine->SetPosition({});
  Seconds(0.5f);
  const float loud = sound->volume;
  EXPECT_GT(loud, 0);
  heroine->SetPosition({9, 0, 0});
  Seconds(0.5f);
  EXPECT_LT(sound->volume, loud);
  Seconds(2);
  EXPECT_EQ(sound->volume, 0);
}

TEST_F(LevelPiecesTest, ThePlaceChangesWhenSheComesForTheFirstTime) {
  const SceneObject* place =
      Make(R"({"layer": 12, "components": [{"class": "BoxShape", "trigger": true, "size": [4, 4, 4]},
                                                     {"class": "EnvironmentOnTrigger", "Effects": ["Lamps"], "On": true}],
                                      "children": [{"name": "Lamps"}]})");
  SceneObject* lamps = place->Child("Lamps");
  SceneObject* heroine = Heroine({9, 0, 0});
  Seconds(0.5f);
  EXPECT_FALSE(lamps->Live());
  heroine->SetPosition({});
  Seconds(0.5f);
  EXPECT_TRUE(lamps->Live());
  // Switched off by hand, so that a second firing would show: the lamps would be live again at the
  // end.
  lamps->SwitchOn(false);
  heroine->SetPosition({9, 0, 0});
  Seconds(0.1f);
  heroine->SetPosition({});
  Seconds(0.5f);
  EXPECT_FALSE(lamps->Live()) << "only once";
}

}  // namespace
