#pragma once
#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"
#include "engine/render/Texture.h"

// A named area of a picture file. "card.png.sprites" beside "card.png" lists them: {"name": [x, y, width, height], ...}
// in pixels from the lower left; without it the whole picture is one sprite by the file's name without its ending.
class Sprite : public Asset {
 public:
  Ref<Texture> texture;
  Rect area;
  Picture Cut() const;  // its own pixels
};
