#pragma once
#include "game/ui/framework/Screen.h"

// A line of a character's or a thing's values, with a preview of its change.
class UIStatusUnit : public FUnit {
  CLASS(UIStatusUnit, FUnit)
 public:
  Part<TextLabel> kTextLabel, kValueLabel, kAddLabel;

  void InitStatusUnit(const UIText& text, int value);
  void InitStatusUnit(const UIText& text, const std::string& value);
  void InitStatusUnit(int textid, int value, int add, float percent);  // add: the value to come; percent: 0 for none
  void SetValueText(const std::string& text) { FLocalizeString::SetLabel(kValueLabel, text); }
  void SetAddText(const std::string& text) { FLocalizeString::SetLabel(kAddLabel, text); }
  void OnClick_Slot() {}
};
DESCRIBE(UIStatusUnit, kTextLabel, kValueLabel, kAddLabel)
OPERATIONS(UIStatusUnit, OnClick_Slot)
