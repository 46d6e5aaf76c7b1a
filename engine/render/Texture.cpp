/*
 * Holds pixels that are either given or made by a function when first asked for; version_ rises
 * with every change to them.
 */
#include "engine/render/Texture.h"

#include <algorithm>
#include <utility>

#include "engine/render/CardMemory.h"

Texture::~Texture() {
  CardMemory::Forget(*this);
}

const Picture& Texture::picture() const {
  if (make_ && picture_.empty()) picture_ = make_();
  return picture_;
}

// Drops only pixels that make_ can bring back.
void Texture::LetGo() const {
  if (make_) picture_.pixels = std::vector<std::uint8_t>();
}

void Texture::Set(Picture picture) {
  make_ = {};
  picture_ = std::move(picture);
  ++version_;
}

void Texture::SetLater(int width, int height, std::function<Picture()> make) {
  // Goes first, as it clears make_ and the size.
  Set({});
  picture_.width = width;
  picture_.height = height;
  make_ = std::move(make);
}

void Texture::SetPart(int x, int y, const Picture& part) {
  // Has the pixels made before make_ is cleared.
  picture();
  make_ = {};
  for (int row = 0; row < part.height; ++row)
    std::copy_n(part.At(0, row), static_cast<std::size_t>(part.width) * 4, picture_.At(x, y + row));
  ++version_;
}
