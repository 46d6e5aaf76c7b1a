#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "game/data/RecordList.h"

// Gathers the things of these uids that are to go for good: sold, or used up for another. 0 when all may; 1 when one is
// missing or named twice, 2 when it is locked, 3 when it is in use.
template <class T, class Find, class InUse>
int GatherSpare(const std::vector<std::int64_t>& uids, Find find, InUse inUse, RecordList<T>& things) {
  for (std::int64_t uid : uids) {
    std::shared_ptr<T> thing = find(uid);
    if (!thing || std::find(things.begin(), things.end(), thing) != things.end()) return 1;
    if (thing->Lock) return 2;
    if (inUse(*thing)) return 3;
    things.push_back(std::move(thing));
  }
  return 0;
}

// Locks and unlocks; false, with nothing changed, when a thing is missing or the lists don't match.
template <class Find>
bool SetLocks(const std::vector<std::int64_t>& uids, const std::vector<bool>& locks, Find find) {
  if (uids.size() != locks.size() || !std::all_of(uids.begin(), uids.end(), find)) return false;
  for (std::size_t i = 0; i < uids.size(); ++i) find(uids[i])->Lock = locks[i];
  return true;
}
