/*
 * Carries a unit to its main target in three ways: in a flight to a point behind it, in the same
 * flight unseen, or in one long step that ends in a strike. OnStart picks the target and works out
 * the way, UpdateAction covers it, and OnEnd or OnCancel tidies up. They share mTargetCollider,
 * which is null after OnStart when there is no target.
 */
#include "game/battle/actions/ActionTeleport.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

REGISTER_CLASS(ActionTeleport)

ActionTeleport::ActionTeleport() {
  actionCommand = eActionCommand::Teleport;
  conditionActionCommand = cancelActionCommand = {eActionCommand::Defence};
}

void ActionTeleport::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mActionDash = Own<ActionDash>();
}

void ActionTeleport::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  TouchEnemies(false);
  mCurAni = m_owner->isGrounded ? eAnimation::Dash : eAnimation::AirDash;
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  mTargetCollider = m_owner->GetMainTargetCollider(true);
  const Unit* target = mTargetCollider ? mTargetCollider->Owner.get() : nullptr;
  // The flight then ends at once, and the action system begins the Defence chosen here instead.
  if (!target) {
    mTargetCollider = nullptr;
    SetNextAction(eActionCommand::Defence, nullptr);
    return;
  }

  // To a point just behind the target
  ShowSkillNames({m_data});
  m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
  const Vec3 from = m_owner->object().World().position;
  Vec3 to = target->object().World().position - target->object().Forward();
  // Her own height keeps the flight level. From z 0 to a target at z 5 that faces her, the goal is
  // z 6 and the way 6 long.
  to.y = from.y;
  mDir = Normalised(to - from);
  mDistance = WayBeforeWall(from, mDir, Distance(from, to));
  mDir.y = 0;
  m_aniLength = m_owner->PlayAniImmediate(mCurAni);
}

Routine ActionTeleport::UpdateAction() {
  if (!mTargetCollider) co_return;
  m_owner->TemporaryInvincible = true;
  // A way of 6 in 0.15 seconds is 40 a second, so each step moves 40 times kStepTime. Direction
  // and pace are fixed here; a target that moves isn't followed.
  const Vec3 way = mDir * (mDistance / (Duration / Clock::kStepTime));  // in a step
  while (m_checkTime < Duration) {
    m_checkTime += Clock::kStepTime;
    m_owner->object().SetPosition(m_owner->object().World().position + way);
    co_yield NextStep();
  }
  m_owner->TemporaryInvincible = false;
}

void ActionTeleport::OnEnd() {
  Base::OnEnd();
  mActionDash->InitChainCount();
  // After a full flight she is past the target and has to turn round to it.
  if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
}

void ActionTeleport::OnCancel() {
  Base::OnCancel();
  // A cancelled flight doesn't reach the line that clears this.
  m_owner->TemporaryInvincible = false;
  mActionDash->InitChainCount();
}

void VanishingTeleport::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  if (mTargetCollider) m_owner->PlayAniImmediate(eAnimation::EvadeDouble);
}

Routine VanishingTeleport::UpdateAction() {
  if (!mTargetCollider) {
    // Cancelling keeps the Defence that OnStart chose from following.
    m_owner->actionSystem()->CancelCurrentAction();
    co_return;
  }
  m_owner->ShowMesh(false);
  co_yield Base::UpdateAction();
  m_owner->ShowMesh(true);
}

void StrikingTeleport::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  if (mTargetCollider) m_owner->SetMainTarget(mTargetCollider->Owner.get());
}

Routine StrikingTeleport::UpdateAction() {
  constexpr float kArrived = 1.5f;
  const Vec3 dest = GetDestPos();
  Play(eAnimation::EvadeDouble);
  m_owner->StartStepForward(m_aniLength, dest, {});
  // The goal is worked out anew for each check, while the step itself keeps to dest. Without a
  // target the goal is where she stands, so the loop doesn't run.
  while (m_checkTime < m_aniLength && m_owner->holdPositionRef <= 0 &&
         Distance(m_owner->object().World().position, GetDestPos()) > kArrived) {
    m_checkTime += m_owner->fixedDeltaTime();
    co_yield NextStep();
  }

  m_owner->StopStepForward();
  if (m_owner->holdPositionRef <= 0) m_owner->SetInitialRigidBodyPos(dest, m_owner->object().World().rotation);
  if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
  const eAnimation arrival = ArrivalAni();
  co_yield PlayOut(arrival);
}

// A metre before the target, or at the wall that stands between them.
Vec3 StrikingTeleport::GetDestPos() const {
  const Vec3 here = m_owner->object().World().position;
  if (!mTargetCollider || !mTargetCollider->Owner) return here;
  Vec3 there = m_owner->GetTargetCapsuleEdgePos(mTargetCollider->Owner.get());
  there.y = here.y;
  // One unit back towards her: from x 0 with the target's edge at x 6, she goes to x 5. A wall at
  // x 3 makes it 3.
  there += Normalised(here - there);
  const RayHit wall = Physics::Ray(here, Normalised(there - here), Distance(here, there), 1u << +eLayer::Wall);
  return wall ? Vec3{wall.point.x, here.y, wall.point.z} : there;
}
