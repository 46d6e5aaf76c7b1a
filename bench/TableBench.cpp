#include <benchmark/benchmark.h>

#include <chrono>
#include <vector>

#include "engine/base/Json.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable_Items.h"
#include "game/data/StringTable.h"
#include "game/data/TableJson.h"
#include "tests/support/ContentFolder.h"

static std::string TableText(const char* name) {
  std::string text, error;
  JoinSheets((ContentFolder() / "system/Table" / name).string(), text, error);
  return text;
}

template <class Work>
static double Seconds(Work work) {
  auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Loading the tables may take twice as long as parsing their texts. Both take turns, so that they find the same caches,
// and both keep what they made, as the first load of a run finds no used memory either.
static void LoadTables(benchmark::State& state) {
  std::string game = TableText("Game"), client = TableText("GameClient"), strings = TableText("String"), error;
  double parsing = 0, loading = 0;
  std::vector<JsonText> parsed;
  for (auto _ : state) {
    for (std::string* text : {&game, &client, &strings}) {
      *text += ' ';  // a text that came before would only be looked up
      parsing += Seconds([&] { parsed.emplace_back().Parse(*text, error); });
    }
    loading += Seconds([&] {
      benchmark::DoNotOptimize(GameTable::Load(game, "Game.asset", error));
      benchmark::DoNotOptimize(GameClientTable::Load(client, "GameClient.asset", error));
      benchmark::DoNotOptimize(StringTable::Load(strings, "String.asset", error));
    });
  }
  state.counters["timesParsing"] = loading / parsing;
}
BENCHMARK(LoadTables)->Iterations(50);

// A row is found by its key without walking the sheet: in a hundred times the rows it takes hardly longer.
static void FindByKey(benchmark::State& state) {
  std::string rows, error;
  for (int id = 1; id <= state.range(0); ++id) rows += (id > 1 ? ",[" : "[") + std::to_string(id) + "]";
  const GameTable* table =
      GameTable::Load(R"({"Items": {"columns": ["ID"], "rows": [)" + rows + "]}}", "Game.asset", error);
  int id = 0;
  for (auto _ : state) {
    id = (id + 7'919) % static_cast<int>(state.range(0));
    benchmark::DoNotOptimize(table->FindItem(id + 1));
  }
}
BENCHMARK(FindByKey)->Arg(1'000)->Arg(100'000);
