#include "engine/ui/UprightPlace.h"

#include <cmath>

#include "engine/render/Screen.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScreenScaler.h"

REGISTER_CLASS(UprightPlace)

void UprightPlace::OnCreated() {
  Screen::WhenResized(this, [this] { Refresh(); });
}

void UprightPlace::Refresh() {
  const bool upright = ScreenScaler::Upright();
  if (upright == moved_) return;
  moved_ = upright;
  if (upright) usualPosition_ = object().local().position, usualScale_ = object().local().scale;
  if (scale != 1) object().SetLocalScale(upright ? usualScale_ * scale : usualScale_);
  if (size != Vec2()) ExchangeSize();
  if (shift == Vec2() || Own<EdgeAnchor>()) return;
  object().SetLocalPosition(upright ? usualPosition_ + Vec3{shift.x, shift.y, 0} : usualPosition_);
}

// Keeps the one that isn't in use.
void UprightPlace::ExchangeSize() {
  const Vec2 wanted = size;
  if (auto* area = Own<TapArea>()) size = std::exchange(area->size, wanted);
  if (auto* panel = Own<Panel>()) size = std::exchange(panel->baseClip.size, wanted);
  Widget* widget = Own<Widget>();
  if (!widget) return;
  size = {static_cast<float>(widget->width), static_cast<float>(widget->height)};
  widget->SetSize(static_cast<int>(std::lround(wanted.x)), static_cast<int>(std::lround(wanted.y)));
}
