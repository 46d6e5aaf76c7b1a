/*
 * Times two requests to the offline server on a well-filled account, each followed by an engine
 * frame. Every benchmark works in its own temporary folder, which is declared before the account
 * and so outlives it.
 */
#include <benchmark/benchmark.h>

#include "game/data/WeaponData.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

// A request on an account with 1,000 things, its save included, may take 8 ms.

static void AddThings(OfflineAccount& run) {
  run.info().Send_ReqAddCharacter(1, run.Answer());
  // 350 rounds of three make 1,050 things.
  for (int i = 0; i < 350; ++i) {
    run.server().AddWeapon(1001);
    run.server().AddCard(1);
    run.server().AddGem(111);
  }
  run.server().Proc_ReqUserMarkList(run.Answer());
  run.engine.Frame(0.016f);
}

static void LockAWeapon(benchmark::State& state) {
  TemporaryFolder folder;
  OfflineAccount run(folder.path);
  AddThings(run);
  bool lock = false;
  for (auto _ : state) {
    // The lock is turned over each time, so no request repeats the state that the one before asked
    // for.
    run.info().Send_ReqSetLockWeaponList({run.info().WeaponList().back()->WeaponUID}, {lock = !lock}, run.Answer());
    run.engine.Frame(0.016f);
  }
}
BENCHMARK(LockAWeapon)->Unit(benchmark::kMillisecond);

// These load the account again after the save.
static void TellTheTutorial(benchmark::State& state) {
  TemporaryFolder folder;
  OfflineAccount run(folder.path);
  AddThings(run);
  int step = 0;
  for (auto _ : state) {
    run.server().Proc_ReqSetTutorialVal(1, ++step % 100, run.Answer());
    run.engine.Frame(0.016f);
  }
}
BENCHMARK(TellTheTutorial)->Unit(benchmark::kMillisecond);
