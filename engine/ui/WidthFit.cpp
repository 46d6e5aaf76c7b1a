/*
 * Scales a screen down when the window is upright, so that its widgets fit into the width and
 * height there. ReachOf walks the object tree once and finds how far the widgets extend from the
 * screen's middle; Refresh keeps that reach and works out the scale from it on each call. A screen
 * that was shrunk gets its full size back on the first Refresh in a wide window.
 */
#include "engine/ui/WidthFit.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/UprightPlace.h"
#include "engine/ui/Widget.h"

REGISTER_CLASS(WidthFit)

static Vec2 ReachOf(const SceneObject& part, const SceneObject& screen) {
  constexpr Vec2 kCovers{1280, 1500};  // as wide as the whole design, or higher than any window
  const EdgeAnchor* anchor = part.Own<EdgeAnchor>();
  // An empty result leaves out the children too, as the walk stops here.
  if ((anchor && !anchor->container) || part.name == "Shadow") return {};
  const auto reach = [&](Rect box) {
    const Vec3 low = screen.ToLocal(part.ToWorld({box.x, box.y, 0}));
    const Vec3 high = screen.ToLocal(part.ToWorld({box.x + box.width, box.y + box.height, 0}));
    if (std::abs(high.x - low.x) >= kCovers.x || std::abs(high.y - low.y) >= kCovers.y) return Vec2();
    return Vec2{std::max(std::abs(low.x), std::abs(high.x)), std::max(std::abs(low.y), std::abs(high.y))};
  };
  const Panel* panel = part.Own<Panel>();
  // A clipping panel counts by its clip area alone, since its content may be far longer than what
  // shows.
  if (panel && panel->clipping == Clipping::SoftClip) {
    const auto& [centre, size] = panel->ShownClip();
    return reach({centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y});
  }
  const Widget* widget = part.Own<Widget>();
  Vec2 result = widget ? reach(widget->LocalBox()) : Vec2();
  for (const SceneObject* child : part.children()) {
    const Vec2 other = ReachOf(*child, screen);
    result = {std::max(result.x, other.x), std::max(result.y, other.y)};
  }
  return result;
}

void WidthFit::Refresh() {
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  const bool upright = scaler && ScreenScaler::Upright();
  if (!upright && !shrunk_) return;
  shrunk_ = upright;
  for (UprightPlace* place : object().BelowAll<UprightPlace>(true)) place->Refresh();
  object().SetLocalScale(Vec3::One());
  if (!upright) return;
  // Measured once and then reused, so widgets that appear later don't change the scale.
  if (reach_ == Vec2()) reach_ = ReachOf(object(), object());
  constexpr float kBar = 60;  // what stands along the upper edge of each screen
  const float width = static_cast<float>(scaler->ActiveWidth()) / 2;
  const float height = static_cast<float>(scaler->ActiveHeight()) / 2 - kBar;
  // With an active size of 720 by 1280 and a reach of 640 by 360, the width allows 360 / 640 =
  // 0.5625 and the height more than 1, so 0.5625 is taken. The inner 1 keeps an empty reach from
  // dividing by zero.
  const float scale = std::min({1.0f, width / std::max(1.0f, reach_.x), height / std::max(1.0f, reach_.y)});
  object().SetLocalScale(Vec3::One() * scale);
}
