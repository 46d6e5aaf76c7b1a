/*
 * Sets out eleven hit effects in rows before a fixed camera and keeps three pictures of them, 0.05
 * s apart. It compares nothing and fails only if an effect can't be made.
 */
#include <cstdlib>

#include "engine/effects/Particles.h"
#include "engine/render/Screen.h"
#include "tests/support/BattleStage.h"

namespace {

// What hits show, side by side, for people to look at: GALLERY=1.
struct HitPicture : BattleStage {
  HitPicture() : BattleStage(std::getenv("GALLERY")) { OpenPackages({"effect"}); }
  void SetUp() override {
    // Skipping in SetUp keeps the test's body from running; the constructor has run by then.
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
};

TEST_F(HitPicture, EachKindLooksItsOwnWay) {
  panel->SetUIActive(false, false);
  // Keeps the interface out of the pictures.
  LayerCamera::Main()->SwitchOn(false);
  camera->SetFixedMode({0, 1, -7}, {0, 0, 0}, 40, true);
  camera->MainCamera()->clear = SceneCamera::Clear::Colour;
  camera->MainCamera()->background = {0.2f, 0.24f, 0.32f, 1};
  Seconds(0.5f);
  const char* names[] = {"Hit_Blade", "Hit_Blade_Critical", "Hit_Blunt",  "Hit_Blunt_Critical", "Hit_Fire",
                         "Hit_Ice",   "Hit_Lightning",      "Hit_Poison", "Hit_Blood",          "Hit_Shot",
                         "Hit_Weak"};
  float x = -3.2f, y = 2;
  for (const char* name : names) {
    SceneObject* effect = ResourceMgr::Instance().Instantiate("effect", std::string(name) + ".prefab");
    ASSERT_TRUE(effect) << name;
    effect->SetPosition({x, y, 0});
    x += 1.6f;
    // Five to a row, from -3.2 to 3.2. The limit of 3.5 leaves room for rounding, and the next x
    // of 4.8 starts a new row.
    if (x > 3.5f) x = -3.2f, y -= 1.5f;
  }
  for (int i = 1; i <= 3; ++i) {
    engine.Frame(0.05f);
    KeepPicture(Screen::Read(), "hits_" + std::to_string(i));
  }
}

}  // namespace
