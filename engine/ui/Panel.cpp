/*
 * Keeps a panel known to the Interface from creation to destruction, and moves its clip against
 * its contents. Render queues are found by the Interface.
 */
#include "engine/ui/Panel.h"

#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/UprightPlace.h"

REGISTER_CLASS(Panel)

void Panel::OnCreated() {
  Interface::Current().Enter(*this);
}
void Panel::OnDestroyed() {
  Interface::Current().Leave(*this);
}

void Panel::SetClipShift(Vec2 shift) {
  if (shift == clipShift_) return;
  clipShift_ = shift;
  // The new shift is already set when handlers run, and setting it again calls nobody.
  onClipMoved.Call();
}

void Panel::ScrollBy(Vec2 distance) {
  SceneObject& contents = object();
  contents.SetLocalPosition(contents.local().position + Vec3{distance.x, distance.y, 0});
  const Vec3 scale = contents.local().scale;
  // The clip lies in the space of the moved object, so it goes the other way, divided by the
  // scale: 10 at scale 2 shifts it by -5. A scale of 0 counts as 1.
  SetClipShift(clipShift_ - Vec2{distance.x / (scale.x != 0 ? scale.x : 1), distance.y / (scale.y != 0 ? scale.y : 1)});
}

Vec2 Panel::ViewSize() const {
  if (clipping != Clipping::None) return baseClip.size;
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  if (!scaler) return {1280, 720};
  return {static_cast<float>(scaler->ActiveWidth()), static_cast<float>(scaler->ActiveHeight())};
}

void Panel::RefreshAnchors() {
  if (auto* place = Own<UprightPlace>()) place->Refresh();  // a list measures its clip before anybody sees it
  for (EdgeAnchor* anchor : object().BelowAll<EdgeAnchor>()) anchor->Refresh();
}

int Panel::RenderQueue() const {
  return Interface::Current().RenderQueueOf(*this);
}
