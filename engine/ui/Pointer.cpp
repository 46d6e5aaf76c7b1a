#include "engine/ui/Pointer.h"

#include "engine/ui/Interface.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Widget.h"

REGISTER_CLASS(TapArea)

std::shared_ptr<PointerTouch> PointerListener::CurrentTouch() {
  return Interface::Current().currentTouch();
}

Rect TapArea::Box() const {
  const Widget* widget = followWidgetSize ? Own<Widget>() : nullptr;
  if (widget) return widget->LocalBox();
  return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
}

void TapArea::OnEnabled() {
  Interface::Current().Enter(*this);
}
void TapArea::OnDisabled() {
  Interface::Current().Leave(*this);
}
