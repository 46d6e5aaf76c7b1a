#pragma once
#include "engine/ui/Atlas.h"
#include "engine/ui/ImageWidget.h"

// A named sprite of an atlas. An unknown or empty name draws nothing and keeps the size.
class AtlasSprite : public ImageWidget {
  CLASS(AtlasSprite, ImageWidget)
 public:
  Ref<Atlas> atlas;  // none: the house atlas; a new one keeps the sprite's name
  std::string sprite;

  AtlasSprite() { gradientOn = true; }
  const Atlas* ShownAtlas() const;
  const Atlas::Sprite* Found() const;  // with the borders; none for an unknown name
  void TakeNativeSize() override;

 protected:
  bool Changed() override;
  void Draw(WidgetShape& shape) override;

 private:
  const Atlas* shownAtlas_ = nullptr;
  const Texture* shownTexture_ = nullptr;
  std::size_t shownCount_ = 0;
  std::string shownSprite_;
};
DESCRIBE(AtlasSprite, atlas, sprite)
