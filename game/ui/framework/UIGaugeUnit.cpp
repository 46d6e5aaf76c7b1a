#include "game/ui/framework/UIGaugeUnit.h"

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/TextLabel.h"

REGISTER_CLASS(UIGaugeUnit)

void UIGaugeUnit::InitGaugeUnit(float f, int texttype) {
  kGaugeSpr->fill = f;
  kTextLabel->object().SwitchOn(texttype != 0);
}
