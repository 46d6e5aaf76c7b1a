/*
 * Reads the sample content's tables and checks that what they name exists: rows in other sheets,
 * texts, files, sprites, enum members. SetUp loads the tables anew for each test, and the tests
 * walk the rows, reporting each fault with a sentence that says which row needs what. A reference
 * that is empty or not positive mostly counts as none and passes. Where one test skips a missing
 * row, another one generally reports it, so that a single fault isn't told many times over. The
 * last test holds rules on order, numbering and required rows that a plain lookup wouldn't show.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <tuple>

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Atlas.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/data/BattleConfig.h"
#include "game/data/CommandCheckListTable.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/SharedEnums.h"
#include "game/data/SoundTable.h"
#include "game/data/StringTable.h"
#include "game/data/TableJson.h"
#include "game/data/TableLookup.h"
#include "tests/support/ContentFolder.h"

// Tells a fault of the content in its one sentence, without the expression that found it.
#define ROWS_NEED(HOLDS)        \
  GTEST_AMBIGUOUS_ELSE_BLOCKER_ \
  if (HOLDS)                    \
    ;                           \
  else                          \
    ADD_FAILURE()

// The sample content's tables, checked for what refers to nothing.
class SampleTables : public testing::Test {
 protected:
  // Each folder's sheets are joined into one text, which is then parsed; text and error are used
  // again from one table to the next. The assignments inside the assertions keep the pointer and
  // check it for null in one go. A fatal failure here makes GoogleTest skip the test's body, so
  // the tests can use the pointers without checking them.
  void SetUp() override {
    std::string text, error;
    auto folder = ContentFolder() / "system";
    ASSERT_TRUE(JoinSheets(folder / "Table/Game", text, error)) << error;
    ASSERT_TRUE(game = GameTable::Load(text, "Game.asset", error)) << error;
    ASSERT_TRUE(JoinSheets(folder / "Table/GameClient", text, error)) << error;
    ASSERT_TRUE(client = GameClientTable::Load(text, "GameClient.asset", error)) << error;
    ASSERT_TRUE(config = GameConfig::Load(FileText(folder / "GameConfig.json"), "GameConfig.asset", error)) << error;
    ASSERT_TRUE(battle = BattleConfig::Load(FileText(folder / "BattleConfig.json"), "BattleConfig.asset", error))
        << error;

    ASSERT_TRUE(JoinSheets(folder / "Table/Sound", text, error)) << error;
    ASSERT_TRUE(sounds = SoundTable::Load(text, "Sound.asset", error)) << error;
    ASSERT_TRUE(JoinSheets(folder / "Table/CommandCheckList", text, error)) << error;
    // No test reads these rows, so the result isn't kept; loading them is the check.
    ASSERT_TRUE(CommandCheckListTable::Load(text, "CommandCheckList.asset", error)) << error;
    ASSERT_TRUE(JoinSheets(folder / "Table/String", text, error)) << error;
    ASSERT_TRUE(strings = StringTable::Load(text, "String.asset", error)) << error;
    // Only the IDs are gathered, as most tests just ask whether a text exists.
    for (const auto& row : strings->Strings) texts.insert(row.ID);
  }

  // Reads the bytes as they are. A file that can't be opened gives an empty string instead of an
  // error, so the fault shows up where the caller parses the text or searches it.
  static std::string FileText(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
  }

  // Ends a message with the command that makes the missing picture. SHOT takes the file name
  // without folder and extension: "town/Gate.png" gives SHOT=Gate.
  static std::string HowToDraw(const std::string& place) {
    return ": GALLERY=1 SHOT=" + std::filesystem::path(place).stem().string() +
           " build/development/tests --gtest_filter=StagePictures.LoadingScreens draws it";
  }

  // What a store, a reward group and the like hand out.
  bool ProductExists(int type, int index) const {
    // The type decides in which sheet the index is looked up, so the two numbers mean something
    // only as a pair. There is no default case, which lets a compiler warn when the enum gains a
    // member that isn't handled here.
    switch (static_cast<eREWARDTYPE>(type)) {
      case eREWARDTYPE::GACHA:
      case eREWARDTYPE::PACKAGE:
        // For both of these the index is the GroupID of rows in Randoms, not the ID of a single
        // row.
        return game->FindRandom(index);
      case eREWARDTYPE::GOODS:
        // Goods have no sheet; the index is itself an eGOODSTYPE, from 0 up to but not including
        // COUNT.
        return index >= 0 && index < +eGOODSTYPE::COUNT;
      case eREWARDTYPE::CHAR:
        return game->FindCharacter(index);
      case eREWARDTYPE::WEAPON:
        return game->FindWeapon(index);
      case eREWARDTYPE::GEM:
        return game->FindGem(index);
      case eREWARDTYPE::CARD:
        return game->FindCard(index);
      case eREWARDTYPE::COSTUME:
        return game->FindCostume(index);
      case eREWARDTYPE::ITEM:
        return game->FindItem(index);
      case eREWARDTYPE::ROOMTHEME:
        return game->FindRoomTheme(index);
      case eREWARDTYPE::ROOMFUNC:
        return game->FindRoomFunc(index);
      case eREWARDTYPE::ROOMACTION:
        return game->FindRoomAction(index);
      case eREWARDTYPE::ROOMFIGURE:
        return game->FindRoomFigure(index);
      case eREWARDTYPE::USERMARK:
        return game->FindUserMark(index);
      case eREWARDTYPE::BADGE:
        // No sheet is asked for badges, so a row that hands one out is reported.
        return false;
      case eREWARDTYPE::PASS:
        return game->FindPassSet(index);
      case eREWARDTYPE::MONTHLYFEE:
        return game->FindMonthlyFee(index);
      case eREWARDTYPE::BUFF:
        return game->FindBuff(index);
    }
    // Reached by numbers from the sheets that match no case above.
    return false;
  }

  // Null until SetUp has loaded them.
  const GameTable* game = nullptr;
  const GameClientTable* client = nullptr;
  const GameConfig* config = nullptr;
  const BattleConfig* battle = nullptr;
  const SoundTable* sounds = nullptr;
  const StringTable* strings = nullptr;
  // The IDs of all rows in Strings.
  std::set<int> texts;
};

// The sheet lists are macros that call the macro they are given once for each sheet, with the
// sheet's name and its row type, so a sheet added to the list is checked without a change here.
// Both rounds use the name table: first for game, within the inner block, then for client.
TEST_F(SampleTables, HaveRowsInEverySheet) {
#define HAS_ROWS(SHEET, ROW) EXPECT_FALSE(table->SHEET.empty()) << #SHEET;
  {
    auto* table = game;
    GAME_TABLE_SHEETS(HAS_ROWS)
  }
  auto* table = client;
  GAME_CLIENT_TABLE_SHEETS(HAS_ROWS)
}

TEST_F(SampleTables, HaveEachTextInEachLanguage) {
  // The columns come from a description of the row type, with name, kind and offset, so a language
  // added to the rows is covered too. The string is read straight from its offset within the row;
  // the check of the kind is what makes that cast valid, and it must stay in front.
  for (const TableColumn& column : ColumnsOf<StringTable::String::Param>()) {
    if (column.kind != TableColumn::Kind::Text) continue;
    for (const auto& row : strings->Strings)
      ROWS_NEED(!reinterpret_cast<const std::string*>(reinterpret_cast<const char*>(&row) + column.offset)->empty())
          << "Strings " << row.ID << ": " << column.name << " is empty";
  }
}

TEST_F(SampleTables, ReferToRowsThatExist) {
  // 0 and -1 stand for none.
#define REFERS(SET, SHEET, FIELD, WHERE)                       \
  for (const auto& row : SET->SHEET)                           \
  ROWS_NEED(row.FIELD <= 0 || ids[#WHERE].contains(row.FIELD)) \
      << #SHEET " " << KeyOf(row) << ": " #FIELD " " << row.FIELD << " isn't in " #WHERE
  // Holds the keys of each sheet under the sheet's name as the macros spell it. Since operator[]
  // makes an empty set for an unknown name, a misspelt WHERE doesn't pass quietly: each positive
  // reference to it is reported.
  std::map<std::string_view, std::set<int>> ids;  // by sheet
// KeyOf gives the number by which other sheets refer to a row. Rows with the same key fold into
// one entry of the set, which suits sheets that are referred to by group.
#define GAME_IDS(SHEET, ROW) \
  for (const auto& row : game->SHEET) ids[#SHEET].insert(KeyOf(row));
#define CLIENT_IDS(SHEET, ROW) \
  for (const auto& row : client->SHEET) ids[#SHEET].insert(KeyOf(row));
  // All keys have to be in place before the first REFERS, as references run both ways between the
  // two tables: Stages, for one, points to LoadingTips and BookMonsters of the client. Sounds
  // belongs to neither list of sheets and is added by hand.
  GAME_TABLE_SHEETS(GAME_IDS)
  GAME_CLIENT_TABLE_SHEETS(CLIENT_IDS)
  for (const auto& row : sounds->Sounds) ids["Sounds"].insert(KeyOf(row));

  // Read each line as table, sheet, column, and the sheet that the column points into. A character
  // with InitWeapon 7 passes if Weapons has the key 7; with InitWeapon 0 she passes without a
  // lookup.
  REFERS(game, Characters, WakeReqGroup, ItemReqLists);
  REFERS(game, Characters, InitWeapon, Weapons);
  REFERS(game, Characters, InitCostume, Costumes);
  REFERS(game, Characters, InitAddStageID, Stages);
  REFERS(game, Characters, InitSkillSlot1, CharacterSkillPassives);
  REFERS(game, CharacterSkillPassives, CharacterID, Characters);
  // A sheet may point into itself. This asks only that the parent exists, not that the chain of
  // parents comes to an end.
  REFERS(game, CharacterSkillPassives, ParentsID, CharacterSkillPassives);
  REFERS(game, CharacterSkillPassives, ItemReqListID, ItemReqLists);
  REFERS(game, CharacterSkillPassives, CharAddBOSetID1, BattleOptionSets);
  REFERS(game, Costumes, CharacterID, Characters);
  REFERS(game, Costumes, StoreID, Stores);
  REFERS(game, AwakeSkills, ItemReqListID, ItemReqLists);
  REFERS(game, AwakeSkills, SptAddBOSetID1, BattleOptionSets);
  REFERS(game, Weapons, CharacterID, Characters);
  REFERS(game, Weapons, LevelUpGroup, LevelUps);
  REFERS(game, Weapons, WakeReqGroup, ItemReqLists);
  REFERS(game, Weapons, EnchantGroup, Enchants);
  REFERS(game, Weapons, AcquisitionID, Acquisitions);
  REFERS(game, Weapons, WpnAddBOSetID1, BattleOptionSets);
  REFERS(game, Weapons, WpnAddBOSetID2, BattleOptionSets);
  REFERS(game, Gems, LevelUpGroup, LevelUps);
  REFERS(game, Gems, WakeReqGroup, ItemReqLists);
  REFERS(game, Gems, OptResetReqGroup, ItemReqLists);
  REFERS(game, Gems, RandOptGroup, GemRandOpts);
  REFERS(game, Gems, AcquisitionID, Acquisitions);
  REFERS(game, Enchants, ItemReqListID, ItemReqLists);
  REFERS(game, ItemReqLists, ItemID1, Items);
  REFERS(game, ItemReqLists, ItemID2, Items);
  REFERS(game, ItemReqLists, ItemID3, Items);
  REFERS(game, ItemReqLists, ItemID4, Items);
  REFERS(game, Items, AcquisitionID, Acquisitions);
  REFERS(game, Cards, LevelUpGroup, LevelUps);
  REFERS(game, Cards, FavorGroup, LevelUps);
  REFERS(game, Cards, WakeReqGroup, ItemReqLists);
  REFERS(game, Cards, AcquisitionID, Acquisitions);
  REFERS(game, Cards, SptAddBOSetID1, BattleOptionSets);
  REFERS(game, Cards, SptMainBOSetID1, BattleOptionSets);
  REFERS(game, CardFormations, CardID1, Cards);
  REFERS(game, CardFormations, CardID2, Cards);
  REFERS(game, CardFormations, CardID3, Cards);
  REFERS(game, CardFormations, FormationBOSetID1, BattleOptionSets);
  REFERS(game, Stages, LimitStage, Stages);
  REFERS(game, Stages, NextStage, Stages);
  REFERS(game, Stages, N_DropID, Randoms);
  REFERS(game, Stages, Luck_DropID, Randoms);
  REFERS(game, Stages, Condi_DropID, Randoms);
  REFERS(game, Stages, Mission_00, StageMissions);
  REFERS(game, Stages, Mission_01, StageMissions);
  REFERS(game, Stages, Mission_02, StageMissions);
  REFERS(game, Stages, LoadingTip, LoadingTips);
  REFERS(game, Stages, Monster1, BookMonsters);
  REFERS(game, Stages, Monster2, BookMonsters);
  REFERS(game, Stages, Monster3, BookMonsters);
  REFERS(game, Stages, Monster4, BookMonsters);
  REFERS(game, Stages, Monster5, BookMonsters);
  REFERS(game, Stages, StageBOSet, StageBOSets);
  REFERS(game, WeeklyMissionSets, RewardGroupID, Randoms);
  REFERS(game, PassSets, N_RewardID, Randoms);
  REFERS(game, PassSets, S_RewardID, Randoms);
  REFERS(game, PassSets, PassStoreID, Stores);
  REFERS(game, PassMissions, PassID, PassSets);
  REFERS(game, LoginBonuss, RewardGroupID, Randoms);
  REFERS(game, LoginBonuss, NextGroupID, LoginBonuss);
  REFERS(game, MonthlyFees, RewardID, Randoms);
  REFERS(game, MonthlyFees, D_RewardID, Randoms);
  REFERS(game, RankUPRewards, RewardGroupID, Randoms);
  REFERS(game, DailyMissions, RewordGroupID, Randoms);
  REFERS(game, EventSets, EventItemID1, Items);
  REFERS(game, EventSets, EventItemID2, Items);
  REFERS(game, EventExchangeRewards, ReqItemID1, Items);
  REFERS(game, EventExchangeRewards, ReqItemID2, Items);
  REFERS(game, InfluenceMissionSets, RewordGroupID, Randoms);
  REFERS(game, InfluenceMissionSets, EventItemID, Items);
  REFERS(game, InfluenceInfos, RewordGroupID, Randoms);
  REFERS(game, InfluenceMissions, RewordGroupID, Randoms);
  REFERS(game, InfluenceRanks, RewardGroupID, Randoms);
  REFERS(game, ArenaRewards, RewardGroupID, Randoms);
  REFERS(game, RotationGachas, StoreID1, Stores);
  REFERS(game, Facilitys, ParentsID, Facilitys);
  REFERS(game, Facilitys, LevelUpItemReq, ItemReqLists);
  REFERS(game, FacilityItemCombines, ItemID, Items);
  REFERS(game, FacilityItemCombines, ItemReqGroup, ItemReqLists);
  REFERS(game, RoomThemes, InitFunc, RoomFuncs);
  REFERS(game, RoomThemes, StoreRoomID, StoreRooms);
  REFERS(game, RoomFuncs, RoomTheme, RoomThemes);
  REFERS(game, RoomFuncs, StoreRoomID, StoreRooms);
  REFERS(game, RoomFigures, CharacterID, Characters);
  REFERS(game, RoomFigures, StoreRoomID, StoreRooms);
  REFERS(game, RoomActions, CharacterID, Characters);
  REFERS(game, RoomActions, StoreRoomID, StoreRooms);
  REFERS(game, RoomThemes, Bgm, Sounds);
  REFERS(game, LobbyThemes, Bgm, Sounds);
  REFERS(client, StoreDisplayGoodss, StoreID, Stores);
  REFERS(client, HelpCharInfos, CharID, Characters);
  REFERS(client, HelpEnemyInfos, StageID, Stages);
  REFERS(client, BookMonsters, RoomFigureID, RoomFigures);
  REFERS(client, BattleOptionSets, BattleOptionID, BattleOptions);
  REFERS(client, DropItems, ItemAddBOSetID1, BattleOptionSets);
  REFERS(client, RandomDrops, DropItemIndex, DropItems);
  REFERS(client, Monsters, AllDropItemID, RandomDrops);
  REFERS(client, Monsters, RandomDropItemID, RandomDrops);
  REFERS(client, Monsters, Child, Monsters);
  REFERS(client, HowToBeStrongs, ItemID1, Items);
  // A list in the config isn't a column of a sheet, so REFERS can't take it. Here 0 doesn't count
  // as none: each entry needs its row.
  for (int id : battle->CheerEffBOList) EXPECT_TRUE(client->FindBattleOptionSet(id)) << id;

  // The texts of every sheet stand in columns of these names.
  auto texted = [&](const char* sheet, const auto& rows, const auto& columns) {
    // Matching by column name covers new sheets without a line for each, but a text column with a
    // name that isn't listed here goes unchecked.
    static const std::set<std::string_view> names = {
        "Name",      "Desc",        "Detail",          "BtnText",    "MissionDesc",         "SkillEffectName",
        "GetDesc",   "Count",       "SkillEffectDesc", "EffectDesc", "MainSkillEffectName", "MainSkillEffectDesc",
        "Greetings", "Description", "MessageString",   "NickName"};
    for (const TableColumn& column : columns) {
      // Text IDs are whole numbers. A column of the same name that holds a string is passed over,
      // and has to be, since the next step reads an int from its offset.
      if (column.kind != TableColumn::Kind::Whole || !names.contains(column.name)) continue;
      for (const auto& row : rows) {
        int id = *reinterpret_cast<const int*>(reinterpret_cast<const char*>(&row) + column.offset);
        ROWS_NEED(id <= 0 || texts.contains(id))
            << sheet << " " << KeyOf(row) << ": " << column.name << " " << id << " needs a row in Strings.*.json";
      }
    }
  };
// Here the row type is needed as well as the sheet, to get the description of its columns.
#define GAME_TEXTS(SHEET, ROW) texted(#SHEET, game->SHEET, ColumnsOf<GameTable::ROW::Param>());
#define CLIENT_TEXTS(SHEET, ROW) texted(#SHEET, client->SHEET, ColumnsOf<GameClientTable::ROW::Param>());
  GAME_TABLE_SHEETS(GAME_TEXTS)
  GAME_CLIENT_TABLE_SHEETS(CLIENT_TEXTS)
}

TEST_F(SampleTables, NameEachAdvantageOnBothSides) {
  // Both sets hold pairs of winner and loser, so each advantage has to be told twice. If heroine 1
  // lists 2 as strong, wins has (1, 2), and losses has the same pair only if heroine 2 lists 1 as
  // weak. Comparing the whole sets finds a missing entry on either side.
  std::set<std::pair<std::string, std::string>> wins, losses;
  for (const auto& row : client->HelpCharInfos) {
    const std::string heroine = std::to_string(row.CharID);
    for (const std::string& other : Split(row.StrongID, ',')) wins.emplace(heroine, other);
    for (const std::string& other : Split(row.WeakID, ',')) losses.emplace(other, heroine);
  }
  EXPECT_EQ(wins, losses);
}

TEST_F(SampleTables, HandOutThingsThatExist) {
  for (const auto& row : game->Randoms)
    ROWS_NEED(ProductExists(row.ProductType, row.ProductIndex))
        << "Randoms " << row.GroupID << ": " << row.ProductIndex;
  for (const auto& row : game->Stores) {
    ROWS_NEED(ProductExists(row.ProductType, row.ProductIndex)) << "Stores " << row.ID;
    // A price whose PurchaseIndex is GOODS is accepted whatever its type; any other has to name a
    // product that exists, by the same pairs of type and index as the wares.
    bool paid = row.PurchaseIndex == +eGOODSTYPE::GOODS || ProductExists(row.PurchaseType, row.PurchaseIndex);
    ROWS_NEED(paid) << "price of Stores " << row.ID;
    // For a gacha these two values name further groups in Randoms. For other wares they aren't
    // looked at, and 0 or less means no group.
    for (int group : {row.Value1, row.Value3})
      ROWS_NEED(row.ProductType != +eREWARDTYPE::GACHA || group <= 0 || game->FindRandom(group)) << row.ID;
  }
  for (const auto& row : game->StoreRooms) ROWS_NEED(ProductExists(row.ProductType, row.ProductIndex)) << row.ID;
  for (const auto& row : game->RoomFigures) {
    // The link must lead back: the row that a figure points to has to sell that very figure. If
    // figures 3 and 4 both point to one row, its ProductIndex can match only one of them, and the
    // other is reported. A figure without a row passes here. The message may read ware, as it is
    // built only when the check fails, which takes a ware.
    const auto* ware = game->FindStoreRoom(row.StoreRoomID);
    ROWS_NEED(!ware || ware->ProductIndex == row.ID)
        << "RoomFigures " << row.ID << " needs a row of its own in StoreRooms: " << ware->ID << " sells another";
  }
  for (const auto& row : game->EventResetRewards) EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex));
  for (const auto& row : game->EventExchangeRewards) EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex));
  for (const auto& row : game->CardDispatchMissions)
    ROWS_NEED(ProductExists(row.RewardType, row.RewardIndex)) << row.ID;
  for (const auto& row : game->ArenaTowers) ROWS_NEED(ProductExists(row.RewardType, row.RewardIndex)) << row.ID;
  for (const auto& row : client->BookMonsters) {
    const std::string name = "BookMonsters " + std::to_string(row.ID);
    // The same rule as for figures and their wares: the figure has to point back to this monster,
    // so two monsters can't share one.
    const auto* figure = game->FindRoomFigure(row.RoomFigureID);
    ROWS_NEED(!figure || figure->ContentsIndex == row.ID)
        << name << " needs a row of its own in RoomFigures: " << row.RoomFigureID << " shows another";
    // A monster also needs its page in the book. The message offers the row to add, numbered one
    // above the last row of Books.
    ROWS_NEED(std::ranges::any_of(
        client->Books, [&](const auto& page) { return page.Group == +eBookGroup::Monster && page.ItemID == row.ID; }))
        << name << " needs a row in Books: [" << +eBookGroup::Monster << ", " << client->Books.back().Num + 1 << ", "
        << row.ID << "]";
  }
  for (const auto& row : client->Books) {
    // The opposite direction: each page has to show something that exists. Any group other than
    // weapons and supporters is looked up among the monsters.
    bool found = row.Group == +eBookGroup::Weapon      ? game->FindWeapon(row.ItemID) != nullptr
                 : row.Group == +eBookGroup::Supporter ? game->FindCard(row.ItemID) != nullptr
                                                       : client->FindBookMonster(row.ItemID) != nullptr;
    ROWS_NEED(found) << "Books " << row.Group << " " << row.ItemID;
  }
}

TEST_F(SampleTables, GiveEachMaterialThatTheyAskFor) {
  // Collects the items that can come from draws, from the stores and from combining in the
  // facility; each item that a cost asks for must be among them. Whether a player can in fact
  // reach that draw or store isn't asked here.
  std::set<int> given;
  for (const auto& row : game->Randoms)
    if (row.ProductType == +eREWARDTYPE::ITEM) given.insert(row.ProductIndex);
  for (const auto& row : game->Stores)
    if (row.ProductType == +eREWARDTYPE::ITEM) given.insert(row.ProductIndex);
  for (const auto& row : game->FacilityItemCombines) given.insert(row.ItemID);
  for (const auto& row : game->ItemReqLists)
    for (int item : {row.ItemID1, row.ItemID2, row.ItemID3, row.ItemID4})
      ROWS_NEED(item <= 0 || given.contains(item)) << "item " << item << " of the costs " << row.Group;
}

// "Where to get it" leads to places that have it.
TEST_F(SampleTables, SendPlayersForThingsToWhereTheyAre) {
  using Thing = std::pair<int, int>;
  // The keys are built just as the check below builds them, from Value1, a space and Value2 of an
  // acquisition: "STORE 2" is category 2 of the store. Each set holds pairs of reward type and
  // index.
  std::map<std::string, std::set<Thing>> found;  // by screen and its argument
  // Adds what a group of Randoms can yield to a place. A group without rows adds nothing.
  const auto drawn = [&](const std::string& place, int group) {
    for (const auto& row : game->Randoms)
      if (row.GroupID == group) found[place].emplace(row.ProductType, row.ProductIndex);
  };
  for (const auto& row : game->Stages) {
    // STORY and DAILY end in a space because the check puts one between the screen and its
    // argument even where there is no argument. The drops of other stages are kept under "event "
    // and their TypeValue for the next loop.
    const std::string place = row.StageType == +eSTAGETYPE::STAGE_MAIN_STORY ? "STORY "
                              : row.StageType == +eSTAGETYPE::STAGE_DAILY    ? "DAILY "
                                                                             : "event " + std::to_string(row.TypeValue);
    for (const int group : {row.N_DropID, row.Luck_DropID, row.Condi_DropID}) drawn(place, group);
  }
  // Hands the drops of an event's stages on to the screen that opens the event, which depends on
  // its kind. This copies the sets, so it has to come after the loop over the stages has filled
  // them.
  for (const auto& event : game->EventSets) {
    const bool lottery = event.EventType == +eEventRewardKind::RESET_LOTTERY;
    const std::string id = std::to_string(event.EventID);
    found[(lottery ? "EVENT_STORY_MAIN " : "EVENT_CHANGE_MAIN ") + id] = found["event " + id];
  }
  for (const auto& ware : client->StoreDisplayGoodss) {
    const auto* row = game->FindStore(ware.StoreID);
    // A missing store is already reported by the test of references, so it is only skipped here.
    if (!row) continue;
    // A gacha counts twice: its contents can be had at "GACHA " and the type, and the draw itself
    // is a ware in the shop below.
    if (row->ProductType == +eREWARDTYPE::GACHA) drawn("GACHA " + ware.Type, row->ProductIndex);
    // Other panels get a name of their own, so that their wares aren't taken for those of the
    // store or the arena's shop.
    const char* shop = ware.PanelType == 1 ? "STORE " : ware.PanelType == 4 ? "ArenaStorePopup " : "another ";
    found[shop + std::to_string(ware.Category)].emplace(row->ProductType, row->ProductIndex);
  }
  for (const auto& row : game->FacilityItemCombines) found["FACILITY 6"].emplace(+eREWARDTYPE::ITEM, row.ItemID);

  // Each place listed for a thing must have it; one that does isn't enough. A screen that nothing
  // above has filled yields an empty set and so fails too. A thing whose AcquisitionID matches no
  // group passes, as it sends the player nowhere.
  const auto check = [&](const auto& things, eREWARDTYPE type) {
    for (const auto& thing : things)
      for (const auto& place : client->Acquisitions) {
        if (place.GroupID != thing.AcquisitionID) continue;
        ROWS_NEED(found[place.Value1 + " " + place.Value2].contains({+type, thing.ID}))
            << NameOf(type) << " " << thing.ID << " isn't at " << place.Value1 << " " << place.Value2;
      }
  };
  check(game->Items, eREWARDTYPE::ITEM);
  check(game->Weapons, eREWARDTYPE::WEAPON);
  check(game->Cards, eREWARDTYPE::CARD);
  check(game->Gems, eREWARDTYPE::GEM);
}

// While a stage loads, and behind its result; the pictures of events and of the arena have their own ways.
TEST_F(SampleTables, ShowThePlaceOfEachStage) {
  for (const auto& row : game->Stages) {
    if (row.StageType == +eSTAGETYPE::STAGE_EVENT || row.StageType == +eSTAGETYPE::STAGE_PVP) continue;
    // Asks for a regular file, as a row with no Icon would name the folder story, which does
    // exist.
    ROWS_NEED(std::filesystem::is_regular_file(ContentFolder() / "story" / row.Icon))
        << "Stages " << row.ID << " needs content/story/" << row.Icon << HowToDraw(row.Icon);
  }
}

TEST_F(SampleTables, FitEachChapterOnItsMap) {
  constexpr int kPlaces = 5;                  // on StoryPanel
  // Counted apart for each difficulty, so the same chapter may have five stages in each.
  std::map<std::pair<int, int>, int> stages;  // by chapter and difficulty
  for (const auto& row : game->Stages) {
    if (row.StageType != +eSTAGETYPE::STAGE_MAIN_STORY) continue;
    ROWS_NEED(client->FindChapter(row.Chapter))
        << "Chapters needs a row " << row.Chapter << ", in which stage " << row.ID << " lies";
    // The count goes up before it is compared: the fifth stage of a chapter still fits, and the
    // sixth and each later one is reported by its own ID.
    EXPECT_LE(++stages[std::make_pair(row.Chapter, row.Difficulty)], kPlaces)
        << "stage " << row.ID << " has no place on the map of chapter " << row.Chapter
        << ": Chapters may begin another";
  }
}

TEST_F(SampleTables, LeadFromEachStageToTheNext) {
  // Remembers the first stage seen for each difficulty, chapter and section.
  std::map<std::tuple<int, int, int>, int> sections;
  for (const auto& row : game->Stages) {
    if (row.StageType != +eSTAGETYPE::STAGE_MAIN_STORY) continue;
    // try_emplace leaves an existing entry alone and returns it. A new section therefore gives
    // back the row's own ID, a taken one the ID of the stage that had it first.
    const int other = sections.try_emplace({row.Difficulty, row.Chapter, row.Section}, row.ID).first->second;
    ROWS_NEED(other == row.ID) << "stage " << row.ID << " has the Section of stage " << other << ", " << row.Section;
    // Stages form a chain linked both ways: if stage 12 has LimitStage 11, stage 11 needs
    // NextStage 12. A limit from another difficulty is let through, since a stage has only one
    // NextStage and that one may go on within its own difficulty.
    const auto* before = game->FindStage(row.LimitStage);
    ROWS_NEED(!before || before->Difficulty != row.Difficulty || before->NextStage == row.ID)
        << "stage " << before->ID << " needs \"NextStage\": " << row.ID
        << ", as that has \"LimitStage\": " << before->ID;
    // The same link seen from the other end. Here the difficulty makes no exception: whatever
    // NextStage names must have this stage as its limit.
    const auto* next = game->FindStage(row.NextStage);
    ROWS_NEED(!next || next->LimitStage == row.ID)
        << "stage " << next->ID << " needs \"LimitStage\": " << row.ID << ", as that has \"NextStage\": " << next->ID;
  }
}

// Before and in a fight, players can look up whom they meet.
TEST_F(SampleTables, TellAboutTheEnemiesOfEachStage) {
  // Keyed by stage type and ID together, as the rows of HelpEnemyInfos name both.
  std::set<std::pair<int, int>> told;
  for (const auto& row : client->HelpEnemyInfos) told.emplace(row.StageType, row.StageID);
  // Monster1 tells whether a stage lists enemies at all; with 0 or less there it needs no help.
  for (const auto& row : game->Stages)
    ROWS_NEED(row.Monster1 <= 0 || row.StageType == +eSTAGETYPE::STAGE_PVP || told.contains({row.StageType, row.ID}))
        << "HelpEnemyInfos needs a row for each enemy of stage " << row.ID;
}

// The pages of the collection book find their texts behind the name.
TEST_F(SampleTables, TellAboutAllThatTheBookShows) {
  // Texts that belong together lie at fixed distances from the name's ID. A monster whose Name is
  // 100 needs the texts 1100, 2100, 3100 and 4100; cards and heroines use wider steps and have
  // their own lists below.
  const auto told = [this](const std::string& row, int name, std::initializer_list<int> more) {
    for (const int text : more)
      ROWS_NEED(texts.contains(name + text)) << "the book's page of " << row << " needs text " << name + text;
  };
  for (const auto& row : client->BookMonsters)
    told("monster " + std::to_string(row.ID), row.Name, {1000, 2000, 3000, 4000});
  for (const auto& row : game->Cards)
    told("card " + std::to_string(row.ID), row.Name, {500'000, 600'000, 700'000, 800'000, 900'000});
  for (const auto& row : game->Characters)
    told("heroine " + std::to_string(row.ID), row.Name, {300'000, 400'000, 500'000, 600'000});
}

// Sheets name units, trees, levels and pictures by text.
TEST_F(SampleTables, NameFilesThatExist) {
  // The file is given relative to the content folder. The hint goes straight behind the file name
  // in the message, so one that isn't empty begins with its own colon.
  const auto exists = [](const std::string& row, const std::string& file, const char* hint = "") {
    ROWS_NEED(std::filesystem::is_regular_file(ContentFolder() / file)) << row << " needs content/" << file << hint;
  };
  for (const auto& row : client->Monsters) {
    const std::string name = "Monsters " + std::to_string(row.ID);
    exists(name, "unit/Unit/" + row.ModelPb + ".unit");
    // A monster may do without a tree, but the unit above and the portrait below are required.
    if (!row.AI.empty()) exists(name, "ai/AI/" + row.AI + ".tree");
    for (const std::string& scene : {row.BossAppear, row.DieDrt}) {  // "Boss_Die_Tyrant" is Boss_Die.scene for Tyrant
      const std::size_t end = scene.rfind('_');
      // A name without an underscore can't be split and is skipped, which also covers monsters
      // that have no such scene.
      if (end == scene.npos) continue;
      const std::string file = scene.substr(0, end) + ".scene", unit = scene.substr(end + 1);
      JsonText made;
      std::string error;
      // A scene file of the full name is enough. Only when there is none is the shared file
      // parsed, and its "for" must have an entry for the unit. If that file is missing, its text
      // is empty and the parse has to fail for the fault to be told.
      ROWS_NEED(std::filesystem::exists(ContentFolder() / "director/Director" / (scene + ".scene")) ||
                (made.Parse(FileText(ContentFolder() / "director/Director" / file), error) && made.root()["for"][unit]))
          << name << " names the scene " << scene << ": \"for\" in content/director/Director/" << file << " lacks "
          << unit;
    }
    exists(name, "icon/Icon/monster/" + row.Portrait,
           ": GALLERY=1 build/development/tests --gtest_filter=EnemyPictures.Portraits draws it"
           " (remove a portrait to have it drawn anew)");
  }
  for (const auto& row : client->BookMonsters)
    if (const auto* figure = game->FindRoomFigure(row.RoomFigureID)) {
      // Puts the folder Figures between the model's folder and its name: "girl/Mia" becomes
      // "unit/Unit/girl/Figures/Mia_F.unit". Model has to contain a slash, as substr throws when
      // it starts from npos.
      const std::size_t slash = figure->Model.find('/');
      exists("RoomFigures " + std::to_string(figure->ID),
             "unit/Unit/" + figure->Model.substr(0, slash) + "/Figures" + figure->Model.substr(slash) + "_F.unit");
    }
  for (const auto& row : client->Chapters)
    exists("Chapters " + std::to_string(row.ID), "story/" + row.Bg, HowToDraw(row.Bg).c_str());
  for (const auto& row : client->HelpBuffDebuffs)
    exists("HelpBuffDebuffs " + std::to_string(row.ID), "ui/UI/UITexture/" + row.Icon,
           ": give it a drawing in tools/art/icons, and run that");
  // For columns that may be left empty: the condition says whether the row names a file at all.
  const auto existsIf = [&](bool named, const std::string& row, const std::string& file) {
    if (named) exists(row, file);
  };
  for (const auto& row : client->HelpEnemyInfos)
    exists("HelpEnemyInfos " + std::to_string(row.ID), "icon/Icon/" + row.Icon);
  for (const auto& row : game->Stages) {
    const std::string name = "Stages " + std::to_string(row.ID);
    existsIf(!row.BGM.empty(), name, "sound/" + row.BGM);
    existsIf(!row.AmbienceSound.empty(), name, "sound/" + row.AmbienceSound);
    existsIf(!row.ScenarioDrt_Start.empty(), name, "director/Director/" + row.ScenarioDrt_Start + ".scene");
    // Stories are named by number, and 0 or less means that none is told at that point.
    for (const int story : {row.ScenarioID_AfterStart, row.ScenarioID_EndMission})
      existsIf(story > 0, name, "system/Table/Scenario/" + std::to_string(story) + ".story");
    ROWS_NEED(row.StageType == +eSTAGETYPE::STAGE_PVP ||
              std::filesystem::is_regular_file(ContentFolder() / "builtin/Scenes" / (row.Scene + ".prefab")))
        << name << ": there is no Scene " << row.Scene << "; content/builtin/Scenes has them";
  }
  for (const auto& row : game->Stages)
    if (!row.LevelPB.empty() && row.StageType != +eSTAGETYPE::STAGE_SPECIAL)  // the race has a track of its own
      exists("Stages " + std::to_string(row.ID), "background/BackGround/StageLevel/" + row.LevelPB + ".level");
}

TEST_F(SampleTables, HaveTheTextsThatScreensShow) {
  // The first pattern finds the keys that carry texts, with one number or a whole list in
  // brackets. The second one goes through what was found: it takes quoted strings as a whole
  // first, so that digits inside them aren't mistaken for IDs. From ["Lv 5", 120] only 120 is left
  // as a number.
  const std::regex shown("\"(?:text|button|title|tabs|toggle)\": (\\d+|\\[[^\\]]*\\])"), number("\"[^\"]*\"|(\\d+)");
  for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "builtin/Screens")) {
    if (file.path().extension() != ".screen") continue;
    // Kept in a variable because the iterators and their matches point into it; the same goes for
    // ids below.
    const std::string text = FileText(file.path());
    for (std::sregex_iterator it(text.begin(), text.end(), shown), end; it != end; ++it) {
      const std::string ids = (*it)[1];
      // Group 1 is matched only for a number. The test for that comes before stoi, which would
      // throw on the empty group of a quoted string.
      for (std::sregex_iterator id(ids.begin(), ids.end(), number); id != end; ++id)
        ROWS_NEED(!(*id)[1].matched || texts.contains(std::stoi((*id)[1])))
            << file.path().filename().string() << " shows text " << (*id)[1] << ", which Strings.* lacks";
    }
  }
}

TEST_F(SampleTables, HaveTheSpritesThatScreensShow) {
  Engine engine;  // draws the plain ones
  std::set<std::string> plain;
  // A sprite may come from either of two sources: those that the engine draws itself, gathered
  // here by name, or the atlas file read next.
  for (const Atlas::Sprite& sprite : Atlas::House().sprites()) plain.insert(sprite.name);
  // Searched as plain text, not parsed. Putting the quotes into the search keeps a sprite "Arrow"
  // from being found in "ArrowUp".
  const std::string atlas = FileText(ContentFolder() / "builtin/Screens/Sprites.atlas");
  // Takes only names written out as strings that aren't empty; a key with another kind of value
  // isn't looked at.
  const std::regex shown("\"(?:sprite|icon|back)\": \"([^\"]+)\"");
  for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "builtin/Screens")) {
    if (file.path().extension() != ".screen") continue;
    const std::string text = FileText(file.path());
    for (std::sregex_iterator it(text.begin(), text.end(), shown), end; it != end; ++it)
      ROWS_NEED(plain.contains((*it)[1]) || atlas.find("\"" + std::string((*it)[1]) + "\"") != atlas.npos)
          << file.path().filename().string() << " shows the sprite \"" << (*it)[1]
          << "\", which tools/art/sprites doesn't draw";
  }
}

TEST_F(SampleTables, HaveASignForEachBuff) {
  const std::string atlas = FileText(ContentFolder() / "builtin/Screens/Sprites.atlas");
  // Goes through the enum, not the rows, so an icon needs its sprite even if no battle option uses
  // it yet. The value 0 needs none. In the message, the sign of the value tells in which list the
  // name belongs: below zero for debuffs, above for buffs.
  for (const EnumMember& icon : Members<eBuffIconType>())
    ROWS_NEED(icon.value == 0 || atlas.find('"' + std::string(icon.name) + '"') != std::string::npos)
        << "Sprites.atlas has no " << icon.name << ": name it in " << (icon.value < 0 ? "DEBUFFS" : "BUFFS")
        << " of tools/art/sprites, and run that";
  // The other direction: a number in the sheet must belong to a member, as the name would
  // otherwise come out empty.
  for (const auto& row : client->BattleOptions)
    ROWS_NEED(!NameOf(static_cast<eBuffIconType>(row.BOBuffIconType)).empty())
        << "BattleOptions " << row.ID << ": BOBuffIconType " << row.BOBuffIconType << " is no eBuffIconType";
}

// A member's name stands behind "BO_Func_" and the like.
TEST_F(SampleTables, GiveBattleOptionsWordsThatTheGameKnows) {
  // The last parameter only tells FromName which enum to search; its value isn't used afterwards.
  // The part behind the last underscore is looked up, so "BO_Func_X" asks for X. In a word without
  // an underscore, rfind gives npos and adding 1 wraps to 0, which looks up the whole word.
  const auto known = [](int row, const char* column, const std::string& word, auto member) {
    ROWS_NEED(word.empty() || FromName(std::string_view(word).substr(word.rfind('_') + 1), member))
        << "BattleOptions " << row << ": " << column << " \"" << word << "\" is unknown";
  };
  for (const auto& row : client->BattleOptions) {
    // Each column is paired with its own enum by a default value; the two condition columns share
    // one.
    known(row.ID, "CheckTimingType", row.CheckTimingType, eBOTimingType());
    known(row.ID, "BOPreCondType", row.BOPreCondType, eBOConditionType());
    known(row.ID, "BOCondType", row.BOCondType, eBOConditionType());
    known(row.ID, "BOAtkCondType", row.BOAtkCondType, eBOAtkConditionType());
    known(row.ID, "BOTarType", row.BOTarType, eBOTargetType());
    known(row.ID, "BOBuffType", row.BOBuffType, eBuffDebuffType());
    known(row.ID, "BOFuncType", row.BOFuncType, eBOFuncType());
    known(row.ID, "BOAddCallTiming", row.BOAddCallTiming, eBOAddCallTiming());
  }
  // All .shots files, in subfolders as well, run together into one text, as a row doesn't tell
  // which file has its projectile.
  std::string shots;
  for (const auto& file : std::filesystem::recursive_directory_iterator(ContentFolder() / "projectile"))
    if (file.path().extension() == ".shots") shots += FileText(file.path());
  for (const auto& row : client->BattleOptionSets) {
    // Only the part behind the last slash is the projectile's name, and without a slash it is the
    // whole value. An empty one means that no projectile is used.
    const std::string shot = row.BOProjectile.substr(row.BOProjectile.rfind('/') + 1);
    ROWS_NEED(shot.empty() || shots.find('"' + shot + '"') != shots.npos)
        << "BattleOptionSets " << row.ID << ": no .shots below content/projectile has " << shot;
  }
}

TEST_F(SampleTables, HaveTheEnemiesAndThingsThatLevelsPlace) {
  const auto folder = ContentFolder() / "background/BackGround/StageLevel";
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    if (file.path().extension() != ".level") continue;
    const std::string text = FileText(file.path());
    // Finds the calls in the raw text, wherever in the level they stand. The opening quote has to
    // come right before the number, so other numbers in the file don't count as monsters.
    const std::regex called("\"(\\d+) (?:x|at)");  // "101 at -2,4"
    for (std::sregex_iterator it(text.begin(), text.end(), called), end; it != end; ++it)
      ROWS_NEED(client->FindMonster(std::stoi((*it)[1])))
          << file.path().filename().string() << " calls monster " << (*it)[1] << ", whom Monsters doesn't have";
    JsonText level;
    std::string error;
    // Without a parsed level there is nothing to walk through, so this ends the test instead of
    // going on with the next file.
    ASSERT_TRUE(level.Parse(text, error)) << file.path() << error;
    // The things are the member names of a JSON object, so NameAt is asked and the values don't
    // matter. Either a prefab or a model of that name will do.
    const auto check = [&](Json things) {
      for (std::size_t i = 0; i < things.size(); ++i) {
        const std::string thing(things.NameAt(i));
        ROWS_NEED(std::filesystem::exists(folder / (thing + ".prefab")) ||
                  std::filesystem::exists(folder / (thing + ".model")))
            << file.path().filename().string() << " places a " << thing << ", which isn't in StageLevel";
      }
    };
    check(level.root()["pieces"]);
    // Things stand in the level itself and in each of its areas, so both are checked.
    for (std::size_t i = 0; i < level.root()["areas"].size(); ++i) check(level.root()["areas"][i]["things"]);
  }
}

// What the rules of the game rely on.
TEST_F(SampleTables, MakeAGameThatCanBePlayed) {
  // Facilities are numbered from 1 without a gap, in the order of their rows, so that the row with
  // ID n is at index n - 1.
  for (int i = 0; i < static_cast<int>(game->Facilitys.size()); ++i) EXPECT_EQ(game->Facilitys[i].ID, i + 1);
  // Scores must rise from row to row; two grades with an equal score fail as well. Starting at 1
  // gives each row one before it and skips the loop for an empty sheet.
  for (std::size_t i = 1; i < game->ArenaGrades.size(); ++i)
    EXPECT_GT(game->ArenaGrades[i].ReqScore, game->ArenaGrades[i - 1].ReqScore);
  for (std::size_t i = 1; i < game->LevelUps.size(); ++i) {
    const auto &row = game->LevelUps[i], &before = game->LevelUps[i - 1];
    // Within a group the experience must rise with each row, and where a new group begins it may
    // fall back. Only neighbours are compared, so the rows of a group have to stand together.
    EXPECT_TRUE(row.Group != before.Group || row.Exp > before.Exp) << row.Group << " " << row.Level;
  }
  for (const auto& heroine : game->Characters) {
    // The finale's ID is built from the heroine's: heroine 1 needs 1301, heroine 2 needs 2301. The
    // weapon and the costume she starts with must be her own.
    EXPECT_TRUE(game->FindCharacterSkillPassive(heroine.ID * 1000 + 301)) << "the finale of " << heroine.ID;
    EXPECT_EQ(game->FindWeapon(heroine.InitWeapon)->CharacterID, heroine.ID);
    EXPECT_EQ(game->FindCostume(heroine.InitCostume)->CharacterID, heroine.ID);
  }
  // Rewards are needed from level 2 up to and including the highest; level 1 isn't asked for.
  for (int level = 2; level <= config->AccountMaxLevel; ++level) EXPECT_TRUE(game->FindRankUPReward(level)) << level;
  for (int group : {config->AccountLevelUpGroup, config->CharLevelUpGroup, config->CharFavorLevelUpGroup})
    EXPECT_TRUE(game->FindLevelUp(group)) << group;
  // Unlike the references above, these have no value for none: each ID in the config must lead to
  // a row.
  for (int id : {config->TicketAPStoreID, config->TicketBPStoreID, config->TutorialGachaStoreID,
                 config->FreeGachaStoreID, config->SalePremiumGachaStoreID, config->SaleGoldGachaStoreID})
    EXPECT_TRUE(game->FindStore(id)) << id;
  for (int way : {1, 2, 4, 5}) EXPECT_TRUE(client->FindLoadingTip(way)) << way;  // to stages, lobby, arena, training
  EXPECT_TRUE(game->FindWeeklyMissionSet(1));
  EXPECT_TRUE(game->FindStage(config->InitSpecialModeID));
  EXPECT_TRUE(game->FindRandom(config->InitTutorialItemGroupID));
  // The two lists belong together by index, the count at i going with the item at i, so they must
  // be equally long.
  EXPECT_EQ(config->InitItemList.size(), config->InitItemCountList.size());
  for (int id : config->InitItemList) EXPECT_TRUE(game->FindItem(id)) << id;
  for (int id : config->InitGemList) EXPECT_TRUE(game->FindGem(id)) << id;
  for (int id : config->InitCardList) EXPECT_TRUE(game->FindCard(id)) << id;
  for (int id : config->CharLoginMsgStringIdx) EXPECT_TRUE(texts.contains(id)) << id;
}
