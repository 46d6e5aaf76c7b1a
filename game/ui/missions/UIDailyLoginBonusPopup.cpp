/*
 * Shows a row of login days, marks those reached and stamps today's with a short sequence. It has
 * two entries, one for the daily bonus and one for a campaign's group, and both take the same
 * path: choose a layout and collect its widgets, reset the counters, add the days one by one, then
 * start the stamping. That order matters, because adding a day writes into the widgets collected
 * before. The first tap during the sequence jumps to its end, and the next one closes the popup.
 */
#include <algorithm>

#include "game/app/SoundManager.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/framework/WidgetExtensions.h"

// So many days at once, each with its number, its reward and the mark that it was received.
class DailyLoginSlot : public FUnit {
  CLASS(DailyLoginSlot, FUnit)
 public:
  Part<SceneObject> kRoot, kEFF, kDayParent, kMarkParent, kRewardParent;
};
DESCRIBE(DailyLoginSlot, kRoot, kEFF, kDayParent, kMarkParent, kRewardParent)
REGISTER_CLASS(DailyLoginSlot)

// What the login of this day brings, among the days before and behind it. The server has given it already.
class UIDailyLoginBonusPopup : public FComponent {
  CLASS(UIDailyLoginBonusPopup, FComponent)
 public:
  Part<TextureView> kloginbonusTex;
  Part<TextLabel> kloginbonusLabel;
  // Points at the effect of whichever layout is in use; SetList and SetGuerrillaList replace it
  // before Begin hides it.
  Part<SceneObject> kEFF;  // of the days shown
  Part<TextureView> kLineTex, kcircleTex;
  Part<SceneObject> kGoDaysParents, kGoMarksParents, kGoRewardsParents;  // of the daily bonus
  Part<DailyLoginSlot> kSevenDay, kFiveDay, kThreeDay, kFifteenDay;
  Part<SceneObject> kDate;  // of campaigns
  Part<TextLabel> kDateLabel;

  void InitDailyLoginPopup();
  void InitGuerrillaLoginPopup(int groupId);
  void OnClick_BGBtn();

  void OnEnabled() override {}  // whoever opens it fills it
  void InitComponent() override;

 private:
  void SetList();
  void SetGuerrillaList();
  void InitGuerrillaLoginBonus();
  void HideLayouts();
  void CollectDays(SceneObject& days, SceneObject& marks, SceneObject& rewards);
  void Begin(int daysReached);
  void AddDay(const RewardData& reward);
  void SetItems(std::size_t day, const RewardData& reward, int daysReached);
  void ShowToday();
  Routine ShowDirect();
  void ShowMark(bool stamped);

  // These three lists run in parallel: place 0 in each belongs to day 1. HideLayouts empties them
  // together and CollectDays fills them together.
  std::vector<Ref<TextLabel>> kDayNumberList;
  std::vector<Ref<AtlasSprite>> kReciveMarkList;
  std::vector<Ref<UIRewardListSlot>> kRewardUIList;
  std::vector<RewardData> m_rewardList;
  int m_loginGroupID = -1, m_loginGroupCount = 0;  // the group, and how many of its days were reached
  // One less than the days reached, so 3 days give place 2. It is 0 for no days as well, which is
  // why ShowToday also checks the count.
  std::size_t m_loginGroupArrNumber = 0;           // today's place
  bool m_isClickClose = false;                     // the next tap closes it
  int m_guerrillaGroupID = 0;
  RecordList<GuerrillaMissionData> m_guerrillaDataList;
  RoutineHandle m_cr;
};
DESCRIBE(UIDailyLoginBonusPopup, kloginbonusTex, kloginbonusLabel, kEFF, kLineTex, kcircleTex, kGoDaysParents,
         kGoMarksParents, kGoRewardsParents, kSevenDay, kFiveDay, kThreeDay, kFifteenDay, kDate, kDateLabel)
OPERATIONS(UIDailyLoginBonusPopup, InitDailyLoginPopup, InitGuerrillaLoginPopup, OnClick_BGBtn)
REGISTER_CLASS(UIDailyLoginBonusPopup)

void UIDailyLoginBonusPopup::InitDailyLoginPopup() {
  SetUIActive(true, true);
  SetList();
  InitComponent();
}

void UIDailyLoginBonusPopup::InitGuerrillaLoginPopup(int groupId) {
  SetUIActive(true, true);
  m_guerrillaGroupID = groupId;
  SetGuerrillaList();
  InitGuerrillaLoginBonus();
}

// ---- The days

void UIDailyLoginBonusPopup::HideLayouts() {
  for (const auto& layout : {kSevenDay, kFiveDay, kThreeDay, kFifteenDay}) layout->kRoot.Show(false);
  // The widgets are collected afresh at each opening. Without clearing, the new ones would land
  // behind the old, and day 1 would still write to the former layout.
  kDayNumberList.clear();
  kReciveMarkList.clear();
  kRewardUIList.clear();
}

void UIDailyLoginBonusPopup::CollectDays(SceneObject& days, SceneObject& marks, SceneObject& rewards) {
  // A child without the component still takes its place in the list, as an empty entry, so that
  // the later days don't shift. SetItems and ShowMark test marks and rewards for that.
  for (SceneObject* day : days.children()) kDayNumberList.emplace_back(day->Own<TextLabel>());
  for (SceneObject* mark : marks.children()) kReciveMarkList.emplace_back(mark->Own<AtlasSprite>());
  for (SceneObject* reward : rewards.children()) kRewardUIList.emplace_back(reward->Own<UIRewardListSlot>());
}

void UIDailyLoginBonusPopup::SetList() {
  HideLayouts();
  kDate.Show(false);
  kSevenDay->kRoot.Show(true);
  kEFF = kSevenDay->kEFF;
  CollectDays(*kGoDaysParents, *kGoMarksParents, *kGoRewardsParents);
}

void UIDailyLoginBonusPopup::SetGuerrillaList() {
  HideLayouts();
  kDate.Show(true);
  m_guerrillaDataList.clear();
  GameSupport::GetGuerrillaMissionListWithTimeByGroupId(m_guerrillaDataList, m_guerrillaGroupID);
  // With no days the reward list stays empty too, and ShowToday then lets the first tap close the
  // popup.
  if (m_guerrillaDataList.empty()) return;
  // One second earlier, an end at midnight falls on the last day that counts: 00:00:00 on the 8th
  // becomes 23:59:59 on the 7th.
  const DateTime end = m_guerrillaDataList.front()->EndDate.AddSeconds(-1);
  FLocalizeString::SetLabel(kDateLabel, GameSupport::GetEndTime(end, true));

  const std::pair<std::size_t, const Part<DailyLoginSlot>*> layouts[] = {
      {7, &kSevenDay}, {5, &kFiveDay}, {3, &kThreeDay}, {15, &kFifteenDay}};
  for (const auto& [days, layout] : layouts) {
    // The layout must fit the number of days exactly. With 4 days, say, none is shown, the lists
    // stay empty, and SetItems and ShowMark return early.
    if (days != m_guerrillaDataList.size()) continue;
    const DailyLoginSlot& shown = **layout;
    shown.kRoot.Show(true);
    kEFF = shown.kEFF;
    CollectDays(*shown.kDayParent, *shown.kMarkParent, *shown.kRewardParent);
  }
}

void UIDailyLoginBonusPopup::SetItems(std::size_t day, const RewardData& reward, int daysReached) {
  // The shortest list sets the limit; a day beyond it has no place in this layout and is passed
  // over.
  if (day >= std::min({kDayNumberList.size(), kReciveMarkList.size(), kRewardUIList.size()})) return;
  const int number = static_cast<int>(day) + 1;
  FLocalizeString::SetLabel(kDayNumberList[day], "{0:D2}", {number});
  if (kRewardUIList[day]) kRewardUIList[day]->UpdateSlot(&reward, true, false);
  AtlasSprite* mark = kReciveMarkList[day].get();
  if (!mark) return;
  // With 3 days reached, days 1 to 3 carry the mark and day 4 doesn't. Only day 3 also has its
  // clips switched on, since it alone is stamped.
  mark->object().SwitchOn(number <= daysReached);
  mark->object().SetLocalScale({1, 1, 1});
  mark->colour = {1, 1, 1, 1};
  if (auto* stamp = mark->object().Own<ScreenClips>()) stamp->SwitchOn(number == daysReached);
}

// ---- What they bring

void UIDailyLoginBonusPopup::Begin(int daysReached) {
  m_rewardList.clear();
  m_isClickClose = false;
  kEFF.Show(false);
  m_loginGroupCount = daysReached;
  m_loginGroupArrNumber = static_cast<std::size_t>(std::max(0, daysReached - 1));
}

void UIDailyLoginBonusPopup::AddDay(const RewardData& reward) {
  // The size before the push is the day's index, so days must be added in order, after Begin has
  // emptied the list and set the count.
  SetItems(m_rewardList.size(), reward, m_loginGroupCount);
  m_rewardList.push_back(reward);
}

void UIDailyLoginBonusPopup::InitComponent() {
  constexpr std::size_t kDays = 7;
  const UserData& user = GameInfo::Instance().UserData();
  m_loginGroupID = user.LoginBonusGroupID;
  Begin(user.LoginBonusGroupCnt);
  using Day = GameTable::LoginBonus::Param;
  const auto days =
      Tables::Game().FindAllLoginBonus([&](const Day& row) { return row.LoginGroupID == m_loginGroupID; });
  // The table may hold more rows than the layout has places; those past the seventh are left out.
  for (std::size_t i = 0; i < std::min(days.size(), kDays); ++i) {
    const auto* reward = Tables::Game().FindRandom(days[i]->RewardGroupID);
    // A row whose reward isn't found still adds an empty one, which keeps the following days in
    // their places.
    AddDay(reward ? RewardOf(*reward) : RewardData());
  }
  const auto today =
      std::find_if(days.begin(), days.end(), [&](const Day* row) { return row->LoginCnt == m_loginGroupCount; });
  // Without a row for today's count, the picture stays as it was.
  if (today != days.end())
    GameSupport::LoadLocalizeTexture(kloginbonusTex.get(), "icon", "Icon/LoginBonus/" + (*today)->BGimg + ".png", true);
  ShowToday();
}

void UIDailyLoginBonusPopup::InitGuerrillaLoginBonus() {
  GameInfo& info = GameInfo::Instance();
  const auto isOurs = [&](const auto& record) { return record->GroupID == m_guerrillaGroupID; };
  const auto& records = info.GllaMissionList();
  const auto progress = std::find_if(records.begin(), records.end(), isOurs);
  m_loginGroupID = m_guerrillaGroupID;
  // A group without a progress record counts as 0 days reached: no marks, no stamp, and the first
  // tap closes.
  Begin(progress == records.end() ? 0 : (*progress)->Count);
  for (const auto& day : m_guerrillaDataList) AddDay({day->RewardType, day->RewardIndex, day->RewardValue});

  if (!ShowBanner(*kloginbonusTex, eBannerType::GLLA_MISSION_LOGIN, m_guerrillaGroupID))
    GameSupport::LoadLocalizeTexture(kloginbonusTex.get(), "icon", "Icon/LoginBonus/LoginBonus_Special.png", false);
  ShowToday();
}

// ---- Today's is stamped

void UIDailyLoginBonusPopup::ShowToday() {
  constexpr int kTodaysReward = 3040;
  // Ends a sequence left from an earlier opening, so that it can't stamp or show the label in this
  // one.
  Halt(m_cr);
  // Today needs a reward in the list. A count of 8 with 7 rewards gives place 7, which is outside,
  // so nothing is stamped.
  const bool known = m_loginGroupCount > 0 && m_loginGroupArrNumber < m_rewardList.size();
  kloginbonusLabel.Show(false);
  m_isClickClose = !known;  // nothing to wait for
  if (!known) return;
  FLocalizeString::SetLabel(kloginbonusLabel, kTodaysReward,
                            {GameSupport::GetProductName(m_rewardList[m_loginGroupArrNumber])});
  Run(ShowDirect(), m_cr);
}

Routine UIDailyLoginBonusPopup::ShowDirect() {
  constexpr int kStampSound = 16;
  // SetItems has already switched today's mark on; it goes off for a second so that the stamp can
  // be seen to land.
  if (m_loginGroupArrNumber < kReciveMarkList.size())
    WidgetExtensions::SetActive(kReciveMarkList[m_loginGroupArrNumber], false);
  co_yield Seconds(1);

  SoundManager::Instance().PlayUISnd(kStampSound);
  ShowMark(true);
  co_yield Seconds(1);

  kloginbonusLabel.Show(true);
  co_yield Seconds(1);
  m_isClickClose = true;
}

void UIDailyLoginBonusPopup::ShowMark(bool stamped) {
  const std::size_t today = m_loginGroupArrNumber;
  if (today >= std::min(kReciveMarkList.size(), kRewardUIList.size())) return;
  const Ref<AtlasSprite>& mark = kReciveMarkList[today];
  if (!mark || !kRewardUIList[today]) return;
  mark->object().SwitchOn(true);
  if (auto* stamp = mark->object().Own<ScreenClips>()) {
    stamp->Stop();
    if (stamped)
      stamp->Play(0);
    else
      stamp->ToEnd(0);
  }
  // The effect is moved to today's reward by world position, because the two needn't share a
  // parent.
  kEFF->SetPosition(kRewardUIList[today]->object().World().position);
  kEFF.Show(true);
}

void UIDailyLoginBonusPopup::OnClick_BGBtn() {
  if (bClose()) return;
  if (m_isClickClose) return OnClickClose();
  // Halted first, or the sequence would go on to stamp the mark a second time. What it would still
  // have done is set here at once: the mark at the end of its clip, the label, and leave to close.
  Halt(m_cr);
  ShowMark(false);
  kloginbonusLabel.Show(true);
  m_isClickClose = true;
}
