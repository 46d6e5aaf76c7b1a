#pragma once
#include "engine/base/Log.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"

inline bool HasRows(const CharData&) {
  return !Tables::Game().Characters.empty();
}
inline bool HasRows(const WeaponData&) {
  return !Tables::Game().Weapons.empty();
}
inline bool HasRows(const GemData&) {
  return !Tables::Game().Gems.empty();
}
inline bool HasRows(const CardData&) {
  return !Tables::Game().Cards.empty();
}
inline bool HasRows(const ItemData&) {
  return !Tables::Game().Items.empty();
}
inline bool HasRows(const FacilityData&) {
  return !Tables::Game().Facilitys.empty();
}

// The server may be ahead of this client, and a stored account damaged: what the tables lack can't be shown, and is
// left out.
template <class T>
bool IsKnown(const T& record) {
  if constexpr (requires { HasRows(record); }) {
    if (record.TableData || !HasRows(record)) return true;
    LogErrorOnce("a record names row " + std::to_string(record.TableID) + ", which the tables lack");
    return false;
  }
  return true;
}
