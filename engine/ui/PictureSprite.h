#pragma once
#include "engine/assets/Sprite.h"
#include "engine/ui/ImageWidget.h"

// Shows a sprite that was cut out of a picture file, outside any atlas.
class PictureSprite : public ImageWidget {
  CLASS(PictureSprite, ImageWidget)
 public:
  Ref<Sprite> picture;

  void TakeNativeSize() override;

 protected:
  bool Changed() override;
  void Draw(WidgetShape& shape) override;

 private:
  const Sprite* shownPicture_ = nullptr;
};
DESCRIBE(PictureSprite, picture)
