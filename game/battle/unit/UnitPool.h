#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/object/Object.h"

class Unit;

// Units made in advance, by the id of their table row. Those that are handed out are still switched off.
class UnitPool {
 public:
  int SpawnUnitCount = 0;  // handed out, less those that came back

  void CreatePool(int tableId, const std::string& path, int count);
  bool HasPool(int tableId) const { return mDicPool.contains(tableId); }
  Unit* AddUnit(int tableId, const std::string& path);
  Unit* GetUnit(int tableId);
  std::vector<Ref<Unit>> GetUnits(int tableId, int count);  // all that are free, or none if those are fewer
  void ReturnToPool(Unit* unit);
  void ReturnAllToPool(int tableId);
  void DestroyPool(int tableId);
  void DestroyAll();

 private:
  std::map<int, std::vector<Ref<Unit>>> mDicPool;
};
