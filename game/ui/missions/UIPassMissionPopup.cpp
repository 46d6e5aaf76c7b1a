/*
 * Shows the running season pass on two tabs, the rewards for points and the missions that bring
 * them, and sends the requests to receive either and to buy the pass. ReadPass takes the game's
 * state into the missions and the two tracks, SetPassRewardList merges the steps of both tracks,
 * and the lists then draw their rows from that, so the two must run in this order before a list is
 * refreshed. A tap inside a row is sent by the row itself, which then renews the popup by name.
 * Nothing is marked as received here: after a successful reply the state is read again.
 */
#include <algorithm>

#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/Sales.h"

using RandomRow = GameTable::Random::Param;

// Texts
constexpr int kPoints = 3176;

// How far the player is on one of the two tracks. Its steps are rows of a Randoms group, with their points as Value.
struct PassTrack {
  std::vector<const RandomRow*> rows;
  int received = 0;  // the highest step that was received
  int reached = 0;   // points; 0 without the right to this track

  // With received at 10 and reached at 30, the steps at 20 and 30 are open, while those at 10 and
  // 40 are not. A reached of 0 closes each step of positive points.
  bool IsOpen(const RandomRow& row) const { return row.Value > received && row.Value <= reached; }
  int Next() const {  // the only step that a tap receives, 0 for none
    int next = 0;
    for (const RandomRow* row : rows)
      if (IsOpen(*row) && (next == 0 || row->Value < next)) next = row->Value;
    return next;
  }
  // The request names just this step, and the lower open ones go with it: received 10 and reached
  // 30 give 30, which covers a step at 20 too. The result 0 is also what a request carries for a
  // track it leaves alone.
  int Highest() const {  // of those that can be received together, 0 for none
    int highest = 0;
    for (const RandomRow* row : rows)
      if (IsOpen(*row)) highest = std::max(highest, row->Value);
    return highest;
  }
};

// A step of the pass: its reward for everybody, and that for who bought it.
class UIPassRewardListSlot : public FSlot, public RewardSlotOwner {
  CLASS(UIPassRewardListSlot, FSlot)
 public:
  // NONE is for a track without a step at this point. Reward_Use is the one step that a tap may
  // receive now, and Reward_After is a later one, whether its points are reached already or not.
  NESTED_ENUM(ePassRewardState, std::int32_t, NONE, Reward_Complete, Reward_Use, Reward_After)
  struct Side {
    const RandomRow* reward{};
    ePassRewardState state{};
  };

  Part<TextLabel> kPointLabel;
  Part<UIRewardListSlot> kNormalSlot, kSpecialSlot;
  Part<SceneObject> kNormalComplete, kSpecialComplete;  // received
  Part<SceneObject> kNormalEffect, kSpecialEffect;      // to be received now
  Part<SceneObject> kSpecialLock;

  void UpdateSlot(int passId, int point, const Side& normal, const Side& special, bool bought);
  void OnClick_Slot(const RewardData& reward, UIRewardListSlot& slot) override;

 private:
  void Receive(int normal, int special, const RewardData& reward);

  int _passId = 0, _point = 0;
  ePassRewardState _passN_RewardState{}, _passSP_RewardState{};
};
DESCRIBE(UIPassRewardListSlot, kPointLabel, kNormalSlot, kSpecialSlot, kNormalComplete, kSpecialComplete, kNormalEffect,
         kSpecialEffect, kSpecialLock)
REGISTER_CLASS(UIPassRewardListSlot)

// A mission that brings points.
class UIPassMissionListSlot : public FSlot {
  CLASS(UIPassMissionListSlot, FSlot)
 public:
  Part<AtlasSprite> kNormalBG, kReceiveBG, kLockBG;
  Part<TextLabel> kDescLabel;
  Part<SceneObject> kPointObj;
  Part<TextLabel> kPointLabel;
  Part<SceneObject> kLockObj;
  Part<TextLabel> kLockLabel;
  Part<SceneObject> kComplete;
  Part<PushButton> kGetBtn;
  Part<UIGaugeUnit> kGauge;

  void UpdateSlot(const std::shared_ptr<PassMissionData>& mission);
  void OnClick_GetBtn();

 private:
  std::shared_ptr<PassMissionData> _passMissionData;
};
DESCRIBE(UIPassMissionListSlot, kNormalBG, kReceiveBG, kLockBG, kDescLabel, kPointObj, kPointLabel, kLockObj,
         kLockLabel, kComplete, kGetBtn, kGauge)
OPERATIONS(UIPassMissionListSlot, OnClick_GetBtn)
REGISTER_CLASS(UIPassMissionListSlot)

// The season's pass: missions bring points, and points bring rewards, more of them to who has bought it.
class UIPassMissionPopup : public FComponent {
  CLASS(UIPassMissionPopup, FComponent)
 public:
  // The values are the positions of the tabs: _selectTab takes the selected index as it is and is
  // compared with these, so both orders must change together.
  NESTED_ENUM(ePassMissionTabType, std::int32_t, REWARD, MISSION)

  Part<TextLabel> kPeriodLabel;
  Part<SceneObject> kRewardObj, kMissionObj;
  Part<FList> _RewardListInstance, _MissionListInstance;
  Part<FTab> kPassMissionTab;
  Part<UIGaugeUnit> kPassGauge;
  Part<PushButton> kAllreciveBtn;
  Part<AtlasSprite> kAllreciveSpr;
  Part<TextLabel> kAllreciveLabel;
  Part<PushButton> kBuyBtn;

  void OnClick_AllreciveBtn();
  void OnClick_BuyBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  bool OnPassMissionTabSelect(int nSelect, SelectEvent type);
  void ReadPass();
  void SetPassRewardList();
  // Finds the missions with nothing left to do whose reward wasn't received, and adds their points
  // to the caller's sum, which must start at 0. Two of them with 10 and 20 points give two ids and
  // 30.
  std::vector<int> PendingMissions(int& points) const;
  std::vector<RewardData> AllRewards() const;
  void ShowAllButton(bool active);
  void OnBought();

  int RewardCount() { return static_cast<int>(_points.size()); }
  void FillReward(int index, UIPassRewardListSlot& slot);
  int MissionCount() { return static_cast<int>(_missions.size()); }
  void FillMission(int index, UIPassMissionListSlot& slot) {
    slot.UpdateSlot(_missions[static_cast<std::size_t>(index)]);
  }

  int _selectTab = 0;
  const GameTable::PassSet::Param* _pass = nullptr;  // the one that runs
  RecordList<PassMissionData> _missions;
  // Sorted and without duplicates, one for each row of the reward list. A step that both tracks
  // have at 20 points is one row with two sides.
  std::vector<int> _points;  // of the steps
  PassTrack _normal, _special;
  bool _bought = false;
};
DESCRIBE(UIPassMissionPopup, kPeriodLabel, kRewardObj, kMissionObj, _RewardListInstance, _MissionListInstance,
         kPassMissionTab, kPassGauge, kAllreciveBtn, kAllreciveSpr, kAllreciveLabel, kBuyBtn)
OPERATIONS(UIPassMissionPopup, OnClick_AllreciveBtn, OnClick_BuyBtn, OnClick_BackBtn)
REGISTER_CLASS(UIPassMissionPopup)

// ---- What the pass holds

void UIPassMissionPopup::OnCreated() {
  Base::OnCreated();
  kPassMissionTab->EventCallBack = Bound(this, &UIPassMissionPopup::OnPassMissionTabSelect);
  _RewardListInstance->Shows(this, &UIPassMissionPopup::RewardCount, &UIPassMissionPopup::FillReward);
  _MissionListInstance->Shows(this, &UIPassMissionPopup::MissionCount, &UIPassMissionPopup::FillMission);
  NotificationManager::Instance().TakeMarks(object());
}

// Fills both lists, the hidden one included, because Renewal later refreshes just the list of the
// selected tab. The data must be read first, as the row counts come from _points and _missions.
void UIPassMissionPopup::InitComponent() {
  _selectTab = +ePassMissionTabType::REWARD;
  kPassMissionTab->SetTab(_selectTab, SelectEvent::Enable);
  ReadPass();
  SetPassRewardList();
  _RewardListInstance->UpdateList(true);
  _MissionListInstance->UpdateList(true);
}

// InitComponent selects a tab before it has read anything, so a selection that isn't a click only
// stores the index.
bool UIPassMissionPopup::OnPassMissionTabSelect(int nSelect, SelectEvent type) {
  _selectTab = nSelect;
  if (type == SelectEvent::Click) Renewal(true);
  return true;
}

// Clears the old state before it checks for a pass. When none runs, the missions and the rows of
// both tracks are gone, rather than left over from a season that ended.
void UIPassMissionPopup::ReadPass() {
  const int id = GameSupport::GetActivePassMission();
  const PassSetData& state = GameInfo::Instance().UserData().PassSetData;
  _pass = Tables::Game().FindPassSet(id);
  _missions.clear();
  _normal = _special = {};
  if (!_pass) return;
  // The list may be null. Missions of other passes are dropped, and so are those without a table
  // row, which lets the other methods use PassMissionTableData without a check.
  if (const auto* all = GameInfo::Instance().PassMissionData())
    std::ranges::copy_if(*all, std::back_inserter(_missions),
                         [id](const auto& mission) { return mission->PassID == id && mission->PassMissionTableData; });

  const int points = GameSupport::GetPassMissionPoint();
  _bought = GameSupport::GetUseSPItem();
  // Both tracks count the same points, but the special one gets 0 until the pass is bought. With
  // 30 points, buying it thus opens at once its steps up to 30 that weren't received.
  _normal = {RowsOfGroup(_pass->N_RewardID), state.Pass_NormalReward, points};
  _special = {RowsOfGroup(_pass->S_RewardID), state.Pass_SPReward, _bought ? points : 0};
}

// Steps at 10 and 30 on one track and at 10 and 20 on the other give 10, 20, 30. Sorting comes
// first because std::unique drops only neighbours that are equal.
void UIPassMissionPopup::SetPassRewardList() {
  _points.clear();
  for (const PassTrack* track : {&_normal, &_special})
    for (const RandomRow* row : track->rows) _points.push_back(row->Value);
  std::ranges::sort(_points);
  _points.erase(std::unique(_points.begin(), _points.end()), _points.end());
}

// Tells what a track shows at this point, or an empty Side if the step is only on the other track.
// With received 10 and reached 30, the step at 10 is Reward_Complete, 20 is Reward_Use, and 30 is
// still Reward_After, since single taps go from the lowest open step upwards.
static UIPassRewardListSlot::Side SideOf(const PassTrack& track, int point) {
  using enum UIPassRewardListSlot::ePassRewardState;
  const auto row = std::ranges::find(track.rows, point, &RandomRow::Value);
  if (row == track.rows.end()) return {};
  if (point <= track.received) return {*row, Reward_Complete};
  return {*row, point == track.Next() ? Reward_Use : Reward_After};
}

void UIPassMissionPopup::FillReward(int index, UIPassRewardListSlot& slot) {
  // Without a pass RewardCount is 0 and no row is asked for, which is why _pass isn't checked
  // here.
  const int point = _points[static_cast<std::size_t>(index)];
  slot.UpdateSlot(_pass->PassID, point, SideOf(_normal, point), SideOf(_special, point), _bought);
}

// ---- What is shown of it

void UIPassMissionPopup::Renewal(bool bChildren) {
  enum { kClaimRewards = 1257, kClaimMissions = 1509, kUntil = 303 };
  Base::Renewal(bChildren);
  ReadPass();
  SetPassRewardList();  // the season may have ended meanwhile
  const bool rewards = _selectTab == +ePassMissionTabType::REWARD;
  kRewardObj.Show(rewards);
  kMissionObj.Show(!rewards);
  kBuyBtn.Show(_pass && rewards && !_bought);
  int pending = 0;
  ShowAllButton(rewards ? !AllRewards().empty() : !PendingMissions(pending).empty());
  FLocalizeString::SetLabel(kAllreciveLabel, rewards ? kClaimRewards : kClaimMissions);
  (rewards ? _RewardListInstance : _MissionListInstance)->RefreshNotMove();
  // The list is refreshed above even without a pass, so that it becomes empty. The rest reads
  // _pass->EndTime and can't go on with null.
  if (!_pass) return;

  using enum NotificationManager::eTYPE;
  for (const auto mark : {PASS, PASS_TAB_REWARD, PASS_TAB_MISSION})
    NotificationManager::Instance().CheckNotification(mark);
  // The gauge compares the points with all that the season's missions can bring, locked ones
  // included, not with the highest step. Missions of 10, 20 and 30 points and 15 points so far
  // give 15 / 60 = 0.25. Without missions total is 0, and the check avoids dividing by it.
  int total = 0;
  for (const auto& mission : _missions) total += mission->PassMissionTableData->RewardPoint;
  const int points = _normal.reached;
  kPassGauge->InitGaugeUnit(total > 0 ? static_cast<float>(points) / static_cast<float>(total) : 0);
  kPassGauge->SetText(Text(Phrase::kOfSoMany, {points, total}));
  FLocalizeString::SetLabel(kPeriodLabel, kUntil,
                            {GameSupport::GetEndTime(GameSupport::GetTimeWithString(_pass->EndTime, true))});
}

void UIPassMissionPopup::ShowAllButton(bool active) {
  // Only the look changes, not whether the button takes a tap, so OnClick_AllreciveBtn checks for
  // itself whether there is something to receive.
  kAllreciveSpr->sprite = active ? "btn_Base_Yellow_50px" : "btn_Base_dis";
}

// ---- Receiving all

std::vector<int> UIPassMissionPopup::PendingMissions(int& points) const {
  std::vector<int> ids;
  for (const auto& mission : _missions) {
    if (mission->PassMissionState != 0 || mission->PassMissionValue != 0) continue;
    ids.push_back(mission->PassMissionID);
    points += mission->PassMissionTableData->RewardPoint;
  }
  return ids;
}

std::vector<RewardData> UIPassMissionPopup::AllRewards() const {
  std::vector<RewardData> rewards;
  if (!_pass) return rewards;
  for (const PassTrack* track : {&_normal, &_special})
    for (const RandomRow* row : track->rows)
      if (track->IsOpen(*row)) rewards.push_back(RewardOf(*row));
  return rewards;
}

// Receives what the selected tab offers. The points or rewards are gathered before sending and
// copied into the callback, because once they are received they no longer count as open and
// couldn't be gathered again.
void UIPassMissionPopup::OnClick_AllreciveBtn() {
  if (bClose() || !_pass) return;
  if (_selectTab == +ePassMissionTabType::MISSION) {
    int points = 0;
    const std::vector<int> missions = PendingMissions(points);
    if (missions.empty()) return;
    return GameInfo::Instance().Send_ReqRewardPassMission(missions,
                                                          Bound(this, [this, points](int result, const PktMsgType*) {
                                                            if (result != 0) return;
                                                            Toast(kPoints, {points});
                                                            Renewal(true);
                                                          }));
  }
  const std::vector<RewardData> rewards = AllRewards();
  if (rewards.empty()) return;
  GameInfo::Instance().Send_ReqRewardPass(
      _pass->PassID, _normal.Highest(), _special.Highest(), Bound(this, [this, rewards](int result, const PktMsgType*) {
        if (result != 0) return;
        MessageRewardListPopup::RewardListMessage(Text(+eTEXTID::REWARD_POPUP_TITLE),
                                                  Text(+eTEXTID::REWARD_POPUP_TEXT_MAIL), rewards);
        Renewal(true);
      }));
}

// ---- Buying it

void UIPassMissionPopup::OnClick_BuyBtn() {
  constexpr int kBuyThePass = 3177, kThePass = 30001;
  if (bClose() || MoneyShop::IsSwitchedOff(*this) || !MoneyShop::Answers()) return;
  const GameTable::Store::Param* product = _pass ? Tables::Game().FindStore(_pass->PassStoreID) : nullptr;
  if (!product) return;
  const std::string question = Text(Sale::kBuyIt, {Text(kThePass)});
  // This pair of type and index goes through the in-app purchase message, with callbacks for
  // bought and cancelled. Any other product gets a plain question and is then requested from the
  // game server.
  if (product->PurchaseType == +eREWARDTYPE::GOODS && product->PurchaseIndex == +eGOODSTYPE::GOODS)
    return MessagePopup::IAPMessage(kBuyThePass, question, product, Bound(this, &UIPassMissionPopup::OnBought),
                                    [] { Toast(Sale::kCancelled); });
  // The callback keeps the pointer to the product, so the table row must outlive the question.
  // IsCheckGoods runs only after the player agrees, and stops the request if it fails.
  MessagePopup::OKCANCEL(kBuyThePass, question, Bound(this, [this, product] {
                           if (!GameSupport::IsCheckGoods(*product)) return;
                           GameInfo::Instance().Send_ReqStorePurchase(
                               product->ID, false, Bound(this, [this](int result, const PktMsgType*) {
                                 if (result == 0) OnBought();
                               }));
                         }));
}

// Both ways of paying end here. Renewal reads the pass again, and once GetUseSPItem is true the
// buy button goes and the special track gets the real points, which opens its reached steps.
void UIPassMissionPopup::OnBought() {
  constexpr int kThePass = 30001;
  RenewLobby({"TopPanel", "GoodsPopup"});
  Toast(Sale::kBought, {Text(kThePass)});
  Renewal(true);
}

// ---- One step

static void ShowSide(const UIPassRewardListSlot::Side& side, const Part<UIRewardListSlot>& slot,
                     const Part<SceneObject>& complete, const Part<SceneObject>& effect, bool open) {
  using enum UIPassRewardListSlot::ePassRewardState;
  // Before the pass is bought the special side comes with open false: its reward is visible, but
  // without the marks for received or ready, whatever its state.
  slot.Show(side.reward);
  complete.Show(open && side.state == Reward_Complete);
  effect.Show(open && side.state == Reward_Use);
  if (!side.reward) return;
  const RewardData reward = RewardOf(*side.reward);
  slot->UpdateSlot(&reward, true, open && side.state == Reward_After);
}

void UIPassRewardListSlot::UpdateSlot(int passId, int point, const Side& normal, const Side& special, bool bought) {
  _passId = passId;
  _point = point;
  _passN_RewardState = normal.state;
  _passSP_RewardState = special.state;
  kNormalSlot->ParentGO = kSpecialSlot->ParentGO = &object();
  FLocalizeString::SetLabel(kPointLabel, std::to_string(point));
  ShowSide(normal, kNormalSlot, kNormalComplete, kNormalEffect, true);
  ShowSide(special, kSpecialSlot, kSpecialComplete, kSpecialEffect, bought);
  kSpecialLock.Show(special.reward && !bought);
}

// The address tells which side was tapped. Only a step in Reward_Use is received, with 0 for the
// other track. Other taps open the details of the reward, except for type GOODS, where nothing
// happens.
void UIPassRewardListSlot::OnClick_Slot(const RewardData& reward, UIRewardListSlot& slot) {
  const bool normal = kNormalSlot && &slot == kNormalSlot.get();
  if (normal && _passN_RewardState == ePassRewardState::Reward_Use) return Receive(_point, 0, reward);
  if (!normal && _passSP_RewardState == ePassRewardState::Reward_Use) return Receive(0, _point, reward);
  if (reward.GetRewardType() != eREWARDTYPE::GOODS) GameSupport::OpenRewardTableDataInfoPopup(reward);
}

// The callback copies the reward and uses nothing of this slot, so it doesn't matter what the slot
// shows when the reply comes. The popup is found by name for its renewal.
void UIPassRewardListSlot::Receive(int normal, int special, const RewardData& reward) {
  GameInfo::Instance().Send_ReqRewardPass(_passId, normal, special, [reward](int result, const PktMsgType*) {
    if (result != 0) return;
    MessageRewardListPopup::RewardListMessage(Text(+eTEXTID::REWARD_POPUP_TITLE),
                                              Text(+eTEXTID::REWARD_POPUP_TEXT_MAIL), {reward});
    RenewLobby({"PassMissionPopup"});
  });
}

// ---- One mission

void UIPassMissionListSlot::UpdateSlot(const std::shared_ptr<PassMissionData>& mission) {
  _passMissionData = mission;
  const GameTable::PassMission::Param& row = *mission->PassMissionTableData;
  const DateTime opens = GameSupport::GetTimeWithString(row.ActiveTime);
  // Exactly one of the four states is true, since each excludes those before it. A lock outweighs
  // the rest, then comes received, then a mission with something left to do; reached is what
  // remains and the only state with the button.
  const bool locked = opens > GameSupport::GetCurrentServerTime();
  const bool received = !locked && mission->PassMissionState != 0;
  const bool runs = !locked && !received && mission->PassMissionValue > 0;
  const bool reached = !locked && !received && !runs;
  kLockBG.Show(locked);
  kLockObj.Show(locked);
  kNormalBG.Show(runs || received);
  kReceiveBG.Show(reached);
  kDescLabel.Show(!locked);
  kPointObj.Show(!locked);
  kComplete.Show(received);
  kGetBtn.Show(reached);
  kGauge.Show(runs);
  FLocalizeString::SetLabel(kLockLabel, GameSupport::GetStartTime(opens));
  FLocalizeString::SetLabel(kDescLabel, row.Desc, {row.MissionValue});
  FLocalizeString::SetLabel(kPointLabel, std::to_string(row.RewardPoint));
  if (!runs) return;
  // PassMissionValue counts down to 0: for a MissionValue of 10 with 3 still to do, 7 are done and
  // the gauge stands at 0.7.
  const int done = row.MissionValue - mission->PassMissionValue;
  kGauge->InitGaugeUnit(row.MissionValue > 0 ? static_cast<float>(done) / static_cast<float>(row.MissionValue) : 0);
  kGauge->SetText(Text(Phrase::kOfSoMany, {done, row.MissionValue}));
}

// Uses the same request as the button for all, with a single id. The points are copied beforehand,
// so that the callback needs nothing of the slot.
void UIPassMissionListSlot::OnClick_GetBtn() {
  if (!ParentGO || !_passMissionData) return;
  const int points = _passMissionData->PassMissionTableData->RewardPoint;
  GameInfo::Instance().Send_ReqRewardPassMission({_passMissionData->PassMissionID},
                                                 [points](int result, const PktMsgType*) {
                                                   if (result != 0) return;
                                                   Toast(kPoints, {points});
                                                   RenewLobby({"PassMissionPopup"});
                                                 });
}
