#pragma once
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/Handlers.h"
#include "engine/ui/Pointer.h"

// Shows where a list stands, and how much of it is seen.
class ScrollBar : public Component, public PointerListener {
  CLASS(ScrollBar, Component)
 public:
  Part<Widget> background, thumb;
  bool vertical = true;
  Handlers onChanged;  // also of changes by code

  float value() const { return value_; }  // 0 at the top or left
  void SetValue(float value);
  float size() const { return size_; }  // the thumb's share
  void SetSize(float size);

  void OnPressed(bool down) override;
  void OnDragged(Vec2 units) override;
  void OnEnabled() override;

 private:
  void Show();
  Fraction value_ = 0, size_ = 1;
};
DESCRIBE(ScrollBar, background, thumb, vertical, onChanged)
