#include "engine/ui/WorldSprite.h"

#include "engine/base/Log.h"

REGISTER_CLASS(WorldSprite)

void WorldSprite::OnEnabled() {
  NOT_BUILT;
}
void WorldSprite::OnDisabled() {
  NOT_BUILT;
}
