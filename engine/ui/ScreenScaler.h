#pragma once
#include "engine/scene/Component.h"

// Scales the design screen of 1280 x 720 units to the real one; stands on the root object of the interface, "UIRoot" or
// "UI Root". The screen is always 2 world units high. An upright one is only 780 units wide, so that texts stay
// readable and buttons as large as a finger: there UprightPlace moves parts one below the other, and WidthFit shrinks
// the rest. They need the height of a telephone, 1386 units: a lower window shows more at its sides.
class ScreenScaler : public Component {
  CLASS(ScreenScaler, Component)
 public:
  bool matchWidth = true;
  bool matchHeight = true;  // with both, the whole 1280 x 720 stay visible

  int ActiveHeight() const;  // of the screen, in interface units
  int ActiveWidth() const;
  float UnitsPerPixel() const;
  void Refresh();  // scales its object anew, and all anchors below it

  static bool Upright();                                  // the screen is higher than wide
  static ScreenScaler* Find();                            // the first live one
  static ScreenScaler* Above(const SceneObject& object);  // on one of the objects above, or the first live one

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  Vec2 appliedScreen_;
  int appliedHeight_ = 0;
};
DESCRIBE(ScreenScaler, matchWidth, matchHeight)
