/*
 * Measures the behaviour trees of enemies in two ways: what they add to a frame while they run,
 * and how long it takes to load them all from their package. Siege sets up the scene for both: it
 * opens the packages, lays a floor, makes the world with its enemy manager, then the heroine, and
 * last the enemies in rings around her. The order matters, since models come from the open
 * packages and enemies are made by the manager.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/Tables.h"
#include "tests/support/OfflineAccount.h"

// A heroine and enemies of all kinds around her.
class Siege {
 public:
  explicit Siege(int count) {
    for (const char* name : {"unit", "etc", "effect", "projectile", "ai"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();
    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {200, 2, 200};
    World& world = World::Instance();
    world.EnemyMgr = NewObject("level")->Attach<BaseEnemyMgr>();
    auto* her = ResourceMgr::Instance().Instantiate<Player>("unit", "Veyra_G.prefab");
    auto record = std::make_shared<CharData>();
    record->Init(1, 1);
    her->SetCharData(record);
    her->Init(1, eCharacterType::Character, "");
    her->Activate();
    her->TemporaryInvincible = true;
    world.Player = her;

    constexpr int kKinds[] = {101, 105, 107, 110, 111, 112, 109, 123, 204, 303};
    for (int i = 0; i < count; ++i) {
      // The ten kinds take turns, so fifty enemies are five of each.
      const auto* row = Tables::Client().FindMonster(kKinds[i % std::ssize(kKinds)]);
      Enemy* enemy = world.EnemyMgr->CreateEnemy(*row);
      const float angle = 360.0f * static_cast<float>(i) / static_cast<float>(count);
      // Enemies are spread evenly by angle, at distances of 4, 6, 8 and 10 in turn. With fifty,
      // number 5 stands at 36 degrees and a distance of 6.
      enemy->SetInitialPosition(Euler({0, angle, 0}) * Vec3{0, 0, 4 + static_cast<float>(i % 4) * 2}, {});
      enemy->Activate();
      enemies.emplace_back(enemy);
    }
  }
  // The body runs before the members are destroyed, so the packages are closed while the account
  // and its engine still exist.
  ~Siege() { CloseAllPackages(); }

  // As a member the account is ready before the constructor's body makes its first object, which
  // needs the engine.
  OfflineAccount account;
  std::vector<Ref<Enemy>> enemies;
};

// What the trees of so many enemies cost a fixed step: whole frames with them and without, in turn. An action that has
// begun goes on either way. Bound for fifty: 0.3 ms.
static void TreesStep(benchmark::State& state) {
  constexpr int kTurn = 10;  // frames
  Siege siege(static_cast<int>(state.range(0)));
  using Time = std::chrono::steady_clock;
  auto run = [&] {
    const auto start = Time::now();
    for (int i = 0; i < kTurn; ++i) siege.account.engine.Frame(Clock::kStepTime);
    return std::chrono::duration<double>(Time::now() - start).count() / kTurn;
  };
  // 20 turns of ten frames let the fight get going before anything is measured.
  for (int i = 0; i < 20; ++i) run();
  for (auto _ : state) {
    for (const auto& enemy : siege.enemies) enemy->StopBT();
    const double still = run();
    for (const auto& enemy : siege.enemies) enemy->StartBT();
    // The difference of two measured times can fall below zero by chance when the trees cost
    // little, and is then counted as zero.
    state.SetIterationTime(std::max(0.0, run() - still));
  }
}
// The count is fixed because the library would otherwise repeat until the reported time adds up,
// and that time is only a small part of the 20 frames each round really runs.
BENCHMARK(TreesStep)->Arg(50)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(300);

// All trees of the game, from the closed package. Bound: 5 ms.
static void OpenTrees(benchmark::State& state) {
  Siege siege(1);
  SceneObject& unit = siege.enemies[0]->object();
  for (auto _ : state) {
    // The bundle that Siege or the round before has registered must go first, as the new one takes
    // the same name.
    AssetBundleMgr::Instance().RemoveAssetBundle("ai");
    AssetPackage* trees = AssetPackage::Open(PackageFolder() + "/ai");
    AssetBundleMgr::Instance().AddAssetBundle("ai", trees);
    for (const std::string& file : trees->Names()) {
      auto* mind = unit.Attach<BTBase>();
      // Trees are loaded by bare name, so folder and extension are cut off: "a/b.json" would
      // become "b".
      if (!mind->LoadBT(std::filesystem::path(file).stem().string())) state.SkipWithError(file.c_str());
      RemoveNow(mind);
    }
  }
}
BENCHMARK(OpenTrees)->Unit(benchmark::kMillisecond);
