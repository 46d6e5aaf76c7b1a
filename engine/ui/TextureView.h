#pragma once
#include "engine/render/Texture.h"
#include "engine/ui/ImageWidget.h"

// A whole texture: a picture, a downloaded one, or what a camera or a film shows. Without one it draws nothing.
class TextureView : public ImageWidget {
  CLASS(TextureView, ImageWidget)
 public:
  Ref<Texture> texture;
  Rect shownPart{0, 0, 1, 1};

  TextureView() { style = Style::Filled; }  // whole as long as its fill is 1

  void TakeNativeSize() override;

 protected:
  bool Changed() override;
  void Draw(WidgetShape& shape) override;

 private:
  const Texture* shownTexture_ = nullptr;
  Rect shownRect_;
};
DESCRIBE(TextureView, texture)
