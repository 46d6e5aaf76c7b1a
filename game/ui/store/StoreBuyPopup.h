#pragma once
#include <functional>

#include "game/data/GameClientTable.h"
#include "game/ui/framework/FComponent.h"

// Asks in the lobby or a stage whether to buy a ware, which it shows as the store does. It checks and sends nothing.
class StoreBuyPopup {
 public:
  using OnClickOKCallBack = std::function<void()>;

  // The callbacks run while it still closes, so they may ask the next question. The goods bar above shows that kind.
  static void Show(const GameClientTable::StoreDisplayGoods::Param& ware, FComponent::ePOPUPGOODSTYPE popupGoodsType,
                   OnClickOKCallBack callbackok, OnClickOKCallBack callbackcancel = {});
};
