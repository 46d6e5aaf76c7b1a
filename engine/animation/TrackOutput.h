#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

class Clip;
class ShotCamera;
class SoundClip;

// What a track does for a while: a state of the bound object's skeleton or a clip of its ClipPlayer, a sound, a shot.
// Clips stand in the order of their starts; where two overlap, the first blends into the second.
struct TrackClip {
  float start = 0, end = 0;  // seconds
  std::string state;
  Ref<Clip> clip;
  Ref<SoundClip> sound;
  Ref<ShotCamera> shot;

  bool Covers(float time) const { return time >= start && time < end; }
};
DESCRIBE(TrackClip, start, end, state, clip, sound, shot)

// One track of a timeline: it moves, switches on, sounds through or films with the object that is bound to it.
class TrackOutput {
 public:
  NESTED_ENUM(Kind, std::uint8_t, Animation, Activation, Sound, Camera)
  NESTED_ENUM(After, std::uint8_t, AsItIs, AsBefore, On, Off)

  static constexpr std::string_view kCameraName = "Cameras";

  std::string name;  // names may repeat
  Kind kind = Kind::Animation;
  Ref<Object> bound;            // a scene object; for sounds a SoundSource, for shots a CameraDriver
  After after = After::AsItIs;  // how a track that switches leaves its object
  std::vector<TrackClip> clips;

  void Bind(Object* object);  // at once; lets go of the one before

 private:
  friend class TimelinePlayer;
  struct Moment {  // up to two clips that cover it
    const TrackClip *first = nullptr, *second = nullptr;
    float share = 0;  // of the way to the second
  };
  Moment At(float time) const;
  void Animate(float time) const;
  void Activate(float time);
  void Sound(float time);
  void Film(float time) const;
  void Release();

  bool holds_ = false;          // has switched or sounded since the timeline began
  bool wasOn_ = false;          // the object, before
  std::vector<bool> sounding_;  // of each clip: whether it has begun
};
DESCRIBE(TrackOutput, name, kind, bound, after, clips)
