// Heroines' moves as their enemy copies make them: those that stay on the ground.
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

namespace {
// The point, or the wall on the way to it, at the walker's own height.
Vec3 BeforeWall(Vec3 from, Vec3 to) {
  const RayHit wall = Physics::Ray(from, Normalised(to - from), Distance(from, to), 1u << +eLayer::Wall);
  return wall ? Vec3{wall.point.x, from.y, wall.point.z} : to;
}

Vec3 SurfaceOf(const Unit& target, const Unit& seenFrom) {
  const Vec3 point = seenFrom.GetTargetCapsuleEdgePos(&target);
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
    FaceTarget();
  }

  Routine UpdateAction() override {
    const bool lunges = PrepareAttack();
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::ChargeBrandish);
    if (lunges) m_owner->OnStepForward(m_aniCutFrameLength, mDistance, true, 0);
    co_yield StepsOf(m_aniLength);
  }

 private:
  // It ends behind the target, or at the wall before.
  bool PrepareAttack() {
    constexpr float kBeyond = 2;  // metres
    const Unit* target = Target();
    m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::ChargeBrandish);
    if (!target || m_aniCutFrameLength <= 0) return false;
    const Vec3 from = m_owner->object().World().position, at = target->object().World().position;
    mDir = Normalised(at - from);
    const Vec3 aim = at + mDir * kBeyond;
    mDistance = WayBeforeWall(from, mDir, Distance(from, aim));
    m_owner->LookAtTarget(aim);
    return true;
  }

  Vec3 mDir;
  float mDistance = 0;  // metres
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
    m_owner->PlayAniImmediate(eAnimation::ChargeEnd);
    m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::ChargeEnd);
  }

  Routine UpdateAction() override {
    co_yield StepsOf(m_aniCutFrameLength);
    Unit* clone = m_owner->GetClone(0);
    if (!clone || !clone->actionSystem() || !clone->actionSystem()->HasAction(eActionCommand::CloneHomingAttack))
      co_return;
    const Place& place = m_owner->object().World();
    m_owner->ShowClone(0, place.position, place.rotation);
    clone->CommandAction(eActionCommand::CloneHomingAttack, std::make_shared<ActionParamAttack>(0, Target(), 0.0f));
  }
};
REGISTER_CLASS(ActionEnemyVeyraCloneAttack)

// A step through nowhere to the target, and a blow.
class ActionEnemyWessaTeleportAttack : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyWessaTeleportAttack, ActionEnemyVeltharnBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Attack)

  ActionEnemyWessaTeleportAttack() { actionCommand = eActionCommand::TeleportAttack; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mState.Clear();
    mState.Bind(eState::Start, [this](bool) { return Play(eAnimation::Teleport); });
    mState.Bind(eState::Attack, [this](bool) { return Play(eAnimation::TeleportAttack); });
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
    if (Target()) m_owner->SetMainTarget(Target());
    mState.ChangeState(eState::Start, true);
    m_owner->StartStepForward(m_aniLength, GetDestPos(), Bound(this, &ActionEnemyWessaTeleportAttack::EndStartState));
  }

  Routine UpdateAction() override {
    while (!m_endUpdate) {
      m_checkTime += m_owner->fixedDeltaTime();
      if (mState.current<eState>() == eState::Attack && m_checkTime >= m_aniLength) m_endUpdate = true;
      co_yield NextStep();
    }
  }

 private:
  bool Play(eAnimation ani) {
    m_checkTime = 0;
    m_aniLength = m_owner->PlayAniImmediate(ani);
    return true;
  }
  void EndStartState() {
    if (isPlaying) mState.ChangeState(eState::Attack, true);
  }

  // A metre before the target's body.
  Vec3 GetDestPos() const {
    const Vec3 from = m_owner->object().World().position;
    const Unit* target = Target();
    if (!target) return from;
    const Vec3 surface = SurfaceOf(*target, *m_owner);
    return BeforeWall(from, surface + Normalised(from - surface));
  }

  State mState;
};
REGISTER_CLASS(ActionEnemyWessaTeleportAttack)

// Spins that keep jumping to the target.
class ActionEnemyNadrelWhirlWind : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyNadrelWhirlWind, ActionEnemyVeltharnBase)
 public:
  float RotateCount = 3;

  ActionEnemyNadrelWhirlWind() { actionCommand = eActionCommand::ChargingAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
  }

  Routine UpdateAction() override {
    constexpr float kNear = 1.5f;  // metres
    if (!Target()) co_return;
    GoToTarget(*Target());
    for (mCurRotateCount = RotateCount; mCurRotateCount > 0; mCurRotateCount -= 1) {
      m_checkTime = 0;
      m_aniLength = m_owner->PlayAniImmediate(eAnimation::ChargingAttack);
      const Unit* target = Target();
      if (target && Distance(target->object().World().position, m_owner->object().World().position) > kNear)
        GoToTarget(*target);
      co_yield StepsOf(m_aniLength);
    }
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::ChargeEnd2);
    co_yield Seconds(m_aniLength);
  }

 private:
  void GoToTarget(const Unit& target) {
    const Place& place = m_owner->object().World();
    const Vec3 to = BeforeWall(place.position, SurfaceOf(target, *m_owner));
    m_owner->SetInitialPosition(to, Euler({0, EulerAngles(place.rotation).y, 0}));
  }

  float mCurRotateCount = 0;  // spins left
};
DESCRIBE(ActionEnemyNadrelWhirlWind, RotateCount)
REGISTER_CLASS(ActionEnemyNadrelWhirlWind)
