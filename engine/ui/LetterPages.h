#pragma once
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Texture.h"

class Font;

// A drawn letter: its part of a page, and its box in pixels from the pen.
struct DrawnLetter {
  Texture* page = nullptr;  // none for spaces
  Rect uv, box;
};

// Textures filled with letters as labels need them.
class LetterPages {
 public:
  const DrawnLetter& Find(const Font& font, std::uint32_t glyph, int pixels);

 private:
  bool Place(int width, int height, int& x, int& y);
  std::unordered_map<std::uint64_t, DrawnLetter> letters_;
  std::vector<std::unique_ptr<Texture>> pages_;
  int x_ = 0, y_ = 0, rowHeight_ = 0;  // the next free place of the last page
};
