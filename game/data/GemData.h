/*
 * Keeps a gem's state beside a pointer to its table row. Stat getters called without a level use
 * the current Level; passing one previews the stat at another level and leaves the gem unchanged.
 */
#pragma once
#include <array>
#include <cstdint>

#include "game/data/GameTable.h"
#include "game/net/records/EquipmentRecords.h"

class StoredKeys;

// One gem of the account, or of another player's weapon.
struct GemData {
  std::int64_t GemUID{};
  int TableID{};
  int Level{};
  int Exp{};
  int Wake{};
  std::array<int, 5> RandOptID{-1, -1, -1, -1, -1};
  // Runs parallel to RandOptID: entry i is the value of option i.
  std::array<int, 5> RandOptValue{-1, -1, -1, -1, -1};
  int TempOptIndex{-1};  // the option whose new roll waits for the player's choice
  int TempOptID{-1};
  int TempOptValue{};
  bool Lock{};
  // Neither SetPktData nor Stored touches this flag, so it survives a packet and is not kept in
  // storage.
  bool New{};
  const GameTable::Gem::Param* TableData{};
  inline static bool SortUp = true;

  GemData() = default;
  GemData(std::int64_t uid, int tableid);

  int GetGemHP() const { return GetGemHP(Level); }
  int GetGemHP(int level) const;
  int GetGemATK() const { return GetGemATK(Level); }
  int GetGemATK(int level) const;
  int GetGemDEF() const { return GetGemDEF(Level); }
  int GetGemDEF(int level) const;
  int GetGemCRI() const { return GetGemCRI(Level); }
  int GetGemCRI(int level) const;
  int GetTypeStatus(int type) const { return GetTypeStatus(type, Level); }
  int GetTypeStatus(int type, int level) const;  // 1 HP, 2 ATK, 3 DEF, 4 CRI
  // Wake doubles as the option count: Wake 3 gives 3.
  int GetOptCount() const { return Wake; }

  void SetPktData(const PktInfoGem::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncGradeLevel(const GemData& a, const GemData& b);
};
