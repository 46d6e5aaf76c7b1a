/*
 * Runs a leap in a fixed order: rise unseen, reappear, wait, dive, land. HomeIn runs beside this
 * sequence and pulls her towards the target, while OnStart picks that target once for the whole
 * skill. A cancel has to halt HomeIn separately, since it is a routine of its own.
 */
#include "game/battle/actions/ActionLeapBase.h"

#include "engine/effects/Particles.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"

void ActionLeapBase::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  ShowSkillNames({m_data});
  mTargetCollider = m_owner->GetMainTargetCollider(true);
  mDest = mTargetCollider ? m_owner->GetTargetCapsuleEdgePos(mTargetCollider->Owner.get())
                          : m_owner->object().World().position;
}

Routine ActionLeapBase::UpdateAction() {
  TouchEnemies(false);
  m_owner->ShowMesh(false);
  ShowEffect(mEffJumpStart);
  m_owner->PlayAniImmediate(eAnimation::Jump01);
  m_owner->cmptJump()->StartJump(m_owner->cmptJump()->jumpPower(), false, 0);
  // HomeIn is started either here or at the dive, depending on m_homesInLeap, so it does not run
  // twice.
  if (m_homesInLeap) Run(HomeIn(), "HomeIn");
  co_yield Rise();

  TouchEnemies(true);
  if (mTargetCollider) LookAtTarget(mTargetCollider->Owner.get());
  m_owner->ShowMesh(true);
  ShowEffect(mEffJumpEnd);
  // The wait takes its length from the dive animation, which starts only afterwards. The jump has
  // to be updated by hand meanwhile.
  const float wait = m_owner->aniEvent()->GetCutFrameLength(DiveAni());
  for (m_checkTime = 0; m_checkTime < wait; m_checkTime += m_owner->fixedDeltaTime()) {
    m_owner->cmptJump()->UpdateJump();
    co_yield NextStep();
  }

  Play(DiveAni());
  if (m_hopsIntoDive) m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio, false, 0);
  if (!m_homesInLeap) Run(HomeIn(), "HomeIn");
  co_yield Fall(true);
  // Homing would go on as long as the target exists, so it is stopped before the landing blow.
  Halt("HomeIn");
  const eAnimation landing = LandingAni();
  co_yield PlayOutLanding(landing);
}

void ActionLeapBase::OnCancel() {
  Base::OnCancel();
  Halt("HomeIn");
}

Routine ActionLeapBase::HomeIn() {
  // Tested anew on each step because the target can vanish in between.
  while (m_homingSpeed > 0 && mTargetCollider && mTargetCollider->Owner) {
    const Vec3 here = m_owner->object().World().position;
    const float reach = mTargetCollider->radius();
    const SceneObject& target = mTargetCollider->Owner->object();
    // mDest is taken at her own height, so only the horizontal distance counts: 0.8 away with a
    // radius of 1 means no pull, however high she is. The pull itself goes to a point in front of
    // where the target is now.
    if (Distance(Vec3{mDest.x, here.y, mDest.z}, here) > reach)
      m_owner->cmptMovement()->UpdatePosition(target.World().position + target.Forward() * reach - here,
                                              m_owner->speed() * m_homingSpeed, true);
    co_yield NextStep();
  }
}

void ActionLeapBase::ShowEffect(const Ref<Particles>& effect) {
  if (!effect) return;
  effect->object().SwitchOn(true);
  EffectManager::Instance().RegisterStopEff(effect.get(), &m_owner->object());
}
