/*
 * Moves a timeline's time on and shows its tracks at that time. Advance settles the time and
 * leaves it in shown_ for Show, which lets each track act by its kind; Film reads the same shown_
 * for the camera tracks. Stop makes the tracks let go of what they hold.
 */
#include "engine/animation/TimelinePlayer.h"

#include <cmath>

#include "engine/animation/AnimationPart.h"
#include "engine/animation/Clip.h"
#include "engine/animation/ShotCamera.h"
#include "engine/audio/SoundSource.h"

REGISTER_CLASS(TimelinePlayer)

void TimelinePlayer::OnEnabled() {
  AnimationPart::Current().timelines.push_back(this);
  playing_ = timeIsNew_ = true;
  over_ = false;
  time_ = 0;
  speed_ = 1;
}

void TimelinePlayer::OnDisabled() {
  std::erase(AnimationPart::Current().timelines, this);
  Stop();
}

void TimelinePlayer::SetTime(float time) {
  time_ = time;
  timeIsNew_ = true;
}

void TimelinePlayer::SetSpeed(float speed) {
  speed_ = speed;
  for (const TrackOutput& track : outputs) {
    auto* source = dynamic_cast<SoundSource*>(track.bound.get());
    // Sources that this timeline hasn't sounded through are left alone.
    if (!source || !track.holds_) continue;
    speed > 0 ? source->Resume() : source->Pause();
  }
}

void TimelinePlayer::Stop() {
  playing_ = over_ = false;
  time_ = 0;
  for (TrackOutput& track : outputs) track.Release();
}

void TimelinePlayer::Advance(float seconds) {
  if (!playing_) {
    if (over_) Show();
    return;
  }
  // A time that was just set is seen as it is: after SetTime(2) a frame of 0.1 seconds shows 2,
  // and the next one 2.1.
  if (!std::exchange(timeIsNew_, false)) time_ += seconds * speed_;
  if (time_ < duration || end == End::Loop) {
    // With a duration of 10, 10.5 becomes 0.5, so what went past the end isn't lost. fmod by a
    // duration of 0 would give no number.
    if (time_ >= duration) time_ = duration > 0 ? std::fmod(time_, duration) : 0;
    shown_ = time_;
    return Show();
  }
  time_ = shown_ = duration;
  Show();
  if (!playing_ || timeIsNew_ || end == End::Hold) return;  // a hook may have stopped it or sent it elsewhere
  Stop();
  // Set behind Stop, which clears it. shown_ still holds the duration, so Show goes on posing the
  // animation tracks there.
  over_ = true;
}

// Hooks of what is switched here may stop this timeline, or set its time for the next frame.
void TimelinePlayer::Show() {
  const float time = std::min(shown_, std::nextafter(duration, 0.0f));  // the last clips cover the end, too
  for (TrackOutput& track : outputs) {
    if (track.kind == TrackOutput::Kind::Animation) track.Animate(time);
    // Asked anew for each track: once a hook has stopped the timeline, the tracks are released and
    // mustn't switch or sound again.
    if (!playing_) continue;
    if (track.kind == TrackOutput::Kind::Activation) track.Activate(time);
    if (track.kind == TrackOutput::Kind::Sound) track.Sound(time);
  }
}

void TimelinePlayer::Film() const {
  if (!playing_ && !over_) return;
  for (const TrackOutput& track : outputs)
    if (track.kind == TrackOutput::Kind::Camera) track.Film(std::min(shown_, std::nextafter(duration, 0.0f)));
}
