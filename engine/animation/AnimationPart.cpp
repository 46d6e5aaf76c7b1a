/*
 * Moves everything animated on by the same frame time: state players first, then clips, timelines
 * and moves. Later, when drawing, the timelines film.
 */
#include "engine/animation/AnimationPart.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ObjectMove.h"
#include "engine/animation/StatePlayer.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/scene/Clock.h"

REGISTER_ENGINE_PART(AnimationPart, Animation)

static AnimationPart* current = nullptr;

AnimationPart::AnimationPart() {
  current = this;
}

AnimationPart::~AnimationPart() {
  current = nullptr;
}

// Valid only while an AnimationPart exists, as the pointer is null before and after.
AnimationPart& AnimationPart::Current() {
  return *current;
}

// Clips and timelines call operations that may switch others on or off.
template <class T>
static std::vector<Ref<T>> Copied(const std::vector<T*>& players) {
  return {players.begin(), players.end()};
}

void AnimationPart::Animate() {
  float seconds = Clock::FrameTime();
  // This list is walked without a copy, so Advance must not add or remove state players.
  for (StatePlayer* player : statePlayers) player->Advance(seconds);
  for (const Ref<ClipPlayer>& player : Copied(clipPlayers))
    if (player && player->Live()) player->Advance(seconds);
  for (const Ref<TimelinePlayer>& player : Copied(timelines))
    if (player && player->Live()) player->Advance(seconds);
  AdvanceMoves(moves, seconds);
}

void AnimationPart::Draw() {
  for (const TimelinePlayer* player : timelines) player->Film();
}
