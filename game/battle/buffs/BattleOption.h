#pragma once
#include <memory>
#include <vector>

#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/data/GameClientTable.h"

class Unit;

// Effects that tables attach to a character, a skill, a card, a weapon, an item or an enemy: at a certain moment, if
// its conditions hold, each sends an event that was made when the option was compiled.
class BattleOption {
 public:
  explicit BattleOption(Unit* owner);
  BattleOption(const BattleOption&) = delete;
  BattleOption& operator=(const BattleOption&) = delete;
  virtual ~BattleOption();

  std::vector<std::shared_ptr<sBattleOptionData>> ListBattleOptionData;  // in the order of their rows

  void SetOwner(Unit* owner) { mOwner = owner; }
  virtual bool HasActiveSkill() const { return false; }

  // Compile the collected rows, or one.
  virtual void Parse(int level, int actionTableId);
  bool AddBattleOptionSet(const GameClientTable::BattleOptionSet::Param& paramBOSet, int level, int actionTableId);
  std::shared_ptr<sBattleOptionData> CreateBattleOptionData(const GameClientTable::BattleOptionSet::Param& paramBOSet,
                                                            const GameClientTable::BattleOption::Param& paramBO,
                                                            int level, int actionTableId);
  void DeleteBattleOptionSet(int id);

  bool HasBattleOption(eBOTimingType timingType, eBOFuncType funcType) const;
  std::shared_ptr<sBattleOptionData> GetBattleOptionInfo(int id) const;
  std::shared_ptr<sBattleOptionData> GetBattleOptionInfo(eBOTimingType timingType) const;
  std::shared_ptr<sBattleOptionData> GetBattleOptionInfo(eBOConditionType conditionType) const;

  // Fires the options of a moment. actionTableId names the skill concerned, 0 or -1 for none; isProjectile: a shot's
  // hit caused it.
  void Execute(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipRepeatBattleOption);
  void DoSendEvent(eBOTimingType timingType, const std::shared_ptr<sBattleOptionData>& boData);
  // For the world to run: sends a chained option after its own delay.
  static Routine DelayedAddCall(std::shared_ptr<sBattleOptionData> data);

 protected:
  Ref<Unit> mOwner;  // may be none, for items
  eToExecuteType mToExecuteType{};
  std::vector<const GameClientTable::BattleOptionSet::Param*> mListBattleOptionSet;
  eActionCommand mActionCommand{};  // of the last added action
};
