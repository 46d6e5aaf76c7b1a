/*
 * Sets a bar's fill, text and colour.
 */
#include "game/ui/framework/UIGaugeUnit.h"

#include "game/data/GameConfig.h"
#include "game/data/Tables.h"

REGISTER_CLASS(UIGaugeUnit)

void UIGaugeUnit::InitGaugeUnit(float f, int texttype) {
  kGaugeSpr->fill = f;
  kTextLabel.Show(texttype != 0);
}

void UIGaugeUnit::SetText(const std::string& text) {
  // Shows the label even if InitGaugeUnit has hidden it, so the text must be set after that call.
  kTextLabel.Show(true);
  FLocalizeString::SetLabel(kTextLabel, text);
}

void UIGaugeUnit::SetColor(int coloridx) {
  kGaugeSpr->colour = Tables::Config().GemGaugeColor[coloridx];
}
