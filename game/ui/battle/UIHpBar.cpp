#include "game/ui/battle/UIHpBar.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIHpBar)
REGISTER_CLASS(UIBoss)

void UIHpBar::Init(Unit*) {
  NOT_BUILT;
}
void UIHpBar::AddHp(float) {
  NOT_BUILT;
}
void UIHpBar::SubHp(float) {
  NOT_BUILT;
}
void UIHpBar::UpdateShield() {
  NOT_BUILT;
}
void UIBoss::Init(Unit*) {
  NOT_BUILT;
}
