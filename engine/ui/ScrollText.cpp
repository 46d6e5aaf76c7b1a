/*
 * Scrolls a label by whole lines. Drags and wheel notches become lines in MoveBy, which turns them
 * into a share of the hidden lines for SetPosition; that sets the label's first line.
 */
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

void ScrollText::MoveBy(float lines) {
  TextLabel* shown = Label();
  // Without hidden lines the division would be by zero.
  if (shown && shown->HiddenLines()) SetPosition(position_ + lines / static_cast<float>(shown->HiddenLines()));
}

void ScrollText::OnDragged(Vec2 units) {
  constexpr float kLineHeight = 1.25f;  // of the font's size
  // At a font size of 20 a line takes 25 units, so a drag of 50 moves two lines.
  if (TextLabel* shown = Label()) MoveBy(units.y / (shown->ShownFontSize() * kLineHeight));
}

void ScrollText::Wheel(float notches) {
  constexpr float kLinesPerNotch = 3;
  MoveBy(-notches * kLinesPerNotch);
}

void ScrollText::OnAfterFrame() {
  TextLabel* shown = Label();
  more->SwitchOn(shown && shown->firstLine < shown->HiddenLines());
}
