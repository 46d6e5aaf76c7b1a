#pragma once
#include "engine/scene/Component.h"

class LobbyPlayer;

// The place in a cut scene where a heroine who has joined the player steps out of the light, weapon in hand.
class NewHeroine : public Component {
  CLASS(NewHeroine, Component)
 public:
  float Appears = 1;  // seconds from the scene's beginning

  void Init(int tableid);
  void OnEnabled() override;

 private:
  Routine Appear();
  Ref<LobbyPlayer> _heroine;
};
DESCRIBE(NewHeroine, Appears)
