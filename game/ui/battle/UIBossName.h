#pragma once
#include "game/ui/framework/Screen.h"

// The name of a boss that enters, in two lines.
class UIBossName : public FUnit {
  CLASS(UIBossName, FUnit)
 public:
  Part<TextLabel> LbMidName, LbName;

  void Show(const std::string& midName, const std::string& name);
  void Hide() { object().SwitchOn(false); }
};
DESCRIBE(UIBossName, LbMidName, LbName)
