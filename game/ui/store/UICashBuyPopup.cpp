/*
 * Lists crystals and monthly packs and sells them for money. InitComponent gathers the display
 * rows in _shown, the list fills a UICashSlot from each, and a click on a slot goes back to the
 * popup that owns it. There OnClick_Slot keeps the ware in _bought and asks, OnMsg_Purchase hands
 * it to IAPManager, and OnNetPurchase rebuilds the list, renews the totals and shows the rewards.
 * While IAPManager is buying, the popup neither starts another purchase nor closes.
 */
#include "game/app/AppMgr.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/UserMonthlyData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/Sales.h"
#include "game/ui/store/StoreBuyPopup.h"
#include "game/ui/title/IAPManager.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;

static bool IsMonthly(const Product& product) {
  return product.ProductType == +eREWARDTYPE::MONTHLYFEE;
}

// A heap of crystals, or a pack that pays each day for a month.
class UICashSlot : public FSlot {
  CLASS(UICashSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr;
  Part<TextureView> kIconSpr;
  Part<TextLabel> kNameLabel, kDescLabel;
  Part<AtlasSprite> kMonthlyBGSpr;
  Part<UIMoneyPriceUnit> kPrice;

  void UpdateSlot(const DisplayGoods& tabledata);
  void OnClick_BuyBtn();
  void OnFrame() override;

 private:
  void SetPriceBtn();

  const DisplayGoods* _tabledata = nullptr;
  std::shared_ptr<MonthlyData> _monthlydata;  // while the pack runs
  // SetPriceBtn sets it and OnFrame reads it, to tell whether the countdown has to be drawn again.
  bool _waits = false;                        // until it is sold again
};
DESCRIBE(UICashSlot, kBGSpr, kIconSpr, kNameLabel, kDescLabel, kMonthlyBGSpr, kPrice)
OPERATIONS(UICashSlot, OnClick_BuyBtn)
REGISTER_CLASS(UICashSlot)

// Sells crystals and monthly packs for money.
class UICashBuyPopup : public FComponent {
  CLASS(UICashBuyPopup, FComponent)
 public:
  Part<TextLabel> khaveTotalLabel, kPayTotalLabel, kFreeTotalLabel;  // crystals: all, the paid ones, the others
  Part<PushButton> klaw1Btn, klaw2Btn;
  Part<FList> _CashListInstance;

  void OnClick_Slot(const DisplayGoods& storedisplaytable);
  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClick_law1Btn() { MoneyShop::ShowPaymentLaw(); }
  void OnClick_law2Btn() { MoneyShop::ShowCommerceLaw(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  bool IsBackButton() const override { return !IAPManager::Instance().IsBuying; }

 private:
  void OnMsg_Purchase();
  void OnIAPBuyFailed();
  void OnNetPurchase(int result, const PktMsgType* pktmsg);
  int Count() { return static_cast<int>(_shown.size()); }
  void Fill(int index, UICashSlot& slot) { slot.UpdateSlot(*_shown[static_cast<std::size_t>(index)]); }

  // In the order of the list, whose index Fill uses unchecked. After a change UpdateList has to
  // follow, as it does in InitComponent.
  std::vector<const DisplayGoods*> _shown;
  // Set when the question opens and read again by OnMsg_Purchase and OnNetPurchase, so it must not
  // change in between.
  const DisplayGoods* _bought = nullptr;
};
DESCRIBE(UICashBuyPopup, khaveTotalLabel, kPayTotalLabel, kFreeTotalLabel, klaw1Btn, klaw2Btn, _CashListInstance)
OPERATIONS(UICashBuyPopup, OnClick_CloseBtn, OnClick_law1Btn, OnClick_law2Btn)
REGISTER_CLASS(UICashBuyPopup)

// ---- What is listed

void UICashBuyPopup::OnCreated() {
  Base::OnCreated();
  _CashListInstance->Shows(this, &UICashBuyPopup::Count, &UICashBuyPopup::Fill);
}

static std::vector<const DisplayGoods*> RowsOf(int subCategory) {
  constexpr int kOfThisScreen = 2;  // a PanelType
  return Tables::Client().FindAllStoreDisplayGoods([subCategory](const DisplayGoods& row) {
    return row.PanelType == kOfThisScreen && row.SubCategory == subCategory;
  });
}

// What takes its place while it is hidden.
static const DisplayGoods* InPlaceOf(const DisplayGoods& hidden) {
  constexpr int kOfThisScreen = 2;
  // A row names the ware it stands in for: one with a ShowHaveStoreID of 12 replaces the hidden
  // row with StoreID 12. The result is null if no row does.
  return Tables::Client().FindStoreDisplayGoods([&hidden](const DisplayGoods& row) {
    return row.PanelType == kOfThisScreen && row.ShowHaveStoreID == hidden.StoreID;
  });
}

// Monthly packs need a server; one that runs stays listed.
static bool IsOffered(const DisplayGoods& row) {
  const Product* product = Tables::Game().FindStore(row.StoreID);
  // A row without a product counts as offered too, since only a monthly pack is held back.
  return GameInfo::Instance().netFlag() || !product || !IsMonthly(*product) ||
         GameSupport::IsHaveMonthlyData(product->ProductIndex);
}

void UICashBuyPopup::InitComponent() {
  enum { kAlways, kSometimes };  // a SubCategory
  const bool review = AppMgr::Instance().Review;
  std::vector<const DisplayGoods*> candidates = RowsOf(kAlways);
  for (const DisplayGoods* row : RowsOf(kSometimes))
    if ((review ? row->HideHaveStoreID : row->ShowHaveStoreID) == 0) candidates.push_back(row);

  _shown.clear();
  for (const DisplayGoods* row : candidates) {
    // The row may turn null here, when nothing takes its place, and is then dropped by the test
    // below.
    if (!review && !GameSupport::IsShowStoreDisplay(*row)) row = InPlaceOf(*row);
    if (row && IsOffered(*row)) _shown.push_back(row);
  }
  _CashListInstance->UpdateList(true);
}

void UICashBuyPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const UserData& user = GameInfo::Instance().UserData();
  const std::int64_t crystals = user.Goods[+eGOODSTYPE::CASH];
  FLocalizeString::SetLabel(khaveTotalLabel, +eTEXTID::GOODSTEXT_W, {crystals});
  FLocalizeString::SetLabel(kPayTotalLabel, +eTEXTID::GOODSTEXT_W, {user.HardCash});
  // The free crystals aren't stored but are what remains: 500 in all with 120 paid ones leave 380.
  FLocalizeString::SetLabel(kFreeTotalLabel, +eTEXTID::GOODSTEXT_W, {crystals - user.HardCash});
  MoneyShop::ShowLawButtons(klaw1Btn, klaw2Btn);
  MoneyShop::Answers();
}

void UICashSlot::UpdateSlot(const DisplayGoods& tabledata) {
  _tabledata = &tabledata;
  // A slot can be filled again with another ware, and the pack of the former one would otherwise
  // still count down in it.
  _monthlydata.reset();
  const Product* product = Tables::Game().FindStore(tabledata.StoreID);
  FLocalizeString::SetLabel(kNameLabel, tabledata.Name);
  FLocalizeString::SetLabel(kDescLabel, tabledata.Description);
  GameSupport::LoadLocalizeTexture(kIconSpr.get(), "icon", "Icon/" + tabledata.Icon, tabledata.IconLocalize);
  const bool monthly = product && IsMonthly(*product);
  kMonthlyBGSpr.Show(monthly);
  // In spite of its name, the lookup below gets the ProductIndex, the same key that
  // IsHaveMonthlyData is asked with.
  if (monthly && GameSupport::IsHaveMonthlyData(product->ProductIndex))
    _monthlydata = GameInfo::Instance().UserMonthlyData().GetMonthlyDataWithStoreID(product->ProductIndex);
  SetPriceBtn();
}

void UICashSlot::SetPriceBtn() {
  const Product* product = Tables::Game().FindStore(_tabledata->StoreID);
  if (!product) return;
  const DateTime now = GameSupport::GetCurrentServerTime(), again = GameSupport::SaleReturns(product->ID);
  // Worked out even while a pack runs, so that the slot can go straight from the pack's time to
  // the sale's countdown.
  _waits = again > now;
  // A running pack comes before a pending sale, and a price is shown just when neither holds the
  // ware back.
  if (_monthlydata)
    kPrice->ShowBought(
        Text(Sale::kActive, {GameSupport::GetRemainTimeString_DayAndHours(_monthlydata->MonthlyEndTime, now)}));
  else if (_waits)
    kPrice->ShowBought(Text(Sale::kNextIn, {GameSupport::GetRemainTimeString(again, now)}));
  else
    kPrice->ShowPrice(*product);
}

// The pack, or the time until the next sale, may end while it is looked at.
void UICashSlot::OnFrame() {
  // A slot with nothing that can run out does no work here. An ended pack is dropped before
  // SetPriceBtn, which then chooses between countdown and price; once the sale is back it clears
  // _waits, and the updates stop.
  if (!_monthlydata && !_waits) return;
  if (_monthlydata && GameSupport::GetRemainTime(_monthlydata->MonthlyEndTime) <= TimeSpan{}) _monthlydata.reset();
  SetPriceBtn();
}

// ---- It is bought

void UICashSlot::OnClick_BuyBtn() {
  auto* shop = ParentGO ? ParentGO->Own<UICashBuyPopup>() : nullptr;
  // The first two tests come before the rest because the later ones use both pointers. A slot that
  // doesn't lie in a UICashBuyPopup sells nothing.
  if (!shop || !_tabledata || MoneyShop::IsSwitchedOff(*shop) || !MoneyShop::Answers() || !kPrice->Sells()) return;
  shop->OnClick_Slot(*_tabledata);
}

void UICashBuyPopup::OnClick_Slot(const DisplayGoods& storedisplaytable) {
  // Another click during a purchase would change _bought, and OnNetPurchase would then report the
  // wrong ware.
  if (bClose() || IAPManager::Instance().IsBuying) return;
  _bought = &storedisplaytable;
  StoreBuyPopup::Show(storedisplaytable, ePOPUPGOODSTYPE::MPOINT_NONE_BTN,
                      Bound(this, &UICashBuyPopup::OnMsg_Purchase));
}

void UICashBuyPopup::OnMsg_Purchase() {
  const Product* product = Tables::Game().FindStore(_bought->StoreID);
  if (product)
    IAPManager::Instance().Buy(*product, Bound(this, &UICashBuyPopup::OnNetPurchase),
                               Bound(this, &UICashBuyPopup::OnIAPBuyFailed));
}

void UICashBuyPopup::OnIAPBuyFailed() {
  Toast(Sale::kCancelled);
}

// Neither the result nor the packet is read; the rewards come from GameInfo.
void UICashBuyPopup::OnNetPurchase(int, const PktMsgType*) {
  enum { kPackComplete = 1600, kPackRuns = 1601, kComplete = 3213, kDelivered = 3214 };
  RenewLobby({"TopPanel", "GoodsPopup"});
  // The purchase can change which rows are shown, for instance a pack that now runs, so the list
  // is chosen anew before the totals are renewed.
  InitComponent();
  Renewal(true);
  // The same lookup succeeded in OnMsg_Purchase before the purchase began, so its result is used
  // without a test.
  const bool monthly = IsMonthly(*Tables::Game().FindStore(_bought->StoreID));
  MessageRewardListPopup::RewardListMessage(Text(monthly ? kPackComplete : kComplete),
                                            Text(monthly ? kPackRuns : kDelivered), GameInfo::Instance().RewardList());
}

void UICashBuyPopup::OnClickClose() {
  // The callbacks of a purchase are bound to this popup, so it stays open until IAPManager is
  // done.
  if (IsBackButton()) Base::OnClickClose();
}
