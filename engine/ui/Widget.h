#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

class Material;
class Panel;
struct WidgetShape;

ENUM(Pivot, std::uint8_t, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
Vec2 ShareOf(Pivot pivot);  // from the lower left corner: (0, 0) to (1, 1)

// Base of all that is drawn in screens. Its object says where it stands; plain fields may be written at any time, live
// or not. Switched off (SwitchOn), it isn't drawn. It shows with its own alpha times that of the widgets on the objects
// above it and of its panels.
class Widget : public Component {
  CLASS(Widget, Component)
 public:
  Colour colour;  // with its alpha; not inherited
  int width = 100, height = 100;
  Pivot pivot = Pivot::Center;
  int depth = 0;           // inside its panel: higher in front
  Ref<Material> material;  // none: the usual one

  Widget();
  ~Widget() override;
  void SetSize(int newWidth, int newHeight) { width = newWidth, height = newHeight; }
  void SetShader(std::string_view name);  // a material of its own with that shader; none restores the usual look
  virtual void TakeNativeSize() {}        // that of its sprite or texture in pixels; nothing else ever resizes a widget

  Rect LocalBox() const;  // in its object's space
  Panel* FindPanel() const;
  float ShownAlpha() const;
  std::function<void(Material&)> onDraw;  // before each drawing, for values that change all the time

  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  friend class Interface;
  virtual bool Changed() { return false; }  // what it draws, since it was last drawn; size and colour apart
  virtual void Draw(WidgetShape& /*shape*/) {}

 private:
  std::unique_ptr<Material> ownMaterial_;
  std::uint32_t place_ = 0;  // among all live widgets, from 1
};
DESCRIBE(Widget, colour, width, height, pivot, depth)

// A box around widgets.
struct WidgetBox {
  Vec3 min, max;
  bool empty = true;
  Vec3 Size() const { return max - min; }
  Vec3 Centre() const { return (min + max) * 0.5f; }
  void Include(Vec3 point);
};

// Around all widgets on an object and below it, in the space of that object or of another one.
WidgetBox BoundsOf(const SceneObject& content, bool withOff = false);
WidgetBox BoundsOf(const SceneObject& content, const SceneObject& space, bool withOff = false);
