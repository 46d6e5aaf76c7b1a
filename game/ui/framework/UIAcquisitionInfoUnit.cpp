/*
 * Lists the places where a thing can be got and takes the player to the one tapped. UpdateSlot
 * collects the table rows of a group and fills the buttons from them; OnClick_AcquisitionBtn later
 * uses the same list, so a button's number must be its row's position.
 */
#include "game/ui/framework/UIAcquisitionInfoUnit.h"

#include "game/data/GameClientTable_Rows.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"

// Texts
constexpr int kResultFirst = 3128;

REGISTER_CLASS(UIAcquisitionInfoUnit)

void UIAcquisitionInfoUnit::UpdateSlot(int acquisitionid) {
  _acquisitionid = acquisitionid;
  _infolist = GameInfo::Instance().GameClientTable().FindAllAcquisition(
      [=](const GameClientTable::Acquisition::Param& row) { return row.GroupID == acquisitionid; });
  for (std::size_t i = 0; i < kBtnList.size(); ++i) {
    const bool shown = i < _infolist.size();
    kBtnList[i].Show(shown);
    // There may be more buttons than labels, so the label's index is checked by itself.
    if (shown && i < kLabelList.size()) FLocalizeString::SetLabel(kLabelList[i], _infolist[i]->Desc);
  }
}

void UIAcquisitionInfoUnit::OnClick_AcquisitionBtn(int i) {
  // Also covers a tap before UpdateSlot has filled the list.
  if (i < 0 || i >= static_cast<int>(_infolist.size())) return;
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) {
    if (lobby->IsActiveUI("GachaResultPopup")) return Toast(kResultFirst);
    // An open StageDetailPopup keeps the popups as they are; otherwise they are hidden before the
    // move.
    if (!lobby->IsActiveUI("StageDetailPopup")) lobby->HideAll(FComponent::TYPE::Popup, false);
  }
  const GameClientTable::Acquisition::Param& place = *_infolist[i];
  GameSupport::MoveUI(place.Type, place.Value1, place.Value2, place.Value3);
}
