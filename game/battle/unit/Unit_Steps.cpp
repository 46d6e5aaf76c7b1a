/*
 * Moves a unit over a short way in a given time and shares out the places around a target. The
 * starting methods fill m_stepForwardEvt and restart one routine, which moves the unit a little
 * each physics step until the time is up. Since they all share that event and routine, a new step
 * replaces the running one. While holdPositionRef is above zero no step starts and a running one
 * ends. Below them are the axis locks and a few questions about ground and range.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"

namespace {
constexpr std::uint32_t kSolid = 1u << +eLayer::Wall | 1u << +eLayer::Floor | 1u << +eLayer::EnvObject;
constexpr float kCloseness = 0.8f;  // of the two radii: so near a lunge ends
constexpr float kRangeTolerance = 1.2f;

Vec3 Flat(Vec3 way) {
  return {way.x, 0, way.z};
}
}  // namespace

// Who is hasty steps as far in less time.
float Unit::HurriedTime(float remainTime) const {
  // With 0.5 seconds and a rate of 0.2 for buff and rage together, 0.4 remain. The lower bound
  // keeps great haste from reaching zero or less, unless the given time was that short already.
  const float hurried = remainTime - (m_speedRateByBuff + m_speedRateByRage) * remainTime;
  return std::max(hurried, std::min(remainTime, Clock::kStepTime));
}

// A clone without a collider of its own borrows that of its owner; null if there is none either.
UnitCollider* Unit::StepCollider() const {
  return MainCollider ? MainCollider.get() : m_cloneOwner ? m_cloneOwner->MainCollider.get() : nullptr;
}
float Unit::StepUpTo(const Unit& target) const {
  const UnitCollider* own = StepCollider();
  const float radii = (own ? own->radius() : 0) + (target.MainCollider ? target.MainCollider->radius() : 0);
  // For a target 3 straight ahead and two radii of 0.5 the end lies 0.8 before it, so the step is
  // 2.2 long.
  const Vec3 end = target.object().World().position - object().Forward() * (kCloseness * radii);
  return Distance(object().World().position, end);
}

// The step of an attack: forward, and no farther than its target.
bool Unit::OnStepForward(float remainTime, float dist, bool ignoreTarget, float) {
  const ActionBase* action = m_actionSystem ? m_actionSystem->currentAction() : nullptr;
  if (holdPositionRef > 0 || (action && action->actionCommand == eActionCommand::QTEFromEvade)) return false;

  m_stepForwardEvt.remainTime = HurriedTime(remainTime);
  m_stepForwardEvt.dist = dist;
  const UnitCollider* target = GetMainTargetCollider(false, 0, false, false);
  const Unit* owner = target ? target->Owner.get() : nullptr;
  // Just a target nearer than the step matters. A step of 4 towards one at 3 is shortened or goes
  // through it; a step of 2 stays as it is, and so does a step backwards with a negative dist.
  if (dist > 0 && owner && dist > Distance(owner->object().World().position, object().World().position)) {
    if (ignoreTarget) {
      // To pass through the target the body becomes kinematic and the collider goes off. The flag
      // makes the end of the step, or StopStepForward, undo both.
      m_stepForwardEvt.ignoreCollision = true;
      if (m_rigidBody && !alwaysKinematic) m_rigidBody->kinematic = true;
      if (MainCollider) MainCollider->Enable(false);
    } else {
      m_stepForwardEvt.dist = StepUpTo(*owner);
    }
  }
  m_stepForwardEvt.dir = Flat(object().Forward());
  // A body that is kinematic at the start for another reason gets the flag too, so it is movable
  // again after the step.
  if (m_rigidBody && m_rigidBody->kinematic && !alwaysKinematic) m_stepForwardEvt.ignoreCollision = true;
  RestartStepForward({});
  return true;
}

bool Unit::OnStepForward(Unit* target, float remainTime, float dist) {
  return StartStepForward(target, remainTime, dist);
}
bool Unit::StartStepForward(Unit* target, float remainTime, float dist) {
  if (!target || holdPositionRef > 0) return false;
  const Vec3 position = object().World().position, goal = target->object().World().position;
  // A dist of 0 means up to where both bodies touch: with 5 between them and radii of 0.5 each,
  // the step is 4 long.
  if (dist == 0) {
    const float radii =
        (MainCollider ? MainCollider->radius() : 0) + (target->MainCollider ? target->MainCollider->radius() : 0);
    dist = Distance(position, goal + Normalised(position - goal) * radii);
  }
  m_stepForwardEvt.remainTime = HurriedTime(remainTime);
  m_stepForwardEvt.dir = Flat(Normalised(goal - position));
  m_stepForwardEvt.dist = dist;
  RestartStepForward({});
  return true;
}
bool Unit::StartStepForward(float remainTime, Vec3 dest, Callback endCallback) {
  if (holdPositionRef > 0) {
    // Even when the step is refused the callback runs, so whoever waits for the end can go on. The
    // overload with a direction doesn't do this.
    if (endCallback) endCallback();
    return false;
  }
  const Vec3 way = dest - object().World().position;
  m_stepForwardEvt.remainTime = HurriedTime(remainTime);
  // The direction is flattened after it was normalised, while dist is the full length. For a way
  // of (3, 4, 0) that is (0.6, 0, 0) times 5, which is just the level part of 3.
  m_stepForwardEvt.dir = Flat(Normalised(way));
  m_stepForwardEvt.dist = Length(way);
  RestartStepForward(std::move(endCallback));
  return true;
}
// Takes time and direction as they are: haste doesn't shorten the time, and the direction should
// be flat and of length 1 if dist is to hold.
bool Unit::StartStepForward(float remainTime, Vec3 dir, float dist, Callback endCallback) {
  if (holdPositionRef > 0) return false;
  m_stepForwardEvt.remainTime = remainTime;
  m_stepForwardEvt.dir = dir;
  m_stepForwardEvt.dist = dist;
  RestartStepForward(std::move(endCallback));
  return true;
}

// The event isn't reset here, so an ignoreCollision from the step before carries over and the new
// step ends it.
void Unit::RestartStepForward(Callback endCallback) {
  Halt(m_crStepForward);
  Run(UpdateStepForward(std::move(endCallback)), m_crStepForward);
}

Routine Unit::UpdateStepForward(Callback endCallback) {
  float elapsed = 0;
  m_stepForwardEvt.state = eStartMovingPositionState::Start;
  for (bool ended = false; !ended;) {
    // A unit that is held fast has used up its time, so the step ends at the next turn that isn't
    // paused.
    if (holdPositionRef > 0) elapsed = m_stepForwardEvt.remainTime;
    if (!m_pauseFrame) {
      elapsed += Clock::kStepTime;
      // With a dist of 2, 0.5 seconds, steps of 0.02 and both ratios at 1, this is 0.08 a step.
      // Both ratios lengthen the way; neither changes the time.
      const float way = m_stepForwardEvt.dist * m_stepForwardDistRatio * fixedDeltaTime() * m_stepForwardSpeedRatio /
                        m_stepForwardEvt.remainTime;
      UpdateStepForwardPosition(way);
      ended = elapsed >= m_stepForwardEvt.remainTime;
      if (ended) {
        if (m_stepForwardEvt.ignoreCollision) EndIgnoringCollision();
        m_stepForwardEvt.Init();
      }
    }
    co_yield NextStep();
  }
  // The ratios hold for one step and go back to 1 here. A step that was halted doesn't get this
  // far, and neither does its callback.
  m_stepForwardDistRatio = m_stepForwardSpeedRatio = 1;
  m_stepForwardEvt.state = eStartMovingPositionState::End;
  if (m_rigidBody) m_rigidBody->mass = m_originalMass;
  if (endCallback) endCallback();
}

// Doesn't look at the flag itself; its callers do, so that a collider turned off for another
// reason isn't turned on.
void Unit::EndIgnoringCollision() {
  if (m_rigidBody && !alwaysKinematic) m_rigidBody->kinematic = false;
  if (MainCollider) MainCollider->Enable(true);
}

void Unit::UpdateStepForwardPosition(float v) {
  // The direction isn't made longer again: (0.6, 0, 0.8) with Z locked covers 0.6 of the way.
  if (LockAxis == eAxisType::Z) m_stepForwardEvt.dir.z = 0;
  if (LockAxis == eAxisType::X) m_stepForwardEvt.dir.x = 0;
  const Vec3 position = object().World().position;
  const Vec3 end = position + m_stepForwardEvt.dir * v;
  // A remainTime of 0 makes the way infinite or no number at all, and such a position must not
  // reach the body.
  if (!std::isfinite(end.x) || !std::isfinite(end.y) || !std::isfinite(end.z)) return;  // a step of no time
  // A move that would meet a wall is left out altogether, though the step's time runs on.
  if (IsCollisionWall(position, end)) return;
  // A kinematic unit, or one without a body, is placed directly; otherwise the physics moves the
  // body.
  if (!m_rigidBody || m_rigidBody->kinematic)
    object().SetPosition(CheckCollisionWall(position, end));
  else
    m_rigidBody->MoveTo(end);
}

void Unit::SetStepForwardRatio(float distRatio, float speedRatio) {
  m_stepForwardDistRatio = distRatio;
  m_stepForwardSpeedRatio = speedRatio;
}

// Claims a free place around the target. It keeps those that it claimed before until it returns them or dies.
Vec3 Unit::GetTargetDirection(Unit* target, int* selectedIndex) {
  *selectedIndex = -1;
  if (!target) return {};
  auto& places = target->m_directions;
  // Gives back the places of units that are gone, switched off or dead. This happens just when
  // somebody asks for a place, so a stale claim may stand until then.
  for (sDirection& place : places)
    if (place.used && (!place.usingUnit || !place.usingUnit->IsActivate() || place.usingUnit->m_curHp <= 0))
      place.used = false;
  // The first free place in order is taken. If all are taken, one is drawn by lot and its claim
  // passes to this unit.
  const auto free = std::ranges::find(places, false, &sDirection::used);
  const int index = static_cast<int>(free == places.end() ? Random::Whole(0, static_cast<int>(places.size()))
                                                          : free - places.begin());
  places[index].used = true;
  places[index].usingUnit = this;
  *selectedIndex = index;
  return GetTargetDirection(target, index);
}

// The direction is worked out anew from how the target stands now, so a place turns with it. A bad
// index gives a zero vector.
Vec3 Unit::GetTargetDirection(Unit* target, int index) {
  if (!target || index < 0 || index >= std::ssize(target->m_directions)) return {};
  const Vec3 forward = target->object().Forward();
  const Vec3 right = target->object().World().rotation * Vec3::Right();
  switch (target->m_directions[index].dir) {
    case eDirection::Forward:
      return forward;
    case eDirection::Left:
      return -right;
    case eDirection::Right:
      return right;
    case eDirection::Back:
      return -forward;
    case eDirection::Forward_Left:
      // Normalised so that the corners lie as far out as the sides: forward (0, 0, 1) less right
      // (1, 0, 0) is 1.41 long before.
      return Normalised(forward - right);
    case eDirection::Forward_Right:
      return Normalised(forward + right);
    case eDirection::Back_Left:
      return Normalised(-forward - right);
    case eDirection::Back_Right:
      return Normalised(-forward + right);
    default:
      return {};
  }
}
// Doesn't ask who holds the place, so the index has to be the one that GetTargetDirection gave the
// caller.
void Unit::ReturnTargetDirection(Unit* target, int index) {
  if (!target || index < 0 || index >= std::ssize(target->m_directions)) return;
  sDirection& place = target->m_directions[index];
  place.used = false;
  place.usingUnit = nullptr;
}

void Unit::SetLockAxis(eAxisType axisType) {
  LockAxis = axisType;
  // Built from nothing, so an axis locked before is freed. The lock on height in the arena has to
  // be added again for the same reason.
  mDefaultRigidbodyConstraints =
      Body::Turns | (axisType == eAxisType::Z ? Body::Z : 0) | (axisType == eAxisType::X ? Body::X : 0);
  if (BattleAround::InArena()) AddLockYAxis();
  if (m_rigidBody) m_rigidBody->constraints = mDefaultRigidbodyConstraints;
}
void Unit::AddLockYAxis() {
  mDefaultRigidbodyConstraints |= Body::Y;
  if (m_rigidBody) m_rigidBody->constraints = mDefaultRigidbodyConstraints;
}

bool Unit::IsBeforeGround(float dist) {
  const Vec3 position = object().World().position;
  // Looks straight down by dist and also around the feet by half of it. The sphere finds slopes
  // and edges that the line misses, but walls beside the unit count too.
  return Physics::Line(position, position - Vec3::Up() * dist, kSolid) ||
         !Physics::InSphere(position, dist * 0.5f, kSolid).empty();
}

bool Unit::CheckTargetDist(eActionCommand actionCommand) {
  const UnitCollider* target = GetMainTargetCollider(true, 0, false, false);
  const ActionBase* action = m_actionSystem ? m_actionSystem->GetAction(actionCommand) : nullptr;
  if (!target || !target->Owner || !action) return false;
  // Measured from the own centre to the edge of the target's capsule, with a fifth to spare: a
  // range of 2 reaches 2.4. Without a target or without that action the answer is no.
  return Distance(GetCenterPos(), GetTargetCapsuleEdgePos(target->Owner.get())) <=
         kRangeTolerance * action->GetAtkRange();
}

void Unit::SetEvadedTarget(Unit* target) {
  // A null leaves the last one in place; Reborn is where it is cleared.
  if (target) m_evadedTarget = target;
}
