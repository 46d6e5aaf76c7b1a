/*
 * Draws wares as store rows and passes taps on to the screen that owns them. Each UpdateSlot joins
 * the display row with its store product: the display row gives texts and picture, the product
 * gives price and contents. The two list rows keep a pointer to the ware for later taps, so the
 * ware must outlive its use in the row. Rows can be filled again, so marks and texts that not
 * every ware sets are cleared first.
 */
#include "game/ui/store/StoreRows.h"

#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/IAPManager.h"

REGISTER_CLASS(UIStoreListSlot)
REGISTER_CLASS(UIStoreListSlotSM)
REGISTER_CLASS(UIStoreMonthlySlot)

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;

static void ShowIcon(TextureView& view, const DisplayGoods& ware) {
  // Without an icon name the view keeps the texture it had.
  if (!ware.Icon.empty()) GameSupport::LoadLocalizeTexture(&view, "icon", "Icon/" + ware.Icon, ware.IconLocalize);
}

static void TellOwner(const FSlot& row, const DisplayGoods* ware) {
  // The owner is searched on ParentGO, so a row without a parent, or one not yet filled, ignores
  // the tap.
  auto* owner = row.ParentGO && ware ? row.ParentGO->Own<StoreRowOwner>() : nullptr;
  if (owner) owner->OnClickSlot(*ware);
}

// ---- Heroines and costumes

void UIStoreListSlot::UpdateSlot(const DisplayGoods& ware) {
  _ware = &ware;
  const Product* product = Tables::Game().FindStore(ware.StoreID);
  const bool owned = product && IsOwned(ware, *product);
  // kSaleMark is cleared here too, so ShowSaleMark has to be called after UpdateSlot, not before
  // it.
  for (const Part<SceneObject>& mark : {kNew, kSaleMark, kOpen, kLimitedDate}) mark.Show(false);
  FLocalizeString::SetLabel(kTitleLabel, ware.Name);
  ShowIcon(*kIconTex, ware);
  kIconTex->colour = owned ? Colour{0.45f, 0.45f, 0.45f, 1} : Colour{1, 1, 1, 1};
  kBGSpr.Show(!owned);
  kBGDisSpr.Show(owned);
  kTitleLabel.Show(!owned);
  kGetGO.Show(owned);
  // An owned ware is passed on as no product, which hides its price along with any sale.
  ShowPrice(owned ? nullptr : product);
  // The date is for display rows with StoreID -1 that carry a time in HideConType; other rows show
  // neither date mark.
  if (ware.StoreID == -1 && !ware.HideConType.empty()) ShowDate(ware);
}

// A costume among others of its heroine counts; elsewhere it may be sold again.
bool UIStoreListSlot::IsOwned(const DisplayGoods& ware, const Product& product) {
  constexpr int kCostumes = 9;  // a Category
  const GameInfo& info = GameInfo::Instance();
  // A heroine counts as owned in whatever Category she is shown. A costume that the player has is
  // greyed out in Category 9 alone, and keeps its price elsewhere.
  if (product.ProductType == +eREWARDTYPE::CHAR) return info.GetCharDataByTableID(product.ProductIndex) != nullptr;
  return product.ProductType == +eREWARDTYPE::COSTUME && ware.Category == kCostumes &&
         info.HasCostume(product.ProductIndex);
}

void UIStoreListSlot::ShowPrice(const Product* product) {
  const int price = product ? GameSupport::PriceOf(*product) : 0;
  // A sale is a price below PurchaseValue. At 800 against 1000 the plate shows 1000 and the goods
  // unit 800; at 1000 against 1000 the plate is off.
  const bool sale = product && price < product->PurchaseValue;
  kGoodsUnit.Show(product);
  kGoodsUnitBGSpr.Show(product);
  // The plate is the label's parent object, so it is switched through the label, and also switched
  // off when there is no product.
  if (SceneObject* plate = kSaleValueLabel ? kSaleValueLabel->object().parent() : nullptr) plate->SwitchOn(sale);
  if (sale) FLocalizeString::SetLabel(kSaleValueLabel, +eTEXTID::GOODSTEXT_W, {product->PurchaseValue});
  if (product) kGoodsUnit->InitGoodsUnit(static_cast<eGOODSTYPE>(product->PurchaseIndex), price, false, false);
}

// What isn't sold yet, or not for long.
void UIStoreListSlot::ShowDate(const DisplayGoods& ware) {
  // Category 1 shows when the ware opens, Category 2 when it ends. For another Category both marks
  // are off.
  enum { kOpens = 1, kEnds };  // a Category
  constexpr int kOpensAt = 305;
  const DateTime time = GameSupport::GetTimeWithString(ware.HideConType, true);
  kOpen.Show(ware.Category == kOpens);
  kLimitedDate.Show(ware.Category == kEnds);
  if (ware.Category == kOpens) FLocalizeString::SetLabel(kOpenDateLabel, kOpensAt, {GameSupport::GetStartTime(time)});
  if (ware.Category == kEnds) FLocalizeString::SetLabel(kDateLabel, GameSupport::GetEndTime(time, true));
}

void UIStoreListSlot::OnClick_Slot() {
  TellOwner(*this, _ware);
}

// ---- Everything else

void UIStoreListSlotSM::UpdateSlot(const DisplayGoods& ware, UIItemListSlot::ePosType type) {
  // This must come first: StoreTable and Offered below read the product through _ware.
  _ware = &ware;
  const Product* product = StoreTable();
  kNew.Show(false);
  // Name, description and count are each written only if there is something to write, so an old
  // text would otherwise stay.
  for (const Part<TextLabel>& label : {kTitleLabel, kDescLabel, kCountLabel}) FLocalizeString::SetLabel(label, "");
  kCountLabel.Show(ware.Count != 0);
  // The item slot and the icon exclude each other; a product that ShowThing can't place falls back
  // on the ware's icon.
  const bool isThing = product && ShowThing(*product, type);
  kItemListSlot.Show(isThing);
  kIconTex.Show(!isThing);
  if (!isThing) ShowIcon(*kIconTex, ware);
  kGoodsUnit.Show(product);
  if (product) {
    // The product's own name is a default that the ware's Name, if it has one, replaces below.
    // Offered surely has a value here, as it fails only without a product.
    FLocalizeString::SetLabel(kTitleLabel, GameSupport::GetProductName(*Offered(*kItemListSlot)));
    ShowPrice(*product);
  }
  if (ware.Name != 0) FLocalizeString::SetLabel(kTitleLabel, ware.Name);
  if (ware.Description != 0) FLocalizeString::SetLabel(kDescLabel, ware.Description);
  if (ware.Count != 0) FLocalizeString::SetLabel(kCountLabel, +eTEXTID::STACK_COUNT_TXT, {ware.Count});
}

// As the inventory shows it; false for what has no place there.
bool UIStoreListSlotSM::ShowThing(const Product& product, UIItemListSlot::ePosType type) {
  const GameTable& tables = Tables::Game();
  const int id = product.ProductIndex;
  UIItemListSlot& slot = *kItemListSlot;
  // Makes this row the slot's parent, since the row is the ItemSlotOwner that tells through
  // Offered what is sold.
  slot.ParentGO = &object();
  // Fills the slot if the table row exists and says whether it did. The extra arguments are for
  // cards, which pass one more flag.
  const auto show = [&](const auto* row, auto... more) {
    if (row) slot.UpdateSlot(type, -1, row, more...);
    return row != nullptr;
  };
  // Adds the amount for things sold in numbers. Its argument is worked out first, so the count is
  // written after the slot's UpdateSlot.
  const auto showSome = [&](bool shown) {
    if (shown) slot.SetCountText(std::to_string(product.ProductValue));
    return shown;
  };
  switch (static_cast<eREWARDTYPE>(product.ProductType)) {
    case eREWARDTYPE::WEAPON:
      return show(tables.FindWeapon(id));
    case eREWARDTYPE::GEM:
      return show(tables.FindGem(id));
    case eREWARDTYPE::CARD:
      return show(tables.FindCard(id), false);
    case eREWARDTYPE::ITEM:
      return showSome(show(tables.FindItem(id)));
    case eREWARDTYPE::USERMARK:
      return showSome(show(tables.FindUserMark(id)));
    case eREWARDTYPE::BADGE: {
      const GameTable::BadgeOpt::Param* badge = tables.FindBadgeOpt(id);
      // Id 0 is shown as a badge without an option row; an unknown id other than 0 isn't shown as
      // a thing.
      if (!badge && id != 0) return false;
      slot.UpdateSlot(type, -1, id, badge);
      return showSome(true);
    }
    default:
      return false;
  }
}

// The app store's own words where money is paid.
void UIStoreListSlotSM::ShowPrice(const Product& product) {
  // Being GOODS isn't enough: without a store id in either field the product is paid with goods,
  // and the goods unit takes its price from the row.
  const bool forMoney =
      product.ProductType == +eREWARDTYPE::GOODS && (!product.AOS_ID.empty() || !product.IOS_ID.empty());
  if (forMoney)
    kGoodsUnit->SetText(IAPManager::Instance().PriceText(product.AOS_ID));
  else
    kGoodsUnit->InitGoodsUnit(product);
}

const Product* UIStoreListSlotSM::StoreTable() const {
  // Looks the product up on each call, so the answer follows _ware; before the first UpdateSlot
  // there is none.
  return _ware ? Tables::Game().FindStore(_ware->StoreID) : nullptr;
}
std::optional<RewardData> UIStoreListSlotSM::Offered(const UIItemListSlot&) const {
  const Product* product = StoreTable();
  if (!product) return {};
  return RewardData(product->ProductType, product->ProductIndex, product->ProductValue);
}
void UIStoreListSlotSM::OnClick_Row() {
  TellOwner(*this, _ware);
}

// ---- A month's pack

void UIStoreMonthlySlot::UpdateSlot(const DisplayGoods& ware) {
  const Product* product = Tables::Game().FindStore(ware.StoreID);
  const GameTable::MonthlyFee::Param* pack = product ? Tables::Game().FindMonthlyFee(product->ProductIndex) : nullptr;
  // Without a pack there are no amounts to show, and the row is left as it was.
  if (!pack) return;
  const GameTable::Random::Param *once = Tables::Game().FindRandom(pack->RewardID),
                                 *daily = Tables::Game().FindRandom(pack->D_RewardID);
  // A missing reward row counts as 0, so the other amount and the total can still be shown.
  const int now = once ? once->ProductValue : 0, eachDay = daily ? daily->ProductValue : 0;
  ShowIcon(*kTex, ware);
  FLocalizeString::SetLabel(kInstantlyDesc, "{0:N0}", {now});
  FLocalizeString::SetLabel(kDailyDesc, "{0:N0}", {eachDay});
  // The total is the first payment plus all daily ones. With 300 at once, 90 a day and
  // MonthlyFeeTotalDay at 30, it is 300 + 90 * 30 = 3000.
  FLocalizeString::SetLabel(kTotalDesc, "{0:N0}", {now + eachDay * Tables::Config().MonthlyFeeTotalDay});
}
