#pragma once
#include <array>
#include <cstdint>

#include "game/data/GameTable.h"
#include "game/net/records/EquipmentRecords.h"

class StoredKeys;

// One weapon of the account, or of another player's character.
struct WeaponData {
  std::int64_t WeaponUID{};
  int TableID{};
  int Level{};
  int Exp{};
  int Wake{};
  int SkillLv{};
  std::array<std::int64_t, 4> SlotGemUID{};  // 0 for an empty socket
  bool Lock{};
  bool New{};
  bool RedDot{};  // what CheckRedDot found last
  const GameTable::Weapon::Param* TableData{};
  inline static bool SortUp = true;

  WeaponData() = default;
  WeaponData(std::int64_t uid, int tableid);

  int GetWeaponATK() const { return GetWeaponATK(Level); }
  int GetWeaponATK(int level) const;
  int GetWeaponCRI() const { return GetWeaponCRI(Level); }
  int GetWeaponCRI(int level) const;
  bool CheckRedDot();  // it can be awakened or its skill can grow

  void SetPktData(const PktInfoWeapon::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncGradeLevel(const WeaponData& a, const WeaponData& b);
};
