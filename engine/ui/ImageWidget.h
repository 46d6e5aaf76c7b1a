#pragma once
#include "engine/ui/Widget.h"

// What sprites and textures have in common: a part of them may be shown, and a gradient lies over them.
class ImageWidget : public Widget {
  CLASS(ImageWidget, Widget)
 public:
  enum class Style : std::uint8_t { Simple, Sliced, Tiled, Filled };
  enum class Direction : std::uint8_t { Horizontal, Vertical, Radial };

  Style style = Style::Simple;
  Fraction fill = 1;  // of a filled one
  Direction fillDirection = Direction::Horizontal;
  bool invertFill = false;
  bool gradientOn = false;
  Colour gradientTop, gradientBottom;
};
DESCRIBE(ImageWidget, style, fill, fillDirection, invertFill, gradientOn, gradientTop, gradientBottom)
