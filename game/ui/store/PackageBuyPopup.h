#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/data/GameTable.h"

// Asks in the lobby whether to buy a package although she owns some of it, and shows what comes in its place. It buys
// nothing itself.
class PackageBuyPopup {
 public:
  using OnClickOKCancelCallBack = std::function<void()>;

  // overlabList: the heroines and costumes that she owns
  static void ShowPackageBuyPopup(int storeID, const std::vector<const GameTable::Random::Param*>& overlabList,
                                  const std::string& titleStr, const std::string& okStr, const std::string& cancelStr,
                                  OnClickOKCancelCallBack okcallback, OnClickOKCancelCallBack cancelCallBack);
};
