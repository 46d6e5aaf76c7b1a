/*
 * Switches an object between its usual place and an upright one whenever the window's orientation
 * flips. Resizing and enabling both lead to Refresh, which acts only if the orientation differs
 * from the one noted in moved. Position and scale come back from saved values, while turn and size
 * are undone by the opposite step.
 */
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
  // Turn and size work relative to the present state, so a second pass in the same orientation
  // would turn the object twice.
  if (upright == moved) return;
  moved = upright;
  if (upright) usualPosition = object().local().position, usualScale = object().local().scale;
  if (scale != 1) object().SetLocalScale(upright ? usualScale * scale : usualScale);
  if (turn != 0) object().SetLocalRotation(object().local().rotation * Euler({0, 0, upright ? turn : -turn}));
  if (size != Vec2()) ExchangeSize();
  if (shift == Vec2() || Own<EdgeAnchor>()) return;
  object().SetLocalPosition(upright ? usualPosition + Vec3{shift.x, shift.y, 0} : usualPosition);
}

// Keeps the one that isn't in use.
void UprightPlace::ExchangeSize() {
  // Copied first because size is overwritten below. A widget of 200 by 100 with size 100 by 150
  // becomes 100 by 150, and size keeps 200 by 100 for the way back.
  const Vec2 wanted = size;
  if (auto* area = Own<TapArea>()) size = std::exchange(area->size, wanted);
  if (auto* panel = Own<Panel>()) size = std::exchange(panel->baseClip.size, wanted);
  Widget* widget = Own<Widget>();
  if (!widget) return;
  size = {static_cast<float>(widget->width), static_cast<float>(widget->height)};
  widget->SetSize(static_cast<int>(std::lround(wanted.x)), static_cast<int>(std::lround(wanted.y)));
}
