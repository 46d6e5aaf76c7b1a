#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Engine.h"

class ClipPlayer;
class StatePlayer;
class TimelinePlayer;
struct ObjectMove;

// Moves all skeletons, clips, timelines and moves on by the frame's time, in the order in which they became live.
class AnimationPart : public EnginePart {
 public:
  AnimationPart();
  ~AnimationPart() override;
  static AnimationPart& Current();
  void Animate() override;
  void Draw() override;  // has the cameras where the timelines want them, before anything is drawn

  std::vector<StatePlayer*> statePlayers;
  std::vector<ClipPlayer*> clipPlayers;
  std::vector<TimelinePlayer*> timelines;
  std::vector<std::unique_ptr<ObjectMove>> moves;
};
