/*
 * Holds what drawn elements share: the box around the pivot, the alpha gathered from above, and
 * bounds over a whole subtree. Enabling a widget enters it with the current Interface and
 * disabling takes it out. BoundsOf builds on LocalBox, carrying corners through world space into
 * the space asked for.
 */
#include "engine/ui/Widget.h"

#include "engine/render/Material.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"

REGISTER_CLASS(Widget)

Vec2 ShareOf(Pivot pivot) {
  // Relies on the order of Pivot, three to a row from the top: TopRight is 2, giving (1, 1), and
  // BottomLeft is 6, giving (0, 0).
  const int place = static_cast<int>(pivot);
  return {static_cast<float>(place % 3) * 0.5f, 1 - static_cast<float>(place / 3) * 0.5f};
}

void Widget::OnEnabled() {
  Interface::Current().Enter(*this);
}
void Widget::OnDisabled() {
  Interface::Current().Leave(*this);
}

void Widget::SetShader(std::string_view name) {
  ownMaterial_ = name.empty() ? nullptr : std::make_unique<Material>(name);
  material = ownMaterial_.get();
}

// Constructor and destructor stand here because the header only declares Material, and unique_ptr
// needs the full type to delete it.
Widget::Widget() = default;
Widget::~Widget() = default;

Rect Widget::LocalBox() const {
  const Vec2 size{static_cast<float>(width), static_cast<float>(height)}, share = ShareOf(pivot);
  // The pivot lies at the origin: 100 by 40 with TopLeft gives x 0, y -40.
  return {-share.x * size.x, -share.y * size.y, size.x, size.y};
}

Panel* Widget::FindPanel() const {
  return object().Above<Panel>(true);
}

float Widget::ShownAlpha() const {
  float alpha = 1;
  for (const SceneObject* at = &object(); at; at = at->parent()) {
    if (const Widget* widget = at->Own<Widget>()) alpha *= widget->colour.a;
    if (const Panel* panel = at->Own<Panel>()) alpha *= panel->alpha;
  }
  return alpha;
}

void WidgetBox::Include(Vec3 point) {
  // The first point sets both ends, otherwise the box would always reach to the origin.
  if (empty) min = max = point;
  empty = false;
  min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
  max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
}

WidgetBox BoundsOf(const SceneObject& content, bool withOff) {
  return BoundsOf(content, content, withOff);
}

WidgetBox BoundsOf(const SceneObject& content, const SceneObject& space, bool withOff) {
  WidgetBox box;
  for (const Widget* widget : content.BelowAll<Widget>(withOff)) {
    if (!withOff && !widget->Live()) continue;
    const Rect own = widget->LocalBox();
    // Bit 1 picks the right side, bit 2 the top. All four corners are needed, since a turned
    // widget can reach furthest with any of them.
    for (int corner = 0; corner < 4; ++corner) {
      Vec3 point{own.x + (corner & 1 ? own.width : 0), own.y + (corner & 2 ? own.height : 0), 0};
      box.Include(space.ToLocal(widget->object().ToWorld(point)));
    }
  }
  return box;
}
