#pragma once
#include "game/app/Singletons.h"

class LobbyCamera;

// The lobby's 3D scene.
class Lobby : public FMonoSingleton<Lobby> {
  CLASS(Lobby, FMonoSingleton<Lobby>)
 public:
  Ref<LobbyCamera> lobbyCamera;

  void InitLobby();                  // at each entry: the room and the heroine in it
  void SetShowLobbyPlayer();         // shows her or not, as the open screens want
  bool FacilityUpgreadFlag() const;  // no facility shows that it was opened or improved
  void MoveToLobby();                // back to the main view
  void MoveToFacility(int tableid);  // into its room
};
