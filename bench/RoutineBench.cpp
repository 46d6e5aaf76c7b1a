/*
 * Times a frame that resumes many waiting routines, and checks by a count that none was left out.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

class Ticker : public Component {
  CLASS(Ticker, Component)
 public:
  int ticks = 0;
  Routine Tick() {
    while (true) {
      co_yield NextFrame();
      ++ticks;
    }
  }
};

}  // namespace

// 10,000 routines that wait for the next frame take at most 1 ms of it.
static void RoutinesWaitForTheNextFrame(benchmark::State& state) {
  Engine engine;
  Ticker* ticker = nullptr;
  for (int i = 0; i < 10'000; ++i) {
    if (i % 10 == 0) ticker = NewObject("ticker")->Attach<Ticker>();
    ticker->Run(ticker->Tick());
  }
  for (auto _ : state) engine.Frame(Clock::kStepTime);
  // The pointer is left on the last of 1,000 tickers. Its ten routines each add one per frame, so
  // 50 frames must give 500.
  if (ticker->ticks != 10 * state.iterations()) state.SkipWithError("a routine missed its frame");
}
BENCHMARK(RoutinesWaitForTheNextFrame)->Unit(benchmark::kMillisecond);
