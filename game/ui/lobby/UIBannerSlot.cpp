/*
 * Draws one slot in three ways: as a server's banner, as a package of the shop or as a tab of the
 * draws. Each UpdateSlot starts with Begin, which notes the position and index and clears the
 * marks that a reused slot may still show. The position later decides what a tap does: it selects
 * an entry in the owning panel, or follows the function values of the banner. The owning panel is
 * looked up through the parent at each use, and without it a tap on a tab or package does nothing.
 */
#include "game/ui/lobby/UIBannerSlot.h"

#include "engine/base/Text.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/UIPackagePopup.h"

REGISTER_CLASS(UIBannerSlot)

void UIBannerSlot::Begin(ePosType pos, int index) {
  _pos = pos;
  _index = index;
  // Set again only for banners, so a slot reused for a tab or a package doesn't keep the old one.
  _bannerdata.reset();
  for (const Part<AtlasSprite>* mark : {&kLoadingSpr, &kSelSpr, &kNoticeSpr}) mark->Show(false);
  kCompleteObj.Show(false);
}

void UIBannerSlot::UpdateSlot(ePosType pos, int index, const std::shared_ptr<BannerData>& banner) {
  Begin(pos, index);
  _bannerdata = banner;
  kBannerSpr.Show(false);
  kBannerTex.Show(true);
  ShowServerPicture(*kBannerTex, banner->UrlImage, false);
  // Only a banner that leads to the draws gives a type to look up, held in its second value.
  NameDraws(banner->FunctionValue1 == "GACHA" ? banner->FunctionValue2 : "", true);
}

// A server's pictures say themselves what they are; the game's own ones of draws have no words.
void UIBannerSlot::NameDraws(std::string_view type, bool pictured) {
  constexpr int kOfDraws = 0, kWishExchange = 57005;
  const auto* draw =
      Tables::Client().FindStoreDisplayGoods([type](const GameClientTable::StoreDisplayGoods::Param& row) {
        return row.PanelType == kOfDraws && row.Type == type;
      });
  // Without a matching row there is no name to show. A server's picture drops the label only while
  // netFlag() holds.
  const bool named = draw && !(pictured && GameInfo::Instance().netFlag());
  kNameLabel.Show(named);
  // A row whose Name is 0 gets the fixed text instead.
  if (named) FLocalizeString::SetLabel(kNameLabel, draw->Name ? draw->Name : kWishExchange);
}

// ---- A package

static bool IsSoldOut(const GameClientTable::StoreDisplayGoods::Param& package) {
  // The shop answers for other kinds of reward. A monthly one counts as sold out while the player
  // has its data and PremiumMonthlyDateFlag is false; without a product row it doesn't.
  if (GameSupport::IsRewardTypeWithStoreDisplayTable(package) != eREWARDTYPE::MONTHLYFEE)
    return MoneyShop::IsSoldOut(package.StoreID);
  const GameTable::Store::Param* product = Tables::Game().FindStore(package.StoreID);
  return product && GameSupport::IsHaveMonthlyData(product->ProductIndex) &&
         !GameSupport::PremiumMonthlyDateFlag(product->ProductIndex);
}

void UIBannerSlot::UpdateSlot(ePosType pos, int index, int sel,
                              const GameClientTable::StoreDisplayGoods::Param& package) {
  Begin(pos, index);
  // The result tells whether the package has a banner. If not, the store's icon and the name label
  // stand in for it.
  const bool named = ShowBanner(*kBannerTex, eBannerType::PACKAGE_BANNER, package.StoreID);
  kBannerTex.Show(named);
  kIconTex.Show(!named);
  kNameLabel.Show(!named);
  kIconTex->texture = LoadIcon("Store/" + package.Icon + ".png");
  FLocalizeString::SetLabel(kNameLabel, package.Name);
  kSelSpr.Show(index == sel);
  kCompleteObj.Show(IsSoldOut(package));
}

// ---- A tab of the draws

void UIBannerSlot::UpdateSlot(ePosType pos, int index, const UIGachaPanel::GachaTabParam& tab) {
  Begin(pos, index);
  kBannerSpr.Show(!tab.NamesDraws());
  kBannerTex.Show(tab.NamesDraws());
  // TabIcon has two meanings: a server picture for a tab that names its draws, otherwise the name
  // of a sprite.
  if (tab.NamesDraws())
    ShowServerPicture(*kBannerTex, tab.TabIcon, false);
  else
    kBannerSpr->sprite = tab.TabIcon;
  NameDraws(tab.Type, tab.NamesDraws());
  ShowMarks(tab);
  // The selection is read from the panel, which must therefore change it before it redraws its
  // tabs. The tabs not selected are drawn at nine tenths of the size.
  const bool selected = Draws() && Draws()->SeleteTab() == index;
  kSelSpr.Show(selected);
  object().SetLocalScale(selected ? Vec3::One() : Vec3{0.9f, 0.9f, 1});
}

static const GameTable::Store::Param* ProductOf(int displayid) {
  const auto* display = Tables::Client().FindStoreDisplayGoods(displayid);
  return display ? Tables::Game().FindStore(display->StoreID) : nullptr;
}

// For one draw or for ten.
static bool BringsDesirePoints(const UIGachaPanel::GachaTabParam& tab) {
  const auto *one = ProductOf(tab.StoreID1), *ten = ProductOf(tab.StoreID2);
  // Both products must exist, but points on one are enough: 0 and 10 count, 0 and 0 don't.
  return one && ten && (one->GetableDP != 0 || ten->GetableDP != 0);
}

void UIBannerSlot::ShowMarks(const UIGachaPanel::GachaTabParam& tab) {
  const GameConfig& config = Tables::Config();
  const bool gold = tab.Type == "GOLD", cash = tab.Type == "CASH", desire = tab.Type == "DESIRE";
  // A gold tab is marked if either of its two store entries has a sale, a cash tab for its single
  // one.
  kNoticeSpr.Show((gold && (GameSupport::IsStoreSaleApply(config.FreeGachaStoreID) ||
                            GameSupport::IsStoreSaleApply(config.SaleGoldGachaStoreID))) ||
                  (cash && GameSupport::IsStoreSaleApply(config.SalePremiumGachaStoreID)));
  // A cash tab has the icon whatever its products bring.
  kDesireIconSpr.Show(cash || BringsDesirePoints(tab));
  kDesireGaugeObj.Show(desire);
  // The gauge is hidden on other tabs, so its values needn't be set there.
  if (!desire) return;
  const std::int64_t points = GameInfo::Instance().UserData().Goods[+eGOODSTYPE::DESIREPOINT];
  // Divided as floats to keep the fraction: 150 points of 300 fill the gauge to 0.5. The effect
  // below comes on at the limit and stays on beyond it.
  kDesireGaugeUnit->InitGaugeUnit(static_cast<float>(points) / static_cast<float>(config.LimitMaxDP));
  kDesireGaugeMaxEff.Show(points >= config.LimitMaxDP);
}

// ---- A tap

void UIBannerSlot::OnClick_Slot() {
  if (_pos == ePosType::Gacha) {
    if (Draws()) Draws()->SetSeleteTab(_index);
  } else if (_pos == ePosType::Package) {
    if (auto* shop = ParentGO ? ParentGO->Own<UIPackagePopup>() : nullptr) shop->SetSeleteIndex(_index);
  } else if (_bannerdata) {
    constexpr const char* kPackages = "PackagePopup";
    const BannerData& banner = *_bannerdata;
    int product = 0;
    // A package banner goes straight to its product, whose number is the second value. Slots of
    // the Event position skip this and use MoveUI even for packages.
    if (_pos != ePosType::Event && banner.FunctionValue1 == kPackages) {
      ToNumber(banner.FunctionValue2, product);
      return GameSupport::PaymentAgreement_Package(product, kPackages);
    }
    GameSupport::MoveUI(banner.FunctionType, banner.FunctionValue1, banner.FunctionValue2, banner.FunctionValue3);
  }
}
