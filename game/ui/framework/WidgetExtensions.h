#pragma once
#include "engine/scene/Component.h"

// Shows and hides the object of a widget, or of what holds widgets; none is allowed.
class WidgetExtensions {
 public:
  static void SetActive(Component* widget, bool value) {
    if (widget) widget->object().SwitchOn(value);
  }
  template <class T>
  static void SetActive(const Ref<T>& widget, bool value) {
    SetActive(widget.get(), value);
  }
};
using WidgetContainerExtensions = WidgetExtensions;
