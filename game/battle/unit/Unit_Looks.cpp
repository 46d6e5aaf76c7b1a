
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

void Unit::StartDissolve(float, bool, Colour) {
  NOT_BUILT;
}
void Unit::InitIK() {
  NOT_BUILT;
}
void Unit::EnableIK(bool) {
  NOT_BUILT;
}
sIKObject* Unit::GetIKObject(eBipedIK) const {
  NOT_BUILT;
  return {};
}
void Unit::SetShadowPosByLight() {
  NOT_BUILT;
}
void Unit::SetShadowPosByLightInPrivateRoom() {
  NOT_BUILT;
}
void Unit::SetShadowCommandBufferDirty() {
  NOT_BUILT;
}
