#include "engine/ui/AtlasSprite.h"

#include "engine/base/Log.h"

REGISTER_CLASS(AtlasSprite)

const Atlas::Sprite* AtlasSprite::Found() const {
  NOT_BUILT;
  return {};
}
void AtlasSprite::TakeNativeSize() {
  NOT_BUILT;
}
