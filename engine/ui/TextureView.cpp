/*
 * Draws a chosen part of a texture through DrawPicture. Changed compares the texture and the part
 * with those it noted last, so swapping either one counts as a change.
 */
#include "engine/ui/TextureView.h"

#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(TextureView)

void TextureView::TakeNativeSize() {
  if (texture) SetSize(texture->width(), texture->height());
}

bool TextureView::Changed() {
  bool changed = ImageWidget::Changed();
  if (texture.get() == shownTexture_ && shownPart == shownRect_) return changed;
  shownTexture_ = texture.get();
  shownRect_ = shownPart;
  return true;
}

void TextureView::Draw(WidgetShape& shape) {
  Texture* shown = texture.get();
  if (!shown) return;
  const float across = static_cast<float>(std::max(shown->width(), 1)),
              up = static_cast<float>(std::max(shown->height(), 1));
  // shownPart is in shares of the texture, the rectangle passed on in texels: {0.5, 0, 0.5, 1} of
  // 256 by 128 becomes {128, 0, 128, 128}.
  DrawPicture(shape, shown, {shownPart.x * across, shownPart.y * up, shownPart.width * across, shownPart.height * up},
              nullptr, 1);
}
