/*
 * Draws one named sprite of its atlas, or of the house atlas when none is set. Found looks the
 * name up anew each time, so no pointer to a sprite is kept while the atlas changes.
 */
#include "engine/ui/AtlasSprite.h"

#include "engine/ui/WidgetShape.h"

REGISTER_CLASS(AtlasSprite)

const Atlas* AtlasSprite::ShownAtlas() const {
  return atlas.isSet() ? atlas.get() : &Atlas::House();
}

const Atlas::Sprite* AtlasSprite::Found() const {
  const Atlas* from = sprite.empty() ? nullptr : ShownAtlas();
  return from ? from->Find(sprite) : nullptr;
}

void AtlasSprite::TakeNativeSize() {
  const Atlas::Sprite* found = Found();
  if (!found) return;
  const float pixelSize = ShownAtlas()->pixelSize;
  // Rounded to whole units: 33 pixels at a pixelSize of 0.5 make 16.5, thus 17.
  width = static_cast<int>(std::lround(static_cast<float>(found->width) * pixelSize));
  height = static_cast<int>(std::lround(static_cast<float>(found->height) * pixelSize));
}

bool AtlasSprite::Changed() {
  const Atlas* now = ShownAtlas();
  // The count reveals sprites added since the last look, which may include the one that was
  // missing.
  const std::size_t count = now ? now->sprites().size() : 0;
  const Texture* texture = now ? now->texture.get() : nullptr;
  // Asked before the early return, so the base class gets its check every time.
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
  const Atlas* from = ShownAtlas();
  if (!found || !from->texture) return;
  const Rect pixels{static_cast<float>(found->x), static_cast<float>(found->y), static_cast<float>(found->width),
                    static_cast<float>(found->height)};
  DrawPicture(shape, from->texture.get(), pixels, found, from->pixelSize);
}
