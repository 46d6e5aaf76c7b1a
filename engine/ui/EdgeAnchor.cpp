/*
 * Finds a box in the space of the container or the screen, picks the point of it that belongs to
 * the side, and moves the object there through world coordinates. Without a container it needs a
 * ScreenScaler above it, or else nothing moves.
 */
#include "engine/ui/EdgeAnchor.h"

#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/UprightPlace.h"

REGISTER_CLASS(EdgeAnchor)

void EdgeAnchor::Refresh() {
  if (!switchedOn()) return;
  const SceneObject* space = container.get();
  Rect box;
  if (space) {
    if (const Widget* widget = space->Own<Widget>()) {
      box = widget->LocalBox();
    } else if (const Panel* panel = space->Own<Panel>()) {
      const ClipBox clip = panel->ShownClip();
      // An unclipped panel has its view around its own origin, a clipping one around the centre of
      // its clip.
      const Vec2 size = panel->ViewSize(), centre = panel->clipping == Clipping::None ? Vec2{} : clip.centre;
      box = {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
    } else {
      const WidgetBox around = BoundsOf(*space);
      box = {around.min.x, around.min.y, around.Size().x, around.Size().y};
    }
  } else {
    const ScreenScaler* scaler = ScreenScaler::Above(object());
    if (!scaler) return;
    space = &scaler->object();
    const float width = static_cast<float>(scaler->ActiveWidth()), height = static_cast<float>(scaler->ActiveHeight());
    // The scaler's origin is the middle of the screen: a width of 1280 runs from -640 to 640.
    box = {-width / 2, -height / 2, width, height};
  }
  const UprightPlace* place = ScreenScaler::Upright() ? Own<UprightPlace>() : nullptr;
  const Vec2 share = ShareOf(side), offset = place ? pixelOffset + place->shift : pixelOffset;
  const Vec3 at{box.x + share.x * box.width + offset.x, box.y + share.y * box.height + offset.y, 0};
  // SetPosition changes all three coordinates, so the local depth is kept here and put back
  // afterwards.
  const float depth = object().local().position.z;
  object().SetPosition(space->ToWorld(at));
  const Vec3 local = object().local().position;
  object().SetLocalPosition({local.x, local.y, depth});
}
