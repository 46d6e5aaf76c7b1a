/*
 * Takes pictures of a badge's page, its growth, the result of an upgrade and its reset. The badge,
 * the gold and the items are made up first, because the screens find the badge through the id left
 * in UIValue.
 */
#include "game/data/BadgeData.h"
#include "game/data/SharedEnums.h"
#include "game/offline/NetLocalSvr.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/LobbyGallery.h"

namespace {

TEST_F(LobbyGallery, BadgesGrow) {
  auto badge = std::make_shared<BadgeData>();
  badge->BadgeUID = 1;
  badge->OptID = {3, 9, 1};
  badge->OptVal = {10, 7, 2};
  badge->Level = 4;
  badge->RemainLvCnt = 5;
  badge->PosKind = +eContentsPosKind::ARENA;
  GameInfo::Instance().BadgeList().push_back(badge);
  GameInfo::Instance().UserData().Goods[+eGOODSTYPE::GOLD] = 50'000;
  for (const int item : {1061, 1062}) NetLocalSvr::Instance().AddItem(item, 3);
  UIValue::Instance().SetValue(UIValue::EParamType::BadgeUID, std::int64_t{1});
  const auto show = [this](const char* screen) {
    Lobby()->ShowUI(screen, true);
    Pass(8);
    Shot(screen);
  };
  show("BadgeInfoPopup");
  show("BadgeLevelUpPopup");
  Lobby()->GetUI("BadgeLevelUpPopup")->Call("OnClick_UpgradeBtn");
  Pass(20);
  Shot("BadgeLevelUpPopup-result");
  // The result gets its time to end before the popup is hidden.
  Pass(30);
  Lobby()->HideUI("BadgeLevelUpPopup", false);
  show("BadgeOptionResetPopup");
}

}  // namespace
