/*
 * Shows one skill point filling up, and starts its effects once when it is full.
 */
#include "game/ui/battle/UIPlayerSpBubble.h"

#include "engine/effects/Particles.h"
#include "game/battle/world/EffectManager.h"

REGISTER_CLASS(UIPlayerSpBubble)

void UIPlayerSpBubble::Init() {
  sprNormal.Show(false);
  sprNormal->fill = 0;
  psOn->SwitchOn(false);
  psPossibleSkill->SwitchOn(false);
  mOnPossibleSkill = on = false;
}

void UIPlayerSpBubble::Fill(float amount, bool checkFillAmount) {
  // With the check, a bubble that is already full keeps its fill.
  if (checkFillAmount && sprNormal->fill >= 1) return;
  if (!sprNormal->object().ownSwitch()) sprNormal->fill = 0;
  sprNormal.Show(true);
  sprNormal->fill = amount;
}

void UIPlayerSpBubble::On(bool possibleSkill, bool full) {
  sprNormal.Show(true);
  sprNormal->fill = 1;
  // Repeated calls don't restart the effect; Init clears the flag and allows it again.
  if (!std::exchange(on, true)) {
    psOn->SwitchOn(true);
    EffectManager::Instance().RegisterStopEff(psOn->Below<Particles>(true), &object());
  }
  // Both effects end here, but the flag on stays set until Init.
  if (full) {
    psOn->SwitchOn(false);
    psPossibleSkill->SwitchOn(false);
  } else if (possibleSkill && !std::exchange(mOnPossibleSkill, true)) {
    psPossibleSkill->SwitchOn(true);
  }
}
