#include "game/ui/battle/GameUIManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(GameUIManager)

GameUIManager* GameUIManager::Instance() {
  return nullptr;
}
