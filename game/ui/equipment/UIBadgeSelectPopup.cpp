/*
 * Lets the player choose a badge for one place of a team and sends the change to the server.
 * InitComponent reads the place and its kind from UIValue, builds the list and picks the first
 * selection; Renewal then draws that selection. A tap on a list slot comes back through
 * OnClick_BadgeSlot, which swaps the selection and redraws. The change button compares the
 * selection with the badge that was in the place when the popup was set up: the same one is taken
 * out, another one is put in. A successful answer closes the popup.
 */
#include "game/ui/equipment/UIBadgeSelectPopup.h"

#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

REGISTER_CLASS(UIBadgeSelectPopup)

std::int64_t UIBadgeSelectPopup::SelectBadgeUID() const {
  return _selectBadgeData ? _selectBadgeData->BadgeUID : 0;
}

void UIBadgeSelectPopup::OnCreated() {
  Base::OnCreated();
  _BatchListInstance->InitBottomFixing();
  _BatchListInstance->Shows(this, &UIBadgeSelectPopup::_GetBatchElementCount,
                            &UIBadgeSelectPopup::_UpdateBatchListSlot);
}

void UIBadgeSelectPopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  // Place 1 is the fallback when no caller has set one. Places count from 1 here, but from 0 in
  // PosSlotNum and in the request.
  _selectSlotIdx = values.GetValueOr(Param::BadgeSlotIndex, 1);
  _contentsPosKind = values.GetValueOr(Param::BadgeType, eContentsPosKind::ARENA);

  const auto isPlaced = [](const std::shared_ptr<BadgeData>& badge) {
    return badge->PosKind == +eContentsPosKind::ARENA || badge->PosKind == +eContentsPosKind::ARENA_TOWER;
  };
  _badgeDataList = GameInfo::Instance().BadgeList();
  std::erase_if(_badgeDataList, isPlaced);
  BadgeData::SortUp = true;
  std::ranges::stable_sort(_badgeDataList,
                           [](const auto& a, const auto& b) { return BadgeData::CompareFuncOptID(*a, *b) < 0; });
  const RecordList<BadgeData> team = GameSupport::GetEquipBadgeList(eContentsPosKind::ARENA);
  const int place = _selectSlotIdx - 1;
  // Added after the sort so that it stays in front. Place 3 looks at team[2]; a shorter team or an
  // empty entry adds nothing.
  if (place >= 0 && place < static_cast<int>(team.size()) && team[place])
    _badgeDataList.insert(_badgeDataList.begin(), team[place]);

  // Held in the list, another badge may have been looked at since: then that one is chosen.
  const auto isHere = [this, place](const std::shared_ptr<BadgeData>& badge) {
    return badge->PosKind == +_contentsPosKind && badge->PosSlotNum == place;
  };
  const RecordList<BadgeData>& owned = GameInfo::Instance().BadgeList();
  const auto here = std::ranges::find_if(owned, isHere);
  _selectOriginBadgeUID = here != owned.end() ? (*here)->BadgeUID : 0;
  _selectBadgeData = NamedBadge();
  if (!_selectBadgeData && !_badgeDataList.empty()) _selectBadgeData = _badgeDataList.front();
  _BatchListInstance->UpdateList(true);
}

void UIBadgeSelectPopup::_UpdateBatchListSlot(int index, UIBatchListSlotSlot& slot) {
  const std::shared_ptr<BadgeData>& badge = _badgeDataList[index];
  // Pointers are compared, so a row is marked when it holds the very record that is selected. The
  // 0 for mainOptID keeps the set glow off in this list.
  slot.UpdateSlot(index, 0, badge, UIBatchListSlotSlot::eBadgeSlotType::Slot, _contentsPosKind,
                  badge == _selectBadgeData);
}

void UIBadgeSelectPopup::Renewal(bool bChildren) {
  constexpr int kPutIn = 13, kTakeOut = 14;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kSlotNumberLabel, std::to_string(_selectSlotIdx));
  SetSelectBadgeInfo();
  // An empty place and no selection both give 0, so the null check keeps the button from offering
  // to take out nothing.
  const bool isIn = _selectBadgeData && SelectBadgeUID() == _selectOriginBadgeUID;
  FLocalizeString::SetLabel(kChangeLabel, isIn ? kTakeOut : kPutIn);
  _BatchListInstance->RefreshNotMove();
}

void UIBadgeSelectPopup::SetSelectBadgeInfo() {
  const BadgeData* badge = _selectBadgeData.get();
  const GameTable::BadgeOpt::Param* row = badge ? BadgeOption(*badge, 0) : nullptr;
  kInfo->SwitchOn(badge != nullptr);
  kBadgeTex->texture = GameSupport::GetBadgeIcon(badge);
  FLocalizeString::SetLabel(kNameLabel, row ? Text(row->Name) : "");
  ShowBadgeOptions(kOptGaugeUnitList, badge);
  kLevelLabel.Show(badge && badge->Level != 0);
  if (!badge) return;
  FLocalizeString::SetLabel(kLevelLabel, BadgeLevelText(badge->Level));
  FLocalizeString::SetLabel(kRemainLabel, BadgeAttemptsText(badge->RemainLvCnt));
}

void UIBadgeSelectPopup::OnClick_BadgeSlot(std::int64_t uid) {
  const auto badge = GameInfo::Instance().GetBadgeData(uid);
  if (!badge) return;
  _selectBadgeData = badge;
  Renewal(true);
}

// ---- The change

void UIBadgeSelectPopup::OnClick_ChangeBtn() {
  if (!_selectBadgeData || bClose()) return;
  const auto answer = Bound(this, &UIBadgeSelectPopup::OnNet_AckApplyPosBadge);
  // With badge 70 in place 2, choosing 70 sends the removal; choosing 81 sends 81 with place 1,
  // counted from 0.
  if (SelectBadgeUID() == _selectOriginBadgeUID)
    GameInfo::Instance().Send_ReqApplyOutPosBadge(SelectBadgeUID(), answer);
  else
    GameInfo::Instance().Send_ReqApplyPosBadge(SelectBadgeUID(), _selectSlotIdx - 1, _contentsPosKind, answer);
}

void UIBadgeSelectPopup::OnNet_AckApplyPosBadge(int result, const PktMsgType*) {
  // Any other result leaves the popup open with its selection, so the player can try again.
  if (result == 0) OnClickClose();
}

void UIBadgeSelectPopup::OnClickClose() {
  RenewLobby({"ArenaMainPanel", "ArenaBattleConfirmPopup"});
  Base::OnClickClose();
}
