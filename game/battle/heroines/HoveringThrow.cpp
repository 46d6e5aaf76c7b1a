/*
 * Runs a skill in stages: a jump, a throw while she hangs in the air, and a landing. UpdateAction
 * waits for one stage to finish before it starts the next.
 */
#include "game/battle/heroines/HoveringThrow.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/Unit.h"

void HoveringThrow::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  Aim();
}

Routine HoveringThrow::UpdateAction() {
  TouchEnemies(false);  // until the skill ends
  m_owner->PlayAniImmediate(eAnimation::Jump01);
  m_owner->cmptJump()->StartJump(m_owner->cmptJump()->jumpPower(), false, 0);
  co_yield Rise();

  Play(mValue1 > 0 ? eAnimation::JumpAttack2 : eAnimation::JumpAttack);
  m_owner->SetFallingRigidBody(true);
  co_yield Hover();

  m_owner->PlayAni(eAnimation::Jump02);
  co_yield Fall(false);
  m_owner->PlayAni(eAnimation::Jump03);
  while (!m_endUpdate && !IsAniOver(eAnimation::Jump03)) co_yield NextStep();
}

Routine HoveringThrow::Hover() {
  constexpr float kHolds = 0.993f;  // of a step's gravity
  for (; !m_endUpdate && m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
    // The velocity is set anew at each step to cancel 99.3% of its gravity. With gravity at -10
    // and steps of 0.02 it is 0.1986 upward against a pull of 0.2, so she barely sinks and does
    // not drift sideways.
    if (Body* body = m_owner->rigidBody().get())
      body->velocity = {0, -kHolds * Physics::Gravity().y * m_owner->fixedDeltaTime(), 0};
    co_yield NextStep();
  }
}
