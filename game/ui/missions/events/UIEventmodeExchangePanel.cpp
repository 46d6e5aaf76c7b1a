/*
 * Shows the exchanges of an event, one tab for each step, and carries them out. InitComponent
 * finds the event and enables the tabs that have rows; OnDifficultySelect loads the rows of the
 * chosen step, and the list hands them to the slots. A slot compares the price with the player's
 * items, sends the exchange and, on success, has the lobby renew this panel with the new counts. A
 * row's position in the list is also its place in the account's counters and in the request, so
 * the order of the rows must not change.
 */
#include <array>

#include "game/data/BookData.h"
#include "game/data/EventSetData.h"
#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"
#include "game/ui/missions/events/UIGoodsTex.h"

using ExchangeRow = GameTable::EventExchangeReward::Param;

// What an event's items can be exchanged for, how often, and at which price.
class UIEventExchangeRewardListSlot : public FSlot {
  CLASS(UIEventExchangeRewardListSlot, FSlot)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<AtlasSprite> kCardTypeSpr, kShortfallSpr;
  Part<TextLabel> kNameLabel;
  Part<PushButton> kExchangeBtn;
  Part<TextureView> kItem0Tex, kItem1Tex, kItem2Tex;
  Part<TextLabel> kItem0Count, kItem1Count, kItem2Count;
  Part<AtlasSprite> kLineSpr, kBGSpr;
  Part<TextLabel> kCountLabel;               // exchanges left
  Part<AtlasSprite> kInfiniteSpr;            // in their place: there is no limit
  Part<SceneObject> kComplete;               // none is left
  Part<AtlasSprite> kExchangeDisableBtnSpr;  // she lacks items
  Part<TextLabel> kExchangeDisableBtnLb;
  Part<SceneObject> kExchangeBtnEffObj;

  void UpdateSlot(int index, int count, const ExchangeRow* row);
  void OnClick_ExchangeBtn();
  void OnClick_Slot() {}
  void OnClick_ItemListSlot() {}

 private:
  // One part of a price. Item 0 means that this part isn't used.
  struct Need {
    int item, count;
  };
  std::array<Need, 3> Price() const;
  static bool NeedItemChech(Need need);
  static void SetNeedItem(TextureView& icon, TextLabel& label, Need need);
  void ChackExChangeBtnActive();
  void OnNetEventRewardTake(int result);

  // Points to the row that the list passed in, and stays null until the first UpdateSlot.
  const ExchangeRow* m_exchangeRewardTable = nullptr;
  // The place of the row within its step, which goes to the server with the exchange.
  int _index = 0;
  // The supporters known before an exchange, kept until the answer arrives.
  std::vector<CardBookData> _precardbooklist;
};
DESCRIBE(UIEventExchangeRewardListSlot, kRewardListSlot, kCardTypeSpr, kShortfallSpr, kNameLabel, kExchangeBtn,
         kItem0Tex, kItem0Count, kItem1Tex, kItem1Count, kItem2Tex, kItem2Count, kLineSpr, kBGSpr, kCountLabel,
         kInfiniteSpr, kComplete, kExchangeDisableBtnSpr, kExchangeDisableBtnLb, kExchangeBtnEffObj)
OPERATIONS(UIEventExchangeRewardListSlot, OnClick_ExchangeBtn, OnClick_Slot, OnClick_ItemListSlot)
REGISTER_CLASS(UIEventExchangeRewardListSlot)

// The market of an event: its items against rewards, on a tab for each step.
class UIEventmodeExchangePanel : public FComponent {
  CLASS(UIEventmodeExchangePanel, FComponent)
 public:
  Part<FTab> kDifficultyTab;
  Part<FList> _EventExchangeRewardListInstance;
  Part<TextureView> kBGTex;
  Part<TextLabel> kCaution_Label;
  std::vector<Part<UIGoodsTex>> kGoodsUnits;

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  std::vector<const ExchangeRow*> RowsOf(int step) const;
  bool OnDifficultySelect(int nSelect, SelectEvent type);
  int _GetEventExchangeRewardElementCount() { return static_cast<int>(_selEventChangeList.size()); }
  void _UpdateEventExchangeRewardListSlot(int index, UIEventExchangeRewardListSlot& slot);

  int _eventId = 0;
  // The rows of the selected step. Sorting or filtering them would pair rows with the wrong
  // counters and request the wrong reward.
  std::vector<const ExchangeRow*> _selEventChangeList;
  // Counts from 1 while tabs count from 0, so tab 0 is step 1.
  int _selectTabIdx = 1;  // the step
};
DESCRIBE(UIEventmodeExchangePanel, kDifficultyTab, _EventExchangeRewardListInstance, kBGTex, kCaution_Label,
         kGoodsUnits)
REGISTER_CLASS(UIEventmodeExchangePanel)

// ---- The steps

void UIEventmodeExchangePanel::OnCreated() {
  Base::OnCreated();
  kDifficultyTab->EventCallBack = Bound(this, &UIEventmodeExchangePanel::OnDifficultySelect);
  _EventExchangeRewardListInstance->Shows(this, &UIEventmodeExchangePanel::_GetEventExchangeRewardElementCount,
                                          &UIEventmodeExchangePanel::_UpdateEventExchangeRewardListSlot);
  _EventExchangeRewardListInstance->InitBottomFixing();
}

void UIEventmodeExchangePanel::OnEnabled() {
  // Reset before the base runs, so that whatever it sets off already sees step 1. Each time the
  // panel is enabled it thus starts on the first tab.
  _selectTabIdx = 1;
  Base::OnEnabled();
}

std::vector<const ExchangeRow*> UIEventmodeExchangePanel::RowsOf(int step) const {
  return Tables::Game().FindAllEventExchangeReward(
      [=, this](const ExchangeRow& row) { return row.EventID == _eventId && row.RewardStep == step; });
}

void UIEventmodeExchangePanel::InitComponent() {
  // Emptied first, so that the list has no old rows to show if the event turns out to be gone.
  _selEventChangeList.clear();
  const auto event = VisitedEvent(*this);
  // RowsOf filters by _eventId, so it has to be set before the tabs are checked below.
  _eventId = event ? event->TableID : 0;
  if (!event) return;
  kDifficultyTab->DisableTab();
  for (int tab = 0; tab < static_cast<int>(kDifficultyTab->kBtnList.size()); ++tab)
    kDifficultyTab->SetEnabled(tab, !RowsOf(tab + 1).empty(), false);
  kDifficultyTab->SetTab(_selectTabIdx - 1, SelectEvent::Code);
}

bool UIEventmodeExchangePanel::OnDifficultySelect(int nSelect, SelectEvent type) {
  // An Enable event isn't a choice of the player or of the code, so it must not change the step or
  // reload the rows.
  if (type == SelectEvent::Enable) return false;
  _selectTabIdx = nSelect + 1;
  _selEventChangeList = RowsOf(_selectTabIdx);
  _EventExchangeRewardListInstance->UpdateList(true);
  return true;
}

void UIEventmodeExchangePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ShowBanner(*kBGTex, eBannerType::EVENT_MAINBG, _eventId);
  // With no event _eventId is 0; if the table has no such row, the item counters are left as they
  // are.
  if (const GameTable::EventSet::Param* event = Tables::Game().FindEventSet(_eventId))
    ShowEventItems(kGoodsUnits, *event);
  // The slots are filled again, which brings in new counts and prices after an exchange.
  _EventExchangeRewardListInstance->RefreshNotMove();
}

void UIEventmodeExchangePanel::_UpdateEventExchangeRewardListSlot(int index, UIEventExchangeRewardListSlot& slot) {
  // If the account doesn't know the step, 0 is passed. A limited reward then appears as used up,
  // while an unlimited one isn't affected.
  slot.UpdateSlot(index, ExchangesLeft(_eventId, _selectTabIdx, index).value_or(0),
                  _selEventChangeList[static_cast<std::size_t>(index)]);
}

// ---- One reward

void UIEventExchangeRewardListSlot::UpdateSlot(int index, int count, const ExchangeRow* row) {
  _index = index;
  // Has to be set before Price and ChackExChangeBtnActive, which both read the row from this
  // field.
  m_exchangeRewardTable = row;
  // An ExchangeCnt of 0 means no limit, so the count is ignored then. With a limit of 5 and a
  // count of 0 the reward is over and the label reads 0/5; with a limit of 0 the same count leaves
  // it available.
  const bool limited = row->ExchangeCnt != 0, over = limited && count < 1;
  const RewardData reward{row->ProductType, row->ProductIndex, row->ProductValue};
  kRewardListSlot->UpdateSlot(&reward, true, over);
  FLocalizeString::SetLabel(kNameLabel, GameSupport::GetProductName(reward));

  const auto price = Price();
  SetNeedItem(*kItem0Tex, *kItem0Count, price[0]);
  SetNeedItem(*kItem1Tex, *kItem1Count, price[1]);
  SetNeedItem(*kItem2Tex, *kItem2Count, price[2]);
  kInfiniteSpr.Show(!limited);
  kCountLabel.Show(limited);
  FLocalizeString::SetLabel(kCountLabel, "{0}/{1}", {count, row->ExchangeCnt});
  // Must come before ChackExChangeBtnActive, which reads from kComplete whether the reward is
  // over.
  kComplete.Show(over);
  ChackExChangeBtnActive();
}

std::array<UIEventExchangeRewardListSlot::Need, 3> UIEventExchangeRewardListSlot::Price() const {
  const ExchangeRow& row = *m_exchangeRewardTable;
  return {{{row.ReqItemID1, row.ReqItemCnt1}, {row.ReqItemID2, row.ReqItemCnt2}, {row.ReqItemID3, row.ReqItemCnt3}}};
}

bool UIEventExchangeRewardListSlot::NeedItemChech(Need need) {
  // An unused part always counts as met, so a price of one item passes with the other two parts at
  // 0.
  return need.item == 0 || GameInfo::Instance().GetItemIDCount(need.item) >= need.count;
}

void UIEventExchangeRewardListSlot::SetNeedItem(TextureView& icon, TextLabel& label, Need need) {
  icon.object().SwitchOn(need.item != 0);
  label.object().SwitchOn(need.item != 0);
  // Nothing more to draw for an unused part, whose picture and number are now hidden.
  if (need.item == 0) return;
  icon.texture = ItemPicture(need.item);
  // The number is what the price asks for, not what the player owns. With 30 owned and 50 needed
  // it shows 50 in the red style.
  FLocalizeString::SetLabel(&label, NeedItemChech(need) ? +eTEXTID::WHITE_TEXT_COLOR : +eTEXTID::RED_TEXT_COLOR,
                            {need.count});
}

void UIEventExchangeRewardListSlot::ChackExChangeBtnActive() {
  // Every part of the price has to be met; a single shortfall makes the whole exchange
  // unaffordable.
  const bool affordable = std::ranges::all_of(Price(), NeedItemChech), over = kComplete->ownSwitch();
  kExchangeBtn.Show(!over);
  kExchangeBtn->SwitchOn(!over && affordable);
  // For a reward that is over, the marks below keep their former state, as kComplete already tells
  // the player.
  if (over) return;
  kExchangeDisableBtnSpr.Show(!affordable);
  kExchangeDisableBtnLb.Show(!affordable);
  kExchangeBtnEffObj.Show(affordable);
}

void UIEventExchangeRewardListSlot::OnClick_ExchangeBtn() {
  // The marks in view serve as the state here: a click counts only if neither the shortfall nor
  // the completion is showing.
  if (!m_exchangeRewardTable || kExchangeDisableBtnSpr->Live() || kComplete->Live()) return;
  // The event may have ended while the panel stayed open, so it is checked again before anything
  // is sent.
  if (!IsEventOpen(m_exchangeRewardTable->EventID)) return;
  // Taken before the request, because afterwards the list could already include what the exchange
  // brings. ShowOpened gets this earlier list.
  _precardbooklist = KnownSupporters();
  GameInfo::Instance().Send_ReqEventRewardTake(
      m_exchangeRewardTable->EventID, 1, m_exchangeRewardTable->RewardStep, _index,
      Bound(this, [this](int result, const PktMsgType*) { OnNetEventRewardTake(result); }));
}

void UIEventExchangeRewardListSlot::OnNetEventRewardTake(int result) {
  // Any result but 0 ends here, with nothing shown as opened and no panel renewed.
  if (result != 0) return;
  ShowOpened(_precardbooklist);
  // This panel is among those renewed, since the exchange changes both the counts left and the
  // items that pay for others.
  RenewLobby({"TopPanel", "GoodsPopup", "EventmodeExchangePanel"});
}
