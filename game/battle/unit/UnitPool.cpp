/*
 * Keeps ready-made units in one list per table id and hands out those that are not active. A unit
 * stays in its list while it is in use: whether it is free is asked of the unit itself through
 * IsActivate. The caller therefore has to activate what GetUnit gave it before asking again, or
 * the same unit is found a second time. SpawnUnitCount is one tally over all ids.
 */
#include "game/battle/unit/UnitPool.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/Unit.h"

namespace {
Unit* MakeUnit(const std::string& path) {
  Unit* unit = ResourceMgr::Instance().CreateFromAssetBundle<Unit>("unit", path);
  // Switched off as soon as it exists, so a unit made in advance is not seen or updated before
  // somebody uses it.
  if (unit) unit->object().SwitchOn(false);
  return unit;
}
}  // namespace

void UnitPool::CreatePool(int tableId, const std::string& path, int count) {
  // A second call for the same id changes nothing, even with a larger count; AddUnit is what makes
  // a pool grow.
  if (count < 1 || HasPool(tableId)) return;
  Unit* first = MakeUnit(path);
  if (!first) return;
  // The entry appears only once a first unit exists, so a path that fails to load leaves HasPool
  // false and can be tried again.
  auto& pool = mDicPool[tableId];
  pool.emplace_back(first);
  for (int i = 1; i < count; ++i)
    if (Unit* unit = MakeUnit(path)) pool.emplace_back(unit);
}

Unit* UnitPool::AddUnit(int tableId, const std::string& path) {
  const auto pool = mDicPool.find(tableId);
  if (pool == mDicPool.end()) {
    CreatePool(tableId, path, 1);
    return GetUnit(tableId);
  }
  Unit* unit = MakeUnit(path);
  if (unit) pool->second.emplace_back(unit);
  return unit;
}

Unit* UnitPool::GetUnit(int tableId) {
  const auto pool = mDicPool.find(tableId);
  if (pool == mDicPool.end()) return nullptr;
  // One that was never set up has no id yet.
  const auto isFree = [&](const Ref<Unit>& unit) {
    return unit && !unit->IsActivate() && (unit->tableId() == tableId || unit->tableId() == 0);
  };
  const auto found = std::ranges::find_if(pool->second, isFree);
  if (found == pool->second.end()) return nullptr;
  ++SpawnUnitCount;
  return found->get();
}

std::vector<Ref<Unit>> UnitPool::GetUnits(int tableId, int count) {
  const auto pool = mDicPool.find(tableId);
  if (pool == mDicPool.end()) return {};
  std::vector<Ref<Unit>> idle;
  std::ranges::copy_if(pool->second, std::back_inserter(idle),
                       [](const Ref<Unit>& unit) { return unit && !unit->IsActivate(); });
  if (std::ssize(idle) < count) return {};
  SpawnUnitCount += static_cast<int>(idle.size());
  return idle;
}

void UnitPool::ReturnToPool(Unit* unit) {
  if (!unit) return;
  unit->object().SwitchOn(false);
  --SpawnUnitCount;
}
void UnitPool::ReturnAllToPool(int tableId) {
  const auto pool = mDicPool.find(tableId);
  if (pool == mDicPool.end()) return;
  for (const Ref<Unit>& unit : pool->second) ReturnToPool(unit.get());
}

void UnitPool::DestroyPool(int tableId) {
  const auto pool = mDicPool.find(tableId);
  if (pool == mDicPool.end()) return;
  for (const Ref<Unit>& unit : pool->second) {
    if (unit) RemoveNow(&unit->object());
    --SpawnUnitCount;
  }
  mDicPool.erase(pool);
}
void UnitPool::DestroyAll() {
  for (const auto& [id, pool] : mDicPool)
    for (const Ref<Unit>& unit : pool)
      if (unit) RemoveNow(&unit->object());
  mDicPool.clear();
  SpawnUnitCount = 0;
}
