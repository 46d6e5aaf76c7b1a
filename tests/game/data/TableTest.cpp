/*
 * Checks how JSON text becomes tables and settings, how rows are looked up, which messages bad
 * input gives, and how a folder of sheet files is joined into such text or a data set written out
 * as JSON. Load returns null and fills the error text on failure, so each good load is asserted
 * before its pointer is used. The sheet lists and field visitors of the game drive the broadest
 * test, which therefore covers a new column without being edited. The folder tests write real
 * files in the temporary directory and remove them at the end.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Json.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/TableExport.h"
#include "game/data/TableJson.h"
#include "tests/support/AccountFixture.h"

// One row that gives every column a value of its own: 1, 2, 3 and so on, as number or text.
template <class Row>
static std::string FullSheet() {
  std::string names, values;
  int number = 0;
  for (const TableColumn& column : ColumnsOf<Row>()) {
    // The number goes up for each column, also for a flag that can't show it, so a value always
    // equals its column's position. A number, a text and a flag followed by a number give
    // [1,"2",true,4].
    std::string value = std::to_string(++number);
    if (column.kind == TableColumn::Kind::Text) value = "\"" + value + "\"";
    if (column.kind == TableColumn::Kind::Bool) value = "true";
    names += (names.empty() ? "\"" : ",\"") + std::string(column.name) + "\"";
    values += (values.empty() ? "" : ",") + value;
  }
  return "{\"columns\":[" + names + "],\"rows\":[[" + values + "]]}";
}

// Counts the fields just as FullSheet counts the columns, so both must go through them in the same
// order. A column that lands in another field of its kind shows up as a wrong number; flags are
// all true, so a swap between two of them would not be noticed.
template <class Row>
static void ExpectFullRow(const Row& row) {
  int number = 0;
  VisitFields(Type<Row>{}, [&]<class F>(const char* name, F Row::*field) {
    ++number;
    if constexpr (std::is_same_v<F, std::string>)
      EXPECT_EQ(row.*field, std::to_string(number)) << name;
    else if constexpr (std::is_same_v<F, bool>)
      EXPECT_TRUE(row.*field) << name;
    else
      EXPECT_EQ(row.*field, static_cast<F>(number)) << name;
  });
}

TEST(Tables, EverySheetTakesEachColumnIntoItsOwnField) {
  std::string error, game, client;
// The first sheet opens the record and later ones add a comma. The closing brace is missing on
// purpose and is added in the call to Load.
#define GAME_SHEET(SHEET, ROW) \
  game += (game.empty() ? "{\"" #SHEET "\":" : ",\"" #SHEET "\":") + FullSheet<GameTable::ROW::Param>();
#define CLIENT_SHEET(SHEET, ROW) \
  client += (client.empty() ? "{\"" #SHEET "\":" : ",\"" #SHEET "\":") + FullSheet<GameClientTable::ROW::Param>();
  GAME_TABLE_SHEETS(GAME_SHEET)
  GAME_CLIENT_TABLE_SHEETS(CLIENT_SHEET)
  const GameTable* table = GameTable::Load(game + "}", "Game.asset", error);
  ASSERT_TRUE(table) << error;
  const GameClientTable* clientTable = GameClientTable::Load(client + "}", "GameClient.asset", error);
  ASSERT_TRUE(clientTable) << error;
// FullSheet gives the first column the value 1, so the search for 1 succeeds only if the sheet's
// key is that column.
#define CHECK_GAME(SHEET, ROW)       \
  ExpectFullRow(table->SHEET.at(0)); \
  EXPECT_EQ(table->Find##ROW(1), table->SHEET.data());
#define CHECK_CLIENT(SHEET, ROW)           \
  ExpectFullRow(clientTable->SHEET.at(0)); \
  EXPECT_EQ(clientTable->Find##ROW(1), clientTable->SHEET.data());
  GAME_TABLE_SHEETS(CHECK_GAME)
  GAME_CLIENT_TABLE_SHEETS(CHECK_CLIENT)
}

TEST(Tables, LookupsGiveRowsInTableOrder) {
  std::string error;
  // A sheet may come in parts, each with its own order of columns. The second part gives Level
  // first, so [3, 3] and [1, -1] become rows 3 and 4 with the groups 3 and -1.
  const GameTable* table = GameTable::Load(
      R"({"LevelUps": [{"columns": ["Group", "Level"], "rows": [[7, 1], [3, 1], [3, 2]]},
                       {"columns": ["Level", "Group"], "rows": [[3, 3], [1, -1]]}]})",
      "Game.asset", error);
  ASSERT_TRUE(table) << error;
  using Row = GameTable::LevelUp::Param;
  // Three rows have group 3; a search by key gives the first of them in table order.
  EXPECT_EQ(table->FindLevelUp(3), &table->LevelUps[1]);
  EXPECT_EQ(table->FindLevelUp(-1), &table->LevelUps[4]);
  EXPECT_EQ(table->FindLevelUp(4), nullptr);
  EXPECT_EQ(table->FindLevelUp([](const Row& row) { return row.Group == 3 && row.Level > 1; }), &table->LevelUps[2]);
  EXPECT_EQ(table->FindAllLevelUp([](const Row& row) { return row.Group == 3; }),
            (std::vector<const Row*>{&table->LevelUps[1], &table->LevelUps[2], &table->LevelUps[3]}));
  // The text has no Stages, so that sheet stays empty: one search gives null, the other an empty
  // list.
  EXPECT_EQ(table->FindStage(0), nullptr);
  EXPECT_TRUE(table->FindAllStage([](auto&) { return true; }).empty());
}

TEST(Tables, ASetFilledByHandIsSearchedToo) {
  GameTable table;
  table.Items.resize(2);
  table.Items[1].ID = 5;
  EXPECT_EQ(table.FindItem(5), &table.Items[1]);
  // The row was found just before. A position remembered from that search must not be used once
  // the rows have changed.
  table.Items.pop_back();
  EXPECT_EQ(table.FindItem(5), nullptr);
}

TEST(Tables, AnErrorNamesFileSheetRowAndColumn) {
  // Rows are counted from 1, and the brackets after the count hold the row's first value, so "row
  // 2 (2)" is the second row, beginning with 2. The number 3000000000 is whole but doesn't fit a
  // 32-bit int, and gets the same message as a text.
  struct {
    const char* text;
    const char* error;
  } cases[] = {
      {R"({"Stagess": {}})", R"(Game.asset: there is no sheet "Stagess")"},
      {R"({"Stages": {"columns": ["ID", "Nme"], "rows": []}})", R"(Game.asset: Stages has no column "Nme")"},
      {R"({"Stages": {"columns": ["ID", "ID"], "rows": []}})", R"(Game.asset: Stages gives twice the column "ID")"},
      {R"({"Stages": {"columns": ["Name"], "rows": []}})", R"(Game.asset: Stages lacks its key, the column "ID")"},
      {R"({"Stages": {"columns": ["ID", "Name"], "rows": [[1, 2], [2]]}})",
       R"(Game.asset: Stages, row 2 (2), column "Name" is missing)"},
      {R"({"Stages": {"columns": ["ID", "Name"], "rows": [[1, "a"]]}})",
       R"(Game.asset: Stages, row 1 (1), column "Name" must be a whole number)"},
      {R"({"Stages": {"columns": ["ID"], "rows": [[3000000000]]}})",
       R"(Game.asset: Stages, row 1 (3000000000), column "ID" must be a whole number)"},
      {R"({"Stages": {"columns": ["ID"], "rows": [[1, 2]]}})",
       R"(Game.asset: Stages, row 1 (1) must be a list of 1 values)"},
      {R"({"Stages": {"columns": ["ID"], "rows": {}}})",
       R"(Game.asset: Stages must have "columns" and "rows", two lists)"},
      {R"([1])", R"(Game.asset: the text must be a record of sheets)"},
  };
  for (const auto& [text, expected] : cases) {
    std::string error;
    EXPECT_EQ(GameTable::Load(text, "Game.asset", error), nullptr);
    EXPECT_EQ(error, expected);
  }
  std::string error;
  // Settings have no rows, so the message names the setting alone. A fraction is refused, not
  // rounded.
  EXPECT_EQ(GameConfig::Load(R"({"InitGold": 1.5})", "GameConfig.asset", error), nullptr);
  EXPECT_EQ(error, R"(GameConfig.asset: the setting "InitGold" must be a whole number)");
  EXPECT_EQ(BattleConfig::Load(R"({"ArenaTimes": 1})", "BattleConfig.asset", error), nullptr);
  EXPECT_EQ(error, R"(BattleConfig.asset: there is no setting "ArenaTimes")");
}

using TablesInUse = AccountFixture;

TEST_F(TablesInUse, StayWhenAPatchBringsDamagedOnes) {
  // Packs the three texts under the asset names the game reads, adds the package and loads
  // everything again, as a patch would at run time.
  auto load = [&](const char* name, const char* game, const char* settings, const char* texts) {
    PackageWriter package;
    package.Add("System/Table/Game.asset", game);
    package.Add("System/GameConfig.asset", settings);
    package.Add("System/Table/String.asset", texts);
    std::string error;
    AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(name, package.Finish(error)));
    info.LoadTable();
    FLocalizeString::Instance().InitLocalize(eLANGUAGE::ENG);
  };
  load("system", R"({"Items": {"columns": ["ID"], "rows": [[5]]}})", R"({"InitGold": 7})",
       R"({"Strings": {"columns": ["ID", "Text_ENG"], "rows": [[1, "Hello"]]}})");
  // Each asset starts well and breaks later: "7" and "9" are texts where numbers belong, and
  // string row 2 lacks its text. None of the good beginnings, such as item 6 or an InitGold of 8,
  // may get into use.
  load("update", R"({"Items": {"columns": ["ID"], "rows": [[6], ["7"]]}})", R"({"InitGold": 8, "InitCash": "9"})",
       R"({"Strings": {"columns": ["ID", "Text_ENG"], "rows": [[1, "Good day"], [2]]}})");
  EXPECT_TRUE(info.GameTable().FindItem(5));
  EXPECT_FALSE(info.GameTable().FindItem(6));
  EXPECT_EQ(info.GameConfig().InitGold, 7);
  EXPECT_EQ(FLocalizeString::Instance().GetText(1), "Hello");
}

TEST(Settings, TextReplacesDefaults) {
  GameConfig fresh;
  EXPECT_TRUE(fresh.TestMode);
  EXPECT_EQ(fresh.InitGold, 10000);
  EXPECT_EQ(fresh.LimitMaxBattleCoin, 999999999);
  // A setting without a default of its own starts at zero.
  EXPECT_EQ(fresh.GemMaxLevel, 0);
  EXPECT_EQ(fresh.ArenaMaxRateScore, 2.0f);
  EXPECT_EQ(BattleConfig().CombatPowerWpnSkillMag, 365.0f);

  std::string error;
  // A colour is four numbers, and a curve is a list of keys of four numbers each. The second
  // number of a key is its value, so key 1 of the only curve, [1, 2, 1, 1], has the value 2.
  const GameConfig* config = GameConfig::Load(
      R"({"TestMode": false, "InitAccountNickName": "A", "CharMaxLevel": [1, 20], "CharGradeStatRate": [1, 1.5],
          "GachaNameColor": [1, 0.5, 0, 1], "TextColor": [[0, 0, 0, 1]], "AnimationCurve": [[[0, 0, 1, 1], [1, 2, 1, 1]]]})",
      "GameConfig.asset", error);
  ASSERT_TRUE(config) << error;
  EXPECT_FALSE(config->TestMode);
  EXPECT_EQ(config->InitAccountNickName, "A");
  EXPECT_EQ(config->CharMaxLevel, (std::vector<int>{1, 20}));
  EXPECT_EQ(config->CharGradeStatRate, (std::vector<float>{1, 1.5f}));
  EXPECT_EQ(config->GachaNameColor, (Colour{1, 0.5f, 0, 1}));
  EXPECT_EQ(config->TextColor.size(), 1u);
  EXPECT_EQ(config->AnimationCurve.at(0).at(1).value, 2);
  // InitGold isn't in the text and keeps its default.
  EXPECT_EQ(config->InitGold, 10000);
}

TEST(Tables, AFolderOfSheetsBecomesOneText) {
  // The process number keeps test runs at the same time out of each other's folder.
  auto folder = std::filesystem::temp_directory_path() / ("sheets" + std::to_string(::getpid()));
  std::filesystem::create_directory(folder);
  // The stream is a temporary, closed at the end of the statement, so the file is complete before
  // JoinSheets reads it. Writing a name again replaces the old content.
  auto write = [&](const char* name, const char* text) { std::ofstream(folder / name) << text; };
  write("Items.json", R"({"columns": ["ID"], "rows": [[1]]} // the first)");
  // The name up to the first dot is the sheet, so this file adds to Items. The comment after the
  // JSON above must be accepted too.
  write("Items.More.json", R"({"columns": ["ID"], "rows": [[2]]})");
  write("Stages.json", R"({"columns": ["ID"], "rows": []})");
  std::string text, error;
  ASSERT_TRUE(JoinSheets(folder.string(), text, error)) << error;
  const GameTable* table = GameTable::Load(text, "Game.asset", error);
  ASSERT_TRUE(table) << error;
  EXPECT_EQ(table->Items.size(), 2u);
  EXPECT_TRUE(table->FindItem(2));

  // ID 1 now stands in two files. The message must name both and offer 2, one above the highest ID
  // in use.
  write("Items.More.json", R"({"columns": ["ID"], "rows": [[1]]})");
  EXPECT_FALSE(JoinSheets(folder.string(), text, error));
  for (const char* part : {"Items.json", "Items.More.json", "the next free ID is 2"})
    EXPECT_NE(error.find(part), std::string::npos) << error;

  // The clash is repaired first, so that the broken Stages file is the only thing left to report.
  write("Items.More.json", R"({"columns": ["ID"], "rows": [[2]]})");
  write("Stages.json", "{\n\"columns\": [");
  EXPECT_FALSE(JoinSheets(folder.string(), text, error));
  EXPECT_NE(error.find("Stages.json: line 2"), std::string::npos) << error;
  std::filesystem::remove_all(folder);
  EXPECT_FALSE(JoinSheets(folder.string(), text, error));
}

TEST(Tables, RowsInFilesMayNameWhatIsUnusual) {
  auto folder = std::filesystem::temp_directory_path() / ("named" + std::to_string(::getpid()));
  std::filesystem::create_directory(folder);
  // Writes a single file whose "columns" is a record of usual values, where null marks a column
  // that each row must give. The same string receives either the joined text or the message. On
  // failure the part after "Monsters.json: " is returned, 7 characters counting from the dot, and
  // on success an empty string.
  auto join = [&](const std::string& marks, const std::string& rows, std::string& text) {
    std::ofstream(folder / "Monsters.json")
        << "{" << marks << R"("columns": {"ID": null, "AI": "", "Scale": 1, "Immune_Fly": false}, "rows": [)" << rows
        << "]}";
    return JoinSheets(folder.string(), text, text) ? std::string() : text.substr(text.find(".json") + 7);
  };
  std::string text;
  // The second row names its values out of order and leaves out Immune_Fly; the result must have
  // them in column order, with false filled in.
  EXPECT_EQ(join("", R"({"ID": 4}, {"Scale": 0.66, "ID": 5, "AI": "A"})", text), "");
  EXPECT_EQ(text,
            "{\"Monsters\":[{\"columns\": [\"ID\", \"AI\", \"Scale\", \"Immune_Fly\"],\n \"rows\": [\n"
            "  [4, \"\", 1, false],\n  [5, \"A\", 0.66, false]\n ]}\n\n]}");
  // A row is called by its ID where it has one, so the first row is "row 4" here. Without an ID,
  // as in the next case, its position is used. Names must match in case.
  EXPECT_EQ(join("", R"({"ID": 4, "Ai": "A"})", text), R"(row 4: "columns" has no "Ai")");
  EXPECT_EQ(join("", R"({"AI": "A"})", text), R"(row 1 lacks "ID", which has no usual value)");
  EXPECT_EQ(join("", R"([4, "A"])", text), R"(row 1 must name its values, as "columns" does: {"ID": 1, ...})");

  // Copies of two rows learn of two places.
  EXPECT_EQ(join("", R"({"ID": 4}, {"ID": 5}, {"ID": 5}, {"ID": 4})", text).substr(0, 46),
            "row 4 stands there twice; the next free ID is ");
  // The highest ID is 5, so the two clashes are offered 6 and 7. One offer for both would lead to
  // a new clash.
  EXPECT_NE(text.find("ID is 6\n"), std::string::npos) << text;
  EXPECT_NE(text.find("ID is 7"), std::string::npos) << text;
  // The mark permits what was an error above, for sheets where several rows share an ID.
  EXPECT_EQ(join(R"("manyRowsAnID": true, )", R"({"ID": 4}, {"ID": 4})", text), "");
  std::filesystem::remove_all(folder);
}

TEST(TableExport, WritesTablesAsJson) {
  DataSet set;
  ConvertDataSetToJson::AddDataSetData(set, "t1", "a", "x", "b", 2, "c", 0.5f);
  // A single table with one row is written without its name, and numbers become texts. With a
  // second table the names are needed, as below.
  EXPECT_EQ(ConvertDataSetToJson::Convert(set), R"({ "a":"x","b":"2","c":"0.5"})");
  ConvertDataSetToJson::AddDataSetData(set, "t2", "a", "say \"hi\"");
  EXPECT_EQ(ConvertDataSetToJson::Convert(set), R"({ "t1":{"a":"x","b":"2","c":"0.5"},"t2":{"a":"say \"hi\""}})");
  set.Tables[1] = DataTable("t2");
  set.Tables[1].Columns = {{"n"}};
  // The second row has no cells and must still give the column n, as an empty text. Two rows make
  // a list, while t3 without rows becomes an empty record.
  set.Tables[1].Rows = {{{{"n", "1"}}}, {}};
  set.Tables.emplace_back("t3");
  EXPECT_EQ(ConvertDataSetToJson::Convert(set),
            R"({ "t1":{"a":"x","b":"2","c":"0.5"},"t2":[{"n":"1"},{"n":""}],"t3":{ }})");
}
