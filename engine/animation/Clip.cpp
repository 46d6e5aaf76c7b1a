/*
 * Turns a time into a pair of neighbouring frames, from which a track then reads its values. A
 * track changes just those parts of a place that it has values for.
 */
#include "engine/animation/Clip.h"

#include <algorithm>

ClipFrame Clip::FrameAt(float time) const {
  float at = std::clamp(time, 0.0f, 1.0f) * static_cast<float>(frames - 1);
  // Stopping one short of the last frame keeps first + 1 in range: with 31 frames, time 1 becomes
  // frame 29 with share 1.
  int frame = std::min(static_cast<int>(at), std::max(frames - 2, 0));
  return {static_cast<std::size_t>(frame), at - static_cast<float>(frame)};
}

template <class T, class F>
static T Between(const std::vector<T>& values, ClipFrame frame, F blend) {
  return values.size() == 1 ? values[0] : blend(values[frame.first], values[frame.first + 1], frame.share);
}

// Neighbouring frames lie close together: one step of an approximation gives the length.
static Quat BetweenFrames(Quat a, Quat b, float share) {
  // A quaternion and its negative are the same turn, so a negative product flips one to take the
  // shorter way.
  float other = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -share : share, own = 1 - share;
  Quat q{a.x * own + b.x * other, a.y * own + b.y * other, a.z * own + b.z * other, a.w * own + b.w * other};
  float squared = q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w;
  if (squared < 0.9f) return Normalised(q);
  float length = (3 - squared) / 2;
  return {q.x * length, q.y * length, q.z * length, q.w * length};
}

void Clip::Track::Read(ClipFrame frame, Place& place) const {
  auto blend = [](Vec3 a, Vec3 b, float share) { return a + (b - a) * share; };
  // With fromRest the caller must pass the rest position in place, as the track's value is added
  // to it.
  if (!positions.empty()) place.position = Between(positions, frame, blend) + (fromRest ? place.position : Vec3());
  if (!rotations.empty()) place.rotation = Between(rotations, frame, BetweenFrames);
  if (!scales.empty()) place.scale = Between(scales, frame, blend);
}
