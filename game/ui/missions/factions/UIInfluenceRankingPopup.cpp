/*
 * Shows the best players of the contest and, in a second popup, what each bracket of the ranking
 * brings. Both popups fill their lists by index through a pair of count and fill methods. The
 * player list reads GameInfo's ranking data directly, while the brackets come from the tables and
 * only the player's own bracket is looked up in that data. Whoever opens these popups has to fetch
 * the ranking first, as neither requests it. The reward for the rank is claimed through one bit in
 * the flag word that the gauge rewards also use.
 */
#include <algorithm>
#include <array>

#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/InfluenceData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/missions/factions/Factions.h"

static constexpr int kRank = 1053;

// One of the contest's best players.
class UIInfluenceRankingListSlot : public FSlot {
  CLASS(UIInfluenceRankingListSlot, FSlot)
 public:
  Part<SceneObject> k1stObj;
  Part<TextLabel> kLeftTopLabel, kLeftBottomLabel;
  Part<AtlasSprite> kLeftBGSpr;
  Part<TextLabel> kRightTopLabel, kRightBottomLabel;
  Part<TextureView> kBadgeTex;
  Part<SceneObject> kMeObj;
  Part<AtlasSprite> kOutlineSpr;
  // The first colour is for rank 1, the second for every other rank; both can be set in the
  // layout, as they are described along with the parts.
  Colour _1stLeftBGColor{0.7843f, 0.5529f, 0, 1}, _commonLeftBGColor{0.298f, 0, 0, 1};

  void UpdateData(const InfluenceRankData::Piece* player);
  void SetState(bool shown);
};
DESCRIBE(UIInfluenceRankingListSlot, k1stObj, kLeftTopLabel, kLeftBottomLabel, kLeftBGSpr, kRightTopLabel,
         kRightBottomLabel, kBadgeTex, kMeObj, kOutlineSpr, _1stLeftBGColor, _commonLeftBGColor)
REGISTER_CLASS(UIInfluenceRankingListSlot)

class UIInfluenceRankingPopup : public FComponent {
  CLASS(UIInfluenceRankingPopup, FComponent)
 public:
  Part<FList> kRankingList;

  void OnCreated() override;
  void Renewal(bool bChildren) override;
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  // Returns the shared list itself, so a new reply from the server is seen at the next UpdateList
  // without copying.
  static std::vector<InfluenceRankData::Piece>& RankList() { return GameInfo::Instance().InfluenceRankData().Infos; }
  int PlayerCount() { return static_cast<int>(RankList().size()); }
  void FillPlayer(int index, UIInfluenceRankingListSlot& slot) {
    // The slot uses this pointer only during the call, so a later change of the list does not
    // leave it dangling.
    slot.UpdateData(&RankList()[static_cast<std::size_t>(index)]);
  }
};
DESCRIBE(UIInfluenceRankingPopup, kRankingList)
OPERATIONS(UIInfluenceRankingPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIInfluenceRankingPopup)

void UIInfluenceRankingPopup::OnCreated() {
  Base::OnCreated();
  kRankingList->Shows(this, &UIInfluenceRankingPopup::PlayerCount, &UIInfluenceRankingPopup::FillPlayer);
  kRankingList->InitBottomFixing();
}

void UIInfluenceRankingPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  kRankingList->UpdateList(true);
}

void UIInfluenceRankingListSlot::SetState(bool shown) {
  for (const auto& label : {kLeftTopLabel, kLeftBottomLabel, kRightTopLabel, kRightBottomLabel}) label.Show(shown);
  kBadgeTex.Show(shown);
  kLeftBGSpr.Show(shown);
  kOutlineSpr.Show(shown);
  // The marks for first place and for the player start hidden even for a shown slot; UpdateData
  // decides on them afterwards. A reused slot thus carries nothing over.
  k1stObj.Show(false);
  kMeObj.Show(false);
}

void UIInfluenceRankingListSlot::UpdateData(const InfluenceRankData::Piece* player) {
  SetState(player);
  if (!player) return;
  // A player with 0 points gets an empty label rather than a 0.
  FLocalizeString::SetLabel(kLeftTopLabel, player->InfluencePoint == 0 ? "" : "{0:N0}",
                            {static_cast<std::int64_t>(player->InfluencePoint)});
  FLocalizeString::SetLabel(kLeftBottomLabel, kRank, {static_cast<int>(player->Rank)});
  FLocalizeString::SetLabel(kRightTopLabel, "{0}", {static_cast<int>(player->Level)});
  FLocalizeString::SetLabel(kRightBottomLabel, player->Name);
  kBadgeTex->texture = GameSupport::GetUserMarkIconTexture(static_cast<int>(player->MarkID));
  // The ranking's id is cast to the signed type of the account's id, so that the two compare
  // alike.
  kMeObj.Show(static_cast<std::int64_t>(player->UUID) == GameInfo::Instance().UserData().UUID);
  k1stObj.Show(player->Rank == 1);
  // Background and outline always take the same colour.
  kLeftBGSpr->colour = kOutlineSpr->colour = player->Rank == 1 ? _1stLeftBGColor : _commonLeftBGColor;
}

// ---- Rewards

// A bracket of the ranking, and what it brings.
class UIInfluenceRewardListSlot : public FSlot {
  CLASS(UIInfluenceRewardListSlot, FSlot)
 public:
  Part<TextLabel> kLeftLabel;
  std::array<Part<UIItemListSlot>, 3> kItemListSlots;
  Part<SceneObject> kMeObj, kReceiveObjObj;
  Part<AtlasSprite> kReceiveBGSpr;

  using Bracket = GameTable::InfluenceRank::Param;
  // start is the last rank of the bracket before, or 0 for the first, so this bracket begins at
  // start + 1. period tells whether rewards can be received now.
  void UpdateData(const Bracket* bracket, int start, bool period);
  void SetState(bool shown);
  void OnClick_Receive();

 private:
  std::string Ranks(int start) const;
  void ShowRewards();

  const Bracket* Param = nullptr;
  // Filled by UpdateData and read again by OnClick_Receive, so the rewards announced are those of
  // the bracket shown.
  std::vector<const GameTable::Random::Param*> RandomTable;
};
DESCRIBE(UIInfluenceRewardListSlot, kLeftLabel, kItemListSlots, kMeObj, kReceiveObjObj, kReceiveBGSpr)
OPERATIONS(UIInfluenceRewardListSlot, OnClick_Receive)
REGISTER_CLASS(UIInfluenceRewardListSlot)

class UIInfluenceRewardPopup : public FComponent {
  CLASS(UIInfluenceRewardPopup, FComponent)
 public:
  Part<FList> kRewardList;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  int BracketCount() { return static_cast<int>(RankList.size()); }
  void FillBracket(int index, UIInfluenceRewardListSlot& slot);

  std::vector<const GameTable::InfluenceRank::Param*> RankList;
  bool IsReceivePeriod = false;
};
DESCRIBE(UIInfluenceRewardPopup, kRewardList)
OPERATIONS(UIInfluenceRewardPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIInfluenceRewardPopup)

void UIInfluenceRewardPopup::OnCreated() {
  Base::OnCreated();
  kRewardList->Shows(this, &UIInfluenceRewardPopup::BracketCount, &UIInfluenceRewardPopup::FillBracket);
  kRewardList->InitBottomFixing();
}

void UIInfluenceRewardPopup::InitComponent() {
  RankList = Tables::Game().FindAllInfluenceRank([](const GameTable::InfluenceRank::Param&) { return true; });
  // FillBracket takes the start of a bracket from the row before it, so the rows have to be in
  // ranking order.
  std::ranges::sort(RankList, {}, &GameTable::InfluenceRank::Param::RewardOrder);
  const auto* contest = Factions::OwnContest();
  // Rewards can be received only between the two dates: after the contest has ended and before its
  // reward time is over. Without a contest this is false.
  IsReceivePeriod = contest && Factions::IsOver(contest->EndTime) && !Factions::IsOver(contest->RewordTime);
}

void UIInfluenceRewardPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Comes before UpdateList, which reads the rows and the period through FillBracket.
  InitComponent();
  kRewardList->UpdateList(true);
}

void UIInfluenceRewardPopup::FillBracket(int index, UIInfluenceRewardListSlot& slot) {
  const auto place = static_cast<std::size_t>(index);
  // The first bracket has none before it and starts from 0. If the brackets end at 1, 3 and 10,
  // the third one gets a start of 3 and covers ranks 4 to 10.
  slot.UpdateData(RankList[place], index == 0 ? 0 : RankList[place - 1]->RewardValue, IsReceivePeriod);
}

void UIInfluenceRewardListSlot::SetState(bool shown) {
  kLeftLabel.Show(shown);
  // Item slots stay hidden until ShowRewards knows how many are needed, so fewer rewards than
  // before leave no old ones behind.
  for (const auto& item : kItemListSlots) item.Show(false);
  kMeObj.Show(false);
  kReceiveObjObj.Show(false);
}

static bool IsRankRewardReceived() {
  // The rank reward has one bit for all brackets, as a player can stand in only one of them.
  return GameSupport::IsComplateMissionRecive(GameInfo::Instance().InfluenceMissionData().TgtRwdFlag,
                                              Factions::kOfRank);
}

void UIInfluenceRewardListSlot::UpdateData(const Bracket* bracket, int start, bool period) {
  Param = bracket;
  SetState(bracket);
  if (!bracket) return;
  FLocalizeString::SetLabel(kLeftLabel, Ranks(start));
  RandomTable = RowsOfGroup(bracket->RewardGroupID);
  ShowRewards();
  // The ranking data names the player's bracket by its RewardOrder, not by its place in the list.
  const bool own = static_cast<int>(GameInfo::Instance().InfluenceRankData().IdInRankTable) == bracket->RewardOrder;
  kMeObj.Show(own);
  // The button needs the player's own bracket, the right time and at least one reward. It stays
  // visible after receiving, but with the disabled look set below.
  kReceiveObjObj.Show(own && period && !RandomTable.empty());
  kReceiveBGSpr->sprite = IsRankRewardReceived() ? "btn_Base_dis" : "btn_Base_Yellow_50px";
}

std::string UIInfluenceRewardListSlot::Ranks(int start) const {
  enum { kRanks = 1, kShare };
  const int end = Param->RewardValue;
  // A bracket by share shows only its upper end, such as 10%, and does not use start.
  if (Param->RewardType == kShare) return std::to_string(end) + "%";
  if (Param->RewardType != kRanks) return "";
  // A bracket of a single rank is written once: a start of 0 and an end of 1 give just rank 1. A
  // start of 3 and an end of 10 give rank 4, a tilde and rank 10.
  return start + 1 == end ? Text(kRank, {end}) : Text(kRank, {start + 1}) + "~" + Text(kRank, {end});
}

// One lies in the middle, two beside it.
void UIInfluenceRewardListSlot::ShowRewards() {
  constexpr float kFirst = 20, kStep = 80, kHeight = 4;
  const std::size_t count = RandomTable.size();
  // More rewards than slots show none. The check also keeps the unsigned subtraction below from
  // wrapping round.
  if (count > kItemListSlots.size()) return;
  // Each unused slot moves the row half a step to the right, which keeps it centred. One reward
  // lies at 100, two at 60 and 140, three at 20, 100 and 180.
  const float from = kFirst + kStep * static_cast<float>(kItemListSlots.size() - count) / 2;
  for (std::size_t i = 0; i < count; ++i) {
    kItemListSlots[i].Show(true);
    kItemListSlots[i]->object().SetLocalPosition({from + kStep * static_cast<float>(i), kHeight, 0});
    kItemListSlots[i]->ParentGO = &object();
    kItemListSlots[i]->UpdateSlot(UIItemListSlot::ePosType::ArenaReward, static_cast<int>(i), *RandomTable[i], false);
  }
}

void UIInfluenceRewardListSlot::OnClick_Receive() {
  // The flag is read again here, because the button can still be pressed after the reward has been
  // received.
  if (!Param || IsRankRewardReceived()) return;
  std::vector<RewardData> rewards;
  for (const GameTable::Random::Param* row : RandomTable) rewards.push_back(RewardOf(*row));
  // One bit claims the whole bracket, however many items it holds. The list is copied into the
  // callback, as the slot may be filled anew before the reply.
  GameInfo::Instance().Send_ReqInfluenceTgtRwd({Factions::kOfRank}, Factions::kRank,
                                               Bound(this, [rewards](int result, const PktMsgType*) {
                                                 if (result == 0) Factions::ShowReceived(rewards);
                                               }));
}
