#pragma once
#include "engine/scene/Component.h"

class Widget;

// Makes it as large as the whole screen.
void CoverScreen(Widget& widget);

// Fit pictures made for 1280 x 720 to screens of other shapes.

class UIExFullScreenScale : public Component {
  CLASS(UIExFullScreenScale, Component)
 public:
  float sx = 1, sy = 1;

  void OnFirstFrame() override;
};
DESCRIBE(UIExFullScreenScale, sx, sy)

class UIExFullScreenTexture : public Component {
  CLASS(UIExFullScreenTexture, Component)
 public:
  NESTED_ENUM(eControlSize, std::int32_t, Width, Height, All, WidthHalfAndHeight)
  eControlSize m_controlSize = eControlSize::All;

  void OnFirstFrame() override;

 private:
  void Fit();
};
DESCRIBE(UIExFullScreenTexture, m_controlSize)

class UIExFullScreenTextureWidth : public Component {
  CLASS(UIExFullScreenTextureWidth, Component)
 public:
  void OnFirstFrame() override;
};
