#pragma once
#include "game/battle/player/Player.h"

class Shader;

// The conjurer of shadow spears.
class Ferrow : public Player {
  CLASS(Ferrow, Player)
 public:
  Ref<Shader> CloneShader;  // of the clones that her skills make; none if it is missing

  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
};
