#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/actions/ActionBase.h"
#include "game/battle/actions/ActionHit.h"

// What a unit does now, and what may follow it. All that wants a unit to act asks by command.
class ActionSystem : public Component {
  CLASS(ActionSystem, Component)
 public:
  std::vector<Ref<ActionBase>> ListAction;  // in the order they were added; the first of a command counts
  eActionCommand BeforeActionCommand{};
  ActionHit::eState BeforeHitActionState{};  // how the hit action stood when it was left
  eActionCommand NextActionCommand{};        // asked for last, whether or not it began

  void Init(Unit* owner);
  bool AddAction(ActionBase* action, int tableId, const SkillRows& extraRows,
                 const GameClientTable::BattleOptionSet::Param* paramBOSet = nullptr);
  void AddAction(const std::vector<ActionBase*>& actions);
  void RemoveAction(eActionCommand command);  // and destroys it
  void ClearAction() { ListAction.clear(); }
  bool HasNoAction() const { return ListAction.empty(); }

  ActionBase* GetAction(eActionCommand command) const;
  bool HasAction(eActionCommand command) const { return GetAction(command); }
  template <class T>
  T* GetAction(eActionCommand command) const {
    return dynamic_cast<T*>(GetAction(command));
  }
  template <class T>
  T* GetActionOrNullByTableId(int tableId) const {
    for (const Ref<ActionBase>& action : ListAction)
      if (action && action->TableId == tableId) return dynamic_cast<T*>(action.get());
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetActionList() const {
    std::vector<T*> found;
    for (const Ref<ActionBase>& action : ListAction)
      if (auto* t = dynamic_cast<T*>(action.get())) found.push_back(t);
    return found;
  }

  ActionBase* currentAction() const;  // none while the unit is idle
  template <class T>
  T* GetCurrentAction() {  // one that no longer plays is cancelled
    return dynamic_cast<T*>(PlayingAction());
  }

  ActionBase* DoAction(eActionCommand command, ActionParam param, bool checkAniSpeed);  // none: refused
  void CancelCurrentAction();
  void SetBeforeActionCommand(eActionCommand command);
  void IncreaseSuperArmorDurationBySkill(float addRatio);

  static bool IsAnyAttackAction(eActionCommand command);
  static bool IsNormalAttackAction(eActionCommand command);
  static bool IsSkillAction(eActionCommand command);
  static bool IsHitAction(eActionCommand command);
  static bool IsQTEAction(eActionCommand command);
  static bool IsUSkillAction(eActionCommand command) { return command == eActionCommand::USkill01; }
  static bool IsSupporterAction(eActionCommand command);

  bool IsCurrentAction(eActionCommand command) const;
  bool IsCurrentAnyAttackAction() const;
  bool IsCurrentNormalAttackAction() const;
  bool IsCurrentSkillAction() const;
  bool IsCurrentWeaponSkillAction() const;
  bool IsCurrentQTEAction() const;
  bool IsCurrentUSkillAction() const;
  bool IsCurrentHitAction() const;

 private:
  ActionBase* PlayingAction();
  bool IsHeldBackByUltimateSkill(eActionCommand command) const;
  bool MayReplace(ActionBase& action);
  bool Holds(eActionCondition condition, eActionCommand command) const;
  Routine UpdateAction(Ref<ActionBase> action, int turn);
  void Follow(ActionBase& ended);

  Ref<Unit> m_owner;
  ActionParam m_param;
  RoutineHandle m_crCurrentAction, m_crDriving;
  Ref<ActionBase> m_currentAction;
  int m_turn = 0;  // counts the actions begun
};
