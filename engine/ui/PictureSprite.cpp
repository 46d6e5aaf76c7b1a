#include "engine/ui/PictureSprite.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PictureSprite)

void PictureSprite::TakeNativeSize() {
  NOT_BUILT;
}
