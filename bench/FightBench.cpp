#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "tests/support/GameRun.h"

// A stage in which so many units fight for ever: the heroine strikes, and nobody dies.
class EndlessFight {
 public:
  explicit EndlessFight(int units, bool seen = false) : run_(1, seen) {
    if (seen) Screen::SetResolution(64, 36, false);  // until it is there
    run_.StartStage(1);
    World& world = *run_.world();
    world.EnableDamage = false;
    const Vec3 middle = run_.heroine()->object().World().position;
    constexpr int kKinds[] = {101, 102, 103, 104};
    for (int i = 1; i < units; ++i) {
      Enemy* enemy = GameSupport::CreateEnemy(kKinds[i % 4]);
      enemy->SetInitialPosition(middle + Vec3{static_cast<float>(i % 10), 0, static_cast<float>(i / 10) - 5}, {});
      enemy->SetMainTarget(run_.heroine());
      enemy->Activate();
      enemy->CommandAction(eActionCommand::Appear, {});
    }
    Seconds(5);
  }

  // One frame is one fixed step.
  void Step() {
    const int attack = AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Attack)->GetPCKey();
    Input::InjectKey(attack, ++steps_ % 15 == 0);
    run_.Seconds(GameRun::kFrame);
  }
  double Blows() const { return run_.heroine()->hitCount; }  // that she has taken
  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= GameRun::kFrame) Step();
  }

 private:
  GameRun run_;
  int steps_ = 0;
};

// Everything that happens in a fixed step of a real fight, which lasts 20 ms. It is worked out 140 times faster with 30
// units, so in 143 us at most, and 25 times faster with 100, in 800 us.
static void FightStep(benchmark::State& state) {
  EndlessFight fight(static_cast<int>(state.range(0)));
  for (auto _ : state) fight.Step();
  state.counters["blows"] = fight.Blows();
}
BENCHMARK(FightStep)->Arg(30)->Arg(100)->Unit(benchmark::kMicrosecond);

// The same with ten units, drawn in software with 1280 x 720 pixels: 45 frames a second at the lowest level, so at most
// 22 ms each.
static void DrawnFight(benchmark::State& state) {
  EndlessFight fight(10, true);
  Application::SetQuality(static_cast<int>(state.range(0)));
  Screen::SetResolution(1280, 720, false);
  fight.Seconds(1);  // the first frames make programs and coarser figures
  for (auto _ : state) fight.Step();
}
BENCHMARK(DrawnFight)->Arg(0)->Arg(2)->UseRealTime()->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

// A fight needs as much memory after ten minutes as after one.
static void FightMemory(benchmark::State& state) {
  auto megabytes = [] { return static_cast<double>(mallinfo2().uordblks) / 1e6; };
  for (auto _ : state) {
    EndlessFight fight(30);
    fight.Seconds(60);
    const double early = megabytes();
    fight.Seconds(540);
    const double late = megabytes();
    state.counters["MB after 1 min"] = early;
    state.counters["MB after 10 min"] = late;
    if (late > early * 1.01) state.SkipWithError("the fight keeps what it no longer needs");
  }
}
BENCHMARK(FightMemory)->Iterations(1)->Unit(benchmark::kSecond);

// From the tap on "start" to the first step that the player can move in: at most 0.5 s.
static void StartOfAFight(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    auto run = std::make_unique<GameRun>();
    state.ResumeTiming();
    run->StartStage(1);
    state.PauseTiming();
    run.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(StartOfAFight)->Iterations(5)->Unit(benchmark::kMillisecond);
