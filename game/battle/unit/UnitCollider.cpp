#include "game/battle/unit/UnitCollider.h"

#include "engine/physics/Shape.h"
#include "game/app/Utility.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(UnitCollider)

void UnitCollider::OnCreated() {
  if (!HitCollider) Init();
}
void UnitCollider::Init() {
  HitCollider = Own<CapsuleShape>();
  if (!HitCollider) return;
  Owner = Utility::GetUnitByCollider(HitCollider.get());
  HitCount = 0;
}
void UnitCollider::Enable(bool enable) {
  if (HitCollider) HitCollider->SwitchOn(enable);
}
float UnitCollider::radius() const {
  return HitCollider ? HitCollider->radius : 0;
}
float UnitCollider::height() const {
  return HitCollider ? HitCollider->height : 0;
}
Vec3 UnitCollider::GetCenterPos() const {
  return HitCollider ? HitCollider->WorldCentre() : Vec3();
}
