#include <benchmark/benchmark.h>

#include "tests/support/ArenaBattle.h"

// A fixed step of a bout, with all that both fighters think and do: at most 0.2 ms.
static void BoutStep(benchmark::State& state) {
  ArenaBattle battle({1, 2, 3}, {4, 5, 6});
  battle.StartBout();
  battle.world->EnableDamage = false;  // it goes on for ever
  for (auto _ : state) battle.run.Seconds(GameRun::kFrame);
}
BENCHMARK(BoutStep)->Unit(benchmark::kMicrosecond);
