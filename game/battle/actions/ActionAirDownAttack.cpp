/*
 * Runs the attack as a small state machine: the methods bound in Init do the work of entering
 * Start and End, while the loop in UpdateAction decides when to leave a state. The jump advances
 * beside the states on each step, so the movement goes on whichever one is current.
 */
#include "game/battle/actions/ActionAirDownAttack.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/Unit.h"

ActionAirDownAttack::ActionAirDownAttack() {
  using enum eActionCondition;
  actionCommand = eActionCommand::AirDownAttack;
  extraCondition = {Jumping, NoUsingSkill, NoUsingUSkill};
  superArmor = eSuperArmor::Lv1;
  ExplicitStartCoolTime = true;
  m_jumpAttack = true;
}

void ActionAirDownAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  m_state.Clear();
  m_state.Bind(eState::Start, this, &ActionAirDownAttack::ChangeStartState);
  m_state.Bind(eState::Doing);
  m_state.Bind(eState::End, this, &ActionAirDownAttack::ChangeEndState);
}

void ActionAirDownAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  if (!m_owner->isGrounded) m_owner->SetFloatingRigidBody();
  m_state.ChangeState(eState::Start, true);
}

bool ActionAirDownAttack::ChangeStartState(bool) {
  m_owner->ShowMesh(true);
  m_curAni = eAnimation::PrepareGestureSkill03;
  m_aniLength = m_owner->PlayAniImmediate(m_curAni);
  m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio, false, 0);
  return true;
}

bool ActionAirDownAttack::ChangeEndState(bool) {
  m_curAni = GetEndStateAni();
  // The blow falls at touchdown, before the end animation starts; an animation without such an
  // event just plays.
  if (const auto strike = m_owner->aniEvent()->GetEventOnEndAction(m_curAni)) m_owner->OnAttackOnEndAction(strike);
  m_owner->PlayAniImmediate(m_curAni);
  return true;
}

Routine ActionAirDownAttack::UpdateAction() {
  // Ground contact is not looked at until this time has passed, since Start leaves by the clock
  // alone.
  const float hopLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::PrepareGestureSkill03);
  bool dives = false;
  while (!m_endUpdate) {
    // Read once a pass, so a state entered below is acted on a step later, and IsAniOver is not
    // asked about the end animation in the step that starts it.
    const eState state = m_state.current<eState>();
    if (state == eState::Start) {
      m_checkTime += m_owner->fixedDeltaTime();
      if (m_checkTime >= hopLength) m_state.ChangeState(eState::Doing, false);
    } else if (state == eState::Doing) {
      if (m_owner->isGrounded) m_state.ChangeState(eState::End, true);
    } else if (IsAniOver(m_curAni)) {
      m_endUpdate = true;
    }

    // Not tied to Doing: a hop that peaks before hopLength dives while still in Start.
    if (!dives && m_owner->isFalling) {
      dives = true;
      m_owner->cmptJump()->SetFastFall();
    }
    m_owner->cmptJump()->UpdateJump();
    co_yield NextStep();
  }
}

float ActionAirDownAttack::GetAtkRange() const {
  return VisionRange(m_curAni);
}
