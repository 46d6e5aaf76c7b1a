#pragma once
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

// What a widget draws, in its object's space: corners of quads, lower left first, then clockwise.
struct WidgetShape {
  struct Part {
    Texture* texture = nullptr;  // none: plain colour
    DrawCall::Look look = DrawCall::Look::Picture;
    std::uint32_t firstVertex = 0;
  };
  std::vector<DrawVertex> vertices;
  std::vector<Part> parts;

  void Clear() { vertices.clear(), parts.clear(); }
  void Use(Texture* texture, DrawCall::Look look = DrawCall::Look::Picture);  // for the quads that follow
  void Quad(Rect box, Rect uv, std::uint32_t bottomColour, std::uint32_t topColour);
  void Quad(Rect box, Rect uv, std::uint32_t colour) { Quad(box, uv, colour, colour); }
};
