#pragma once
#include "game/app/Singletons.h"

class LobbyCamera;

// The lobby's 3D scene.
class Lobby : public FMonoSingleton<Lobby> {
  CLASS(Lobby, FMonoSingleton<Lobby>)
 public:
  Ref<LobbyCamera> lobbyCamera;

  void MoveToLobby();                // back to the main view
  void MoveToFacility(int tableid);  // into its room
};
