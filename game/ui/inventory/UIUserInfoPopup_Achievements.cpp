/*
 * Fills the achievement page and takes rewards, for one achievement or for all. Choosing a tab
 * rebuilds _achievelist, and ShowAchievementNotices redraws slots, notices and the button for all.
 * Take starts a round: Ask sends the groups that are ready and notes their steps and goods, and
 * OnNetTakeAchieve adds those goods to _rewardGoods. When all are taken, it asks again for steps
 * reached since, until none is left or a request fails, and then shows the sum in one message.
 */
#include <algorithm>

#include "game/data/AchieveData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/UIUserInfoPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

// This group has its own slot above the tabs' concerns, so OnAchievementTabSelect leaves it out of
// the list.
static bool IsContribution(const AchieveData& achievement) {
  return achievement.GroupID == Tables::Config().AchieveContributionGroupID;
}

// What can be taken comes first, the latest of it before the others; what is done for good comes last.
bool UIUserInfoPopup::OnAchievementTabSelect(int tab, SelectEvent) {
  _achievelist.clear();
  for (const Achievement& each : GameInfo::Instance().AchieveList())
    if (!IsContribution(*each) && each->TableData && each->TableData->AchieveKind == tab) _achievelist.push_back(each);
  // Takes A, B, C, D with A and C ready to A, C, B, D; the reversal makes it C, A, B, D. If B is
  // done for good, the last partition gives C, A, D, B.
  const auto open = std::stable_partition(_achievelist.begin(), _achievelist.end(), [](const Achievement& each) {
    return GameSupport::IsAchievementComplete(*each);
  });
  std::reverse(_achievelist.begin(), open);
  std::stable_partition(open, _achievelist.end(), [](const Achievement& each) { return !each->bTotalComplete; });
  _AchievementListInstance->UpdateList(true);
  ShowAchievementNotices();
  return true;
}

void UIUserInfoPopup::ShowAchievementNotices() {
  kContributionSlot->UpdateSlot(-1, GameInfo::Instance().GetAchieveData(Tables::Config().AchieveContributionGroupID));
  _AchievementListInstance->RefreshNotMove();

  std::vector<int> taken(kAchievementTabNoticeList.size());  // that can be, by tab
  for (const Achievement& each : GameInfo::Instance().AchieveList()) {
    // An achievement without table data gets the first index past the end, and a negative kind
    // becomes a huge one, so both fail the check below.
    const auto kind = each->TableData ? static_cast<std::size_t>(each->TableData->AchieveKind) : taken.size();
    if (kind < taken.size() && GameSupport::IsAchievementComplete(*each)) ++taken[kind];
  }
  for (std::size_t i = 0; i < taken.size(); ++i) kAchievementTabNoticeList[i].Show(taken[i] > 0);
  const bool any = NotificationManager::CheckAchievement();
  kAchievementNoticeSpr.Show(any);
  kAllGetBtn.Show(any);
  kAllGetDisSpr.Show(!any);
}

// ---- Taking their rewards

void UIUserInfoPopup::OnClick_GetBtn(int groupId) {
  if (const Achievement achievement = GameInfo::Instance().GetAchieveData(groupId)) Take({achievement}, false);
}

void UIUserInfoPopup::OnClick_AllGetBtn() {
  const auto& all = GameInfo::Instance().AchieveList();
  // The whole list goes in; Ask drops what can't be taken.
  Take({all.begin(), all.end()}, true);
}

void UIUserInfoPopup::Take(const std::vector<Achievement>& achievements, bool all) {
  // The fields below hold a single round, so a new one must not start over a request still under
  // way.
  if (bClose() || GameInfo::Instance().IsProtocolData()) return;
  _rewardGoods.assign(+eGOODSTYPE::COUNT, 0);
  _takesAll = all;
  Ask(achievements);
}

// One step of each; false when none was reached.
bool UIUserInfoPopup::Ask(const std::vector<Achievement>& achievements) {
  std::vector<int> groups;
  _askedSteps.clear();
  // Has the size of _rewardGoods, since OnNetTakeAchieve walks both with one index.
  _askedGoods.assign(_rewardGoods.size(), 0);
  for (const Achievement& each : achievements) {
    if (!GameSupport::IsAchievementComplete(*each)) continue;
    groups.push_back(each->GroupID);
    _askedSteps.emplace_back(each->GroupID, each->GroupOrder);
    const auto goods = static_cast<std::size_t>(each->TableData->RewardGoods);
    if (goods < _askedGoods.size()) _askedGoods[goods] += each->TableData->RewardValue;
  }
  if (groups.empty()) return false;
  GameInfo::Instance().Send_ReqRewardTakeAchieve(groups, Bound(this, &UIUserInfoPopup::OnNetTakeAchieve));
  return true;
}

// A reward makes way for the next step, which may have been reached as well.
bool UIUserInfoPopup::AskForNextSteps() {
  std::vector<Achievement> next;
  // After step 1 of group 7 was taken, an entry at step 2 is new and is passed on. One still at
  // step 1 is left out, so the same step isn't asked for twice in a row.
  for (const Achievement& each : GameInfo::Instance().AchieveList())
    if (std::ranges::find(_askedSteps, std::pair(each->GroupID, each->GroupOrder)) == _askedSteps.end())
      next.push_back(each);
  return Ask(next);
}

void UIUserInfoPopup::OnNetTakeAchieve(int result, const PktMsgType*) {
  constexpr int kYourRewards = 1142, kWereAdded = 1336;
  if (result == 0) {
    // The amounts come from the table rows noted in Ask, not from the reply.
    for (std::size_t goods = 0; goods < _rewardGoods.size(); ++goods) _rewardGoods[goods] += _askedGoods[goods];
    if (_takesAll && AskForNextSteps()) return;
  }
  // A failure ends the round silently only if nothing was gained. If the first reply brought 100
  // and the second failed, the 100 are still shown.
  if (result != 0 && std::ranges::count(_rewardGoods, 0) == std::ssize(_rewardGoods)) return;
  std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  rewards.clear();
  for (std::size_t goods = 0; goods < _rewardGoods.size(); ++goods)
    if (_rewardGoods[goods] != 0)
      rewards.emplace_back(+eREWARDTYPE::GOODS, static_cast<int>(goods), static_cast<int>(_rewardGoods[goods]));
  // Comes before SetTab and Renewal, as the notices are worked out anew from NotificationManager.
  NotificationManager::Instance().Init();
  // Selects the same tab again to rebuild the list, whose order depends on what can be taken.
  kAchievementTab->SetTab(kAchievementTab->kSelectTab, SelectEvent::Code);
  Renewal(true);  // the profile counts some of these goods, too
  RenewLobby({"TopPanel", "GoodsPopup"});
  MessageRewardListPopup::RewardListMessage(Text(kYourRewards), Text(kWereAdded), rewards);
}
