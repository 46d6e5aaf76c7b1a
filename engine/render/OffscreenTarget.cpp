#include "engine/render/OffscreenTarget.h"

#include "engine/render/CardMemory.h"

OffscreenTarget::~OffscreenTarget() = default;

// Its picture has a size and no pixels: they are on the graphics card.
void OffscreenTarget::Create(int width, int height, int depthBits) {
  Release();
  picture_.width = width;
  picture_.height = height;
  depthBits_ = depthBits;
}

void OffscreenTarget::Release() {
  CardMemory::Forget(*this);
}

Picture OffscreenTarget::Read() const {
  return Read(0, 0, width(), height());
}

Picture OffscreenTarget::Read(int x, int y, int width, int height) const {
  if (!CardMemory::current()) return {};
  return CardMemory::current()->Of(*this).Read(x, y, width, height);
}
