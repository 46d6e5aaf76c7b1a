#include "game/ui/lobby/LobbyUIManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(LobbyUIManager)

LobbyUIManager* LobbyUIManager::Instance() {
  return nullptr;
}
