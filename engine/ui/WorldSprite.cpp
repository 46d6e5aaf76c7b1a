/*
 * Turns a sprite into four corners in world space and one draw call of two triangles, appended to
 * the shared draw list. Sprites that aren't live, seen by the camera or visible in colour add
 * nothing.
 */
#include "engine/ui/WorldSprite.h"

#include "engine/render/SceneCamera.h"
#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(WorldSprite)

void WorldSprite::AddTriangles(const SceneCamera& camera, DrawList& list) {
  if (!Live() || !camera.Sees(object())) return;
  constexpr int kQueue = 3000;
  const Atlas& from = atlas ? *atlas : Atlas::House();
  const Atlas::Sprite* found = from.Find(sprite);
  // An empty name means a plain rectangle, but a name that the atlas lacks draws nothing.
  if (colour.a <= 0 || (!found && !sprite.empty())) return;
  Texture* texture = found ? from.texture.get() : nullptr;
  Rect uv{0, 0, 1, 1};
  if (texture) {
    const float across = 1 / static_cast<float>(texture->width()), up = 1 / static_cast<float>(texture->height());
    uv = {static_cast<float>(found->x) * across, static_cast<float>(found->y) * up,
          static_cast<float>(found->width) * across, static_cast<float>(found->height) * up};
  }
  const auto first = static_cast<std::uint32_t>(list.vertices.size());
  const std::uint32_t packed = Packed(colour);
  for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
    // With a pivot of 0.5 and a width of 2 the corners lie at -1 and 1.
    const Vec3 local{(corner.x - pivot.x) * size.x, (corner.y - pivot.y) * size.y, 0};
    list.vertices.push_back(
        {object().ToWorld(local), {uv.x + corner.x * uv.width, uv.y + corner.y * uv.height}, packed});
  }
  DrawCall& call = list.calls.emplace_back();
  call.texture = texture;
  call.queue = kQueue + order;
  call.firstIndex = static_cast<std::uint32_t>(list.indices.size());
  call.indices = 6;
  // Indices count from the start of the whole list, hence the offset by first.
  for (std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) list.indices.push_back(first + corner);
}
