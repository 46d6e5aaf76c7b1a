#include "game/offline/NetLocalSvr.h"

#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/GameConfig.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FGlobalTimer.h"

GameInfo& NetLocalSvr::Account() {
  return GameInfo::Instance();
}

void NetLocalSvr::Done(const OnReceiveCallBack& callback) {
  SaveLocalData();
  Account().SaveNewCard();
  Account().SaveNewWeapon();
  Account().SaveNewGem();
  Account().SaveNewItem();
  Answer(callback, 0);
}

// The request that is answered leaves the queue first: its callback may send the next one.
void NetLocalSvr::Answer(const OnReceiveCallBack& callback, int result) {
  Account().ClearProtocolData();
  if (callback) callback(result, nullptr);
}

// What is started without the title leaves no user behind. Keys of other things may be missing in a damaged account.
static bool IsAccountStored() {
  return Preferences::GetInt("UserData_Level") > 0;
}

void NetLocalSvr::Proc_Login(OnReceiveCallBack callback) {
  if (!IsAccountStored()) {
    LoadLocalData();  // nothing, or the first character, which a lobby without the title has stored
    Regist();
    SaveLocalData();
  }
  LoadLocalData();
  Login();
  Answer(callback, 0);
}

void NetLocalSvr::Login() {
  // What was bought beyond the maximum stays.
  UserData& user = Account().UserData();
  std::int64_t& points = user.Goods[+eGOODSTYPE::AP];
  points = std::max<std::int64_t>(points, GameSupport::GetMaxAP(true));
  ServerData& server = Account().ServerData();
  server.LoginTime = GameSupport::GetCurrentServerTime();
  RenewWhatEnds();
  // In earlier versions a level took less experience.
  int begins = 0, ends = 0;
  GameSupport::GetAccountLevelExpMinMax(user.Level, begins, ends);
  user.Exp = std::max(user.Exp, begins);
  // They left some out of the book, too.
  for (const auto& weapon : Account().WeaponList()) NoteFullGrowth(*weapon);
  for (const auto& card : Account().CardList()) NoteFullGrowth(*card);
  ArenaWasCutOff |= GiveUpArenaFight();
  if (_timer) return;  // it runs since an earlier login
  _timer = &FGlobalTimer::Instance();
  _timer->AddTimer(
      1,
      [] {
        Instance().RefillPoints();
        Instance().KeepWorkInTime();
        Instance().RenewEachHour();
      },
      true);
}

// Most of it ends at midnight; screens tell hours, too.
void NetLocalSvr::RenewEachHour() {
  const auto hours = [](DateTime time) { return time.ticks / TimeSpan::Seconds(3'600).ticks; };
  if (hours(GameSupport::GetCurrentServerTime()) != hours(_renewed)) RenewWhatEnds();
}

// One point after the other, up to the most; the first wait begins when one is spent.
static void Refill(std::int64_t& points, std::int64_t most, int seconds, DateTime& next) {
  const DateTime now = GameSupport::GetCurrentServerTime();
  next = std::min(next, now.AddSeconds(seconds));  // the clock may have been set back
  if (points >= most) next = now.AddSeconds(seconds);
  for (; points < most && next <= now; next = next.AddSeconds(seconds)) ++points;
}

void NetLocalSvr::RefillPoints() {
  const GameConfig& config = Tables::Config();
  UserData& user = Account().UserData();
  Refill(user.Goods[+eGOODSTYPE::AP], GameSupport::GetMaxAP(true), config.APUpdateTimeSec, user.APRemainTime);
  Refill(user.Goods[+eGOODSTYPE::BP], config.BPMaxCount, config.BPUpdateTimeSec, user.BPRemainTime);
}
