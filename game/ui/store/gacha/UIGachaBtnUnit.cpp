/*
 * Dresses one button for draws. Begin looks up the display row and its product and hides whatever
 * an earlier use left visible; the Show methods rely on the rows it found. If the player owns
 * enough tickets, the ticket's part is shown; otherwise ShowCost chooses between free, a sale and
 * the plain price. The ticket rows are set only when tickets will pay, and are null otherwise.
 */
#include "game/ui/store/gacha/UIGachaBtnUnit.h"

#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/store/Sales.h"

REGISTER_CLASS(UIGachaBtnUnit)

// Texts

// Ten draws bring a rare one for sure: `Value1` is the list that one comes from.
static bool BringsOneForSure(const GameTable::Store::Param& draw) {
  // A value of 0 or less means that the draw has no such list.
  return draw.Value1 > 0;
}

bool UIGachaBtnUnit::Begin(int displayid) {
  kDisabledSpr.Show(false);
  // Cleared before anything can fail, so a button used again doesn't keep the ticket of its former
  // draw.
  _ticketStoredisplaytable = nullptr;
  _ticketStoreTable = nullptr;
  _storedisplaytable = Tables::Client().FindStoreDisplayGoods(displayid);
  _storetable = _storedisplaytable ? Tables::Game().FindStore(_storedisplaytable->StoreID) : nullptr;
  if (!_storetable) return false;
  FLocalizeString::SetLabel(kNoLabel, std::to_string(_storetable->ProductValue));
  FLocalizeString::SetLabel(kTextLabel, Sale::kDraws);
  for (const auto& part : {kMileageObj, kSRObj, kFree, kSale, kFreeRemain, kTicketObj, kTicketInfoObj})
    part.Show(false);
  kBasicGoodsUnit.Show(false);
  kBasic.Show(true);
  return true;
}

void UIGachaBtnUnit::InitGachaBtnUnit(int displayid, bool baseshow) {
  // Without `baseshow` the number of draws is still written by Begin, but no bonus and no cost.
  if (!Begin(displayid) || !baseshow) return;
  if (_storetable->BonusGoodsType == +eGOODSTYPE::SUPPORTERPOINT) {
    kMileageObj.Show(true);
    // The amount is part of the sprite's name: a BonusGoodsValue of 10 asks for
    // "ico_Gacha_MileageGet_10".
    kMileageSpr->sprite = "ico_Gacha_MileageGet_" + std::to_string(_storetable->BonusGoodsValue);
    kSRObj.Show(BringsOneForSure(*_storetable));
  }
  ShowCost();
}

void UIGachaBtnUnit::InitGachaBtnUnit(int displayid, int ticketid, bool baseshow) {
  if (ticketid < 1) return InitGachaBtnUnit(displayid, baseshow);
  if (!Begin(displayid)) return;
  const auto* display = Tables::Client().FindStoreDisplayGoods(ticketid);
  const auto* store = display ? Tables::Game().FindStore(display->StoreID) : nullptr;
  if (!store || !baseshow) return;
  // For a ticket, PurchaseIndex is the ID of an item; in ShowPrice the same field is a kind of
  // goods.
  const int owned = GameInfo::Instance().GetItemIDCount(store->PurchaseIndex);
  const int needed = GameSupport::PriceOf(*store);
  // With 9 tickets where 10 are needed, the button shows the price in goods; with 10 it shows the
  // ticket. The other overload runs Begin again, which only repeats the reset.
  if (owned < needed) return InitGachaBtnUnit(displayid, true);

  _ticketStoredisplaytable = display;
  _ticketStoreTable = store;
  const GameTable::Item::Param* ticket = Tables::Game().FindItem(store->PurchaseIndex);
  // Both pictures share one icon, and lose it if the ticket has no item row.
  kTicketIconTex->texture = kTicketNeedIconTex->texture = ticket ? LoadIcon("Item/" + ticket->Icon) : nullptr;
  kTicketObj.Show(true);
  FLocalizeString::SetLabel(kTicketCntLabel, Phrase::kOwned, {owned});
  kTicketInfoObj.Show(true);
  FLocalizeString::SetLabel(kTicketNeedCntLabel, std::to_string(needed));
  kSRObj.Show(BringsOneForSure(*store));
}

void UIGachaBtnUnit::ShowCost() {
  constexpr int kByTime = 0;  // a sale's LimitType
  const int rate = GameSupport::GetStoreDiscountRate(_storetable->ID);
  if (rate == 0) return ShowPrice();
  // While the sale applies, a rate of 100 shows the draw as free and a lower one shows the reduced
  // price.
  if (GameSupport::IsStoreSaleApply(_storetable->ID)) return rate == 100 ? kFree.Show(true) : ShowSale(rate);
  const auto sale = FirstRecord(GameInfo::Instance().ServerData().StoreSaleList,
                                [this](const StoreSaleData& one) { return one.TableID == _storetable->ID; });
  // From here on the sale exists but doesn't apply now. The full cost is shown, with the waiting
  // time if the rate is 100 or the sale is limited by time: a rate of 30 with another LimitType
  // shows the price alone.
  if (rate == 100 || (sale && sale->LimitType == kByTime)) ShowTimeToNextFree();
  ShowPrice();
}

void UIGachaBtnUnit::ShowPrice() {
  kBasicGoodsUnit.Show(true);
  kBasicGoodsUnit->InitGoodsUnit(static_cast<eGOODSTYPE>(_storetable->PurchaseIndex),
                                 GameSupport::PriceOf(*_storetable), false, false);
}

void UIGachaBtnUnit::ShowTimeToNextFree() {
  const auto bought = GameInfo::Instance().GetStoreData(_storetable->ID);
  // Without a record of a purchase there is nothing to count the wait from, so no time is shown.
  if (!bought) return;
  const DateTime next = bought->SaleReturns();
  kFreeRemain.Show(true);
  // Measured against the server's clock, so the device's own setting doesn't change the wait.
  FLocalizeString::SetLabel(kFreeRemainTextLabel, Sale::kNextIn,
                            {GameSupport::GetRemainTimeString(next, GameSupport::GetCurrentServerTime())});
}

void UIGachaBtnUnit::ShowSale(int rate) {
  kSale.Show(true);
  // The price to pay now; PurchaseValue below is the one before the sale, and the rate is written
  // as a percentage.
  kSaleGoodsUnit->InitGoodsUnit(static_cast<eGOODSTYPE>(_storetable->PurchaseIndex), GameSupport::PriceOf(*_storetable),
                                false, false);
  FLocalizeString::SetLabel(kSaleValueLabel, +eTEXTID::GOODSTEXT_W, {_storetable->PurchaseValue});
  FLocalizeString::SetLabel(kSaleRateLabel, +eTEXTID::PERCENT_TEXT, {rate});
}
