#pragma once
#include <functional>
#include <memory>

#include "engine/object/SlotMap.h"
#include "game/battle/unit/CmptBase.h"

class ActionSelectSkillBase;
enum class eBOFuncType : std::int32_t;
enum class eEventType : std::int32_t;
struct AttackEvent;
struct BuffEvent;
struct sActiveIconInfo;
struct sBattleOptionData;
enum class eBuffIconType : std::int32_t;

// Runs the buffs and debuffs of its unit, at most one of an id, for as long as they last. Their routines run on the
// world, so that they outlast a unit that is switched off.
class CmptBuffDebuff : public CmptBase {
  CLASS(CmptBuffDebuff, CmptBase)
 public:
  struct sExecute {
    sExecute(Unit& owner, std::shared_ptr<BuffEvent> event, std::function<void()> callbackOnEnd,
             std::shared_ptr<sActiveIconInfo> icon);
    void Overlap(Unit& owner, bool& buffIconAdd);  // it comes once more
    const sBattleOptionData& option() const;

    std::shared_ptr<BuffEvent> buffEvt;  // never without an option's record
    float value = 0;
    float checkDuration = 0;  // seconds that have passed
    float checkTick = 0;      // seconds since the last tick
    int curStackCount = 1;
    bool changeStackCount = false;
    float repeatDelay = 0;  // seconds
    Ref<ActionSelectSkillBase> StartOwnerAction;
    RoutineHandle cr, crRepeat;  // of its effect, and of the wait for its repetition
    std::function<void()> OnEnd;
    std::function<bool(int id)> OnRemove;  // undoes what the effect did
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

  void OnDestroyed() override;

 private:
  using Execution = std::shared_ptr<sExecute>;
  using Effect = Routine (CmptBuffDebuff::*)(int id, Execution run);
  // When an effect ends by itself; at its unit's death in any case.
  enum class eEnd {
    WithSkill,  // behind its duration; -2: with the skill that ran at its start; else when that skill asks for it
    Open,       // behind its duration, if it is above 0
    Fixed,      // behind its duration, one step later
    Ticks,      // the same, counted in whole ticks
    Removal     // never
  };

  // ---- Running them: CmptBuffDebuff_Runner.cpp
  static Effect EffectOf(eEventType eventType);  // none for an event that isn't run
  bool GoesOn(sExecute& run, eEnd end) const;    // asked once a step
  static float PassTick(sExecute& run);          // the seconds of a tick that ends with this step, else 0
  void Finish(int id, const Execution& run, bool manualHideEff = false);
  Routine WaitRepeatAndExecute(int id, Execution execute);
  void PlayEffect(int effId, const sExecute& run, bool skipRegistStop = false) const;
  std::shared_ptr<AttackEvent> FreeAttackEvent();
  void StopRepeat(int id);
  template <class Test>
  void Remove(Test test, int num, bool waitingToo);  // the first ones that pass, without repetition

  // ---- Stats, hit points and the shield: CmptBuffDebuff_Stats.cpp
  static bool IsStatEffect(eEventType eventType);
  void AddStat(const sExecute& run, int stackCount);
  Routine UpdateStat(int id, Execution run);
  bool OnRemoveBuffStat(int id);
  bool OnRemoveUpdateSpeed(int id);
  Routine UpdateDotDmg(int id, Execution run);
  Routine UpdateDotHeal(int id, Execution run);  // blood-sucking, too
  void Heal(const sExecute& run);
  Routine UpdateDotHealCostHPCondi(int id, Execution run);
  Routine UpdateShieldDmg(int id, Execution run);
  void SendAfterShieldBreak(const sExecute& run);
  Routine UpdateDecreaseSP(int id, Execution run);

  // ---- What the unit may do, and what it does to others: CmptBuffDebuff_Control.cpp
  Routine UpdateHoldPosition(int id, Execution run);
  bool ReleaseHoldPosition(int id);
  Routine UpdateSkipAttack(int id, Execution run);
  Routine UpdateSuperArmor(int id, Execution run);
  Routine UpdateConditionalSuperArmor(int id, Execution run);
  Routine UpdateMovementInverse(int id, Execution run);
  Routine UpdateFreeze(int id, Execution run);
  void AddFreeze(const sExecute& run, int stackCount);
  bool OnRemoveUpdateFreeze(int id);
  Routine UpdateReflection(int id, Execution run);  // around, too
  void Reflect(const sExecute& run, bool strong);
  Routine UpdateRandomKnockback(int id, Execution run);
  Routine UpdateSendToTarget(int id, Execution run);

  SlotMap<int, Execution> mDicExecute, mDicExecuteRepeat;  // that run, and that wait to run again
  std::shared_ptr<AttackEvent> mAtkEvt;
  std::vector<std::pair<int, int>> mHoldEffects;  // by number and type: of those that held it and have ended
};
