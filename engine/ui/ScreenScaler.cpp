#include "engine/ui/ScreenScaler.h"

#include <cmath>

#include "engine/render/Screen.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Interface.h"
#include "engine/ui/WidthFit.h"

REGISTER_CLASS(ScreenScaler)

int ScreenScaler::ActiveHeight() const {
  constexpr Vec2 kWide{1280, 720}, kUpright{780, 1386};
  if (!matchWidth) return static_cast<int>(kWide.y);
  const Vec2 screen = Interface::Current().ScreenSize(), least = Upright() ? kUpright : kWide;
  const float byWidth = least.x * screen.y / screen.x;
  return static_cast<int>(std::lround(matchHeight ? std::max(least.y, byWidth) : byWidth));
}

int ScreenScaler::ActiveWidth() const {
  const Vec2 screen = Interface::Current().ScreenSize();
  return static_cast<int>(std::lround(static_cast<float>(ActiveHeight()) * screen.x / screen.y));
}

float ScreenScaler::UnitsPerPixel() const {
  return static_cast<float>(ActiveHeight()) / Interface::Current().ScreenSize().y;
}

bool ScreenScaler::Upright() {
  const Vec2 screen = Interface::Current().ScreenSize();
  return screen.y > screen.x;
}

void ScreenScaler::Refresh() {
  appliedScreen_ = Interface::Current().ScreenSize();
  appliedHeight_ = ActiveHeight();
  object().SetLocalScale(Vec3::One() * (2 / static_cast<float>(appliedHeight_)));
  for (WidthFit* screen : object().BelowAll<WidthFit>()) screen->Refresh();
  for (EdgeAnchor* anchor : object().BelowAll<EdgeAnchor>()) anchor->Refresh();
}

void ScreenScaler::OnCreated() {
  Screen::WhenResized(this, [this] { Refresh(); });
  Refresh();
}
void ScreenScaler::OnEnabled() {
  Interface::Current().Enter(*this);
  Refresh();
}
void ScreenScaler::OnDisabled() {
  Interface::Current().Leave(*this);
}
void ScreenScaler::OnFrame() {
  if (appliedScreen_ != Interface::Current().ScreenSize() || appliedHeight_ != ActiveHeight()) Refresh();
}

ScreenScaler* ScreenScaler::Find() {
  const std::vector<ScreenScaler*>& live = Interface::Current().scalers();
  return live.empty() ? nullptr : live[0];
}

ScreenScaler* ScreenScaler::Above(const SceneObject& object) {
  ScreenScaler* above = object.Above<ScreenScaler>(true);
  return above ? above : Find();
}
