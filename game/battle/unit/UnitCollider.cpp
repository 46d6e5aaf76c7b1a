/*
 * Wraps a unit's capsule shape and physics body. Init looks both up and the other methods work on
 * what it found; without a capsule the setters do nothing and the getters return fallback values.
 */
#include "game/battle/unit/UnitCollider.h"

#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "game/app/Utility.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(UnitCollider)

void UnitCollider::OnCreated() {
  // Skips the lookup if Init has already found the capsule, so HitCount isn't reset a second time.
  if (!HitCollider) Init();
}
void UnitCollider::Init() {
  HitCollider = Own<CapsuleShape>();
  // The owner is looked up through the capsule, so without one Init stops before touching the
  // remaining fields.
  if (!HitCollider) return;
  Owner = Utility::GetUnitByCollider(HitCollider.get());
  HitCount = 0;
  mRigidBody = Own<Body>();
}

void UnitCollider::Enable(bool enable) {
  if (HitCollider) HitCollider->SwitchOn(enable);
}
bool UnitCollider::IsEnable() const {
  return HitCollider && HitCollider->switchedOn();
}
void UnitCollider::SetRadius(float radius) {
  if (!HitCollider) return;
  HitCollider->radius = radius;
  // Resized follows the write to the field, so the shape is told only once the new size is in
  // place.
  HitCollider->Resized();
}
void UnitCollider::SetHeight(float height) {
  if (!HitCollider) return;
  HitCollider->height = height;
  HitCollider->Resized();
}
void UnitCollider::SetTrigger(bool isTrigger) {
  if (HitCollider) HitCollider->trigger = isTrigger;
}
float UnitCollider::radius() const {
  return HitCollider ? HitCollider->radius : 0;
}
float UnitCollider::height() const {
  return HitCollider ? HitCollider->height : 0;
}
int UnitCollider::direction() const {
  return HitCollider ? HitCollider->axis : 1;
}
Bounds UnitCollider::bounds() const {
  return HitCollider ? HitCollider->bounds() : Bounds();
}
Vec3 UnitCollider::GetCenterPos() const {
  return HitCollider ? HitCollider->WorldCentre() : Vec3();
}

void UnitCollider::SetZeroVelocity(const Touch& col, bool) {
  // Without a body of its own this returns at once, and the other unit keeps its velocity too.
  if (!mRigidBody) return;
  mRigidBody->velocity = {};
  const Unit* other = col.otherObject.Own<Unit>();
  if (other && other->rigidBody()) other->rigidBody()->velocity = {};
}
