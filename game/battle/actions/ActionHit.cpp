/*
 * Turns a hit into one of the attached reaction objects and drives it as the unit's action.
 * OnStart lets React choose the reaction from the attack's behaviour, UpdateAction plays it and
 * then what mListNextState holds, and OnUpdating hands further hits to the running one. State and
 * mCurHitStateIndex are set together when a reaction starts. A unit without HP is sent on to Die,
 * and one that is immune to the behaviour is sent on to ActionImmune.
 */
#include "game/battle/actions/ActionHit.h"

#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/HitFloat.h"
#include "game/battle/actions/HitStun.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(ActionHit)
REGISTER_CLASS(ActionImmune)

ActionHit::ActionHit() {
  actionCommand = eActionCommand::Hit;
  cancelActionCommand = {eActionCommand::Defence};
}

void ActionHit::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  // The value of eState is the index into this list, so the names must keep its order: Stun is 4
  // and finds "HitStun". Die and Abnormal have no entry and must not become the index. A repeated
  // Init attaches nothing twice.
  if (mListHitAction.empty())
    for (const char* reaction : {"HitNormal", "HitFloat", "HitDown", "HitKnockBack", "HitStun", "HitStandUp"})
      mListHitAction.emplace_back(static_cast<ActionHitBase*>(object().Attach(reaction)));
  for (const Ref<ActionHitBase>& reaction : mListHitAction) {
    reaction->Init(tableId, extraRows);
    reaction->Parent = this;
  }
}

void ActionHit::OnStart(ActionParam param) {
  Base::OnStart(param);
  mSkipUpdate = false;
  mListNextState.clear();
  if (m_owner->curHp() <= 0) {
    Unit* attacker = m_hitParam ? m_hitParam->attacker.get() : nullptr;
    SetNextAction(eActionCommand::Die, std::make_shared<ActionParamDie>(ActionParamDie::eState::Normal, attacker));
  } else {
    m_owner->LockDie(false);
    React();
  }

  // A child unit with its own action system gets the same hit, even when the parent is immune or
  // has no HP left.
  Unit* child = m_owner->child();
  if (!child || !child->actionSystem()) return;
  child->actionSystem()->CancelCurrentAction();
  child->CommandAction(eActionCommand::Hit, param);
}

// What the attack does to this unit, unless it is immune to that.
void ActionHit::React() {
  const eBehaviour behaviour = m_hitParam ? m_hitParam->attackerBehaviour : eBehaviour::Attack;
  const bool immune = (behaviour == eBehaviour::UpperAttack && m_owner->IsImmuneFloat()) ||
                      (behaviour == eBehaviour::DownAttack && m_owner->IsImmuneDown()) ||
                      (behaviour == eBehaviour::KnockBackAttack && m_owner->IsImmuneKnockback());
  if (immune) {
    SetNextAction(eActionCommand::Immune, m_hitParam);
    // No reaction was started, so UpdateAction must return at once and let the queued Immune
    // follow.
    mSkipUpdate = true;
    return;
  }

  bool standsUp = false;
  State = eState::Normal;
  switch (behaviour) {
    case eBehaviour::UpperAttack:
      State = eState::Float;
      standsUp = true;
      // While the lock holds, OnUpdating does not break off the float for a unit whose HP runs out
      // in the air. UpdateAction finds the empty HP after the float and queues Die with the Down
      // state in place of StandUp.
      m_owner->LockDie(true);
      break;
    case eBehaviour::DownAttack:
      State = eState::Down;
      standsUp = true;
      break;
    case eBehaviour::KnockBackAttack:
      State = eState::KnockBack;
      standsUp = m_owner->GetKnockBackType() == eKnockBackType::KnockDown;
      break;
    case eBehaviour::StunAttack:
    case eBehaviour::GroggyAttack:
      State = eState::Stun;
      break;
    default:
      break;
  }
  if (standsUp) mListNextState.push_back(eState::StandUp);
  mCurHitStateIndex = +State;
  Current().OnStart(m_hitParam);
}

Routine ActionHit::UpdateAction() {
  if (mSkipUpdate || m_owner->curHp() <= 0) co_return;
  co_yield Current().UpdateAction();

  for (std::size_t i = 0; i < mListNextState.size(); ++i) {
    // HP can run out during the reaction just played, so it is checked before each following one.
    if (m_owner->curHp() <= 0) {
      Unit* attacker = m_hitParam ? m_hitParam->attacker.get() : nullptr;
      SetNextAction(eActionCommand::Die, std::make_shared<ActionParamDie>(ActionParamDie::eState::Down, attacker));
      break;
    }
    Current().OnEnd();
    State = mListNextState[i];
    mCurHitStateIndex = +State;
    Current().OnStart(m_hitParam);
    co_yield Current().UpdateAction();
  }
  while (m_owner->aniEvent()->isPauseFrame()) co_yield NextFrame();
}

void ActionHit::OnUpdating(ActionParam param) {
  Current().OnUpdating(param);
  // The running reaction has already taken the hit here; only then is a killed unit, unless
  // locked, sent to Die.
  if (m_owner->curHp() > 0 || m_owner->isLockDie()) return;
  m_owner->actionSystem()->CancelCurrentAction();
  m_owner->CommandAction(eActionCommand::Die, nullptr);
}

void ActionHit::OnEnd() {
  Base::OnEnd();
  State = eState::None;
  m_owner->LockDie(false);
  // Current() goes by mCurHitStateIndex, so it still finds the reaction although State is already
  // None.
  Current().OnEnd();
}

void ActionHit::OnCancel() {
  Base::OnCancel();
  Current().OnCancel();
  State = eState::None;
  m_owner->LockDie(false);
}

bool ActionHit::IsDownState() const {
  // The cast relies on State: Float means that index 1, the HitFloat, is current.
  return State == eState::Float && static_cast<HitFloat&>(Current()).state() == HitFloat::eState::DownIdle;
}
HitStun* ActionHit::GetCurrentStunHitOrNull() const {
  return State == eState::Stun ? static_cast<HitStun*>(&Current()) : nullptr;
}

ActionImmune::ActionImmune() {
  actionCommand = eActionCommand::Immune;
}

void ActionImmune::OnStart(ActionParam param) {
  Base::OnStart(param);
  const auto hit = ParamAs<ActionParamHit>(param);
  const eBehaviour behaviour = hit ? hit->attackerBehaviour : eBehaviour::None;
  if (behaviour == eBehaviour::UpperAttack) m_curAni = eAnimation::ImmuneFloat;
  if (behaviour == eBehaviour::DownAttack) m_curAni = eAnimation::ImmuneDown;
  if (behaviour == eBehaviour::KnockBackAttack) m_curAni = eAnimation::ImmuneKnockBack;

  // A unit that lacks the animation ends this action on its first update.
  m_endUpdate = !m_owner->aniEvent()->HasAni(m_curAni);
  if (!m_endUpdate) m_owner->PlayAniImmediate(m_curAni);
}

Routine ActionImmune::UpdateAction() {
  while (!m_endUpdate && !IsAniOver(m_curAni)) co_yield NextStep();
}
