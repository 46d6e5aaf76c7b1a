#pragma once
#include <algorithm>

#include "engine/assets/PictureFiles.h"

// What stands before the background, alone: the same picture taken before black and before white. A square from the
// middle.
inline Picture CutOut(const Picture& onBlack, const Picture& onWhite) {
  Picture cut(onBlack.height, onBlack.height);
  const int left = (onBlack.width - onBlack.height) / 2;
  for (int y = 0; y < cut.height; ++y)
    for (int x = 0; x < cut.width; ++x) {
      const std::uint8_t *dark = onBlack.At(x + left, y), *bright = onWhite.At(x + left, y);
      const int alpha = 255 - std::clamp(bright[1] - dark[1], 0, 255);  // how little of the background shows
      std::uint8_t* pixel = cut.At(x, y);
      for (int i = 0; i < 3; ++i)
        pixel[i] = static_cast<std::uint8_t>(alpha > 0 ? std::min(dark[i] * 255 / alpha, 255) : 0);
      pixel[3] = static_cast<std::uint8_t>(alpha);
    }
  return cut;
}
