#pragma once
#include <functional>

#include "game/ui/framework/eTEXTID.h"

// Asks the player, and tells results.
class MessagePopup {
 public:
  static void OK(eTEXTID title, int text, std::function<void()> callbackok, bool playAni = true,
                 bool ignoreBGBtn = false);
};
