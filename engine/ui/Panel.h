#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Handlers.h"

struct ClipBox {
  Vec2 centre, size;
  friend bool operator==(ClipBox, ClipBox) = default;
};
DESCRIBE(ClipBox, centre, size)

ENUM(Clipping, std::uint8_t, None, ConstrainOnly, SoftClip)

// A group of widgets that are drawn together: those below its object, down to the next panel. All panels of a layer
// are drawn by their depth, wherever they hang; higher in front. Switched off, nothing below it is drawn or tapped, but
// its objects go on.
class Panel : public Component {
  CLASS(Panel, Component)
 public:
  int depth = 0;
  float alpha = 1;      // times that of all widgets below
  int fixedOrder = -1;  // its place among the render queues of materials; -1: behind its depth
  Clipping clipping = Clipping::None;
  ClipBox baseClip{{0, 0}, {300, 200}};  // in its object's space
  Vec2 softness{4, 4};                   // width of the fading border
  Handlers onClipMoved;                  // called before SetClipShift returns

  Vec2 clipShift() const { return clipShift_; }
  void SetClipShift(Vec2 shift);
  ClipBox ShownClip() const { return {baseClip.centre + clipShift_, baseClip.size}; }
  Vec2 ViewSize() const;    // of the clip; without clipping that of the screen
  void RefreshAnchors();    // of itself and all below it, now
  int RenderQueue() const;  // of its first widget

  void ScrollBy(Vec2 distance);  // moves the contents and holds the view

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  friend class Interface;
  Vec2 clipShift_;
  Rect worldClip_;  // within that of the panels above; none when its width is 0
  Vec2 worldSoftness_;
  int rank_ = 0, queue_ = 3000;
};
DESCRIBE(Panel, depth, alpha, fixedOrder, clipping, baseClip, softness, onClipMoved)
