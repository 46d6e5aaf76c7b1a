/*
 * Decides which single action a unit performs, starts it, and sees it through to its end or its
 * cancelling. DoAction turns a request away or, where something already runs, lets MayReplace
 * judge the two against each other. The UpdateAction routine then starts the action, waits for it
 * and hands over to Follow, which begins the chosen successor or idle. Starting and cancelling
 * both raise m_turn, and code that has called into an action compares its own number to learn
 * whether it still speaks for the current one. Init has to set the owner before an action is asked
 * for.
 */
#include "game/battle/actions/ActionSystem.h"

#include <algorithm>

#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(ActionSystem)

// The members that begin with underscores close a class of commands; they are never a command themselves.
static bool Between(eActionCommand command, eActionCommand below, eActionCommand above) {
  // Both bounds are left out and the test goes by numeric order, so a new command has to be
  // declared between the two markers of its class, or the tests below won't count it.
  return command > below && command < above;
}
static bool IsBossSkillAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartBossSkill, eActionCommand::__EndBossSkill);
}
static bool IsCharacterSkillAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartSkill, eActionCommand::__EndSkill);
}
static bool IsWeaponSkillAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartWpnSkill, eActionCommand::__EndWpnSkill);
}
bool ActionSystem::IsAnyAttackAction(eActionCommand command) {
  return IsNormalAttackAction(command) || IsCharacterSkillAction(command) || IsUSkillAction(command) ||
         IsQTEAction(command) || IsBossSkillAction(command);
}
bool ActionSystem::IsNormalAttackAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartAttack, eActionCommand::__EndAttack);
}
bool ActionSystem::IsSkillAction(eActionCommand command) {
  return IsCharacterSkillAction(command) || IsWeaponSkillAction(command);
}
bool ActionSystem::IsHitAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartHit, eActionCommand::__EndHit);
}
bool ActionSystem::IsQTEAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartQTE, eActionCommand::__EndQTE);
}
bool ActionSystem::IsSupporterAction(eActionCommand command) {
  return Between(command, eActionCommand::__StartSupporterSkill, eActionCommand::__EndSupporterSkill);
}

static eActionCommand CommandOf(const ActionBase* action) {
  return action ? action->actionCommand : eActionCommand::None;
}
bool ActionSystem::IsCurrentAction(eActionCommand command) const {
  return currentAction() && currentAction()->actionCommand == command;
}
bool ActionSystem::IsCurrentAnyAttackAction() const {
  const eActionCommand command = CommandOf(currentAction());
  return (IsAnyAttackAction(command) && !IsBossSkillAction(command)) || command == eActionCommand::AttackPattern;
}
bool ActionSystem::IsCurrentNormalAttackAction() const {
  const ActionBase* current = currentAction();
  if (!current) return false;
  auto isNormalAttack = [](eActionCommand command) {
    return IsNormalAttackAction(command) || command == eActionCommand::AttackPattern;
  };
  if (isNormalAttack(current->actionCommand)) return true;
  // A player also counts as attacking while the weapon unit she holds runs a normal attack in its
  // own action system, whatever else she does herself.
  const auto* player = dynamic_cast<Player*>(m_owner.get());
  const Unit* weapon = player ? player->GetCurrentUnitWeaponOrNull() : nullptr;
  return weapon && weapon->actionSystem() && isNormalAttack(CommandOf(weapon->actionSystem()->currentAction()));
}
bool ActionSystem::IsCurrentSkillAction() const {
  return IsSkillAction(CommandOf(currentAction()));
}
bool ActionSystem::IsCurrentWeaponSkillAction() const {
  return IsWeaponSkillAction(CommandOf(currentAction()));
}
bool ActionSystem::IsCurrentQTEAction() const {
  return IsQTEAction(CommandOf(currentAction()));
}
bool ActionSystem::IsCurrentUSkillAction() const {
  return IsUSkillAction(CommandOf(currentAction()));
}
bool ActionSystem::IsCurrentHitAction() const {
  return IsHitAction(CommandOf(currentAction()));
}

void ActionSystem::Init(Unit* owner) {
  if (!owner) return;
  m_owner = owner;
  m_currentAction = nullptr;
}

bool ActionSystem::AddAction(ActionBase* action, int tableId, const SkillRows& extraRows,
                             const GameClientTable::BattleOptionSet::Param* paramBOSet) {
  // The same object is taken once only. It joins the list after its Init, so a lookup made during
  // Init doesn't find it yet.
  if (!action || std::find(ListAction.begin(), ListAction.end(), action) != ListAction.end()) return false;
  if (paramBOSet) action->SetBattleOptionSetParam(paramBOSet);
  action->Init(tableId, extraRows);
  ListAction.emplace_back(action);
  return true;
}

void ActionSystem::AddAction(const std::vector<ActionBase*>& actions) {
  ListAction.insert(ListAction.end(), actions.begin(), actions.end());
  // Goes through a copy: an Init that adds actions of its own would grow ListAction and invalidate
  // the iterators of a loop over it.
  for (const Ref<ActionBase>& action : std::vector(ListAction))
    if (action) action->Init(0, {});
}

void ActionSystem::RemoveAction(eActionCommand command) {
  ActionBase* action = GetAction(command);
  if (!action) return;
  // Off the list first, so that no lookup can return it once it is destroyed.
  std::erase(ListAction, action);
  RemoveNow(action);
}

ActionBase* ActionSystem::GetAction(eActionCommand command) const {
  for (const Ref<ActionBase>& action : ListAction)
    if (action && action->actionCommand == command) return action.get();
  return nullptr;
}

// Asking never ends anything, an idle action neither.
ActionBase* ActionSystem::currentAction() const {
  // Idle sits in m_currentAction like other actions but is reported as none. Code that has to
  // reach it, as CancelCurrentAction does, reads the member itself.
  ActionBase* current = m_currentAction.get();
  return current && current->actionCommand != eActionCommand::Idle ? current : nullptr;
}

ActionBase* ActionSystem::PlayingAction() {
  // This can run OnCancel in the middle of a query, and that callback may begin another action;
  // the caller gets null all the same.
  ActionBase* current = currentAction();
  if (!current || current->isPlaying) return current;
  CancelCurrentAction();
  return nullptr;
}

// A heroine who is transformed neither dashes nor uses her other skills.
bool ActionSystem::IsHeldBackByUltimateSkill(eActionCommand command) const {
  const auto* player = dynamic_cast<Player*>(m_owner.get());
  return player && player->UsingUltimateSkill && (command == eActionCommand::Defence || IsSkillAction(command));
}

ActionBase* ActionSystem::DoAction(eActionCommand command, ActionParam param, bool checkAniSpeed) {
  const World* world = World::Current();
  // Refusals from here down to PossibleToUse change nothing. One by MayReplace comes later, when
  // the command and its parameter are already stored.
  if ((world && world->IsEndGame) || command == m_owner->IgnoreAction) return nullptr;
  if (m_owner->skipAttack && IsAnyAttackAction(command)) return nullptr;
  ActionBase* action = GetAction(command);
  if (!action || action->DontUse) return nullptr;
  const AniEvent* ani = m_owner->aniEvent().get();
  // Follow passes false for a chosen successor, so that one begins even while the animation stands
  // still.
  if (checkAniSpeed && m_owner->curHp() > 0 && ani && ani->aniSpeed() <= 0) return nullptr;
  if (IsHeldBackByUltimateSkill(command)) return nullptr;
  const auto* skill = dynamic_cast<ActionSelectSkillBase*>(action);
  if (skill && !skill->PossibleToUse) return nullptr;

  NextActionCommand = command;
  m_param = std::move(param);
  // From idle or from nothing MayReplace isn't asked, so the action's conditionActionCommand and
  // extraCondition aren't checked, and it has no predecessor. An action that takes another's place
  // does find that one in BeforeActionCommand.
  if (!currentAction()) {
    CancelCurrentAction();  // she may be idle
    BeforeActionCommand = eActionCommand::None;
  } else if (!MayReplace(*action)) {
    return nullptr;
  }

  // Set before the routine runs, so that OnStart already sees the new action as the current one.
  m_currentAction = action;
  Run(UpdateAction(action, ++m_turn), m_crDriving);
  return action;
}

static bool Contains(const std::vector<eActionCommand>& list, eActionCommand command) {
  return std::find(list.begin(), list.end(), command) != list.end();
}

// Asks the action that runs and the one that wants its place, and takes the old one off. What the first answers have
// changed stays changed when a later one refuses.
bool ActionSystem::MayReplace(ActionBase& action) {
  ActionBase& current = *currentAction();
  const eActionCommand command = action.actionCommand;
  // An action with neither list filled can't be displaced by a request, not even by a hit. It has
  // to end or be cancelled directly.
  if (current.cancelActionCommand.empty() && current.extraCancelCondition.empty()) return false;

  // An action that lists its predecessors takes over only from one of them, which is mostly
  // cancelled right here. Take a teleport asked for during a Defence: Defence is in its list and
  // the commands differ, so Defence is noted as the one before and cancelled, and the checks
  // further down find nothing running.
  if (!action.conditionActionCommand.empty()) {
    if (!Contains(action.conditionActionCommand, current.actionCommand)) return false;
    const auto* hit = dynamic_cast<ActionHit*>(&current);
    if (current.actionCommand == command) {
      // One that agrees stays in place for now, and the rules below still have to let the repeat
      // through.
      if (!current.CancelActionDuringSameAction()) return false;
    } else if (current.actionCommand != eActionCommand::Hit || (hit && hit->State == ActionHit::eState::Normal)) {
      SetBeforeActionCommand(current.actionCommand);
      CancelCurrentAction();
    }
  }

  // Asked afresh, since the block above may have cancelled the action. Then this is None, unless
  // the callback began another one.
  const eActionCommand running = CommandOf(currentAction());
  // All of these must hold, whereas one match in extraCancelCondition below is enough.
  for (eActionCondition condition : action.extraCondition)
    if (condition != eActionCondition::None && !Holds(condition, running)) return false;

  if (!currentAction()) return true;
  SetBeforeActionCommand(running);
  const auto& conditions = current.extraCancelCondition;
  // Hits, skills and QTE commands need no entry in the lists of the running action, as long as one
  // of those lists isn't empty.
  const bool allowed = IsHitAction(command) || IsSkillAction(command) || IsQTEAction(command) ||
                       Contains(current.cancelActionCommand, command) ||
                       std::any_of(conditions.begin(), conditions.end(), [&](eActionCondition condition) {
                         // None has to be sorted out here: Holds answers true to it, so a None in
                         // the list would let every command through.
                         return condition != eActionCondition::None && Holds(condition, command);
                       });
  if (allowed) CancelCurrentAction();
  return allowed;
}

// Grounded and Jumping look at the owner and ignore the command. The others judge the command
// given: the running one for extraCondition, the incoming one for extraCancelCondition.
bool ActionSystem::Holds(eActionCondition condition, eActionCommand command) const {
  switch (condition) {
    case eActionCondition::Grounded:
      return m_owner->isGrounded;
    case eActionCondition::Jumping:
      return !m_owner->isGrounded;
    case eActionCondition::NoUsingSkill:
      return !IsSkillAction(command);
    case eActionCondition::NoUsingQTE:
      return !IsQTEAction(command);
    case eActionCondition::NoUsingUSkill:
      return !IsUSkillAction(command);
    case eActionCondition::UseSkill:
      return IsSkillAction(command);
    case eActionCondition::UseQTE:
      return IsQTEAction(command);
    case eActionCondition::UseUSkill:
      return IsUSkillAction(command);
    default:
      return true;
  }
}

void ActionSystem::CancelCurrentAction() {
  const Ref<ActionBase> current = m_currentAction;
  if (!current) return;
  // Raised before the callback, so that a run of the old action that is still under way sees that
  // its turn is over.
  const int turn = ++m_turn;
  current->OnCancel();
  // The handles and m_currentAction belong to the new action by now, and going on would halt that
  // one.
  if (turn != m_turn) return;  // its callback began another one

  if (dynamic_cast<ActionSelectSkillBase*>(current.get()) && m_owner->IsActivate())
    m_owner->PlayAni(eAnimation::Idle01);
  Halt(m_crCurrentAction);
  m_crCurrentAction = {};
  Halt(m_crDriving);
  m_currentAction = nullptr;
}

void ActionSystem::SetBeforeActionCommand(eActionCommand command) {
  BeforeActionCommand = command;
  // The state is read from m_currentAction, so this has to be called before that is cancelled or
  // cleared; otherwise BeforeHitActionState keeps its old value.
  if (const auto* hit = dynamic_cast<ActionHit*>(m_currentAction.get()); hit && command == eActionCommand::Hit)
    BeforeHitActionState = hit->State;
}

void ActionSystem::IncreaseSuperArmorDurationBySkill(float addRatio) {
  for (ActionSelectSkillBase* skill : GetActionList<ActionSelectSkillBase>())
    skill->IncreaseSuperArmorDuration(addRatio);
}

// Drives one run of an action. Whatever it calls may cancel the action or begin another: then the rest isn't its own.
Routine ActionSystem::UpdateAction(Ref<ActionBase> action, int turn) {
  // A step that the previous action began would otherwise carry on under this one.
  m_owner->StopStepForward();
  action->SetNextAction(eActionCommand::None, nullptr);  // a run that was cancelled may have chosen one
  action->OnStart(m_param);
  // OnStart may have cancelled this action or begun another, whose handle the next lines would
  // overwrite.
  if (turn != m_turn) co_return;

  Run(action->UpdateAction(), m_crCurrentAction);
  // The cooldown counts from the start of the skill, not from its end. Skills with
  // ExplicitStartCoolTime are left out.
  if (auto* skill = dynamic_cast<ActionSelectSkillBase*>(action.get()); skill && !skill->ExplicitStartCoolTime)
    skill->StartCoolTime();
  if (turn != m_turn) co_return;
  co_yield m_crCurrentAction;

  if (action) action->OnEnd();
  // Checked anew after each call, since OnEnd and OnEndAction can both begin something, and Follow
  // must not end that.
  if (turn == m_turn) m_owner->OnEndAction();
  if (turn == m_turn && m_currentAction) Follow(*m_currentAction);
}

// A player falls back to idle, also where the next action is refused; others wait for their tree.
void ActionSystem::Follow(ActionBase& ended) {
  const eActionCommand next = ended.nextAction();
  const bool removes = next == eActionCommand::RemoveAction;
  if (!removes && next != eActionCommand::None) {
    ActionParam param = ended.nextParam();
    ended.SetNextAction(eActionCommand::None, nullptr);
    // With nothing current DoAction skips MayReplace, so the action that has just ended can't
    // refuse its successor. A teleport that found no target and chose Defence gets its dash this
    // way.
    m_currentAction = nullptr;
    // Nothing counts as success even where DoAction finds no action for it, so the unit isn't sent
    // to idle.
    const bool goesOn = DoAction(next, std::move(param), false) || next == eActionCommand::Nothing;
    if (!goesOn && m_owner->Input() && m_owner->curHp() > 0) DoAction(eActionCommand::Idle, nullptr, false);
    return;
  }

  // RemoveAction can destroy the very object that ended refers to, so nothing may read it
  // afterwards. In the other branch the hit state is noted while m_currentAction still stands. For
  // a dead unit m_currentAction stays set, and currentAction goes on naming the last action.
  if (removes)
    RemoveAction(ended.actionCommand);
  else if (m_owner->curHp() > 0)
    SetBeforeActionCommand(ended.actionCommand);
  else
    return;  // the dead stay as they ended
  m_currentAction = nullptr;
  if (m_owner->Input()) DoAction(eActionCommand::Idle, m_param, removes);
}
