#include <benchmark/benchmark.h>

#include "engine/scene/Scenes.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "tests/support/OffscreenWindow.h"
#include "tests/support/TemporaryFolder.h"

// The title as a new player sees it, drawn in software at the lowest level with 1280 x 720 pixels: 60 frames a second,
// so at most 16.6 ms each.
static void DrawnTitle(benchmark::State& state) {
  TemporaryFolder folder;
  EngineSettings settings = OffscreenWindow();
  settings.dataFolder = folder.path;
  Engine engine(settings);
  AppMgr::Instance();
  Scenes::Open("Title");
  auto frame = [&] { engine.Frame(0.02f); };
  for (int i = 0; i < 30; ++i) frame();
  Application::SetQuality(0);
  for (int i = 0; i < 60; ++i) frame();
  for (auto _ : state) frame();
}
BENCHMARK(DrawnTitle)->UseRealTime()->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
