#pragma once
#include "game/ui/framework/Screen.h"

// A row of segments to set a value with, in the options.
class UIGaugeBtnUnit : public FUnit {
  CLASS(UIGaugeBtnUnit, FUnit)
 public:
  std::vector<Part<AtlasSprite>> kGaugeSprList;
  Part<TextLabel> kTextLLabel, kTextRLabel;  // its name, and its value
  int Value = 0;                             // the lit segments

  void InitUIGaugeBtnUnit(int name, int value, int gaugeType);
  void SetValue(int value) { SetGaugeSpr(value, false); }
  void SetGaugeSpr(int value, bool click);  // a click is heard and felt at once
  void OnClick_GaugeBtnBtn(int segment);    // one that is lit goes out, with those behind it

 private:
  int _gaugeType = 0;
};
DESCRIBE(UIGaugeBtnUnit, kGaugeSprList, kTextLLabel, kTextRLabel)
OPERATIONS(UIGaugeBtnUnit, OnClick_GaugeBtnBtn)
