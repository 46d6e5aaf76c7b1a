#include "engine/render/Texture.h"

#include <algorithm>

#include "engine/render/CardMemory.h"

Texture::~Texture() {
  CardMemory::Forget(*this);
}

void Texture::Set(Picture picture) {
  picture_ = std::move(picture);
  ++version_;
}

void Texture::SetPart(int x, int y, const Picture& part) {
  for (int row = 0; row < part.height; ++row)
    std::copy_n(part.At(0, row), static_cast<std::size_t>(part.width) * 4, picture_.At(x, y + row));
  ++version_;
}
