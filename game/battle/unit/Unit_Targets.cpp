
#include "engine/base/Log.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"

void Unit::SetMainTarget(Unit*) {
  NOT_BUILT;
}
void Unit::LookAtTarget(Vec3 position) {
  Vec3 way = position - object().World().position;
  way.y = 0;
  if (m_cmptRotate)
    m_cmptRotate->UpdateRotation(way, true, 1);
  else
    object().SetRotation(LookRotation(way));
}

void Unit::LookAtTargetByCmptRotate(Vec3, float) {
  NOT_BUILT;
}
UnitCollider* Unit::GetNearestColliderFromPos(Vec3) const {
  NOT_BUILT;
  return {};
}
Vec3 Unit::GetTargetCapsuleEdgePos(const Unit*) const {
  NOT_BUILT;
  return {};
}
float Unit::GetDistance(const Unit*) const {
  NOT_BUILT;
  return {};
}
void Unit::SortTargetColliderListByNearDistance(ColliderList&) {
  NOT_BUILT;
}
void Unit::SortTargetListByNearDistance(UnitList&) {
  NOT_BUILT;
}
bool Unit::IsTargetInAttackRange(const UnitCollider*, eAttackDirection, float, float) const {
  NOT_BUILT;
  return {};
}
Unit::ColliderList Unit::GetTargetColliderList(bool) {
  NOT_BUILT;
  return {};
}
Unit::ColliderList Unit::GetTargetColliderListByAround(Vec3, float, bool) {
  NOT_BUILT;
  return {};
}
UnitCollider* Unit::GetMainTargetCollider(bool, float, bool, bool) {
  NOT_BUILT;
  return {};
}
UnitCollider* Unit::GetRandomTargetCollider(bool) {
  NOT_BUILT;
  return {};
}
UnitCollider* Unit::GetRandomTargetColliderByAround(float) {
  NOT_BUILT;
  return {};
}
Unit::UnitList Unit::GetEnemyList(bool) {
  NOT_BUILT;
  return {};
}
Unit::ColliderList Unit::GetEnemyColliderList() {
  NOT_BUILT;
  return {};
}
