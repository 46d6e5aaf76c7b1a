/*
 * Answers who can be fought, who is near and who should be aimed at. FindEnemies filters the list
 * of enemies, GetAllActiveUnit adds the things of the area, the sort gives every target a score,
 * and the forms of GetNearestTarget take the first in that order that meets their conditions.
 * Results are references to lists of the manager and the score is written into the target itself,
 * so a query or sort started while another result is in use can change it.
 */
#include <algorithm>

#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"

namespace {
// Degrees to the side that count as one metre, and the metres that being out of sight or a mere thing adds.
constexpr float kDegreesPerMetre = 45;
constexpr float kOutOfSight = 10, kThing = 10;

bool CanFight(const Ref<Unit>& unit) {
  return unit && unit->IsActivate() && unit->curHp() > 0;
}

// From the air only what is in the air is reached, or what never leaves its place.
bool Reaches(const Unit& by, const Unit& target) {
  return target.alwaysKinematic || by.isGrounded || !target.isGrounded;
}

Vec3 FacingOf(const Unit& unit) {
  // The direction the AI gives goes first; a zero one has no angle to anything, so the way the
  // body faces stands in for it.
  const Vec3 facing = unit.AI() ? unit.AI()->GetDirection() : Vec3{};
  return facing == Vec3{} ? unit.object().Forward() : facing;
}

float AngleTo(Vec3 facing, const Unit& by, const Unit& target) {
  // The difference in height stays in, so a target straight above is about 90 degrees away from a
  // level facing.
  const Vec3 way = target.object().World().position - by.object().World().position;
  return Angle(facing, way);
}

// The lower, the rather it is chosen.
float Score(const Unit& by, Vec3 facing, const Unit& target) {
  // A target 3 m away at 90 degrees scores 3 + 2 = 5, so one 4 m straight ahead, with 4, is
  // preferred to it.
  float score = by.GetDistance(&target) + AngleTo(facing, by, target) / kDegreesPerMetre;
  if (!target.isVisible) score += kOutOfSight;
  if (target.object().layer == +eLayer::EnvObject) score += kThing;
  return score;
}
}  // namespace

bool BaseEnemyMgr::IsEmptyEnemy(Unit* mine) {
  return GetActiveEnemies(mine).empty();
}

BaseEnemyMgr::UnitList& BaseEnemyMgr::FindEnemies(Unit* mine, float maxDist, Vec3 from) {
  // A negative maxDist skips the distance test, and then the point passed as from doesn't matter.
  listFind.clear();
  for (const Ref<Unit>& unit : m_listEnemy)
    if (unit != mine && CanFight(unit) && !unit->ignoreHit &&
        (maxDist < 0 || Distance(from, unit->object().World().position) <= maxDist))
      listFind.push_back(unit);
  // A clone must not turn on the one it was copied from, so its owner is taken out in a second
  // pass. The result is then the other list, which is why callers use the returned reference and
  // not a list by name.
  if (!mine || !mine->isClone()) return listFind;
  listFind2.clear();
  for (const Ref<Unit>& unit : listFind)
    if (unit != mine->cloneOwner()) listFind2.push_back(unit);
  return listFind2;
}

BaseEnemyMgr::UnitList& BaseEnemyMgr::GetActiveEnemies(Unit* mine) {
  return FindEnemies(mine, -1, {});
}

BaseEnemyMgr::UnitList& BaseEnemyMgr::GetNearActiveEnemies(Unit* mine, float minDist, Vec3 playerPos) {
  // Despite its name minDist is the largest distance allowed. It is raised to 0 because
  // FindEnemies would take a negative one for no limit at all.
  return FindEnemies(mine, std::max(0.0f, minDist), playerPos);
}

BaseEnemyMgr::UnitList& BaseEnemyMgr::GetAllActiveUnit(Unit* mine) {
  // Copied, so that adding the things leaves the list of enemies as it is.
  m_listAllUnit = GetActiveEnemies(mine);
  const UnitList& things = GetActiveEnvObjects();
  m_listAllUnit.insert(m_listAllUnit.end(), things.begin(), things.end());
  return m_listAllUnit;
}

BaseEnemyMgr::UnitList& BaseEnemyMgr::GetAllUnit(Unit* mine) {
  // Neither life nor activity is asked for here, so the dead and the sleeping are included. The
  // list is shared with GetAllActiveUnit: a call of one ends the result of the other.
  m_listAllUnit.clear();
  for (const Ref<Unit>& unit : m_listEnemy)
    if (unit && unit != mine) m_listAllUnit.push_back(unit);
  const UnitList& things = GetActiveEnvObjects();
  m_listAllUnit.insert(m_listAllUnit.end(), things.begin(), things.end());
  return m_listAllUnit;
}

void BaseEnemyMgr::SortListTargetByNearDistance(Unit* unit, UnitList& listTarget) {
  // Empty references leave the caller's list for good; scoring and sorting would follow them
  // otherwise.
  std::erase_if(listTarget, [](const Ref<Unit>& target) { return !target; });
  const Vec3 facing = FacingOf(*unit);
  // Scored once before sorting, so the order rests on fixed numbers and the angles aren't worked
  // out again for each comparison.
  for (const Ref<Unit>& target : listTarget) target->compareScore = Score(*unit, facing, *target);
  std::ranges::sort(listTarget, {}, [](const Ref<Unit>& target) { return target->compareScore; });
}

void BaseEnemyMgr::SortListTargetByNearDistance(Unit* unit, std::vector<Ref<UnitCollider>>& listTarget) {
  std::erase_if(listTarget, [](const Ref<UnitCollider>& target) { return !target || !target->Owner; });
  const Vec3 facing = FacingOf(*unit);
  // Measured to the owner, not to the collider: several colliders of one owner score the same, and
  // their order among themselves is left open.
  for (const Ref<UnitCollider>& target : listTarget) target->Owner->compareScore = Score(*unit, facing, *target->Owner);
  std::ranges::sort(listTarget, {}, [](const Ref<UnitCollider>& target) { return target->Owner->compareScore; });
}

Unit* BaseEnemyMgr::GetNearestTarget(Unit* mine, bool onlyEnemy, bool skipHasShieldTarget, bool onlyAir, float vision) {
  UnitList& targets = onlyEnemy ? GetActiveEnemies(mine) : GetAllActiveUnit(mine);
  // The asker is needed from here on: unlike the plain queries, the sort can't do without a unit.
  SortListTargetByNearDistance(mine, targets);
  for (const Ref<Unit>& target : targets) {
    // The enemies have passed this already, but the things added by GetAllActiveUnit haven't.
    if (!CanFight(target) || target->ignoreHit) continue;
    if (skipHasShieldTarget && (target->curShield() > 0 || target->CurrentSuperArmor != eSuperArmor::None)) continue;
    if (onlyAir && target->isGrounded) continue;
    // A vision of 0 or less means no limit of sight.
    if (vision > 0 && !mine->IsTargetInAttackRange(target->MainCollider.get(), eAttackDirection::Front, 0, vision))
      continue;
    return target.get();
  }
  return nullptr;
}

Unit* BaseEnemyMgr::GetNearestTarget(Unit* unit, UnitList& listTarget) {
  SortListTargetByNearDistance(unit, listTarget);
  for (const Ref<Unit>& target : listTarget)
    if (CanFight(target) && Reaches(*unit, *target)) return target.get();
  return nullptr;
}

Unit* BaseEnemyMgr::GetNearestTarget(Unit* mine, float dist, float angle) {
  UnitList& targets = GetActiveEnemies(mine);
  // Sorted by the direction of the AI, but the angle below is limited from where the body faces.
  // The first that fits is the one with the lowest score, which needn't be the fewest metres away.
  SortListTargetByNearDistance(mine, targets);
  for (const Ref<Unit>& target : targets)
    if (CanFight(target) && Reaches(*mine, *target) && mine->GetDistance(target.get()) <= dist &&
        AngleTo(mine->object().Forward(), *mine, *target) <= angle)
      return target.get();
  return nullptr;
}

Unit* BaseEnemyMgr::GetEvadedTarget(Unit* mine) {
  Unit* best = nullptr;
  float bestDistance = 9999;
  for (const Ref<Unit>& unit : GetActiveEnemies(mine)) {
    if (!unit->aniEvent()) continue;
    const auto attack = unit->aniEvent()->IsPossibleToEvade(unit->aniEvent()->curAniType());
    if (!attack) continue;
    // A blow with a box is taken to reach as far as the box's diagonal: {3, 0, 4} gives 5 m.
    // Without a box its range counts.
    const float reach = attack->hitBoxSize == Vec3{} ? attack->atkRange : Length(attack->hitBoxSize);
    // Asked from the attacker's side: what matters is whether the blow can get at the asker, not
    // whether the asker can strike back.
    if (!unit->IsTargetInAttackRange(mine->MainCollider.get(), eAttackDirection::Front, 0, reach)) continue;
    const float distance = mine->GetDistance(unit.get());
    if (distance >= bestDistance) continue;
    best = unit.get();
    bestDistance = distance;
  }
  return best;
}

bool BaseEnemyMgr::HasFloatingEnemy() const {
  // Outside the arena the answer is yes without a look at anyone.
  if (!BattleAround::InArena()) return true;
  return std::ranges::any_of(m_listEnemy, [](const Ref<Unit>& unit) {
    if (!CanFight(unit) || !unit->actionSystem()) return false;
    auto* hit = unit->actionSystem()->GetCurrentAction<ActionHit>();
    return hit && hit->State == ActionHit::eState::Float;
  });
}

// Without an enemy: where the asker stands.
Vec3 BaseEnemyMgr::GetCenterPosOfEnemies(Unit* mine) {
  // The asker isn't part of the average: enemies at x 2 and x 6 give 4, wherever it stands.
  const UnitList& enemies = GetActiveEnemies(mine);
  if (enemies.empty()) return mine ? mine->object().World().position : Vec3{};
  Vec3 sum;
  for (const Ref<Unit>& unit : enemies) sum += unit->object().World().position;
  return sum / static_cast<float>(enemies.size());
}
