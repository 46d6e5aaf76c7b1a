/*
 * Lets the player pick one entry from a list and sends that pick to the server. UIValue says which
 * of two uses applies: the weapon looks of a heroine, or the contents of a box. InitComponent
 * fills the list for that use, a click on a slot moves _selectedIdx, and the change button leads
 * to SelectWeaponSkin or, after a question, to SelectItemOpen. The count, the slots and the final
 * request all index the same list through _selectedIdx, so the list and the index have to be reset
 * together. A reply with a result other than 0 leaves the popup open.
 */
#include "game/data/BookData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

// One of many is chosen: what a box shall hold, or the weapon whose look a heroine's weapon takes.
class UIChoiceitemPopup : public FComponent, public ItemSlotOwner {
  CLASS(UIChoiceitemPopup, FComponent)
 public:
  NESTED_ENUM(eChoicePopupType, std::int32_t, NONE, SELECT_ITEM, SELECT_WEAPON_SKIN)
  NESTED_ENUM(eWeaponSlot, std::int32_t, MAIN, SUB, Count)

  Part<FList> _ChoiceItemList;
  Part<PushButton> kChangeBtn;

  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_ChangeBtn();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_Slot(UIItemListSlot& slot) override;  // choose it, or take it back

 private:
  void FillSkins();
  void FillItems();
  void SelectWeaponSkin();
  void SelectItemOpen();
  void OnNetEventSelectSkin(int result, const PktMsgType* reply);
  void OnNetEventSelectItemOpen(int result, const PktMsgType* reply);
  void OnDirectorUIPlayCharBuy();
  int _GetChoiceElementCount();
  void _UpdateChoiceListSlot(int index, UIItemListSlot& slot);

  eChoicePopupType _choiceType = eChoicePopupType::NONE;
  // A place in the list now shown, or -1 while nothing is chosen.
  int _selectedIdx = -1;

  // A box
  std::int64_t _itemUid = -1;
  // Points at table rows, which this popup does not own.
  std::vector<const GameTable::Random::Param*> _packageInItems;
  std::vector<CardBookData> _precardbooklist;

  // A look
  std::shared_ptr<CharData> _charData;
  eWeaponSlot _weaponSlotType = eWeaponSlot::MAIN;
  // As with the box, these are borrowed table rows in the order in which the slots show them.
  std::vector<const GameClientTable::Book::Param*> _havebooklist;
};
DESCRIBE(UIChoiceitemPopup, _ChoiceItemList, kChangeBtn)
OPERATIONS(UIChoiceitemPopup, OnClick_BackBtn, OnClick_ChangeBtn)
REGISTER_CLASS(UIChoiceitemPopup)

void UIChoiceitemPopup::OnCreated() {
  Base::OnCreated();
  // The list asks the first method how many slots there are and has the second fill them, so both
  // must agree on which vector is in use.
  _ChoiceItemList->Shows(this, &UIChoiceitemPopup::_GetChoiceElementCount, &UIChoiceitemPopup::_UpdateChoiceListSlot);
  _ChoiceItemList->InitBottomFixing();
}

// ---- What there is to choose from

void UIChoiceitemPopup::InitComponent() {
  // An index from an earlier opening could point past the end of the new list.
  _selectedIdx = -1;
  // Without a value in UIValue the kind of the last opening stays in force.
  _choiceType = UIValue::Instance().GetValueOr(Param::ChoicePopupType, _choiceType);
  if (_choiceType == eChoicePopupType::SELECT_WEAPON_SKIN) FillSkins();
  if (_choiceType == eChoicePopupType::SELECT_ITEM) FillItems();
  // Comes after the filling, because the list takes its size from the vectors.
  _ChoiceItemList->UpdateList(true);
}

// Those of her weapons that the player has met.
void UIChoiceitemPopup::FillSkins() {
  UIValue& values = UIValue::Instance();
  // Cleared before the checks below, so a missing heroine or weapon slot leaves an empty list
  // instead of the looks of the one before.
  _havebooklist.clear();
  _charData = GameInfo::Instance().GetCharData(values.GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (!_charData || !values.ContainsKey(Param::CharEquipWeaponSlot)) return;
  _weaponSlotType = values.GetValueOr(Param::CharEquipWeaponSlot, eWeaponSlot::MAIN);
  _havebooklist = Tables::Client().FindAllBook([this](const GameClientTable::Book::Param& entry) {
    if (entry.Group != +eBookGroup::Weapon) return false;
    // An entry of the book counts when its weapon exists in the table, belongs to this heroine and
    // has a record in the player's weapon book.
    const auto* weapon = Tables::Game().FindWeapon(entry.ItemID);
    return weapon && weapon->CharacterID == _charData->TableID && GameInfo::Instance().GetWeaponBookData(weapon->ID);
  });
}

void UIChoiceitemPopup::FillItems() {
  UIValue& values = UIValue::Instance();
  _packageInItems.clear();
  // A uid of -1 means that the box is named by its table id alone.
  _itemUid = values.GetValueOr<std::int64_t>(Param::ItemUID, -1);
  const int tableid = values.GetValueOr(Param::ItemTableID, 0);
  const auto box =
      _itemUid != -1 ? GameInfo::Instance().GetItemData(_itemUid) : GameInfo::Instance().GetItemData(tableid);
  // The bare table row is used only when no uid was given. A uid whose item no longer exists ends
  // with no row and therefore an empty list.
  const auto* row = box ? box->TableData : _itemUid == -1 ? Tables::Game().FindItem(tableid) : nullptr;
  if (!row) return;
  // The row's Value is the group whose reward rows make up the choice.
  _packageInItems = RowsOfGroup(row->Value);
}

// Also the upper bound for _selectedIdx. A popup without a kind has 0 entries, so nothing can be
// chosen or confirmed in it.
int UIChoiceitemPopup::_GetChoiceElementCount() {
  if (_choiceType == eChoicePopupType::SELECT_WEAPON_SKIN) return static_cast<int>(_havebooklist.size());
  return _choiceType == eChoicePopupType::SELECT_ITEM ? static_cast<int>(_packageInItems.size()) : 0;
}

// Indexes without a check and relies on _GetChoiceElementCount for the range. The else branch can
// assume a box, since the kind NONE has no slots.
void UIChoiceitemPopup::_UpdateChoiceListSlot(int index, UIItemListSlot& slot) {
  using Pos = UIItemListSlot::ePosType;
  const bool selected = index == _selectedIdx;
  if (_choiceType == eChoicePopupType::SELECT_WEAPON_SKIN)
    slot.UpdateSlot(Pos::EquipWeaponSkin, index, _havebooklist[index], selected);
  else
    slot.UpdateSlot(Pos::Select_Item, index, *_packageInItems[index], selected);
}

void UIChoiceitemPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Without a choice there is no button to confirm it.
  kChangeBtn->SwitchOn(_selectedIdx != -1);
  _ChoiceItemList->RefreshNotMove();
}

void UIChoiceitemPopup::OnClick_Slot(UIItemListSlot& slot) {
  // A second click on the chosen slot takes the choice back: with 2 chosen, a click on slot 2
  // gives -1 and a click on slot 5 gives 5.
  _selectedIdx = slot.index() == _selectedIdx ? -1 : slot.index();
  Renewal(true);
}

// ---- The choice

void UIChoiceitemPopup::OnClick_ChangeBtn() {
  constexpr int kChoose = 116;
  // The vectors are indexed with _selectedIdx from here on, so the range is settled first; a popup
  // that is closing accepts no choice.
  if (_selectedIdx < 0 || _selectedIdx >= _GetChoiceElementCount() || bClose()) return;
  // A look is sent at once, while opening a box first asks by the name of the chosen reward.
  if (_choiceType == eChoicePopupType::SELECT_WEAPON_SKIN) return SelectWeaponSkin();
  const std::string name = GameSupport::GetProductName(RewardOf(*_packageInItems[_selectedIdx]));
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kChoose, {name}), eTEXTID::YES, eTEXTID::NO,
                    Bound(this, &UIChoiceitemPopup::SelectItemOpen));
}

void UIChoiceitemPopup::SelectWeaponSkin() {
  const CharData& her = *_charData;
  const int chosen = _havebooklist[_selectedIdx]->ItemID;
  int skins[] = {her.EquipWeaponSkinTID, her.EquipWeapon2SkinTID};
  // The comparison picks the place: 0 for the main weapon, 1 for the second. As worn is a
  // reference, setting it below changes the array that is sent, and the other weapon's look goes
  // along unchanged.
  int& worn = skins[_weaponSlotType == eWeaponSlot::SUB];
  // The look is already worn, so no request is needed.
  if (worn == chosen) return OnClickClose();
  worn = chosen;
  // The request carries the heroine's whole weapon and costume state, hence the present values for
  // what does not change.
  GameInfo::Instance().Send_ReqEquipWeaponChar(her.CUID, her.CostumeColor, her.CostumeStateFlag, her.EquipWeaponUID,
                                               her.EquipWeapon2UID, skins[0], skins[1],
                                               Bound(this, &UIChoiceitemPopup::OnNetEventSelectSkin));
}

void UIChoiceitemPopup::OnNetEventSelectSkin(int result, const PktMsgType*) {
  if (result != 0) return;
  RenderTargetChar::Instance().SetCostumeWeapon(_charData, true);
  RenewLobby({"CharInfoPanel"});
  OnClickClose();
}

void UIChoiceitemPopup::SelectItemOpen() {
  // Checked again because this runs from the answer to the message box, after OnClick_ChangeBtn
  // has returned.
  if (_selectedIdx < 0 || _selectedIdx >= _GetChoiceElementCount()) return;
  // Has to be taken before the request, as ShowOpened later needs the supporters known before the
  // box was opened.
  _precardbooklist = KnownSupporters();
  // Opens one box; the Value of the chosen row tells the server which entry was picked.
  GameInfo::Instance().Send_ReqUseItem(_itemUid, 1, _packageInItems[_selectedIdx]->Value,
                                       Bound(this, &UIChoiceitemPopup::OnNetEventSelectItemOpen));
}

void UIChoiceitemPopup::OnNetEventSelectItemOpen(int result, const PktMsgType*) {
  // The rest waits as a callback of AfterNewHeroine, so the popup stays open until that calls
  // back.
  if (result == 0) AfterNewHeroine(Bound(this, &UIChoiceitemPopup::OnDirectorUIPlayCharBuy));
}

// Shows the contents, renews the inventory and hides the box's own popup before closing this one,
// whose list of supporters the first step still needs.
void UIChoiceitemPopup::OnDirectorUIPlayCharBuy() {
  ShowOpened(_precardbooklist);
  RenewInventory();
  if (_manager) _manager->HideUI("ItemPackageInfoPopup", false);
  OnClickClose();
}
