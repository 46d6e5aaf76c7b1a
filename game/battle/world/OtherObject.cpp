#include "game/battle/world/OtherObject.h"

#include "engine/base/Log.h"

REGISTER_CLASS(OtherObject)

void OtherObject::SetData(int) {
  NOT_BUILT;
}
void OtherObject::Init(int, eCharacterType, const std::string&) {
  NOT_BUILT;
}
void OtherObject::OnFixedStep() {
  NOT_BUILT;
}
bool OtherObject::OnHit(Unit&, eToExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) {
  NOT_BUILT;
  return {};
}
void OtherObject::OnHitEnd() {
  NOT_BUILT;
}
