#include "engine/render/OffscreenTarget.h"

#include "engine/base/Log.h"

OffscreenTarget::~OffscreenTarget() {
  Release();
}

void OffscreenTarget::Create(int width, int height, int depthBits) {
  Release();
  picture_.width = width;
  picture_.height = height;
  depthBits_ = depthBits;
}

void OffscreenTarget::Release() {}

Picture OffscreenTarget::Read() const {
  return Read(0, 0, width(), height());
}

Picture OffscreenTarget::Read(int, int, int, int) const {
  NOT_BUILT;
  return {};
}
