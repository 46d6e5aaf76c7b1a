#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class Texture;
class Material;

// What the interface hands to the renderer: triangles in world units, in the order they are drawn.
struct DrawVertex {
  Vec3 position;
  Vec2 uv;
  std::uint32_t colour = 0xFFFFFFFF;  // red in the lowest byte
};

struct DrawCall {
  enum class Look : std::uint8_t { Picture, Letters };  // letters: only the texture's alpha counts
  Ref<Texture> texture;                                 // none: plain colour
  Ref<Material> material;                               // none: the usual one
  Look look = Look::Picture;
  Rect clip;         // in world units; none when its width is 0
  Vec2 softness;     // width of the fading border of the clip
  int queue = 3000;  // shared with the materials of models: higher is drawn later
  std::uint32_t firstIndex = 0, indices = 0;
};

struct DrawList {
  std::vector<DrawVertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<DrawCall> calls;
  void Clear() {
    vertices.clear();
    indices.clear();
    calls.clear();
  }
};
