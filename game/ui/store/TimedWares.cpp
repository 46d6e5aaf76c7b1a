/*
 * Fills and sells rows of wares that are limited in time or number. A row is filled from a store
 * product by ShowWish or from a display row by the event slot's UpdateSlot; both leave _storeData
 * and _displayData behind, and a click does nothing while either is null. A click hands the ware
 * to StorePurchase, which gets OnBought as its callback. The event slot also watches RemainTime in
 * its fixed step and fills itself anew when that time has come.
 */
#include "game/ui/store/TimedWares.h"

#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/Sales.h"
#include "game/ui/store/StorePurchase.h"

REGISTER_CLASS(UIDesireShopListSlot)
REGISTER_CLASS(UIEventStoreListSlot)

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;

// ---- What both kinds show

void UITimedWareSlot::ShowProduct(const Product& product) {
  const RewardData reward(product.ProductType, product.ProductIndex, product.ProductValue);
  FLocalizeString::SetLabel(kNameLabel, GameSupport::GetProductName(reward));
  kRewardListSlot->UpdateSlot(&reward, true, false);
}

// Finds the sale by store ID and shows one of two marks. A counted sale with 3 left shows
// kLimitedObj and gives true; with 0 left it shows kDimdSpr and gives false. No sale, or one with
// another LimitType, hides both marks and gives true.
bool UITimedWareSlot::ShowTimesLeft(int storeid) {
  constexpr int kSoOften = 1;  // texts; a sale's LimitType
  const auto sale = FirstRecord(GameInfo::Instance().ServerData().StoreSaleList,
                                [storeid](const StoreSaleData& each) { return each.TableID == storeid; });
  const bool isCounted = sale && sale->LimitType == kSoOften;
  const int left = isCounted ? GameSupport::GetLimitedCnt(storeid) : 0;
  kLimitedObj.Show(left > 0);
  kDimdSpr.Show(isCounted && left <= 0);
  FLocalizeString::SetLabel(kLimitedLabel, Sale::kTimesMore, {left});
  FLocalizeString::SetLabel(kDimdLabel, Sale::kSoldOut);
  return !isCounted || left > 0;
}

void UITimedWareSlot::ShowEnd(DateTime end) {
  kDateLabel.Show(true);
  FLocalizeString::SetLabel(kDateLabel, GameSupport::GetEndTime(GameSupport::GetMinusOneMinuteEndTime(end), true));
}

void UITimedWareSlot::ShowWish(const Product* product, UIGoodsUnit& price) {
  constexpr int kWithItsDraws = 2;  // a SaleType
  _storeData = product;
  _displayData = nullptr;
  // These are hidden before the first early return, so that a row filled a second time keeps no
  // mark of the ware it showed before.
  kLimitedSpr.Show(false);
  kDateLabel.Show(false);
  kDimdSpr.Show(false);
  kLimitedObj.Show(false);
  if (product)
    _displayData = Tables::Client().FindStoreDisplayGoods(
        [product](const DisplayGoods& row) { return row.StoreID == product->ID; });
  // OnClick_Slot needs both pointers, so a product without a display row is left here with nothing
  // to click.
  if (!_displayData) return;

  ShowProduct(*product);
  const bool enough = GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::DESIREPOINT, product->NeedDesirePoint);
  const std::string points = Text(+eTEXTID::GOODSTEXT, {product->NeedDesirePoint});
  FLocalizeString::SetLabel(kCountLabel, enough ? points : Text(+eTEXTID::RED_TEXT_COLOR, {points}));
  price.InitGoodsUnit(static_cast<eGOODSTYPE>(product->PurchaseIndex), GameSupport::PriceOf(*product), true, false);
  // The price goes away together with the last piece: a sold out ware shows the dimming mark
  // alone.
  price.SetActive(ShowTimesLeft(product->ID));
  if (product->SaleType != kWithItsDraws) return;
  const auto draws =
      FirstRecord(GameInfo::Instance().ServerData().GachaCategoryList, [product](const GachaCategoryData& each) {
        // A category can name two stores, and a match with either one is enough. The end date
        // shown below is that of the category, not of the product.
        return each.StoreID1 == product->ConnectStoreID || each.StoreID2 == product->ConnectStoreID;
      });
  if (!draws) return;
  kLimitedSpr.Show(true);
  ShowEnd(draws->EndDate);
}

void UITimedWareSlot::OnClick_Slot() {
  // Whether it is sold out is read back from the mark that ShowTimesLeft switched, so that mark
  // has to stay in step with the sale.
  const bool soldOut = kDimdSpr && kDimdSpr->object().ownSwitch();
  if (soldOut || !_storeData || !_displayData || !GameSupport::IsCheckGoods(*_storeData)) return;
  StorePurchase::Ask(*_displayData, Goods(), Bound(this, [this] { OnBought(); }));
}

void UIDesireShopListSlot::OnBought() {
  RenewLobby({"GachaPanel"});
}

// ---- An event's wares

void UIEventStoreListSlot::UpdateSlot(const DisplayGoods& ware) {
  _displayData = &ware;
  _storeData = Tables::Game().FindStore(ware.StoreID);
  // Cleared before the returns below, so that OnFixedStep stays idle for a ware that can't be
  // bought or is sold out.
  RemainTime = {};
  for (const Part<SceneObject>& part : {kRemainTimeObj, kLimitedObj, kDiscountObj, kDiscountRedLineObj})
    part.Show(false);
  kCountLabel.Show(false);
  kIconSpr.Show(false);
  kBasicGoodsUnit.Show(false);
  const auto offer = GameSupport::GetGachaCategoryData(ware.StoreID);
  if (!offer) _storeData = nullptr;  // it can't be bought
  if (!_storeData) return;
  ShowProduct(*_storeData);
  ShowEnd(offer->EndDate);
  if (ShowTimesLeft(ware.StoreID)) ShowPrice(*_storeData);
}

void UIEventStoreListSlot::ShowPrice(const Product& product) {
  const int price = GameSupport::PriceOf(product);
  // The price now is held against the table's. With 80 against a PurchaseValue of 100 the discount
  // parts show; with 100 against 100 the plain price does.
  const bool sale = price < product.PurchaseValue;
  kLimitedSpr.Show(!sale);
  kBasicGoodsUnit.Show(!sale);
  kDiscountObj.Show(sale);
  kDiscountRedLineObj.Show(sale);
  (sale ? kDiscountGoodsUnit : kBasicGoodsUnit)->InitGoodsUnit(product);
  FLocalizeString::SetLabel(kDiscountOriginValueLabel, +eTEXTID::GOODSTEXT_W, {product.PurchaseValue});
  FLocalizeString::SetLabel(kDiscountRateLabel, "{0}%", {GameSupport::GetStoreDiscountRate(product.ID)});

  // An empty time means that there is nothing to wait for, and OnFixedStep then returns at once.
  RemainTime = GameSupport::SaleReturns(product.ID);
}

void UIEventStoreListSlot::OnFixedStep() {
  if (RemainTime == DateTime{}) return;
  const bool waits = GameSupport::GetRemainTime(RemainTime) > TimeSpan{};
  kRemainTimeObj.Show(waits);
  // Once the time is reached the whole row is filled again, which clears RemainTime and reads
  // price and limit afresh.
  if (!waits) return UpdateSlot(*_displayData);
  FLocalizeString::SetLabel(kRemainTimeLabel, Sale::kNextIn,
                            {GameSupport::GetRemainTimeString(RemainTime, GameSupport::GetCurrentServerTime())});
}

void UIEventStoreListSlot::OnBought() {
  RenewLobby({"GachaPanel"});
  // The purchase may have taken the last piece or ended the sale, so the row is worked out again
  // from its display row.
  UpdateSlot(*_displayData);
}
