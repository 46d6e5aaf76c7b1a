/*
 * Brings shops, the pass and campaigns into states worth a picture and photographs them. The steps
 * repeat: write the data into GameInfo where a screen needs it, show the screen, let it settle
 * with Pass, take a Shot under a name of its own, and hide a popup before the next screen covers
 * it. The tests expect no values themselves; their result is the pictures.
 */
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserMonthlyData.h"
#include "game/net/records/MissionRecords.h"
#include "game/ui/store/PackageBuyPopup.h"
#include "game/ui/store/StoreBuyPopup.h"
#include "game/ui/store/UIPackagePopup.h"
#include "game/ui/store/gacha/UIGachaPanel.h"
#include "tests/support/LobbyGallery.h"

namespace {

TEST_F(LobbyGallery, ShopsForMoney) {
  auto* packages = static_cast<UIPackagePopup*>(Lobby()->ShowUI("PackagePopup", true));
  Pass(8);
  Shot("packages-new");
  // The item panel is handed other contents directly, so the popup stays open and no package has
  // to be found that holds them.
  for (const int contents : {313002, 6}) {  // four things, and more than have a place
    packages->kItemInfoPanel->UpdateSlot(contents);
    Pass(3);
    Shot("packages-holding-" + std::to_string(contents));
  }
  for (const int tab : {1, 2}) {
    packages->kPackageTab->OnClickTab(tab);
    Pass(6);
    Shot("packages-" + std::to_string(tab));
  }
  // The question below needs a row that grants a costume, next to the number already owned, once 1
  // and once 2.
  const GameTable::Random::Param* costume = Tables::Game().FindRandom(
      [](const GameTable::Random::Param& row) { return row.ProductType == +eREWARDTYPE::COSTUME; });
  for (const std::size_t owned : {1, 2}) {
    PackageBuyPopup::ShowPackageBuyPopup(2006, {owned, costume}, "Purchase", "OK", "Cancel", {}, {});
    Pass(6);
    Shot("packages-owned-" + std::to_string(owned));
    Lobby()->HideUI("PackageBuyPopup", false);
  }
  Lobby()->HideUI("PackagePopup", false);

  auto pack = std::make_shared<MonthlyData>();
  pack->MonthlyTableID = 1;
  pack->MonthlyEndTime = GameSupport::GetCurrentServerTime().AddDays(12);
  GameInfo::Instance().UserMonthlyData().MonthlyDataList.push_back(pack);
  Lobby()->ShowUI("CashBuyPopup", true);
  Pass(8);
  Shot("crystals");
  StoreBuyPopup::Show(*Tables::Client().FindStoreDisplayGoods(84), FComponent::ePOPUPGOODSTYPE::MPOINT_NONE_BTN, {});
  Pass(8);
  Shot("crystals-question");
}

TEST_F(LobbyGallery, ShopsForPoints) {
  GameInfo& info = GameInfo::Instance();
  info.UserData().Goods[+eGOODSTYPE::DESIREPOINT] = 100;
  // The two sales differ in ware and in LimitValue, 0 for ware 33 and 2 for ware 32, so that one
  // picture has both cases.
  info.ServerData().StoreSaleList.push_back(
      std::make_shared<StoreSaleData>(StoreSaleData{.TableID = 33, .LimitType = 1, .LimitValue = 0}));
  info.ServerData().StoreSaleList.push_back(
      std::make_shared<StoreSaleData>(StoreSaleData{.TableID = 32, .LimitType = 1, .LimitValue = 2}));
  UIValue::Instance().SetValue(UIValue::EParamType::GachaTab, std::string("DESIRE"));
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::GACHA);
  Pass(14);
  Shot("wishes");
  Lobby()->ShowUI("ArenaStorePopup", true);
  Pass(8);
  Shot("arena-store");
  Lobby()->HideUI("ArenaStorePopup", false);
  for (const int rate : {25, 0}) {
    auto sale = std::make_shared<StoreSaleData>();
    // The comparison adds 0 or 1: the rate of 25 goes to ware 251 and the rate of 0 to ware 252,
    // so a reduced ware and one at full price stand in the same list.
    sale->TableID = 251 + (rate == 0), sale->DiscountRate = rate, sale->LimitType = 1, sale->LimitValue = 3;
    info.ServerData().StoreSaleList.push_back(sale);
  }
  UIValue::Instance().SetValue(UIValue::EParamType::StoreTab, 5);
  Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::STORE);
  Pass(14);
  Shot("event-store");
}

TEST_F(LobbyGallery, PassAndCampaigns) {
  GameInfo& info = GameInfo::Instance();
  const DateTime now = GameSupport::GetCurrentServerTime();
  PktInfoMission::Pass missions;
  for (std::uint32_t id = 1; id <= 12; ++id) {
    PktInfoMission::Pass::Piece& mission = missions.infos_.emplace_back();
    // Every third mission has value 0 and the others 2; the state is 0 up to mission 4 and 1 from
    // 5 on. The twelve cover all four pairs: mission 1 has 2 and 0, 3 has 0 and 0, 5 has 2 and 1,
    // 6 has 0 and 1.
    mission.missionID_ = id, mission.value_ = id % 3 == 0 ? 0 : 2, mission.state_ = id > 4;
  }
  info.SetPktPassMissionData(missions);
  info.UserData().PassSetData.Pass_NormalReward = 72;
  auto* pass = Lobby()->ShowUI("PassMissionPopup", true);
  Pass(8);
  Shot("pass-rewards");
  pass->object().Below<FTab>()->OnClickTab(1);
  Pass(4);
  Shot("pass-missions");
  Lobby()->HideUI("PassMissionPopup", false);
  // GuerrillaCampData is filled by position, so a change in the order of its fields changes what
  // these values mean.
  info.ServerData().GuerrillaCampList.push_back(std::make_shared<GuerrillaCampData>(
      GuerrillaCampData{now.AddDays(-1), now.AddDays(3), 50, "GC_StageClear_ExpRateUP", 57901, 57901, 0}));
  // Rewrites the missions that are already there and adds none.
  for (auto& mission : info.ServerData().GuerrillaMissionList) {
    mission->Type = "GM_StageClear_Cnt";
    mission->EndDate = now.AddDays(5);
    mission->Name = mission->Desc = 55231;
  }
  Lobby()->ShowUI("GuerrillaCampaignPopup", true);
  Pass(8);
  Shot("campaigns");
  Lobby()->HideUI("GuerrillaCampaignPopup", false);
  for (const char* screen : {"UserWelcomeEventPopup", "SpecialBuyPopup"}) {
    Lobby()->ShowUI(screen, true);
    Pass(8);
    Shot(screen);
    Lobby()->HideUI(screen, false);
  }
}

}  // namespace
