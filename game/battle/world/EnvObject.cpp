#include "game/battle/world/EnvObject.h"

#include "engine/base/Log.h"

REGISTER_CLASS(EnvObject)

void EnvObject::Init(int, eCharacterType, const std::string&) {
  NOT_BUILT;
}
void EnvObject::Activate() {
  NOT_BUILT;
}
void EnvObject::Deactivate() {
  NOT_BUILT;
}
bool EnvObject::OnHit(Unit&, eToExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) {
  NOT_BUILT;
  return {};
}
