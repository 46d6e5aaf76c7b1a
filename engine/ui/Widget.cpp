#include "engine/ui/Widget.h"

#include "engine/base/Log.h"

REGISTER_CLASS(Widget)

Vec2 ShareOf(Pivot) {
  NOT_BUILT;
  return {};
}
void Widget::SetShader(std::string_view) {
  NOT_BUILT;
}
Rect Widget::LocalBox() const {
  NOT_BUILT;
  return {};
}
Panel* Widget::FindPanel() const {
  NOT_BUILT;
  return {};
}
float Widget::ShownAlpha() const {
  NOT_BUILT;
  return {};
}
void WidgetBox::Include(Vec3) {
  NOT_BUILT;
}
WidgetBox BoundsOf(const SceneObject&, bool) {
  NOT_BUILT;
  return {};
}
WidgetBox BoundsOf(const SceneObject&, const SceneObject&, bool) {
  NOT_BUILT;
  return {};
}
