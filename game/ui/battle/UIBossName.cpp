/*
 * Switches the name's object on and fills both its lines.
 */
#include "game/ui/battle/UIBossName.h"

REGISTER_CLASS(UIBossName)

void UIBossName::Show(const std::string& midName, const std::string& name) {
  object().SwitchOn(true);
  LbMidName->SetText(midName);
  LbName->SetText(name);
}
