#pragma once
#include <functional>
#include <memory>

#include "engine/object/SlotMap.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/unit/CmptMovement.h"

class ActionSelectSkillBase;
struct AttackEvent;
struct BuffEvent;
struct sActiveIconInfo;
enum class eBuffIconType : std::int32_t;

// Runs the buffs and debuffs of its unit, at most one of an id, for as long as they last. Their routines run on the
// world, so that they outlast a unit that is switched off.
class CmptBuffDebuff : public CmptBase {
  CLASS(CmptBuffDebuff, CmptBase)
 public:
  struct sExecute {
    sExecute(Unit& owner, std::shared_ptr<BuffEvent> event, std::function<void()> callbackOnEnd,
             std::shared_ptr<sActiveIconInfo> icon);
    void Overlap(Unit& owner, bool& buffIconAdd);

    std::shared_ptr<BuffEvent> buffEvt;
    float value = 0;
    float checkDuration = 0;  // seconds that have passed
    float checkTick = 0;      // seconds since the last tick
    int curStackCount = 1;
    bool changeStackCount = false;
    float repeatDelay = 0;  // seconds
    Ref<ActionSelectSkillBase> StartOwnerAction;
    RoutineHandle cr, crRepeat;
    std::function<void()> OnEnd;
    std::function<bool(int id)> OnRemove;
    std::shared_ptr<sActiveIconInfo> uiIconInfo;
    std::uint32_t ChangedSuperArmorId = 0;
  };

  bool Unused = false;  // ignores every event: gates, things that stand about

  void Execute(const std::shared_ptr<BuffEvent>& evt, std::function<void()> callbackOnEnd = {});
  void RemoveExecute(int id, bool manualHideEff, bool forceRemove);  // forceRemove: it won't repeat

  bool IsExecution(eEventType eventType) const;
  bool HasBuff() const;
  bool HasDebuff() const;
  bool HasDebuff(eEventType eventType) const;
  bool HasBuffIcon(eBuffIconType bufficon) const;
  std::shared_ptr<sExecute> FindBuffDebuffByFuncTypeOrNull(eBOFuncType funcType, int exceptId) const;
  std::shared_ptr<sExecute> FindBuffDebuffByIdOrNull(int id) const;

  void RemoveSuperArmorBuff(int execeptId);
  std::shared_ptr<sActiveIconInfo> ShowOwnerBuffDebuffIcon(const BuffEvent& evt);

  void Clear();
  void ClearAllRepeat();
  void ClearAllDebuff();
  void ClearAllBuff();
  void RemoveDebuffById(int id);
  void RemoveDebuff(int num, bool withRemoveIncapable);
  void RemoveDebuff(eEventType eventType);
  void RemoveBuff(int num);

 private:
  SlotMap<int, std::shared_ptr<sExecute>> mDicExecute, mDicExecuteRepeat;  // that run, and that wait to run again
};
