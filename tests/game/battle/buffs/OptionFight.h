/*
 * Sets up a small duel for the tests of battle options: two units in an engine of their own, with
 * hand-set numbers and tables that the test fills. A test writes an option's rows with Add, fires
 * it on a unit by the id that Add answers, lets frames pass with Seconds, and reads what came of
 * it from Blow or the unit's fields. GoogleTest builds a new fixture for each test, so ids begin
 * at 1 again.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/physics/Shape.h"
#include "engine/scene/Engine.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "tests/support/FreshTables.h"

// A unit without a body, whose numbers and enemies a test sets.
class OptionFighter : public Unit {
  CLASS(OptionFighter, Unit)
 public:
  using Unit::m_combo;
  using Unit::m_curHp;
  using Unit::m_curShield;
  using Unit::m_curSp;
  using Unit::m_grade;
  using Unit::m_maxShield;
  using Unit::m_monType;
  using Unit::m_onAttackAniEvent;
  UnitList foes;
  std::vector<eBehaviour> blows;  // that it dealt around itself

  void SetData(int) override {
    m_maxHp = m_curHp = 1000;
    m_attackPower = 100;
    m_originalSpeed = m_curSpeed = 5;
  }
  UnitList GetEnemyList(bool) override { return foes; }
  // Measures from pos to the origin of each foe, not to the edge of its collider, and a foe at
  // exactly the radius still counts.
  ColliderList GetTargetColliderListByAround(Vec3 pos, float radius, bool) override {
    ColliderList found;
    for (const Ref<Unit>& foe : foes)
      if (Length(foe->object().World().position - pos) <= radius) found.push_back(foe->MainCollider);
    return found;
  }
  bool OnAttack(AniEventRef event, float, bool) override {
    blows.push_back(event->behaviour);
    return true;
  }
  void ClearCombo() override { m_combo = 0; }
};

// Two units that fight, and options of their own: each case adds the rows that it needs.
class OptionFight : public testing::Test {
 protected:
  using SetRow = GameClientTable::BattleOptionSet::Param;
  using OptionRow = GameClientTable::BattleOption::Param;

  OptionFight() {
    // With both ends of the range at 1, tests can expect exact damage, such as 89.1.
    config.MinDmgRndRatio = config.MaxDmgRndRatio = 1;
    Tables::SetBattle(config);
    Tables::SetClient(client);
    // Add pushes rows while earlier options may still be running. Up to 500 rows no push_back
    // moves the ones already there.
    client.BattleOptionSets.reserve(500);  // rows are pointed at
    client.BattleOptions.reserve(500);
    World::Instance();
    her = Place({});
    foe = Place({0, 0, 2});
    her->foes = {foe};
    foe->foes = {her};
  }
  ~OptionFight() override { UseNoTables(); }

  static OptionFighter* Place(Vec3 position) {
    SceneObject* object = NewObject("Fighter");
    object->SetPosition(position);
    object->Attach<CapsuleShape>();
    auto* unit = object->Attach<OptionFighter>();
    unit->Init(0, eCharacterType::Other, "");
    unit->Activate();
    return unit;
  }

  // An option that always fires when it is used, on its owner, unless the rows say otherwise. Answers its set's id.
  int Add(const std::string& function, SetRow set, OptionRow option = {}) {
    // Set and option share one id, counted from 1, so the third call answers 3 and no row has the
    // id 0.
    const int id = set.ID = option.ID = set.BattleOptionID = static_cast<int>(client.BattleOptions.size()) + 1;
    if (set.BORandomStart == 0) set.BORandomStart = -1;
    option.BOFuncType = "BO_Func_" + function;
    if (option.CheckTimingType.empty()) option.CheckTimingType = "BO_CkTime_Use";
    if (option.BOTarType.empty()) option.BOTarType = "BO_Tar_Self";
    client.BattleOptionSets.push_back(set);
    client.BattleOptions.push_back(option);
    return id;
  }
  void Use(int id, Unit* unit) {
    // Each call makes a new owner, even for the same id, and the fixture keeps it so that the
    // option can work on in later frames. As the last member, the list is destroyed before the
    // engine.
    options.push_back(std::make_unique<BOCharacter>(id, unit));
    options.back()->Execute(eBOTimingType::Use, 0, false, false);
  }
  void Seconds(float seconds) {
    // The margin of half a frame keeps rounding from adding a step: 0.3 seconds are 15 frames.
    for (float t = 0; t < seconds - 0.01f; t += 0.02f) engine.Frame(0.02f);
  }
  static float Blow(Unit& by, Unit& target) {  // the hit points that it takes
    const float before = target.curHp();
    bool critical = false;
    eHitState state = eHitState::OnlyDamage;
    target.OnHit(by, eToExecuteType::Unit, std::make_shared<sEvent>(), by.attackPower(), critical, state, nullptr,
                 false);
    return before - target.curHp();
  }
  static CmptBuffDebuff& Buffs(Unit* unit) { return *unit->cmptBuffDebuff(); }

  Engine engine;
  BattleConfig config;
  GameClientTable client;
  OptionFighter *her, *foe;
  std::vector<std::unique_ptr<BOCharacter>> options;
};
