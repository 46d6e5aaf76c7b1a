/*
 * Scrolls a panel by a share of the remaining way each frame.
 */
#include "engine/ui/Glide.h"

#include <cmath>

#include "engine/scene/Clock.h"

REGISTER_CLASS(Glide)

Glide& Glide::To(Panel& panel, Vec3 localPosition, float strength) {
  Glide* glide = panel.Own<Glide>();
  if (!glide) glide = panel.object().Attach<Glide>();
  glide->target = localPosition;
  glide->strength = strength;
  glide->SwitchOn(true);
  return *glide;
}

void Glide::OnFrame() {
  constexpr float kNear = 0.5f;
  Panel* panel = Own<Panel>();
  const Vec3 rest = target - object().local().position;
  const Vec2 way{rest.x, rest.y};
  if (!panel) return SwitchOn(false);
  // The share follows the time passed: strength 8 and 0.05 seconds give about 0.33.
  if (Length(way) > kNear) return panel->ScrollBy(way * (1 - std::exp(-strength * Clock::RealFrameTime())));
  panel->ScrollBy(way);
  // Off before the handlers run, so one that calls To starts a new glide.
  SwitchOn(false);
  onArrived.Call();
}
