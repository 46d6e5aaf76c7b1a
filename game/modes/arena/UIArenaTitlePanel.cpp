/*
 * Stands before the arena's main panel and shows one of three views: the start of a season, the
 * counting of points, or the reward for the last season. Renewal switches all of them off and
 * picks one from the arena's state and the player's reward date. ShowReward also fills
 * _rewardRandomList, which links the view to its button: the tap sends a request, and the answer
 * opens the main panel directly if the list is empty, or hands that step to a reward message if it
 * isn't. InitComponent clears the list, so a new opening doesn't start with old rewards.
 */
#include <algorithm>

#include "game/data/GameConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/modes/arena/ArenaSeasonPanel.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UITopPanel.h"

// Texts

// The arena outside a season's play: it invites to the new one, pays for the last one, or is counting its points.
class UIArenaTitlePanel : public ArenaSeasonPanel {
  CLASS(UIArenaTitlePanel, ArenaSeasonPanel)
 public:
  Part<TextLabel> kSeasonLabel, kSeasonLabelshadow;
  Part<SceneObject> kDateObj;
  Part<TextLabel> kDateLb;

  Part<SceneObject> kStartObj;
  Part<PushButton> kArenaTitleBtn;
  Part<TextLabel> kStartBtnLb;

  Part<SceneObject> kCountingObj;
  Part<PushButton> kArenaGradeViewBtn;
  Part<TextLabel> kArenaGradeLb;
  Part<AtlasSprite> kArenaGradeIcoSpr;
  Part<PushButton> kRankingViewBtn;
  Part<TextLabel> kArenaRankingLb;

  Part<SceneObject> kRewardObj;
  Part<TextLabel> kRewardArenaGradeLb;
  Part<AtlasSprite> kRewardArenaGradeIcoSpr;
  Part<TextLabel> kRewardArenaRankingLb;
  std::vector<Part<UIItemListSlot>> kRewardItemListSlot;

  Part<UIGoodsUnit> kArenaGoldUnit;

  void OnClick_ArenaTitleBtn();
  // Joining a season and taking the reward are the same request; only the reward list tells them
  // apart when the answer comes.
  void OnClick_ArenaRewardBtn() { OnClick_ArenaTitleBtn(); }
  void OnClick_ArenaGradeWithRewardListBtn() { OpenScreen("ArenaRewardListPopup"); }
  void OnClick_ArenaRuleBtn() { OpenRules(); }
  void OnClick_ArenaStoreBtn();
  void OnClick_ArenaGradeViewBtn() {}
  void OnClick_RankingViewBtn() {}
  void OnClick_RewardArenaViewBtn() {}
  void OnClick_RewardArenaRankingViewBtn() {}

  void Plan(ScreenPlan& plan) const override;
  void InitComponent() override { _rewardRandomList.clear(); }
  void Renewal(bool bChildren) override;

 private:
  void ShowSeason(int heading, bool plays);
  void ShowDate(int text, DateTime moment);
  void ShowStart();
  void ShowCounting();
  void ShowReward();
  void OnNet_AckArenaSeasonPlay(int result, const PktMsgType* reply);
  // Reached in two ways: directly from the answer when there is nothing to pay, or as the callback
  // of the reward message.
  void OnRewardCheck() { OpenPanel(LobbyUIManager::ePANELTYPE::ARENA_MAIN); }

  std::vector<const GameTable::Random::Param*> _rewardRandomList;  // of the last season
};
DESCRIBE(UIArenaTitlePanel, kSeasonLabel, kSeasonLabelshadow, kDateObj, kDateLb, kStartObj, kArenaTitleBtn, kStartBtnLb,
         kCountingObj, kArenaGradeViewBtn, kArenaGradeLb, kArenaGradeIcoSpr, kRankingViewBtn, kArenaRankingLb,
         kRewardObj, kRewardArenaGradeLb, kRewardArenaGradeIcoSpr, kRewardArenaRankingLb, kRewardItemListSlot,
         kArenaGoldUnit)
OPERATIONS(UIArenaTitlePanel, OnClick_ArenaTitleBtn, OnClick_ArenaRewardBtn, OnClick_ArenaGradeWithRewardListBtn,
           OnClick_ArenaRuleBtn, OnClick_ArenaStoreBtn, OnClick_ArenaGradeViewBtn, OnClick_RankingViewBtn,
           OnClick_RewardArenaViewBtn, OnClick_RewardArenaRankingViewBtn)
REGISTER_CLASS(UIArenaTitlePanel)

void UIArenaTitlePanel::Plan(ScreenPlan& plan) const {
  // These four handlers are registered as operations but have empty bodies, so the plan is told
  // that they are no buttons. One that is given work has to leave this list.
  for (const char* mute : {"OnClick_ArenaGradeViewBtn", "OnClick_RankingViewBtn", "OnClick_RewardArenaViewBtn",
                           "OnClick_RewardArenaRankingViewBtn"})
    plan.NoButton(mute);
}

// ---- What is shown

void UIArenaTitlePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The functions below only switch on their own view, so without this the former one would stay
  // visible beside it. The date is in the list because ShowReward shows none.
  for (const auto& view : {kStartObj, kCountingObj, kRewardObj, kDateObj}) view->SwitchOn(false);
  kArenaGoldUnit->ShowOwned(eGOODSTYPE::BATTLECOIN);

  GameInfo& info = GameInfo::Instance();
  const DateTime played = info.UserBattleData().Now_RewardDate;
  // Counting goes before everything else, whatever the reward date says. After that, a date that
  // is set but differs from the current season's end belongs to another season and leads to the
  // reward; an empty date, or one equal to that end, leads to the start.
  if (GameSupport::ArenaPlayFlag() == eArenaState::COMBINE)
    ShowCounting();
  else if (played != DateTime{} && played != info.ServerData().ArenaSeasonEndTime)
    ShowReward();
  else
    ShowStart();
}

void UIArenaTitlePanel::ShowSeason(int heading, bool plays) {
  // The flag plays only chooses the background: true for the start, false while counting and for
  // the reward.
  GameSupport::SetArenaBG(kBGIndex, plays);
  FLocalizeString::SetLabel(kSeasonLabel, heading);
  // The shadow is a label of its own and needs the same text, or the two would drift apart.
  FLocalizeString::SetLabel(kSeasonLabelshadow, heading);
}

void UIArenaTitlePanel::ShowDate(int text, DateTime moment) {
  kDateObj->SwitchOn(true);
  FLocalizeString::SetLabel(kDateLb, text, {DateText(moment)});
}

void UIArenaTitlePanel::ShowStart() {
  constexpr int kRunning = 1310, kSeasonEnds = 1399;
  ShowSeason(kRunning, true);
  kStartObj->SwitchOn(true);
  ShowDate(kSeasonEnds, GameSupport::GetCurrentWeekArenaEndTime());
}

// Serves both the counting and the reward view, which pass their own icon and labels, so the two
// show the record by the same rules.
static void ShowLastSeason(const Part<AtlasSprite>& grade, const Part<TextLabel>& score, const Part<TextLabel>& rank) {
  const UserBattleData& record = GameInfo::Instance().UserBattleData();
  const GameTable::ArenaGrade::Param* row = OwnArenaGrade();
  // A player without a grade row gets no icon; the sprite is set only where there is a row to take
  // it from.
  grade.Show(row != nullptr);
  if (row) grade->sprite = row->Icon;
  FLocalizeString::SetLabel(score, +eTEXTID::WHITE_TEXT_COLOR, {record.SR_BestScore});
  // Ranks start at 1, so 0 or less is shown as "-". The place is passed on as finished text
  // because the phrase has to take either form.
  const std::string place = record.SR_Rank < 1 ? "-" : FLocalizeString::Filled("{0:N0}", {record.SR_Rank});
  FLocalizeString::SetLabel(rank, Phrase::kPlace, {place});
}

void UIArenaTitlePanel::ShowCounting() {
  constexpr int kCounting = 1429, kResultsAt = 1451;
  ShowSeason(kCounting, false);
  kCountingObj->SwitchOn(true);
  ShowLastSeason(kArenaGradeIcoSpr, kArenaGradeLb, kArenaRankingLb);
  // The results are due a configured number of hours after the season's end: an end at 20:00 and
  // an ArenaEndResultHour of 4 give midnight.
  ShowDate(kResultsAt, GameSupport::GetCurrentWeekArenaEndTime().AddHours(Tables::Config().ArenaEndResultHour));
}

void UIArenaTitlePanel::ShowReward() {
  constexpr int kResult = 1430;
  ShowSeason(kResult, false);
  kRewardObj->SwitchOn(true);
  ShowLastSeason(kRewardArenaGradeIcoSpr, kRewardArenaGradeLb, kRewardArenaRankingLb);

  // Kept in the member and not in a local, because the server's answer needs the same rows later
  // to build the message.
  _rewardRandomList = LastArenaReward();
  for (std::size_t i = 0; i < kRewardItemListSlot.size(); ++i) {
    const Part<UIItemListSlot>& slot = kRewardItemListSlot[i];
    // With five slots and two rewards, slots 0 and 1 are filled and the rest hidden; rewards
    // beyond the last slot aren't drawn here, though the message still names them.
    slot.Show(i < _rewardRandomList.size());
    if (i >= _rewardRandomList.size()) continue;
    slot->ParentGO = &object();
    slot->UpdateSlot(UIItemListSlot::ePosType::ArenaReward, static_cast<int>(i), *_rewardRandomList[i], false);
  }
}

// ---- Taps

void UIArenaTitlePanel::OnClick_ArenaTitleBtn() {
  // Nothing changes on the tap itself; the panel moves on only when the answer reaches
  // OnNet_AckArenaSeasonPlay.
  GameInfo::Instance().Send_ReqArenaSeasonPlay(Bound(this, &UIArenaTitlePanel::OnNet_AckArenaSeasonPlay));
}

void UIArenaTitlePanel::OnNet_AckArenaSeasonPlay(int result, const PktMsgType*) {
  constexpr int kRankingReward = 1499;
  // The answer comes later, and the panel may be closing by then. In that case, or with a result
  // other than 0, no reward is announced and no panel opened.
  if (result != 0 || bClose()) return;
  if (_rewardRandomList.empty()) return OnRewardCheck();
  std::vector<RewardData> rewards;
  // The leading :: takes the free function, even if a class above this one has a member of that
  // name.
  for (const auto* row : _rewardRandomList) rewards.push_back(::RewardOf(*row));
  // OnRewardCheck is handed over and not called here, so the main panel doesn't open over the
  // message.
  MessageRewardListPopup::RewardListMessage(Text(kRankingReward), Text(+eTEXTID::REWARD_POPUP_TEXT_MAIL), rewards,
                                            Bound(this, &UIArenaTitlePanel::OnRewardCheck));
}

void UIArenaTitlePanel::OnClick_ArenaStoreBtn() {
  // The bar may not be on show, and the store opens all the same. Its state is set before Renewal,
  // so that the redraw works with the new one.
  if (auto* bar = ShownScreen<UITopPanel>("TopPanel")) {
    bar->SetTopStatePlay(UITopPanel::eTOPSTATE::NORMAL);
    bar->Renewal(true);
  }
  OpenStore();
}
