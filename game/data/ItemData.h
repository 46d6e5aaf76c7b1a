/*
 * Describes item stacks and the materials picked from the player's belongings. The material types
 * hold shared pointers to the records, so a picked record stays alive while it is listed and
 * changes to it show through.
 */
#pragma once
#include <cstdint>
#include <memory>

#include "game/data/GameTable.h"
#include "game/net/records/EquipmentRecords.h"

class StoredKeys;
// Declarations are enough here, since a shared_ptr member may point to an incomplete type.
struct CardData;
struct WeaponData;

// One stack of items.
struct ItemData {
  std::int64_t ItemUID{};
  int TableID{};
  int Count{};
  bool New{};
  const GameTable::Item::Param* TableData{};
  inline static bool SortUp = true;

  ItemData() = default;
  ItemData(std::int64_t uid, int tableid);

  void SetPktData(const PktInfoItem::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);

  static int CompareFuncGrade(const ItemData& a, const ItemData& b);
};

// An item chosen as material, and how many of it.
struct MatItemData {
  std::shared_ptr<::ItemData> ItemData;
  // The amount chosen, separate from the stack's own Count; the constructor does not compare the
  // two.
  int Count{};
  inline static bool SortUp = true;

  MatItemData(std::shared_ptr<::ItemData> itemdata, int count) : ItemData(std::move(itemdata)), Count(count) {}

  static int CompareFuncGrade(const MatItemData& a, const MatItemData& b);
};

// A material for a skill level-up; only the one that Type names is set.
struct MatSkillData {
  enum class eTYPE { ITEM, WEAPON, CARD };
  // Each constructor sets this together with the matching pointer, so code that changes one later
  // must change the other.
  eTYPE Type;
  std::shared_ptr<::ItemData> ItemData;
  std::shared_ptr<::WeaponData> WeaponData;
  std::shared_ptr<::CardData> CardData;

  explicit MatSkillData(std::shared_ptr<::ItemData> itemdata) : Type(eTYPE::ITEM), ItemData(std::move(itemdata)) {}
  explicit MatSkillData(std::shared_ptr<::WeaponData> weapondata)
      : Type(eTYPE::WEAPON), WeaponData(std::move(weapondata)) {}
  explicit MatSkillData(std::shared_ptr<::CardData> carddata) : Type(eTYPE::CARD), CardData(std::move(carddata)) {}
};
