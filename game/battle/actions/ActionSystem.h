#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/actions/ActionBase.h"

// What a unit does now, and what may follow it.
class ActionSystem : public Component {
  CLASS(ActionSystem, Component)
 public:
  std::vector<Ref<ActionBase>> ListAction;
  eActionCommand BeforeActionCommand{}, NextActionCommand{};

  void Init(Unit* owner);
  bool AddAction(ActionBase* action, int tableId, const SkillRows& extraRows);
  void AddAction(const std::vector<ActionBase*>& actions);
  bool HasNoAction() const { return ListAction.empty(); }
  ActionBase* GetAction(eActionCommand command) const;
  template <class T>
  T* GetAction(eActionCommand command) const {
    return dynamic_cast<T*>(GetAction(command));
  }
  ActionBase* currentAction() const;  // none while the unit is idle
  template <class T>
  T* GetCurrentAction() const {
    return dynamic_cast<T*>(currentAction());
  }

  ActionBase* DoAction(eActionCommand command, ActionParam param, bool checkAniSpeed);
  void CancelCurrentAction();

  static bool IsHitAction(eActionCommand command);
  static bool IsSkillAction(eActionCommand command);
  static bool IsQTEAction(eActionCommand command);
  static bool IsUSkillAction(eActionCommand command) { return command == eActionCommand::USkill01; }
  static bool IsNormalAttackAction(eActionCommand command);
  bool IsCurrentNormalAttackAction() const;
  bool IsCurrentUSkillAction() const;
  bool IsCurrentQTEAction() const;

 private:
  Routine UpdateAction(Ref<ActionBase> action, int turn);
  void Follow(ActionBase& ended);

  Ref<Unit> m_owner;
  ActionParam m_param;
  RoutineHandle m_crCurrentAction, m_crDriving;
  Ref<ActionBase> m_currentAction;
  int m_turn = 0;  // counts the actions begun
};
