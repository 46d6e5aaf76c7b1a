#pragma once
#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/data/GameClientTable.h"

class ActionSystem;
class Unit;
enum class eActionCommand : std::int32_t;
enum class eBuffIconType : std::int32_t;
enum class eEventSubject : std::int32_t;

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
  // For the owner to run: waits for the option's delay, then sends it if these options still exist.
  static Routine SendEvent(std::shared_ptr<BattleOption*> self, eBOTimingType timingType,
                           std::shared_ptr<sBattleOptionData> boData);
  // For the world to run: sends a chained option after its own delay.
  static Routine DelayedAddCall(std::shared_ptr<sBattleOptionData> data);

 protected:
  static const GameClientTable::BattleOptionSet::Param* FindSet(int id);  // logs a missing one; 0 is none
  bool Collect(std::initializer_list<int> battleOptionSetIds);
  void AddAction(const GameClientTable::BattleOptionSet::Param& row, ActionSystem* actions,
                 const GameClientTable::BattleOptionSet::Param* paramOfAction);
  bool Compile(const GameClientTable::BattleOptionSet::Param& row, int level, int actionTableId);

  Ref<Unit> mOwner;  // may be none, for items
  eToExecuteType mToExecuteType{};
  std::vector<const GameClientTable::BattleOptionSet::Param*> mListBattleOptionSet;
  eActionCommand mActionCommand{};  // of the last added action

 private:
  void MakeEvent(const std::shared_ptr<sBattleOptionData>& option, eEventSubject subject,
                 const GameClientTable::BattleOptionSet::Param& row, eBuffIconType icon, int level);

  std::shared_ptr<BattleOption*> mSelf;                       // none for those that outlive it
  std::vector<std::shared_ptr<sBattleOptionData>> mCompiled;  // chained and removed ones, too
};
