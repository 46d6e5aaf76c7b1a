#pragma once
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"

// A slider, or a bar that shows progress.
class ValueBar : public Component, public PointerListener {
  CLASS(ValueBar, Component)
 public:
  Part<Widget> background;       // its box is the way of the value
  Part<ImageWidget> foreground;  // is filled
  Part<SceneObject> marker;      // stands at the value
  bool vertical = false;
  bool settable = true;  // by the player
  int steps = 0;         // 0: none
  Handlers onChanged;    // after every change, also by code, before SetValue returns

  float value() const { return value_; }
  void SetValue(float value);  // clamped to 0..1

  void OnPressed(bool down) override;
  void OnDragged(Vec2 units) override;
  void OnEnabled() override;

 private:
  void Follow();
  void Show();
  Fraction value_ = 0;
};
DESCRIBE(ValueBar, background, foreground, marker, vertical, settable, steps, onChanged)
