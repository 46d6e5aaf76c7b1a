/*
 * Measures what running battle options add to an engine frame, and how long it takes to build the
 * option lists of a heroine, her cards and her weapons. Both benchmarks use the same plain unit,
 * which is placed only once an engine exists: the first makes its own, the second gets one with
 * the offline account.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/Clock.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"
#include "game/data/CardData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "tests/support/OfflineAccount.h"

// Has a fixed health of 1000 whatever id it is given, so the unit needs no table row of its own.
class BuffBenchUnit : public Unit {
  CLASS(BuffBenchUnit, Unit)
 public:
  void SetData(int) override { m_maxHp = m_curHp = 1000; }
};

static BuffBenchUnit* PlaceUnit() {
  World::Instance();
  auto* unit = NewObject("Unit")->Attach<BuffBenchUnit>();
  unit->Init(0, eCharacterType::Other, "");
  unit->Activate();
  return unit;
}

// A fixed step with so many options that run on a unit. A hundred may add 20 microseconds to the step without any.
static void BuffStep(benchmark::State& state) {
  using enum eEventType;
  constexpr eEventType kTypes[] = {EVENT_BUFF_ATKPOWER_RATE_UP, EVENT_BUFF_SPEED_UP, EVENT_BUFF_HEAL_RATE_UP,
                                   EVENT_BUFF_DOT_HEAL, EVENT_BUFF_SUPER_ARMOR};
  Engine engine;
  Unit* unit = PlaceUnit();
  for (int id = 0; id < state.range(0); ++id) {
    const auto event = std::make_shared<BuffEvent>();
    // Each option gets its own event and its own id, starting at 1. The five types take turns, so
    // an argument of 100 gives 20 options of each type, and 0 gives the bare step to compare with.
    event->Set(id + 1, eEventSubject::Self, kTypes[id % 5], unit, 0.01f, 0, 0, 1e9f, 1, 0, 0, {});
    unit->cmptBuffDebuff()->Execute(event);
  }
  for (auto _ : state) engine.Frame(Clock::kStepTime);
}
BENCHMARK(BuffStep)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

// The options of a heroine with three cards, two weapons and all else that the table knows: at most 0.5 ms.
static void BuildOptions(benchmark::State& state) {
  OfflineAccount account;
  Unit* unit = PlaceUnit();
  const auto card = std::make_shared<CardData>(1, 1);
  const auto weapon = std::make_shared<WeaponData>(1, 1);
  std::vector<int> sets;
  for (const auto& row : Tables::Client().BattleOptionSets) sets.push_back(row.ID);
  std::size_t options = 0;
  for (auto _ : state) {
    // The four owners live for one round, so their destruction is timed as well.
    const BOCharacter heroine(sets, unit);
    const BOSupporter supporter({card, card, card}, unit);
    const BOWeapon main(weapon, unit), sub(weapon, unit);
    // The count is replaced in each round, not added up, so the counter shows the options of a
    // single build.
    options = heroine.ListBattleOptionData.size() + supporter.ListBattleOptionData.size() +
              main.ListBattleOptionData.size() + sub.ListBattleOptionData.size();
  }
  state.counters["options"] = static_cast<double>(options);
}
BENCHMARK(BuildOptions)->Unit(benchmark::kMicrosecond);
