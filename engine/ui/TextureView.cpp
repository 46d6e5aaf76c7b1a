#include "engine/ui/TextureView.h"

#include "engine/base/Log.h"

REGISTER_CLASS(TextureView)

void TextureView::TakeNativeSize() {
  NOT_BUILT;
}
