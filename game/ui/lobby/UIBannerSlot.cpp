#include "game/ui/lobby/UIBannerSlot.h"

#include "engine/base/Log.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"

REGISTER_CLASS(UIBannerSlot)

void UIBannerSlot::UpdateSlot(ePosType, int, const BannerData&) {
  NOT_BUILT;
}

void UIBannerSlot::UpdateSlot(ePosType pos, int index, const UIGachaPanel::GachaTabParam& tab) {
  _pos = pos;
  _index = index;
  kBannerSpr.Show(!tab.NamesDraws());
  kBannerTex.Show(tab.NamesDraws());
  if (tab.NamesDraws())
    ShowServerPicture(*kBannerTex, tab.TabIcon, false);
  else
    kBannerSpr->sprite = tab.TabIcon;
  ShowMarks(tab);
  const bool selected = Draws() && Draws()->SeleteTab() == index;
  kSelSpr.Show(selected);
  object().SetLocalScale(selected ? Vec3::One() : Vec3{0.9f, 0.9f, 1});
}

static bool BringsDesirePoints(int displayid) {
  const auto* display = Tables::Client().FindStoreDisplayGoods(displayid);
  const auto* store = display ? Tables::Game().FindStore(display->StoreID) : nullptr;
  return store && store->GetableDP != 0;
}

void UIBannerSlot::ShowMarks(const UIGachaPanel::GachaTabParam& tab) {
  const GameConfig& config = Tables::Config();
  const bool gold = tab.Type == "GOLD", cash = tab.Type == "CASH", desire = tab.Type == "DESIRE";
  kNoticeSpr.Show((gold && (GameSupport::IsStoreSaleApply(config.FreeGachaStoreID) ||
                            GameSupport::IsStoreSaleApply(config.SaleGoldGachaStoreID))) ||
                  (cash && GameSupport::IsStoreSaleApply(config.SalePremiumGachaStoreID)));
  kDesireIconSpr.Show(cash || BringsDesirePoints(tab.StoreID1) || BringsDesirePoints(tab.StoreID2));
  kDesireGaugeObj.Show(desire);
  if (!desire) return;
  const std::int64_t points = GameInfo::Instance().UserData().Goods[+eGOODSTYPE::DESIREPOINT];
  kDesireGaugeUnit->InitGaugeUnit(static_cast<float>(points) / static_cast<float>(config.LimitMaxDP));
  kDesireGaugeMaxEff.Show(points >= config.LimitMaxDP);
}

void UIBannerSlot::OnClick_Slot() {
  if (_pos != ePosType::Gacha) NOT_BUILT;
  if (Draws()) Draws()->SetSeleteTab(_index);
}
