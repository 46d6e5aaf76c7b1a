#include "game/battle/player/DroneUnit.h"

#include "engine/base/Log.h"

REGISTER_CLASS(DroneUnit)

void DroneUnit::SetData(int tableId) {
  NOT_BUILT;
  Base::SetData(tableId);
}
void DroneUnit::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  NOT_BUILT;
  Base::Init(tableId, type, faceAniControllerPath);
}
void DroneUnit::Deactivate() {
  NOT_BUILT;
  Base::Deactivate();
}
UnitCollider* DroneUnit::GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget,
                                               bool onlyAir) {
  NOT_BUILT;
  return Base::GetMainTargetCollider(onlyEnemy, checkDist, skipHasShieldTarget, onlyAir);
}
void DroneUnit::SetDroneUnit(eDroneType, Unit*, int, float, float) {
  NOT_BUILT;
}
void DroneUnit::SetTweenToPos(Vec3) {
  NOT_BUILT;
}
void DroneUnit::UpdateMovement(Unit*) {
  NOT_BUILT;
}
void DroneUnit::SetInitialPosition(Vec3, Quat) {
  NOT_BUILT;
}
Routine DroneUnit::AppearForSupporter() {
  NOT_BUILT;
  co_return;
}
Routine DroneUnit::UpdateLife() {
  NOT_BUILT;
  co_return;
}
