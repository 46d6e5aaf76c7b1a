#pragma once
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"

class ScrollBar;

// Drags the contents of the clipping panel on its object. Contents and clip move together: the view stands still.
class ScrollArea : public Component {
  CLASS(ScrollArea, Component)
 public:
  NESTED_ENUM(Axis, std::uint8_t, Horizontal, Vertical)
  Axis axis = Axis::Vertical;
  Pivot contentAlign = Pivot::TopLeft;
  bool noDragWhenFits = true;
  float wheelFactor = 0.25f;  // of the view for one notch
  Vec2 speed;                 // units a second; goes on after the release
  Ref<ScrollBar> bar;
  Handlers onDragFinished;
  Handlers onPressMoving;  // each frame while a press moves it

  bool dragging() const { return dragging_; }
  void ScrollBy(Vec2 distance);
  void ForgetBounds() { boundsKnown_ = false; }  // the contents moved
  const WidgetBox& ContentBounds();              // live widgets only, in the panel's space
  void AlignContents();                          // to the view's edge, or centred
  bool SpringBack(bool atOnce);                  // contents beyond their end come back; says whether they were

  // From the pointer.
  bool CanScroll();
  void Drag(Vec2 distance);
  void Release();
  void Wheel(float notches);

  void OnFrame() override;
  void OnDisabled() override;

 private:
  struct Extent {  // of the view and the contents, along the axis
    float low = 0, high = 0, first = 0, last = 0;
    bool Fits() const { return last - first <= high - low; }
    float WayTo(float share) const { return low + (high - low) * share - (first + (last - first) * share); }
  };
  bool Measure(Extent& extent);  // false without contents
  Vec2 Overshoot();
  void ShowOnBar();
  Panel* FindPanel();
  WidgetBox bounds_;
  bool boundsKnown_ = false, dragging_ = false;
  Vec2 dragged_;               // in this frame
  Vec3 restsAt_{0, 0, -1e9f};  // where the contents were seen to be in order
};
DESCRIBE(ScrollArea, axis, contentAlign, noDragWhenFits, wheelFactor, bar, onDragFinished, onPressMoving)
