#pragma once
#include <initializer_list>

#include "game/ui/lobby/LobbyUIManager.h"

// The lobby's screens, for those who needn't know whether the lobby stands. Without it nothing opens, and none is
// found.

FComponent* OpenScreen(std::string_view name);                     // with its entrance; none for an unknown name
void OpenPanel(LobbyUIManager::ePANELTYPE panel);                  // in place of the present one
void RenewLobby(std::initializer_list<std::string_view> screens);  // those of them that are open
void RenewLobby();  // all that are open, with the next frame: a date has passed, or the server offers something else

// Facilities stand in the account's list at their table id - 1. The door closes before the way leads on.
LobbyUIManager::ePANELTYPE PanelOfFacility(int id);  // those with one place to work have a screen of their own
void OpenFacility(int place);                        // from wherever the player is
void EnterFacility();                                // behind the door: the one that FacilityID names, or the lobby

// None unless it is open.
template <class T = FComponent>
T* ShownScreen(std::string_view name) {
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->GetActiveUI<T>(name) : nullptr;
}
