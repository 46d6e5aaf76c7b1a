/*
 * Lists packages on three tabs, shows the selected one and sells it for money. Choosing a tab
 * fills _packages through IsListed and sets _selectIndex, and Renewal draws the page from these
 * and _selectTab. A buy button goes through ToBuy, which fixes _bought and _boughtDraws, then a
 * question, OnMessageOK and IAPManager to OnNetPurchase. PackageStoreID carries the ware to select
 * into the next build of the lists, with 0 for none.
 */
#include "game/ui/store/UIPackagePopup.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/UserMonthlyData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIBannerSlot.h"
#include "game/ui/store/PackageBuyPopup.h"
#include "game/ui/store/Sales.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "game/ui/title/IAPManager.h"

REGISTER_CLASS(UIPackagePopup)

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;

constexpr int kOfThisScreen = 3;                     // a display row's PanelType
constexpr int kPremium = 2022, kPremiumMore = 2023;  // the monthly pack: bought, and extended

// ---- What is listed

static std::shared_ptr<BannerData> BannerOf(const DisplayGoods& package) {
  return FindBanner(eBannerType::PACKAGE_BG, package.StoreID);
}
static bool IsKind(const BannerData& banner, std::string_view kind) {
  // The banner's word is lowered but the other isn't, so callers must pass the kind in small
  // letters.
  return LowerCase(banner.FunctionValue2) == kind;
}
static bool IsMonthly(const Product& product) {
  return product.ProductType == +eREWARDTYPE::MONTHLYFEE;
}

// Decides for a package that has no banner. An ordinary one needs an icon, which ShowPicture loads
// in place of the banner's picture. A monthly pack must run already or have a price, and then one
// of its two store entries passes: 2023 while PremiumMonthlyDateFlag holds, otherwise 2022.
static bool IsNewWithoutBanner(const DisplayGoods& package) {
  const Product* product = Tables::Game().FindStore(package.StoreID);
  if (!product || !IsMonthly(*product)) return !package.Icon.empty();
  if (!GameSupport::IsHaveMonthlyData(product->ProductIndex) &&
      IAPManager::Instance().GetPrice(product->AOS_ID).empty())
    return false;  // nobody sells it here
  return package.StoreID == (GameSupport::PremiumMonthlyDateFlag(product->ProductIndex) ? kPremiumMore : kPremium);
}

// A package for a heroine moves to her tab when its banner has ended. What was bought stays listed.
static bool IsListed(const DisplayGoods& package, UIPackagePopup::ePackageCategoty category) {
  using enum UIPackagePopup::ePackageCategoty;
  // New and heroine packages share category 1 and are told apart by their banners further down.
  const int wanted = category == Upgrade_Package ? 2 : 1;
  if (package.PanelType != kOfThisScreen || package.Category != wanted) return false;
  if (category == New_Package && !GameSupport::IsShowStoreDisplay(package) &&
      !GameSupport::IsHaveStoreData(package.StoreID))
    return false;
  const auto banner = BannerOf(package);
  const DateTime now = GameSupport::GetCurrentServerTime();
  // The end is compared strictly here and inclusively below. With an end at 12:00 the package is
  // still new at 12:00 and moves to the heroine's tab right after, so it doesn't stand on both.
  if (category == Char_Package) return banner && IsKind(*banner, "char") && banner->EndDate < now;
  // A banner's dates decide by themselves; the rules for packages without one aren't asked then.
  if (banner) return banner->StartDate <= now && now <= banner->EndDate;
  return category == Upgrade_Package || IsNewWithoutBanner(package);
}

void UIPackagePopup::GetPackageBannerList(ePackageCategoty category) {
  _packages = Tables::Client().FindAllStoreDisplayGoods(
      [category](const DisplayGoods& row) { return IsListed(row, category); });
  // Higher subcategories come first, and equal ones keep the table's order. The partition below
  // then moves sold out packages to the end and keeps that order within both halves.
  std::ranges::stable_sort(_packages, std::greater(), &DisplayGoods::SubCategory);
  std::ranges::stable_partition(_packages, [](const auto* row) { return !MoneyShop::IsSoldOut(row->StoreID); });

  _selectIndex = 0;
  const auto wanted = std::ranges::find(_packages, PackageStoreID, &DisplayGoods::StoreID);
  if (wanted != _packages.end()) {
    _selectIndex = static_cast<int>(wanted - _packages.begin());
    // The wish is used up once it is met. If this tab doesn't hold the package, the first one is
    // selected and the wish is kept for a later build.
    PackageStoreID = 0;
  }
  kGlobalPackageListObj->UpdateList(true);
}

void UIPackagePopup::OnCreated() {
  Base::OnCreated();
  kPackageTab->EventCallBack = Bound(this, &UIPackagePopup::OnPackageTabSelect);
  kGlobalPackageListObj->Shows(this, &UIPackagePopup::Packages, &UIPackagePopup::FillBanner);
  _PackageItemListInstance->Shows(this, &UIPackagePopup::ItemCount, &UIPackagePopup::FillItem);
}

static int TabOf(int storeid) {
  enum { kNew, kHeroines, kGrowth };
  // A storeid of 0 matches no row and so leads to the first tab.
  const DisplayGoods* package = Tables::Client().FindStoreDisplayGoods(
      [storeid](const DisplayGoods& row) { return storeid != 0 && row.StoreID == storeid; });
  if (!package) return kNew;
  const auto banner = BannerOf(*package);
  // This has to agree with IsListed, or the tab that opens wouldn't hold the wanted package: a
  // heroine's package is looked for on her tab just after its banner has ended.
  if (banner && IsKind(*banner, "char"))
    return banner->EndDate < GameSupport::GetCurrentServerTime() ? kHeroines : kNew;
  return package->Category == 2 ? kGrowth : kNew;
}

// While no heroine has a package, New moves up to Growth.
void UIPackagePopup::ShowTabs() {
  const auto& tabs = kPackageTab->kBtnList;
  // The code below reaches for three tabs by index, so any other number is left alone.
  if (tabs.size() != 3) return;
  const bool heroines = std::ranges::any_of(Tables::Client().StoreDisplayGoodss, [](const DisplayGoods& row) {
    return IsListed(row, ePackageCategoty::Char_Package);
  });
  const Vec3 middle = tabs[1]->local().position, last = tabs[2]->local().position;
  tabs[1]->SwitchOn(heroines);
  // The first place is worked out from the other two, which don't move: with the middle at 0 and
  // the last at 200 it is -200. Calling this again therefore shifts nothing further.
  tabs[0]->SetLocalPosition(heroines ? middle * 2 - last : middle);
}

void UIPackagePopup::InitComponent() {
  ShowTabs();
  MoneyShop::ShowLawButtons(kLaw01Btn, kLaw02Btn);
  // The packages aren't gathered here but in OnPackageTabSelect, the tab's callback, which
  // OnCreated must have bound before.
  kPackageTab->SetTab(TabOf(PackageStoreID), SelectEvent::Click);
  MoneyShop::Answers();
}

bool UIPackagePopup::OnPackageTabSelect(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return true;
  _selectTab = nSelect;
  // Tabs count from 0 and categories from 1, so tab 2 gives category 3. The same step of one is
  // taken wherever _selectTab is compared. Renewal has to come after this, as it draws from the
  // new list and selection.
  GetPackageBannerList(static_cast<ePackageCategoty>(nSelect + 1));
  Renewal(true);
  return true;
}

void UIPackagePopup::SetSeleteIndex(int index) {
  // The list itself stays as it is; just the page for the selected package is drawn again.
  _selectIndex = index;
  Renewal(true);
}

void UIPackagePopup::FillBanner(int index, UIBannerSlot& slot) {
  slot.UpdateSlot(UIBannerSlot::ePosType::Package, index, _selectIndex, *_packages[static_cast<std::size_t>(index)]);
}

void UIPackagePopup::FillItem(int index, UIPackageItemListSlot& slot) {
  slot.UpdateSlot(*_items[static_cast<std::size_t>(index)]);
}

// ---- The selected package

const DisplayGoods* UIPackagePopup::Selected() const {
  // A negative index turns into a huge one here, so the one comparison below catches it as well as
  // an empty list.
  const auto index = static_cast<std::size_t>(_selectIndex);
  return index < _packages.size() ? _packages[index] : nullptr;
}

void UIPackagePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const DisplayGoods* package = Selected();
  const Product* product = package ? Tables::Game().FindStore(package->StoreID) : nullptr;
  const bool growth = _selectTab + 1 == +ePackageCategoty::Upgrade_Package;
  // The growth tab looks for no banner, and so _isGacha is false there too.
  const auto banner = package && !growth ? BannerOf(*package) : nullptr;
  // Set before the rest, because ShowNotice and the choice of buttons depend on it.
  _isGacha = banner && _selectTab + 1 == +ePackageCategoty::New_Package && IsKind(*banner, "gacha");
  // The optional parts are hidden first, and the branches below switch on just what they need.
  // Without this, parts of the package selected before would stay.
  for (const Part<SceneObject>& part : {kItemInfoEff, kLimitedObj, MonthlyExtendObj, kGachaRemainObj}) part.Show(false);
  for (const auto& label : {kNoticeType_DateLabel, kNoticeType_DescLabel}) label.Show(false);
  kItemInfoPanel.Show(false);
  kPackageTex.Show(package && !growth);
  kGlobalPackageInfo.Show(package && growth);
  kPackageBtns.Show(product && !_isGacha);
  kGachaBtns.Show(product && _isGacha);
  kGlobalPackageListObj->RefreshNotMove();
  // An empty tab or a package without a product ends here, with both sets of buttons hidden.
  if (!product) return;

  if (growth)
    ShowContents(*package);
  else
    ShowPicture(*package, banner.get());
  // Draws have their own price button and no panel of contents.
  if (_isGacha) return SetGachaPriceBtn(*product);
  // Growth packages have their contents listed already, and a monthly pack has no group of rewards
  // to show.
  if (!growth && !IsMonthly(*product)) {
    kItemInfoPanel.Show(true);
    kItemInfoEff.Show(true);
    kItemInfoPanel->UpdateSlot(product->ID);
  }
  SetPriceBtn(*product);
}

void UIPackagePopup::ShowContents(const DisplayGoods& package) {
  // Renewal calls this only after it has found the product, so the lookup is used without a test.
  const Product& product = *Tables::Game().FindStore(package.StoreID);
  FLocalizeString::SetLabel(kPackageInfoNameLabel, package.Name);
  _items = RowsOfGroup(product.ProductIndex);
  _PackageItemListInstance->UpdateList(true);
}

void UIPackagePopup::ShowPicture(const DisplayGoods& package, const BannerData* banner) {
  if (!banner) {
    GameSupport::LoadLocalizeTexture(kPackageTex.get(), "icon", "Icon/Store/" + package.Icon + ".png",
                                     package.IconLocalize);
    return;
  }
  ShowServerPicture(*kPackageTex, banner->UrlImage, true);
  ShowNotice(*banner);
}

// Until when it is sold, and what the server says of it.
void UIPackagePopup::ShowNotice(const BannerData& banner) {
  const bool heroines = _selectTab + 1 == +ePackageCategoty::Char_Package;
  const std::string end = GameSupport::GetEndTime(GameSupport::GetMinusOneMinuteEndTime(banner.EndDate), true);
  int text = 0;
  // The banner's first value is a text's number written as a string: "1700" shows text 1700, and
  // anything that isn't a number leaves the label hidden.
  const bool speaks = ToNumber(banner.FunctionValue1, text);
  const Part<TextLabel>& says = _isGacha ? kGachaDescLabel : kNoticeType_DescLabel;
  says.Show(speaks);
  if (speaks) FLocalizeString::SetLabel(says, text);
  if (_isGacha) return FLocalizeString::SetLabel(kGachaDateLabel, end);
  // On the heroines' tab the banner has ended, so its date would tell nothing. The date is also
  // left out when the banner has both a text and a second value.
  if (heroines || (speaks && !banner.FunctionValue2.empty())) return;
  kNoticeType_DateLabel.Show(true);
  FLocalizeString::SetLabel(kNoticeType_DateLabel, end);
}

void UIPackagePopup::SetPriceBtn(const Product& product) {
  // When this gives true, the button already shows the running pack and no price may replace it.
  if (IsMonthly(product) && SetMonthlyPrice(product)) return;
  if (!IsMonthly(product) && MoneyShop::IsSoldOut(product.ID)) return kPrice->ShowBought(Text(Sale::kSoldOut));
  // A monthly pack has no count of purchases, so the mark for what is left stays hidden for it.
  const int more = IsMonthly(product) ? 0 : GameSupport::GetLimitedCnt(product.ID);
  kLimitedObj.Show(more > 0);
  if (more > 0) FLocalizeString::SetLabel(kLimitedLb, Sale::kTimesMore, {more});
  kPrice->ShowPrice(product);
}

// True while the pack runs and can't be extended yet.
bool UIPackagePopup::SetMonthlyPrice(const Product& product) {
  constexpr int kCanBeExtended = 1589, kMinutesOfDay = 1440;
  if (GameSupport::PremiumMonthlyDateFlag(product.ProductIndex)) {
    MonthlyExtendObj.Show(true);
    // The limit is kept in minutes and shown in whole days: 10080 / 1440 gives 7, and a remainder
    // is dropped.
    FLocalizeString::SetLabel(MonthlyExtendLabel, kCanBeExtended,
                              {Tables::Config().MonthlyFeeLimitMin / kMinutesOfDay});
    return false;
  }
  if (!GameSupport::IsHaveMonthlyData(product.ProductIndex)) return false;
  // The same index has just passed IsHaveMonthlyData, which is why the pack is used below without
  // a test.
  const auto pack = GameInfo::Instance().UserMonthlyData().GetMonthlyDataWithStoreID(product.ProductIndex);
  kPrice->ShowBought(Text(
      Sale::kActive, {GameSupport::GetRemainTimeString(pack->MonthlyEndTime, GameSupport::GetCurrentServerTime())}));
  return true;
}

void UIPackagePopup::SetGachaPriceBtn(const Product& product) {
  constexpr int kForATime = 1606;
  const bool sells = GameSupport::IsStoreSaleApply(product.ID);
  const auto bought = GameInfo::Instance().GetStoreData(product.ID);
  for (const auto& label : {kGachaCountLb, kGachaCountDescLb}) label.Show(sells);
  FLocalizeString::SetLabel(kGachaCountLb, std::to_string(product.ProductValue));
  FLocalizeString::SetLabel(kGachaCountDescLb, Sale::kDraws);
  kGachaLimitedObj.Show(sells);
  FLocalizeString::SetLabel(kGachaLimitLb, kForATime);
  // From here on the draws can't be bought. The countdown needs the record of an earlier purchase,
  // so without one it stays hidden.
  if (sells) return kGachaPrice->ShowPrice(product);
  kGachaPrice->ShowBought(Text(Sale::kSoldOut));
  kGachaRemainObj.Show(bought != nullptr);
  if (!bought) return;
  const DateTime again = bought->SaleReturns();
  FLocalizeString::SetLabel(kGachaRemainLabel, Sale::kNextIn,
                            {GameSupport::GetRemainTimeString(again, GameSupport::GetCurrentServerTime())});
}

// ---- It is bought

// The selected package, if it can be bought now.
const DisplayGoods* UIPackagePopup::ToBuy(const UIMoneyPriceUnit& price) {
  // Selected is tested here so that the lines below can rely on it. The price unit is passed in
  // because draws and packages have one each.
  if (bClose() || IAPManager::Instance().IsBuying || !Selected() || !MoneyShop::Answers() || !price.Sells())
    return nullptr;
  _bought = Selected();
  // Kept apart from _isGacha, which a Renewal during the purchase would work out anew for whatever
  // is selected then.
  _boughtDraws = _isGacha;
  return _bought;
}

// What she owns already of a package.
static std::vector<const GameTable::Random::Param*> OwnedOf(int group) {
  const GameInfo& info = GameInfo::Instance();
  // Only heroines and costumes count as owned; anything else in the group is passed over, even if
  // she has it.
  return Tables::Game().FindAllRandom([&](const GameTable::Random::Param& row) {
    if (row.GroupID != group) return false;
    if (row.ProductType == +eREWARDTYPE::CHAR) return info.GetCharDataByTableID(row.ProductIndex) != nullptr;
    return row.ProductType == +eREWARDTYPE::COSTUME && info.HasCostume(row.ProductIndex);
  });
}

void UIPackagePopup::OnClick_BuyBtn() {
  if (MoneyShop::IsSwitchedOff(*this)) return;
  const DisplayGoods* package = ToBuy(*kPrice);
  const Product* product = package ? Tables::Game().FindStore(package->StoreID) : nullptr;
  if (!product) return;
  // A monthly pack's ProductIndex is the key of its running time, not a group of rewards, so
  // nothing is looked up for it.
  const auto owned = IsMonthly(*product) ? std::vector<const RandomRow*>() : OwnedOf(product->ProductIndex);
  if (owned.empty()) return AskPlainly(*package);
  // With something owned, the question lists it before money is spent. A yes leads to OnMessageOK,
  // just as after the plain question.
  PackageBuyPopup::ShowPackageBuyPopup(package->StoreID, owned, Text(+eTEXTID::TITLE_BUY), Text(+eTEXTID::OK),
                                       Text(+eTEXTID::CANCEL), Bound(this, &UIPackagePopup::OnMessageOK), {});
}

void UIPackagePopup::OnClick_GachaBtn() {
  if (MoneyShop::IsSwitchedOff(*this)) return;
  if (const DisplayGoods* package = ToBuy(*kGachaPrice)) AskPlainly(*package);
}

void UIPackagePopup::AskPlainly(const DisplayGoods& package) {
  MessagePopup::OKCANCEL(eTEXTID::BUY, Text(Sale::kBuyIt, {Text(package.Name)}),
                         Bound(this, &UIPackagePopup::OnMessageOK));
}

void UIPackagePopup::OnClick_PercentageBtn() {
  // Renewal sets _isGacha only when a package is selected, so the selection can be read below.
  if (!_isGacha) return;
  UIValue::Instance().SetValue(UIValue::EParamType::GachaDetailStoreID, Selected()->StoreID);
  OpenScreen("GachaDetailPopup");
}

void UIPackagePopup::OnMessageOK() {
  const Product& product = *Tables::Game().FindStore(_bought->StoreID);
  if (product.AOS_ID.empty()) return Toast(Sale::kCantGoOn);
  // Set before the test below, since InitComponent uses it to choose the tab and the row.
  PackageStoreID = product.ID;                                               // it stays selected
  // Time passes while the question is open: asked at 11:59 and answered at 12:01, a package whose
  // banner ended at 12:00 has left the New tab.
  if (!IsListed(*_bought, static_cast<ePackageCategoty>(_selectTab + 1))) {  // the server would keep the money
    InitComponent();
    return Toast(Sale::kNotForSale);
  }
  // Taken before buying, because afterwards the new supporters couldn't be told from the old ones.
  _precardbooklist = KnownSupporters();
  IAPManager::Instance().Buy(product, Bound(this, &UIPackagePopup::OnNetPurchase),
                             Bound(this, &UIPackagePopup::OnIAPBuyFailed));
}

void UIPackagePopup::OnIAPBuyFailed() {
  Toast(Sale::kCancelled);
}

// Who joins is seen first, then all that came.
void UIPackagePopup::OnNetPurchase(int, const PktMsgType* pktmsg) {
  constexpr int kTen = 3;
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel"});
  DirectorUIManager& scenes = DirectorUIManager::Instance();
  // Draws end in this branch and show no list of rewards. If TakeDraws gives false the scene is
  // left out, but the page is still rebuilt.
  if (_boughtDraws) {
    if (UIGachaPanel::TakeDraws(pktmsg, _precardbooklist)) scenes.PlayGacha(kTen);
    InitComponent();
    return Renewal(true);
  }
  const auto& rewards = GameInfo::Instance().RewardList();
  const auto heroine = std::ranges::find(rewards, eREWARDTYPE::CHAR, &RewardData::GetRewardType);
  // Without a heroine the step after her scene is called directly, so both ways meet at the list
  // of rewards. If several came, the first one gets the scene.
  if (heroine == rewards.end()) return OnDirectorUIPlayCharBuy();
  kItemInfoEff.Show(false);
  scenes.PlayCharBuy(heroine->Index, Bound(this, &UIPackagePopup::OnDirectorUIPlayCharBuy));
}

void UIPackagePopup::OnDirectorUIPlayCharBuy() {
  MessageRewardListPopup::RewardListMessage(Text(Sale::kComplete), Text(Sale::kDelivered),
                                            GameInfo::Instance().RewardList(),
                                            Bound(this, &UIPackagePopup::OnMessageRewardCallBack));
}

void UIPackagePopup::OnMessageRewardCallBack() {
  // Compares with the list taken in OnMessageOK, so it must run before another purchase replaces
  // that list.
  DirectorUIManager::Instance().PlayNewCardGreeings(_precardbooklist);
  const bool sellsMore = std::ranges::any_of(Tables::Client().StoreDisplayGoodss, [](const DisplayGoods& row) {
    return row.PanelType == kOfThisScreen && GameSupport::IsShowStoreDisplay(row);
  });
  // When no package of this screen is left to show, it closes instead of staying open empty.
  if (!sellsMore) return OnClickClose();
  // The bought package may be sold out now and move to the end of its tab. PackageStoreID, set in
  // OnMessageOK, finds it again there.
  InitComponent();
  Renewal(true);
}

// ---- Closing

bool UIPackagePopup::IsBackButton() const {
  return !IAPManager::Instance().IsBuying;
}

void UIPackagePopup::OnClickClose() {
  // The purchase's callbacks are bound to this screen, so it can't be closed before IAPManager is
  // done.
  if (!IsBackButton()) return;
  // OnMessageOK may have left a ware here, and it shouldn't decide what is selected later.
  PackageStoreID = 0;
  if (FComponent* heroine = ShownScreen("CharInfoPanel")) {
    // A heroine's screen that is still open may show things the purchase has changed, so it is
    // built and drawn again.
    heroine->InitComponent();
    heroine->Renewal(true);
  }
  Base::OnClickClose();
}
