/*
 * Fits widgets and objects to the shape of the screen. CoverScreen takes its size from the scaler
 * above the widget, while the texture components convert the pixel size into interface units
 * through Fitted. UIExFullScreenTexture fits again at each resize; the others do it once, on their
 * first frame.
 */
#include "game/ui/framework/ScreenFitting.h"

#include <cmath>

#include "engine/render/Screen.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TextureView.h"

REGISTER_CLASS(UIExFullScreenScale)
REGISTER_CLASS(UIExFullScreenTexture)
REGISTER_CLASS(UIExFullScreenTextureWidth)

void CoverScreen(Widget& widget) {
  constexpr int kSpare = 1;  // against a bright seam
  if (const auto* scaler = widget.Above<ScreenScaler>(true))
    widget.SetSize(scaler->ActiveWidth() + kSpare, scaler->ActiveHeight() + kSpare);
}

void UIExFullScreenScale::OnFirstFrame() {
  const Vec2 screen = Interface::Current().ScreenSize();
  const float shape = screen.x / screen.y;
  // Shapes near 16:9 (1.78) need no scaling, and those narrower than 1.3 are left as they are.
  if (shape < 1.3f || (shape >= 1.7f && shape < 2)) return;
  // At 2400 x 1080 this gives 2 - 0.8 = 1.2, used as it is; at 1024 x 768 it gives 2 - 1.333 =
  // 0.667, which the factor 2 below turns into 1.333.
  sx = sy = 2 - 1280 * screen.y / (720 * screen.x);
  const float scale = sx * (shape >= 2 ? 1 : shape >= 1.6f ? 1.5f : 2);
  object().SetLocalScale({scale, scale, 1});
}

// The widget to fit, and the screen's size in interface units; none without a root that scales the interface.
static Widget* Fitted(const Component& component, Vec2& screen) {
  const auto* scaler = component.Above<ScreenScaler>(true);
  if (!scaler) return nullptr;
  const Vec2 pixels = Interface::Current().ScreenSize();
  const auto height = static_cast<float>(scaler->ActiveHeight());
  // 2400 x 1080 pixels at an active height of 720 make 1600 x 720 units.
  screen = {pixels.x / pixels.y * height, height};
  Widget* texture = component.Own<TextureView>();
  return texture ? texture : component.Own<AtlasSprite>();
}

void UIExFullScreenTexture::OnFirstFrame() {
  Fit();
  Screen::WhenResized(this, [this] { Fit(); });
}

void UIExFullScreenTexture::Fit() {
  Vec2 screen;
  Widget* widget = Fitted(*this, screen);
  if (!widget) return;
  if (m_controlSize != eControlSize::Height) widget->width = static_cast<int>(screen.x);
  if (m_controlSize == eControlSize::Width) return;
  widget->height = static_cast<int>(screen.y);
  // Replaces the full width set above, 1600 becoming 800, and rounds up so that no half unit is
  // missing. A sprite keeps the full width.
  if (m_controlSize == eControlSize::WidthHalfAndHeight && Own<TextureView>())
    widget->width = static_cast<int>(std::ceil(screen.x * 0.5f));
}

void UIExFullScreenTextureWidth::OnFirstFrame() {
  Vec2 screen;
  if (Widget* widget = Fitted(*this, screen)) widget->width = static_cast<int>(screen.x);
}
