/*
 * Saves game records to Preferences under numbered places and loads them into other objects, to
 * show that values, lists and empty places come back. A place number passed to SaveData becomes
 * part of the keys, and LoadData needs the same number. Table rows are not stored with a record:
 * loading finds them again by ID in the fixture's tables, so a test adds its rows before it loads.
 * Several tests then load into an object that is already filled, or over longer or damaged data,
 * where leftovers would show.
 */
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/StoreData.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "tests/support/AccountFixture.h"

using StoredRecordsTest = AccountFixture;

TEST_F(StoredRecordsTest, ACharacterComesBackWithEverythingItWears) {
  Add(tables.Characters, 7);
  Add(tables.CharacterSkillPassives, 1301).Value1 = 5;
  CharData character;
  character.Init(3'000'000'000, 7);
  character.EquipWeaponUID = -5;
  // The 0 in the middle must keep its place, and the last number needs more than 32 bits.
  character.EquipCard = {11, 0, 9'000'000'000'000};
  character.EquipSkill = {1, 2, 3, 4};
  character.PassvieList = {{1301, 2}, {1302, 1}};
  character.SaveData(3);

  CharData loaded;
  loaded.LoadData(3);
  EXPECT_EQ(loaded.CUID, 3'000'000'000);
  EXPECT_EQ(loaded.EquipWeaponUID, -5);
  EXPECT_EQ(loaded.EquipCard, character.EquipCard);
  EXPECT_EQ(loaded.EquipSkill, character.EquipSkill);
  // The pointer can't be stored, so loading must find the row of table ID 7 again and point into
  // the shared table, not at a copy.
  EXPECT_EQ(loaded.TableData, &tables.Characters[0]);
  ASSERT_EQ(loaded.PassvieList.size(), 2u);
  // Skill 1301 is found in the passive table by its stored ID; its Value1 of 5 comes from there
  // and not from the save.
  EXPECT_EQ(loaded.PassvieList[0].GetValue1(), 5);
  EXPECT_EQ(loaded.PassvieList[1].SkillID, 1302);

  // A smaller number in the same place must not find the rest of the larger one.
  character.CUID = 12;
  character.SaveData(3);
  loaded.LoadData(3);
  EXPECT_EQ(loaded.CUID, 12);
}

// Stores of earlier versions are read by these very names.
TEST_F(StoredRecordsTest, KeysKeepTheirNames) {
  CharData character;
  character.PassvieList = {{1301, 2}};
  character.SaveData(3);
  // Default records are enough here, as even unset values must be written under their keys. The
  // lists are the exception: an element key such as CharData_PassvieIDList_3_0 needs an element,
  // hence the passive above and the banner below.
  WeaponData().SaveData(0);
  GemData().SaveData(1);
  user.SaveData();
  WeekMissionData().SaveData();
  FacilityData().SaveData(2);
  StoreData().SaveData(4);
  MailData().SaveData(5);
  RoomThemeFigureSlotData().SaveData(6);
  server.BannerList.push_back(std::make_shared<BannerData>());
  server.SaveData();
  // In a list the place of the record comes first and the index last: CharData_EquipSkill_3_3 is
  // the fourth skill of the character saved at 3.
  for (const char* key : {"CharData_PassvieLevelCount_3",
                          "CharData_PassvieIDList_3_0",
                          "CharData_PassvieLevelList_3_0",
                          "CharData_EquipSkill_3_3",
                          "CharData_CardSkill_3_2",
                          "WeaponData_SlotGemUID_0_3",
                          "WeaponData_Lock_0",
                          "GemData_RandOptValue_1_4",
                          "UserData_UUID",
                          "UserData_Goods9",
                          "UserData_ArenaPrologueValue",
                          "WeeklyMisstionData_fWeeklyMissionSetID",
                          "WeeklyMisstionData_fMissionRemainCntSlot_6",
                          "WeeklyMisstionData_fWeeklyMissionResetDate",
                          "FacilityData_Selete_2",
                          "StoreData_TypeVal_4",
                          "MailData_MailTypeValue_5",
                          "RoomThemeFigureSlotData_DetailArr_6",
                          "ServerData_BannerCount",
                          "BannerData_FunctionValue3_0"})
    EXPECT_TRUE(Preferences::Has(key)) << key;
  // Flags are stored as words, not as 0 and 1.
  EXPECT_EQ(Preferences::GetText("WeaponData_Lock_0"), "False");
}

TEST_F(StoredRecordsTest, TheAccountStartsTheSpecialModeAnewWhenItIsLoaded) {
  config.InitSpecialModeID = 20001;
  user.NickName = "Rin";
  user.Goods[4] = 5'000'000'000;
  user.APRemainTime = DateTime::Of(2024, 5, 1, 8, 15, 30);
  // This number is saved, yet loading must replace it with the 20001 of the config.
  user.NextPlaySpecialModeTableID = 20007;
  user.SaveData();
  UserData loaded;
  loaded.LoadData();
  EXPECT_EQ(loaded.NickName, "Rin");
  EXPECT_EQ(loaded.Goods, user.Goods);
  EXPECT_EQ(loaded.APRemainTime, user.APRemainTime);
  EXPECT_EQ(loaded.BPRemainTime, DateTime{});
  EXPECT_EQ(loaded.NextPlaySpecialModeTableID, 20001);
}

TEST_F(StoredRecordsTest, EachThemeKeepsItsOwnSwitches) {
  RoomThemeSlotData first(0, 1), second(1, 1);
  first.RoomThemeFuncList.resize(1);
  first.RoomThemeFuncList[0].On = true;
  first.ArrLightInfo = {1, 2, 3};
  second.RoomThemeFuncList.resize(1);
  first.SaveData(0);
  second.SaveData(1);
  RoomThemeSlotData loaded;
  loaded.LoadData(0);
  EXPECT_TRUE(loaded.RoomThemeFuncList.at(0).On);
  EXPECT_EQ(loaded.ArrLightInfo, first.ArrLightInfo);
  // The same object is loaded again, so the switch that was on for the first theme must be turned
  // off, not left over.
  loaded.LoadData(1);
  EXPECT_FALSE(loaded.RoomThemeFuncList.at(0).On);

  // An older save has one state for all themes.
  Preferences::Erase("RoomThemeFuncData_On_0_0");
  // With the key of two numbers gone, loading has to fall back to the one with a single number.
  Preferences::SetText("RoomThemeFuncData_On_0", "TRUE");
  loaded.LoadData(0);
  EXPECT_TRUE(loaded.RoomThemeFuncList.at(0).On);
}

TEST_F(StoredRecordsTest, RankedPlayersKeepTheirOwnCards) {
  TimeAttackRankData ranking(301);
  for (int i = 0; i < 2; ++i) {
    auto player = std::make_shared<TimeAttackRankUserData>();
    player->Rank = i + 1;
    player->CharData = std::make_shared<CharData>();
    // Player 0 gets cards 10, none and 12, player 1 gets 20, none and 22. The numbers differ, so
    // cards mixed up between players would show, and the gap must come back as null to keep the
    // third card third.
    for (int slot = 0; slot < 3; ++slot)
      player->CardList.push_back(slot == 1 ? nullptr : std::make_shared<CardData>(slot, 10 * (i + 1) + slot));
    ranking.RankUserList.push_back(player);
  }
  ranking.SaveData(0);
  TimeAttackRankData loaded;
  loaded.LoadData(0);
  ASSERT_EQ(loaded.RankUserList.size(), 2u);
  for (int i = 0; i < 2; ++i) {
    const TimeAttackRankUserData& player = *loaded.RankUserList[i];
    ASSERT_EQ(player.CardList.size(), 3u);
    EXPECT_EQ(player.CardList[0]->TableID, 10 * (i + 1));
    EXPECT_EQ(player.CardList[1], nullptr);
    EXPECT_EQ(player.CardList[2]->TableID, 10 * (i + 1) + 2);
    EXPECT_FALSE(player.WeaponData);
  }

  // The two players are still stored and still held by the loaded object. An absurd count must
  // drop both, leaving an empty list.
  Preferences::SetInt("TimeAttackRankData_RankUserList_Count0", 200'000);  // damaged
  loaded.LoadData(0);
  EXPECT_TRUE(loaded.RankUserList.empty());
}

TEST_F(StoredRecordsTest, AnEventsBoxHasThePrizesOfItsRows) {
  // Two rows share the key 9 and the step 1; their counts become the list {3, 1} in table order.
  for (int count : {3, 1}) {
    GameTable::EventResetReward::Param& prize = Add(tables.EventResetRewards, 9);
    prize.RewardStep = 1;
    prize.RewardCnt = count;
  }
  // Only the table ID is stored, so the prize counts have to come from the rows.
  Preferences::SetInt("EventSetData_TableID_0", 9);
  EventSetData event;
  event.LoadData(0);
  EXPECT_EQ(event.RewardStep, 1);
  EXPECT_EQ(event.Count, 0);
  EXPECT_EQ(event.RewardItemCount, (std::vector<int>{3, 1}));

  // Once counts are saved they win over the table, and a stored 0 means none left, not a missing
  // value.
  event.RewardItemCount = {2, 0};
  event.SaveData(0);
  event.LoadData(0);
  EXPECT_EQ(event.RewardItemCount, (std::vector<int>{2, 0}));
}

TEST_F(StoredRecordsTest, ShorterListsOfTheServerComeBackShorter) {
  for (const char* type : {"GOLD", "CASH", "DESIRE"}) {
    server.GachaCategoryList.push_back(std::make_shared<GachaCategoryData>());
    server.GachaCategoryList.back()->Type = type;
  }
  server.SaveData();
  // The first save wrote three categories. After the second, loading must stop at the new count of
  // one, whatever the longer save left behind.
  server.GachaCategoryList.resize(1);
  server.SaveData();
  ServerData loaded;
  loaded.LoadData();
  ASSERT_EQ(loaded.GachaCategoryList.size(), 1u);
  EXPECT_EQ(loaded.GachaCategoryList[0]->Type, "GOLD");
}
