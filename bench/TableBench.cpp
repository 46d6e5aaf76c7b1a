#include <benchmark/benchmark.h>

#include "engine/base/Json.h"
#include "game/data/GameTable.h"
#include "game/data/TableJson.h"
#include "tests/support/ContentFolder.h"

// Loading the tables may take twice as long as parsing their text.

static std::string TableText() {
  std::string text, error;
  JoinSheets((ContentFolder() / "system/Table/Game").string(), text, error);
  return text;
}

static void ParseTableText(benchmark::State& state) {
  std::string text = TableText(), error;
  for (auto _ : state) {
    JsonText parsed;
    benchmark::DoNotOptimize(parsed.Parse(text, error));
  }
}
BENCHMARK(ParseTableText);

static void LoadTables(benchmark::State& state) {
  std::string text = TableText(), error;
  for (auto _ : state) benchmark::DoNotOptimize(GameTable::Load(text += ' ', "Game.asset", error));
}
BENCHMARK(LoadTables)->Iterations(50);
