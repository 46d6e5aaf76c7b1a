/*
 * Runs an event's prize box: shows what is left, draws one or several prizes for event items and
 * asks the server for the next box. InitComponent fetches the event and its prizes and counts the
 * rest; Renewal then counts the items and works out the multiple draw from both numbers. Draws and
 * resets go to the server, and after a success ShowBox runs both steps again. The buttons test the
 * numbers last shown, so the order InitComponent, then Renewal, matters.
 */
#include <algorithm>
#include <numeric>

#include "game/data/BookData.h"
#include "game/data/EventSetData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"
#include "game/ui/missions/events/UIEventGachaRewardListSlot.h"

// An event's box of prizes. Event items open it; once it is empty, or its rare prize is out, the next one is filled.
class UIEventmodeStoryResetGachaPanel : public FComponent {
  CLASS(UIEventmodeStoryResetGachaPanel, FComponent)
 public:
  Part<TextureView> kimgTex, kEventMainTex;
  Part<AtlasSprite> kbgSpr;
  Part<TextLabel> kcountLabel;  // which box it is
  Part<TextLabel> kboxLabel;    // what is left in it
  Part<PushButton> kresetBtn;
  Part<SceneObject> kDisResetBtn;  // lies over it while there can't be another box
  Part<PushButton> klistBtn;
  Part<FList> _EventGachaRewardListInstance;
  Part<SceneObject> kbg;
  Part<AtlasSprite> kicon_bgSpr;
  Part<TextLabel> kiconLabel;
  Part<TextureView> kGoodUnitTex;
  Part<TextLabel> kGoodUnitLb;
  Part<TextureView> kOnceGachaTex;
  Part<TextLabel> kOnceGachaLb;
  Part<TextureView> kMultiGachaTex;
  Part<TextLabel> kMultiGachaLb, kMultiGachaCnt;
  Part<TextureView> kBGTex;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

  void OnClick_OnceGachaBtn() { OnEventGacha(1); }
  void OnClick_MultiGachaBtn() { OnEventGacha(_multicnt); }
  void OnClick_resetBtn();
  void OnClick_listBtn() { OpenScreen("EventmodeStoryResetGachaPopup"); }

 private:
  void SetLocalRewardData();
  void SetMultiGachaBtn();
  int GetTotalRewardItemCount() const;
  void OnEventGacha(int num);
  void OnNetEventRewardTake(int result);
  void EventRewardReset();
  void ShowBox();  // anew, with what the server has changed
  int Left(std::size_t prize) const;
  int _GetEventGachaRewardElementCount() { return static_cast<int>(_eventResetReward.size()); }
  void _UpdateEventGachaRewardListSlot(int index, UIEventGachaRewardListSlot& slot) {
    const auto prize = static_cast<std::size_t>(index);
    // The second argument is what is left of the prize, passed with false; the popup that lists
    // all boxes passes the prize's index with true instead.
    slot.UpdateSlot(_eventResetReward[prize], Left(prize), false);
  }

  // Null when no event was found; the buttons and Renewal check this before they go on.
  std::shared_ptr<EventSetData> _eventsetdata;
  // Runs parallel to RewardItemCount of the event: the prize at index i has the count at index i
  // left, so neither may be sorted or filtered alone.
  std::vector<const GameTable::EventResetReward::Param*> _eventResetReward;
  std::vector<CardBookData> _precardbooklist;
  // The sum of RewardItemCount, set by SetLocalRewardData. It counts single prizes, not kinds.
  int _rewardnum = 0;     // prizes in the box
  // Set by Renewal, so a draw is checked against the number on the screen and not against a fresh
  // count.
  int _eventitemcnt = 0;  // what opens it
  int _multicnt = 2;
};
DESCRIBE(UIEventmodeStoryResetGachaPanel, kimgTex, kEventMainTex, kbgSpr, kcountLabel, kboxLabel, kresetBtn,
         kDisResetBtn, klistBtn, _EventGachaRewardListInstance, kbg, kicon_bgSpr, kiconLabel, kGoodUnitTex, kGoodUnitLb,
         kOnceGachaTex, kOnceGachaLb, kMultiGachaTex, kMultiGachaLb, kMultiGachaCnt, kBGTex)
OPERATIONS(UIEventmodeStoryResetGachaPanel, OnClick_OnceGachaBtn, OnClick_MultiGachaBtn, OnClick_resetBtn,
           OnClick_listBtn)
REGISTER_CLASS(UIEventmodeStoryResetGachaPanel)

void UIEventmodeStoryResetGachaPanel::OnCreated() {
  Base::OnCreated();
  _EventGachaRewardListInstance->Shows(this, &UIEventmodeStoryResetGachaPanel::_GetEventGachaRewardElementCount,
                                       &UIEventmodeStoryResetGachaPanel::_UpdateEventGachaRewardListSlot);
}

// ---- What it shows

void UIEventmodeStoryResetGachaPanel::InitComponent() {
  // Emptied before the event is looked up, so that without one the list has no rows and Left isn't
  // asked for a missing event.
  _eventResetReward.clear();
  _eventsetdata = VisitedEvent(*this);
  if (!_eventsetdata) return;
  // RewardStep picks which box's prizes are listed.
  _eventResetReward = PrizesOf(_eventsetdata->TableID, _eventsetdata->RewardStep);
  ShowBanner(*kBGTex, eBannerType::EVENT_MAINBG, _eventsetdata->TableID);
  for (const auto& picture : {kGoodUnitTex, kOnceGachaTex, kMultiGachaTex})
    picture->texture = ItemPicture(_eventsetdata->TableData->EventItemID1);
  // Needs both the event and its prizes, so it follows them; the rows are drawn last, with their
  // counts from Left.
  SetLocalRewardData();
  _EventGachaRewardListInstance->UpdateList(true);
}

int UIEventmodeStoryResetGachaPanel::Left(std::size_t prize) const {
  const std::vector<int>& left = _eventsetdata->RewardItemCount;
  // A prize for which the event has no count is taken as used up.
  return prize < left.size() ? left[prize] : 0;
}

void UIEventmodeStoryResetGachaPanel::SetLocalRewardData() {
  const std::vector<int>& left = _eventsetdata->RewardItemCount;
  _rewardnum = std::accumulate(left.begin(), left.end(), 0);
  // Another box may come when nothing is left, or when some prize with ResetFlag 1 has run out.
  // With 0, 4 and 10 left, 14 prizes remain, yet the reset opens if the first of them has the
  // flag.
  bool another = _rewardnum < 1;
  for (std::size_t i = 0; i < _eventResetReward.size(); ++i)
    another |= _eventResetReward[i]->ResetFlag == 1 && Left(i) < 1;
  kDisResetBtn.Show(!another);
}

void UIEventmodeStoryResetGachaPanel::Renewal(bool bChildren) {
  constexpr int kPrizesLeft = 1309;
  constexpr float kGap = 5;
  Base::Renewal(bChildren);
  if (!_eventsetdata) return;
  _eventitemcnt = GameInfo::Instance().GetItemIDCount(_eventsetdata->TableData->EventItemID1);
  FLocalizeString::SetLabel(kGoodUnitLb, "{0}", {_eventitemcnt});
  FLocalizeString::SetLabel(kOnceGachaLb, "{0}", {Tables::Config().EvtResetGachaReqCnt});
  // Count starts below the number shown: at 0 the label says box 1.
  FLocalizeString::SetLabel(kcountLabel, +eTEXTID::GOODSTEXT, {_eventsetdata->Count + 1});
  FLocalizeString::SetLabel(kboxLabel, kPrizesLeft, {_rewardnum, GetTotalRewardItemCount()});

  // Measured after the text was set, since the width depends on the number. With the label at 40
  // and a text 120 wide, the second label starts at 40 + 120 + 5 = 165.
  const float end = kcountLabel->object().local().position.x + kcountLabel->TextSize().x;
  kboxLabel->object().SetLocalPosition({end + kGap, kboxLabel->object().local().position.y, 0});
  // Comes last because it needs the item count read above and the prize count from InitComponent.
  SetMultiGachaBtn();
}

int UIEventmodeStoryResetGachaPanel::GetTotalRewardItemCount() const {
  int total = 0;
  for (const GameTable::EventResetReward::Param* prize : _eventResetReward) total += prize->RewardCnt;
  return total;
}

// As many prizes at once as she can pay, and at least two.
void UIEventmodeStoryResetGachaPanel::SetMultiGachaBtn() {
  constexpr int kFewest = 2;
  // A price below 1 is raised to 1, since the division below would fail at 0.
  const int price = std::max(Tables::Config().EvtResetGachaReqCnt, 1), most = Tables::Config().EvtResetGachaMaxNum;
  _multicnt = kFewest;
  // At a price of 5 with 37 items, 20 prizes left and a maximum of 10, the button offers min(7,
  // 20, 10) = 7 for 35 items. With 8 items it stays at 2 for 10, and OnEventGacha then tells that
  // the items don't suffice.
  if (_rewardnum > kFewest && _eventitemcnt >= kFewest * price)
    _multicnt = std::min({_eventitemcnt / price, _rewardnum, most});
  FLocalizeString::SetLabel(kMultiGachaCnt, "{0}", {_multicnt});
  FLocalizeString::SetLabel(kMultiGachaLb, "{0}", {_multicnt * price});
}

void UIEventmodeStoryResetGachaPanel::ShowBox() {
  // The event has to be fetched and counted anew first, as Renewal only shows the numbers that
  // InitComponent left behind.
  InitComponent();
  Renewal(true);
}

// ---- Drawing

void UIEventmodeStoryResetGachaPanel::OnEventGacha(int num) {
  constexpr int kNoEventItems = 3136, kEmpty = 3137;
  if (bClose() || !_eventsetdata) return;
  // The lack of items is told before the empty box, so a player with neither hears of the items.
  if (_eventitemcnt < num * Tables::Config().EvtResetGachaReqCnt) return Toast(kNoEventItems);
  if (_rewardnum < 1) return Toast(kEmpty);
  // Asking for more than is left ends silently: with one prize in the box the multiple draw still
  // stands at 2 and does nothing.
  if (_rewardnum < num || !IsEventOpen(_eventsetdata->TableID)) return;
  // Taken before the request, because PlayOpening needs the supporters known before the draw, not
  // after it.
  _precardbooklist = KnownSupporters();
  GameInfo::Instance().Send_ReqEventRewardTake(
      _eventsetdata->TableID, num, _eventsetdata->RewardStep, 0,
      Bound(this, [this](int result, const PktMsgType*) { OnNetEventRewardTake(result); }));
}

void UIEventmodeStoryResetGachaPanel::OnNetEventRewardTake(int result) {
  // A failed draw changes nothing here; the box and the counts stay as shown.
  if (result != 0) return;
  PlayOpening(_precardbooklist);
  RenewLobby({"TopPanel", "GoodsPopup"});
  ShowBox();
}

// ---- The next box

void UIEventmodeStoryResetGachaPanel::OnClick_resetBtn() {
  constexpr int kAfterRarePrize = 3133, kAfterAll = 3134, kLoseTheRest = 3135;
  if (bClose() || !_eventsetdata) return;
  // The cover set by SetLocalRewardData decides. While it is on, the player is told what is
  // missing: the first prize with ResetFlag 1 by name, or, if the box has none, that everything
  // must be drawn.
  if (kDisResetBtn->Live()) {
    for (const GameTable::EventResetReward::Param* prize : _eventResetReward)
      if (prize->ResetFlag == 1)
        return Toast(kAfterRarePrize,
                     {GameSupport::GetProductName({prize->ProductType, prize->ProductIndex, prize->ProductValue})});
    return Toast(kAfterAll);
  }
  // An empty box is replaced at once. If a rare prize opened the reset while others remain, the
  // player has to agree first, because those are lost.
  if (_rewardnum < 1) return EventRewardReset();
  MessagePopup::OKCANCEL(eTEXTID::OK, kLoseTheRest, Bound(this, &UIEventmodeStoryResetGachaPanel::EventRewardReset));
}

void UIEventmodeStoryResetGachaPanel::EventRewardReset() {
  // Checked here and not only at the tap, since the event may end while the question is still
  // open.
  if (!IsEventOpen(_eventsetdata->TableID)) return;
  GameInfo::Instance().Send_ReqEventRewardReset(_eventsetdata->TableID,
                                                Bound(this, [this](int result, const PktMsgType*) {
                                                  if (result == 0) ShowBox();
                                                }));
}
