#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

// A texture with named rectangles.
class Atlas : public Asset {
 public:
  struct Sprite {
    std::string name;
    int x = 0, y = 0, width = 0, height = 0;  // pixels, from the texture's lower left corner
    int borderLeft = 0, borderRight = 0, borderTop = 0, borderBottom = 0;  // that slicing doesn't stretch
  };
  Ref<Texture> texture;
  float pixelSize = 1;
  std::vector<std::string> standIns;  // drawn for names that it lacks, each name its own; usually none

  const Sprite* Find(std::string_view name) const;
  const std::vector<Sprite>& sprites() const { return sprites_; }
  void Add(Sprite sprite);

  // Drawn by ourselves: panels, buttons and icons for screens without a template made by hand.
  static Atlas& House();

 private:
  std::vector<Sprite> sprites_;  // by name
};
