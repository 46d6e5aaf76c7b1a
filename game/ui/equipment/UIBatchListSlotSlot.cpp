/*
 * Draws one badge slot and answers taps and holds on it. UpdateSlot stores what the slot stands
 * for, and the later handlers act on that stored state, so it has to run before them. The slot
 * type decides the rest: a tap opens the badge choice for the player's own team, asks the parent
 * for a tooltip on a team being viewed, and otherwise hands the badge to the open choice popup.
 * Holding a slot of type Slot shows a gauge and can lead to the badge's info.
 */
#include "game/ui/equipment/UIBatchListSlotSlot.h"

#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/modes/arena/UIPvpAllRewardSlot.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/BadgeTools.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UIBadgeSelectPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIHoldGauge.h"
#include "game/ui/framework/Widgets.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

REGISTER_CLASS(UIBatchListSlotSlot)

void UIBatchListSlotSlot::UpdateSlot(int index, int mainOptID, const std::shared_ptr<BadgeData>& inBadgeData,
                                     eBadgeSlotType type, eContentsPosKind posKind, bool selected) {
  _index = index;
  _badgeData = inBadgeData;
  _slotType = type;
  _contentsPosKind = posKind;
  ShowBadge(mainOptID);

  const bool inTeam = type == eBadgeSlotType::Info || type == eBadgeSlotType::Equip, listed = !inTeam;
  const bool placed = _badgeData && _badgeData->PosKind == +eContentsPosKind::ARENA;
  kPlusSpr.Show(type == eBadgeSlotType::Equip && !_badgeData);
  kRefreshSpr.Show(type == eBadgeSlotType::Equip && _badgeData);
  kSlotNumberSpr.Show(inTeam || placed);
  kSlotNumberLabel.Show(inTeam || placed);
  // A placed badge in a list shows its place, not its row: PosSlotNum 2 gives "3", whatever the
  // index. In a team, index is already the place from 1.
  FLocalizeString::SetLabel(kSlotNumberLabel, std::to_string(placed && listed ? _badgeData->PosSlotNum + 1 : index));
  kFrameSpr.Show(listed);
  kSelectFrameSpr.Show(listed && selected);
}

// Those like the first badge of the team glow.
void UIBatchListSlotSlot::ShowBadge(int mainOptID) {
  // A mainOptID of 0 means there is nothing to match, so an option of 0 can't make the slot glow.
  const bool inSet = _badgeData && mainOptID != 0 && mainOptID == _badgeData->OptID[0];
  kBadgeTex.Show(_badgeData != nullptr);
  kLevelLabel.Show(_badgeData && _badgeData->Level > 0);
  kSelectGlowSpr.Show(inSet);
  if (!_badgeData) return;
  kBadgeTex->texture = GameSupport::GetBadgeIcon(_badgeData.get());
  FLocalizeString::SetLabel(kLevelLabel, BadgeLevelText(_badgeData->Level));
  if (inSet && kSelectGlowSpr) PlayEffect(kSelectGlowSpr->object());
}

// ---- Taps

void UIBatchListSlotSlot::OnClick_Slot() {
  if (_slotType == eBadgeSlotType::Equip) return ChooseBadge();
  if (_slotType == eBadgeSlotType::Info) {
    auto* ranker = _badgeData && ParentGO ? ParentGO->Own<UIPvpAllRewardSlot>() : nullptr;
    if (ranker) ranker->OnShowBadgeToolTip();
    return;
  }
  if (auto* choice = ShownScreen<UIBadgeSelectPopup>("BadgeSelectPopup"); choice && _badgeData)
    choice->OnClick_BadgeSlot(_badgeData->BadgeUID);
}

void UIBatchListSlotSlot::ChooseBadge() const {
  constexpr int kNoBadge = 3160, kNoneFree = 3227;
  const RecordList<BadgeData>& owned = GameInfo::Instance().BadgeList();
  if (owned.empty())
    return Toast(GameInfo::Instance().netFlag() ? kNoBadge : Refusal::kNeedsServer);  // offline has none
  // Filling an empty place needs a badge that is placed nowhere (PosKind 0). A filled place skips
  // this test, as its badge can still be taken out.
  if (!_badgeData && std::ranges::none_of(owned, [](const auto& badge) { return badge->PosKind == 0; }))
    return Toast(kNoneFree);
  UIValue& values = UIValue::Instance();
  // Set before the screen opens, since UIBadgeSelectPopup::InitComponent reads the place and kind
  // from here. A UID of 0 stands for an empty place.
  values.SetValue(Param::BadgeSlotIndex, _index);
  values.SetValue(Param::BadgeUID, _badgeData ? _badgeData->BadgeUID : std::int64_t{0});
  values.SetValue(Param::BadgeType, _contentsPosKind);
  OpenScreen("BadgeSelectPopup");
}

// ---- Holding it, in lists

void UIBatchListSlotSlot::OnPressStart() {
  constexpr float kHoldSeconds = 1.5f;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || _slotType != eBadgeSlotType::Slot) return;
  const Vec3 at = object().World().position;
  lobby->kHoldGauge->Show(at.x, at.y, at.z, kHoldSeconds);
}

void UIBatchListSlotSlot::OnPressed() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (lobby && _slotType == eBadgeSlotType::Slot) lobby->kHoldGauge->Hide();
}

void UIBatchListSlotSlot::OnPressing_Slot() {
  // The gauge goes away first, even when the slot is empty and no info opens.
  OnPressed();
  if (_slotType != eBadgeSlotType::Slot || !ParentGO || !_badgeData) return;
  UIValue::Instance().SetValue(Param::BadgeUID, _badgeData->BadgeUID);
  OpenScreen("BadgeInfoPopup");
}
