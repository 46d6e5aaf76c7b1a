#pragma once
#include <memory>

#include "engine/scene/Component.h"
#include "game/app/VoiceMgr.h"

class LobbyPlayer;
struct CharData;

// The place in a cut scene where a heroine who has joined the player, or has risen, steps out of the light, weapon in
// hand.
class NewHeroine : public Component {
  CLASS(NewHeroine, Component)
 public:
  float Appears = 1;  // seconds from the scene's beginning

  void Init(int tableid, const std::shared_ptr<CharData>& risen = {});
  void OnEnabled() override;

 private:
  Routine Appear();
  Ref<LobbyPlayer> _heroine;
  eVOICECHAR _voice = eVOICECHAR::FirstGreetings;
};
DESCRIBE(NewHeroine, Appears)
