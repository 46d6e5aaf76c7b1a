/*
 * Keeps background pictures large enough for the screen and runs the clips of a panel's
 * background. FillScreen does the measuring; UIBGUnit calls it on activation and on each resize,
 * FillsScreen when enabled and on each resize. SetUIActive starts the opening, looping or closing
 * clip and plans the next step by the clip's length.
 */
#include "game/ui/framework/UIBGUnit.h"

#include <algorithm>

#include "engine/render/Screen.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/UprightPlace.h"

REGISTER_CLASS(UIBGUnit)
REGISTER_CLASS(FillsScreen)

void FillScreen(TextureView& picture) {
  const auto* scaler = picture.Above<ScreenScaler>(true);
  if (!scaler || picture.width <= 0 || picture.height <= 0) return;
  // Screens shrink in an upright window.
  picture.object().SetLocalScale(Vec3::One());
  // Both corners are taken into the scaler's space, so the scales of the objects between count as
  // well. The picture's own scale was set back to one first, or an earlier call's result would be
  // measured too.
  const SceneObject &root = scaler->object(), &place = picture.object();
  const Vec3 size =
      root.ToLocal(place.ToWorld({static_cast<float>(picture.width), static_cast<float>(picture.height), 0})) -
      root.ToLocal(place.ToWorld({}));
  if (size.x <= 0 || size.y <= 0) return;
  // The larger ratio wins, so both sides are covered and the shape is kept. A size of 1280 x 720
  // on an active 1280 x 960 gives max(1, 1, 1.33), about 1707 x 960. It is never made smaller.
  const float scale = std::max(
      {1.0f, static_cast<float>(scaler->ActiveWidth()) / size.x, static_cast<float>(scaler->ActiveHeight()) / size.y});
  picture.object().SetLocalScale({scale, scale, 1});
}

void FillsScreen::OnCreated() {
  Screen::WhenResized(this, [this] { Fill(); });
}

void FillsScreen::Fill() {
  if (ScreenScaler::Upright() && Own<UprightPlace>()) return;
  if (auto* picture = Own<TextureView>()) FillScreen(*picture);
}

void UIBGUnit::OnCreated() {
  Base::OnCreated();
  Screen::WhenResized(this, [this] {
    if (object().Live() && texBg) FillScreen(*texBg);
  });
}

void UIBGUnit::SetUIActive(bool bActive, int depth) {
  if (bActive && texBg) FillScreen(*texBg);
  if (auto* panel = Own<Panel>()) panel->depth = depth;
  // Calls planned by an earlier activation are dropped; a late OnClose would otherwise switch off
  // a background that has been opened again.
  DropCalls("OnClose");
  DropCalls("OnLoop");
  const ScreenClips* clips = Own<ScreenClips>();
  const auto has = [clips](int clip) { return clips && clips->Has(clip); };
  if (bActive) {
    object().SwitchOn(true);
    const float length = has(0) ? PlayAnimtion(0) : 0;
    // The loop waits for the opening clip to end, or starts with no delay if there is none.
    if (has(2)) Later("OnLoop", length, &UIBGUnit::OnLoop);
  } else if (has(1)) {
    // The object stays on until the closing clip has played; without that clip it goes off at
    // once.
    Later("OnClose", PlayAnimtion(1), &UIBGUnit::OnClose);
  } else {
    OnClose();
  }
}

float UIBGUnit::PlayAnimtion(int i) {
  auto* clips = Own<ScreenClips>();
  if (!clips || !clips->Has(i)) return 0;
  clips->Play(i);
  return clips->Length(i);
}

void UIBGUnit::SetBgTexture(Texture* tex, int difficulty) {
  texBg->texture = tex;
  SetBgColor(difficulty);
}

void UIBGUnit::SetBgColor(int difficulty) {
  TintForDifficulty(*texBg, difficulty);
}

void TintForDifficulty(TextureView& picture, int difficulty) {
  static constexpr Colour kTints[] = {{1, 1, 1, 1}, {0.549f, 0.482f, 0.819f, 1}, {0.85f, 0.45f, 0.45f, 1}};
  // Keeps the index below within the three tints: difficulty 3 takes kTints[2].
  if (difficulty < 1 || difficulty > 3) return;
  picture.SetShader(difficulty == 1 ? "" : "Quorven/ColorDodge");
  picture.colour = kTints[difficulty - 1];
}
