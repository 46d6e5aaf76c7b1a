/*
 * Copies a sprite's area out of its texture's picture, row by row; without a texture the answer is
 * a default picture.
 */
#include "engine/assets/Sprite.h"

#include <algorithm>

Picture Sprite::Cut() const {
  if (!texture) return {};
  const Picture& whole = texture->picture();
  Picture cut(static_cast<int>(area.width), static_cast<int>(area.height));
  for (int row = 0; row < cut.height; ++row)
    std::copy_n(whole.At(static_cast<int>(area.x), static_cast<int>(area.y) + row),
                static_cast<std::size_t>(cut.width) * 4, cut.At(0, row));
  return cut;
}
