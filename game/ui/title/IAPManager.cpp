#include "game/ui/title/IAPManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(IAPManager)

void IAPManager::Init() {
  NOT_BUILT;
}
