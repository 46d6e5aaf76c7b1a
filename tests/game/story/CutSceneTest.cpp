/*
 * Plays cut scenes inside a running game and checks that the fight comes out of them as it went
 * in. A fixture starts a stage, picks the unit that owns the scene and prepares a director; the
 * tests then play that director and step the game's time themselves. One table of scenes feeds
 * both the checks and the optional picture rows, and a further test compares it with the packaged
 * director files, so a new scene file needs a row there or a place among the exceptions. The last
 * test feeds broken scene texts to the packer and reads the messages it gives back.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/app/InputController.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAreaNavigator.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/ActiveVisualNovel.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/PackingError.h"

namespace {

// One row of the table below. The name is what the director is created from, and it must also
// equal the stem of the scene's .prefab file. A positive owner is passed on as the id of the enemy
// to create, and heroine is the one the stage is started with.
struct SceneCase {
  const char* name;
  int owner;  // 0: the heroine, -1: the stage, otherwise a monster
  int heroine = 1;
};
// GoogleTest prints a parameter through this operator; without it a failure would show the raw
// bytes of the struct.
std::ostream& operator<<(std::ostream& out, const SceneCase& scene) {
  return out << scene.name;
}

// What a cut scene borrows.
struct Lent {
  Vec3 scale;
  std::uint32_t layers = 0;
  int layer = 0;
  float fieldOfView = 0, timeScale = 0;
  bool fog = false, hud = false, paused = false, inputWaits = false, pauseLocked = false, hangs = false;
  // Floats are compared exactly, so a scene has to put back the very values it found, not ones
  // close to them.
  bool operator==(const Lent&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Lent& lent) {
  return out << "size " << lent.scale.x << " layers " << lent.layers << " layer " << lent.layer << " lens "
             << lent.fieldOfView << " time " << lent.timeScale << " fog " << lent.fog << " hud " << lent.hud
             << " paused " << lent.paused << " input " << lent.inputWaits << " locked " << lent.pauseLocked << " hangs "
             << lent.hangs;
}

// The constructor does the whole setup, so each test and each parameter gets a fresh game with the
// scene prepared but not yet played.
class CutSceneTest : public testing::TestWithParam<SceneCase> {
 protected:
  explicit CutSceneTest(bool seen = false) : run(1, seen) {
    if (seen) Screen::SetResolution(64, 36, false);  // all but the frames that are kept are drawn in no time
    run.StartStage(2, GetParam().heroine);
    // The scene must start from a fight that is really running: a snapshot taken while the stage
    // still opens would hold a pause or a missing panel as the state to return to.
    run.WaitFor([this] { return run.ScreenIsOpen("GamePlayPanel") && !run.world()->IsPause; });
    run.Seconds(2);
    owner = run.heroine();
    if (GetParam().owner > 0) {
      Enemy* boss = GameSupport::CreateEnemy(GetParam().owner);
      // At this point owner is still the heroine, so the boss is placed 3 units along x from her;
      // only afterwards does it take her place as owner.
      boss->SetInitialPosition(owner->object().World().position + Vec3{3, 0, 0}, Euler({0, -90, 0}));
      boss->Activate();
      boss->StopBT();
      owner = boss;
    }
    scene = GameSupport::CreateDirector(GetParam().name);
    // A stage scene is given no owner, yet the member keeps the heroine, so Place and Now go on
    // measuring her.
    if (scene) scene->Init(GetParam().owner < 0 ? nullptr : owner.get());
  }

  Vec3 Place() const { return owner->object().World().position; }
  // Reads the present state in one go, to be compared with a snapshot from before the scene. The
  // values are matched to the fields of Lent by position alone, and many neighbours are bools, so
  // a swapped pair would still compile. The last one tells whether the owner is still attached to
  // a parent object.
  Lent Now() const {
    const World& world = *run.world();
    const SceneCamera& lens = *world.InGameCamera->MainCamera();
    return {owner->object().World().scale,
            lens.layers,
            owner->object().layer,
            lens.fieldOfView,
            Clock::Scale(),
            Fog::On(),
            run.ScreenIsOpen("GamePlayPanel"),
            world.IsPause,
            world.Player->Input()->isPause,
            world.Player->Input()->LockPause,
            owner->object().parent() != nullptr};
  }

  // Declared first, hence built first and destroyed last: the references to owner and scene are
  // released while the game still exists.
  GameRun run;
  Ref<Unit> owner;
  Ref<Director> scene;
};

// Plays the same director four times, once to its end and three times cut short, and expects the
// same state after each round.
TEST_P(CutSceneTest, LeavesTheFightAsItWasWhereverItEnds) {
  ASSERT_TRUE(scene);
  Lent before = Now();
  // Whether the panel comes back is the scene's own choice, so this one value is expected from its
  // setting and not from the state before.
  before.hud = scene->showUIAfterEnd;
  int ended = 0, skipped = 0;
  Vec3 place;
  // The place is noted inside the callback because the owner must be back at the very moment the
  // scene ends; two seconds later the fight could have moved it.
  scene->SetCallbackOnEnd2([&] {
    ++ended;
    place = Place();
  });
  scene->SetSkipBtnCallback([&] { ++skipped; });

  // For a scene of 3 s the moments are 3.1, 0, 0.5 and 2.9. Only the first lets it run out; the
  // others are less than whole and so go through ForceQuit.
  const float whole = scene->GetDuration() + 0.1f;
  for (float moment : {whole, 0.f, 0.5f, whole - 0.2f}) {
    SCOPED_TRACE("left after " + std::to_string(moment) + " s");
    const Vec3 from = Place();
    scene->SetHoldCallbackOnHoldCallback([] {});  // one that would stand at its end goes on
    scene->Play();
    // No time has passed since Play, so the panel has to be gone at once and not a frame later.
    EXPECT_FALSE(run.ScreenIsOpen("GamePlayPanel"));
    const auto* arrow = Scenes::Find<BattleAreaNavigator>();
    ASSERT_TRUE(arrow);
    EXPECT_FALSE(run.world()->InGameCamera->MainCamera()->Sees(arrow->object())) << "it leads nowhere now";
    run.Seconds(moment);
    if (moment < whole) scene->ForceQuit(true);
    EXPECT_FALSE(Director::IsPlaying);
    EXPECT_LT(Distance(place, from), 0.01f);
    run.Seconds(2);
    // Takes the lens out of the comparison for such scenes, while all other values must still
    // return. The new value stays in the snapshot for the following rounds.
    if (scene->holdCamPosition) before.fieldOfView = Now().fieldOfView;  // its last shot stays
    EXPECT_EQ(Now(), before);
  }
  // The end callback is due for skipped rounds too, the skip callback for the three forced ones
  // alone.
  EXPECT_EQ(ended, 4);
  EXPECT_EQ(skipped, 3);
}

// A story popup opens in the middle of a scene that pauses for it. Closing it must lead back into
// the scene, with the panel still hidden and the fight still paused, and the pause may lift only
// once the scene is over.
TEST(StoryInAScene, TheSceneIsSeenAgainBehindIt) {
  GameRun run;
  run.StartStage(2);
  run.Seconds(2);
  Director* scene = GameSupport::CreateDirector("Veyra_Start");
  auto* novel = NewObject("Story", &scene->object())->Attach<ActiveVisualNovel>();
  novel->ScenarioGroupID = 1005;
  novel->pauseDirector = ActiveVisualNovel::eDirectorPauseType::Pause;
  scene->Init(run.heroine());
  scene->Play();
  run.Seconds(0.5f);
  novel->object().SwitchOn(true);
  ASSERT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("StroyPopup"); }));
  // The comma makes each poll ask for the skip first and then test the popup, so the request is
  // repeated until the popup has closed.
  ASSERT_TRUE(run.WaitFor([&] { return GameRun::SkipStory(), !run.ScreenIsOpen("StroyPopup"); }));
  run.Seconds(0.1f);
  EXPECT_TRUE(Director::IsPlaying);
  EXPECT_FALSE(run.ScreenIsOpen("GameOffPopup"));
  EXPECT_FALSE(run.ScreenIsOpen("GamePlayPanel"));
  EXPECT_TRUE(run.world()->InGameCamera->MainCamera()->switchedOn());
  run.Seconds(0.6f);
  EXPECT_TRUE(run.world()->IsPause) << "enemies strike at a heroine who can't move";
  EXPECT_TRUE(run.WaitFor([&] { return !Director::IsPlaying; }));
  EXPECT_TRUE(run.WaitFor([&] { return !run.world()->IsPause; }));
}

// Rows for people to look at, four frames a second: GALLERY=1 ./tests --gtest_filter=*CutScenePictures.*
struct CutScenePictures : CutSceneTest {
  // The pointer turns into a bool, so it matters only that the variable is set: GALLERY=0 turns
  // the pictures on as well.
  CutScenePictures() : CutSceneTest(std::getenv("GALLERY")) {}
};

// Halves a frame by taking one pixel from each block of two by two, and sets it into the grid from
// the largest y downwards. With frames of 768 by 432 and 4 columns, index 5 lands in the second
// column at x 384, in the second row from the top.
void AddFrame(Picture& row, const Picture& frame, int index, int columns) {
  constexpr int kPart = 2;  // of its width and height
  const int width = frame.width / kPart, height = frame.height / kPart;
  const int left = index % columns * width, bottom = row.height - (index / columns + 1) * height;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      std::copy_n(frame.At(x * kPart + 1, y * kPart + 1), 4, row.At(left + x, bottom + y));
}

TEST_P(CutScenePictures, Rows) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  constexpr int kColumns = 4, kWidth = 768, kHeight = 432;
  constexpr float kEvery = 0.25f;
  // A scene of 3.1 s gives 12 + 1 = 13 frames, which rounds up to 4 rows and a picture of 1536 by
  // 864.
  const int frames = static_cast<int>(scene->GetDuration() / kEvery) + 1;
  Picture row(kWidth / 2 * kColumns, kHeight / 2 * ((frames + kColumns - 1) / kColumns));
  scene->Play();
  for (int i = 0; i < frames; ++i) {
    // The large size is on for just the two frames before the picture is read, and reading has to
    // come before the switch back. The rest of the step runs small, and both parts add up to
    // kEvery, so the pictures stay a quarter of a second apart.
    Screen::SetResolution(kWidth, kHeight, false);
    run.Seconds(2 * GameRun::kFrame);
    AddFrame(row, Screen::Read(), i, kColumns);
    Screen::SetResolution(64, 36, false);
    run.Seconds(kEvery - 2 * GameRun::kFrame);
  }
  KeepPicture(row, std::string("scene_") + GetParam().name);
}

// {"Heroine_Start", 0, 4} plays on heroine 4, while {"Boss_Appear_Tyrant", 301} creates enemy 301
// beside heroine 1, the default.
constexpr SceneCase kScenes[] = {{"Veyra_Start", 0},
                                 {"Veyra_Win01", 0},
                                 {"Veyra_USkill01", 0},
                                 {"Heroine_Die", 0},
                                 {"Heroine_Start", 0, 4},
                                 {"Heroine_Win01", 0, 5},
                                 {"Quelta_USkill01", 0, 6},
                                 {"Nadrel_Win01", 0, 2},
                                 {"Pendra_Win01", 0, 3},
                                 {"Nadrel_USkill01", 0, 2},
                                 {"Pendra_USkill01", 0, 3},
                                 {"Wessa_USkill01", 0, 4},
                                 {"Tiverne_USkill01", 0, 5},
                                 {"Ferrow_USkill01", 0, 7},
                                 {"Dalva_USkill01", 0, 8},
                                 {"Zorrel_USkill01", 0, 9},
                                 {"Halvi_USkill01", 0, 10},
                                 {"Tomira_USkill01", 0, 11},
                                 {"Pelune_USkill01", 0, 12},
                                 {"Soveth_USkill01", 0, 13},
                                 {"Boss_Appear_HoundLeader", 201},
                                 {"Boss_Appear_Tyrant", 301},
                                 {"Boss_Appear_Colossus", 302},
                                 {"Boss_Appear_Strider", 306},
                                 {"Boss_Appear_Behimos", 305},
                                 {"Boss_Appear_Grisel", 307},
                                 {"Boss_Appear_TyrantFrost", 303},
                                 {"Boss_Appear_ColossusMagma", 304},
                                 {"Boss_Die_Tyrant", 301},
                                 {"Boss_Die_Colossus", 302},
                                 {"Boss_Die_Behimos", 305},
                                 {"Boss_Die_Strider", 306},
                                 {"Boss_Die_TyrantFrost", 303},
                                 {"Boss_Die_ColossusMagma", 304},
                                 {"Boss_Die_Grisel", 307},
                                 {"Boss_Die_GriselCreature", 308},
                                 {"Boss_Appear_HalviEnemy", 309},
                                 {"Boss_Die_HalviEnemy", 309},
                                 {"drt_behimos_wing_destroyed", 305},
                                 {"drt_grisel_creature_armdestroy_left-right", 308},
                                 {"drt_grisel_creature_armdestroy_left-none", 308},
                                 {"drt_grisel_creature_armdestroy_right-left", 308},
                                 {"drt_grisel_creature_armdestroy_right-none", 308},
                                 {"Street_Start", -1}};
// GoogleTest allows only letters, digits and underscores in these names, so "left-right" becomes
// "left_right".
auto NameOfScene = [](const auto& info) { return Replaced(info.param.name, "-", "_"); };
INSTANTIATE_TEST_SUITE_P(Content, CutSceneTest, testing::ValuesIn(kScenes), NameOfScene);
INSTANTIATE_TEST_SUITE_P(Content, CutScenePictures, testing::ValuesIn(kScenes), NameOfScene);

// Collects the stems of scene files that have neither a row above nor an exception, so a failure
// shows the forgotten names themselves.
TEST(SceneFiles, EachOfTheGameIsWatchedHere) {
  Engine engine;
  std::string others;
  for (const std::string& file : AssetPackage::Open(PackageFolder() + "/director")->Names()) {
    const std::filesystem::path path(file);
    const char* const elsewhere[] = {"drt_gacha", "drt_item", "drt_char_buy", "drt_race",
                                     "drt_minigame"};  // see their own tests
    // Compares beginnings only, so one entry covers a whole family; "drt_behimos_wing_destroyed"
    // matches none of them and therefore needs its row.
    const bool watched = std::ranges::any_of(elsewhere, [&](const char* of) { return file.starts_with(of); });
    if (path.extension() == ".prefab" && !watched &&
        std::ranges::none_of(kScenes, [&](const SceneCase& scene) { return path.stem() == scene.name; }))
      others += path.stem().string();
  }
  EXPECT_EQ(others, "Street_Start_char_select") << "that one waits for a choice: see OpeningTest";
}

TEST(SceneFiles, AWrongOneIsToldWithFileLineAndPlace) {
  const std::string shots = "{\"seconds\": 2,\n \"shots\": [{\"at\": 0, \"eye\": [1, 1, 2], \"look\": [0, 1, 0]}],\n ";
  const std::pair<std::string, const char*> cases[] = {
      {"{\"seconds\": 0}", "line 1, \"seconds\""},
      {"{\"seconds\": 2,\n \"shots\": [{\"at\": 0, \"eye\": [1, 2], \"look\": [0, 1, 0]}]}", "line 2, \"eye\""},
      {shots + "\"actors\": {\"player\": [\"0 Attak01\"]}}", "line 3, \"0 Attak01\""},
      {shots + "\"marks\": [\"0-1 skipp\"]}", "line 3, \"0-1 skipp\""},
      {shots + "\"sounds\": [\"0 Fx/nothing\"]}", "line 3, \"0 Fx/nothing\""},
      {shots + "\"loopUntil\": 2}", "line 3, \"loopUntil\""}};
  for (const auto& [text, place] : cases) {
    const std::string told = PackingErrorOf("director/Director/Wrong.scene", text);
    EXPECT_NE(told.find("Wrong.scene: " + std::string(place)), told.npos) << told;
  }
  // The same beginning with a valid ending gives no message, which shows that the errors above
  // come from the appended parts.
  EXPECT_EQ(PackingErrorOf("director/Director/Right.scene", shots + "\"hide\": [\"Enemy\"]}"), "");
}

}  // namespace
