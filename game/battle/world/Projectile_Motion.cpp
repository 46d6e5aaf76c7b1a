/*
 * Moves a projectile along the path of its kind. Each path is a routine that does one step,
 * yields, and hides the projectile once its loop is over. Owner time comes from StepTime, and most
 * paths move through MoveTo, which also looks for contacts. Where m_endUpdate is set inside a
 * step, that step still moves and yields before the loop ends. The paths that don't reset m_time
 * themselves need it to be 0 when they begin.
 */
#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/Projectile.h"

// How each kind flies: one routine, a step at a time. A flight that has ended is hidden at its next step.

bool Projectile::Flies() const {
  // An owner who is gone or has no health left ends the flight, just as m_endUpdate does.
  return !m_endUpdate && m_owner && m_owner->curHp() > 0;
}
// With its owner, who may stand still for a moment. Who leaves the battle in such a moment doesn't hold it any longer.
float Projectile::StepTime() const {
  return m_owner && m_owner->IsActivate() ? m_owner->fixedDeltaTime() : Clock::kStepTime;
}
// The previous position starts at the same point, so no way counts as covered before the first
// step.
void Projectile::StartAt(Vec3 position) {
  object().SetPosition(position);
  m_prevPos = position;
  m_endUpdate = m_stopped = false;
}
void Projectile::MoveTo(Vec3 position) {
  // The position is set before the check, so that contacts are looked for with the projectile
  // already at its new place.
  object().SetPosition(position);
  CheckRaycastCollision();
}

// Ahead along the axes, turned as the event that fired it says.
Vec3 Projectile::AimedDirection(const SceneObject& axes) const {
  // The bone, or else the owner, gives the direction, while axes only supplies the lines to turn
  // about. The turn about the up axis is applied first, then the one about the right axis, which
  // isn't itself turned.
  const SceneObject* bone = BoneOf(m_owner.get());
  const Vec3 ahead = (bone ? *bone : m_owner->object()).Forward();
  if (!m_info.useAddRotOnFire) return ahead;
  const Quat turn = axes.World().rotation;
  return AxisAngle(turn * Vec3::Right(), m_info.addedRotOnFire.x) *
         (AxisAngle(turn * Vec3::Up(), m_info.addedRotOnFire.y) * ahead);
}

// The part of a flight that one step covers: 0.02 of 0.5 seconds is 0.04, so 25 steps make it
// whole. Without a duration the answer is 1 and the flight finishes in its first step.
static float ShareOf(float time, float duration) {
  return duration > 0 ? time / duration : 1;
}

// Straight to a point ahead.
Routine Projectile::UpdateForward() {
  Vec3 way = AimedDirection(m_owner->object());
  // The direction isn't brought back to length 1, so a steep aim shortens the flight: at 60
  // degrees up and a value1 of 10, the projectile goes 5 units.
  if (m_info.ignoreYAxis) way.y = 0;
  const Vec3 destination = m_rootPos + way * value1;
  StartAt(m_rootPos);
  while (Flies()) {
    m_time += ShareOf(StepTime(), duration);
    m_t = SmoothStep(0, 1, m_time);
    if (m_t >= 1) m_endUpdate = true;
    MoveTo(m_rootPos + (destination - m_rootPos) * Eased(ease, m_t));
    co_yield NextStep();
  }
  Hide(false, false);
}

// In an arc to a point on the ground.
Routine Projectile::UpdateParabola() {
  const SceneObject* bone = BoneOf(m_owner.get());
  const Vec3 way = AimedDirection(bone ? *bone : m_owner->object()), ground = m_owner->posOnGround;
  // With a level aim and a value1 of 2 it lands 10 units ahead. With a value2 of 1 and the owner
  // above posOnGround, that takes 10 / (1 * 10) = 1 second.
  Vec3 destination = ground + way * (value1 * 5);
  destination.y = ground.y;
  // Zero would make the duration infinite, and m_time would never move.
  if (value2 == 0) value2 = 1;
  duration = Utility::GetDistanceWithoutY(m_owner->object().World().position, destination) / (value2 * 10);
  StartAt(m_rootPos);
  // The middle control point of the curve, which the flight bends towards without reaching it.
  const Vec3 top = (m_rootPos + destination) / 2 + Vec3::Up() * value1;
  while (Flies()) {
    m_time += ShareOf(StepTime(), duration);
    m_t = SmoothStep(0, 1, m_time);
    if (m_t >= 1) m_endUpdate = true;
    MoveTo(Utility::Bezier(m_rootPos, top, destination, m_t));
    co_yield NextStep();
  }
  Hide(false, false);
}

// Backwards and up at first, then onto the place where the target was.
Routine Projectile::UpdateZigzag() {
  constexpr float kLongest = 3;  // seconds
  const Quat facing = m_owner->object().World().rotation;
  const auto side = static_cast<float>(Random::Whole(-1, 2));
  const Vec3 launch = Normalised(facing * Vec3{side, 0, -1} + Vec3::Up()) * value2;
  // Taken once at the start, so a target that moves away later isn't followed.
  const Vec3 target =
      mTargetCollider ? mTargetCollider->GetCenterPos() : m_rootPos + m_owner->object().Forward() * value1;
  Vec3 aim;
  float speed = value1;
  StartAt(m_rootPos);
  for (float lived = 0; Flies();) {
    lived += StepTime();
    if (lived >= kLongest) m_endUpdate = true;
    m_time += ShareOf(StepTime(), duration);
    m_t = SmoothStep(1, 0, m_time);
    // While the launch still has a share, the aim is renewed at each step. After that it stays
    // fixed, so the projectile flies on through the point instead of turning round at it.
    if (m_t > 0)
      aim = Normalised(target - object().World().position);
    else
      object().SetRotation(LookRotation(aim));
    // At an m_t of 1 only the launch counts, at 0.5 both count half, at 0 only the aim.
    const Vec3 velocity = launch * (speed * m_t) + aim * (speed * (1 - m_t));
    // Goes from value1 to value1 * accel and takes effect in the next step. With a value1 of 10,
    // an accel of 2 and an eased share of 0.5 it is 15.
    speed = value1 + (value1 * accel - value1) * Eased(ease, 1 - m_t);
    MoveTo(object().World().position + velocity * Clock::kStepTime);
    co_yield NextStep();
  }
  Hide(false, false);
}

// Stays for a time where it began, or with its owner.
Routine Projectile::UpdateEffect() {
  // Set directly rather than through MoveTo, so an effect looks for no contacts here.
  object().SetPosition(m_rootPos);
  m_endUpdate = m_stopped = false;
  while (Flies()) {
    // An effect goes on ageing while its owner's time stands still.
    const float step = StepTime() > 0 ? StepTime() : Clock::kStepTime;
    m_time += ShareOf(step, duration);
    m_t = SmoothStep(0, 1, m_time);
    if (m_t >= 1) m_endUpdate = true;
    if (m_info.attach) {
      // Flies has just confirmed the owner. A bone replaces only the position; the rotation is the
      // owner's own in either case.
      const ::Place& place = m_owner->object().World();
      const SceneObject* bone = BoneOf(m_owner.get());
      m_bonePos = bone ? bone->World().position : Vec3();
      const bool turns = m_info.followParentRot;
      m_rootPos =
          (bone ? m_bonePos : place.position) + (turns ? place.rotation * m_info.addedPosition : m_info.addedPosition);
      m_parentRot = turns ? EulerAngles(place.rotation) : Vec3();
      object().SetPosition(m_rootPos);
      main->SetRotation(Euler(m_parentRot + m_info.addedRotation));
    }
    co_yield NextStep();
  }
  Hide(false, !m_owner || m_owner->curHp() <= 0);
}

// Plays where the target is, whatever happens.
Routine Projectile::UpdateAnimationOnTarget() {
  Vec3 position = mTargetCollider ? mTargetCollider->GetCenterPos() : m_rootPos;
  if (onGround) {
    // Looks straight down at the floor layer alone. Without a hit the target's height is kept.
    const RayHit floor = Physics::Ray(position, -Vec3::Up(), Physics::kUnlimited, 1u << +eLayer::Floor);
    if (floor) position.y = floor.point.y + 0.01f;
  }
  object().SetPosition(position);
  // Here m_time is in seconds and is compared with the duration itself, not with 1.
  while (m_time < duration && m_owner && m_owner->curHp() > 0 && !m_stopped) {
    m_time += StepTime();
    if (m_aniMain) m_aniMain->SetSpeed({}, m_owner->aniEvent()->aniSpeed());
    co_yield NextStep();
  }
  Hide(false, false);
}

static bool IsAlive(const Ref<UnitCollider>& target) {
  return target && target->Owner && target->Owner->IsActivate() && target->Owner->curHp() > 0;
}

// Leaves in a direction of its own and bends onto its target.
Routine Projectile::UpdateHoming() {
  StartAt(m_rootPos);
  // A random target also steps in when none was given. If there is still none, the projectile is
  // hidden before its first step.
  if (homingRandomTarget || !mTargetCollider) mTargetCollider = m_owner->GetRandomTargetCollider(false);
  if (!mTargetCollider) {
    Hide(false, false);
    co_return;
  }
  m_time = m_t = 0;
  Vec3 launch = m_owner->object().Forward();
  if (prepareHoming) {
    constexpr float kOffset = 0.7f;
    const float up = kOffset * static_cast<float>(Random::Whole(0, 3));
    // The last draw becomes a sign, -1 or 1, provided that Whole leaves out its upper bound; the
    // steps are then 0, 0.7 or 1.4 to either side.
    const float aside = kOffset * static_cast<float>(Random::Whole(0, 3) * (Random::Whole(0, 2) * 2 - 1));
    launch += Vec3::Up() * up + m_owner->object().World().rotation * Vec3::Right() * aside;
  }
  Vec3 aim = Normalised(mTargetCollider->GetCenterPos() - object().World().position);
  for (float lived = 0, aimed = 0; Flies();) {
    lived += StepTime();
    aimed += StepTime();
    if (duration > 0 && lived >= duration) m_endUpdate = true;
    // At double pace the bend is complete after half a second, whatever the duration. The duration
    // only limits the flight's life, and zero sets no limit.
    m_time += 2 * StepTime();
    m_t = SmoothStep(0, 1, m_time);
    Vec3 way = launch;
    if (IsAlive(mTargetCollider)) {
      const Vec3 toTarget = Normalised(mTargetCollider->GetCenterPos() - object().World().position);
      // The aim is renewed only every value2 seconds, so a large value makes the flight lag behind
      // a moving target. The model still faces the target at each step.
      if (aimed >= value2) {
        aim = toTarget;
        aimed = 0;
      }
      way = Normalised(launch * (1 - m_t) + aim * m_t);
      main->SetRotation(LookRotation(toTarget));
    } else if (m_t >= 1) {
      m_endUpdate = true;
    }
    MoveTo(object().World().position + way * (value1 * StepTime()));
    co_yield NextStep();
  }
  Hide(false, false);
}

// Visits one target after another. Contacts on its way don't end it.
Routine Projectile::UpdateTargetListHoming() {
  StartAt(m_rootPos);
  mListTargetCollider = m_owner->GetTargetColliderList(true);
  auto chooseNearest = [](Projectile& self) {
    if (self.mListTargetCollider.empty()) return;
    self.m_owner->SortTargetColliderListByNearDistance(self.mListTargetCollider);
    self.mTargetCollider = self.mListTargetCollider.front();
  };
  chooseNearest(*this);
  m_time = m_t = 0;
  // m_endUpdate is left out on purpose of this condition, unlike in Flies, so setting it doesn't
  // end the tour; m_stopped does.
  for (float lived = 0; !mListTargetCollider.empty() && !m_stopped && m_owner && m_owner->curHp() > 0;) {
    lived += StepTime();
    if (duration > 0 && lived >= duration) break;
    if (mTargetCollider) {
      const Vec3 way = mTargetCollider->GetCenterPos() - object().World().position;
      // Height is left out of the turn but not of the movement, so the projectile stays upright
      // while it climbs or sinks.
      object().SetRotation(LookRotation({way.x, 0, way.z}));
      MoveTo(object().World().position + Normalised(way) * (value1 * StepTime()));
    }
    // The next target is chosen only when the present one is no longer alive. The dead leave the
    // list first, so the nearest is picked among the living, and an empty list ends the loop.
    if (!IsAlive(mTargetCollider)) {
      std::erase_if(mListTargetCollider, [](const auto& target) { return !IsAlive(target); });
      chooseNearest(*this);
    }
    co_yield NextStep();
  }
  Hide(false, false);
}
