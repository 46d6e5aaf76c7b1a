#include "engine/ui/ScrollArea.h"

#include "engine/base/Log.h"
#include "engine/ui/ScrollBar.h"

REGISTER_CLASS(ScrollArea)

void ScrollArea::ScrollBy(Vec2) {
  NOT_BUILT;
}
const WidgetBox& ScrollArea::ContentBounds() {
  NOT_BUILT;
  static const WidgetBox* none = nullptr;
  return *none;
}
void ScrollArea::AlignContents() {
  NOT_BUILT;
}
bool ScrollArea::SpringBack(bool) {
  NOT_BUILT;
  return {};
}
void ScrollArea::Drag(Vec2) {
  NOT_BUILT;
}
void ScrollArea::Release() {
  NOT_BUILT;
}
void ScrollArea::Wheel(float) {
  NOT_BUILT;
}
void ScrollArea::OnFrame() {
  NOT_BUILT;
}
void ScrollArea::OnDisabled() {
  NOT_BUILT;
}
Vec2 ScrollArea::Overshoot() {
  NOT_BUILT;
  return {};
}
Panel* ScrollArea::FindPanel() {
  NOT_BUILT;
  return {};
}
