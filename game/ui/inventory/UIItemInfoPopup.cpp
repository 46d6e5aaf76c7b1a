/*
 * Shows one item and lets the player sell it or use it. Renewal finds the item by uid or, failing
 * that, by table id, and offers the buttons only in the first case. A use goes from a button,
 * mostly through a question, to Remember, which notes the item and the known supporters, and then
 * to a request. The replies meet in OnNetResult_Renewal, which either refreshes the popup for what
 * is left of the stack or closes it.
 */
#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIAcquisitionInfoUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

// An item: what it is, and where it can be got. What the player owns of it can be sold or used.
class UIItemInfoPopup : public FComponent {
  CLASS(UIItemInfoPopup, FComponent)
 public:
  Part<SceneObject> kInfo, kAcquisition;  // its two pages
  Part<UIItemListSlot> kItemSlot;
  Part<TextLabel> kNameLabel, kDescLabel;
  Part<UIAcquisitionInfoUnit> kAcquisitionInfoUnit;
  Part<PushButton> kAcquisitionTabBtn, kSelBtn, kRunBtn;
  Part<SceneObject> kCount;  // of those that are used together
  Part<TextLabel> kCountLabel;

  void OnClick_InfoTabBtn() { SetToggleInfo(true); }
  void OnClick_AcquisitionTabBtn() { SetToggleInfo(false); }
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_SelBtn();
  void OnClick_RunBtn();
  void OnClick_ItemUseCntPlus() { SetCount(_selectItemUseCnt + 1); }
  void OnClick_ItemUseCntMinus() { SetCount(_selectItemUseCnt - 1); }
  // Asks for the most that the rules allow and leaves it to SetCount to cut that down to the
  // stack.
  void OnClick_ItemUseCntMax() { SetCount(Tables::Config().MatCount); }
  void OnClick_ItemUseCnt();

  void OnEnabled() override;
  // An earlier opening's count does not carry over to another item.
  void InitComponent() override { _selectItemUseCnt = 1; }
  void Renewal(bool bChildren) override;

 private:
  using Answer = void (UIItemInfoPopup::*)(int result, const PktMsgType* reply);
  void SetToggleInfo(bool info);
  void SetCount(int count);
  void ShowRow(const GameTable::Item::Param& row);
  void ShowUses(const GameTable::Item::Param& row);
  bool Remember();  // what is being used; false when it is gone
  void Use(int count, Answer answer);
  void OnMsg_UseItem() { Use(1, &UIItemInfoPopup::OnNetUseItem); }
  void OnMsg_UseItemCnt() { Use(_selectItemUseCnt, &UIItemInfoPopup::OnNetUseItem); }
  void OnMsg_UseItemCode() { Use(1, &UIItemInfoPopup::OnNetUseItemCode); }
  void StorePackageItemOpen();
  void OnNetUseItem(int result, const PktMsgType* reply);
  void OnNetUseItemCode(int result, const PktMsgType* reply);
  void OnNetResult_Renewal();

  std::shared_ptr<ItemData> _itemdata;
  // Copies made by Remember for the time after the reply, when the item itself may be used up.
  std::int64_t _useitemuid = -1;
  int _useitemtableid = -1;
  std::vector<CardBookData> _precardbooklist;  // before the use: who is new is greeted
  // SetCount keeps it at 1 or more.
  int _selectItemUseCnt = 1;
};
DESCRIBE(UIItemInfoPopup, kInfo, kAcquisition, kItemSlot, kNameLabel, kDescLabel, kAcquisitionInfoUnit,
         kAcquisitionTabBtn, kSelBtn, kRunBtn, kCount, kCountLabel)
OPERATIONS(UIItemInfoPopup, OnClick_InfoTabBtn, OnClick_AcquisitionTabBtn, OnClick_BackBtn, OnClick_SelBtn,
           OnClick_RunBtn, OnClick_ItemUseCntPlus, OnClick_ItemUseCntMinus, OnClick_ItemUseCntMax, OnClick_ItemUseCnt)
REGISTER_CLASS(UIItemInfoPopup)

void UIItemInfoPopup::OnEnabled() {
  // An opening starts on the information page, whichever page was shown last.
  SetToggleInfo(true);
  Base::OnEnabled();
}

void UIItemInfoPopup::SetToggleInfo(bool info) {
  kInfo->SwitchOn(info);
  kAcquisition->SwitchOn(!info);
}

// ---- What it shows

void UIItemInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The buttons and the counter start hidden, because the paths below that do not reach ShowUses
  // must offer neither selling nor using.
  kSelBtn.Show(false);
  kRunBtn.Show(false);
  kCount->SwitchOn(false);
  const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(Param::ItemUID, -1);
  // A uid names something the player owns. If it is gone, nothing more is drawn and the buttons
  // stay hidden.
  if (uid != -1) {
    _itemdata = GameInfo::Instance().GetItemData(uid);
    if (!_itemdata || !_itemdata->TableData) return;
    ShowUses(*_itemdata->TableData);
    return ShowRow(*_itemdata->TableData);
  }
  const int tableid = UIValue::Instance().GetValueOr(Param::ItemTableID, 0);
  // The lookup by table id may find nothing; ShowRow then draws the bare row. Even if it finds an
  // item, ShowUses is not called, so this view only informs.
  _itemdata = GameInfo::Instance().GetItemData(tableid);
  if (const auto* row = Tables::Game().FindItem(tableid)) ShowRow(*row);
}

void UIItemInfoPopup::ShowUses(const GameTable::Item::Param& row) {
  kSelBtn.Show(GameSupport::IsAbleSellItem(row));
  if (row.Type != +eITEMTYPE::USE) return;
  const bool charges = row.SubType == +eITEMSUBTYPE::USE_AP_CHARGE || row.SubType == +eITEMSUBTYPE::USE_BP_CHARGE;
  // Items that charge are used several at a time through the counter, other usable ones singly
  // through kRunBtn; the two controls exclude each other.
  kCount->SwitchOn(charges);
  kRunBtn.Show(!charges);
  // Sets the present count again, so that it is cut to the stack as it is now and its label is
  // filled.
  SetCount(_selectItemUseCnt);
}

void UIItemInfoPopup::ShowRow(const GameTable::Item::Param& row) {
  if (_itemdata) {
    kItemSlot->UpdateSlot(UIItemListSlot::ePosType::Info, -1, _itemdata);
  } else {
    kItemSlot->UpdateSlot(UIItemListSlot::ePosType::Info, -1, &row);
    // None is owned, so the count reads 0 in red.
    kItemSlot->SetCountLabel(Text(+eTEXTID::RED_TEXT_COLOR, {Text(+eTEXTID::GOODSTEXT, {0})}));
  }
  FLocalizeString::SetLabel(kNameLabel, row.Name);
  FLocalizeString::SetLabel(kDescLabel, row.Desc);
  kAcquisitionInfoUnit->UpdateSlot(row.AcquisitionID);
  // Without an acquisition there is no second page to turn to.
  kAcquisitionTabBtn.Show(row.AcquisitionID > 0);
}

void UIItemInfoPopup::SetCount(int count) {
  if (!_itemdata) return;
  // The smallest of the wish, the stack and MatCount wins, but never less than 1. With 8 in the
  // stack and a MatCount of 10, asking for 12 gives 8 and asking for 0 gives 1. The lower bound is
  // applied last, so it holds for an empty stack too.
  _selectItemUseCnt = std::max(std::min({count, _itemdata->Count, Tables::Config().MatCount}), 1);
  FLocalizeString::SetLabel(kCountLabel, +eTEXTID::WHITE_TEXT_COLOR, {_selectItemUseCnt});
}

// ---- What can be done with it

void UIItemInfoPopup::OnClick_SelBtn() {
  constexpr int kItem = 4;  // as the popup that sells one thing counts the kinds
  if (!_itemdata || !_manager || bClose()) return;
  // Kind and uid are set before the popup is shown, so they are in place when it opens.
  UIValue::Instance().SetValue(Param::SellSingleType, kItem);
  UIValue::Instance().SetValue(Param::SellSingleUID, _itemdata->ItemUID);
  _manager->ShowUI("SellSinglePopup", true);
}

void UIItemInfoPopup::OnClick_ItemUseCnt() {
  enum { kAP = 244, kBP, kGain = 3211 };
  if (!_itemdata || !_itemdata->TableData || bClose()) return;
  const GameTable::Item::Param& row = *_itemdata->TableData;
  const bool isAP = row.SubType == +eITEMSUBTYPE::USE_AP_CHARGE;
  // What does not charge has no gain to announce and is used without a question.
  if (!isAP && row.SubType != +eITEMSUBTYPE::USE_BP_CHARGE) return OnMsg_UseItemCnt();
  const int most = isAP ? GameSupport::GetMaxAP(true) : Tables::Config().BPMaxCount;
  // An AP item brings the full maximum each time, a BP item the Value of its row. Three AP items
  // at a maximum of 100 bring 300, so someone with 40 is told of 340. Widening before the
  // multiplication keeps a large product from overflowing an int.
  const std::int64_t gain = std::int64_t{isAP ? most : row.Value} * _selectItemUseCnt;
  const std::int64_t now = GameInfo::Instance().UserData().Goods[+(isAP ? eGOODSTYPE::AP : eGOODSTYPE::BP)];
  AskToUse(row, Bound(this, &UIItemInfoPopup::OnMsg_UseItemCnt),
           "\n" + Text(kGain, {Text(isAP ? kAP : kBP), now + gain, most, gain}));
}

void UIItemInfoPopup::OnClick_RunBtn() {
  if (!_itemdata || !_itemdata->TableData || _itemdata->TableData->Type != +eITEMTYPE::USE || bClose()) return;
  const GameTable::Item::Param& row = *_itemdata->TableData;
  // A ticket is not used up here: it leads to the gacha panel with the ticket tab chosen, and this
  // popup closes.
  if (row.SubType == +eITEMSUBTYPE::USE_GACHA_TICKET) {
    UIValue::Instance().SetValue(Param::GachaTab, "TICKET");
    OpenPanel(LobbyUIManager::ePANELTYPE::GACHA);
    return OnClickClose();
  }
  // Plain use is the default; the two subtypes below replace it. As a row has one subtype, at most
  // one of them applies.
  auto use = &UIItemInfoPopup::OnMsg_UseItem;
  if (row.SubType == +eITEMSUBTYPE::USE_STORE_PACKAGE) use = &UIItemInfoPopup::StorePackageItemOpen;
  if (row.SubType == +eITEMSUBTYPE::USE_PROMOTION_ITEM) use = &UIItemInfoPopup::OnMsg_UseItemCode;
  AskToUse(row, Bound(this, use));
}

// Has to run before the request: the reply handlers work with these copies and not with _itemdata,
// and the list of supporters must date from before the use.
bool UIItemInfoPopup::Remember() {
  if (!_itemdata) return false;
  _useitemuid = _itemdata->ItemUID;
  _useitemtableid = _itemdata->TableID;
  _precardbooklist = KnownSupporters();
  return true;
}

void UIItemInfoPopup::Use(int count, Answer answer) {
  // The 0 stands where UIChoiceitemPopup sends the chosen entry; here there is nothing to choose.
  // Without an item nothing is sent.
  if (Remember()) GameInfo::Instance().Send_ReqUseItem(_useitemuid, count, 0, Bound(this, answer));
}

// The row's Value names a store product, and the package is opened by a purchase of it instead of
// a use request. An unknown product sends nothing. OnClick_RunBtn has already checked TableData,
// which is read here without a test.
void UIItemInfoPopup::StorePackageItemOpen() {
  const auto* product = _itemdata ? Tables::Game().FindStore(_itemdata->TableData->Value) : nullptr;
  if (product && Remember())
    GameInfo::Instance().Send_ReqStorePurchase(product->ID, false, Bound(this, &UIItemInfoPopup::OnNetUseItem));
}

// ---- After the use

void UIItemInfoPopup::OnNetUseItem(int result, const PktMsgType*) {
  if (result != 0) return;
  // What only charges leaves the rewards of an earlier request behind.
  const auto* row = Tables::Game().FindItem(_useitemtableid);
  // Relies on the order of the subtypes: whatever comes up to USE_BP_CHARGE counts as charging. An
  // item without a row counts as not charging.
  const bool charges = row && row->SubType <= +eITEMSUBTYPE::USE_BP_CHARGE;
  if (charges) return OnNetResult_Renewal();
  // The popup is renewed from the callback, so a new heroine is dealt with first.
  AfterNewHeroine(Bound(this, &UIItemInfoPopup::OnNetResult_Renewal));
}

void UIItemInfoPopup::OnNetUseItemCode(int result, const PktMsgType* reply) {
  constexpr int kCode = 10120022;
  if (result != 0) return;
  // A missing reply or one of another type makes the cast give null; the code is then not shown,
  // but the renewal below still runs.
  if (const auto* code = dynamic_cast<const PktInfoUseItemCodeAck*>(reply))
    MessagePopup::ScreenShotPopup(kCode, code->code_);
  OnNetResult_Renewal();
}

void UIItemInfoPopup::OnNetResult_Renewal() {
  constexpr int kUsed = 3076;
  // The name comes from the table by the remembered id, which works even when the last one was
  // used up.
  if (const auto* row = Tables::Game().FindItem(_useitemtableid)) Toast(kUsed, {Text(row->Name)});
  DirectorUIManager::Instance().PlayNewCardGreeings(_precardbooklist);
  // Something is left of the stack: after using 2 of 3 the popup stays open for the last one. If
  // nothing is left, the inventory is renewed and the popup closes.
  if (GameInfo::Instance().GetItemData(_useitemuid)) {
    // Reset before Renewal, which passes this count on to SetCount.
    _selectItemUseCnt = 1;
    RenewLobby({"TopPanel", "GoodsPopup"});
    if (auto* inventory = _manager ? _manager->GetActiveUI<UIItemPanel>("ItemPanel") : nullptr)
      inventory->RefreshList();
    return Renewal(true);
  }
  RenewInventory();
  OnClickClose();
}
