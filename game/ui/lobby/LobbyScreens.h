#pragma once
#include <initializer_list>

#include "game/ui/lobby/LobbyUIManager.h"

// The lobby's screens, for those who needn't know whether the lobby stands. Without it nothing opens, and none is
// found.

FComponent* OpenScreen(std::string_view name);                     // with its entrance; none for an unknown name
void OpenPanel(LobbyUIManager::ePANELTYPE panel);                  // in place of the present one
void RenewLobby(std::initializer_list<std::string_view> screens);  // those of them that are open

// None unless it is open.
template <class T = FComponent>
T* ShownScreen(std::string_view name) {
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->GetActiveUI<T>(name) : nullptr;
}
