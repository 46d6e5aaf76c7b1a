#include "game/room/figure/RotateAxis.h"

#include "engine/base/Log.h"

REGISTER_CLASS(RotateAxis)

void RotateAxis::Init() {
  NOT_BUILT;
}
void RotateAxis::Show(bool) {
  NOT_BUILT;
}
void RotateAxis::SelectAxis(SceneObject*) {
  NOT_BUILT;
}
Vec3 RotateAxis::AxisOf(eType) {
  NOT_BUILT;
  return {};
}
