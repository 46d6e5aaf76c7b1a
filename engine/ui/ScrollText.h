#pragma once
#include "engine/ui/Pointer.h"
#include "engine/ui/TextLabel.h"

// Long text that wraps to its label's width and is dragged or wheeled up and down.
class ScrollText : public Component, public PointerListener {
  CLASS(ScrollText, Component)
 public:
  Part<TextLabel> label;   // none: the one on its object
  Part<SceneObject> more;  // seen while there is text below

  void Clear();
  void Add(const std::string& text);            // a paragraph
  float position() const { return position_; }  // 0: at the top, 1: at the end
  void SetPosition(float position);

  void Wheel(float notches);

  void OnDragged(Vec2 units) override;
  void OnAfterFrame() override;

 private:
  TextLabel* Label();
  void MoveBy(float lines);
  Fraction position_ = 0;
};
DESCRIBE(ScrollText, label, more)
