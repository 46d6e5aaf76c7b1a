#include "game/ui/lobby/Lobby.h"

#include "engine/base/Log.h"
#include "game/ui/lobby/LobbyCamera.h"

REGISTER_CLASS(Lobby)
REGISTER_CLASS(LobbyCamera)

void LobbyCamera::EnablePostProcess(bool) {
  NOT_BUILT;
}
void LobbyCamera::EnableCamera(bool) {
  NOT_BUILT;
}

void Lobby::InitLobby() {
  NOT_BUILT;
}
void Lobby::SetShowLobbyPlayer() {
  NOT_BUILT;
}
bool Lobby::FacilityUpgreadFlag() const {
  NOT_BUILT;
  return true;
}
void Lobby::MoveToLobby() {
  NOT_BUILT;
}
void Lobby::MoveToFacility(int) {
  NOT_BUILT;
}
