#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Engine.h"

class ClipPlayer;
class StatePlayer;
struct ObjectMove;

// Moves all skeletons, clips and moves on by the frame's time, in the order in which they became live.
class AnimationPart : public EnginePart {
 public:
  AnimationPart();
  ~AnimationPart() override;
  static AnimationPart& Current();
  void Animate() override;

  std::vector<StatePlayer*> statePlayers;
  std::vector<ClipPlayer*> clipPlayers;
  std::vector<std::unique_ptr<ObjectMove>> moves;
};
