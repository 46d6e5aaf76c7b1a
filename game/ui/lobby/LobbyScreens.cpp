#include "game/ui/lobby/LobbyScreens.h"

FComponent* OpenScreen(std::string_view name) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->ShowUI(name, true) : nullptr;
}

void OpenPanel(LobbyUIManager::ePANELTYPE panel) {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->SetPanelType(panel);
}

void RenewLobby(std::initializer_list<std::string_view> screens) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  for (std::string_view screen : screens) lobby->Renewal(screen);
}
