/*
 * Measures frames in which pairs of a heroine and a dummy stand face to face, with or without
 * strikes. The scene is built by hand: two packages, a game table with a single character, a floor
 * and the pairs. Afterwards the health that the dummies have lost gives the rate of hits, which
 * shows whether blows really landed.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/DataFiles.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"

// Starts with ten million health, so that a long run of strikes doesn't use it up.
class BenchDummy : public Unit {
  CLASS(BenchDummy, Unit)
 public:
  void SetData(int) override {
    m_folder = "Monster";
    m_maxHp = m_curHp = 1e7f;
  }
};

// A frame with one fixed step: so many heroines strike so many dummies without a pause (argument 2: 0 stands still).
static void FirstBlowStep(benchmark::State& state) {
  Engine engine;
  for (const char* name : {"unit", "etc"})
    AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
  SetUpLayerTable();
  GameTable tables;
  auto& row = tables.Characters.emplace_back();
  row.ID = 1;
  row.Model = "Character/Veyra";
  row.HP = 1150;
  row.ATK = 180;
  Tables::SetGame(tables);
  SceneObject* floor = NewObject("Floor");
  floor->tag = "Floor";
  floor->layer = +eLayer::Floor;
  floor->SetPosition({0, -1, 0});
  floor->Attach<BoxShape>()->size = {200, 2, 40};
  World::Instance();
  std::vector<Unit*> heroines, dummies;
  for (int i = 0; i < state.range(0); ++i) {
    float x = 3 * static_cast<float>(i) - 45;
    SceneObject* made = ResourceMgr::Instance().Instantiate("unit", "Veyra_G.prefab");
    made->SetPosition({x, 0, 0});
    heroines.push_back(made->Own<Player>());
    heroines.back()->Init(1, eCharacterType::Character, "");
    SceneObject* hound = ResourceMgr::Instance().Instantiate("unit", "Hound.prefab");
    hound->SetPosition({x, 0, 1.6f});
    auto* dummy = hound->Attach<BenchDummy>();
    dummy->Init(0, eCharacterType::Monster, "");
    dummy->Activate();
    dummies.push_back(dummy);
  }
  for (auto _ : state) {
    if (state.range(1))
      for (Unit* her : heroines) {
        // A running action is told of the next strike through OnUpdating. Attack01 is commanded
        // only when she has no action, so it is never started from here on top of another.
        if (ActionBase* now = her->actionSystem()->currentAction())
          now->OnUpdating(nullptr);
        else
          her->CommandAction(eActionCommand::Attack01, nullptr);
      }
    engine.Frame(0.02f);
  }
  float lost = 0;
  for (Unit* dummy : dummies) lost += 1e7f - dummy->curHp();
  // The 180 is the ATK set in the row above, and both must change together. Time is game time:
  // 18,000 health lost in 500 frames are 100 hits in 10 seconds, so 10 a second.
  state.counters["hits a second"] = lost / 180 / (0.02f * static_cast<float>(state.iterations()));
  // The table in use until now ends with this function, so an empty one that lasts takes its
  // place.
  static const GameTable none;
  Tables::SetGame(none);
  CloseAllPackages();
}
BENCHMARK(FirstBlowStep)
    ->Args({1, 1})
    ->Args({15, 0})
    ->Args({15, 1})
    ->Args({50, 0})
    ->Args({50, 1})
    ->Unit(benchmark::kMicrosecond);
