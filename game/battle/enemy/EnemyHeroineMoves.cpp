// Heroines' moves as their enemy copies make them: those that stay on the ground.
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

namespace {
// The point, or the wall on the way to it, at the walker's own height.
Vec3 BeforeWall(Vec3 from, Vec3 to) {
  // The ray is no longer than the way itself, so a wall beyond the point doesn't count. Without a
  // hit the point is returned as it came, so callers pass one that is already at the walker's
  // height.
  const RayHit wall = Physics::Ray(from, Normalised(to - from), Distance(from, to), 1u << +eLayer::Wall);
  return wall ? Vec3{wall.point.x, from.y, wall.point.z} : to;
}

Vec3 SurfaceOf(const Unit& target, const Unit& seenFrom) {
  const Vec3 point = seenFrom.GetTargetCapsuleEdgePos(&target);
  // The edge point's own height is replaced by that of the viewer, which keeps the moves built on
  // it level.
  return {point.x, seenFrom.object().World().position.y, point.z};
}
}  // namespace

// A charged lunge through the target.
class ActionEnemyVeyraBrandish : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyVeyraBrandish, ActionEnemyVeltharnBase)
 public:
  ActionEnemyVeyraBrandish() { actionCommand = eActionCommand::ChargingAttack2; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Turns once, before the lunge; this action doesn't correct the direction afterwards.
    FaceTarget();
  }

  Routine UpdateAction() override {
    Lunge(mTargetCollider, eAnimation::ChargeBrandish);
    co_yield UntilPlayed();
  }
};
REGISTER_CLASS(ActionEnemyVeyraBrandish)

// Sends a clone at the target.
class ActionEnemyVeyraCloneAttack : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyVeyraCloneAttack, ActionEnemyVeltharnBase)
 public:
  ActionEnemyVeyraCloneAttack() { actionCommand = eActionCommand::ChargingAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
    Play(eAnimation::ChargeEnd);
  }

  Routine UpdateAction() override {
    co_yield UntilCut();
    Unit* clone = m_owner->GetClone(0);
    // The clone must exist and know the homing attack. Otherwise the action ends here, and the
    // clone isn't even shown.
    if (!clone || !clone->actionSystem() || !clone->actionSystem()->HasAction(eActionCommand::CloneHomingAttack))
      co_return;
    const Place& place = m_owner->object().World();
    // Puts the clone exactly where its owner stands, facing the same way, before it gets its
    // command, so that it starts from her.
    m_owner->ShowClone(0, place.position, place.rotation);
    clone->CommandAction(eActionCommand::CloneHomingAttack, std::make_shared<ActionParamAttack>(0, Target(), 0.0f));
  }
};
REGISTER_CLASS(ActionEnemyVeyraCloneAttack)

// A step through nowhere to the target, and a blow.
class ActionEnemyWessaTeleportAttack : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyWessaTeleportAttack, ActionEnemyVeltharnBase)
 public:
  ActionEnemyWessaTeleportAttack() { actionCommand = eActionCommand::TeleportAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
    // Skipped without a target, so the main target that was set before isn't replaced by null.
    if (Target()) m_owner->SetMainTarget(Target());
    // Must come before the step, which takes its duration from the length of this animation.
    Play(eAnimation::Teleport);
    m_owner->StartStepForward(m_aniLength, GetDestPos(), {});
  }

  Routine UpdateAction() override {
    co_yield UntilPlayed();
    co_yield PlayOut(eAnimation::TeleportAttack);
  }

 private:
  // A metre before the target's body.
  Vec3 GetDestPos() const {
    const Vec3 from = m_owner->object().World().position;
    const Unit* target = Target();
    if (!target) return from;
    const Vec3 surface = SurfaceOf(*target, *m_owner);
    // With her at x = 0 and the surface at x = 6, the unit vector back to her gives x = 5; a wall
    // at x = 3 stops her there. Closer than a metre, the point lies behind her and she steps back.
    return BeforeWall(from, surface + Normalised(from - surface));
  }
};
REGISTER_CLASS(ActionEnemyWessaTeleportAttack)

// Spins that keep jumping to the target.
class ActionEnemyNadrelWhirlWind : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyNadrelWhirlWind, ActionEnemyVeltharnBase)
 public:
  // Counted down by 1 while above 0, so a fraction adds a whole spin: 2.5 gives three.
  float RotateCount = 3;

  ActionEnemyNadrelWhirlWind() { actionCommand = eActionCommand::ChargingAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
  }

  Routine UpdateAction() override {
    constexpr float kNear = 1.5f;  // metres
    // With no target at the start the action ends at once, without ChargeEnd2.
    if (!Target()) co_return;
    GoToTarget(*Target());
    for (mCurRotateCount = RotateCount; mCurRotateCount > 0; mCurRotateCount -= 1) {
      // Asked for again on each spin, as the target may be gone by then; the spins left are then
      // made on the spot. The same goes for a target within 1.5 metres.
      const Unit* target = Target();
      if (target && Distance(target->object().World().position, m_owner->object().World().position) > kNear)
        GoToTarget(*target);
      co_yield PlayOut(eAnimation::ChargingAttack);
    }
    co_yield PlayOut(eAnimation::ChargeEnd2);
  }

 private:
  void GoToTarget(const Unit& target) {
    const Place& place = m_owner->object().World();
    const Vec3 to = BeforeWall(place.position, SurfaceOf(target, *m_owner));
    // Keeps only the turn about the vertical, so she lands upright, still facing the way she did.
    m_owner->SetInitialPosition(to, Euler({0, EulerAngles(place.rotation).y, 0}));
  }

  float mCurRotateCount = 0;  // spins left
};
DESCRIBE(ActionEnemyNadrelWhirlWind, RotateCount)
REGISTER_CLASS(ActionEnemyNadrelWhirlWind)
