/*
 * Shows what a box may contain and lets an owned one be opened. InitComponent picks up a uid or a
 * table id from UIValue, Renewal turns it into a row and, where there is one, an owned record, and
 * ShowRow fills the labels and the list of contents. Only the uid path reaches ShowWays, which
 * offers either the run button or the count. Apart from the kind whose contents are chosen in
 * another popup, opening goes from a click through a question and a request to a reply handler,
 * which on success shows the result, renews the inventory and closes the popup.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/UIPackageItemListSlot.h"

using Param = UIValue::EParamType;

// A box: what can be in it. One that the player owns can be opened, some kinds many at a time.
class UIItemPackageInfoPopup : public FComponent {
  CLASS(UIItemPackageInfoPopup, FComponent)
 public:
  Part<TextLabel> kNameLabel, kDescLabel;
  Part<UIItemListSlot> kItemSlot;
  Part<FList> _PackageListInstance;
  Part<PushButton> kRunBtn;
  Part<SceneObject> kCount;  // of those that are opened together
  Part<TextLabel> kCountLabel;

  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_BGBtn() { OnClickClose(); }
  void OnClick_RunBtn();
  void OnClick_ItemUseCntPlus() { SetCount(_selectItemUseCnt + 1); }
  void OnClick_ItemUseCntMinus() { SetCount(_selectItemUseCnt - 1); }
  // Asks for the configured limit and leaves it to SetCount to cut that down to what is owned.
  void OnClick_ItemUseCntMax() { SetCount(Tables::Config().MatCount); }
  void OnClick_ItemUseCnt();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowWays();
  void ShowRow();
  void SetCount(int count);
  void StorePackageItemOpen();
  void PackageItemOpen();
  void OnMsg_UseItemCnt();
  void OnNetEventPackageItemOpen(int result, const PktMsgType* reply);
  void OnNetEventRandomItemOpen(int result, const PktMsgType* reply);
  void OnDirectorUIPlayCharBuy();
  int _GetPackageElementCount() { return static_cast<int>(_packageInItems.size()); }
  void _UpdatePackageListSlot(int index, UIPackageItemListSlot& slot) { slot.UpdateSlot(*_packageInItems[index]); }

  std::int64_t _itemUid = -1;  // -1: what is shown is a row, and the player may own such a box
  int _itemTableId = 0;
  std::shared_ptr<ItemData> _itemData;                     // none when only its row is shown
  const GameTable::Item::Param* _itemTableData = nullptr;  // what is shown
  // Replaced by ShowRow before the list is updated, since both list callbacks read from it by
  // index.
  std::vector<const GameTable::Random::Param*> _packageInItems;
  // Taken just before a request is sent and handed on once the reply has come, to show what was
  // opened.
  std::vector<CardBookData> _precardbooklist;
  int _selectItemUseCnt = 1;
};
DESCRIBE(UIItemPackageInfoPopup, kNameLabel, kDescLabel, kItemSlot, _PackageListInstance, kRunBtn, kCount, kCountLabel)
OPERATIONS(UIItemPackageInfoPopup, OnClick_BackBtn, OnClick_BGBtn, OnClick_RunBtn, OnClick_ItemUseCntPlus,
           OnClick_ItemUseCntMinus, OnClick_ItemUseCntMax, OnClick_ItemUseCnt)
REGISTER_CLASS(UIItemPackageInfoPopup)

static bool Is(const GameTable::Item::Param& row, eITEMSUBTYPE type) {
  // The SubType counts only together with the USE type, so both have to match.
  return row.Type == +eITEMTYPE::USE && row.SubType == +type;
}

void UIItemPackageInfoPopup::OnCreated() {
  Base::OnCreated();
  _PackageListInstance->Shows(this, &UIItemPackageInfoPopup::_GetPackageElementCount,
                              &UIItemPackageInfoPopup::_UpdatePackageListSlot);
}

// ---- What it shows

// Later the values may name one of its contents, which is looked at in another popup.
void UIItemPackageInfoPopup::InitComponent() {
  // A uid wins over a table id: Renewal looks at the table id only while the uid is -1.
  _itemUid = UIValue::Instance().GetValueOr<std::int64_t>(Param::ItemUID, -1);
  _itemTableId = UIValue::Instance().GetValueOr(Param::ItemTableID, 0);
  _selectItemUseCnt = 1;
}

void UIItemPackageInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The ways to open start hidden, so a row shown by its table id, or a uid that is not found,
  // leaves nothing to press.
  kRunBtn.Show(false);
  kCount->SwitchOn(false);
  // Cleared before the lookup, because the click handlers take a null row to mean that there is
  // nothing to open.
  _itemTableData = nullptr;
  if (_itemUid != -1) {
    _itemData = GameInfo::Instance().GetItemData(_itemUid);
    if (!_itemData) return;
    _itemTableData = _itemData->TableData;
    ShowWays();
  } else {
    // The record may be missing here; the row alone is enough for ShowRow.
    _itemData = GameInfo::Instance().GetItemData(_itemTableId);
    _itemTableData = Tables::Game().FindItem(_itemTableId);
  }
  if (_itemTableData) ShowRow();
}

void UIItemPackageInfoPopup::ShowWays() {
  // Random boxes are opened through the count controls, other kinds one at a time through the run
  // button.
  const bool many = _itemTableData && Is(*_itemTableData, eITEMSUBTYPE::USE_RANDOM_ITEM);
  kCount->SwitchOn(many);
  kRunBtn.Show(!many);
  // Set again because the stack may have changed since the last Renewal, and the count has to stay
  // within it.
  SetCount(_selectItemUseCnt);
}

void UIItemPackageInfoPopup::ShowRow() {
  int group = _itemTableData->Value;
  // For a store package, Value is the id of a store row, whose ProductIndex names the group of
  // contents; for other boxes Value is the group itself. A store row that is not found gives group
  // -1.
  if (_itemTableData->SubType == +eITEMSUBTYPE::USE_STORE_PACKAGE) {
    const auto* product = Tables::Game().FindStore(group);
    group = product ? product->ProductIndex : -1;
  }
  _packageInItems = RowsOfGroup(group);

  FLocalizeString::SetLabel(kNameLabel, _itemTableData->Name);
  FLocalizeString::SetLabel(kDescLabel, _itemTableData->Desc);
  if (_itemData) {
    kItemSlot->UpdateSlot(UIItemListSlot::ePosType::Info, -1, _itemData);
  } else {
    kItemSlot->UpdateSlot(UIItemListSlot::ePosType::Info, -1, _itemTableData);
    // Without a record none is owned, so the slot gets a count of 0 in the red text.
    kItemSlot->SetCountLabel(Text(+eTEXTID::RED_TEXT_COLOR, {Text(+eTEXTID::GOODSTEXT, {0})}));
  }
  _PackageListInstance->UpdateList(true);
}

void UIItemPackageInfoPopup::SetCount(int count) {
  if (!_itemData) return;
  // The lower bound is applied last, so it wins even over an empty stack. With 4 owned and a limit
  // of 10, asking for 10 gives 4; going down from 1 asks for 0 and gives 1 again.
  _selectItemUseCnt = std::max(std::min({count, _itemData->Count, Tables::Config().MatCount}), 1);
  FLocalizeString::SetLabel(kCountLabel, +eTEXTID::WHITE_TEXT_COLOR, {_selectItemUseCnt});
}

// ---- Opening it

void UIItemPackageInfoPopup::OnClick_RunBtn() {
  constexpr int kChooseItem = 1;
  if (!_itemTableData || bClose() || !GameSupport::IsCheckInven()) return;
  if (Is(*_itemTableData, eITEMSUBTYPE::USE_STORE_PACKAGE)) {
    AskToUse(*_itemTableData, Bound(this, &UIItemPackageInfoPopup::StorePackageItemOpen));
  } else if (Is(*_itemTableData, eITEMSUBTYPE::USE_PACKAGE_ITEM)) {
    AskToUse(*_itemTableData, Bound(this, &UIItemPackageInfoPopup::PackageItemOpen));
  } else if (Is(*_itemTableData, eITEMSUBTYPE::USE_SELECT_ITEM)) {
    // No request is sent for this kind. The uid and the kind of choice are left in UIValue, so
    // they are set before the next popup opens.
    UIValue::Instance().SetValue(Param::ItemUID, _itemUid);
    UIValue::Instance().SetValue(Param::ChoicePopupType, kChooseItem);
    OpenScreen("ChoiceitemPopup");
  }
}

void UIItemPackageInfoPopup::OnClick_ItemUseCnt() {
  if (!_itemTableData || bClose() || !GameSupport::IsCheckInven()) return;
  // The amount is not passed along: OnMsg_UseItemCnt reads _selectItemUseCnt when it is called.
  AskToUse(*_itemTableData, Bound(this, &UIItemPackageInfoPopup::OnMsg_UseItemCnt));
}

void UIItemPackageInfoPopup::StorePackageItemOpen() {
  const auto* product = _itemTableData ? Tables::Game().FindStore(_itemTableData->Value) : nullptr;
  if (!product) return;
  // Taken before the request, while the list still lacks what the box may add. The request itself
  // names the store row's id and not the uid of the box.
  _precardbooklist = KnownSupporters();
  GameInfo::Instance().Send_ReqStorePurchase(product->ID, false,
                                             Bound(this, &UIItemPackageInfoPopup::OnNetEventPackageItemOpen));
}

void UIItemPackageInfoPopup::PackageItemOpen() {
  _precardbooklist = KnownSupporters();
  GameInfo::Instance().Send_ReqUseItem(_itemUid, 1, 0, Bound(this, &UIItemPackageInfoPopup::OnNetEventPackageItemOpen));
}

void UIItemPackageInfoPopup::OnMsg_UseItemCnt() {
  _precardbooklist = KnownSupporters();
  GameInfo::Instance().Send_ReqUseItem(_itemUid, _selectItemUseCnt, 0,
                                       Bound(this, &UIItemPackageInfoPopup::OnNetEventRandomItemOpen));
}

void UIItemPackageInfoPopup::OnNetEventPackageItemOpen(int result, const PktMsgType*) {
  // On failure the popup stays open and unchanged. On success the remaining steps are handed over
  // as a callback and do not run from here.
  if (result == 0) AfterNewHeroine(Bound(this, &UIItemPackageInfoPopup::OnDirectorUIPlayCharBuy));
}

void UIItemPackageInfoPopup::OnDirectorUIPlayCharBuy() {
  ShowOpened(_precardbooklist);
  RenewInventory();
  OnClickClose();
}

void UIItemPackageInfoPopup::OnNetEventRandomItemOpen(int result, const PktMsgType*) {
  if (result != 0) return;
  // Random boxes show their contents directly, without the callback step that packages go through.
  PlayOpening(_precardbooklist);
  RenewInventory();
  OnClickClose();
}
