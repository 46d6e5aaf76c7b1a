#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>

#include "engine/base/Text.h"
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

// The sample content's tables, checked for what refers to nothing.
class SampleTables : public testing::Test {
 protected:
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
    ASSERT_TRUE(CommandCheckListTable::Load(text, "CommandCheckList.asset", error)) << error;
    ASSERT_TRUE(JoinSheets(folder / "Table/String", text, error)) << error;
    ASSERT_TRUE(strings = StringTable::Load(text, "String.asset", error)) << error;
    for (const auto& row : strings->Strings) texts.insert(row.ID);
  }

  static std::string FileText(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
  }

  // What a store, a reward group and the like hand out.
  bool ProductExists(int type, int index) const {
    switch (static_cast<eREWARDTYPE>(type)) {
      case eREWARDTYPE::GACHA:
      case eREWARDTYPE::PACKAGE:
        return game->FindRandom(index);
      case eREWARDTYPE::GOODS:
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
        return false;
      case eREWARDTYPE::PASS:
        return game->FindPassSet(index);
      case eREWARDTYPE::MONTHLYFEE:
        return game->FindMonthlyFee(index);
      case eREWARDTYPE::BUFF:
        return game->FindBuff(index);
    }
    return false;
  }

  const GameTable* game = nullptr;
  const GameClientTable* client = nullptr;
  const GameConfig* config = nullptr;
  const BattleConfig* battle = nullptr;
  const SoundTable* sounds = nullptr;
  const StringTable* strings = nullptr;
  std::set<int> texts;
};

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
  for (const auto& row : strings->Strings)
    for (const std::string& one : {row.Text_KOR, row.Text_JPN, row.Text_ENG, row.Text_CHS, row.Text_CHT, row.Text_ESP})
      EXPECT_FALSE(one.empty()) << "text " << row.ID;
}

TEST_F(SampleTables, ReferToRowsThatExist) {
  // 0 and -1 stand for none.
#define REFERS(SET, SHEET, FIELD, FOUND)            \
  for (const auto& row : SET->SHEET)                \
    EXPECT_TRUE(row.FIELD <= 0 || FOUND(row.FIELD)) \
        << #SHEET " " << KeyOf(row) << ": " #FIELD " names no " #FOUND " " << row.FIELD;
  auto text = [&](int id) { return texts.contains(id); };
  auto stage = [&](int id) { return game->FindStage(id); };
  auto set = [&](int id) { return client->FindBattleOptionSet(id); };
  auto group = [&](int id) { return game->FindRandom(id); };
  auto cost = [&](int id) { return game->FindItemReqList(id); };
  auto levels = [&](int id) { return game->FindLevelUp(id); };
  auto item = [&](int id) { return game->FindItem(id); };
  auto store = [&](int id) { return game->FindStore(id); };
  auto roomStore = [&](int id) { return game->FindStoreRoom(id); };
  auto heroine = [&](int id) { return game->FindCharacter(id); };
  auto card = [&](int id) { return game->FindCard(id); };
  auto mission = [&](int id) { return client->FindStageMission(id); };
  auto route = [&](int id) { return client->FindAcquisition(id); };
  auto skill = [&](int id) { return game->FindCharacterSkillPassive(id); };
  auto book = [&](int id) { return client->FindBookMonster(id); };

  REFERS(game, Characters, WakeReqGroup, cost)
  REFERS(game, Characters, InitWeapon, game->FindWeapon)
  REFERS(game, Characters, InitCostume, game->FindCostume)
  REFERS(game, Characters, InitAddStageID, stage)
  REFERS(game, Characters, InitSkillSlot1, skill)
  REFERS(game, CharacterSkillPassives, CharacterID, heroine)
  REFERS(game, CharacterSkillPassives, ParentsID, skill)
  REFERS(game, CharacterSkillPassives, ItemReqListID, cost)
  REFERS(game, CharacterSkillPassives, CharAddBOSetID1, set)
  REFERS(game, Costumes, CharacterID, heroine)
  REFERS(game, Costumes, StoreID, store)
  REFERS(game, AwakeSkills, ItemReqListID, cost)
  REFERS(game, AwakeSkills, SptAddBOSetID1, set)
  REFERS(game, Weapons, CharacterID, heroine)
  REFERS(game, Weapons, LevelUpGroup, levels)
  REFERS(game, Weapons, WakeReqGroup, cost)
  REFERS(game, Weapons, EnchantGroup, game->FindEnchant)
  REFERS(game, Weapons, AcquisitionID, route)
  REFERS(game, Weapons, WpnAddBOSetID1, set)
  REFERS(game, Weapons, WpnAddBOSetID2, set)
  REFERS(game, Gems, LevelUpGroup, levels)
  REFERS(game, Gems, WakeReqGroup, cost)
  REFERS(game, Gems, OptResetReqGroup, cost)
  REFERS(game, Gems, RandOptGroup, game->FindGemRandOpt)
  REFERS(game, Gems, AcquisitionID, route)
  REFERS(game, Enchants, ItemReqListID, cost)
  REFERS(game, ItemReqLists, ItemID1, item)
  REFERS(game, ItemReqLists, ItemID2, item)
  REFERS(game, ItemReqLists, ItemID3, item)
  REFERS(game, ItemReqLists, ItemID4, item)
  REFERS(game, Items, AcquisitionID, route)
  REFERS(game, Cards, LevelUpGroup, levels)
  REFERS(game, Cards, FavorGroup, levels)
  REFERS(game, Cards, WakeReqGroup, cost)
  REFERS(game, Cards, AcquisitionID, route)
  REFERS(game, Cards, SptAddBOSetID1, set)
  REFERS(game, Cards, SptMainBOSetID1, set)
  REFERS(game, CardFormations, CardID1, card)
  REFERS(game, CardFormations, CardID2, card)
  REFERS(game, CardFormations, CardID3, card)
  REFERS(game, CardFormations, FormationBOSetID1, set)
  REFERS(game, Stages, LimitStage, stage)
  REFERS(game, Stages, NextStage, stage)
  REFERS(game, Stages, N_DropID, group)
  REFERS(game, Stages, Luck_DropID, group)
  REFERS(game, Stages, Condi_DropID, group)
  REFERS(game, Stages, Mission_00, mission)
  REFERS(game, Stages, Mission_01, mission)
  REFERS(game, Stages, Mission_02, mission)
  REFERS(game, Stages, LoadingTip, client->FindLoadingTip)
  REFERS(game, Stages, Monster1, book)
  REFERS(game, Stages, Monster2, book)
  REFERS(game, Stages, Monster3, book)
  REFERS(game, Stages, StageBOSet, client->FindStageBOSet)
  REFERS(game, WeeklyMissionSets, RewardGroupID, group)
  REFERS(game, PassSets, N_RewardID, group)
  REFERS(game, PassSets, S_RewardID, group)
  REFERS(game, PassSets, PassStoreID, store)
  REFERS(game, PassMissions, PassID, game->FindPassSet)
  REFERS(game, LoginBonuss, RewardGroupID, group)
  REFERS(game, LoginBonuss, NextGroupID, game->FindLoginBonus)
  REFERS(game, MonthlyFees, RewardID, group)
  REFERS(game, MonthlyFees, D_RewardID, group)
  REFERS(game, RankUPRewards, RewardGroupID, group)
  REFERS(game, DailyMissions, RewordGroupID, group)
  REFERS(game, EventSets, EventItemID1, item)
  REFERS(game, EventSets, EventItemID2, item)
  REFERS(game, EventExchangeRewards, ReqItemID1, item)
  REFERS(game, EventExchangeRewards, ReqItemID2, item)
  REFERS(game, InfluenceMissionSets, RewordGroupID, group)
  REFERS(game, InfluenceMissionSets, EventItemID, item)
  REFERS(game, InfluenceInfos, RewordGroupID, group)
  REFERS(game, InfluenceMissions, RewordGroupID, group)
  REFERS(game, InfluenceRanks, RewardGroupID, group)
  REFERS(game, ArenaRewards, RewardGroupID, group)
  REFERS(game, RotationGachas, StoreID1, store)
  REFERS(game, Facilitys, ParentsID, game->FindFacility)
  REFERS(game, Facilitys, LevelUpItemReq, cost)
  REFERS(game, FacilityItemCombines, ItemID, item)
  REFERS(game, FacilityItemCombines, ItemReqGroup, cost)
  REFERS(game, RoomThemes, InitFunc, game->FindRoomFunc)
  REFERS(game, RoomThemes, StoreRoomID, roomStore)
  REFERS(game, RoomFuncs, RoomTheme, game->FindRoomTheme)
  REFERS(game, RoomFuncs, StoreRoomID, roomStore)
  REFERS(game, RoomFigures, CharacterID, heroine)
  REFERS(game, RoomFigures, StoreRoomID, roomStore)
  REFERS(game, RoomActions, CharacterID, heroine)
  REFERS(game, RoomActions, StoreRoomID, roomStore)
  REFERS(game, RoomThemes, Bgm, sounds->FindSound)
  REFERS(game, LobbyThemes, Bgm, sounds->FindSound)
  REFERS(client, StoreDisplayGoodss, StoreID, store)
  REFERS(client, HelpCharInfos, CharID, heroine)
  REFERS(client, HelpEnemyInfos, StageID, stage)
  REFERS(client, BookMonsters, RoomFigureID, game->FindRoomFigure)
  REFERS(client, BattleOptionSets, BattleOptionID, client->FindBattleOption)
  REFERS(client, DropItems, ItemAddBOSetID1, set)
  REFERS(client, RandomDrops, DropItemIndex, client->FindDropItem)
  REFERS(client, Monsters, AllDropItemID, client->FindRandomDrop)
  REFERS(client, Monsters, RandomDropItemID, client->FindRandomDrop)
  REFERS(client, Monsters, Child, client->FindMonster)
  REFERS(client, HowToBeStrongs, ItemID1, item)
  for (int id : battle->CheerEffBOList) EXPECT_TRUE(set(id)) << id;

  // The texts of every sheet stand in columns of these names.
  auto texted = [&](const char* sheet, const auto& rows, const auto& columns) {
    static const std::set<std::string_view> names = {
        "Name",      "Desc",        "Detail",          "BtnText",    "MissionDesc",         "SkillEffectName",
        "GetDesc",   "Count",       "SkillEffectDesc", "EffectDesc", "MainSkillEffectName", "MainSkillEffectDesc",
        "Greetings", "Description", "MessageString",   "NickName"};
    for (const TableColumn& column : columns) {
      if (column.kind != TableColumn::Kind::Whole || !names.contains(column.name)) continue;
      for (const auto& row : rows) {
        int id = *reinterpret_cast<const int*>(reinterpret_cast<const char*>(&row) + column.offset);
        EXPECT_TRUE(id <= 0 || text(id)) << sheet << " " << column.name << " " << id;
      }
    }
  };
#define GAME_TEXTS(SHEET, ROW) texted(#SHEET, game->SHEET, ColumnsOf<GameTable::ROW::Param>());
#define CLIENT_TEXTS(SHEET, ROW) texted(#SHEET, client->SHEET, ColumnsOf<GameClientTable::ROW::Param>());
  GAME_TABLE_SHEETS(GAME_TEXTS)
  GAME_CLIENT_TABLE_SHEETS(CLIENT_TEXTS)
}

TEST_F(SampleTables, NameEachAdvantageOnBothSides) {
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
    EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex))
        << "Randoms " << row.GroupID << ": " << row.ProductIndex;
  for (const auto& row : game->Stores) {
    EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex)) << "Stores " << row.ID;
    bool paid = row.PurchaseIndex == +eGOODSTYPE::GOODS || ProductExists(row.PurchaseType, row.PurchaseIndex);
    EXPECT_TRUE(paid) << "price of Stores " << row.ID;
    for (int group : {row.Value1, row.Value3})
      EXPECT_TRUE(row.ProductType != +eREWARDTYPE::GACHA || group <= 0 || game->FindRandom(group)) << row.ID;
  }
  for (const auto& row : game->StoreRooms) EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex)) << row.ID;
  for (const auto& row : game->RoomFigures) {
    const auto* ware = game->FindStoreRoom(row.StoreRoomID);
    EXPECT_TRUE(!ware || ware->ProductIndex == row.ID)
        << "RoomFigures " << row.ID << " needs a row of its own in StoreRooms: " << ware->ID << " sells another";
  }
  for (const auto& row : game->EventResetRewards) EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex));
  for (const auto& row : game->EventExchangeRewards) EXPECT_TRUE(ProductExists(row.ProductType, row.ProductIndex));
  for (const auto& row : game->CardDispatchMissions)
    EXPECT_TRUE(ProductExists(row.RewardType, row.RewardIndex)) << row.ID;
  for (const auto& row : game->ArenaTowers) EXPECT_TRUE(ProductExists(row.RewardType, row.RewardIndex)) << row.ID;
  for (const auto& row : client->Books) {
    bool found = row.Group == +eBookGroup::Weapon      ? game->FindWeapon(row.ItemID) != nullptr
                 : row.Group == +eBookGroup::Supporter ? game->FindCard(row.ItemID) != nullptr
                                                       : client->FindBookMonster(row.ItemID) != nullptr;
    EXPECT_TRUE(found) << "Books " << row.Group << " " << row.ItemID;
  }
}

TEST_F(SampleTables, GiveEachMaterialThatTheyAskFor) {
  std::set<int> given;
  for (const auto& row : game->Randoms)
    if (row.ProductType == +eREWARDTYPE::ITEM) given.insert(row.ProductIndex);
  for (const auto& row : game->Stores)
    if (row.ProductType == +eREWARDTYPE::ITEM) given.insert(row.ProductIndex);
  for (const auto& row : game->FacilityItemCombines) given.insert(row.ItemID);
  for (const auto& row : game->ItemReqLists)
    for (int item : {row.ItemID1, row.ItemID2, row.ItemID3, row.ItemID4})
      EXPECT_TRUE(item <= 0 || given.contains(item)) << "item " << item << " of the costs " << row.Group;
}

// "Where to get it" leads to places that have it.
TEST_F(SampleTables, SendPlayersForThingsToWhereTheyAre) {
  using Thing = std::pair<int, int>;
  std::map<std::string, std::set<Thing>> found;  // by screen and its argument
  const auto drawn = [&](const std::string& place, int group) {
    for (const auto& row : game->Randoms)
      if (row.GroupID == group) found[place].emplace(row.ProductType, row.ProductIndex);
  };
  for (const auto& row : game->Stages) {
    const std::string place = row.StageType == +eSTAGETYPE::STAGE_MAIN_STORY ? "STORY "
                              : row.StageType == +eSTAGETYPE::STAGE_DAILY    ? "DAILY "
                                                                             : "event " + std::to_string(row.TypeValue);
    for (const int group : {row.N_DropID, row.Luck_DropID, row.Condi_DropID}) drawn(place, group);
  }
  for (const auto& event : game->EventSets) {
    const bool lottery = event.EventType == +eEventRewardKind::RESET_LOTTERY;
    const std::string id = std::to_string(event.EventID);
    found[(lottery ? "EVENT_STORY_MAIN " : "EVENT_CHANGE_MAIN ") + id] = found["event " + id];
  }
  for (const auto& ware : client->StoreDisplayGoodss) {
    const auto* row = game->FindStore(ware.StoreID);
    if (!row) continue;
    if (row->ProductType == +eREWARDTYPE::GACHA) drawn("GACHA " + ware.Type, row->ProductIndex);
    const char* shop = ware.PanelType == 1 ? "STORE " : ware.PanelType == 4 ? "ArenaStorePopup " : "another ";
    found[shop + std::to_string(ware.Category)].emplace(row->ProductType, row->ProductIndex);
  }
  for (const auto& row : game->FacilityItemCombines) found["FACILITY 6"].emplace(+eREWARDTYPE::ITEM, row.ItemID);

  const auto check = [&](const auto& things, eREWARDTYPE type) {
    for (const auto& thing : things)
      for (const auto& place : client->Acquisitions) {
        if (place.GroupID != thing.AcquisitionID) continue;
        EXPECT_TRUE(found[place.Value1 + " " + place.Value2].contains({+type, thing.ID}))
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
    EXPECT_TRUE(std::filesystem::is_regular_file(ContentFolder() / "story" / row.Icon)) << "stage " << row.ID;
  }
}

TEST_F(SampleTables, FitEachChapterOnItsMap) {
  constexpr int kPlaces = 5;                  // on StoryPanel
  std::map<std::pair<int, int>, int> stages;  // by chapter and difficulty
  for (const auto& row : game->Stages) {
    if (row.StageType != +eSTAGETYPE::STAGE_MAIN_STORY) continue;
    EXPECT_TRUE(client->FindChapter(row.Chapter)) << "stage " << row.ID << " lies in chapter " << row.Chapter;
    EXPECT_LE(++stages[std::make_pair(row.Chapter, row.Difficulty)], kPlaces)
        << "stage " << row.ID << " has no place on the map of chapter " << row.Chapter
        << ": Chapters may begin another";
  }
}

// Before and in a fight, players can look up whom they meet.
TEST_F(SampleTables, TellAboutTheEnemiesOfEachStage) {
  std::set<std::pair<int, int>> told;
  for (const auto& row : client->HelpEnemyInfos) told.emplace(row.StageType, row.StageID);
  for (const auto& row : game->Stages)
    EXPECT_TRUE(row.Monster1 <= 0 || row.StageType == +eSTAGETYPE::STAGE_PVP || told.contains({row.StageType, row.ID}))
        << "HelpEnemyInfos has no rows for stage " << row.ID;
}

// The pages of the collection book find their texts behind the name.
TEST_F(SampleTables, TellAboutAllThatTheBookShows) {
  const auto told = [this](const std::string& row, int name, std::initializer_list<int> more) {
    for (const int text : more)
      EXPECT_TRUE(texts.contains(name + text)) << "the book's page of " << row << " needs text " << name + text;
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
  const auto exists = [](const std::string& row, const std::string& file, const char* hint = "") {
    EXPECT_TRUE(std::filesystem::is_regular_file(ContentFolder() / file)) << row << " needs content/" << file << hint;
  };
  const char* kDrawn = ": StagePictures.LoadingScreens draws such pictures, once it has a line for it";
  for (const auto& row : client->Monsters) {
    const std::string name = "Monsters " + std::to_string(row.ID);
    exists(name, "unit/Unit/" + row.ModelPb + ".unit");
    if (!row.AI.empty()) exists(name, "ai/AI/" + row.AI + ".tree");
    exists(name, "icon/Icon/monster/" + row.Portrait,
           ": GALLERY=1 build/development/tests --gtest_filter=EnemyPictures.Portraits draws it");
  }
  for (const auto& row : client->BookMonsters)
    if (const auto* figure = game->FindRoomFigure(row.RoomFigureID)) {
      const std::size_t slash = figure->Model.find('/');
      exists("RoomFigures " + std::to_string(figure->ID),
             "unit/Unit/" + figure->Model.substr(0, slash) + "/Figures" + figure->Model.substr(slash) + "_F.unit");
    }
  for (const auto& row : client->Chapters) exists("Chapters " + std::to_string(row.ID), "story/" + row.Bg, kDrawn);
  for (const auto& row : client->HelpBuffDebuffs)
    exists("HelpBuffDebuffs " + std::to_string(row.ID), "ui/UI/UITexture/" + row.Icon,
           ": give it a drawing in tools/art/icons, and run that");
  for (const auto& row : game->Stages)
    if (row.Icon.ends_with(".jpg")) exists("Stages " + std::to_string(row.ID), "story/" + row.Icon, kDrawn);
  for (const auto& row : game->Stages)
    if (!row.LevelPB.empty() && row.StageType != +eSTAGETYPE::STAGE_SPECIAL)  // the race has a track of its own
      exists("Stages " + std::to_string(row.ID), "background/BackGround/StageLevel/" + row.LevelPB + ".level");
}

TEST_F(SampleTables, HaveTheTextsThatScreensShow) {
  const std::regex shown("\"(?:text|button|title|tabs|toggle)\": (\\d+|\\[[^\\]]*\\])"), number("\"[^\"]*\"|(\\d+)");
  for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "builtin/Screens")) {
    if (file.path().extension() != ".screen") continue;
    const std::string text = FileText(file.path());
    for (std::sregex_iterator it(text.begin(), text.end(), shown), end; it != end; ++it) {
      const std::string ids = (*it)[1];
      for (std::sregex_iterator id(ids.begin(), ids.end(), number); id != end; ++id)
        EXPECT_TRUE(!(*id)[1].matched || texts.contains(std::stoi((*id)[1])))
            << file.path().filename().string() << " shows text " << (*id)[1] << ", which Strings.* lacks";
    }
  }
}

TEST_F(SampleTables, HaveASignForEachBuff) {
  const std::string atlas = FileText(ContentFolder() / "builtin/Screens/Sprites.atlas");
  for (const EnumMember& icon : Members<eBuffIconType>())
    EXPECT_TRUE(icon.value == 0 || atlas.find('"' + std::string(icon.name) + '"') != std::string::npos)
        << "Sprites.atlas has no " << icon.name << ": give it a drawing in tools/art/sprites, and run that";
  for (const auto& row : client->BattleOptions)
    EXPECT_FALSE(NameOf(static_cast<eBuffIconType>(row.BOBuffIconType)).empty())
        << "BattleOptions " << row.ID << " names no eBuffIconType";
}

TEST_F(SampleTables, HaveTheEnemiesThatLevelsCall) {
  for (const auto& file : std::filesystem::directory_iterator(ContentFolder() / "background/BackGround/StageLevel")) {
    if (file.path().extension() != ".level") continue;
    const std::string text = FileText(file.path());
    const std::regex called("\"(\\d+) (?:x|at)");  // "101 at -2,4"
    for (std::sregex_iterator it(text.begin(), text.end(), called), end; it != end; ++it)
      EXPECT_TRUE(client->FindMonster(std::stoi((*it)[1])))
          << file.path().filename().string() << " calls monster " << (*it)[1] << ", whom Monsters doesn't have";
  }
}

// What the rules of the game rely on.
TEST_F(SampleTables, MakeAGameThatCanBePlayed) {
  for (int i = 0; i < static_cast<int>(game->Facilitys.size()); ++i) EXPECT_EQ(game->Facilitys[i].ID, i + 1);
  for (std::size_t i = 1; i < game->ArenaGrades.size(); ++i)
    EXPECT_GT(game->ArenaGrades[i].ReqScore, game->ArenaGrades[i - 1].ReqScore);
  for (std::size_t i = 1; i < game->LevelUps.size(); ++i) {
    const auto &row = game->LevelUps[i], &before = game->LevelUps[i - 1];
    EXPECT_TRUE(row.Group != before.Group || row.Exp > before.Exp) << row.Group << " " << row.Level;
  }
  for (const auto& heroine : game->Characters) {
    EXPECT_TRUE(game->FindCharacterSkillPassive(heroine.ID * 1000 + 301)) << "the finale of " << heroine.ID;
    EXPECT_EQ(game->FindWeapon(heroine.InitWeapon)->CharacterID, heroine.ID);
    EXPECT_EQ(game->FindCostume(heroine.InitCostume)->CharacterID, heroine.ID);
  }
  for (int level = 2; level <= config->AccountMaxLevel; ++level) EXPECT_TRUE(game->FindRankUPReward(level)) << level;
  for (int group : {config->AccountLevelUpGroup, config->CharLevelUpGroup, config->CharFavorLevelUpGroup})
    EXPECT_TRUE(game->FindLevelUp(group)) << group;
  for (int id : {config->TicketAPStoreID, config->TicketBPStoreID, config->TutorialGachaStoreID,
                 config->FreeGachaStoreID, config->SalePremiumGachaStoreID, config->SaleGoldGachaStoreID})
    EXPECT_TRUE(game->FindStore(id)) << id;
  for (int way : {1, 2, 4, 5}) EXPECT_TRUE(client->FindLoadingTip(way)) << way;  // to stages, lobby, arena, training
  EXPECT_TRUE(game->FindWeeklyMissionSet(1));
  EXPECT_TRUE(game->FindStage(config->InitSpecialModeID));
  EXPECT_TRUE(game->FindRandom(config->InitTutorialItemGroupID));
  EXPECT_EQ(config->InitItemList.size(), config->InitItemCountList.size());
  for (int id : config->InitItemList) EXPECT_TRUE(game->FindItem(id)) << id;
  for (int id : config->InitGemList) EXPECT_TRUE(game->FindGem(id)) << id;
  for (int id : config->InitCardList) EXPECT_TRUE(game->FindCard(id)) << id;
  for (int id : config->CharLoginMsgStringIdx) EXPECT_TRUE(texts.contains(id)) << id;
}
