#pragma once
#include "engine/ui/Atlas.h"
#include "engine/ui/Widget.h"

// What sprites and textures have in common: a part of them may be shown, and a gradient lies over them.
class ImageWidget : public Widget {
  CLASS(ImageWidget, Widget)
 public:
  NESTED_ENUM(Style, std::uint8_t, Simple, Sliced, Tiled, Filled)
  NESTED_ENUM(Direction, std::uint8_t, Horizontal, Vertical, Radial)

  Style style = Style::Simple;
  Fraction fill = 1;  // of a filled one
  Direction fillDirection = Direction::Horizontal;
  bool invertFill = false;
  bool gradientOn = false;
  Colour gradientTop, gradientBottom;

 protected:
  bool Changed() override;
  // Draws a part of a texture over its box, in its style. The borders are pixels of that part; pixelSize is their size.
  void DrawPicture(WidgetShape& shape, Texture* texture, Rect pixels, const Atlas::Sprite* borders, float pixelSize);

 private:
  struct Shown {
    Style style = Style::Simple;
    float fill = -1;
    Direction direction = Direction::Horizontal;
    bool invert = false, gradient = false;
    Colour top, bottom;
    friend bool operator==(const Shown&, const Shown&) = default;
  };
  Shown shown_;
};
DESCRIBE(ImageWidget, style, fill, fillDirection, invertFill, gradientOn, gradientTop, gradientBottom)
