/*
 * Shows the tooltip of a card team beside the object that was tapped. Show is the way in for other
 * screens: it finds the popup by name through the lobby's manager and hands over the team, the
 * object and the side. The popup class stays private to this file, so callers need only the small
 * class in the header.
 */
#include "game/ui/equipment/CardTeamToolTipPopup.h"

#include "game/app/AppMgr.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/lobby/LobbyUIManager.h"

class UICardTeamTooltipPopup : public FComponent {
  CLASS(UICardTeamTooltipPopup, FComponent)
 public:
  std::vector<Part<UIItemListSlot>> kCardItemList;
  Part<TextLabel> kCardTeamNameLabel, kValueLabel;
  Part<SceneObject> kRootObj, kRightArrowObj, kLeftArrowObj;

  void InitCardTeamToolTip(int, SceneObject*, CardTeamToolTipPopup::eCardToolTipDir) {}  // shows what the template says
  void OnClick() { SetUIActive(false, true); }
  static void SetCardItem(const Part<UIItemListSlot>& slot, int cardTableId);
};
DESCRIBE(UICardTeamTooltipPopup, kCardItemList, kCardTeamNameLabel, kValueLabel, kRootObj, kRightArrowObj,
         kLeftArrowObj)
OPERATIONS(UICardTeamTooltipPopup, OnClick)
REGISTER_CLASS(UICardTeamTooltipPopup)

void CardTeamToolTipPopup::Show(int cardFormationTID, SceneObject* target, eCardToolTipDir dir) {
  // Outside the lobby scene the call does nothing, and the same goes for a popup that the manager
  // can't give.
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  if (auto* popup = lobby->GetUI<UICardTeamTooltipPopup>("CardTeamTooltipPopup"))
    popup->InitCardTeamToolTip(cardFormationTID, target, dir);
}

void UICardTeamTooltipPopup::SetCardItem(const Part<UIItemListSlot>& slot, int cardTableId) {
  // An id without a card row hides the slot. The slot's content is set only when the supporter's
  // book has a row too, because the label takes its number from there.
  const GameTable::Card::Param* card = Tables::Game().FindCard(cardTableId);
  slot.Show(card != nullptr);
  const GameClientTable::Book::Param* entry = card ? BookRow(eBookGroup::Supporter, cardTableId) : nullptr;
  if (!entry) return;
  slot->UpdateSlot(UIItemListSlot::ePosType::Book, 0, card, false);
  slot->SetCountLabel(Text(+eTEXTID::NUMBER_TXT_NOW_NUM, {entry->Num}));
}
