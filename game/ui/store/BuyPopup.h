#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "game/data/SharedEnums.h"

// Asks in the lobby or a stage whether to buy something, in two texts of the caller's.
class BuyPopup {
 public:
  using OnClickOKCallBack = std::function<void()>;

  // What is paid with an item has the item's table id for etype.
  static void Show(const std::string& text1, const std::string& text2, bool isFree, bool isSale, eREWARDTYPE rewardtype,
                   eGOODSTYPE etype, std::int64_t count, OnClickOKCallBack callbackok,
                   OnClickOKCallBack callbackcancel);
};
