/*
 * Gathers a widget's quads as loose corners, four to a quad, and notes where each run of the same
 * texture and look begins; Use has to come before the quads it is meant for.
 */
#include "engine/ui/WidgetShape.h"

void WidgetShape::Use(Texture* texture, DrawCall::Look look) {
  // Repeating the current pair opens no new part.
  if (!parts.empty() && parts.back().texture == texture && parts.back().look == look) return;
  parts.push_back({texture, look, static_cast<std::uint32_t>(vertices.size())});
}

void WidgetShape::Quad(Rect box, Rect uv, std::uint32_t bottomColour, std::uint32_t topColour) {
  const float right = box.x + box.width, top = box.y + box.height, u = uv.x + uv.width, v = uv.y + uv.height;
  vertices.push_back({{box.x, box.y, 0}, {uv.x, uv.y}, bottomColour});
  vertices.push_back({{box.x, top, 0}, {uv.x, v}, topColour});
  vertices.push_back({{right, top, 0}, {u, v}, topColour});
  vertices.push_back({{right, box.y, 0}, {u, uv.y}, bottomColour});
}
