/*
 * Gives battle tests a unit whose numbers they can set and a fixture to let such units fight.
 * Fight opens the packages, sets tables in which damage has no random part and lays a floor; after
 * that, Place can put units on it. Place keeps the model of a prefab but swaps its own Unit for
 * the type a test asks for. The tables are shared, so the destructor puts the usual ones back.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/assets/DataFiles.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable.h"
#include "game/data/Tables.h"

// A unit whose numbers a test sets.
class TestFighter : public Unit {
  CLASS(TestFighter, Unit)
 public:
  using Unit::m_2ndStats;
  using Unit::m_attackPower;
  using Unit::m_criticalRate;
  using Unit::m_curHp;
  using Unit::m_curShield;
  using Unit::m_defenceRate;
  using Unit::m_grade;
  using Unit::m_maxHp;
  using Unit::m_maxShield;
  using Unit::m_monType;

  // Place sets this before it calls Init, and SetData passes it on.
  std::string folder = "Monster";
  std::vector<eBOTimingType> options;  // that were run

  // The table id plays no part: each fighter has 1000 hit points and a power of 100, on which the
  // expected numbers in the tests rest.
  void SetData(int) override {
    m_folder = folder;
    m_maxHp = m_curHp = 1000;
    m_attackPower = 100;
  }
  // The timing is noted in order and no option takes effect, so a test can compare the whole list.
  void ExecuteBattleOption(eBOTimingType timing, int, bool, bool, Projectile*) override { options.push_back(timing); }
};

// Units with the models of the sample content on a floor; chance plays no part in their damage.
class Fight : public testing::Test {
 protected:
  explicit Fight(const EngineSettings& settings = {}) : engine(settings) {
    for (const char* name : {"unit", "etc", "item", "effect", "sound"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();
    // With both ends of the random range at 1, the factor drawn between them is 1.
    config.MinDmgRndRatio = config.MaxDmgRndRatio = 1;
    Tables::SetGame(noTables);
    Tables::SetBattle(config);
    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {60, 2, 40};
    World::Instance();
  }
  ~Fight() override {
    // The fixture's own config goes away with it, so the static tables, which outlive it, take
    // over first.
    Tables::SetGame(noTables);
    Tables::SetBattle(usual);
    CloseAllPackages();
  }

  // Returns null if the prefab can't be made, which callers may want to assert. The folder also
  // decides whether the unit counts as a Character or a Monster.
  template <class T>
  T* Place(const std::string& folder, const std::string& model, Vec3 position = {}, float turn = 0, int tableId = 0) {
    std::string path = "Unit/" + folder + "/" + model + "/" + model + ".prefab";
    SceneObject* made = ResourceMgr::Instance().Instantiate("unit", path);
    if (!made) return nullptr;
    // The prefab's own Unit has to be gone before T is attached, or the object would carry two.
    for (Unit* own : made->OwnAll<Unit>()) RemoveNow(own);
    made->SetPosition(position);
    made->SetRotation(Euler({0, turn, 0}));
    T* unit = made->Attach<T>();
    if constexpr (std::is_base_of_v<TestFighter, T>) unit->folder = folder;
    bool isHeroine = folder == "Character";
    unit->Init(tableId, isHeroine ? eCharacterType::Character : eCharacterType::Monster, "");
    unit->Activate();
    return unit;
  }
  TestFighter* Heroine() { return Place<TestFighter>("Character", "Veyra_G"); }
  // By default the hound stands 1.6 in front of a heroine placed at the origin and is turned by
  // 180 degrees to face her.
  TestFighter* Hound(Vec3 position = {0, 0, 1.6f}) { return Place<TestFighter>("Monster", "Hound", position, 180); }

  void Steps(int count) {
    for (int i = 0; i < count; ++i) engine.Frame(0.02f);
  }

  Engine engine;
  BattleConfig config;

 private:
  static inline const BattleConfig usual;
  static inline const GameTable noTables;
};
