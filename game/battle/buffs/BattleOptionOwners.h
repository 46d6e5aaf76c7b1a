#pragma once
#include "game/battle/buffs/BattleOption.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"

struct CardData;
struct CharData;
struct WeaponData;

// The options of a heroine herself.
class BOCharacter : public BattleOption {
 public:
  BOCharacter(const std::vector<int>& battleOptionSetIds, Unit* owner);
  BOCharacter(int battleOptionSetId, Unit* owner);

  using BattleOption::AddBattleOptionSet;
  using BattleOption::Parse;
  bool AddBattleOptionSet(int battleOptionSetId, int level);
  void Parse(const GameClientTable::BattleOptionSet::Param* paramBOSet, int level, int actionTableId);
};

// The options of one of her skills, which she may change while she fights.
class BOCharSkill : public BattleOption {
 public:
  BOCharSkill(const GameTable::CharacterSkillPassive::Param& paramCharSkill, Unit* owner);

  void AddBattleOption(int battleOptionSetId, int charSkillTableId);
  void AddBattleOptionData(const std::shared_ptr<sBattleOptionData>& data);
  void ChangeBattleOptionValue1(int battleOptionSetId, int actionTableId, float value1);
  void ChangeBattleOptionDuration(eBOTimingType timingType, int actionTableId, float duration);
  void ChangeBattleOptionDuration(int battleOptionSetId, int actionTableId, float duration);
  void IncreaseBattleOptionDuration(eBOTimingType timingType, int actionTableId, float addRatio);  // of the original
  void EndBattleOption(eBOTimingType timingType, int actionTableId);
};

class BOEnemy : public BattleOption {
 public:
  BOEnemy(int battleOptionSetId, Unit* owner);
};

class BOItem : public BattleOption {
 public:
  BOItem(int battleOptionSetId, Unit* owner);  // the owner may come later

  void ChangeSender(Unit* sender);
  void AddBattleOptionValue1(float add);  // 0.1: a tenth more; calls compound
  float GetValueFromTable(int listIndex) const;
};

// The options of the cards that she carries. The first card is the main one: it may have an active skill.
class BOSupporter : public BattleOption {
 public:
  BOSupporter(const CharData& chardata, Unit* owner);
  BOSupporter(const RecordList<CardData>& listCardData, Unit* owner);

  const std::shared_ptr<CardData>& data() const { return m_data; }
  void Parse(int level, int actionTableId) override;
  bool HasActiveSkill() const override;

 private:
  bool AddCard(const std::shared_ptr<CardData>& card, bool isMain, bool needsAll);

  std::shared_ptr<CardData> m_data;
};

class BOWeapon : public BattleOption {
 public:
  BOWeapon(std::int64_t uId, Unit* owner);
  BOWeapon(const std::shared_ptr<WeaponData>& weaponData, Unit* owner);

  const std::shared_ptr<WeaponData>& data() const { return m_data; }
  bool HasActiveSkill() const override;

 private:
  std::shared_ptr<WeaponData> m_data;
};
