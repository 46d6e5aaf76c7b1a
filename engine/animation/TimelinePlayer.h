#pragma once
#include <vector>

#include "engine/animation/TrackOutput.h"
#include "engine/scene/Component.h"

// Plays the tracks of a cut scene, from the beginning whenever its object becomes live. Tracks are shown once a frame,
// behind all other animation: what was bound, or which time was set, before that counts already.
class TimelinePlayer : public Component {
  CLASS(TimelinePlayer, Component)
 public:
  NESTED_ENUM(End, std::uint8_t, Stop, Hold, Loop)

  float duration = 0;   // seconds
  End end = End::Stop;  // Hold: it stays at its duration, and plays on
  std::vector<TrackOutput> outputs;

  float time() const { return time_; }  // 0 once it has stopped
  void SetTime(float time);             // what lies between does nothing
  bool playing() const { return playing_; }
  void SetSpeed(float speed);  // 0 holds time and sounds
  void Stop();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationPart;
  void Advance(float seconds);
  void Show();
  void Film() const;

  float time_ = 0, speed_ = 1;
  float shown_ = 0;  // the time that is seen
  bool playing_ = false;
  bool timeIsNew_ = false;  // it was set, and is seen before it goes on
  bool over_ = false;       // stopped by itself: its last moment is seen until the object goes off
};
DESCRIBE(TimelinePlayer, duration, end, outputs)
