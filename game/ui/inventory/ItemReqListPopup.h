#pragma once
#include <functional>

#include "game/data/GameTable.h"
#include "game/ui/framework/FLocalizeString.h"

class UIItemReqListPopup;

// Asks in the lobby whether to pay what a step needs. Who asks decides what a shortage means.
class ItemReqListPopup {
 public:
  using OnClickOKCallBack = std::function<void()>;
  static UIItemReqListPopup* GetItemReqListPopupPopup();  // none outside the lobby
  static void ShowItemReqListPopup(const UIText& title, const UIText& desc, const GameTable::ItemReqList::Param& cost,
                                   OnClickOKCallBack callback);
};
