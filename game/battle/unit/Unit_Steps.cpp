
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

bool Unit::OnStepForward(float, float, bool, float) {
  NOT_BUILT;
  return {};
}
bool Unit::OnStepForward(Unit*, float, float) {
  NOT_BUILT;
  return {};
}
bool Unit::StartStepForward(Unit*, float, float) {
  NOT_BUILT;
  return {};
}
bool Unit::StartStepForward(float, Vec3, Callback) {
  NOT_BUILT;
  return {};
}
bool Unit::StartStepForward(float, Vec3, float, Callback) {
  NOT_BUILT;
  return {};
}
Routine Unit::UpdateStepForward(Callback) {
  NOT_BUILT;
  co_return;
}
void Unit::UpdateStepForwardPosition(float) {
  NOT_BUILT;
}
void Unit::SetStepForwardRatio(float, float) {
  NOT_BUILT;
}
Vec3 Unit::GetTargetDirection(Unit*, int&) {
  NOT_BUILT;
  return {};
}
Vec3 Unit::GetTargetDirection(Unit*, int) {
  NOT_BUILT;
  return {};
}
void Unit::ReturnTargetDirection(Unit*, int) {
  NOT_BUILT;
}
void Unit::SetLockAxis(eAxisType) {
  NOT_BUILT;
}
void Unit::AddLockYAxis() {
  NOT_BUILT;
}
bool Unit::IsBeforeGround(float) {
  NOT_BUILT;
  return {};
}
bool Unit::CheckTargetDist(eActionCommand) {
  NOT_BUILT;
  return {};
}
