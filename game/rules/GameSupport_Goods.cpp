/*
 * Decides whether the player can pay a price or store more, and shows the refusal or an offer
 * itself when the answer is no. Prices come from the store row, less a running sale, and are held
 * against the balance in UserData or the count of an owned item. Too little inventory space starts
 * a chain: IsCheckInven offers more slots, OnMsg_InvenExpansion asks again with the price,
 * OnMsg_InvenExpansionOK checks the gold and sends the request, and OnNetReqAddItemSlot redraws
 * the lobby. Balances and slots are read anew from GameInfo at these steps.
 */
#include <algorithm>
#include <cmath>

#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/lobby/LobbyScreens.h"

// Texts
constexpr int kExpand = 118, kInventory = 1002, kFullExpand = 3077, kInventoryAtMost = 3079, kInventoryExpanded = 3081,
              kUseCrystals = 3117, kGrowsTo = 3211;

// ---- Goods and prices

bool GameSupport::IsCheckGoods(eGOODSTYPE etype, std::int64_t value) {
  const UserData& user = GameInfo::Instance().UserData();
  if (user.IsGoods(etype, value)) return true;
  // The toasts for the other goods are found by adding the type to GOODSTYPE_LACK_START, so those
  // texts must stay in the order of eGOODSTYPE.
  if (etype == eGOODSTYPE::CASH)
    MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kUseCrystals, {user.Goods[+eGOODSTYPE::CASH]}), eTEXTID::YES,
                      eTEXTID::NO, OnMsg_CashBuy);
  else
    Toast(+eTEXTID::GOODSTYPE_LACK_START + +etype);
  // The player has been told by now, so callers need no message of their own and shouldn't use
  // this as a silent query.
  return false;
}

// A wish costs points besides.
bool GameSupport::IsCheckGoods(const GameTable::Store::Param& product) {
  switch (static_cast<eREWARDTYPE>(product.PurchaseType)) {
    case eREWARDTYPE::GOODS:
      // The second check is skipped when the first fails, so a player who lacks both sees one
      // message.
      return IsCheckGoods(static_cast<eGOODSTYPE>(product.PurchaseIndex), PriceOf(product)) &&
             IsCheckGoods(eGOODSTYPE::DESIREPOINT, product.NeedDesirePoint);
    case eREWARDTYPE::ITEM: {
      const std::shared_ptr<ItemData> item = GameInfo::Instance().GetItemData(product.PurchaseIndex);
      // Having no record of the item counts as having too few.
      if (item && item->Count >= PriceOf(product)) return true;
      const GameTable::Item::Param* row = Tables::Game().FindItem(product.PurchaseIndex);
      Toast(Refusal::kNotEnough, {row ? Text(row->Name) : std::string()});
      return false;
    }
    default:
      // Other kinds of payment are refused without a message.
      return false;
  }
}

// A sale counts until the account has used it up. What it takes off is rounded down, but in items the rest is rounded
// up.
int GameSupport::PriceOf(const GameTable::Store::Param& product) {
  if (!IsStoreSaleApply(product.ID)) return product.PurchaseValue;
  StoreSaleData sale;
  sale.DiscountRate = GetStoreDiscountRate(product.ID);
  if (product.PurchaseType == +eREWARDTYPE::ITEM) return GetDiscountPrice(product.PurchaseValue, &sale);
  // Multiplying comes before dividing because 30 / 100 is 0 in integers: 30 percent off 999 takes
  // off 299 and leaves 700.
  return product.PurchaseValue - product.PurchaseValue * sale.DiscountRate / 100;
}

// Rounded up in single precision, whose error is part of the prices: 30 percent off 100 makes 71.
int GameSupport::GetDiscountPrice(int originValue, const StoreSaleData* storeSaleData) {
  if (!storeSaleData || storeSaleData->DiscountRate <= 0) return originValue;
  const float share = static_cast<float>(storeSaleData->DiscountRate) * -0.01f + 1;
  const int price = static_cast<int>(std::ceil(share * static_cast<float>(originValue)));
  // A discount below 100 percent leaves at least 1 to pay.
  return price < 1 && storeSaleData->DiscountRate < 100 ? 1 : price;
}

void GameSupport::OnMsg_CashBuy() {
  PaymentAgreement_Cash();
}

// ---- Inventory space

int GameSupport::GetInvenCount() {
  GameInfo& info = GameInfo::Instance();
  const auto items = std::ranges::count_if(info.ItemList(), [](const std::shared_ptr<ItemData>& item) {
    // An item record takes one place whatever its Count. Event items take none, while a record
    // without a table row is counted.
    return !item->TableData || item->TableData->Type != +eITEMTYPE::EVENT;
  });
  return static_cast<int>(info.CardList().size() + info.WeaponList().size() + info.GemList().size() +
                          info.BadgeList().size()) +
         static_cast<int>(items);
}

bool GameSupport::IsCheckInven() {
  const int space = GameInfo::Instance().UserData().ItemSlotCnt;
  // There must be room for one more: with 100 slots, 99 records pass and 100 don't.
  if (GetInvenCount() < space) return true;
  if (space < Tables::Config().MaxItemSlotCount)
    MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kFullExpand, eTEXTID::YES, eTEXTID::NO, OnMsg_InvenExpansion);
  else
    Toast(Refusal::kInventoryFull);
  return false;
}

void GameSupport::OnMsg_InvenExpansion() {
  const GameConfig& config = Tables::Config();
  const int space = GameInfo::Instance().UserData().ItemSlotCnt;
  // The limit is tested here too, so that a call that hasn't come through IsCheckInven makes no
  // offer once it is reached.
  if (space >= config.MaxItemSlotCount) {
    Toast(kInventoryAtMost);
    return;
  }
  const std::string slots = Text(kInventory);
  const std::string question =
      Text(kExpand, {slots}) + "\n" +
      Text(kGrowsTo, {slots, space + config.AddItemSlotCount, config.MaxItemSlotCount, config.AddItemSlotCount});
  MessagePopup::CYN(eTEXTID::TITLE_BUY, question, eTEXTID::YES, eTEXTID::NO, eGOODSTYPE::GOLD, config.AddItemSlotGold,
                    OnMsg_InvenExpansionOK);
}

void GameSupport::OnMsg_InvenExpansionOK() {
  // Gold is tested after the player has agreed. If it is short, IsCheckGoods shows the toast and
  // no request goes out.
  if (IsCheckGoods(eGOODSTYPE::GOLD, Tables::Config().AddItemSlotGold))
    GameInfo::Instance().Send_ReqAddItemSlot(OnNetReqAddItemSlot);
}

void GameSupport::OnNetReqAddItemSlot(int result, const PktMsgType*) {
  // A nonzero result leaves the screens as they are.
  if (result != 0) return;
  Toast(kInventoryExpanded);
  RenewLobby({"TopPanel", "GoodsPopup"});
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) {
    lobby->InitComponent("ItemPanel");
    lobby->Renewal("ItemPanel");
  }
}
