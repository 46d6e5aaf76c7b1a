/*
 * Checks how the account's records take in server packets and what they derive from them:
 * balances, times, stats, equipment, friends, passes. The tests share the fixture's user, server
 * and info objects and its tables and config, to which they add just the rows they need, before
 * building the record that looks them up. Several feed the same packet twice, since an answer may
 * come again and must replace what is there instead of doubling it. Numbers are chosen so that a
 * wrong rounding, bit or order of steps gives another result.
 */
#include <algorithm>

#include "game/data/AchieveData.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/CommunityData.h"
#include "game/data/ExtensionPrimitiveDataType.h"
#include "game/data/FacilityData.h"
#include "game/data/StageClearData.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserMonthlyData.h"
#include "game/net/records/CharacterRecords.h"
#include "game/net/records/LoginRecords.h"
#include "tests/support/AccountFixture.h"

using AccountRecordsTest = AccountFixture;

// The digits spell year, month, day, hour, minute, second and milliseconds as one decimal number:
// 20240501205959000 is 20:59:59.000 on 1 May 2024.
static PktInfoTime Packed(std::uint64_t digits) {
  PktInfoTime time;
  time.time_ = digits;
  return time;
}

TEST_F(AccountRecordsTest, CashIsPaidFromItsBoughtPartFirst) {
  user.Goods[+eGOODSTYPE::CASH] = 100;
  // These 30 are part of the 100, not on top of them. Paying 50 uses them up and stops at 0
  // instead of going to -20, while the total drops to 50.
  user.HardCash = 30;
  user.SubGoods(eGOODSTYPE::CASH, 50);
  EXPECT_EQ(user.Goods[+eGOODSTYPE::CASH], 50);
  EXPECT_EQ(user.HardCash, 0);
  EXPECT_TRUE(user.IsGoods(eGOODSTYPE::CASH, 50));

  PktInfoGoods goods;
  goods.infos_.resize(2);
  goods.infos_[0].type_ = eGOODSTYPE::GOLD;
  goods.infos_[0].value_ = 7;
  // A type cast from 255 stands for goods that this game doesn't know; it must not keep the gold
  // from arriving.
  goods.infos_[1].type_ = static_cast<eGOODSTYPE>(255);
  user.SetPktData(goods);
  EXPECT_EQ(user.Goods[+eGOODSTYPE::GOLD], 7);
}

TEST_F(AccountRecordsTest, TheTutorialIsKeptInBytesAndBits) {
  // The state keeps the low byte and the step sits in the byte above it: 300 leaves 44 after 256
  // is taken off, and 44 + 2 * 256 = 556.
  user.SetTutorial(300, 2);
  EXPECT_EQ(user.TutorialNum, 556);
  EXPECT_EQ(user.GetTutorialState(), 44);
  EXPECT_EQ(user.GetTutorialStep(), 2);
  // The bit number wraps at 32, so 33 sets bit 1, whose value is 2.
  user.DoOnTutorialFlag(33);
  EXPECT_EQ(user.TutorialFlag, 2);
  EXPECT_TRUE(user.IsOnTutorialFlag(1));
}

TEST_F(AccountRecordsTest, RefillsAreShownOnTheDevicesClockAndTheLoginBonusOnTheServers) {
  PktInfoUser pkt;
  pkt.ticketRemainTM_ = Packed(20240501220000000);
  pkt.lastLoginBonusTM_ = Packed(20240501050000000);
  user.SetPktData(pkt);
  // The refill moves from 22:00 on the server to 14:00 on the device, eight hours earlier, while
  // the login bonus below keeps its 05:00. A time that the packet leaves unset stays an empty
  // DateTime.
  EXPECT_EQ(user.APRemainTime, DateTime::Of(2024, 5, 1, 14));
  EXPECT_EQ(user.BPRemainTime, DateTime{});
  EXPECT_EQ(user.LoginBonusRecentDate, DateTime::Of(2024, 5, 1, 5));
  server.SetPktData(PktInfoUserReflash());
  EXPECT_EQ(server.DayRemainTime, DateTime::Of(2024, 5, 2));
}

TEST_F(AccountRecordsTest, StatsGrowWithLevelGradeAndSkill) {
  GameTable::Weapon::Param& row = Add(tables.Weapons, 1);
  row.ATK = 100;
  row.IncATK = 2.5f;
  config.WeaponWakeStatRate = {1.2f};
  config.WeaponSkillLvStatRate = {0, 1.1f};
  WeaponData weapon(1, 1);
  weapon.Level = 3;
  // Two levels above the first add 2 * 2.5 to 100, and 105 * 1.2 * 1.1 = 138.6, cut down to 138
  // instead of rounded.
  EXPECT_EQ(weapon.GetWeaponATK(), 138);

  Add(tables.Characters, 1).HP = 1'001;
  config.CharGradeStatRate = {1, 1.5f};
  CharData character;
  character.Init(1, 1);
  // 1001 * 1.5 = 1501.5, again cut down.
  EXPECT_EQ(character.GetCharHP(), 1'501);
  character.TableData = nullptr;
  EXPECT_EQ(character.GetCharHP(), 0);
}

TEST_F(AccountRecordsTest, EquipmentSortsByGradeThenRowThenLevelBothWays) {
  Add(tables.Weapons, 1).Grade = 3;
  Add(tables.Weapons, 2).Grade = 5;
  std::vector<WeaponData> weapons = {{1, 1}, {2, 2}, {3, 2}};
  weapons[2].Level = 20;
  // SortUp is static, shared by all comparisons, so it is set before each sort. With false the
  // lowest grade comes first; true turns the whole order round, levels within a row included.
  auto order = [&](bool up) {
    WeaponData::SortUp = up;
    std::sort(weapons.begin(), weapons.end(),
              [](auto& a, auto& b) { return WeaponData::CompareFuncGradeLevel(a, b) < 0; });
    return std::vector{weapons[0].WeaponUID, weapons[1].WeaponUID, weapons[2].WeaponUID};
  };
  EXPECT_EQ(order(false), (std::vector<std::int64_t>{1, 2, 3}));
  EXPECT_EQ(order(true), (std::vector<std::int64_t>{3, 2, 1}));
}

TEST_F(AccountRecordsTest, ACardIsFoundOnItsCharacter) {
  RecordList<CardData>& cards = info.CardList();
  cards.push_back(std::make_shared<CardData>(9, 1));
  cards[0]->Type = 2;
  CharData character;
  // The same card in two slots: the index is that of the first, the type count takes both, and
  // removal must clear both, though DelEquipCard returns false.
  character.EquipCard = {0, 9, 9};
  EXPECT_EQ(character.GetEquipCardIndex(9), 1);
  EXPECT_EQ(character.GetEquipCard(9), cards[0]);
  EXPECT_EQ(character.GetEquipCardTypeCount(2), 2);
  EXPECT_FALSE(character.DelEquipCard(9));
  EXPECT_FALSE(character.IsEquipCard(9));
  // Unlike the tutorial's flag, this one doesn't wrap: bit 32 is ignored instead of setting bit 0.
  character.DoOnCostumeStateFlag(32);
  EXPECT_EQ(character.CostumeStateFlag, 0);
}

TEST_F(AccountRecordsTest, AFacilityIsDoneOnceItsEndHasPassedOnTheServer) {
  PktInfoFacility::Piece pkt;
  EXPECT_EQ(pkt.GetState(), eFACILITYSTATS::WAIT);
  // An end equal to the present still counts as in use; one second earlier it is complete. With no
  // end set the facility waits.
  pkt.operationEndTime_ = Packed(20240501210000000);  // now, for the server
  EXPECT_EQ(pkt.GetState(), eFACILITYSTATS::USE);
  pkt.operationEndTime_ = Packed(20240501205959000);
  EXPECT_EQ(pkt.GetState(), eFACILITYSTATS::COMPLETE);
}

TEST_F(AccountRecordsTest, RoomRecordsTellThemselvesInOneLine) {
  PktInfoRoomPurchase purchase;
  purchase.infos_.emplace_back().tableID_ = 7;
  EXPECT_EQ(purchase.GetStr(), "{infos_:[{tableID_:7, type_:0}]}");
}

TEST_F(AccountRecordsTest, AFinishedAchievementShowsItsLastStep) {
  for (int step = 1; step <= 3; ++step) Add(tables.Achieves, 8).GroupOrder = step;
  // Step 4 lies beyond the three rows of group 8, so all is complete and the last row, at index 2,
  // stays on show.
  AchieveData achieve(8, 4, 0);
  EXPECT_TRUE(achieve.bTotalComplete);
  EXPECT_EQ(achieve.TableData, &tables.Achieves[2]);
}

TEST_F(AccountRecordsTest, AClearedStageKnowsItsMissions) {
  GameTable::Stage::Param& row = Add(tables.Stages, 5);
  row.Mission_00 = 501;
  // A mission of -1 becomes 0, the same as none. Only 501 is left to do, so flag 3, the two lowest
  // bits, is enough for IsClearAll.
  row.Mission_02 = -1;
  PktInfoStageClear::Piece pkt;
  pkt.tableID_ = 5;
  pkt.rewardFlag_ = 3;
  StageClearData clear;
  clear.SetPktData(pkt);
  EXPECT_EQ(clear.Mission, (std::array<int, 3>{501, 0, 0}));
  EXPECT_TRUE(clear.IsClearAll());
}

TEST_F(AccountRecordsTest, AForeignCharacterCarriesItsWholeBuild) {
  Add(tables.Cards, 12).Type = 3;
  PktInfoTimeAtkRankStage::Piece place;
  place.charID_ = 4;
  TimeAttackRankUserData player;
  player.SetPktData(place, 2);
  PktInfoTimeAtkRankerDetailAck detail;
  detail.charInfo_.sklIDs_ = {31, 0, 0, 0};
  detail.charInfo_.cards_[1].info_.ID_ = 12;
  detail.charInfo_.wpns_[0].info_.ID_ = 2;
  detail.charInfo_.wpns_[0].gems_[3].info_.ID_ = 6;
  for (int i = 0; i < 2; ++i) player.SetPktData(detail);  // asked for again, nothing doubles
  EXPECT_EQ(player.Rank, 2);
  // The card's table ID serves as its UID here. Lists of cards and gems keep a place for each
  // slot, with null for an empty card, whereas the skill list drops the zeros.
  EXPECT_EQ(player.CharData->EquipCard, (std::array<std::int64_t, 3>{0, 12, 0}));
  EXPECT_EQ(player.CharData->PassvieList.size(), 1u);
  EXPECT_EQ(player.MainGemList.size(), 4u);
  ASSERT_EQ(player.CardList.size(), 3u);
  EXPECT_FALSE(player.CardList[0]);
  EXPECT_EQ(player.CardList[1]->Type, 3);

  // Weapons gets a row, yet 999 is in neither table, so card and weapon must turn null instead of
  // keeping what the earlier packet brought.
  Add(tables.Weapons, 2);
  detail.charInfo_.cards_[1].info_.ID_ = detail.charInfo_.wpns_[0].info_.ID_ = 999;  // of a later game
  player.SetPktData(detail);
  EXPECT_FALSE(player.CardList[1]);
  EXPECT_FALSE(player.WeaponData);
}

TEST_F(AccountRecordsTest, OnlyStrangersAreSuggestedAsFriends) {
  auto named = [](std::uint64_t uuid) {
    PktInfoFriend list;
    list.infos_.emplace_back().info_.uuid_ = uuid;
    return list;
  };
  CommunityData community;
  community.SetFriendList(named(1));
  community.SetFriendAskFromUserList(named(2));
  PktInfoCommuSuggestAck found;
  // 1 is a friend already and 2 has asked to become one, so only 3 is left. Once 3 has been asked
  // as well, it has to leave the suggestions.
  for (std::uint64_t uuid : {1, 2, 3}) found.suggest_.infos_.emplace_back().uuid_ = uuid;
  community.SetFriendSuggestList(found);
  ASSERT_EQ(community.FriendSuggestList.size(), 1u);
  community.UpdateFriendToAskList(named(3));
  EXPECT_TRUE(community.FriendSuggestList.empty());
  EXPECT_EQ(community.FriendToAskList.size(), 1u);
}

TEST_F(AccountRecordsTest, BuffsAndPassesAreRefilledByTheirTable) {
  Add(tables.Buffs, 3).Type = "Buff_MaxAP";
  PktInfoEffect buffs;
  buffs.infos_.emplace_back().tableID_ = 3;
  UserBuffEffectData effects;
  for (int i = 0; i < 2; ++i) effects.UpdateUserBuffEffectData(buffs);
  ASSERT_EQ(effects.BuffEffectDataList.size(), 1u);
  EXPECT_EQ(effects.BuffEffectDataList[0]->BuffEffectType, eBuffEffectType::Buff_MaxAP);

  PktInfoMonthlyFee fees;
  fees.infos_.emplace_back().tableID_ = 4;
  UserMonthlyData passes;
  for (int i = 0; i < 2; ++i) passes.UpdateUserMonthlyData(fees);
  EXPECT_EQ(passes.MonthlyDataList.size(), 1u);
  EXPECT_TRUE(passes.GetMonthlyDataWithStoreID(4));
  // Updating merges by table ID, but setting replaces the whole list, so an empty packet empties
  // it.
  passes.SetUserMonthlyData({});
  EXPECT_TRUE(passes.MonthlyDataList.empty());
}

TEST(ShortNumbers, KeepThreeDigitsAtMostAndTheSign) {
  struct Case {
    int number;
    const char* text;
  };
  // Cut towards zero, so 999'999 stays 999K instead of becoming 1M. The last number is the
  // smallest int, whose positive counterpart doesn't fit in an int.
  for (const Case& c : {Case{0, "0"}, Case{999, "999"}, Case{1'500, "1K"}, Case{-2'500, "-2K"}, Case{999'999, "999K"},
                        Case{1'000'000, "1M"}, Case{2'000'000'000, "2B"}, Case{-2'147'483'648, "-2B"}})
    EXPECT_EQ(ExtensionPrimitiveDataType::ToKMB(c.number), c.text);
}
