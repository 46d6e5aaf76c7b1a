/*
 * Makes pictures to be looked at by a person, and runs only when environment variables ask for it.
 * Studio sets single monsters before a camera in a frozen pose: one test puts them in rows,
 * another cuts portraits out and writes those that are missing. The last starts a real stage, puts
 * the chosen monsters around the heroine and keeps two pictures a second. The tests check little
 * more than that the models and monsters can be made.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <sstream>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Body.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "tests/support/Asked.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/CutOut.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Where monsters are looked at: before a camera and in the sun, on a floor or before nothing.
struct Studio {
  Studio(int width, int height) : account(Sized(width, height)) {
    camera = NewObject("camera")->Attach<SceneCamera>();
    camera->isMain = true;
    // Without perspective, the outer ones in a row are as large as those in the middle and can be
    // compared.
    camera->orthographic = true;
    NewObject("sun")->Attach<SceneLight>()->object().SetRotation(Euler({48, 28, 0}));
    NewObject("sky")->Attach<Surroundings>();
  }
  // Runs before the members are destroyed, so the engine is still there when the camera goes.
  ~Studio() { RemoveNow(&camera->object()); }

  static EngineSettings Sized(int width, int height) {
    EngineSettings settings = OffscreenWindow();
    settings.width = width;
    settings.height = height;
    return settings;
  }
  SceneObject* Place(const GameClientTable::Monster::Param& row, float x, float turn, const std::string& state,
                     float frame) {
    // Only the last part of the path names the model: from a/b/c it is c.prefab, and a path
    // without a slash is taken whole.
    const std::string& path = row.ModelPb;
    auto* model = units->Find<ObjectTemplate>(path.substr(path.rfind('/') + 1) + ".prefab");
    // Null tells the caller that the package has no such model; both tests stop there.
    if (!model) return nullptr;
    SceneObject* unit = Copy(*model->root(), {x, 0, 0}, Euler({0, turn, 0}));
    unit->SetLocalScale(Vec3::One() * row.Scale);
    // Keeps physics from letting it fall or pushing it out of its place.
    if (auto* body = unit->Own<Body>()) body->kinematic = true;
    if (auto* player = unit->Below<StatePlayer>(); player && player->states->Find(state)) {
      const Clip* clip = player->states->Find(state)->clip.get();
      // Play wants a share of the clip, not a frame: frame 12 of 25 is 12 / 24, the middle. With
      // the speed at 0 the pose then stays. A model without this state is left as it was built.
      player->Play(state, 0, frame / static_cast<float>(clip->frames - 1));
      player->speed = 0;
    }
    return unit;
  }
  void LookAt(Vec3 at, float high, Vec3 from) {
    // The camera's size is half the height it shows. It stands at the given offset from the point
    // and looks back along it.
    camera->size = high / 2;
    camera->object().SetPosition(at + from);
    camera->object().SetRotation(LookRotation(-from));
  }
  Picture Shoot() {
    // A frame has to run for something to be drawn; it is so short that nothing moves visibly.
    account.engine.Frame(0.0001f);
    return Screen::Read();
  }

  // Declared first and so made first: the engine is running when the package is opened and the
  // camera is made.
  OfflineAccount account;
  SceneCamera* camera;
  AssetPackage* units = AssetPackage::Open(PackageFolder() + "/unit");
};

// All enemies of the table, seven in a row: GALLERY=1 build/development/tests --gtest_filter=EnemyPictures.*
// Another pose of theirs: STATE="Attack03 19"; from a number on: FROM=201
TEST(EnemyPictures, TheyCanBeToldApart) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  constexpr int kRow = 7;
  constexpr float kWide = 2.1f;  // metres for each
  const char* asked = std::getenv("STATE");
  // First the state, then the frame. If only a state is given, the frame becomes 0.
  std::istringstream words(asked ? asked : "Idle01 12");
  std::string state;
  float frame = 0;
  words >> state >> frame;

  Studio studio(1600, 420);
  // Seven places of 2.1 m make 14.7 m across 1600 pixels; at 420 pixels high that is about 3.86 m,
  // so the row just fills the width.
  studio.LookAt({0, 1.25f, 0}, kWide * kRow / 1600 * 420, {0, 1.95f, -12});
  // The plate keeps only pointers to the mesh and the material, so both have to live as long as
  // pictures are taken.
  Mesh floor;
  floor.AddPlate({}, {90, 60});
  Material ground{"Level/Lit"};
  ground.Set("_Color", Colour{0.62f, 0.6f, 0.66f, 1});
  auto* plate = NewObject("floor")->Attach<ModelPart>();
  plate->mesh = &floor;
  plate->materials = {&ground};

  std::vector<Ref<SceneObject>> shown;
  int picture = 0;
  const int from = Asked("FROM", 0);
  const auto& rows = Tables::Client().Monsters;
  for (std::size_t i = 0; i < rows.size(); ++i) {
    if (rows[i].ID < from) continue;
    // The middle of the row is at 0: the seven stand from -6.3 to 6.3. A last row that isn't full
    // begins at the left as well.
    const float x = (static_cast<float>(shown.size()) - (kRow - 1) / 2.0f) * kWide;
    shown.emplace_back(studio.Place(rows[i], x, 155, state, frame));
    ASSERT_TRUE(shown.back()) << rows[i].ModelPb;
    // A picture is taken when the row is full or the table has ended, so the last few are not
    // lost.
    if (shown.size() < kRow && i + 1 < rows.size()) continue;
    KeepPicture(studio.Shoot(), "enemies_" + state + "_" + std::to_string(picture++));
    for (const Ref<SceneObject>& one : shown) RemoveNow(one.get());
    shown.clear();
  }
}

// What a picture shows, as large as it fits into a square, and standing on its lower edge.
Picture AsIcon(const Picture& picture, int size) {
  // Begins inside out, so that the first visible pixel sets all four edges. Right and high lie one
  // past the last pixel.
  int left = picture.width, right = 0, low = picture.height, high = 0;
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      if (!picture.At(x, y)[3]) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      low = std::min(low, y), high = std::max(high, y + 1);
    }
  Picture icon(size, size);
  // Pixels of the picture for one of the icon; the longer side decides. A figure 288 wide and 432
  // high gives 3 for an icon of 144. The 1 keeps the step above zero for an empty picture.
  const float step = static_cast<float>(std::max({right - left, high - low, 1})) / static_cast<float>(size);
  // Centred from left to right: between 100 and 388 the middle is 244, and half of 3 * 144 before
  // it is 28. Upwards it begins at the lowest pixel instead, so the figure stands on the edge.
  const float start = static_cast<float>(left + right) / 2 - step * static_cast<float>(size) / 2;
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      const auto from = [step](float begin, int i) { return static_cast<int>(begin + step * static_cast<float>(i)); };
      int sum[4] = {}, count = 0;
      for (int v = from(static_cast<float>(low), y); v < from(static_cast<float>(low), y + 1); ++v)
        for (int u = from(start, x); u < from(start, x + 1); ++u, ++count) {
          // Skipped but still counted, so what lies outside the picture is averaged in as
          // transparent.
          if (u < 0 || v < 0 || u >= picture.width || v >= picture.height) continue;
          const std::uint8_t* pixel = picture.At(u, v);
          // Colours are weighted by their alpha. An opaque pixel of 200 beside a transparent black
          // one stays 200 and only its alpha is halved; a plain average would give the figure a
          // dark rim.
          for (int i = 0; i < 3; ++i) sum[i] += pixel[i] * pixel[3];
          sum[3] += pixel[3];
        }
      // Nothing visible in this block: the pixel stays as it was made, and nothing is divided by
      // zero.
      if (!sum[3]) continue;
      for (int i = 0; i < 3; ++i) icon.At(x, y)[i] = static_cast<std::uint8_t>(sum[i] / sum[3]);
      icon.At(x, y)[3] = static_cast<std::uint8_t>(sum[3] / count);
    }
  return icon;
}

// Draws the icons of those that have none: content/icon/Icon/monster. Remove one to have it drawn anew.
TEST(EnemyPictures, Portraits) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  const auto folder = ContentFolder() / "icon/Icon/monster";
  Studio studio(576, 576);
  studio.camera->clear = SceneCamera::Clear::Colour;
  for (const GameClientTable::Monster::Param& row : Tables::Client().Monsters) {
    if (row.Portrait != "monster_" + std::to_string(row.ID) + ".png") continue;  // it shows another's
    if (std::filesystem::exists(folder / row.Portrait)) continue;
    SceneObject* unit = studio.Place(row, 0, 160, "Idle01", 0);
    ASSERT_TRUE(unit) << row.ModelPb;
    // The head and the shoulders; the more of it, the farther it towers above its head.
    const float head = unit->FindBelow("Bip001 Head")->World().position.y;
    // The bar for the HP hangs over the highest part, so its distance from the head tells how much
    // towers above it. At scale 1 and 0.4 m the view is 0.95 m high, at 0.8 m it is 1.52.
    const float above = unit->FindBelow("hpbar")->World().position.y - head;
    studio.LookAt({0, head + 0.02f * row.Scale, 0}, std::max(0.95f * row.Scale, 1.9f * above), {0, 0.4f, -12});
    studio.camera->background = {0, 0, 0, 1};
    // The same frozen pose is taken on black and then on white, and CutOut gets both. Nothing but
    // the background may change between the two.
    const Picture onBlack = studio.Shoot();
    studio.camera->background = {1, 1, 1, 1};
    std::ofstream(folder / row.Portrait, std::ios::binary) << ToPng(AsIcon(CutOut(onBlack, studio.Shoot()), 144));
    RemoveNow(unit);
  }
}

// A fight in pictures, two a second: FIGHT="105 110 112 107" (monsters), PLAY=1 for a heroine who strikes back,
// ABOVE=1 for a look from above, STAGE=2, SECONDS=12.
TEST(EnemyPictures, AFight) {
  const char* asked = std::getenv("FIGHT");
  if (!asked) GTEST_SKIP();
  GameRun run(3, true);
  run.StartStage(Asked("STAGE", 2));
  // She is in the first area already, so that its own enemies stay away.
  run.areas()->CurBattleAreaIndex = 0;
  for (const Ref<BattleArea>& area : run.areas()->kBattleAreaList) area->ActiveArea();
  const Vec3 centre = run.heroine()->object().World().position + Vec3{12, 0, 0};
  run.heroine()->SetInitialPosition(centre, Euler({0, 90, 0}));

  std::istringstream words(asked);
  // The first id alone names the files: "105 110" gives fight_105.
  const std::string first(asked, std::strcspn(asked, " "));
  float angle = 30;
  for (int id = 0; words >> id; angle += 50) {
    Enemy* enemy = GameSupport::CreateEnemy(id);
    ASSERT_TRUE(enemy) << id;
    // They stand 7 m away at 30, 80, 130 degrees and so on; the 180 turns each of them back
    // towards her.
    enemy->SetInitialPosition(centre + Euler({0, angle, 0}) * Vec3{0, 0, 7}, Euler({0, angle + 180, 0}));
    enemy->Activate();
    enemy->CommandAction(eActionCommand::Appear, nullptr);
  }
  auto* camera = run.world()->InGameCamera->object().Below<SceneCamera>(true);
  if (Asked("ABOVE", 0)) {
    camera->SwitchOn(false);
    camera = NewObject("above")->Attach<SceneCamera>();
    camera->isMain = true;
    // Every layer except the interface, which would otherwise cover the view.
    camera->layers = ~(1u << LayerCamera::kInterface);
    camera->object().SetPosition(centre + Vec3{0, 13, -6});
    // The opposite of the offset above, so that the camera looks straight at the centre.
    camera->object().SetRotation(LookRotation(Vec3{0, -13, 6}));
  }
  for (int i = 0; i < Asked("SECONDS", 12) * 2; ++i) {
    camera->SwitchOn(false);  // nobody looks between the pictures: that takes the most time
    if (Asked("PLAY", 0))
      run.Press(eKeyKind::Attack, 0.5f);
    else
      run.Seconds(0.5f);
    // Filled up after each half second, so that she lasts until the last picture.
    run.heroine()->SetHp(run.heroine()->maxHp());
    camera->SwitchOn(true);
    // The camera has just been switched on again; without this one frame there would be nothing
    // new on the screen to read.
    run.Seconds(GameRun::kFrame);
    KeepPicture(Screen::Read(), "fight_" + first + (i < 10 ? "_0" : "_") + std::to_string(i));
  }
}

}  // namespace
