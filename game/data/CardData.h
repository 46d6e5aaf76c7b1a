#pragma once
#include <cstdint>

#include "game/data/GameTable.h"
#include "game/net/records/CardRecords.h"

class StoredKeys;

// One supporter card of the account, or of another player's character.
struct CardData {
  std::int64_t CardUID{};
  int TableID{};
  int Level{};
  int Exp{};
  int Wake{};
  int SkillLv{};
  bool Lock{};
  bool New{};
  bool RedDot{};            // what CheckRedDot found last
  std::int64_t PosValue{};  // the holder: a character's uid, a facility's table id or a dispatch slot's id
  int PosKind{};            // an eContentsPosKind, 0 when the card is free
  int PosSlot{};
  int Type{};  // an eCARDTYPE
  const GameTable::Card::Param* TableData{};
  inline static bool SortUp = true;

  CardData() = default;
  CardData(std::int64_t uid, int tableid);

  int GetCardHP() const { return GetCardHP(Level); }
  int GetCardHP(int level) const;
  int GetCardDEF() const { return GetCardDEF(Level); }
  int GetCardDEF(int level) const;
  bool CheckRedDot();  // it can be awakened or its skill can grow

  void InitPos() { SetPos(0, 0, 0); }
  void SetPos(std::int64_t value, int kind, int slot);

  void SetPktData(const PktInfoCard::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncGradeLevel(const CardData& a, const CardData& b);
};
