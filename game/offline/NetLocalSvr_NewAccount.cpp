/*
 * Fills the account that offline play keeps in memory. Regist builds a new one from the config and
 * the tables, while RenewWhatEnds replaces what is bound to time. Both use the same setters for
 * pickups, banners and sales, which clear their lists first and so may run again. AddFacilities,
 * AddAchievements and AddEvents add only records that the account lacks, so they also suit a
 * loaded account.
 */
#include <algorithm>
#include <array>

#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/MissionData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyScreens.h"

// The experience at which a level begins.
static int ExpOfLevel(int group, int level) {
  // A row's Exp is where its level ends, so the start of level 5 stands in the row of level 4.
  // Without such a row the answer is 0.
  auto* row = Tables::Game().FindLevelUp(
      [=](const GameTable::LevelUp::Param& row) { return row.Group == group && row.Level + 1 == level; });
  return row ? row->Exp : 0;
}

static void SetUser(UserData& user, DateTime now) {
  const GameConfig& config = Tables::Config();
  user.NickName = config.InitAccountNickName;
  user.UserMarkID = config.InitUserMarkID;
  user.Level = 1;
  user.Exp = 0;
  user.Goods[+eGOODSTYPE::GOLD] = config.InitGold;
  user.Goods[+eGOODSTYPE::CASH] = config.InitCash;
  user.Goods[+eGOODSTYPE::SUPPORTERPOINT] = config.InitSupporterPoint;
  user.Goods[+eGOODSTYPE::ROOMPOINT] = config.InitRoomPoint;
  user.Goods[+eGOODSTYPE::AP] = GameSupport::GetMaxAP(true);
  user.Goods[+eGOODSTYPE::BP] = config.BPMaxCount;
  user.APRemainTime = user.BPRemainTime = now;
  user.ItemSlotCnt = config.BaseItemSlotCount;
  user.LoginBonusGroupID = 1;
  user.LoginBonusGroupCnt = 0;
  user.LoginBonusRecentDate = now.AddDays(-1);
}

static DateTime NextMonday(DateTime now) {
  // Weekdays count from Sunday as 0, which gives 1 to 7 days: a Sunday adds 7 - 6 = 1, a Wednesday
  // 7 - 2 = 5, a Monday the full 7. The result is a midnight after now, so a fresh week cannot
  // have ended already.
  return now.date().AddDays(7 - (now.weekday() + 6) % 7);
}

static void SetWeek(WeekMissionData& week, DateTime now) {
  week.fWeekMissionSetID = 1;
  week.fWeekMissionResetDate = NextMonday(now);
  week.fMissionRewardFlag = 0;
  // Without set 1 in the table the remaining counts stay as they are, though the flags and the
  // date are new.
  if (auto* set = Tables::Game().FindWeeklyMissionSet(1))
    for (int i = 0;
         int count : {set->WMCnt0, set->WMCnt1, set->WMCnt2, set->WMCnt3, set->WMCnt4, set->WMCnt5, set->WMCnt6})
      week.fMissionRemainCntSlot[i++] = static_cast<std::uint32_t>(count);
}

template <class T>
static void Append(RecordList<T>& list, T record) {
  list.push_back(std::make_shared<T>(std::move(record)));
}

static void SetPickups(ServerData& server, DateTime now, int firstHeroine = 0) {
  server.GachaCategoryList.clear();
  auto category = [&](const char* type, const char* number, int storeid) {
    GachaCategoryData data;
    data.StartDate = now;
    // The extra day matters on Sundays: NextMonday(now) would end the pickup at the coming
    // midnight, but this ends it eight days after that Sunday. On other days both give the same
    // Monday.
    data.EndDate = NextMonday(now.AddDays(1));  // who plays over midnight finds it there
    data.Type = type;
    data.UrlBtnImage = std::string("PickupGacha_Banner") + number + ".png";
    data.UrlBGImage = std::string("PickupGacha_BigBanner") + number + ".png";
    // Heroine 1 has 999'999 + 2 = 1'000'001 as storeid, so her four are 1'000'001, 1'000'002,
    // 1'000'101 and 1'000'102. The step of 2 for each heroine keeps the pairs from overlapping.
    data.StoreID1 = storeid;
    data.StoreID2 = storeid + 1;
    data.StoreID3 = storeid + 100;
    data.StoreID4 = storeid + 101;
    Append(server.GachaCategoryList, std::move(data));
  };
  // The last one opens first: with a weapon for the heroine whom the player chose.
  std::array pickups = {3, 2, 1};
  // Moves the chosen heroine to the end and leaves the others in order: 2 turns 3, 2, 1 into 3, 1,
  // 2. The default 0 matches none, so 1 stays last.
  std::ranges::stable_partition(pickups, [firstHeroine](int heroine) { return heroine != firstHeroine; });
  for (const int heroine : pickups) {
    const std::string number = std::to_string(heroine);
    category(("PICKUP" + number).c_str(), heroine == 1 ? "" : number.c_str(), 999'999 + 2 * heroine);
  }

  GachaCategoryData eventStore;  // no tab of the draws
  eventStore.StartDate = now;
  eventStore.EndDate = now.AddDays(7);
  eventStore.StoreID1 = 250;
  eventStore.StoreID2 = 251;
  eventStore.StoreID3 = 252;
  eventStore.StoreID4 = 253;
  Append(server.GachaCategoryList, std::move(eventStore));
}

static void SetBanners(ServerData& server, DateTime now) {
  server.BannerList.clear();
  auto banner = [&](const char* image, const char* value, const char* panel = "GACHA") {
    BannerData data;
    data.StartDate = now;
    data.EndDate = now.AddDays(1);
    data.UrlImage = image;
    data.FunctionType = "UIPANEL";
    data.FunctionValue1 = panel;
    data.FunctionValue2 = value;
    Append(server.BannerList, std::move(data));
  };
  banner("PickupGacha_Banner.png", "PICKUP1");
  banner("PickupGacha_Banner2.png", "PICKUP2");
  banner("PickupGacha_Banner3.png", "PICKUP3");
  banner("RollGachaBanner2.png", "CASH");
  banner("RollGachaBanner3.png", "GOLD");
  banner("event_lobby_1.png", "1", "EVENT_STORY_MAIN");

  // Event images are found by BannerType and event, not by a panel. The names in the table lack
  // their ending, which is added below; event 3 gets the logo event_logo_3.png.
  for (const GameTable::EventSet::Param& event : Tables::Game().EventSets)
    for (const auto& [kind, image] : {std::pair(eBannerType::EVENT_MAINBG, event.MainBGSpr),
                                      {eBannerType::EVENT_BANNER_NOW, event.BannerBGSprNOW},
                                      {eBannerType::EVENT_BANNER_PAST, event.BannerBGSprPAST},
                                      {eBannerType::EVENT_STAGEBG, event.StageBG},
                                      {eBannerType::EVENT_RULEBG, event.EventRuleBG},
                                      {eBannerType::EVENT_LOGO, "event_logo_" + std::to_string(event.EventID)}}) {
      BannerData data;
      data.StartDate = now;
      data.EndDate = now.AddDays(1);
      data.BannerType = +kind;
      data.BannerTypeValue = event.EventID;
      data.UrlImage = image + ".png";
      Append(server.BannerList, std::move(data));
    }
}

// What costs money online is a present offline, as often as its sale allows. The largest heaps have none.
constexpr int kSomeCrystals = 2010, kMoreCrystals = 2011, kManyCrystals = 2012;

static void SetSales(ServerData& server) {
  server.StoreSaleList.clear();
  // With limitType 0, limitValue is the minutes until the same thing can be had again, as
  // ForgetTheFuture reckons it: 1440 is one day.
  auto sale = [&](int storeid, int rate, int limitType, int limitValue) {
    StoreSaleData data;
    data.TableID = storeid;
    data.DiscountRate = rate;
    data.LimitType = limitType;
    data.LimitValue = limitValue;
    Append(server.StoreSaleList, std::move(data));
  };
  sale(7, 100, 0, 1440);
  sale(8, 25, 0, 1440);
  sale(5, 50, 0, 1440);
  for (int costume : {301003, 302003, 303003}) sale(costume, 30, 1, 1);
  for (int storeid : {17, 18, 19, 20, 21, 22, 2001, 2002, 2003, 2004, 2005, 2006}) sale(storeid, 0, 1, 1);
  // In minutes: the daily present returns after 1440 - 240 = 1200, which is 20 hours, the weekly
  // one after 9840 and the monthly one after 42'960.
  constexpr int kDay = 24 * 60, kHours = 4 * 60;  // a few less: who plays each evening finds it there
  sale(kSomeCrystals, 0, 0, kDay - kHours);
  sale(kMoreCrystals, 0, 0, 7 * kDay - kHours);
  sale(kManyCrystals, 0, 0, 30 * kDay - kHours);
}

// The larger presents wait for those who come back, also for accounts that are older than the presents.
static void DelayCrystals(RecordList<StoreData>& bought, DateTime now) {
  // The wait is a purchase record dated 2 or 5 days ahead, since a record's time is the moment
  // from which the thing can be had again. An existing record is left alone, so a renewal doesn't
  // restart the wait. Both waits are shorter than the limits of their sales, so ForgetTheFuture
  // doesn't cut them.
  for (const auto& [storeid, days] : {std::pair(kMoreCrystals, 2), {kManyCrystals, 5}}) {
    if (FirstRecord(bought, [id = storeid](const StoreData& record) { return record.TableID == id; })) continue;
    StoreData record(storeid, 0);
    record.SetTime(now.AddDays(days));
    Append(bought, record);
  }
}

// Meant for a new account: the missions are appended without clearing their list, so a second call
// would double them. RenewWhatEnds calls the three setters itself instead.
static void SetOffers(ServerData& server, DateTime now) {
  SetPickups(server, now);
  SetBanners(server, now);
  SetSales(server);
  auto mission = [&](const char* type, int text, int condition, int count, int group, int order, eREWARDTYPE reward,
                     int index, int value) {
    GuerrillaMissionData data;
    data.StartDate = GameSupport::GetTimeWithString("2020021800", false);
    data.EndDate = GameSupport::GetTimeWithString("2021022423", true);
    data.Type = type;
    data.Name = data.Desc = text;
    data.Condition = condition;
    data.Count = count;
    data.GroupID = group;
    data.GroupOrder = order;
    data.RewardType = +reward;
    data.RewardIndex = index;
    data.RewardValue = value;
    Append(server.GuerrillaMissionList, std::move(data));
  };
  mission("GM_BuyStoreGacha_Cnt", 0, 2'000'011, 100, 200'218'001, 1, eREWARDTYPE::ITEM, 20'033, 1);
  mission("GM_BuyStoreGacha_Cnt", 0, 2'000'011, 150, 200'218'001, 2, eREWARDTYPE::ITEM, 20'035, 1);
  mission("GM_BuyStoreGacha_Cnt", 1, 2'000'001, 100, 200'218'002, 1, eREWARDTYPE::ITEM, 20'034, 1);
  mission("GM_BuyStoreGacha_Cnt", 2, 2'000'021, 100, 200'218'003, 1, eREWARDTYPE::CARD, 59, 1);
  mission("GM_MailReward", 3, 0, 0, 200'218'005, 1, eREWARDTYPE::GOODS, 1, 10);
}

void NetLocalSvr::AddFacilities() {
  // Facilities that the account has keep their state. SaveLocalData may take an empty facility
  // list for a cleared account, so this has to run before an account is saved.
  for (const GameTable::Facility::Param& row : Tables::Game().Facilitys)
    if (!Account().GetFacilityData(row.ID))
      Append(Account().FacilityList(), FacilityData(row.ID, 0, GameSupport::GetCurrentServerTime(), 1));
}

void NetLocalSvr::AddAchievements() {
  // A group has one record, which starts at the row with GroupOrder 1. The search goes by group,
  // so an account that is further on gets no second record.
  for (const GameTable::Achieve::Param& row : Tables::Game().Achieves)
    if (row.GroupOrder == 1 && !Account().GetAchieveData(row.GroupID))
      Append(Account().AchieveList(), AchieveData(row.GroupID, row.GroupOrder, 0));
}

// Events that exchange have a record for each of their steps.
void NetLocalSvr::AddEvents() {
  RecordList<EventSetData>& known = Account().EventSetDataList();
  for (const GameTable::EventSet::Param& event : Tables::Game().EventSets)
    if (!Account().GetEventSetData(event.EventID)) Append(known, EventSetData(event.EventID, 1, 0));
  // Event and step are compared together, in the list that the first loop has just filled. A new
  // event with steps 1 to 3 therefore gets only 2 and 3 here.
  for (const GameTable::EventExchangeReward::Param& row : Tables::Game().EventExchangeRewards)
    if (std::ranges::none_of(known, [&](const auto& event) {
          return event->TableID == row.EventID && event->RewardStep == row.RewardStep;
        }))
      Append(known, EventSetData(row.EventID, row.RewardStep, 0));
}

void NetLocalSvr::Regist() {
  GameInfo& account = Account();
  const GameTable& tables = Tables::Game();
  const GameConfig& config = Tables::Config();
  DateTime now = GameSupport::GetCurrentServerTime();
  SetUser(account.UserData(), now);

  AddFacilities();
  AddEvents();
  AddRoomTheme(config.InitRoomID);
  // The slot takes the first theme owned, so the theme has to be added before; without one there
  // is no slot.
  if (!account.RoomThemaList().empty())
    Append(account.RoomThemeSlotList(), RoomThemeSlotData(0, account.RoomThemaList().front()));
  account.UserData().RoomThemeSlot = 0;
  AddAchievements();

  for (int id : config.InitWeaponList) AddWeapon(id);
  for (int id : config.InitGemList) AddGem(id);
  for (int id : config.InitCardList) AddCard(id);
  // IDs and counts are paired by position, and the shorter list sets the end. A count of 0 leaves
  // the item out.
  for (std::size_t i = 0; i < std::min(config.InitItemList.size(), config.InitItemCountList.size()); ++i)
    if (config.InitItemCountList[i] != 0) AddItem(config.InitItemList[i], config.InitItemCountList[i]);
  for (int id : config.InitCostumeList) AddCostume(id);
  for (int id : config.InitFigureList) AddRoomFigure(id);
  for (int id : config.InitUserMarkList) AddUserMark(id);
  if (config.TestMode) AddTestThings();

  // Nothing is drawn by chance here: each row of the group becomes a mail of its own.
  for (const GameTable::Random::Param& row : tables.Randoms)
    if (row.GroupID == config.InitTutorialItemGroupID)
      AddMail(eMailType::InitReward, "aaaa", row.ProductType, row.ProductIndex, row.ProductValue);

  account.ServerData().Version = 1;
  account.MailTotalCount = 0;
  SetWeek(account.WeekMissionData(), now);
  SetOffers(account.ServerData(), now);
}

// A clock that once was far ahead would lock what returns each day or week for as long. A day is forgiven to
// travellers, who would have its gifts twice otherwise.
static void ForgetTheFuture(GameInfo& account, DateTime now) {
  DateTime& bonus = account.UserData().LoginBonusRecentDate;
  if (bonus > now.AddDays(1)) bonus = now;
  WeekMissionData& week = account.WeekMissionData();
  // A reset date set by the present clock lies at most 7 days ahead, so more than 8, with the day
  // of grace, comes from another clock.
  if (week.fWeekMissionResetDate > now.AddDays(8)) week.fWeekMissionResetDate = NextMonday(now);
  for (const std::shared_ptr<StoreSaleData>& sale : account.ServerData().StoreSaleList) {
    const std::shared_ptr<StoreData> bought = sale->LimitType == 0 ? account.GetStoreData(sale->TableID) : nullptr;
    // A purchase made at this moment would lock for LimitValue, so that is the cap: with 1440
    // minutes, a record three days ahead comes back to one day ahead.
    const DateTime again = GameSupport::GetCurrentRealServerTime().AddMinutes(sale->LimitValue);
    if (bought && bought->GetTime() > again) bought->SetTime(again);
  }
}

// Begins weeks, seasons, pickups and sales anew when they have ended, as a server does by itself.
void NetLocalSvr::RenewWhatEnds() {
  const DateTime now = _renewed = GameSupport::GetCurrentServerTime();
  Account().ServerData().DayRemainTime = now.date().AddDays(1);
  WeekMissionData& week = Account().WeekMissionData();
  // The old week is mailed first, for SetWeek clears its flags and counts. However many weeks have
  // passed, this runs once, and the new date is reckoned from now.
  if (week.fWeekMissionResetDate <= now) {
    MailWhatTheWeekLeft();
    SetWeek(week, now);
  }
  const RecordList<CharData>& heroines = Account().CharList();
  // The first heroine of the account counts as the chosen one.
  SetPickups(Account().ServerData(), now, heroines.empty() ? 0 : heroines.front()->TableID);
  SetBanners(Account().ServerData(), now);
  SetSales(Account().ServerData());
  DelayCrystals(Account().StoreList(), GameSupport::GetCurrentRealServerTime());
  // Has to follow SetSales and DelayCrystals, since it walks the new sales and checks the purchase
  // records against them.
  ForgetTheFuture(Account(), now);
  GoOnWithArenaSeason();
  RenewLobby();
}

// Everything there is, for those who test the game.
void NetLocalSvr::AddTestThings() {
  GameInfo& account = Account();
  const GameTable& tables = Tables::Game();
  const GameConfig& config = Tables::Config();
  account.UserData().Level = config.TestLevel;
  // SetUser has left Exp at 0, which suits level 1; other levels need their start looked up.
  if (config.TestLevel != 1) account.UserData().Exp = ExpOfLevel(config.AccountLevelUpGroup, config.TestLevel);
  for (const std::shared_ptr<CharData>& character : account.CharList()) {
    character->Level = config.TestCharLevel;
    if (config.TestCharLevel != 1) character->Exp = ExpOfLevel(config.CharLevelUpGroup, config.TestCharLevel);
  }
  // Expects the fresh account of Regist: entries are appended without a search, so a second run
  // would double them.
  for (const GameClientTable::Book::Param& row : Tables::Client().Books)
    if (row.Group == +eBookGroup::Monster) Append(account.MonsterBookList(), MonsterBookData(row.ItemID, 0));
  for (const GameTable::Card::Param& row : tables.Cards) AddCard(row.ID);
  for (const GameTable::Weapon::Param& row : tables.Weapons) AddWeapon(row.ID);
  for (const GameTable::Item::Param& row : tables.Items) AddItem(row.ID, 1000);
  for (int id : {111, 122, 133, 144, 211, 222, 233, 244, 311, 322, 333, 344}) AddGem(id);
}
