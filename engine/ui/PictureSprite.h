#pragma once
#include "engine/render/Texture.h"
#include "engine/ui/ImageWidget.h"

// A sprite cut out of a picture file.
class SpritePicture : public Asset {
 public:
  Ref<Texture> texture;
  Rect pixels;             // its part of the texture
  Vec2 pivot{0.5f, 0.5f};  // share of its size
};

// Shows such a sprite outside any atlas.
class PictureSprite : public ImageWidget {
  CLASS(PictureSprite, ImageWidget)
 public:
  Ref<SpritePicture> picture;

  void TakeNativeSize() override;
};
DESCRIBE(PictureSprite, picture)
