/*
 * Poses heroines in a small offscreen scene and keeps what the camera sees as pictures; nothing is
 * drawn unless HEROINES is set. Place puts a frozen unit into the scene, Dress may change its
 * body, LookAt aims the camera, and Shoot steps the engine once and reads the screen. Alone goes
 * through LookAt and Shoot itself to get a figure without background. The tests share one scene,
 * so between pictures they remove or switch off the units that must not show in the next one.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Text.h"
#include "engine/effects/Ribbon.h"
#include "engine/physics/Body.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "game/battle/player/CostumeBody.h"
#include "game/battle/unit/AniEventFile.h"
#include "tests/support/Asked.h"
#include "tests/support/CutOut.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Pictures of the heroines, for people to look at: all side by side, all as silhouettes, and each from near.
//   HEROINES="Nadrel Pendra" build/development/tests --gtest_filter=HeroinePictures.*
// WEAPON=3 gives them their third ones.
class HeroinePictures : public testing::Test {
 protected:
  // The size of the window. LookAt, Alone and Moves reckon with 1950 and 560 as plain numbers, so
  // they have to change along with it.
  static EngineSettings Wide() {
    EngineSettings settings = OffscreenWindow();
    settings.width = 1950;
    settings.height = 560;
    return settings;
  }
  void SetUp() override {
    // A skip here leaves SetUp before the camera exists and keeps the test's body from running,
    // but TearDown still runs. That is why it checks the camera for null.
    if (!std::getenv("HEROINES")) GTEST_SKIP() << "pictures are taken with HEROINES=all";
    camera = NewObject("camera")->Attach<SceneCamera>();
    camera->isMain = true;
    NewObject("sun")->Attach<SceneLight>()->object().SetRotation(Euler({48, 28, 0}));
    NewObject("sky")->Attach<Surroundings>();
    plate.AddPlate({}, {60, 60});
    auto* part = NewObject("floor")->Attach<ModelPart>();
    part->mesh = &plate;
    ground.Set("_Color", Colour{0.62f, 0.6f, 0.66f, 1});
    part->materials = {&ground};
    floor = &part->object();
  }
  void TearDown() override {
    if (camera) RemoveNow(&camera->object());
    CloseAllPackages();
  }

  // Gives a heroine held still in one frame of a state, with her weapons in her hands, or null if
  // the package has no prefab for her. The state must exist in her controller.
  SceneObject* Place(const std::string& name, float x, float turn, const char* state = "Idle01", float frame = 0) {
    auto* made = units->Find<ObjectTemplate>(name + "_G.prefab");
    if (!made) return nullptr;
    SceneObject* unit = Copy(*made->root(), {x, 0, 0}, Euler({0, turn, 0}));
    // With WEAPON=3 Veyra gets Veyra_03_R.prefab and Veyra_03_L.prefab. A side without a prefab
    // stays empty, as for a weapon held in one hand.
    const std::string held = Asked("WEAPON", "1");
    for (const char* side : {"R", "L"})
      if (auto* weapon = items->Find<ObjectTemplate>(name + "_0" + held + "_" + side + ".prefab"))
        Copy(*weapon->root())->HangUnder(unit->FindBelow(std::string("Bip001 ") + side + " Hand"), false);
    // Gravity and forces don't move a kinematic body, so she stays at x while Shoot steps the
    // engine.
    if (auto* body = unit->Own<Body>()) body->kinematic = true;
    auto* player = unit->Below<StatePlayer>();
    const Clip* clip = player->states->Find(state)->clip.get();
    // Play takes the place in the clip as a fraction: frame 7 of a clip of 29 is 7 / 28 = 0.25.
    // The clip needs more than one frame for that.
    player->Play(state, 0, frame / static_cast<float>(clip->frames - 1));
    // At speed 0 the pose holds over the frames of several shots.
    player->speed = 0;
    return unit;
  }
  // Eight of a move: around its first blow, or all over it.
  std::vector<float> FramesOf(const std::string& name, const std::string& move, const AniEventFile::State* state) {
    // 0 stands for no blow. It stays so if the move has no events, or none besides None and
    // StepForward, and the frames are then spread over the whole clip.
    float blow = 0;
    for (std::size_t i = 0; state && i < state->events.size() && blow == 0; ++i)
      if (state->events[i].behaviour != eBehaviour::None && state->events[i].behaviour != eBehaviour::StepForward)
        blow = state->events[i].frame;
    const auto last = static_cast<float>(units->Find<StateSet>(name + "_G.controller")->Find(move)->clip->frames - 1);
    // Close together around the blow, then one well after it: a blow at 10 in a clip that ends at
    // 30 gives 4, 8, 9, 10, 11, 12, 15 and 24.
    if (blow > 0) return {blow * 0.4f, blow - 2, blow - 1, blow, blow + 1, blow + 2, blow + 5, (blow + last) / 2 + 4};
    std::vector<float> frames;
    // Dividing by 7.5 instead of 7 stops short of the clip's end: for a last frame of 30 it gives
    // 0, 4, 8 and so on up to 28.
    for (float i = 0; i < 8; ++i) frames.push_back(last * i / 7.5f);
    return frames;
  }
  // Hangs the blade arcs that a move's events name on the unit, each as old as it would be at this
  // frame.
  void AddArc(const std::string& name, const AniEventFile::State& state, float frame, SceneObject& unit) {
    for (const sStoredEvent& event : state.events)
      for (const std::string& text : event.effectTexts) {
        // The file name is what follows the last slash before the first comma: "a/arc_Veyra_1,0,1"
        // gives "arc_Veyra_1".
        const std::string file = Split(Split(text, ',')[0], '/').back();
        auto* arc = effects->Find<ObjectTemplate>(file);
        if (!arc || !file.starts_with("arc_" + name)) continue;
        SceneObject* made = Copy(*arc->root());
        made->HangUnder(&unit, false);
        // Events count in frames, 30 to the second: at frame 13 an arc from frame 10 is 0.1
        // seconds old. Before its event the time is negative.
        made->Own<BladeArc>()->time = (frame - event.frame) / 30;
      }
  }
  // Centres the picture on a point, seen from the offset, with so many metres across its full
  // width.
  void LookAt(Vec3 at, float wide, Vec3 from = {0, 0.35f, -12}) {
    camera->orthographic = true;
    // The camera's size is half the height it shows. 13.2 metres across make 13.2 / 1950 * 560 =
    // 3.79 metres of height, so the size is about 1.9.
    camera->size = wide / 1950 * 560 / 2;
    camera->object().SetPosition(at + from);
    camera->object().SetRotation(LookRotation(-from));
  }
  // Her body in that costume takes the place of her usual one. False if there is none.
  bool Dress(SceneObject& unit, const std::string& costume, std::size_t colour, bool withItsHair) {
    auto* made = items->Find<ObjectTemplate>(costume + ".prefab");
    if (!made) return false;
    SceneObject* model = Copy(*made->root());
    auto* player = model->Own<StatePlayer>();
    // Taken before the costume hangs under the unit, while Below can only find the usual body's
    // player, and before that body is removed.
    player->states = unit.Below<StatePlayer>()->states;
    model->HangUnder(&unit, false);
    RemoveNow(unit.Child("model"));
    player->Play("Idle01");
    player->speed = 0;
    // The colour is an index into each part's list of materials, so each list must reach that far.
    for (const CostumeResMaterial& dyed : model->Own<CostumeBody>()->kCostumeResMaterialList)
      dyed.kMesh->SetMaterial(static_cast<std::size_t>(dyed.kMaterialIndex), dyed.kMaterialList[colour].get());
    // If the hair isn't wanted or the costume has no prefab for it, the model keeps the hair it
    // came with. Otherwise that is switched off below, or both would show.
    auto* hair = withItsHair ? items->Find<ObjectTemplate>(costume + "_Hair.prefab") : nullptr;
    if (!hair) return true;
    Copy(*hair->root())->HangUnder(model->FindBelow("Socket_head"), false);
    model->Child("hair")->SwitchOn(false);
    return true;
  }
  // As she holds it.
  Vec3 HeadOf(SceneObject& unit) {
    // A tiny step brings the skeleton into its pose before the bone's place is read.
    engine.Frame(0.0001f);
    const Vec3 head = unit.FindBelow("Bip001 Head")->World().position;
    return {head.x, head.y, 0};
  }
  // A square of so many metres, without a background.
  Picture Alone(Vec3 centre, float size) {
    LookAt(centre, size / 560 * 1950);
    // The same view on black and on white: where the two shots differ, the background shines
    // through, and CutOut can work from that. Nothing may move between them, and the camera has to
    // clear with its colour, as Portraits sets it.
    camera->background = {0, 0, 0, 1};
    const Picture onBlack = Shoot();
    camera->background = {1, 1, 1, 1};
    return CutOut(onBlack, Shoot());
  }
  Picture Shoot() {
    engine.Frame(0.0001f);
    return Screen::Read();
  }

  // The floor keeps pointers to the mesh and the material. Both are declared before the engine and
  // so are destroyed after it.
  Mesh plate;
  Material ground{"Level/Lit"};
  Engine engine{Wide()};
  SceneCamera* camera = nullptr;
  SceneObject* floor = nullptr;
  AssetPackage *units = AssetPackage::Open(PackageFolder() + "/unit"),
               *items = AssetPackage::Open(PackageFolder() + "/item"),
               *effects = AssetPackage::Open(PackageFolder() + "/effect");
};

// The order matters: Portraits makes the numbers in its file names from the place in this list.
const std::vector<std::string> kHeroines = {"Veyra", "Nadrel", "Pendra", "Wessa",  "Tiverne", "Quelta", "Ferrow",
                                            "Dalva", "Zorrel", "Halvi",  "Tomira", "Pelune",  "Soveth"};

TEST_F(HeroinePictures, SideBySide) {
  std::vector<SceneObject*> row;
  // Thirteen of them, a metre apart, stand from -6 to 6, and the 13.2 metres of the view leave a
  // little room at both ends.
  for (std::size_t i = 0; i < kHeroines.size(); ++i)
    row.push_back(Place(kHeroines[i], static_cast<float>(i) * 1.0f - 6, 165));
  LookAt({0, 0.95f, 0}, 13.2f);
  KeepPicture(Shoot(), "heroines");

  // Without the floor, a shadow on it can't count as part of a silhouette.
  floor->SwitchOn(false);
  Picture with = Shoot();
  for (SceneObject* unit : row) unit->SwitchOn(false);
  Picture without = Shoot();
  // Four bytes make a pixel. If one of its three colours changes once the units are gone, a unit
  // was there and it turns black, otherwise white; the fourth byte stays.
  for (std::size_t i = 0; i < with.pixels.size(); i += 4) {
    bool seen = !std::equal(&with.pixels[i], &with.pixels[i] + 3, &without.pixels[i]);
    std::fill_n(&with.pixels[i], 3, static_cast<unsigned char>(seen ? 0 : 255));
  }
  KeepPicture(with, "heroines_silhouettes");
}

TEST_F(HeroinePictures, EachFromNear) {
  const std::string asked = std::getenv("HEROINES");
  const char* move = std::getenv("STRIKE");
  for (const std::string& name : asked == "all" ? kHeroines : Split(asked, ' ')) {
    std::vector<SceneObject*> all = {Place(name, -2.4f, 160), Place(name, -1.2f, 90), Place(name, 0, 340),
                                     Place(name, 1.6f, 140, move ? move : "Attack01", 7)};
    LookAt({-0.25f, 0.95f, 0}, 6.4f);
    KeepPicture(Shoot(), "heroine_" + name);
    LookAt({-2.4f, 1.36f, 0}, 1.9f, {0.6f, 0.2f, -6});
    KeepPicture(Shoot(), "heroine_" + name + "_face");
    SceneObject* hand = all[3]->FindBelow("Bip001 R Hand");
    // The hand is where the last shot left the skeleton, so this has to follow a Shoot.
    LookAt(hand->World().position, 1.5f);
    KeepPicture(Shoot(), "heroine_" + name + "_hand");
    for (SceneObject* unit : all) RemoveNow(unit);
  }
}

// MOVES="Attack01 Run" shows each of these moves in a row of pictures, an attack around its blow and with the way of
// its blade. VIEW is "front", or "back" as the player sees her.
TEST_F(HeroinePictures, Moves) {
  const char* asked = std::getenv("MOVES");
  if (!asked) GTEST_SKIP();
  const char* view = std::getenv("VIEW");
  const bool back = view && std::string(view) == "back";
  // The view is 8.5 steps of 1.6 metres wide, 13.6 metres in all, which makes about 143 pixels to
  // the metre and leaves room for eight poses.
  const float turn = back ? 20 : 130, wide = 1.6f, pixels = 1950 / 8.5f / wide;
  constexpr int kRow = 310;
  // The names have to be spelled out here, as "all" is only understood by EachFromNear.
  for (const std::string& name : Split(std::getenv("HEROINES"), ' ')) {
    AniEventFile events;
    std::string error;
    events.Read(units->Find<DataAsset>(name + "_G.bytes")->content, error);
    const std::vector<std::string> moves = Split(asked, ' ');
    Picture rows(1950, kRow * static_cast<int>(moves.size()));
    for (std::size_t row = 0; row < moves.size(); ++row) {
      // Stays null if the event file doesn't know the move. FramesOf then spreads its frames
      // evenly, and no arcs are added.
      const AniEventFile::State* state = nullptr;
      for (const auto& each : events.states)
        if (each.info.stateName == moves[row]) state = &each;
      std::vector<SceneObject*> all;
      Vec3 place{-3.55f * wide, 0, 0};
      for (float frame : FramesOf(name, moves[row], state)) {
        all.push_back(Place(name, place.x, turn, moves[row].c_str(), frame));
        if (state) AddArc(name, *state, frame, *all.back());
        place.x += wide;
      }
      LookAt({0, 1.05f, 0}, 1950 / pixels, {0, 1.8f, -12});
      const Picture shot = Shoot();
      const int lowest = (shot.height - kRow) / 2, at = kRow * static_cast<int>(moves.size() - 1 - row);
      std::copy_n(shot.At(0, lowest), static_cast<std::size_t>(kRow) * 1950 * 4, rows.At(0, at));
      for (SceneObject* unit : all) RemoveNow(unit);
    }
    KeepPicture(rows, "moves_" + name + (back ? "_back" : ""));
  }
}

// COSTUME="Veyra Veyra_02" shows that costume of hers from the front and from behind, in each of its colours;
// STRIKE="Attack04" in the middle of that move.
TEST_F(HeroinePictures, InACostume) {
  const char* asked = std::getenv("COSTUME");
  if (!asked) GTEST_SKIP();
  const std::vector<std::string> names = Split(asked, ' ');
  // Neighbours share a colour, one seen from the front and one from behind. The last pair goes
  // without the separate hair, so the model's own can be seen too.
  for (int i = 0; i < 6; ++i) {
    SceneObject* unit = Place(names.at(0), static_cast<float>(i) * 1.05f - 2.6f, i % 2 ? 350 : 160);
    ASSERT_TRUE(Dress(*unit, names.at(1), static_cast<std::size_t>(i / 2), i < 4));
    // After Dress, because that replaces the player. The six stand at 0.1, 0.25 and so on up to
    // 0.85 of the move.
    if (const char* move = std::getenv("STRIKE"))
      unit->Below<StatePlayer>()->Play(move, 0, 0.1f + 0.15f * static_cast<float>(i));
  }
  LookAt({0, 0.95f, 0}, 6.4f);
  KeepPicture(Shoot(), "costume_" + names[1]);
}

// What the screens show of her and of each costume, without a background. Their files are made of these:
//   convert Full_char_veyra.png -resize 288x288 content/icon/Icon/Char/Full/Full_char_veyra.png
//   convert ListSlot_char_veyra_1002.png -resize 288x288 content/icon/Icon/Char/ListSlot/ListSlot_char_veyra_1002.png
//   (and the same as MainSlot)
//   convert costume_veyra_2.png -resize 144x144 content/icon/Icon/Item/costume_veyra_2.png
TEST_F(HeroinePictures, Portraits) {
  floor->SwitchOn(false);
  // A plain colour instead of the sky, or the black and white of Alone would not show.
  camera->clear = SceneCamera::Clear::Colour;
  for (std::size_t i = 0; i < kHeroines.size(); ++i) {
    const std::string name = kHeroines[i], file = LowerCase(name);
    SceneObject* unit = Place(name, 0, 168);
    KeepPicture(Alone(HeadOf(*unit) + Vec3{0, 0.04f, 0}, 0.74f), "Full_char_" + file);
    RemoveNow(unit);
    for (int costume = 1; costume <= 3; ++costume) {
      // A fresh unit for each costume, since Dress removes the body that the unit came with.
      unit = Place(name, 0, 168);
      if (Dress(*unit, name + "_0" + std::to_string(costume), 0, true)) {
        const Vec3 head = HeadOf(*unit);
        // The third costume of Nadrel, who is second in the list, gets 2 * 1000 + 3 = 2003.
        const std::string id = std::to_string((i + 1) * 1000 + static_cast<std::size_t>(costume));
        KeepPicture(Alone(head + Vec3{0, 0.04f, 0}, 0.74f), "ListSlot_char_" + file + "_" + id);
        KeepPicture(Alone(head - Vec3{0, 0.34f, 0}, 1.3f), "costume_" + file + "_" + std::to_string(costume));
      }
      RemoveNow(unit);
    }
  }
}

}  // namespace
