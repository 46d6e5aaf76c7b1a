#include "game/ui/battle/UIDamageText.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIDamageText)
REGISTER_CLASS(UIRecoveryText)

void UIDamageText::ShowDamage(Unit*, bool, bool, int) {
  NOT_BUILT;
}
void UIDamageText::HideDamage() {
  NOT_BUILT;
}
void UIRecoveryText::ShowRecovery(Unit*, bool, int) {
  NOT_BUILT;
}
