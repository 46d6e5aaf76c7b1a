/*
 * Holds a character and its passives as open data with small queries on top. The same type serves
 * the account's own characters and those of other teams, and nothing in it records which, so the
 * caller has to pick the queries that fit the ids in the card slots.
 */
#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "game/data/GameTable.h"

class StoredKeys;
struct CardData;
struct PktInfoChar;
struct PktInfoCharSkinColor;

// One learnt passive skill.
struct PassiveData {
  int SkillID{};
  int SkillLevel{};
  // Null when SkillID has no row; both values are then 0.
  const GameTable::CharacterSkillPassive::Param* TableData{};

  PassiveData() = default;
  PassiveData(int tableid, int level);

  void Init();  // looks the row up again
  float GetValue1() const { return GetValue1(SkillLevel); }
  float GetValue1(int level) const;
  float GetValue2() const { return GetValue2(SkillLevel); }
  float GetValue2(int level) const;
};

// One character: of the account, or of another player's team.
struct CharData {
  std::int64_t CUID{};
  int TableID{};
  int Grade{};
  int Level{};
  int Exp{};
  int PassviePoint{};
  int EquipCostumeID{};
  std::int64_t EquipWeaponUID{};   // main
  std::int64_t EquipWeapon2UID{};  // sub
  int EquipWeaponSkinTID{};
  int EquipWeapon2SkinTID{};
  int CostumeStateFlag{};  // a bit for each eCostumeStateFlag
  int CostumeColor{};
  std::array<std::int64_t, 3> EquipCard{};  // card uids, or table ids in another player's team; 0 for none
  std::array<int, 4> EquipSkill{};          // 0 for none
  std::vector<PassiveData> PassvieList;
  // Points into the game tables and is not saved. Null when the id has no row, which makes all
  // four stats 0.
  const GameTable::Character::Param* TableData{};

  void Init(std::int64_t uid, int tableid);

  bool DelEquipCard(std::int64_t cuid);  // always false
  // A free slot holds 0, so this is true for uid 0 while a slot is free.
  bool IsEquipCard(std::int64_t cuid) const { return GetEquipCardIndex(cuid) >= 0; }
  std::shared_ptr<CardData> GetEquipCard(std::int64_t cuid) const;
  int GetEquipCardIndex(std::int64_t cuid) const;
  bool IsEquipCardTypeIndex(int index, int cardtype) const;
  static bool IsEquipCardTypeIndexWithTableData(const CardData* cardData, int cardtype);
  bool IsEquipCardType(int cardtype) const { return GetEquipCardTypeCount(cardtype) > 0; }
  int GetEquipCardTypeCount(int cardtype) const;
  static int GetEquipCardTypeCountWithTableData(const std::vector<std::shared_ptr<CardData>>& listCardData,
                                                int cardtype);
  // Looks the slots up as uids among the account's cards, so it suits only the account's own
  // characters.
  int GetEquipCardCount() const;
  int GetEquipCardCountWithTableData() const;  // for teams, whose slots hold table ids

  int GetCharHP() const;
  int GetCharATK() const;
  int GetCharDEF() const;
  int GetCharCRI() const;

  bool IsEquipSkill(int skillId) const;
  // The flag is a bit index from 0 to 31, not a mask.
  void DoOnCostumeStateFlag(int flag);
  void DoOffCostumeStateFlag(int flag);
  bool IsOnCostumeStateFlag(int flag) const;

  void SetPktData(const PktInfoChar& pkt);
  // Changes only the costume's flags and colour, not which costume is worn.
  void SetPktSkinColorData(const PktInfoCharSkinColor& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncTableID(const CharData& a, const CharData& b);
};
