#pragma once
#include <functional>
#include <string>

#include "game/ui/framework/eTEXTID.h"

// Asks the player, and tells results.
class MessagePopup {
 public:
  using OnClick = std::function<void()>;

  // Texts are text ids, or given as they are.
  static void OK(eTEXTID title, int text, OnClick callbackok, bool playAni = true, bool ignoreBGBtn = false);
  static void OK(eTEXTID title, const std::string& text, OnClick callbackok, bool playAni = true,
                 bool ignoreBGBtn = false);
  static void YN(eTEXTID title, int text, OnClick callbackyes, OnClick callbackno = {});
  static void YN(eTEXTID title, const std::string& text, OnClick callbackyes, OnClick callbackno = {});
};
