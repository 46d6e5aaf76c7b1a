/*
 * Shows the missions of the week, their rewards and the bonuses for receiving several of them, and
 * requests those rewards. One numbering runs through the reward rows, the received flags and the
 * requests: 0 to 6 are the missions and 7 to 9 the bonuses. ReadWeek copies the game's state into
 * the popup and ShowWeek draws from that copy, so Renewal runs them in this order. Taps on a
 * mission, on a bonus or on the button for all end in Receive, and a successful reply shows what
 * came and renews the popup.
 */
#include <algorithm>
#include <array>
#include <bit>
#include <numeric>

#include "engine/input/Input.h"
#include "game/app/ResourceMgr.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MissionData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/WeekMissions.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

using RewardRow = GameTable::Random::Param;

static constexpr std::size_t kMissions = 7, kBonuses = 3;

static bool IsReceived(std::size_t reward) {
  return GameSupport::IsComplateMissionRecive(GameInfo::Instance().WeekMissionData().fMissionRewardFlag,
                                              static_cast<int>(reward));
}

class UIMissionListSlot : public FSlot {
  CLASS(UIMissionListSlot, FSlot)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<TextLabel> kTitleLabel, kDescLabel, kCountLabel;
  Part<PushButton> kReciveBtn;
  Part<AtlasSprite> kComplateSpr;

  void UpdateSlot(int index, const RewardRow& rewardRow, int type, int remain, int max);
  void OnClick_ReciveBtn();
  void OnClick_Slot() {}

 private:
  // The number of the mission, not its place in the sorted list, because it's sent as the reward
  // to receive.
  int m_slotIndex = 0;
};
DESCRIBE(UIMissionListSlot, kRewardListSlot, kTitleLabel, kDescLabel, kCountLabel, kReciveBtn, kComplateSpr)
OPERATIONS(UIMissionListSlot, OnClick_ReciveBtn, OnClick_Slot)
REGISTER_CLASS(UIMissionListSlot)

// A bonus for the rewards of so many missions: it can be received, it was, or it isn't open yet.
class MissionCountReward : public FUnit {
  CLASS(MissionCountReward, FUnit)
 public:
  Part<PushButton> m_btn;
  Part<SceneObject> m_goOn, m_goOff, m_goDis;
  Part<TextLabel> m_rewardCountOnLabel, m_rewardCountOffLabel, m_rewardCountDisLabel;
  Part<UIRewardListSlot> m_reward;

  void ShowPrize(const RewardRow& reward);
  void OnClick_Prize();  // tells what it is

 private:
  RewardData m_prize;
};
DESCRIBE(MissionCountReward, m_btn, m_goOn, m_goOff, m_goDis, m_rewardCountOnLabel, m_rewardCountOffLabel,
         m_rewardCountDisLabel, m_reward)
OPERATIONS(MissionCountReward, OnClick_Prize)
REGISTER_CLASS(MissionCountReward)

// The missions of the week, what they bring, and the bonuses for many of them.
class UIWeeklyMissionPopup : public FComponent {
  CLASS(UIWeeklyMissionPopup, FComponent)
 public:
  NESTED_ENUM(ReceiveType, std::int32_t, None, Recive, Get)

  Part<TextLabel> kPeriodLabel;
  Part<AtlasSprite> kGaugeSpr;
  Part<TextLabel> kGaugeLabel;
  Part<PushButton> kComplateAllreciveBtn;
  Part<AtlasSprite> kComplateAllreciveDisSpr;
  Part<FList> _MissionListInstance;
  std::array<Part<MissionCountReward>, kBonuses> m_misstionCountRewards;

  void ReciveWeekQuestReward(int index) { Receive({index}); }  // of a mission, or behind them of a bonus
  void OnClick_ComplateReward(int num);                        // a bonus, from 1
  void OnClick_ComplateAllreciveBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnFrame() override;
  void Renewal(bool bChildren) override;

  static void SetActiveSprite(const Ref<AtlasSprite>& sprite, bool active, const std::string& name = {});
  static void SetActiveTexture(const Ref<TextureView>& texture, bool active, const std::string& path = {});

 private:
  void ReadWeek();
  void ShowWeek();
  void SortMissions();
  void ShowBonus(std::size_t bonus);
  ReceiveType BonusState(std::size_t bonus) const;
  std::vector<int> Receivable() const;
  void Receive(const std::vector<int>& rewards);
  void OnNetRewardWeekMission(int result, const PktMsgType* reply);
  int _GetMissionElementCount() { return m_weekQuestInfo ? static_cast<int>(kMissions) : 0; }
  void _UpdateMissionListSlot(int index, UIMissionListSlot& slot);

  // The last threshold equals kMissions, so that bonus opens only once the rewards of all missions
  // were received.
  static constexpr std::array<int, kBonuses> m_missionCount{2, 5, 7};  // received rewards that open each bonus

  const GameTable::WeeklyMissionSet::Param* m_weekQuestInfo = nullptr;  // none: the tables lack this week
  std::array<int, kMissions> m_weekQuestType{}, m_weekQuestCntRemain{}, m_weekQuestCntMax{};
  // Holds at least 10 rows while m_weekQuestInfo is set: row 6 is the last mission's and row 7 the
  // first bonus's. Without m_weekQuestInfo it may be shorter and mustn't be indexed.
  std::vector<const RewardRow*> m_weekQuestRewards;      // of the missions, then of the bonuses
  std::array<std::size_t, kMissions> m_shownMissions{};  // by their places in the list
  int m_missionComplateCount = 0;                        // missions whose reward was received
};
DESCRIBE(UIWeeklyMissionPopup, kPeriodLabel, kGaugeSpr, kGaugeLabel, kComplateAllreciveBtn, kComplateAllreciveDisSpr,
         _MissionListInstance, m_misstionCountRewards)
OPERATIONS(UIWeeklyMissionPopup, OnClick_ComplateReward, OnClick_ComplateAllreciveBtn, OnClick_BackBtn)
REGISTER_CLASS(UIWeeklyMissionPopup)

void UIWeeklyMissionPopup::OnCreated() {
  Base::OnCreated();
  _MissionListInstance->Shows(this, &UIWeeklyMissionPopup::_GetMissionElementCount,
                              &UIWeeklyMissionPopup::_UpdateMissionListSlot);
  _MissionListInstance->InitBottomFixing();
}

// For trying out the screen: a number key shows its mission as done. The server knows better.
void UIWeeklyMissionPopup::OnFrame() {
  Base::OnFrame();
  for (std::size_t mission = 0; mission < kMissions; ++mission) {
    if (!Input::WentDown(Key::kNumpad0 + static_cast<int>(mission))) continue;
    m_weekQuestCntRemain[mission] = 0;
    // Draws from the changed copy. Renewal would call ReadWeek first and bring the real count
    // back.
    ShowWeek();
  }
}

void UIWeeklyMissionPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ReadWeek();
  ShowWeek();
}

void UIWeeklyMissionPopup::ReadWeek() {
  const WeekMissionData& week = GameInfo::Instance().WeekMissionData();
  const auto* set = Tables::Game().FindWeeklyMissionSet(static_cast<int>(week.fWeekMissionSetID));
  // Stays null until the set is found and has enough reward rows. The other methods take a set
  // pointer as proof that those rows and the mission data are there, so it's assigned only after
  // both checks.
  m_weekQuestInfo = nullptr;
  // The mask keeps the 7 low bits, those of the missions, and leaves out the bonuses behind them.
  // With bits 0, 1, 2 and 7 set the count is 3, not 4. It's read before the checks, so the gauge
  // is right even without a set.
  m_missionComplateCount = std::popcount(week.fMissionRewardFlag & ((1u << kMissions) - 1));
  if (!set) return;
  m_weekQuestRewards = RowsOfGroup(set->RewardGroupID);
  if (m_weekQuestRewards.size() < kMissions + kBonuses) return;

  m_weekQuestInfo = set;
  const auto missions = WeekMissionsOf(*set);
  for (std::size_t i = 0; i < kMissions; ++i) {
    m_weekQuestType[i] = missions[i].type;
    m_weekQuestCntMax[i] = missions[i].count;
    m_weekQuestCntRemain[i] = static_cast<int>(week.fMissionRemainCntSlot[i]);
  }
}

void UIWeeklyMissionPopup::ShowWeek() {
  FLocalizeString::SetLabel(kPeriodLabel, Phrase::kUntil,
                            {GameSupport::GetEndTime(GameSupport::GetCuttentWeekEndTime())});
  kGaugeSpr->fill = static_cast<float>(m_missionComplateCount) / static_cast<float>(kMissions);
  FLocalizeString::SetLabel(kGaugeLabel, Phrase::kOfSoMany, {m_missionComplateCount, kMissions});
  for (std::size_t bonus = 0; bonus < kBonuses; ++bonus) ShowBonus(bonus);
  // Must come before the list is updated, since the rows look up their mission in m_shownMissions.
  SortMissions();
  _MissionListInstance->UpdateList(true);
  SetActiveSprite(kComplateAllreciveDisSpr, Receivable().empty());
}

// What can be taken comes first, what was taken comes last.
void UIWeeklyMissionPopup::SortMissions() {
  // Starts from the order of the tables, which the stable sort keeps among equals. If missions 0
  // and 2 are done, 0 is received and the others are unfinished, the keys are 2, 1, 0, 1, 1, 1, 1
  // and the order becomes 2, 1, 3, 4, 5, 6, 0.
  std::iota(m_shownMissions.begin(), m_shownMissions.end(), 0);
  std::ranges::stable_sort(m_shownMissions, {}, [this](std::size_t mission) {
    if (m_weekQuestCntRemain[mission] != 0) return 1;
    return IsReceived(mission) ? 2 : 0;
  });
}

void UIWeeklyMissionPopup::ShowBonus(std::size_t bonus) {
  MissionCountReward& shown = *m_misstionCountRewards[bonus];
  // Without a set there is no row to read: the amount is 0, the prize stays as it was, and
  // BonusState gives None, which shows the closed look.
  const int amount = m_weekQuestInfo ? m_weekQuestRewards[kMissions + bonus]->ProductValue : 0;
  if (m_weekQuestInfo) shown.ShowPrize(*m_weekQuestRewards[kMissions + bonus]);
  for (const auto& label : {shown.m_rewardCountOnLabel, shown.m_rewardCountOffLabel, shown.m_rewardCountDisLabel})
    FLocalizeString::SetLabel(label, +eTEXTID::STACK_COUNT_TXT, {amount});
  const ReceiveType state = BonusState(bonus);
  shown.m_goOn.Show(state == ReceiveType::Recive);
  shown.m_goOff.Show(state == ReceiveType::Get);
  shown.m_goDis.Show(state == ReceiveType::None);
  shown.m_btn->SwitchOn(state == ReceiveType::Recive);
}

UIWeeklyMissionPopup::ReceiveType UIWeeklyMissionPopup::BonusState(std::size_t bonus) const {
  // Counts missions whose reward was received, not those merely done. With 3 received, the bonus
  // for 2 is Recive or Get depending on its flag, while that for 5 is None.
  if (!m_weekQuestInfo || m_missionComplateCount < m_missionCount[bonus]) return ReceiveType::None;
  return IsReceived(kMissions + bonus) ? ReceiveType::Get : ReceiveType::Recive;
}

void UIWeeklyMissionPopup::_UpdateMissionListSlot(int index, UIMissionListSlot& slot) {
  // From the place in the list to the mission's own number, by which all the arrays are indexed.
  const std::size_t mission = m_shownMissions[static_cast<std::size_t>(index)];
  slot.UpdateSlot(static_cast<int>(mission), *m_weekQuestRewards[mission], m_weekQuestType[mission],
                  m_weekQuestCntRemain[mission], m_weekQuestCntMax[mission]);
}

void UIWeeklyMissionPopup::SetActiveSprite(const Ref<AtlasSprite>& sprite, bool active, const std::string& name) {
  if (!sprite) return;
  sprite->object().SwitchOn(active);
  // An empty name leaves the picture as it is, so a caller can just switch it on or off.
  if (!name.empty()) sprite->sprite = name;
}

void UIWeeklyMissionPopup::SetActiveTexture(const Ref<TextureView>& texture, bool active, const std::string& path) {
  if (!texture) return;
  texture->object().SwitchOn(active);
  if (!path.empty()) texture->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", path);
}

// ---- Receiving

std::vector<int> UIWeeklyMissionPopup::Receivable() const {
  // Bonuses are judged by the count from the last ReadWeek. With 4 rewards received and a fifth
  // mission done, the list holds that mission but not yet the bonus for 5, which opens after the
  // reply has renewed the popup.
  std::vector<int> rewards;
  if (!m_weekQuestInfo) return rewards;
  for (std::size_t i = 0; i < kMissions; ++i)
    if (m_weekQuestCntRemain[i] == 0 && !IsReceived(i)) rewards.push_back(static_cast<int>(i));
  for (std::size_t i = 0; i < kBonuses; ++i)
    if (BonusState(i) == ReceiveType::Recive) rewards.push_back(static_cast<int>(kMissions + i));
  return rewards;
}

void UIWeeklyMissionPopup::OnClick_ComplateReward(int num) {
  // For num 2 this is bonus 1, sent as reward 8. A num of 0 turns into a huge value in the cast
  // and fails the check below, as does one above 3.
  const auto bonus = static_cast<std::size_t>(num - 1);
  if (bonus < kBonuses && BonusState(bonus) == ReceiveType::Recive)
    ReciveWeekQuestReward(static_cast<int>(kMissions + bonus));
}

void UIWeeklyMissionPopup::OnClick_ComplateAllreciveBtn() {
  if (const std::vector<int> rewards = Receivable(); !rewards.empty()) Receive(rewards);
}

void UIWeeklyMissionPopup::Receive(const std::vector<int>& rewards) {
  if (bClose()) return;
  GameInfo::Instance().Send_ReqRewardWeekMission(rewards, Bound(this, &UIWeeklyMissionPopup::OnNetRewardWeekMission));
}

void UIWeeklyMissionPopup::OnNetRewardWeekMission(int result, const PktMsgType*) {
  constexpr int kReward = 1272, kYours = 1273;
  if (result != 0) return;
  const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  // One reward gets its own kind of message, and any other number the list. The messages take
  // their rewards from the game's state, not from what was asked for.
  if (rewards.size() == 1)
    MessageRewardSpecialPopup::RewardSpecialMessage(Text(kReward), Text(kYours), rewards.front());
  else
    MessageRewardListPopup::RewardListMessage(Text(kReward), Text(kYours), rewards);
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::WMISSION);
  Renewal(true);
}

// ---- One bonus

void MissionCountReward::ShowPrize(const RewardRow& reward) {
  m_prize = RewardOf(reward);
  m_reward->UpdateSlot(&m_prize, true, false);
}

void MissionCountReward::OnClick_Prize() {
  // GOODS only get a short message with their name; other prizes are handled as a tap on the
  // reward slot. It relies on ShowPrize having set m_prize.
  if (m_prize.GetRewardType() == eREWARDTYPE::GOODS)
    MessageToastPopup::Show(GameSupport::GetProductName(m_prize));
  else
    m_reward->OnClick_Slot();
}

// ---- One mission

void UIMissionListSlot::UpdateSlot(int index, const RewardRow& rewardRow, int type, int remain, int max) {
  constexpr int kFirstTitle = 10200;
  m_slotIndex = index;
  const RewardData reward = RewardOf(rewardRow);
  // The titles follow each other by mission type, so type 3 takes text 10203.
  FLocalizeString::SetLabel(kTitleLabel, kFirstTitle + type, {max});
  FLocalizeString::SetLabel(kDescLabel, GameSupport::GetProductName(reward));
  // The remaining count is turned into progress: a max of 5 with 2 remaining gives 3 and 5.
  FLocalizeString::SetLabel(kCountLabel, Phrase::kOfSoMany, {max - remain, max});
  kRewardListSlot->UpdateSlot(&reward, true, false);

  // Index must be the mission's number for the flag to be the right one. An unfinished mission
  // shows only its count, a done one the button as well, and a received one the mark instead of
  // both.
  const bool done = remain == 0, received = done && IsReceived(static_cast<std::size_t>(index));
  kReciveBtn.Show(done && !received);
  kComplateSpr.Show(received);
  kCountLabel.Show(!received);
}

void UIMissionListSlot::OnClick_ReciveBtn() {
  // The slot reaches the popup by its screen name, and the tap does nothing if that screen isn't
  // shown.
  if (auto* popup = ShownScreen<UIWeeklyMissionPopup>("WeeklyMissionPopup")) popup->ReciveWeekQuestReward(m_slotIndex);
}
