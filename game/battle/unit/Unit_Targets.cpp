/*
 * Ranks candidate targets, turns a unit toward a target and tests whether a collider can be hit.
 * Distances start at the unit's own position and end at whichever of the target's colliders
 * GetNearestColliderFromPos picks, which is the common ground of GetDistance and
 * GetTargetCapsuleEdgePos. Both sort methods go through Rank, which writes the score and angle
 * into the candidates themselves. The lookups at the end find nothing here and leave the search to
 * derived classes.
 */
#include <algorithm>

#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

namespace {
constexpr float kScoreOfPlace = 0.3f, kScoreOfFacing = 0.7f;

Vec3 Flat(Vec3 way) {
  return {way.x, 0, way.z};
}

// Best first: 0.3 for each candidate that is farther away, and up to 0.7 for being looked at.
template <class T, class PlaceOf>
void Rank(std::vector<Ref<T>>& list, const SceneObject& from, PlaceOf placeOf, float T::*score, float T::*angle) {
  // Empty entries leave the caller's list for good, because the steps below dereference each
  // candidate.
  std::erase_if(list, [](const Ref<T>& candidate) { return !candidate; });
  const Vec3 eye = from.World().position;
  const auto distance = [&](const Ref<T>& candidate) { return Distance(eye, placeOf(*candidate)); };
  std::ranges::stable_sort(list, {}, distance);
  // The nearest takes the highest place. Of two candidates, the nearer one straight behind (180)
  // scores 0.6 + 0.35 = 0.95 and the farther one straight ahead (0) scores 0.3 + 0.7 = 1.0, so the
  // farther wins. At 90 the nearer would have 0.6 + 0.525 and win.
  float place = static_cast<float>(list.size());
  for (const Ref<T>& candidate : list) {
    candidate.get()->*angle = Angle(from.Forward(), Normalised(placeOf(*candidate) - eye));
    candidate.get()->*score = place-- * kScoreOfPlace + (360 - candidate.get()->*angle) / 360 * kScoreOfFacing;
  }
  std::ranges::stable_sort(list, std::greater(), [&](const Ref<T>& candidate) { return candidate.get()->*score; });
}
}  // namespace

void Unit::SetMainTarget(Unit* target) {
  // Clearing the target twice in a row keeps m_lastMainTarget, since a null is not remembered.
  if (m_mainTarget) m_lastMainTarget = m_mainTarget;
  m_mainTarget = target;
}

// Where it looks for that target: at its own height, and only forward or back where the side view locks an axis.
Vec3 Unit::Faced(Vec3 targetPos) const {
  const Vec3 position = object().World().position;
  targetPos.y = position.y;
  const World* world = World::Current();
  const InGameCamera* camera = world ? world->InGameCamera.get() : nullptr;
  if (!camera || camera->Mode != InGameCamera::EMode::SIDE || camera->SideSetting.LockAxis == eAxisType::None)
    return targetPos;
  const Vec3 forward = object().Forward();
  // The result is one step along Forward() or against it, not the target's place; a target at a
  // right angle counts as behind.
  return Dot(targetPos - position, forward) > 0 ? position + forward : position - forward;
}
void Unit::LookAtTarget(Vec3 targetPos) {
  if (m_aniEvent && m_aniEvent->aniSpeed() <= 0) return;  // frozen
  const Vec3 position = object().World().position;
  // A target straight above or below gives no direction once height is dropped.
  if (Flat(targetPos) == Flat(position)) return;
  object().SetRotation(LookRotation(Faced(targetPos) - position));
}
void Unit::LookAtTargetByCmptRotate(Vec3 targetPos, float lerpSpeed) {
  if (m_cmptRotate) m_cmptRotate->LookAtTarget(Faced(targetPos), lerpSpeed);
}

UnitCollider* Unit::GetNearestColliderFromPos(Vec3 comparePos) const {
  // The main collider is both the starting value and the fallback: it is taken without asking
  // IsEnable, and without it the others are not searched. On a tie the one found first stays.
  UnitCollider* nearest = MainCollider.get();
  if (!nearest) return nullptr;
  float least = Distance(nearest->GetCenterPos(), comparePos);
  for (const Ref<UnitCollider>& collider : ListCollider) {
    if (!collider || !collider->IsEnable()) continue;
    const float distance = Distance(collider->GetCenterPos(), comparePos);
    if (distance >= least) continue;
    least = distance;
    nearest = collider.get();
  }
  return nearest;
}

Vec3 Unit::GetTargetCapsuleEdgePos(const Unit* target) const {
  const Vec3 position = object().World().position;
  const UnitCollider* collider = target ? target->GetNearestColliderFromPos(position) : nullptr;
  if (!collider) return {};
  Vec3 centre = collider->GetCenterPos();
  // Levelled to this unit's height, so the edge point lies on the side facing it. With the centre
  // 5 away and a radius of 1, the point is 4 away.
  centre.y = position.y;
  return centre + Normalised(position - centre) * collider->radius();
}
float Unit::GetDistance(const Unit* target) const {
  const Vec3 position = object().World().position;
  const UnitCollider* collider = target ? target->GetNearestColliderFromPos(position) : nullptr;
  // Measured to the centre, height included, with no radius taken off. 0 also stands for having no
  // target or collider.
  return collider ? Distance(position, collider->GetCenterPos()) : 0;
}

void Unit::SortTargetColliderListByNearDistance(ColliderList& listCollider) {
  Rank(
      listCollider, object(), [](const UnitCollider& collider) { return collider.GetCenterPos(); },
      &UnitCollider::CompareDistScore, &UnitCollider::CompareDistAngle);
}
void Unit::SortTargetListByNearDistance(UnitList& listTarget) {
  Rank(
      listTarget, object(), [](const Unit& unit) { return unit.object().World().position; }, &Unit::compareScore,
      &Unit::compareAngle);
}

bool Unit::IsTargetInAttackRange(const UnitCollider* hitCollider, eAttackDirection atkDir, float angle,
                                 float atkRange) const {
  if (!hitCollider) return false;
  const Vec3 position = object().World().position;
  const Vec3 origin{position.x, GetCenterPos().y, position.z};
  const Vec3 way = hitCollider->GetCenterPos() - origin;
  const SceneObject& owner = hitCollider->Owner ? hitCollider->Owner->object() : hitCollider->object();
  // The mask has a single bit, the owner's layer, so the queries below ignore shapes on other
  // layers.
  const std::uint32_t layer = 1u << owner.layer;
  const auto isAround = [&] {
    // Compared by object, so another shape on the collider's object counts as well.
    return std::ranges::any_of(Physics::InSphere(position, atkRange, layer),
                               [&](const Shape* shape) { return &shape->object() == &hitCollider->object(); });
  };
  switch (atkDir) {
    case eAttackDirection::Front:
      // A hit on anything in that layer within range is enough; it need not be hitCollider.
      return static_cast<bool>(Physics::Ray(origin, Normalised(way), atkRange, layer));
    case eAttackDirection::Back:
      // Only the side matters here: a right angle counts as behind, and atkRange plays no part.
      return Dot(Flat(way), object().Forward()) <= 0;
    case eAttackDirection::Around:
      return isAround();
    case eAttackDirection::Angle:
      // The angle is the full width of the sector, so 90 allows 45 to either side.
      return isAround() && Angle(object().Forward(), Flat(way)) <= angle * 0.5f;
    default:
      return true;
  }
}

// Players and enemies override these: each finds the other side.
Unit::ColliderList Unit::GetTargetColliderList(bool) {
  return {};
}
Unit::ColliderList Unit::GetTargetColliderListByAround(Vec3, float, bool) {
  return {};
}
UnitCollider* Unit::GetMainTargetCollider(bool, float, bool, bool) {
  return nullptr;
}
UnitCollider* Unit::GetRandomTargetCollider(bool) {
  return nullptr;
}
UnitCollider* Unit::GetRandomTargetColliderByAround(float) {
  return nullptr;
}
Unit::UnitList Unit::GetEnemyList(bool) {
  return {};
}
Unit::ColliderList Unit::GetEnemyColliderList() {
  return {};
}
