#include "engine/ui/AtlasSprite.h"

#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(AtlasSprite)

const Atlas::Sprite* AtlasSprite::Found() const {
  return atlas ? atlas.get()->Find(sprite) : nullptr;
}

void AtlasSprite::TakeNativeSize() {
  const Atlas::Sprite* found = Found();
  if (!found) return;
  width = static_cast<int>(std::lround(static_cast<float>(found->width) * atlas->pixelSize));
  height = static_cast<int>(std::lround(static_cast<float>(found->height) * atlas->pixelSize));
}

bool AtlasSprite::Changed() {
  const Atlas* now = atlas.get();
  const std::size_t count = now ? now->sprites().size() : 0;
  const Texture* texture = now ? now->texture.get() : nullptr;
  bool changed = ImageWidget::Changed();
  if (now == shownAtlas_ && texture == shownTexture_ && count == shownCount_ && sprite == shownSprite_) return changed;
  shownAtlas_ = now;
  shownTexture_ = texture;
  shownCount_ = count;
  shownSprite_ = sprite;
  return true;
}

void AtlasSprite::Draw(WidgetShape& shape) {
  const Atlas::Sprite* found = Found();
  if (!found || !atlas->texture) return;
  const Rect pixels{static_cast<float>(found->x), static_cast<float>(found->y), static_cast<float>(found->width),
                    static_cast<float>(found->height)};
  DrawPicture(shape, atlas->texture.get(), pixels, found, atlas->pixelSize);
}
