#pragma once
#include "engine/scene/Component.h"

// Looks at the lobby.
class LobbyCamera : public Component {
  CLASS(LobbyCamera, Component)
 public:
  void EnablePostProcess(bool enable);
  void EnableCamera(bool enable);
};
