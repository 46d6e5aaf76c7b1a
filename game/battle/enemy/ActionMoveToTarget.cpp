#include <algorithm>
#include <vector>

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

namespace {
constexpr float kSlotAngle = 10;    // degrees off its place at which it has arrived
constexpr float kSlotDistance = 1;  // metres from the target, at least
}  // namespace

// Runs to the main target, each attacker to a place of its own around it. It always runs straight ahead and steers by
// turning.
class ActionMoveToTarget : public ActionEnemyBase {
  CLASS(ActionMoveToTarget, ActionEnemyBase)
 public:
  ActionMoveToTarget();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;

 private:
  Unit* Target() const { return mTargetCollider ? mTargetCollider->Owner.get() : nullptr; }
  eAnimation RunAni() const;
  bool Steer(Unit& target);
  bool IsHeldUp(Vec3 position);
  void PassBy(const Unit& target);
  void SideStep(Unit& target);
  void KeepRunning();
  void Move();
  void ClaimPlace(Unit& target);
  void ReturnPlaces();

  Ref<UnitCollider> mTargetCollider;
  bool mAvoid = false;       // it side-stepped in the last step
  std::vector<int> mPlaces;  // around the target, claimed in this run; the last one is aimed at
  Ref<Unit> mPlacesOf;
  Vec3 mSteer;
  Vec3 mHeldUpAt;
  float mHeldUp = 0;   // seconds there
  float mPassBy = 0;   // seconds that it still goes past what held it up
  float mPassing = 0;  // degrees off the way to the target
};
REGISTER_CLASS(ActionMoveToTarget)

ActionMoveToTarget::ActionMoveToTarget() {
  actionCommand = eActionCommand::MoveToTarget;
}

void ActionMoveToTarget::OnStart(ActionParam param) {
  Base::OnStart(param);
  mParamAI = ParamAs<ActionParamAI>(param);
  m_owner->PlayAni(RunAni());
  mTargetCollider = m_owner->GetMainTargetCollider(false, 0, false, false);
  mAvoid = false;
  mSteer = {};
  mHeldUp = mPassBy = 0;
}

Routine ActionMoveToTarget::UpdateAction() {
  if (Unit* target = Target()) {
    LookAtTarget(target);
    ClaimPlace(*target);
  }
  while (!m_endUpdate) {
    Unit* target = Target();
    if (!target) {
      OnEnd();
      co_return;
    }
    if (Steer(*target)) Move();
    co_yield NextStep();
  }
}

// False once it has arrived.
bool ActionMoveToTarget::Steer(Unit& target) {
  if (mAvoid) {
    LookAtTarget(&target);
    mAvoid = false;
    KeepRunning();
    return true;
  }

  if (mPassBy > 0) {
    PassBy(target);
    return true;
  }

  const Vec3 position = m_owner->object().World().position;
  const UnitCollider* own = m_owner->StepCollider();
  const float ownRadius = own ? own->radius() : 0;
  const float touching = ownRadius + (target.MainCollider ? target.MainCollider->radius() : 0);
  float reach = touching;
  if (mParamAI && mParamAI->distCommand != eActionCommand::None)
    if (const ActionBase* attack = m_owner->actionSystem()->GetAction(mParamAI->distCommand))
      reach = std::max(touching, attack->GetAtkRange());

  // Where to: the target, or its own place around it.
  const bool around = mParamAI && mParamAI->posByTargetDir && !mPlaces.empty();
  const Vec3 offset =
      around ? m_owner->GetTargetDirection(&target, int(mPlaces.back())) * std::max(kSlotDistance, touching) : Vec3{};
  Vec3 base = target.object().World().position;
  base.y = position.y;
  if (Distance(position, base + offset) > reach && !target.ListCollider.empty()) {
    base = m_owner->GetTargetCapsuleEdgePos(&target);
    base.y = position.y;
  }
  const Vec3 aim = base + offset;
  const float angle = around ? Angle(aim - base, position - base) : 0;
  const bool arrived = Distance(position, aim) <= reach && angle <= kSlotAngle;
  const bool beside = around && Distance(position, base) <= reach + Length(offset);
  const bool heldUp = !arrived && IsHeldUp(position);
  if (arrived || (beside && heldUp)) {
    if (target.isGrounded) LookAtTarget(&target);
    m_endUpdate = true;
    ReturnPlaces();
    return false;
  }

  if (heldUp && m_owner->holdPositionRef == 0 && m_owner->speed() > 0) {
    constexpr float kSeconds = 0.6f, kAside = 90;
    mPassBy = kSeconds;
    mPassing = Random::Whole(0, 2) == 0 ? kAside : -kAside;
    mHeldUp = 0;
  }

  constexpr std::uint32_t kPlayer = 1u << +eLayer::Player, kThing = 1u << +eLayer::EnvObject;
  const Vec3 from{position.x, m_owner->GetCenterPos().y, position.z};
  const RayHit ahead = Physics::Ray(from, m_owner->object().Forward(), 2 * ownRadius, kPlayer | kThing);
  if (!ahead) {
    if (const Vec3 steer = aim - position; steer != mSteer) {
      m_owner->cmptRotate()->UpdateRotation(steer, false, 1);
      mSteer = steer;
    }
  } else if (ahead.object().layer == +eLayer::EnvObject) {
    m_endUpdate = true;
    ReturnPlaces();
  } else {
    SideStep(target);
  }
  KeepRunning();
  return true;
}

// It would run on the spot for ever: beside a target in a corner, where its place may lie in the wall, or before a
// crate that it looks over.
bool ActionMoveToTarget::IsHeldUp(Vec3 position) {
  constexpr float kWay = 0.3f, kPatience = 0.7f;  // metres, seconds
  if (mHeldUp <= 0 || Distance(position, mHeldUpAt) > kWay) {
    mHeldUpAt = position;
    mHeldUp = 0;
  }
  mHeldUp += m_owner->fixedDeltaTime();
  return mHeldUp >= kPatience;
}

void ActionMoveToTarget::PassBy(const Unit& target) {
  mPassBy -= m_owner->fixedDeltaTime();
  const Vec3 way = target.object().World().position - m_owner->object().World().position;
  m_owner->cmptRotate()->UpdateRotation(Euler({0, mPassing, 0}) * Vec3{way.x, 0, way.z}, true);
  mSteer = {};
  KeepRunning();
}

// Somebody stands in its way: one step to the side, and on to another place.
void ActionMoveToTarget::SideStep(Unit& target) {
  ClaimPlace(target);
  const Vec3 right = m_owner->object().World().rotation * Vec3{1, 0, 0};
  mSteer = Random::Whole(0, 2) == 0 ? right : -right;
  m_owner->cmptRotate()->UpdateRotation(mSteer, true);
  mAvoid = true;
}

void ActionMoveToTarget::Move() {
  m_owner->cmptMovement()->UpdatePosition(m_owner->object().Forward(), m_owner->speed(), true);
}

void ActionMoveToTarget::OnEnd() {
  if (!isPlaying) return;  // without a target it has ended itself
  m_endUpdate = true;
  ReturnPlaces();
  Move();
  Base::OnEnd();
}

void ActionMoveToTarget::OnCancel() {
  ReturnPlaces();
  Base::OnCancel();
}

eAnimation ActionMoveToTarget::RunAni() const {
  return m_owner->aniEvent()->HasAni(eAnimation::RunFast) ? eAnimation::RunFast : eAnimation::Run;
}

void ActionMoveToTarget::KeepRunning() {
  if (m_owner->aniEvent()->curAniType() != RunAni()) m_owner->PlayAni(RunAni());
}

// It keeps the earlier ones until the run ends, or it would get the same again.
void ActionMoveToTarget::ClaimPlace(Unit& target) {
  int place = -1;
  m_owner->GetTargetDirection(&target, &place);
  if (place < 0) return;
  mPlacesOf = &target;
  mPlaces.push_back(place);
}

void ActionMoveToTarget::ReturnPlaces() {
  if (mPlacesOf)
    for (int place : mPlaces) m_owner->ReturnTargetDirection(mPlacesOf.get(), place);
  mPlaces.clear();
}
