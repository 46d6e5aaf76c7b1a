#include "game/battle/actions/ActionSystem.h"

#include <algorithm>

#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(ActionSystem)

static bool Between(eActionCommand command, eActionCommand below, eActionCommand above) {
  return command > below && command < above;
}
bool ActionSystem::IsHitAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartHit, eActionCommand::__EndHit);
}
bool ActionSystem::IsSkillAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartSkill, eActionCommand::__EndSkill) ||
         Between(command, eActionCommand::__StartWpnSkill, eActionCommand::__EndWpnSkill);
}
bool ActionSystem::IsQTEAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartQTE, eActionCommand::__EndQTE);
}
bool ActionSystem::IsNormalAttackAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartAttack, eActionCommand::__EndAttack);
}
bool ActionSystem::IsCurrentNormalAttackAction() const {
  ActionBase* current = currentAction();
  return current &&
         (IsNormalAttackAction(current->actionCommand) || current->actionCommand == eActionCommand::AttackPattern);
}
bool ActionSystem::IsCurrentUSkillAction() const {
  ActionBase* current = currentAction();
  return current && IsUSkillAction(current->actionCommand);
}
bool ActionSystem::IsCurrentQTEAction() const {
  ActionBase* current = currentAction();
  return current && IsQTEAction(current->actionCommand);
}

void ActionSystem::Init(Unit* owner) {
  if (!owner) return;
  m_owner = owner;
  m_currentAction = nullptr;
}

bool ActionSystem::AddAction(ActionBase* action, int tableId, const SkillRows& extraRows) {
  if (!action || std::find(ListAction.begin(), ListAction.end(), action) != ListAction.end()) return false;
  action->Init(tableId, extraRows);
  ListAction.emplace_back(action);
  return true;
}

void ActionSystem::AddAction(const std::vector<ActionBase*>& actions) {
  for (ActionBase* action : actions) ListAction.emplace_back(action);
  for (const Ref<ActionBase>& action : ListAction) action->Init(0, {});
}

ActionBase* ActionSystem::GetAction(eActionCommand command) const {
  for (const Ref<ActionBase>& action : ListAction)
    if (action && action->actionCommand == command) return action.get();
  return nullptr;
}

ActionBase* ActionSystem::currentAction() const {
  ActionBase* current = m_currentAction.get();
  return current && current->actionCommand != eActionCommand::Idle ? current : nullptr;
}

ActionBase* ActionSystem::DoAction(eActionCommand command, ActionParam param, bool checkAniSpeed) {
  World* world = World::Current();
  if ((world && world->IsEndGame) || command == m_owner->IgnoreAction) return nullptr;
  ActionBase* action = GetAction(command);
  if (!action || action->DontUse) return nullptr;
  AniEvent* ani = m_owner->aniEvent().get();
  if (checkAniSpeed && m_owner->curHp() > 0 && ani && ani->aniSpeed() <= 0) return nullptr;
  auto* skill = dynamic_cast<ActionSelectSkillBase*>(action);
  if (skill && !skill->PossibleToUse) return nullptr;
  NextActionCommand = command;
  m_param = param;

  if (!currentAction()) {
    CancelCurrentAction();  // idle
    BeforeActionCommand = eActionCommand::None;
  } else {
    ActionBase& current = *currentAction();
    if (current.cancelActionCommand.empty() && current.extraCancelCondition.empty()) return nullptr;
    const auto& allowed = current.cancelActionCommand;
    bool may = IsHitAction(command) || IsSkillAction(command) || IsQTEAction(command) ||
               std::find(allowed.begin(), allowed.end(), command) != allowed.end();
    BeforeActionCommand = current.actionCommand;
    if (!may) return nullptr;
    CancelCurrentAction();
  }
  m_currentAction = action;
  Run(UpdateAction(action, ++m_turn), m_crDriving);
  return action;
}

void ActionSystem::CancelCurrentAction() {
  Ref<ActionBase> current = m_currentAction;
  if (!current) return;
  current->OnCancel();
  if (dynamic_cast<ActionSelectSkillBase*>(current.get()) && m_owner->IsActivate())
    m_owner->PlayAni(eAnimation::Idle01);
  Halt(m_crCurrentAction);
  m_crCurrentAction = {};
  Halt(m_crDriving);
  m_currentAction = nullptr;
}

Routine ActionSystem::UpdateAction(Ref<ActionBase> action, int turn) {
  m_owner->StopStepForward();
  action->OnStart(m_param);
  Run(action->UpdateAction(), m_crCurrentAction);
  if (auto* skill = dynamic_cast<ActionSelectSkillBase*>(action.get()); skill && !skill->ExplicitStartCoolTime)
    skill->StartCoolTime();
  co_yield m_crCurrentAction;

  // What ends here may start the next action: that one is not ours to follow.
  action->OnEnd();
  if (turn == m_turn) m_owner->OnEndAction();
  if (turn == m_turn && m_currentAction) Follow(*m_currentAction);
}

void ActionSystem::Follow(ActionBase& ended) {
  if (ended.nextAction() != eActionCommand::None) {
    eActionCommand next = ended.nextAction();
    ActionParam param = ended.nextParam();
    ended.SetNextAction(eActionCommand::None, nullptr);
    m_currentAction = nullptr;
    DoAction(next, param, false);
  } else if (m_owner->curHp() > 0) {
    BeforeActionCommand = ended.actionCommand;
    m_currentAction = nullptr;
  }
}
