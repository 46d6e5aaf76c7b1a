/*
 * Writes a line with a name, a value and, if asked, the coming value. The overloads build on each
 * other, and the one for text clears the preview, so SetAddText must follow it.
 */
#include "game/ui/framework/UIStatusUnit.h"

#include <cmath>

REGISTER_CLASS(UIStatusUnit)

static std::string Grouped(int value) {
  return FLocalizeString::Filled("{0:N0}", {value});
}

// "12.5", "1,000": at most one digit behind the point, and none where it is 0.
static std::string Percent(float value) {
  // Rounds to tenths: 12.5 gives 125 and keeps its digit, 12.04 gives 120 and becomes "12%".
  const bool whole = std::lround(value * 10) % 10 == 0;
  return FLocalizeString::Filled(whole ? "{0:N0}%" : "{0:N1}%", {value});
}

void UIStatusUnit::InitStatusUnit(const UIText& text, int value) {
  InitStatusUnit(text, Grouped(value));
}

void UIStatusUnit::InitStatusUnit(const UIText& text, const std::string& value) {
  FLocalizeString::SetLabel(kTextLabel, text);
  SetValueText(value);
  SetAddText("");
}

void UIStatusUnit::InitStatusUnit(int textid, int value, int add, float percent) {
  InitStatusUnit(UIText(textid), value);
  if (add == value) return SetAddText(Grouped(add));
  const std::string change = percent != 0 ? Percent(percent) : Grouped(add - value);
  // From 100 to 120: "120 (+20)"; to 80: "80 (-20)". The minus comes from the number, so a falling
  // percent must be negative.
  const std::string text = Grouped(add) + (value < add ? " (+" : " (") + change + ")";
  SetAddText(
      FLocalizeString::Instance().GetText(value < add ? +eTEXTID::GREEN_TEXT_COLOR : +eTEXTID::RED_TEXT_COLOR, {text}));
}
