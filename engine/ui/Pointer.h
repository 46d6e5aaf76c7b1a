#pragma once
#include <memory>

#include "engine/scene/Component.h"

class ScrollArea;

// A finger or the mouse, from its press to its release. Ids count fingers from 0; the mouse is -1.
struct PointerTouch {
  int id = 0;
  Vec2 position;  // pixels, from the lower left corner
  Vec2 moved;     // since the last frame
  Vec2 start;     // where it was pressed
  Ref<SceneObject> pressed;
  Ref<SceneObject> under;  // the interface's root object over empty screen
  bool down = false;
  bool scrolls = false;  // the press became a scrolling
  bool taps = true;      // false: the release taps nothing; a listener may say so
};

// A component that derives from this too is told what the pointer does on its object.
class PointerListener {
 public:
  virtual ~PointerListener() = default;
  virtual void OnPressed(bool /*down*/) {}  // the release comes to the pressed object, wherever the pointer is
  virtual void OnTapped() {}                // behind the release, on the same object and without scrolling
  virtual void OnHovered(bool /*over*/) {}
  virtual void OnDragged(Vec2 /*units*/) {}  // while pressed, the way in interface units
  virtual void OnDraggedOut(SceneObject* /*under*/) {}

  // Within a notice: the touch it tells of. It may be kept until its release.
  static std::shared_ptr<PointerTouch> CurrentTouch();
};

// The box that makes an object tappable and part of the interface. Of several under the pointer only the topmost is
// told; full-screen ones block what lies below them.
class TapArea : public Component {
  CLASS(TapArea, Component)
 public:
  Vec2 centre, size{100, 100};
  bool followWidgetSize = false;  // takes its box from the widget on its object
  int depth = 0;                  // where no widget is on its object
  Ref<ScrollArea> scrolls;        // what a drag from here scrolls; none: the scroll area above it

  Rect Box() const;
  void OnEnabled() override;
  void OnDisabled() override;
};
DESCRIBE(TapArea, centre, size, followWidgetSize, depth, scrolls)
