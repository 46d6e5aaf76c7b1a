#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

// Pixels of four bytes each: red, green, blue, alpha. The first row is the lowest one, as on screens and textures.
struct Picture {
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;

  Picture() = default;
  Picture(int w, int h) : width(w), height(h), pixels(static_cast<std::size_t>(w) * static_cast<std::size_t>(h) * 4) {}
  bool empty() const { return pixels.empty(); }
  std::uint8_t* At(int x, int y) {
    return &pixels[(static_cast<std::size_t>(y) * static_cast<std::size_t>(width) + static_cast<std::size_t>(x)) * 4];
  }
  const std::uint8_t* At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }
};
