/*
 * Handles the daily login bonus, the weekly missions, event prizes and the tutorial's progress,
 * and answers requests that have no local rules. Login and weekly rewards travel by mail, while
 * event prizes are added to the account directly. Taken weekly rewards are bits in
 * fMissionRewardFlag, and event stocks are counts in RewardItemCount, lined up with the table rows
 * of the current step. Checks come before payment and delivery, so a refused claim or draw costs
 * nothing.
 */
#include <algorithm>
#include <bit>

#include "engine/base/Random.h"
#include "game/data/EventSetData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"

// ---- Login bonus and weekly missions

static const GameTable::LoginBonus::Param* LoginDay(int group, int day) {
  return Tables::Game().FindLoginBonus(
      [=](const GameTable::LoginBonus::Param& row) { return row.LoginGroupID == group && row.LoginCnt == day; });
}

void NetLocalSvr::Proc_ReqReflashLoginBonus(OnReceiveCallBack callback) {
  RenewWhatEnds();  // who plays over midnight doesn't log in
  UserData& user = Account().UserData();
  // LoginBonusGroupCnt is the day given last, not the next one.
  if (user.LoginBonusGroupID == 0 || user.LoginBonusGroupCnt > 7) return Answer(callback, 1);
  int group = user.LoginBonusGroupID, day = user.LoginBonusGroupCnt + 1;
  auto* last = LoginDay(group, user.LoginBonusGroupCnt);
  // A row that names a next group ends its own: if day 7 of group 1 points to group 2, the user
  // goes on with day 1 of group 2.
  if (last && last->NextGroupID != 0) {
    group = last->NextGroupID;
    day = 1;
  }
  auto* bonus = LoginDay(group, day);
  // The user's progress is written only once the row is found.
  if (!bonus) return Answer(callback, 1);
  user.LoginBonusGroupID = group;
  user.LoginBonusGroupCnt = day;
  const DateTime today = GameSupport::GetCurrentServerTime().date();
  // The row of days grows only if the last bonus came yesterday; any other gap starts again at 1.
  // This must be worked out before LoginBonusRecentDate is overwritten below.
  user.LoginContinuityCount = user.LoginBonusRecentDate.date().AddDays(1) == today ? user.LoginContinuityCount + 1 : 1;
  ++user.LoginTotalCount;
  user.LoginBonusRecentDate = GameSupport::GetCurrentServerTime();
  AddRewardMail(static_cast<eMailType>(bonus->SendMailTypeID), std::to_string(day), bonus->RewardGroupID);
  SetClearMission(eMISSIONTYPE::WM_Con_DailyLogin);
  Done(callback);
}

// Behind the missions stand three bonuses for how many of their rewards were taken.
static bool IsWeekRewardEarned(const WeekMissionData& week, std::uint32_t taken, std::size_t place) {
  constexpr int kRewardsForBonus[] = {2, 5, 7};
  const std::size_t missions = week.fMissionRemainCntSlot.size();
  // The first places are the missions themselves, earned when nothing of them remains to be done.
  if (place < missions) return week.fMissionRemainCntSlot[place] == 0;
  // The mask keeps the missions' bits and leaves out the bonuses, so a bonus doesn't help to earn
  // another. With seven missions the mask is 127, and places 7, 8 and 9 need 2, 5 and 7 taken
  // rewards.
  const int rewards = std::popcount(taken & ((1u << missions) - 1));
  return place < missions + std::size(kRewardsForBonus) && rewards >= kRewardsForBonus[place - missions];
}

// Takes several rewards at once, either all that are listed or none.
void NetLocalSvr::Proc_ReqRewardWeekMission(const std::vector<int>& indexlist, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  WeekMissionData& week = account.WeekMissionData();
  auto* set = Tables::Game().FindWeeklyMissionSet(static_cast<int>(week.fWeekMissionSetID));
  if (!set) return Answer(callback, 1);
  const auto rewards = RowsOfGroup(set->RewardGroupID);

  // The list is tried on a copy, so a refusal halfway leaves the week untouched. Each accepted
  // reward counts for those after it: with seven missions and nothing taken yet, {0, 1, 7} works
  // if both missions are done, but {7, 0, 1} is refused. An index listed twice fails, because its
  // bit is already set.
  std::uint32_t taken = week.fMissionRewardFlag;
  for (int index : indexlist) {
    auto place = static_cast<std::size_t>(index);
    if (index < 0 || place >= rewards.size() || !IsWeekRewardEarned(week, taken, place) ||
        GameSupport::IsComplateMissionRecive(taken, index))
      return Answer(callback, 1);
    GameSupport::_DoOnOffBitIdx(taken, index, true);
  }

  week.fMissionRewardFlag = taken;
  // RewardList is what was received by this request, so the last one's entries go first.
  account.RewardList().clear();
  for (int index : indexlist) {
    MailWeekReward(*rewards[index]);
    account.RewardList().push_back(RewardOf(*rewards[index]));
  }
  Done(callback);
}

void NetLocalSvr::MailWeekReward(const GameTable::Random::Param& reward) {
  AddMail(static_cast<eMailType>(Tables::Config().WeeklyMailTypeID), "1", reward.ProductType, reward.ProductIndex,
          reward.ProductValue);
}

// Mails the rewards that were earned but not fetched. It reads the set, the counts and the flags
// of the week that ends, so it has to run before they are replaced.
void NetLocalSvr::MailWhatTheWeekLeft() {
  WeekMissionData& week = Account().WeekMissionData();
  auto* set = Tables::Game().FindWeeklyMissionSet(static_cast<int>(week.fWeekMissionSetID));
  if (!set) return;
  const auto rewards = RowsOfGroup(set->RewardGroupID);
  for (std::size_t place = 0; place < rewards.size(); ++place) {  // the missions first: they open the bonuses
    const int index = static_cast<int>(place);
    if (GameSupport::IsComplateMissionRecive(week.fMissionRewardFlag, index) ||
        !IsWeekRewardEarned(week, week.fMissionRewardFlag, place))
      continue;
    // The bit is set in the week itself, which keeps a second run from mailing the reward again
    // and lets the bonuses count it.
    GameSupport::_DoOnOffBitIdx(week.fMissionRewardFlag, index, true);
    MailWeekReward(*rewards[place]);
  }
}

// ---- Events

using Prize = GameTable::EventResetReward::Param;

void NetLocalSvr::Proc_ReqEventRewardReset(int eventid, OnReceiveCallBack callback) {
  std::shared_ptr<EventSetData> event = Account().GetEventSetData(eventid);
  if (!event) return Answer(callback, 1);
  // Starting from the present step keeps an event without rows from falling back.
  int lastStep = event->RewardStep;
  for (const Prize& prize : Tables::Game().EventResetRewards)
    if (prize.EventID == eventid) lastStep = std::max(lastStep, prize.RewardStep);
  // The step stops at the last one: with 3 steps, 2 becomes 3 and 3 stays 3. The count of resets
  // goes on rising all the same.
  event->RewardStep = std::min(event->RewardStep + 1, lastStep);
  ++event->Count;
  event->Refill();
  Done(callback);
}

// Trades items for one chosen prize of a step. It returns false when the prize is used up, can't
// be paid or can't be added.
bool NetLocalSvr::ExchangePrize(int eventid, int step, int place) {
  GameInfo& account = Account();
  using Row = GameTable::EventExchangeReward::Param;
  auto rows = Tables::Game().FindAllEventExchangeReward(
      [=](const Row& row) { return row.EventID == eventid && row.RewardStep == step; });
  account.RewardList().clear();
  // A place outside the list trades nothing and still counts as a success, with an empty
  // RewardList.
  if (place < 0 || place >= static_cast<int>(rows.size())) return true;
  const Row& row = *rows[place];
  const auto progress = FirstRecord(account.EventSetDataList(), [=](const EventSetData& event) {
    return event.TableID == eventid && event.RewardStep == step;
  });
  // An ExchangeCnt of 0 means that the prize can be had without limit; then no stock is read or
  // lowered.
  const bool limited = row.ExchangeCnt != 0;
  if (limited && (!progress || progress->RewardItemCount[place] < 1)) return false;

  const std::pair<int, int> price[] = {
      {row.ReqItemID1, row.ReqItemCnt1}, {row.ReqItemID2, row.ReqItemCnt2}, {row.ReqItemID3, row.ReqItemCnt3}};
  // A prize can ask for up to three items, and entries without a positive ID are unused.
  for (auto [id, count] : price)
    if (id > 0 && account.GetItemIDCount(id) < count) return false;
  // The reward is added before the price is taken, because adding can fail and the items must then
  // stay.
  if (!AddReward(row.ProductType, row.ProductIndex, row.ProductValue)) return false;  // it's owned already
  for (auto [id, count] : price)
    if (id > 0) SpendItem(id, count);
  if (limited) --progress->RewardItemCount[place];
  return true;
}

bool NetLocalSvr::DrawPrizes(EventSetData& event, int count) {
  GameInfo& account = Account();
  auto prizes = Tables::Game().FindAllEventResetReward(
      [&](const Prize& prize) { return prize.EventID == event.TableID && prize.RewardStep == event.RewardStep; });
  std::vector<int>& left = event.RewardItemCount;
  // Lines the stock up with the rows of this step. Kinds that are added here begin at 0 and can't
  // be drawn.
  left.resize(prizes.size());
  std::int64_t stock = 0;
  for (int number : left) stock += number;
  const int ticket = event.TableData->EventItemID1;
  std::int64_t price = std::int64_t{Tables::Config().EvtResetGachaReqCnt} * count;
  // The stock must cover the whole draw, so there are no partial draws. It also guarantees that
  // the search below finds a prize each time.
  if (count < 1 || stock < count || account.GetItemIDCount(ticket) < price) return false;

  account.RewardList().clear();
  SpendItem(ticket, static_cast<int>(price));
  for (int i = 0; i < count; ++i) {
    // Each kind of prize that is left is as likely as another.
    std::size_t place;
    // Empty kinds are drawn again until a stocked one comes up, so the number left doesn't weigh
    // in: with {1, 0, 50} the first and the third kind each have a chance of one half.
    do place = static_cast<std::size_t>(Random::Whole(0, static_cast<int>(prizes.size())));
    while (left[place] < 1);
    --left[place];
    AddReward(prizes[place]->ProductType, prizes[place]->ProductIndex, prizes[place]->ProductValue);
  }
  return true;
}

void NetLocalSvr::Proc_ReqEventRewardTake(int eventid, int cnt, int eventresetstep, int idx,
                                          OnReceiveCallBack callback) {
  std::shared_ptr<EventSetData> event = Account().GetEventSetData(eventid);
  if (!event || !event->TableData) return Answer(callback, 1);
  // The event's type decides which arguments count: a step and a place for an exchange, a number
  // of draws for the lottery. Other types are answered as done without giving anything.
  auto kind = static_cast<eEventRewardKind>(event->TableData->EventType);
  if (kind == eEventRewardKind::EXCHANGE && !ExchangePrize(eventid, eventresetstep, idx)) return Answer(callback, 1);
  if (kind == eEventRewardKind::RESET_LOTTERY && !DrawPrizes(*event, cnt)) return Answer(callback, 1);
  Done(callback);
}

// ---- The tutorial

void NetLocalSvr::Proc_ReqSetTutorialVal(int state, int step, OnReceiveCallBack callback) {
  Account().UserData().SetTutorial(state, step);
  Done(callback);
}

void NetLocalSvr::Proc_ReqSetTutorialFlag(std::int64_t flags, OnReceiveCallBack callback) {
  // The whole value is replaced and not merged, so the caller has to send the flags that were
  // already set along with the new one.
  Account().UserData().TutorialFlag = flags;
  Done(callback);
}

// ---- What has no local rules. The rankings stay as they were kept.

void NetLocalSvr::Proc_ReqTimeAtkRankingList(OnReceiveCallBack callback) {
  Done(callback);
}
void NetLocalSvr::Proc_ReqTimeAtkRankerDetail(OnReceiveCallBack callback) {
  // The detail request has no data of its own and is answered just like the list.
  Proc_ReqTimeAtkRankingList(std::move(callback));
}
// Like the badge requests after it, this one ignores its arguments, changes nothing and answers 0,
// the number that stands for no refusal.
void NetLocalSvr::Proc_ReqApplyPosBadge(std::int64_t, int, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqApplyOutPosBadge(std::int64_t, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqUpgradeBadge(std::int64_t, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqResetUpgradeBadge(std::int64_t, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqSetLockBadge(const UidList&, const std::vector<bool>&, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
void NetLocalSvr::Proc_ReqSellBadge(const UidList&, OnReceiveCallBack callback) {
  Answer(callback, 0);
}
