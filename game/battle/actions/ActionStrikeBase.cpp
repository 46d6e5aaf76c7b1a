/*
 * Provides the common course of striking skills: play an animation, aim, and strike. The plain
 * strike can keep aiming until its first blow, while the chain rush repeats its attack as often as
 * the skill's first value says and then plays a finish.
 */
#include "game/battle/actions/ActionStrikeBase.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/data/FSaveData.h"

constexpr float kRushDistance = 12;  // metres

void ActionStrikeBase::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  Play(StrikeAni());
  mTarget = Aim(mDist);
}

Routine ActionStrikeBase::AimUntilBlow() {
  // Aiming stops at the animation's first attack event, so she no longer turns once the blow
  // falls. m_checkTime advances here by fixed steps.
  const float firstBlow = m_owner->aniEvent()->GetFirstAttackEventLength(StrikeAni());
  while (!m_endUpdate && m_checkTime <= firstBlow) {
    mTarget = Aim(mDist);
    m_checkTime += m_owner->fixedDeltaTime();
    co_yield NextStep();
  }
}

ActionRushBase::ActionRushBase() {
  AnswerOutOfDash(eActionCommand::RushAttack);
  mDist = kRushDistance;
}

void ActionRushBase::OnCancel() {
  Base::OnCancel();
  m_owner->StopStepForward();
}

ActionDownStrikeBase::ActionDownStrikeBase() {
  AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
  extraCancelCondition = kOtherSkills;
}

ActionChainRushBase::ActionChainRushBase() {
  AnswerOutOfDash(eActionCommand::RushAttack);
}

void ActionChainRushBase::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  m_curHitCount = 0;
  Play(eAnimation::RushAttack);
  if (FSaveData::Instance().AutoTargetingSkill) AimAtNearest(kRushDistance);
}

void ActionChainRushBase::OnUpdating(ActionParam) {
  // The fraction is dropped: 2.9 gives two repeats, and anything below 1 none.
  const int extraHits = static_cast<int>(mValue1);
  if (extraHits < 1 || m_endUpdate || m_checkTime <= m_aniCutFrameLength) return;
  Play(RepeatAni());
  Aim(kRushDistance);
  // With three extra hits the third repeat sets the flag, and the check above then lets no fourth
  // one start.
  m_endUpdate = ++m_curHitCount >= extraHits;
}

Routine ActionChainRushBase::UpdateAction() {
  co_yield UntilPlayed();
  // Aims once more before the finish, as the target may have moved or fallen during the repeats.
  if (FSaveData::Instance().AutoTargetingSkill) AimAtNearest(kRushDistance);
  Play(eAnimation::RushAttackRepeatFinish);
  co_yield Seconds(m_aniLength);
}
