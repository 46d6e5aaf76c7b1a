/*
 * Lets the player leaf through an event's boxes, each with its full prize list. InitComponent
 * finds the last box in the table and starts at the one the player is at; Turn moves the step,
 * loads that box's prizes and renews the title and arrows. All of it hangs on _curstep, which has
 * to be set before the prizes are fetched.
 */
#include <algorithm>

#include "game/data/EventSetData.h"
#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/missions/events/UIEventGachaRewardListSlot.h"

// All boxes of an event, full, one after the other.
class UIEventmodeStoryResetGachaPopup : public FComponent {
  CLASS(UIEventmodeStoryResetGachaPopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel;
  Part<PushButton> kLeftBtn, kRightBtn;
  Part<FList> _EventGachaRewardListInstance;
  Part<PushButton> kCloseBtn;
  Part<TextLabel> kDiscLabel;  // the last box comes again and again

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

  void OnClick_LeftBtn() { Turn(-1); }
  void OnClick_RightBtn() { Turn(1); }
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  void Turn(int boxes);
  void GetEventRewardTable();
  int _GetEventGachaRewardElementCount() { return static_cast<int>(_eventResetReward.size()); }
  void _UpdateEventGachaRewardListSlot(int index, UIEventGachaRewardListSlot& slot) {
    // Passes the prize's place and true, where the panel passes the number left and false, as no
    // counts of the player go into this list.
    slot.UpdateSlot(_eventResetReward[static_cast<std::size_t>(index)], index, true);
  }

  std::vector<const GameTable::EventResetReward::Param*> _eventResetReward;
  // Boxes count from 1. A _maxstep of 0 means that the table has no prizes for the event.
  int _maxstep = 0, _curstep = 0, _eventID = 0;
};
DESCRIBE(UIEventmodeStoryResetGachaPopup, kTitleLabel, kLeftBtn, kRightBtn, _EventGachaRewardListInstance, kCloseBtn,
         kDiscLabel)
OPERATIONS(UIEventmodeStoryResetGachaPopup, OnClick_LeftBtn, OnClick_RightBtn, OnClick_CloseBtn)
REGISTER_CLASS(UIEventmodeStoryResetGachaPopup)

void UIEventmodeStoryResetGachaPopup::OnCreated() {
  Base::OnCreated();
  _EventGachaRewardListInstance->Shows(this, &UIEventmodeStoryResetGachaPopup::_GetEventGachaRewardElementCount,
                                       &UIEventmodeStoryResetGachaPopup::_UpdateEventGachaRewardListSlot);
}

void UIEventmodeStoryResetGachaPopup::InitComponent() {
  constexpr int kRepeatsFrom = 1297;
  _eventID = UIValue::Instance().GetValueOr(UIValue::EParamType::EventID, -1);
  _maxstep = 0;
  // The rows aren't taken to be sorted, so the highest RewardStep is sought among all of them.
  for (const GameTable::EventResetReward::Param& row : Tables::Game().EventResetRewards)
    if (row.EventID == _eventID) _maxstep = std::max(_maxstep, row.RewardStep);
  const auto event = GameInfo::Instance().GetEventSetData(_eventID);
  // Held to the last box in the table: at step 7 of an event with 4 boxes the popup opens at 4.
  // Without data of the event it starts at 1, or at 0 if there are no boxes.
  _curstep = std::min(event ? event->RewardStep : 1, _maxstep);
  FLocalizeString::SetLabel(kDiscLabel, kRepeatsFrom, {_maxstep});
  GetEventRewardTable();
}

void UIEventmodeStoryResetGachaPopup::GetEventRewardTable() {
  _eventResetReward = PrizesOf(_eventID, _curstep);
  _EventGachaRewardListInstance->UpdateList(true);
}

void UIEventmodeStoryResetGachaPopup::Renewal(bool bChildren) {
  constexpr int kBox = 1296;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kTitleLabel, kBox, {_curstep});
  kLeftBtn.Show(_curstep > 1);
  kRightBtn.Show(_curstep < _maxstep);
  // Shown at the last box only, and not for an event with a single box, where the step doesn't get
  // above 1.
  kDiscLabel.Show(_curstep > 1 && _curstep >= _maxstep);
}

void UIEventmodeStoryResetGachaPopup::Turn(int boxes) {
  // The upper bound is at least 1 because std::clamp needs it not to be below the lower one. With
  // 4 boxes a turn right from 4 gives 5 and is held at 4.
  _curstep = std::clamp(_curstep + boxes, 1, std::max(_maxstep, 1));
  // The step has to be changed first, since both calls read it.
  GetEventRewardTable();
  Renewal(true);
}
