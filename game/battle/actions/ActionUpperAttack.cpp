/*
 * Plays the launching blow and, at its cut frame, queues the jump that follows the target up.
 * OnStart takes the animation from GetCurAni, and turns her to the main target when auto targeting
 * is on. UpdateAction then counts fixed time up to the cut frame and calls ToUpperJump, which
 * hands over her jump power.
 */
#include "game/battle/actions/ActionUpperAttack.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(ActionUpperAttack)

ActionUpperAttack::ActionUpperAttack() {
  AnswerOnTheGround(eActionCommand::AttackDuringAttack);
  IsRepeatSkill = true;
}

void ActionUpperAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  m_curAni = GetCurAni();
  Play(m_curAni);
  if (!FSaveData::Instance().AutoTargeting) return;
  if (const UnitCollider* target = m_owner->GetMainTargetCollider(true)) LookAtTarget(target->Owner.get());
}

Routine ActionUpperAttack::UpdateAction() {
  while (!m_endUpdate) {
    // With no cut frame length the animation simply plays out, and no jump is queued.
    if (m_aniCutFrameLength > 0) {
      m_checkTime += m_owner->fixedDeltaTime();
      if (m_checkTime >= m_aniCutFrameLength) {
        m_endUpdate = true;
        ToUpperJump();
      }
    } else if (IsAniOver(m_curAni)) {
      m_endUpdate = true;
    }
    co_yield NextStep();
  }
}

void ActionUpperAttack::ToUpperJump() {
  using enum ActionParamUpperJump::eCheckFallingType;
  const float power = m_owner->cmptJump()->m_jumpPower;
  SetNextAction(eActionCommand::UpperJump, std::make_shared<ActionParamUpperJump>(power, Animation, false));
}

float ActionUpperAttack::GetAtkRange() const {
  return VisionRange(eAnimation::UpperAttack01);
}
