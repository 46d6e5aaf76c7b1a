/*
 * Lets the player pick, swap or remove the card of one place. Show() hands over the unit before it
 * activates the popup, because InitComponent() builds the list from that unit and its Dispatch. A
 * tap in the list changes only the selection; Change and Remove alter the card's position, and
 * ShowPlaced() then refreshes the Dispatch, the row and closes the popup.
 */
#include <algorithm>
#include <tuple>

#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/room/dispatch/DispatchCardSelectPopup.h"
#include "game/room/dispatch/UICardDispatchListSlot.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyUIManager.h"

// Which card takes a place on a mission. The server learns of it when the mission starts.
class UIDispatchCardSelectPopup : public FComponent, public ItemSlotOwner {
  CLASS(UIDispatchCardSelectPopup, FComponent)
 public:
  Part<PushButton> kChangeBtn, kRemoveBtn;
  Part<FList> _ItemListInstance;

  void SetUnit(UICardDispatchUnit& unit);
  // Without a selection this gives -1, which ChosenCount() compares with the ids of the listed
  // cards.
  std::int64_t SeleteCardUID() const { return _carddata ? _carddata->CardUID : -1; }
  void SetSelectCardUID(std::int64_t uid);
  void OnClick_ChangeBtn();
  void OnClick_RemoveBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.carddata() && slot.carddata()->CardUID == SeleteCardUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.carddata()) SetSelectCardUID(slot.carddata()->CardUID);
  }

 private:
  std::shared_ptr<CardData> PlacedCard() const;
  void ShowPlaced();
  int _GetItemElementCount() { return static_cast<int>(_cardlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::DispatchCard_SelectList, index, _cardlist[index]);
  }

  RecordList<CardData> _cardlist;
  // Starts as the card in the place, if there is one, and then follows the taps in the list.
  std::shared_ptr<CardData> _carddata;  // the selected one
  Ref<UICardDispatchUnit> Unit;
  std::shared_ptr<Dispatch> _dispatch;  // its
};
DESCRIBE(UIDispatchCardSelectPopup, kChangeBtn, kRemoveBtn, _ItemListInstance)
OPERATIONS(UIDispatchCardSelectPopup, OnClick_ChangeBtn, OnClick_RemoveBtn, OnClick_BackBtn)
REGISTER_CLASS(UIDispatchCardSelectPopup)

void DispatchCardSelectPopup::Show(UICardDispatchUnit& unit) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  auto* popup = dynamic_cast<UIDispatchCardSelectPopup*>(lobby ? lobby->GetUI("DispatchCardSelectPopup") : nullptr);
  // A unit without a Dispatch is turned away here, so _dispatch is not null once SetUnit() has
  // run.
  if (!popup || !unit.DispatchData()) return;
  popup->SetUnit(unit);
  popup->SetUIActive(true, true);
}

void UIDispatchCardSelectPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->InitBottomFixing();
  _ItemListInstance->Shows(this, &UIDispatchCardSelectPopup::_GetItemElementCount,
                           &UIDispatchCardSelectPopup::_UpdateItemListSlot);
}

void UIDispatchCardSelectPopup::SetUnit(UICardDispatchUnit& unit) {
  Unit = &unit;
  _dispatch = unit.DispatchData();
  _carddata = PlacedCard();
}

std::shared_ptr<CardData> UIDispatchCardSelectPopup::PlacedCard() const {
  if (!Unit) return nullptr;
  // Looks in the Dispatch and not in the unit, so the answer follows UsingCardData as of its last
  // RefreshData().
  return FirstRecord(_dispatch->UsingCardData, [this](const CardData& card) { return card.PosSlot == Unit->Index; });
}

// The best ones first, below the one that is there.
void UIDispatchCardSelectPopup::InitComponent() {
  const auto rank = [](const std::shared_ptr<CardData>& card) {
    // Compared from left to right: a grade 4 card at level 1 comes before a grade 3 card at level
    // 50. The level decides only between cards with the same TableID.
    return std::tuple(card->TableData->Grade, card->TableID, card->Level);
  };
  _cardlist = Unit ? _dispatch->CardsFor(Unit->CardType(), _carddata.get()) : RecordList<CardData>();
  std::ranges::stable_sort(_cardlist, std::ranges::greater(), rank);
  // Inserted after the sorting, so that the placed card stays on top whatever its rank.
  if (!_cardlist.empty() && _carddata) _cardlist.insert(_cardlist.begin(), _carddata);
  // Selects the placed card if it heads the list, otherwise the best candidate, so that a button
  // can be offered at once.
  if (!_cardlist.empty()) _carddata = _cardlist.front();
  _ItemListInstance->UpdateList(true);
}

void UIDispatchCardSelectPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Compares the shared pointers, not the ids. Testing _carddata first also keeps _dispatch from
  // being read before a unit has been set.
  const bool isPlaced = _carddata && std::ranges::count(_dispatch->UsingCardData, _carddata) > 0;
  // The two buttons exclude each other: a card already on this mission can be removed, another one
  // can be put in.
  kChangeBtn.Show(_carddata && !isPlaced);
  kRemoveBtn.Show(isPlaced);
  _ItemListInstance->RefreshNotMove();
}

void UIDispatchCardSelectPopup::SetSelectCardUID(std::int64_t uid) {
  const auto card = GameInfo::Instance().GetCardData(uid);
  if (!card) return;
  _carddata = card;
  Renewal(true);
}

void UIDispatchCardSelectPopup::OnClick_ChangeBtn() {
  if (bClose() || !_carddata || !Unit) return;
  // Frees the card that holds the place first; otherwise two cards would claim the same PosSlot.
  if (const auto placed = PlacedCard()) placed->InitPos();
  _carddata->SetPos(_dispatch->TableID, +eContentsPosKind::DISPATCH, Unit->Index);
  ShowPlaced();
}

void UIDispatchCardSelectPopup::OnClick_RemoveBtn() {
  if (bClose() || !_carddata) return;
  // Remove shows only while the selected card is on the mission, so this is the card to be taken
  // off.
  _carddata->InitPos();
  ShowPlaced();
}

void UIDispatchCardSelectPopup::ShowPlaced() {
  // Has to precede the redraw, since the row and its checks work from UsingCardData.
  _dispatch->RefreshData();
  if (Unit && Unit->ParentSlot) Unit->ParentSlot->SelfUpdate();
  OnClickClose();
}
