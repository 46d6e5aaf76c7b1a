/*
 * Runs the shared course of a badge change: show the price, check it, send the request, play the
 * result, then close or go on. Derived popups supply the price, the picture, the request and the
 * result routine. Two flags steer the course: whether the items suffice, as found by the last
 * Renewal, and whether a result is showing.
 */
#include "game/ui/equipment/UIBadgeChangePopup.h"

#include "game/data/BadgeData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

void UIBadgeChangePopup::InitComponent() {
  _badgeData = NamedBadge();
  _showsResult = false;
}

void UIBadgeChangePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_badgeData) return;
  const GameTable::BadgeOpt::Param* row = BadgeOption(*_badgeData, 0);
  FLocalizeString::SetLabel(kNameLabel, row ? row->Name : 0);
  kBadgeTex->texture = GameSupport::GetBadgeIcon(_badgeData.get());
  ShowBadge();

  const Cost cost = TheCost();
  std::vector<int> ids;
  // Every item of the subtype is required, each in the full count: two such items at count 3 mean
  // three of both.
  for (const GameTable::Item::Param& item : Tables::Game().Items)
    if (item.Type == +eITEMTYPE::MATERIAL && item.SubType == +cost.items) ids.push_back(item.ID);
  _useMatItem = ShowNeededItems(ids, std::vector<int>(ids.size(), cost.count), kMatItemList);
  kGoldGoodsUnit->InitGoodsUnit(eGOODSTYPE::GOLD, cost.gold, true, false);
}

// A request that the server refuses is never answered: the account alone knows whether one is on its way.
void UIBadgeChangePopup::OnClick_UpgradeBtn() {
  if (!_badgeData || _showsResult || bClose() || GameInfo::Instance().IsProtocolData()) return;
  if (!_useMatItem) return Toast(Refusal::kNoMaterials);
  if (GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, TheCost().gold)) Send(Bound(this, &UIBadgeChangePopup::OnNetAck));
}

void UIBadgeChangePopup::OnNetAck(int result, const PktMsgType*) {
  if (result != 0) return;
  RenewLobby({"TopPanel", "GoodsPopup"});
  // Set before the routine starts, so that neither a click nor closing can cut in.
  _showsResult = true;
  Run(ShowResult(), "ShowResult");
}

void UIBadgeChangePopup::EndResult(bool closes) {
  // Cleared first, because OnClickClose does nothing while it is set.
  _showsResult = false;
  if (closes) OnClickClose();
}

void UIBadgeChangePopup::OnClickClose() {
  if (_showsResult) return;
  RenewBadges();
  Base::OnClickClose();
}
