#include "engine/ui/ScrollText.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScrollText)

void ScrollText::Clear() {
  NOT_BUILT;
}
void ScrollText::Add(const std::string&) {
  NOT_BUILT;
}
void ScrollText::SetPosition(float) {
  NOT_BUILT;
}
void ScrollText::OnDragged(Vec2) {
  NOT_BUILT;
}
TextLabel* ScrollText::Label() {
  NOT_BUILT;
  return {};
}
