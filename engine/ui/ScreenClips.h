#pragma once
#include "engine/base/Curve.h"
#include "engine/scene/Component.h"

// One value that a clip drives. Values: "position.x" (y, z), "rotation.x", "scale.x", "on", "alpha", "fill", or a field
// of a component: "UIExOpacityWidget.kOpacity".
struct ClipTrack {
  std::string path;  // the child, "Root/Title"; empty: the player's own object
  std::string value;
  Curve curve;  // by seconds
};
DESCRIBE(ClipTrack, path, value, curve)

// Calls an operation of a component on the player's own object.
struct ClipEvent {
  float time = 0;
  std::string operation;
  int whole = 0;
  float real = 0;
  std::string text;
};
DESCRIBE(ClipEvent, time, operation, whole, real, text)

struct ScreenClip {
  std::string name;
  float length = 0;
  bool loops = false;
  std::vector<ClipTrack> tracks;
  std::vector<ClipEvent> events;
};
DESCRIBE(ScreenClip, name, length, loops, tracks, events)

// Plays clips on its object and those below it, in game time. Their order has a meaning: 0 opens a screen, 1 closes it.
class ScreenClips : public Component {
  CLASS(ScreenClips, Component)
 public:
  std::vector<ScreenClip> clips;
  bool playWhenEnabled = false;  // clip 0

  std::vector<std::string> Names() const;
  int IndexOf(std::string_view name) const;  // -1 for none
  bool Has(int index) const { return index >= 0 && index < static_cast<int>(clips.size()); }
  bool Play(std::string_view name);  // stops another one; the running one just goes on
  bool Play(int index);
  void Stop();
  void Finish();                        // the running one ends now, and all its events come
  void ToStart(std::string_view name);  // shows its first moment
  void ToStart(int index);
  void ToEnd(int index);                          // shows its last moment, without its events
  bool Playing() const { return playing_ >= 0; }  // a looping one plays for ever
  bool Playing(std::string_view name) const { return Playing(IndexOf(name)); }
  bool Playing(int index) const { return index >= 0 && index == playing_; }
  float Length(std::string_view name) const { return Length(IndexOf(name)); }  // in seconds; 0 for an unknown one
  float Length(int index) const;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  void Show(const ScreenClip& clip, float time);
  void Call(const ScreenClip& clip, float after, float until, bool withFirst);
  int playing_ = -1;
  float time_ = 0;
  bool begun_ = false;  // had its first frame
};
DESCRIBE(ScreenClips, clips, playWhenEnabled)
