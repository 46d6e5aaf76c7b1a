#include "engine/animation/AnimationPart.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ObjectMove.h"
#include "engine/animation/StatePlayer.h"
#include "engine/scene/Clock.h"

REGISTER_ENGINE_PART(AnimationPart)

static AnimationPart* current = nullptr;

AnimationPart::AnimationPart() {
  current = this;
}

AnimationPart::~AnimationPart() {
  current = nullptr;
}

AnimationPart& AnimationPart::Current() {
  return *current;
}

void AnimationPart::Animate() {
  float seconds = Clock::FrameTime();
  for (StatePlayer* player : statePlayers) player->Advance(seconds);
  // Clips call operations that may switch others on or off.
  std::vector<Ref<ClipPlayer>> players(clipPlayers.begin(), clipPlayers.end());
  for (Ref<ClipPlayer>& player : players)
    if (player && player->Live()) player->Advance(seconds);
  AdvanceMoves(moves, seconds);
}
