#include "game/ui/battle/UIHPGaugeUnit.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIHPGaugeUnit)

void UIHPGaugeUnit::Set(int, int, bool) {
  NOT_BUILT;
}
void UIHPGaugeUnit::Add(int) {
  NOT_BUILT;
}
void UIHPGaugeUnit::Sub(int) {
  NOT_BUILT;
}
