#include "game/battle/world/EffectManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(EffectManager)

void EffectManager::Release() {
  NOT_BUILT;
}
