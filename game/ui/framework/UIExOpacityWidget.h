#pragma once
#include "engine/scene/Component.h"

class Widget;

// Lets a clip drive the alpha of the widget on its object.
class UIExOpacityWidget : public Component {
  CLASS(UIExOpacityWidget, Component)
 public:
  float kOpacity = 1;

  void SetWidgetAlpha(float value);

  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Ref<Widget> _widget;
};
DESCRIBE(UIExOpacityWidget, kOpacity)
