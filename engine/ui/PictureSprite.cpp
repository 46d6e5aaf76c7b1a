/*
 * Draws its sprite's area of the texture and notices when another sprite is set.
 */
#include "engine/ui/PictureSprite.h"

#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(PictureSprite)

void PictureSprite::TakeNativeSize() {
  if (picture) SetSize(static_cast<int>(picture->area.width), static_cast<int>(picture->area.height));
}

bool PictureSprite::Changed() {
  // Asked first, so that the base class's check also runs when the picture alone decides.
  bool changed = ImageWidget::Changed();
  if (picture.get() == shownPicture_) return changed;
  shownPicture_ = picture.get();
  return true;
}

void PictureSprite::Draw(WidgetShape& shape) {
  if (picture && picture->texture) DrawPicture(shape, picture->texture.get(), picture->area, nullptr, 1);
}
