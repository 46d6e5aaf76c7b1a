/*
 * Checks the rules of the offline server request by request, on a fresh account made from the
 * sample tables. A test usually puts goods, items or levels straight into the account, sends a
 * request through Ask and compares the result code, the goods and the reward list; 0 means done,
 * other numbers are refusals. A refused request must leave the account as it was, so many tests
 * read gold or counts before and after. Tests of storage edit Preferences, then load or log in
 * again. Where the day matters, the clock is set before the login, which reckons days and weeks
 * from it.
 */
#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/Random.h"
#include "engine/services/Preferences.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/Banners.h"
#include "tests/support/OfflineAccount.h"

// A fresh account of the sample content with the first heroine and much gold.
class LocalServer : public testing::Test {
 protected:
  LocalServer() {
    heroineUid = server.AddChar(1);
    heroine = account.GetCharData(heroineUid);
    run.Goods(eGOODSTYPE::GOLD) = 10'000'000;
  }

  // A request's answer; every answer leaves the queue free.
  template <class Request, class... Arguments>
  int Ask(Request request, const Arguments&... arguments) {
    // Puts one packet in the queue for the server to answer. A request that returned without an
    // answer would leave it there, and the check below would fail.
    account.AddProtocolData(ePacketType::Global, 1, std::int64_t{}, {});
    (server.*request)(arguments..., run.Answer());
    EXPECT_FALSE(account.IsProtocolData());
    return run.result;
  }
  std::int64_t Gold() const { return run.Goods(eGOODSTYPE::GOLD); }
  // Stores the account and reads it back. The heroine is looked up again so that later checks see
  // what was loaded.
  void Reload() {
    server.SaveLocalData();
    server.LoadLocalData();
    heroine = account.GetCharData(heroineUid);
  }
  std::shared_ptr<ItemData> Item(int tableid, int count) { return account.GetItemData(server.AddItem(tableid, count)); }

  // Stands before account and server, which are references taken from it; members are initialised
  // in the order of their declaration.
  OfflineAccount run;
  GameInfo& account = run.info();
  NetLocalSvr& server = run.server();
  std::int64_t heroineUid;
  std::shared_ptr<CharData> heroine;
  using Svr = NetLocalSvr;
  using Uids = std::vector<std::int64_t>;
};

TEST_F(LocalServer, AFreshAccountOwnsWhatTheSettingsSay) {
  const GameConfig& config = Tables::Config();
  EXPECT_EQ(account.GemList().size(), config.InitGemList.size());
  EXPECT_EQ(account.CardList().size(), config.InitCardList.size());
  EXPECT_EQ(account.GetItemIDCount(1001), 10);
  EXPECT_EQ(account.FacilityList().size(), Tables::Game().Facilitys.size());
  EXPECT_EQ(account.EventSetDataList().size(), Tables::Game().EventSets.size() + 2);  // one event has three steps
  EXPECT_EQ(account.EventSetDataList().front()->RewardItemCount.size(), 11u);
  EXPECT_EQ(account.MailTotalCount, static_cast<int>(account.MailList().size()));
  EXPECT_EQ(account.WeekMissionData().fMissionRemainCntSlot[0], 10u);
  EXPECT_EQ(heroine->EquipCostumeID, 1001);
  EXPECT_EQ(heroine->PassvieList.size(), 1u);
  // The fixture has added this heroine already, and a second one of the same kind is refused with
  // -1.
  EXPECT_EQ(server.AddChar(1), -1);
}

// The heroine is added and saved before any login has run on the emptied store. The login that
// follows must read that account and not begin a new one over it.
TEST_F(LocalServer, TheFirstLogInKeepsTheHeroineOfALobbyWithoutTheTitle) {
  Preferences::EraseAll();
  server.LoadLocalData();
  account.UserData().MainCharUID = server.AddChar(1);
  server.SaveLocalData();
  account.Send_ReqLogin(run.Answer());
  EXPECT_EQ(run.result, 0);
  EXPECT_TRUE(account.GetCharData(account.UserData().MainCharUID));
  EXPECT_EQ(account.FacilityList().size(), Tables::Game().Facilitys.size());
}

TEST_F(LocalServer, AnAccountWhoseDataWereDeletedStartsAnew) {
  // Once the old account is still in memory at the login, and once it was cleared there, too. Both
  // must give the starting gold and cards; the odd amount of gold or the additional card would
  // show that memory was trusted over the empty store.
  for (bool isModelCleared : {false, true}) {
    run.Goods(eGOODSTYPE::GOLD) = 123'456'789;
    server.AddCard(Tables::Config().InitCardList.front());
    Preferences::EraseAll();
    if (isModelCleared) account.SetPktInitData();
    account.Send_ReqLogin(run.Answer());
    EXPECT_EQ(run.Goods(eGOODSTYPE::GOLD), Tables::Config().InitGold);
    EXPECT_EQ(account.CardList().size(), Tables::Config().InitCardList.size());
    EXPECT_TRUE(account.CharList().empty());
  }
}

TEST_F(LocalServer, ADamagedAccountKeepsWhatIsLeft) {
  server.SaveLocalData();
  const std::size_t gems = account.GemList().size(), cards = account.CardList().size();
  // A gem without its table ID and a card whose ID no table knows are dropped alone, and the rest
  // stays. A facility that lost its entry is there again, since each row of the table needs one.
  for (const char* lost : {"TestCharUID", "GemData_TableID_0", "FacilityData_TableID_1"}) Preferences::Erase(lost);
  Preferences::SetInt("CardData_TableID_0", 999'999);
  account.Send_ReqLogin(run.Answer());
  EXPECT_EQ(Gold(), 10'000'000);
  EXPECT_EQ(account.GemList().size(), gems - 1);
  EXPECT_EQ(account.CardList().size(), cards - 1);
  for (const GameTable::Facility::Param& row : Tables::Game().Facilitys) EXPECT_TRUE(account.GetFacilityData(row.ID));
}

TEST_F(LocalServer, WhatALaterVersionBroughtOutlivesAnEarlierOne) {
  constexpr int kLaterCard = 999'999;
  server.SaveLocalData();
  Preferences::SetInt("CardData_TableID_0", kLaterCard);
  const std::size_t cards = account.CardList().size();
  // A login leaves out the card that the tables don't know, but the next save has to write it back
  // behind the known ones: of three cards, the known two go to 0 and 1 and the unknown one to 2.
  // The second round shows that it also survives being carried along twice.
  for (int start = 0; start < 2; ++start) {
    account.Send_ReqLogin(run.Answer());
    EXPECT_EQ(account.CardList().size(), cards - 1);
    server.SaveLocalData();
  }
  EXPECT_EQ(Preferences::GetInt("CardData_TableID_" + std::to_string(cards - 1)), kLaterCard);
}

TEST_F(LocalServer, TheFirstHeroineLendsThePlayerHerFace) {
  constexpr int kPendra = 3, kNadrel = 2;
  Preferences::EraseAll();
  account.Send_ReqLogin(run.Answer());
  // She with the higher ID comes first, so a choice by the lowest ID instead of the order of
  // arrival would give 2 and fail.
  for (int heroine : {kPendra, kNadrel}) server.AddChar(heroine);
  Reload();
  EXPECT_EQ(account.UserData().UserMarkID, kPendra);
}

TEST_F(LocalServer, ADayEndsAtMidnight) {
  // A Sunday evening, set before the login so that the account's day and week are counted from it.
  SetClock(DateTime::Of(2026, 5, 10, 18, 30), {});
  Preferences::EraseAll();
  account.Send_ReqLogin(run.Answer());
  EXPECT_EQ(account.ServerData().DayRemainTime, DateTime::Of(2026, 5, 11));
  const auto& missions = account.WeekMissionData().fMissionRemainCntSlot;
  // A copy, because missions is a reference and changes with the next request.
  const auto week = missions;
  EXPECT_EQ(Ask(&Svr::Proc_ReqReflashLoginBonus), 0);
  EXPECT_NE(missions, week);
  const auto afterOneDay = missions;
  SetClock(DateTime::Of(2026, 5, 11, 0, 5), {});  // she plays on, and a week begins
  EXPECT_EQ(Ask(&Svr::Proc_ReqReflashLoginBonus), 0);
  EXPECT_EQ(account.ServerData().DayRemainTime, DateTime::Of(2026, 5, 12));
  // The new week fills the counts up again and then takes off this day's login, so they stand just
  // where they stood after the first login of the old week.
  EXPECT_EQ(missions, afterOneDay);
  EXPECT_GT(account.ServerData().BannerList.front()->EndDate, DateTime::Of(2026, 5, 12));
}

TEST_F(LocalServer, AClockThatWasFarAheadLocksNothingForLong) {
  constexpr int kDailyCrystals = 2010;
  const DateTime today = DateTime::Of(2026, 5, 13, 18);
  // Everything that this login stores is dated almost three years ahead, as if the device's clock
  // had been wrong.
  SetClock(today.AddDays(1'000), {});
  Preferences::EraseAll();
  account.Send_ReqLogin(run.Answer());
  EXPECT_EQ(Ask(&Svr::Proc_ReqReflashLoginBonus), 0);
  StoreData bought(kDailyCrystals, 0);
  // A daily product bought a day later still; left as it is, its date would block the next
  // purchase for 1'001 days.
  bought.SetTime(today.AddDays(1'001));
  account.StoreList().push_back(std::make_shared<StoreData>(bought));
  server.SaveLocalData();

  SetClock(today, {});
  account.Send_ReqLogin(run.Answer());
  EXPECT_FALSE(GameSupport::IsPossibleLoginBonus()) << "nothing is given twice for it";
  SetClock(today.AddDays(1), {});
  EXPECT_TRUE(GameSupport::IsPossibleLoginBonus());
  // The date may be pulled back to a day ahead at most, so the product is free again soon.
  EXPECT_LE(account.GetStoreData(kDailyCrystals)->GetTime(), today.AddDays(1));
  // The 13th is a Wednesday, so the week that counts now ends on the coming Monday.
  EXPECT_EQ(account.WeekMissionData().fWeekMissionResetDate, DateTime::Of(2026, 5, 18));
}

TEST_F(LocalServer, ALogInFillsActionPointsButTakesNone) {
  // More than the login would fill up to, so a login that simply set the points would take some
  // away. From 0 it must raise them.
  run.Goods(eGOODSTYPE::AP) = 5000;
  server.SaveLocalData();
  account.Send_ReqLogin(run.Answer());
  EXPECT_EQ(run.Goods(eGOODSTYPE::AP), 5000);
  run.Goods(eGOODSTYPE::AP) = 0;
  server.SaveLocalData();
  account.Send_ReqLogin(run.Answer());
  EXPECT_GT(run.Goods(eGOODSTYPE::AP), 0);
}

TEST_F(LocalServer, ThingsInUseLockedOrNamedTwiceAreNeitherSoldNorUsedUp) {
  std::int64_t spare = server.AddWeapon(1001), locked = server.AddWeapon(1001), target = server.AddWeapon(1001);
  Ask(&Svr::Proc_WeaponLock, Uids{locked}, std::vector<bool>{true});
  // The spare weapon could be sold in each of these, so a refusal has to come before anything is
  // sold. 1 stands for a UID that is unknown or named twice, 2 for a locked weapon and 3 for one
  // that a heroine carries.
  const std::tuple<Uids, int> cases[] = {
      {{spare, 1}, 1}, {{spare, spare}, 1}, {{spare, locked}, 2}, {{spare, heroine->EquipWeaponUID}, 3}};
  std::size_t owned = account.WeaponList().size();
  std::int64_t gold = Gold();
  for (const auto& [uids, refusal] : cases) {
    EXPECT_EQ(Ask(&Svr::Proc_WeaponSell, uids), refusal);
    EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, target, false, uids, std::vector<MatItemData>()), 1);
  }
  // A weapon can't be its own material, neither for its level nor for its skill.
  EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, target, false, Uids{target}, std::vector<MatItemData>()), 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqSkillLvUpWeapon, target, 1, target), 1);
  EXPECT_EQ(account.WeaponList().size(), owned);
  EXPECT_EQ(Gold(), gold);
  EXPECT_EQ(Ask(&Svr::Proc_WeaponSell, Uids{spare, target}), 0);
  // Shows that the two were free to go all along; they bring 200 each.
  EXPECT_EQ(Gold(), gold + 400);
}

TEST_F(LocalServer, MaterialCountsAreAddedUp) {
  std::int64_t weapon = heroine->EquipWeaponUID;
  std::shared_ptr<ItemData> item = Item(1002, 3);
  // Each entry fits the stack of three, but together they ask for four. Checking the entries one
  // by one would let this pass.
  std::vector<MatItemData> twice = {MatItemData(item, 2), MatItemData(item, 2)};
  EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, weapon, true, Uids(), twice), 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, weapon, true, Uids(), std::vector<MatItemData>{{item, -1}}), 1);
  std::uint32_t left = account.WeekMissionData().fMissionRemainCntSlot[2];
  EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, weapon, true, Uids(), std::vector<MatItemData>{{item, 3}}), 0);
  // The mission counts level-ups and not materials, so three items take off one. The two refusals
  // above came before left was read.
  EXPECT_EQ(account.WeekMissionData().fMissionRemainCntSlot[2], left - 1);
  EXPECT_FALSE(account.GetItemData(1002));
  // Each of the three items is worth 500.
  EXPECT_EQ(account.GetWeaponData(weapon)->Exp, 1500);
}

TEST_F(LocalServer, AWeaponThatWakesPaysAndStartsAnew) {
  std::shared_ptr<WeaponData> weapon = account.GetWeaponData(heroine->EquipWeaponUID);
  Item(1004, 100);
  EXPECT_EQ(Ask(&Svr::Proc_ReqWakeWeapon, weapon->WeaponUID), 1);
  // A hundred materials give more experience than the weapon can take; it stops at level 20, from
  // where it can wake.
  EXPECT_EQ(Ask(&Svr::Proc_ReqLvUpWeapon, weapon->WeaponUID, true, Uids(),
                std::vector<MatItemData>{{account.GetItemData(1004), 100}}),
            0);
  EXPECT_EQ(weapon->Level, 20);
  EXPECT_EQ(Ask(&Svr::Proc_ReqWakeWeapon, weapon->WeaponUID), 1);  // without materials
  for (int id : {1053, 1054, 1055}) Item(id, 50);
  EXPECT_EQ(Ask(&Svr::Proc_ReqWakeWeapon, weapon->WeaponUID), 0);
  EXPECT_EQ(weapon->Wake, 1);
  // Waking trades the level for the wake step, so the weapon grows again from 1.
  EXPECT_EQ(weapon->Level, 1);
}

TEST_F(LocalServer, AGemMovesFromSocketToSocketAndItsOptionIsRolledAgain) {
  std::shared_ptr<WeaponData> first = account.GetWeaponData(heroine->EquipWeaponUID);
  std::shared_ptr<WeaponData> second = account.GetWeaponData(server.AddWeapon(1001));
  std::shared_ptr<GemData> gem = account.GemList().front();
  const std::array<int, 4> slots = {0, 1, 2, 3};
  using Gems = std::array<std::int64_t, 4>;
  // The list names one gem and leaves the other three places at 0, which stands for an empty
  // socket.
  EXPECT_EQ(Ask(&Svr::Proc_GemWeaponEquip, first->WeaponUID, Gems{gem->GemUID}, slots), 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqSellGemList, Uids{gem->GemUID}), 3);
  // No removal is asked for: putting the gem into the second weapon has to clear its socket in the
  // first, or one gem would serve two weapons.
  EXPECT_EQ(Ask(&Svr::Proc_GemWeaponEquip, second->WeaponUID, Gems{gem->GemUID}, slots), 0);
  EXPECT_EQ(first->SlotGemUID[0], 0);
  EXPECT_EQ(second->SlotGemUID[0], gem->GemUID);

  // Set by hand, since a gem has to be at its highest level before it wakes.
  gem->Level = Tables::Config().GemMaxLevel;
  Item(1057, 50);
  EXPECT_EQ(Ask(&Svr::Proc_ReqWakeGem, gem->GemUID), 0);
  int option = gem->RandOptID[0];
  EXPECT_GT(option, 0);
  std::int64_t gold = Gold();
  EXPECT_EQ(Ask(&Svr::Proc_ReqResetOptGem, gem->GemUID, 1), 1);  // that slot is closed
  EXPECT_EQ(Gold(), gold);
  // No roll is waiting yet, so there is nothing to choose between.
  EXPECT_EQ(Ask(&Svr::Proc_ReqResetOptSelectGem, gem->GemUID, true), 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqResetOptGem, gem->GemUID, 0), 0);
  EXPECT_LT(Gold(), gold);
  // false keeps the old option and drops the new one. The gold for the roll stays spent, and -1
  // says that no roll is waiting.
  EXPECT_EQ(Ask(&Svr::Proc_ReqResetOptSelectGem, gem->GemUID, false), 0);
  EXPECT_EQ(gem->RandOptID[0], option);
  EXPECT_EQ(gem->TempOptIndex, -1);
}

TEST_F(LocalServer, ACardIsInOnePlaceAlsoAfterARestart) {
  std::shared_ptr<CardData> a = account.CardList()[0], b = account.CardList()[1];
  std::int64_t friendUid = server.AddChar(2);
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, a->CardUID, heroineUid, 0), 0);
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, b->CardUID, heroineUid, 2), 0);
  // Slot 2 is taken by b, so the two change places: b goes to slot 0, where a was, and slot 1
  // stays empty.
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, a->CardUID, heroineUid, 2), 0);
  EXPECT_EQ(heroine->EquipCard, (std::array<std::int64_t, 3>{b->CardUID, 0, a->CardUID}));
  EXPECT_EQ(b->PosSlot, 0);
  // A heroine has the slots 0 to 2.
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, a->CardUID, heroineUid, 3), 1);

  Reload();
  // Cards go by their UIDs from here on, since a and b were fetched before the load.
  std::int64_t card = heroine->EquipCard[2];
  EXPECT_EQ(account.GetCardData(card)->PosValue, heroineUid);
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, card, friendUid, 0), 0);
  EXPECT_EQ(heroine->EquipCard[2], 0);
  // The one that it displaces is free again.
  EXPECT_EQ(Ask(&Svr::Proc_CardCharEquip, heroine->EquipCard[0], friendUid, 0), 0);
  EXPECT_EQ(account.GetCardData(card)->PosKind, 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityCardEquip, card, 1, +eContentsPosKind::FACILITY), 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityCardEquip, card, 2, +eContentsPosKind::FACILITY), 1);
  // Unlike a weapon in use, a card at work in a facility may be sold. The sale has to clear the
  // facility's slot, or it would name a card that is gone.
  EXPECT_EQ(Ask(&Svr::Proc_CardSell, Uids{card}), 0);
  EXPECT_EQ(account.GetFacilityData(1)->EquipCardUID, 0);
}

TEST_F(LocalServer, AFavourRewardIsGivenOnce) {
  std::shared_ptr<CardBookData> book = account.GetCardBookData(1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFavorLvRewardCard, 1, 1), 1);
  // Far more than the levels need; the level stops at its maximum, and the book gets its flag.
  server.AddCardFavorExp(1, 1'000'000);
  EXPECT_EQ(book->FavorLevel, Tables::Config().CardFavorMaxLevel);
  EXPECT_TRUE(book->IsOnFlag(eBookStateFlag::MAX_FAVOR_LV));
  // Reward 3 can be taken while 1 and 2 are still waiting. Each has a flag of its own in the book,
  // and that flag refuses the second try.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFavorLvRewardCard, 1, 3), 0);
  EXPECT_EQ(account.RewardList().size(), 1u);
  EXPECT_TRUE(book->IsOnFlag(eBookStateFlag::FAVOR_RWD_GET_3));
  EXPECT_EQ(Ask(&Svr::Proc_ReqFavorLvRewardCard, 1, 3), 1);
}

TEST_F(LocalServer, ASupporterIsFullyGrownInWhicheverOrder) {
  const auto card = account.GetCardData(server.AddCard(8)), other = account.GetCardData(server.AddCard(8));
  const auto book = account.GetCardBookData(8);
  // Written straight into the card, so no request has looked at its growth yet and the book stays
  // without the flag. It must come with the skill, the last step here.
  card->Level = GameSupport::GetMaxLevelCard(*card);
  other->SkillLv = GameSupport::GetMaxSkillLevelCard();
  run.Goods(eGOODSTYPE::GOLD) = 1'000'000;
  EXPECT_FALSE(book->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  EXPECT_EQ(Ask(&Svr::Proc_ReqSkillLvUpCard, card->CardUID, 1, other->CardUID), 0);
  EXPECT_TRUE(book->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  EXPECT_GT(GameSupport::GetCardFavorLevelExpGauge(8, 1, 150), 0);
}

TEST_F(LocalServer, TheBookKnowsWhoIsFullyGrownAlsoInOlderAccounts) {
  const auto weapon = account.GetWeaponData(server.AddWeapon(1001));
  const auto card = account.GetCardData(server.AddCard(8)), grown = account.GetCardData(server.AddCard(9));
  weapon->Wake = GameSupport::GetWeaponMaxWake(*weapon);
  // Follows Wake, because the highest level is asked of the weapon as it now stands.
  weapon->Level = GameSupport::GetWeaponMaxLevel(*weapon);
  // Both cards reach the highest level of a card that hasn't woken, but only one of them wakes
  // below. The other must stay without a flag, since level alone isn't enough.
  for (const auto& each : {card, grown}) each->Level = GameSupport::GetMaxLevelCard(*each);
  grown->Wake = GameSupport::GetCardMaxWake(*grown);
  grown->Level = GameSupport::GetMaxLevelCard(*grown);  // as her card shows her; her skill is at its first level
  // No request made this growth, so the store holds grown things without flags, as an older
  // account does; the login has to work the flags out.
  server.SaveLocalData();
  account.Send_ReqLogin(run.Answer());
  EXPECT_TRUE(account.GetWeaponBookData(1001)->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  EXPECT_TRUE(account.GetCardBookData(9)->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  EXPECT_FALSE(account.GetCardBookData(8)->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
}

TEST_F(LocalServer, WhatComesIsMarkedAsNewUntilItWasSeen) {
  Reload();
  for (const auto& card : account.CardList()) EXPECT_FALSE(card->New) << "a new account's own";
  server.AddMail(eMailType::Login, "", +eREWARDTYPE::CARD, 8, 1);
  // Goes through a mail, because that is how things come in play; the mark must then outlive a
  // login.
  EXPECT_EQ(Ask(&Svr::Proc_ReqMailTakeProductList, std::vector{account.MailList().back()->MailUID}), 0);
  EXPECT_TRUE(account.CardList().back()->New);
  account.Send_ReqLogin(run.Answer());
  EXPECT_TRUE(account.CardList().back()->New);
  account.DeleteNewCard();  // as the inventory does
  // The cleared mark has to be stored as well, or the card would be new again after each start.
  account.Send_ReqLogin(run.Answer());
  EXPECT_FALSE(account.CardList().back()->New);
}

TEST_F(LocalServer, ASceneThatOpensIsMarkedInTheBook) {
  constexpr int kPendra = 3, kSoveth = 13, kEnough = 100'000'000;
  constexpr int kSupporter = 7;
  for (const int id : {kPendra, kSoveth}) {
    const auto grown = account.GetCharData(server.AddChar(id));
    // Both get the same grade and experience, so only the tables can make the difference in the
    // mark.
    grown->Grade = 6;
    server.AddCharExp(*grown, kEnough);
    EXPECT_EQ(Preferences::Has("NCharBook_Favor_" + std::to_string(id)), id == kPendra) << "only she has one";
  }
  server.AddCard(kSupporter);
  server.AddCardFavorExp(kSupporter, kEnough);
  EXPECT_TRUE(Preferences::Has("NCardBook_Favor_7"));
}

TEST_F(LocalServer, APurchaseIsPaidForWhatItBrings) {
  std::int64_t& cash = run.Goods(eGOODSTYPE::CASH);
  // Both are set, as the second one follows the first through the purchases below.
  cash = account.UserData().HardCash = 1000;
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 102, false), 0);  // a heroine for 600
  EXPECT_EQ(cash, 400);
  EXPECT_TRUE(account.GetCharDataByTableID(2));
  std::uint32_t left = account.WeekMissionData().fMissionRemainCntSlot[5];
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 103, false), 1);
  EXPECT_EQ(cash, 400);

  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 5, false), 0);  // ten draws, once at half of 300, with points on top
  // 400 less 150. The ten draws also bring ten points and take ten off the mission, one for each.
  EXPECT_EQ(cash, 250);
  EXPECT_EQ(account.RewardList().size(), 10u);
  EXPECT_EQ(account.RewardGachaSupporterPoint, 10);
  EXPECT_EQ(account.WeekMissionData().fMissionRemainCntSlot[5], left - 10);
  // The half price is gone after one use, so this would cost 300, and only 250 are there.
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 5, false), 1);
  EXPECT_EQ(account.UserData().HardCash, 250);

  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 2011, false), 0);  // cash for money
  EXPECT_EQ(cash, 550);
  EXPECT_EQ(account.UserData().HardCash, 550);
  cash = 600;
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 102, false), 0);  // she is there already
  EXPECT_EQ(cash, 600);
  // The request succeeds but takes nothing, and the reward carries -1 in place of a new UID.
  EXPECT_EQ(account.RewardList().front().UID, -1);
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, 1, false), 1);
}

TEST_F(LocalServer, ThingsInSeveralStacksPayTogether) {
  constexpr int kTicket = 2003, kTenDrawsForTickets = 10;
  const int owned = account.GetItemIDCount(kTicket);
  account.ItemList().push_back(std::make_shared<ItemData>(*Item(kTicket, 4)));
  account.ItemList().back()->ItemUID = 1;
  // Brings the two stacks to eleven whatever the account owned: owned + 4 and 7 - owned. Ten draws
  // take ten, more than at least one of the stacks can be sure to hold, and leave one.
  account.ItemList().back()->Count = 7 - owned;
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, kTenDrawsForTickets, false), 0);
  EXPECT_EQ(account.GetItemIDCount(kTicket), 1);
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, kTenDrawsForTickets, false), 1);
}

TEST_F(LocalServer, DrawsFollowTheWeights) {
  Random::Seed(42);
  GameTable::Random::Param rows[4];
  const int weights[] = {1, 0, 30, 69};
  Svr::DropTableList group;
  for (int i = 0; i < 4; ++i) {
    rows[i].Prob = weights[i];
    group.push_back(&rows[i]);
  }
  int drawn[4] = {};
  // The draw gives a pointer into rows, so the distance from its start is the index.
  for (int i = 0; i < 100'000; ++i) ++drawn[Svr::GetStoreDropRandom(group) - rows];
  // The weights add up to 100, so 100'000 draws give about 1000 for each point of weight, such as
  // 69'000 for the last row. 450 is some three standard deviations for the larger two; a row of
  // weight 0 may not come up at all.
  for (int i = 0; i < 4; ++i) EXPECT_NEAR(drawn[i], weights[i] * 1000, weights[i] == 0 ? 0 : 450) << i;
  EXPECT_EQ(Svr::GetStoreDropRandom({}), nullptr);
}

TEST_F(LocalServer, AWonStagePaysOnceAndLosesItsTicketOnce) {
  server.AddUserExp(10'000);  // so that no new rank brings points
  std::int64_t& points = run.Goods(eGOODSTYPE::AP);
  // Just what one start costs, so the second start is refused.
  points = 6;
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageStart, 2, heroineUid), 0);
  EXPECT_EQ(points, 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageStart, 2, heroineUid), 1);
  Ask(&Svr::Proc_CardCharEquip, account.CardList().front()->CardUID, heroineUid, 0);

  std::int64_t gold = Gold(), cash = run.Goods(eGOODSTYPE::CASH);
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, 2, heroineUid, 60'000, 0, 0, true, true, false), 0);
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::GOLD], 0);
  // The end takes no points, as the start was paid already.
  EXPECT_EQ(points, 0);
  EXPECT_EQ(account.GameResultData().ClearMissionIDList, (std::vector<int>{1, 2}));
  EXPECT_EQ(account.RewardList().size(), 1u);  // the luck box of the first card
  account.GameResultData().Init();
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, 2, heroineUid, 60'000, 150, 5, true, true, true), 0);
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::GOLD], 690);
  // This win completes the last mission, which brings the crystals. Further down the same win
  // brings none, because its missions stay done.
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::CASH], Tables::Config().StageMissionClearCash);
  EXPECT_EQ(account.RewardList().size(), 4u);
  EXPECT_GE(Gold(), gold + 690);
  EXPECT_GT(run.Goods(eGOODSTYPE::CASH), cash);
  EXPECT_TRUE(account.GetMonsterBookData(102));
  Ask(&Svr::Proc_ReqStageEnd, 2, heroineUid, 60'000, 0, 0, true, true, true);
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::CASH], 0);
}

TEST_F(LocalServer, AStartCostsWhatItsScreenShows) {
  std::int64_t &points = run.Goods(eGOODSTYPE::AP), &trials = run.Goods(eGOODSTYPE::BP);
  // Fills both purses to 50 before each start and gives what was taken from each: action points
  // first, then the points for trials.
  const auto cost = [&](int stage) {
    points = trials = 50;
    EXPECT_EQ(Ask(&Svr::Proc_ReqStageStart, stage, heroineUid), 0);
    return std::pair(50 - points, 50 - trials);
  };
  SetClock(DateTime::Of(2026, 12, 21, 12), {});  // Monday
  EXPECT_EQ(cost(60011), std::pair(5l, 0l));     // its day
  // Another stage of that sort, whose day it isn't, costs the full ten.
  EXPECT_EQ(cost(60021), std::pair(10l, 0l));
  EXPECT_EQ(cost(80001), std::pair(0l, 1l));

  // A stage that was broken off and stored. Starting the same one again is free, while another
  // stage costs its usual six.
  Preferences::SetInt("SAVE_STAGE_ID_", 2);
  Preferences::SetInt("SAVE_STAGE_BATTLE_AREA_ID_", 1);
  EXPECT_EQ(cost(2), std::pair(0l, 0l));  // it goes on
  EXPECT_EQ(cost(3), std::pair(6l, 0l));
}

TEST_F(LocalServer, AStageMayBePaidAndRewardedSeveralTimes) {
  server.AddUserExp(10'000);  // so that no new rank brings points
  std::int64_t& points = run.Goods(eGOODSTYPE::AP);
  points = 50;
  // Index 2 stands for three runs in one: three times the price and three times the rewards.
  account.SelectMultipleIndex = 2;
  // The missions aren't done before this win, so it still counts as a single run in spite of the
  // index.
  Ask(&Svr::Proc_ReqStageEnd, 4, heroineUid, 60'000, 150, 0, true, true, true);
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::GOLD], 920) << "only once its missions are done";
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageStart, 4, heroineUid), 0);
  EXPECT_EQ(points, 50 - 3 * 6);
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, 4, heroineUid, 60'000, 150, 5, true, true, true), 0);
  EXPECT_EQ(account.GameResultData().Goods[+eGOODSTYPE::GOLD], 3 * 920);
  // Three rewards for each of the three runs.
  EXPECT_EQ(account.RewardList().size(), 9u);

  // It asks for two supporters that protect; the first one brings something, too.
  const auto protects = [](const GameTable::Card::Param& row) { return row.Type == +eCARDTYPE::PROTECT; };
  const auto supporters = Tables::Game().FindAllCard(protects);
  // Two protecting supporters fulfil the stage's wish, which adds one reward, and the first adds
  // one of its own. So each run brings five instead of three, fifteen in all.
  for (std::size_t slot : {0, 1}) heroine->EquipCard[slot] = server.AddCard(supporters.at(slot)->ID);
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, 4, heroineUid, 60'000, 0, 5, true, true, true), 0);
  EXPECT_EQ(account.RewardList().size(), 15u);
  account.SelectMultipleIndex = 0;
}

TEST_F(LocalServer, EachNewRankBringsAMailAndItsActionPoints) {
  account.MailList().clear();
  run.Goods(eGOODSTYPE::AP) = 0;
  int before = account.UserData().Level;
  // No start comes before these wins, so no points are spent, and any that appear came with a
  // rank.
  for (int i = 0; i < 10; ++i) Ask(&Svr::Proc_ReqStageEnd, 1, heroineUid, 60'000, 0, 0, false, false, false);
  int gained = account.UserData().Level - before;
  ASSERT_GT(gained, 0);
  EXPECT_EQ(account.MailList().size(), static_cast<std::size_t>(gained));
  // One mail for each rank, in order, so the last one names the rank reached now.
  EXPECT_EQ(account.MailList().back()->MailTypeValue, std::to_string(account.UserData().Level));
  EXPECT_GT(run.Goods(eGOODSTYPE::AP), 0);
}

TEST_F(LocalServer, OnlyABetterTimeReplacesARecord) {
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(
      [](const GameTable::Stage::Param& row) { return row.StageType == +eSTAGETYPE::STAGE_TIMEATTACK; });
  ASSERT_TRUE(stage);
  // A lower number is better in spite of the field's name: 61'000 leaves the record alone, 60'000
  // replaces it.
  const std::pair<int, int> runs[] = {{60'500, 60'500}, {61'000, 60'500}, {60'000, 60'000}};
  for (auto [time, best] : runs) {
    EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, stage->ID, heroineUid, time, 0, 0, false, false, false), 0);
    EXPECT_EQ(account.GetTimeAttackClearData(stage->ID)->HighestScore, best);
  }
  EXPECT_EQ(account.TimeAttackClearList().size(), 1u);

  // One that ended is shown no longer, so any time is better.
  SetClock(GameSupport::GetCurrentServerTime().AddDays(16), {});
  // Worse than the 60'000 on record, yet it is kept, since sixteen days later that record has
  // ended.
  EXPECT_EQ(Ask(&Svr::Proc_ReqStageEnd, stage->ID, heroineUid, 62'000, 0, 0, false, false, false), 0);
  EXPECT_EQ(account.GetTimeAttackClearData(stage->ID)->HighestScore, 62'000);
}

TEST_F(LocalServer, AFacilityMakesWhatIsPaidFor) {
  SetClock(DateTime::Of(2026, 5, 1, 12), {});
  account.GetFacilityData(6)->Level = 1;
  std::shared_ptr<ItemData> material = Item(1001, 100);
  int owned = material->Count;
  std::int64_t gold = Gold();
  EXPECT_EQ(Ask(&Svr::Proc_FacilityItemEquip, 6, std::int64_t{1}, 10), 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 6, std::int64_t{-1}, 0), 1);
  // Each piece takes two of the material and 100 gold, so three take 6 and 600. The number given
  // here counts, not the 10 set before.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 6, std::int64_t{-1}, 3), 0);
  EXPECT_EQ(material->Count, owned - 6);
  EXPECT_EQ(Gold(), gold - 600);
  // Cancelling gives back all that the start took, materials and gold alike.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityCancel, 6), 0);
  EXPECT_EQ(material->Count, owned);
  EXPECT_EQ(Gold(), gold);

  Ask(&Svr::Proc_FacilityItemEquip, 6, std::int64_t{1}, 3);
  Ask(&Svr::Proc_ReqFacilityOperation, 6, std::int64_t{-1}, 3);
  // Refused because the time isn't over, and next because there is no item yet to shorten it with.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityComplete, 6, std::int64_t{0}), 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityComplete, 6, std::int64_t{1056}), 1);
  Item(1056, 3);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityComplete, 6, std::int64_t{1056}), 0);  // 30 minutes take one of them
  EXPECT_EQ(account.GetItemIDCount(1056), 2);
  EXPECT_EQ(account.GetItemIDCount(1002), 3);
  // The finished work was handed out, so there is nothing to collect a second time.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityComplete, 6, std::int64_t{0}), 1);
}

TEST_F(LocalServer, WhoTrainsIsBusy) {
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 1, heroineUid, 1), 1);  // it isn't open yet
  for (const std::shared_ptr<FacilityData>& facility : account.FacilityList()) facility->Level = 5;
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 1, heroineUid, 1), 0);
  // The facility is open by now; it is the heroine who isn't free, as she trains in the first one.
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 2, heroineUid, 1), 1);
  std::int64_t weapon = server.AddWeapon(1001);
  EXPECT_EQ(Ask(&Svr::Proc_FacilityItemEquip, 4, weapon, 1), 0);
  EXPECT_EQ(Ask(&Svr::Proc_ReqFacilityOperation, 4, std::int64_t{-1}, 1), 0);
  // The same refusal as for a weapon that a heroine carries. While it is worked on, another
  // facility can't have it either.
  EXPECT_EQ(Ask(&Svr::Proc_WeaponSell, Uids{weapon}), 3);
  EXPECT_EQ(Ask(&Svr::Proc_FacilityItemEquip, 3, weapon, 1), 1);
}

TEST_F(LocalServer, ItemsAreUsedByTheirKind) {
  std::int64_t points = run.Goods(eGOODSTYPE::AP);
  std::shared_ptr<ItemData> refill = Item(2001, 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, refill->ItemUID, 2, 0), 0);
  EXPECT_GT(run.Goods(eGOODSTYPE::AP), points);
  EXPECT_FALSE(account.GetItemData(2001));

  std::shared_ptr<ItemData> choice = Item(2006, 2);
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, choice->ItemUID, 1, 99), 1);  // no such choice
  // Two are used at once, and the one choice holds for both, so the reward comes twice.
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, choice->ItemUID, 2, 3), 0);
  EXPECT_EQ(account.RewardList().size(), 2u);
  EXPECT_EQ(account.RewardList().front().Index, 333);
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, Item(2007, 3)->ItemUID, 3, 0), 0);
  EXPECT_EQ(account.RewardList().size(), 3u);

  std::shared_ptr<ItemData> heroines = Item(20033, 3);
  server.AddChar(4);
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, heroines->ItemUID, 1, 1), 1);  // she is there already
  EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, heroines->ItemUID, 2, 2), 0);  // and the next one comes once
  // Two were asked for, but a heroine can't come twice, so only one of the three is used up.
  EXPECT_EQ(heroines->Count, 2);
  EXPECT_EQ(account.RewardList().size(), 1u);

  // 1 is for a UID that nobody has, 2 for more than the stack holds, 3 and 4 for items whose kind
  // isn't used in this way.
  const std::tuple<std::int64_t, int, int> refusals[] = {
      {1, 1, 1}, {Item(2002, 1)->ItemUID, 9, 2}, {Item(1001, 1)->ItemUID, 1, 3}, {Item(2003, 1)->ItemUID, 1, 4}};
  for (auto [uid, count, refusal] : refusals) EXPECT_EQ(Ask(&Svr::Proc_ReqUseItem, uid, count, 0), refusal);
  // Taking away -5 would add five items, so a count below zero has to be refused.
  EXPECT_EQ(Ask(&Svr::Proc_ReqSellItemList, account.GetItemData(1001)->ItemUID, -5), 2);
}

TEST_F(LocalServer, WeeklyRewardsAreForMissionsThatAreDone) {
  account.MailList().clear();
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{2}), 1);
  account.WeekMissionData().fMissionRemainCntSlot[2] = 0;
  // Mission 2 alone would be fine now, but naming it twice refuses the whole request, and no mail
  // is sent.
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{2, 2}), 1);
  EXPECT_TRUE(account.MailList().empty());
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{2, 7}), 1);  // a bonus behind two of them
  account.WeekMissionData().fMissionRemainCntSlot[3] = 0;
  // What stands earlier in the same list already counts: 2 and 3 open the bonus 7 that was refused
  // with 2 alone.
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{2, 3, 7}), 0);
  // One bit for each reward taken: 4 + 8 + 128 is 0x8c, for 2, 3 and 7.
  EXPECT_EQ(account.WeekMissionData().fMissionRewardFlag, 0x8cu);
  EXPECT_EQ(account.MailList().size(), 3u);
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{2}), 1);
}

TEST_F(LocalServer, RewardsThatWereLeftWhenTheWeekEndedComeByMail) {
  SetClock(DateTime::Of(2026, 5, 17, 18), {});
  Preferences::EraseAll();
  account.Send_ReqLogin(run.Answer());
  WeekMissionData& week = account.WeekMissionData();
  week.fMissionRemainCntSlot[0] = week.fMissionRemainCntSlot[2] = 0;
  // One reward is taken by hand and must not come again by mail. Together with mission 2 it opens
  // the bonus at index 7.
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardWeekMission, std::vector<int>{0}), 0);
  account.MailList().clear();
  server.SaveLocalData();

  SetClock(DateTime::Of(2026, 5, 18, 7), {});
  // The second login must not send the mails again.
  for (int logins = 0; logins < 2; ++logins) account.Send_ReqLogin(run.Answer());
  ASSERT_EQ(account.MailList().size(), 2u) << "mission 2, and the bonus that it opened";
  const auto rewards = RowsOfGroup(Tables::Game().FindWeeklyMissionSet(1)->RewardGroupID);
  for (std::size_t i = 0; i < 2; ++i) {
    EXPECT_EQ(account.MailList()[i]->ProductIndex, static_cast<std::uint32_t>(rewards[i == 0 ? 2 : 7]->ProductIndex));
    EXPECT_EQ(account.MailList()[i]->ProductValue, static_cast<std::uint32_t>(rewards[i == 0 ? 2 : 7]->ProductValue));
  }
  // The new week starts with no reward taken, though some were last week.
  EXPECT_EQ(week.fMissionRewardFlag, 0u);
}

TEST_F(LocalServer, AnAchievementIsRewardedStepByStep) {
  std::shared_ptr<AchieveData> rank = account.GetAchieveData(2);
  account.UserData().Level = 5;
  std::int64_t cash = run.Goods(eGOODSTYPE::CASH);
  // Number 1 isn't done, but the request succeeds for the one that is. A list in which nothing is
  // done, as below, gives 2.
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardTakeAchieve, std::vector<int>{2, 1}), 0);
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), cash + 10);
  EXPECT_EQ(rank->GroupOrder, 2);
  // The reward counts towards another achievement, which collects the contribution.
  EXPECT_EQ(account.GetAchieveData(Tables::Config().AchieveContributionGroupID)->Value, 10);
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardTakeAchieve, std::vector<int>{2}), 2);
}

TEST_F(LocalServer, AchievementsAreRewardedTogether) {
  account.UserData().Level = 5;
  // The value and the heroine's level are both raised, so that they agree whichever is looked at.
  account.GetAchieveData(11)->Value = 10;  // a heroine's level
  if (auto heroine = account.GetCharDataByTableID(1)) heroine->Level = 10;
  const std::int64_t cash = run.Goods(eGOODSTYPE::CASH);
  EXPECT_EQ(Ask(&Svr::Proc_ReqRewardTakeAchieve, std::vector<int>{1, 2, 11}), 0);  // the first isn't done
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), cash + 20);
  EXPECT_EQ(account.GetAchieveData(1)->GroupOrder, 1);
}

TEST_F(LocalServer, ABoxOfTheStoreIsOpenedOnce) {
  // The item's table value names the store product that opens it. Buying that product uses up the
  // box, so the second purchase finds nothing to pay with.
  const int product = Item(2005, 1)->TableData->Value;
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, product, false), 0);
  EXPECT_EQ(account.RewardList().size(), 3u);
  EXPECT_FALSE(account.GetItemData(2005));
  EXPECT_EQ(Ask(&Svr::Proc_Purchase, product, false), 1);
}

TEST_F(LocalServer, AHeroineBringsHerMark) {
  EXPECT_FALSE(account.IsUserMark(7));
  server.AddChar(7);
  EXPECT_TRUE(account.IsUserMark(7));
}

TEST_F(LocalServer, TheLoginBonusGoesOnFromGroupToGroup) {
  // The clock stands still here; each request counts as one more day. The seventh still belongs to
  // the first group, and the eighth begins the next at 1.
  for (int day = 1; day <= 7; ++day) {
    EXPECT_EQ(Ask(&Svr::Proc_ReqReflashLoginBonus), 0);
    EXPECT_EQ(account.MailList().back()->MailTypeValue, std::to_string(day));
  }
  EXPECT_EQ(account.UserData().LoginBonusGroupID, 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqReflashLoginBonus), 0);
  EXPECT_EQ(account.UserData().LoginBonusGroupID, 2);
  EXPECT_EQ(account.UserData().LoginBonusGroupCnt, 1);
}

TEST_F(LocalServer, EventPrizesArePaidAndGiven) {
  int price = Tables::Config().EvtResetGachaReqCnt;
  Item(3001, price * 2);
  // There are items for two draws, so three are refused before any prize is given.
  EXPECT_EQ(Ask(&Svr::Proc_ReqEventRewardTake, 1, 3, 1, 0), 1);
  // Leaves only two prizes of one kind, so both draws are certain and bring 20 in all. The list
  // has five places, and the draw brings it back to its full eleven.
  account.GetEventSetData(1)->RewardItemCount = {0, 2, 0, 0, 0};  // 10 cash each
  std::int64_t cash = run.Goods(eGOODSTYPE::CASH);
  EXPECT_EQ(Ask(&Svr::Proc_ReqEventRewardTake, 1, 2, 1, 0), 0);
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), cash + 20);
  EXPECT_FALSE(account.GetItemData(3001));
  EXPECT_EQ(account.GetEventSetData(1)->RewardItemCount, std::vector<int>(11));
  // The last step has none after it, so a further reset fills up step 3 again.
  for (int step : {2, 3, 3}) {
    EXPECT_EQ(Ask(&Svr::Proc_ReqEventRewardReset, 1), 0);
    EXPECT_EQ(account.GetEventSetData(1)->RewardStep, step);
  }
  EXPECT_EQ(account.GetEventSetData(1)->RewardItemCount, (std::vector<int>{1, 5, 10, 10, 10, 10, 10, 10, 10, 10, 14}));
  Reload();
  EXPECT_TRUE(FindBanner(eBannerType::EVENT_MAINBG, 1)) << "the event keeps its pictures";

  Item(3002, 10);
  EXPECT_EQ(Ask(&Svr::Proc_ReqEventRewardTake, 2, 1, 1, 1), 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqEventRewardTake, 2, 1, 1, 0), 0);
  EXPECT_EQ(account.GetItemIDCount(1002), 5);
  EXPECT_FALSE(account.GetItemData(3002));
}

TEST_F(LocalServer, MailsBringWhatTheyHoldOnce) {
  std::int64_t hard = account.UserData().HardCash;
  std::uint64_t cash = server.AddMail(eMailType::Rank, "2", +eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, 50);
  std::uint64_t costume = server.AddMail(eMailType::Rank, "2", +eREWARDTYPE::COSTUME, 1002, 1);
  int count = account.MailTotalCount;
  // The same mail named twice pays once, and an unknown UID is passed over without refusing the
  // rest. So two mails go, and the crystals rise by 50 and not by 100.
  EXPECT_EQ(Ask(&Svr::Proc_ReqMailTakeProductList, std::vector<std::uint64_t>{cash, cash, costume, 1}), 0);
  EXPECT_EQ(account.MailTotalCount, count - 2);
  EXPECT_EQ(account.UserData().HardCash, hard + 50);
  EXPECT_TRUE(account.HasCostume(1002));

  costume = server.AddMail(eMailType::Rank, "2", +eREWARDTYPE::COSTUME, 1002, 1);
  EXPECT_EQ(Ask(&Svr::Proc_ReqMailTakeProductList, std::vector<std::uint64_t>{costume}), 0);
  EXPECT_TRUE(account.GetMailData(costume));  // it would bring nothing
  EXPECT_TRUE(account.RewardList().empty());

  // A second past its end, so asking for the list has to drop it and lower the total with it.
  account.MailList().front()->RemainTime = DateTime::Now().AddSeconds(-1);
  std::size_t mails = account.MailList().size();
  EXPECT_EQ(Ask(&Svr::Proc_ReqMailList, std::uint64_t{0}, 20u), 0);
  EXPECT_EQ(account.MailList().size(), mails - 1);
  EXPECT_EQ(account.MailTotalCount, static_cast<int>(mails) - 1);
}

TEST_F(LocalServer, RoomGoodsTakeTheirPriceAndRoomPoints) {
  run.Goods(eGOODSTYPE::ROOMPOINT) = 60;
  std::int64_t gold = Gold();
  EXPECT_EQ(Ask(&Svr::Proc_RoomPurchase, 2), 0);
  EXPECT_EQ(Gold(), gold - 3000);
  // It costs 50 room points beside the gold.
  EXPECT_EQ(run.Goods(eGOODSTYPE::ROOMPOINT), 10);
  EXPECT_TRUE(account.IsRoomFunc(12));
  run.Goods(eGOODSTYPE::ROOMPOINT) = 500;
  // Refused since it is owned already, although gold and points would do, and the points stay.
  EXPECT_EQ(Ask(&Svr::Proc_RoomPurchase, 2), 1);
  EXPECT_EQ(run.Goods(eGOODSTYPE::ROOMPOINT), 500);
}

TEST_F(LocalServer, ARoomThingPricedInRoomPointsNeedsBothAmounts) {
  const GameTable& content = Tables::Game();
  static GameTable tables;
  tables.StoreRooms = {{.ID = 1,
                        .ProductType = +eREWARDTYPE::ROOMFIGURE,
                        .ProductIndex = 99,
                        .PurchaseType = +eGOODSTYPE::ROOMPOINT,
                        .PurchaseValue = 100,
                        .NeedRoomPoint = 50}};
  tables.RoomFigures = {{.ID = 99}};
  Tables::SetGame(tables);
  // The price and the needed points come out of the same purse and add up: 100 + 50. 149 would
  // cover either one alone, but not both.
  for (auto [points, result, left] : {std::tuple(149, 1, 149), std::tuple(150, 0, 0)}) {
    run.Goods(eGOODSTYPE::ROOMPOINT) = points;
    EXPECT_EQ(Ask(&Svr::Proc_RoomPurchase, 1), result);
    EXPECT_EQ(run.Goods(eGOODSTYPE::ROOMPOINT), left);
  }
  // The tables are shared by the whole process, so the sample content has to go back for the tests
  // that follow.
  Tables::SetGame(content);
}

TEST_F(LocalServer, ScreensGoOnWithTheRecordsTheyShow) {
  const auto facility = account.GetFacilityData(1);
  account.UserData().NextPlaySpecialModeTableID = 20'002;
  Ask(&Svr::Proc_ReqSetTutorialFlag, std::int64_t{1});  // its first lesson ends over the facility's panel
  Ask(&Svr::Proc_ReqSetTutorialVal, 11, 1);
  Ask(&Svr::Proc_ReqTimeAtkRankingList);
  // Compares the pointers: a screen keeps the record it was opened with, so a request has to
  // change that object and not put another in its place.
  EXPECT_EQ(account.GetFacilityData(1), facility);
  EXPECT_EQ(account.UserData().NextPlaySpecialModeTableID, 20'002) << "an item may have chosen it";
}

TEST_F(LocalServer, WhatHappensOnTheWayToTheTitleLeavesTheStoredAccountWhole) {
  server.SaveLocalData();
  // Empties the account in memory only. A request answered in this state must not save the
  // emptiness over the stored heroine.
  account.SetPktInitData();
  EXPECT_EQ(Ask(&Svr::Proc_ReqUserMarkList), 0);
  server.LoadLocalData();
  EXPECT_TRUE(account.GetCharData(heroineUid));
}

TEST_F(LocalServer, TablesTellTheDevicesOwnHours) {
  SetClock(DateTime::Of(2026, 7, 1, 12), TimeSpan::Seconds(9 * 3'600));
  // Noon with an offset of nine hours is 21 o'clock on the device, which is the hour in the
  // string.
  EXPECT_EQ(GameSupport::GetTimeWithString("2026070121"), GameSupport::GetCurrentServerTime());
}

TEST_F(LocalServer, LargeNumbersOutliveARestart) {
  // Above 4'294'967'295, as is the flag's bit 40 below, so storing either as a 32-bit number would
  // cut it off.
  run.Goods(eGOODSTYPE::GOLD) = 5'000'000'000;
  Ask(&Svr::Proc_ReqSetTutorialFlag, std::int64_t{1} << 40);
  Reload();
  EXPECT_EQ(Gold(), 5'000'000'000);
  EXPECT_EQ(account.UserData().TutorialFlag, std::int64_t{1} << 40);
  EXPECT_EQ(Ask(&Svr::Proc_ReqSetTutorialVal, 11, 1), 0);
  // Both numbers share one value, 1 * 256 + 11.
  EXPECT_EQ(account.UserData().TutorialNum, 267);
}

TEST_F(LocalServer, ANewHeroinesSecondSkillSlotIsMarkedWhenItOpens) {
  heroine->Level = Tables::Config().CharSkillSlotLimitLevel[1];
  // Called for the mark it leaves, not for its result; the shorter form below reads that mark.
  GameSupport::IsCharOpenSkillSlot(*heroine, 1, heroine->Level);
  EXPECT_TRUE(GameSupport::IsCharOpenSkillSlot(*heroine));
  EXPECT_FALSE(GameSupport::GetCharLastSkillSlotCheck(*heroine));  // her fourth slot is empty
}

TEST_F(LocalServer, SkillsAndCostumesBelongToTheirHeroine) {
  heroine->Level = 5;
  heroine->PassviePoint = 2;
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillPassiveLevelUp, heroineUid, 1102), 0);
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillPassiveLevelUp, heroineUid, 1102), 0);
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillPassiveLevelUp, heroineUid, 1102), 1);  // no points left
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillEquip, heroineUid, 1, 1101), 0);
  // A skill stands in one slot only, so moving it to slot 1 empties slot 0.
  EXPECT_EQ(heroine->EquipSkill[0], 0);
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillEquip, heroineUid, 3, 1101), 1);
  EXPECT_EQ(Ask(&Svr::Proc_CharSkillRemove, heroineUid, 1), 0);
  server.AddCostume(2002);
  // Owning a costume isn't enough; this one is for another heroine.
  EXPECT_EQ(Ask(&Svr::Proc_CharCostumeEquip, heroineUid, 2002, 0, 0), 1);
  server.AddCostume(1002);
  EXPECT_EQ(Ask(&Svr::Proc_CharCostumeEquip, heroineUid, 1002, 1, 3), 0);
  EXPECT_EQ(heroine->EquipCostumeID, 1002);
  std::int64_t weapon = heroine->EquipWeaponUID;
  // One weapon that doesn't suit her refuses the pair, so the other isn't put on alone.
  EXPECT_EQ(Ask(&Svr::Proc_WeaponCharEquip, heroineUid, server.AddWeapon(1002), server.AddWeapon(2001), 0, 0), 3);
  EXPECT_EQ(heroine->EquipWeaponUID, weapon);
}
