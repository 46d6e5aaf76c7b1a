#pragma once
#include "engine/ui/Atlas.h"
#include "engine/ui/ImageWidget.h"

// A named sprite of an atlas. An unknown or empty name draws nothing and keeps the size.
class AtlasSprite : public ImageWidget {
  CLASS(AtlasSprite, ImageWidget)
 public:
  Ref<Atlas> atlas;  // a new one keeps the sprite's name
  std::string sprite;

  AtlasSprite() { gradientOn = true; }
  const Atlas::Sprite* Found() const;  // with the borders; none for an unknown name
  void TakeNativeSize() override;
};
DESCRIBE(AtlasSprite, atlas, sprite)
