/*
 * Shows the state of the contest and lets the player claim its rewards. Renewal reads tables and
 * counts through InitComponent, then redraws two gauges with reward markers, the bars of the
 * factions and the mission list. A click on a marker runs through a callback into Receive, and the
 * two receive-all buttons reach the same method through ReceiveAll, while a mission slot sends its
 * own request. Gauge rewards are tracked by bits in TgtRwdFlag and missions by bits in RwdFlag,
 * both read from GameInfo. The sorted order of the goals fixes their bits, so drawing and claiming
 * share GoalsOf.
 */
#include <algorithm>

#include "game/data/ExtensionPrimitiveDataType.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/InfluenceData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"
#include "game/ui/missions/factions/Factions.h"

using Reward = GameTable::Random::Param;
using Mission = GameTable::InfluenceMission::Param;

// A reward on a gauge, at the points that it asks for.
class UIGaugeRewardUnit : public FUnit {
  CLASS(UIGaugeRewardUnit, FUnit)
 public:
  Part<AtlasSprite> IconSpr;
  Part<TextureView> IconTex;
  Part<AtlasSprite> CheckSpr;  // received
  Part<TextLabel> IconTextLabel, RewardTextLabel;
  Part<AtlasSprite> BGSpr, EffectSpr;  // reached, and not received

  using OnRewardByteCallBack = std::function<void(const Reward& row, int bit)>;
  // flags is the whole set of received bits, and bit picks this reward's own out of it. The call
  // also drops the callback, so SetCallBack has to come after it.
  void SetData(const Reward& row, std::uint32_t flags, int bit, bool reached);
  void SetCallBack(OnRewardByteCallBack callback) { _callback = std::move(callback); }
  void OnClick();

 private:
  void SetIcon();

  // Points at the caller's row and is not a copy. It is null until SetData has run, which OnClick
  // checks.
  const Reward* RewardTable = nullptr;
  // IsEnableBG tells whether the points suffice, even for a reward already received; the glow also
  // needs IsCheck to be false.
  bool IsCheck = false, IsEnableBG = false;
  int ChoiceBit = 0;
  OnRewardByteCallBack _callback;
};
DESCRIBE(UIGaugeRewardUnit, IconSpr, IconTex, CheckSpr, IconTextLabel, RewardTextLabel, BGSpr, EffectSpr)
OPERATIONS(UIGaugeRewardUnit, OnClick)
REGISTER_CLASS(UIGaugeRewardUnit)

// A gauge with its rewards.
class UIRewardGaugeUnit : public UIGaugeUnit {
  CLASS(UIRewardGaugeUnit, UIGaugeUnit)
 public:
  Part<UIGaugeRewardUnit> MarkerTemplate;
  Part<AtlasSprite> AllReceiveEffSpr, AllReceiveDisSpr;

  // bit is the reward's place in TgtRwdFlag, counted up from the first bit of the group in order
  // of points. A goal can be claimed when it is reached and not yet received.
  struct Goal {
    const Reward* row;
    int bit;
    bool reached, received;
  };
  // The rewards of a group by the points that they ask for.
  static std::vector<Goal> GoalsOf(int group, std::uint64_t points, int firstBit);
  // points both fills the bar and decides which goals are reached. Each marker gets claim, but
  // calls it only when its reward can be received.
  void SetGoals(int group, std::uint64_t points, int firstBit, const UIGaugeRewardUnit::OnRewardByteCallBack& claim);
  void RemoveMarkers();

 private:
  // The copies of MarkerTemplate now hanging on the bar, kept so that the next SetGoals or the
  // closing of the popup can remove them.
  std::vector<Ref<UIGaugeRewardUnit>> _markers;
};
DESCRIBE(UIRewardGaugeUnit, MarkerTemplate, AllReceiveEffSpr, AllReceiveDisSpr)
REGISTER_CLASS(UIRewardGaugeUnit)

// How much of all points a faction has.
class UIInfluenceGuageUnit : public FUnit {
  CLASS(UIInfluenceGuageUnit, FUnit)
 public:
  Part<SceneObject> MeObj;  // the player's own
  Part<TextLabel> TitleLabel;
  Part<UIGaugeUnit> Gauge;

  void SetData(const std::string& title, double share, bool own);
};
DESCRIBE(UIInfluenceGuageUnit, MeObj, TitleLabel, Gauge)
REGISTER_CLASS(UIInfluenceGuageUnit)

// A mission of the contest.
class UIInfluenceMissionListSlot : public FSlot {
  CLASS(UIInfluenceMissionListSlot, FSlot)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<TextLabel> kTitleLabel, kDescLabel, kCountLabel;
  Part<PushButton> kReciveBtn;
  Part<AtlasSprite> kComplateSpr;

  void UpdateSlot(const Mission* mission, int missing, int bit);
  void SetComponents(bool shown);
  void OnClick_ReceiveReward();

 private:
  bool IsReceived() const;

  const Mission* param = nullptr;
  int ServerCount = 0, ChoiceBit = 0;  // what is missing, and its bit
  // A member rather than a local because the reward slot is given its address, and because a later
  // click needs the reward again.
  RewardData RewardInfo;
};
DESCRIBE(UIInfluenceMissionListSlot, kRewardListSlot, kTitleLabel, kDescLabel, kCountLabel, kReciveBtn, kComplateSpr)
OPERATIONS(UIInfluenceMissionListSlot, OnClick_ReceiveReward)
REGISTER_CLASS(UIInfluenceMissionListSlot)

// The factions' contest: what all have reached, what the player has brought in, how the factions stand, and missions.
class UIInfluenceMainPopup : public FactionPopup {
  CLASS(UIInfluenceMainPopup, FactionPopup)
 public:
  Part<TextLabel> TitleLabel, DescLabel, EndDateLabel, RewardEndLabel;
  Part<UIRewardGaugeUnit> MissionSetGuage;     // of all factions
  Part<UIRewardGaugeUnit> InfluenceInfoGuage;  // of the player's
  std::vector<Part<UIInfluenceGuageUnit>> InfluenceGuages;
  Part<SceneObject> NoneInfluenceTotalInfoObj, NoneInfluenceObj;
  Part<PushButton> RankingBtn, RewardBtn;
  Part<FList> MissionList;
  Part<SceneObject> InfluenceMissionFinishSpr;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

  void OnClick_RankingUI();
  void OnClick_RewardUI();
  void OnClick_InfluenceMissionSetAllReceive();
  void OnClick_InfluenceMissionInfoAllReceive();
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  void SetMissionSetGuage();
  void SetInfluenceInfoGuage();
  void SetInfluenceGuage();
  // firstBit has to be the one the gauge was drawn with, or the bits sent would belong to other
  // rewards.
  void ReceiveAll(int group, std::uint64_t points, int firstBit, Factions::RewardKind kind);
  void Receive(const std::vector<std::uint8_t>& bits, std::vector<RewardData> rewards, Factions::RewardKind kind);
  int MissionCount() { return static_cast<int>(InfluenceMissionNoOrder.size()); }
  void FillMission(int index, UIInfluenceMissionListSlot& slot);

  // The player's points on the faction gauge, read afresh in InitComponent. The gauge and its
  // receive-all button both use this stored number, so they agree on what is reached.
  std::uint64_t InfluenceInfoItemCount = 0;
  const GameTable::InfluenceMissionSet::Param* InfMissionSetTable = nullptr;
  const GameTable::InfluenceInfo::Param* InfluenceInfoTable = nullptr;  // the player's faction
  std::vector<const Mission*> InfluenceMissionNoOrder;                  // as they are shown
};
DESCRIBE(UIInfluenceMainPopup, TitleLabel, DescLabel, EndDateLabel, RewardEndLabel, MissionSetGuage, InfluenceInfoGuage,
         InfluenceGuages, NoneInfluenceTotalInfoObj, NoneInfluenceObj, RankingBtn, RewardBtn, MissionList,
         InfluenceMissionFinishSpr)
OPERATIONS(UIInfluenceMainPopup, OnClick_RankingUI, OnClick_RewardUI, OnClick_InfluenceMissionSetAllReceive,
           OnClick_InfluenceMissionInfoAllReceive, OnClick_CloseBtn)
REGISTER_CLASS(UIInfluenceMainPopup)

// ---- What the account says

void UIInfluenceMainPopup::OnCreated() {
  Base::OnCreated();
  // The list takes its length and its rows from these two methods, which read
  // InfluenceMissionNoOrder, so that vector has to be filled before UpdateList.
  MissionList->Shows(this, &UIInfluenceMainPopup::MissionCount, &UIInfluenceMainPopup::FillMission);
  MissionList->InitBottomFixing();
}

static int Missing(const Mission& mission) {
  // Val is indexed by mission number and holds how much is still to do, so 0 means done. A number
  // beyond its end also gives 0 instead of reading outside the vector.
  const auto& counts = GameInfo::Instance().InfluenceMissionData().Val;
  const auto place = static_cast<std::size_t>(mission.No);
  return place < counts.size() ? counts[place] : 0;
}

static bool IsMissionReceived(int mission) {
  // Missions have their own flag word, RwdFlag; the gauge rewards use TgtRwdFlag, so equal bit
  // numbers in the two do not clash.
  return GameSupport::IsComplateMissionRecive(GameInfo::Instance().InfluenceMissionData().RwdFlag, mission);
}

void UIInfluenceMainPopup::InitComponent() {
  constexpr int kPointItem = 37001;
  GameInfo& info = GameInfo::Instance();
  const int contest = static_cast<int>(info.InfluenceMissionData().GroupID);
  const int faction = static_cast<int>(info.InfluenceMissionData().InfluID);
  // What the player has brought in is simply how many of this item the account holds.
  InfluenceInfoItemCount = static_cast<std::uint64_t>(info.GetItemIDCount(kPointItem));
  InfMissionSetTable = Factions::OwnContest();
  // The faction is looked up by contest and number together. If no row fits, the pointer stays
  // null, and both the player's gauge and its receive-all button do nothing.
  InfluenceInfoTable = Tables::Game().FindInfluenceInfo(
      [=](const GameTable::InfluenceInfo::Param& row) { return row.GroupID == contest && row.No == faction; });

  // First what can be received, then what is still to do, then what is done.
  InfluenceMissionNoOrder =
      Tables::Game().FindAllInfluenceMission([=](const Mission& row) { return row.GroupID == contest; });
  // Received is tested before missing, since a received mission has nothing missing either and
  // would otherwise land in group 0. With mission 1 received, mission 2 lacking 3 and mission 3
  // done but not received, the keys are (2,1), (1,2) and (0,3), so the list shows 3, 2, 1.
  std::ranges::sort(InfluenceMissionNoOrder, {}, [](const Mission* mission) {
    const int group = IsMissionReceived(mission->No) ? 2 : Missing(*mission) != 0 ? 1 : 0;
    return std::pair(group, mission->No);
  });
  // These are starting states: SetInfluenceGuage and the end of Renewal set some of them again
  // once the standings and the dates are known.
  NoneInfluenceObj.Show(false);
  NoneInfluenceTotalInfoObj.Show(false);
  InfluenceMissionFinishSpr.Show(false);
  MissionList.Show(true);
  // Comes after the sort, because the rows are filled by index into the new order.
  MissionList->UpdateList(true);
}

void UIInfluenceMainPopup::Renewal(bool bChildren) {
  constexpr int kRewardsUntil = 1642;
  Base::Renewal(bChildren);
  // Has to run before the three gauge methods, which rely on the table rows and the item count it
  // stores.
  InitComponent();
  SetMissionSetGuage();
  SetInfluenceInfoGuage();
  SetInfluenceGuage();
  // Without a contest row there are no names or dates to show. The gauge methods above check for
  // the missing row themselves.
  if (!InfMissionSetTable) return;
  const auto date = [](const std::string& time) {
    return GameSupport::GetEndTime(GameSupport::GetTimeWithString(time, true));
  };
  FLocalizeString::SetLabel(TitleLabel, InfMissionSetTable->Name);
  FLocalizeString::SetLabel(DescLabel, InfMissionSetTable->Desc);
  FLocalizeString::SetLabel(EndDateLabel, Phrase::kUntil, {date(InfMissionSetTable->EndTime)});
  FLocalizeString::SetLabel(RewardEndLabel, kRewardsUntil, {date(InfMissionSetTable->RewordTime)});
  // Once the end time has passed, the finish sign takes the place of the mission list that
  // InitComponent has just shown.
  const bool over = Factions::IsOver(InfMissionSetTable->EndTime);
  InfluenceMissionFinishSpr.Show(over);
  MissionList.Show(!over);
}

void UIInfluenceMainPopup::OnClickClose() {
  Base::OnClickClose();
  // The markers are copies made at run time, so the popup takes them off both gauges when it
  // closes; the next Renewal builds new ones.
  MissionSetGuage->RemoveMarkers();
  InfluenceInfoGuage->RemoveMarkers();
}

// ---- The gauges

void UIInfluenceMainPopup::SetMissionSetGuage() {
  if (!InfMissionSetTable) return;
  // Measured against the points of all factions together, not those of the player's own.
  MissionSetGuage->SetGoals(InfMissionSetTable->RewordGroupID, GameInfo::Instance().InfluenceData().TotalPoint,
                            Factions::kFirstOfAll, Bound(this, [this](const Reward& row, int bit) {
                              // A single marker claims a list of one bit, so it takes the same way
                              // as receive-all.
                              Receive({static_cast<std::uint8_t>(bit)}, {RewardOf(row)}, Factions::kAll);
                            }));
}

void UIInfluenceMainPopup::SetInfluenceInfoGuage() {
  if (!InfluenceInfoTable) return;
  // The same gauge logic with the player's own points and another range of bits, since both gauges
  // keep their received marks in one flag word.
  InfluenceInfoGuage->SetGoals(InfluenceInfoTable->RewordGroupID, InfluenceInfoItemCount, Factions::kFirstOfFaction,
                               Bound(this, [this](const Reward& row, int bit) {
                                 Receive({static_cast<std::uint8_t>(bit)}, {RewardOf(row)}, Factions::kFaction);
                               }));
}

std::vector<UIRewardGaugeUnit::Goal> UIRewardGaugeUnit::GoalsOf(int group, std::uint64_t points, int firstBit) {
  // One snapshot of the flags serves the whole loop.
  const std::uint32_t taken = GameInfo::Instance().InfluenceMissionData().TgtRwdFlag;
  std::vector<const Reward*> rows = RowsOfGroup(group);
  // The position after this sort decides the bit, so changing the order would attach received
  // marks to the wrong rewards. The sort is stable, so rewards asking for equal points keep their
  // table order and thus their bits.
  std::ranges::stable_sort(rows, {}, &Reward::Value);
  std::vector<Goal> goals;
  for (const Reward* row : rows) {
    // The first row takes firstBit itself and the next ones follow without gaps. With goals at
    // 100, 500 and 1000 and 600 points, the first two are reached, with firstBit and firstBit + 1.
    goals.push_back({row, firstBit, points >= static_cast<std::uint64_t>(row->Value),
                     GameSupport::IsComplateMissionRecive(taken, firstBit)});
    ++firstBit;
  }
  return goals;
}

void UIRewardGaugeUnit::SetGoals(int group, std::uint64_t points, int firstBit,
                                 const UIGaugeRewardUnit::OnRewardByteCallBack& claim) {
  const std::vector<Goal> goals = GoalsOf(group, points, firstBit);
  // Empties the bar first, so a group without rewards leaves it at zero.
  InitGaugeUnit(0);
  if (goals.empty()) return;
  // The goals are sorted, so the last one asks for the most and stands for the full bar. At least
  // 1 is used, which avoids dividing by zero.
  const double top = std::max(goals.back().row->Value, 1);
  // Points beyond the last goal still give a full bar. With a top of 1000, 250 points give 0.25
  // and the text 250(25%), while 1500 points give 1500(100%).
  const double share = std::min(static_cast<double>(points) / top, 1.0);
  InitGaugeUnit(static_cast<float>(share), 1);
  FLocalizeString::SetLabel(kTextLabel, "{0:N0}({1}%)",
                            {static_cast<std::int64_t>(points), static_cast<int>(share * 100)});

  // The markers of an earlier call go first, or each renewal would hang another set on the bar.
  RemoveMarkers();
  const std::uint32_t taken = GameInfo::Instance().InfluenceMissionData().TgtRwdFlag;
  const auto width = static_cast<float>(kGaugeSpr->width);
  for (const Goal& goal : goals) {
    UIGaugeRewardUnit* marker = Copy(*MarkerTemplate);
    marker->object().name = std::to_string(_markers.size());
    marker->object().HangUnder(&kGaugeSpr->object(), false);
    // A goal stands at its share of the top, the same scale as the filling, so the bar touches a
    // marker just when its goal is reached.
    const auto place = static_cast<float>(std::clamp(goal.row->Value / top, 0.0, 1.0));
    // Positions count from the middle of the bar. At a width of 400, a goal at 0.25 lies at -100
    // and the last goal at 200, the right end.
    marker->object().SetLocal({{width * (place - 0.5f), 0, 0}, {}, {1, 1, 1}});
    marker->object().SwitchOn(true);
    marker->SetData(*goal.row, taken, goal.bit, goal.reached);
    // Only after SetData, which clears the callback.
    marker->SetCallBack(claim);
    _markers.emplace_back(marker);
  }
  // One goal that is reached and not received is enough to light the receive-all effect; otherwise
  // the disabled look is shown.
  const bool waiting = std::ranges::any_of(goals, [](const Goal& goal) { return goal.reached && !goal.received; });
  AllReceiveEffSpr.Show(waiting);
  AllReceiveDisSpr.Show(!waiting);
}

void UIRewardGaugeUnit::RemoveMarkers() {
  for (const auto& marker : _markers) {
    // A marker may already be gone by now, so its reference is checked before use.
    if (!marker) continue;
    marker->object().SwitchOn(false);
    Remove(&marker->object());
  }
  _markers.clear();
}

// ---- The factions

void UIInfluenceMainPopup::SetInfluenceGuage() {
  GameInfo& info = GameInfo::Instance();
  InfluenceData& standings = info.InfluenceData();
  // All bars start hidden, so those beyond the number of factions, or without a table row, stay
  // hidden.
  for (const auto& gauge : InfluenceGuages) gauge.Show(false);
  NoneInfluenceTotalInfoObj.Show(standings.Infos.empty());
  // This sorts the shared standings in GameInfo in place, not a copy. The leader comes first, and
  // factions with equal points keep their order.
  std::ranges::stable_sort(standings.Infos, std::greater(), &InfluenceData::Piece::Point);
  // Stops at the shorter of the two, since the number of bars is set by the layout and the number
  // of factions by the data.
  for (std::size_t i = 0; i < std::min(standings.Infos.size(), InfluenceGuages.size()); ++i) {
    const InfluenceData::Piece& faction = standings.Infos[i];
    const auto* row = Tables::Game().FindInfluenceInfo([&](const GameTable::InfluenceInfo::Param& any) {
      return InfMissionSetTable && any.GroupID == InfMissionSetTable->ID && any.No == static_cast<int>(faction.InfluID);
    });
    if (!row) continue;
    // Before anyone has points the total is 0; dividing by at least 1 then gives a share of 0.
    // With 300 of 1200 points the share is 0.25.
    const double all = static_cast<double>(std::max<std::uint64_t>(standings.TotalPoint, 1));
    InfluenceGuages[i].Show(true);
    InfluenceGuages[i]->SetData(Text(row->Name), static_cast<double>(faction.Point) / all,
                                faction.InfluID == info.InfluenceMissionData().InfluID);
  }
}

void UIInfluenceGuageUnit::SetData(const std::string& title, double share, bool own) {
  share = std::clamp(share, 0.0, 1.0);
  MeObj.Show(own);
  FLocalizeString::SetLabel(TitleLabel, title);
  Gauge->InitGaugeUnit(static_cast<float>(share), 1);
  // A share of two thirds gives 666 and shows as 66.6%. The tiny addition keeps a product that
  // binary rounding left just under a whole number from losing a tenth.
  const int thousandths = static_cast<int>(share * 1000 + 1e-9);  // cut, not rounded
  Gauge->SetText(FLocalizeString::Filled("{0}%", {static_cast<float>(thousandths) / 10}));
}

// ---- Receiving

void UIInfluenceMainPopup::OnClick_InfluenceMissionSetAllReceive() {
  if (InfMissionSetTable)
    ReceiveAll(InfMissionSetTable->RewordGroupID, GameInfo::Instance().InfluenceData().TotalPoint,
               Factions::kFirstOfAll, Factions::kAll);
}

void UIInfluenceMainPopup::OnClick_InfluenceMissionInfoAllReceive() {
  if (InfluenceInfoTable)
    ReceiveAll(InfluenceInfoTable->RewordGroupID, InfluenceInfoItemCount, Factions::kFirstOfFaction,
               Factions::kFaction);
}

void UIInfluenceMainPopup::ReceiveAll(int group, std::uint64_t points, int firstBit, Factions::RewardKind kind) {
  std::vector<std::uint8_t> bits;
  std::vector<RewardData> rewards;
  // The goals are worked out again at the click, so rewards received since the gauge was drawn are
  // left out.
  for (const UIRewardGaugeUnit::Goal& goal : UIRewardGaugeUnit::GoalsOf(group, points, firstBit)) {
    if (!goal.reached || goal.received) continue;
    // bits and rewards grow together, so that what is shown after the reply matches what was asked
    // for.
    bits.push_back(static_cast<std::uint8_t>(goal.bit));
    rewards.push_back(RewardOf(*goal.row));
  }
  // With nothing to claim, no request is sent.
  if (!bits.empty()) Receive(bits, std::move(rewards), kind);
}

void UIInfluenceMainPopup::Receive(const std::vector<std::uint8_t>& bits, std::vector<RewardData> rewards,
                                   Factions::RewardKind kind) {
  // Drops the claim if the popup is already closing.
  if (bClose()) return;
  // The reply comes later, so the callback holds its own copy of the rewards. They are announced
  // only on result 0, and come from the tables, not from the reply.
  GameInfo::Instance().Send_ReqInfluenceTgtRwd(bits, kind, Bound(this, [rewards](int result, const PktMsgType*) {
                                                 if (result == 0) Factions::ShowReceived(rewards);
                                               }));
}

// ---- The ranking

void UIInfluenceMainPopup::OnClick_RankingUI() {
  constexpr int kNoRanking = 3159;
  // The ranking popup reads its rows from GameInfo, so it is opened only after the reply. With no
  // players in the ranking a short message appears instead.
  GameInfo::Instance().Send_ReqGetInfluenceRankInfo(Bound(this, [](int, const PktMsgType*) {
    if (GameInfo::Instance().InfluenceRankData().Infos.empty()) return Toast(kNoRanking);
    OpenScreen("InfluenceRankingPopup");
  }));
}

void UIInfluenceMainPopup::OnClick_RewardUI() {
  // The reward popup also waits for the ranking, which tells it the player's own bracket, but it
  // opens even if the ranking is empty, as its rows come from the tables.
  GameInfo::Instance().Send_ReqGetInfluenceRankInfo(
      Bound(this, [](int, const PktMsgType*) { OpenScreen("InfluenceRewardPopup"); }));
}

// ---- A reward on a gauge

void UIGaugeRewardUnit::SetData(const Reward& row, std::uint32_t flags, int bit, bool reached) {
  // A callback from earlier data must not fire for the new reward, so it is dropped here and set
  // again by the caller.
  _callback = {};
  RewardTable = &row;
  ChoiceBit = bit;
  IsCheck = GameSupport::IsComplateMissionRecive(flags, bit);
  IsEnableBG = reached;
  FLocalizeString::SetLabel(IconTextLabel, "{0}", {row.ProductValue});
  FLocalizeString::SetLabel(RewardTextLabel, ExtensionPrimitiveDataType::ToKMB(row.Value));
  SetIcon();
  CheckSpr.Show(IsCheck);
  // The background and the effect mark a reward that waits to be received; once it is received
  // only the check remains.
  BGSpr.Show(reached && !IsCheck);
  EffectSpr.Show(reached && !IsCheck);
}

void UIGaugeRewardUnit::SetIcon() {
  // Needs RewardTable to be set. A reward that is neither an item nor goods shows no icon at all.
  const auto type = static_cast<eREWARDTYPE>(RewardTable->ProductType);
  IconTex.Show(type == eREWARDTYPE::ITEM);
  IconSpr.Show(type == eREWARDTYPE::GOODS);
  if (type == eREWARDTYPE::ITEM) IconTex->texture = ItemPicture(RewardTable->ProductIndex);
  if (type == eREWARDTYPE::GOODS)
    IconSpr->sprite = GameSupport::GetGoodsIconName(static_cast<eGOODSTYPE>(RewardTable->ProductIndex), false);
}

void UIGaugeRewardUnit::OnClick() {
  if (!RewardTable) return;
  // A reward that cannot be claimed now, being received or still out of reach, opens its
  // description instead.
  if (IsCheck || !IsEnableBG) return GameSupport::OpenRewardTableDataInfoPopup(RewardOf(*RewardTable));
  if (_callback) _callback(*RewardTable, ChoiceBit);
}

// ---- A mission

void UIInfluenceMainPopup::FillMission(int index, UIInfluenceMissionListSlot& slot) {
  const Mission* mission = InfluenceMissionNoOrder[static_cast<std::size_t>(index)];
  // The mission number does double duty: it finds the missing amount in Val and is also the
  // mission's bit in RwdFlag.
  slot.UpdateSlot(mission, Missing(*mission), mission->No);
}

void UIInfluenceMissionListSlot::SetComponents(bool shown) {
  kRewardListSlot.Show(shown);
  for (const auto& label : {kTitleLabel, kDescLabel, kCountLabel}) label.Show(shown);
  kReciveBtn.Show(shown);
  kComplateSpr.Show(shown);
}

bool UIInfluenceMissionListSlot::IsReceived() const {
  return IsMissionReceived(ChoiceBit);
}

void UIInfluenceMissionListSlot::UpdateSlot(const Mission* mission, int missing, int bit) {
  param = mission;
  ServerCount = missing;
  ChoiceBit = bit;
  // Shows all parts for a mission and hides all of them for null; the end of this method then
  // narrows down which stay visible.
  SetComponents(mission);
  if (!mission) return;
  const auto rewards = RowsOfGroup(mission->RewordGroupID);
  // Only the first row of the reward group is shown, and the same one is announced later. An empty
  // group gives a blank reward.
  RewardInfo = rewards.empty() ? RewardData() : RewardOf(*rewards.front());
  kRewardListSlot->UpdateSlot(&RewardInfo, true, false);
  FLocalizeString::SetLabel(kTitleLabel, mission->Desc, {mission->MissionValue});
  FLocalizeString::SetLabel(kDescLabel, GameSupport::GetProductName(RewardInfo));
  // The progress is what is asked for less what is missing: with 10 asked and 3 missing it reads 7
  // of 10.
  FLocalizeString::SetLabel(kCountLabel, Phrase::kOfSoMany, {mission->MissionValue - missing, mission->MissionValue});
  // Of the counter, the finished mark and the button just one stays: the counter while something
  // is missing, then the button, then the mark once it is received.
  kCountLabel.Show(missing > 0);
  kComplateSpr.Show(missing == 0 && IsReceived());
  kReciveBtn.Show(missing == 0 && !IsReceived());
}

void UIInfluenceMissionListSlot::OnClick_ReceiveReward() {
  // Checked again at the click, because the flags in GameInfo may have changed since the slot was
  // drawn.
  if (!param || ServerCount != 0 || IsReceived()) return;
  // The reward is copied into the callback, since this slot may show another mission by the time
  // the reply arrives.
  GameInfo::Instance().Send_ReqRewardInfluMission({static_cast<std::uint8_t>(ChoiceBit)},
                                                  Bound(this, [reward = RewardInfo](int result, const PktMsgType*) {
                                                    if (result == 0) Factions::ShowReceived({reward});
                                                  }));
}
