#include "engine/ui/ScrollText.h"

#include <cmath>

REGISTER_CLASS(ScrollText)

TextLabel* ScrollText::Label() {
  return label ? label.get() : Own<TextLabel>();
}

void ScrollText::Clear() {
  if (TextLabel* shown = Label()) shown->SetText({});
  SetPosition(0);
}

void ScrollText::Add(const std::string& text) {
  TextLabel* shown = Label();
  if (!shown) return;
  shown->overflow = TextLabel::Overflow::Clamp;
  shown->SetText(shown->text.empty() ? text : shown->text + "\n" + text);
}

void ScrollText::SetPosition(float position) {
  position_ = position;
  if (TextLabel* shown = Label())
    shown->firstLine = static_cast<int>(std::lround(position_ * static_cast<float>(shown->HiddenLines())));
}

void ScrollText::OnDragged(Vec2 units) {
  TextLabel* shown = Label();
  if (!shown || !shown->HiddenLines()) return;
  const float line = shown->ShownFontSize() * 1.25f;
  SetPosition(position_ + units.y / (line * static_cast<float>(shown->HiddenLines())));
}
