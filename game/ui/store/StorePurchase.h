#pragma once
#include <functional>
#include <vector>

#include "game/data/BookData.h"
#include "game/data/GameClientTable.h"
#include "game/ui/framework/FComponent.h"

struct PktMsgType;

// Sells a ware for goods, whichever screen shows it: asks, checks space and goods, buys it, and tells what came.
class StorePurchase {
 public:
  using OnBought = std::function<void()>;  // renews the screen that sells; the goods bars are renewed here

  static void Ask(const GameClientTable::StoreDisplayGoods::Param& ware, FComponent::ePOPUPGOODSTYPE goods,
                  OnBought bought);

 private:
  static void OnMsg_Purchase(const GameClientTable::StoreDisplayGoods::Param& ware, const OnBought& bought);
  static void OnNetPurchase(const GameClientTable::StoreDisplayGoods::Param& ware,
                            const std::vector<CardBookData>& precardbooklist);
};
