#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/scene/Component.h"

// Plays single clips on an object and what lies below it: cameras in their rigs, effects, projectiles, decoration.
class ClipPlayer : public Component {
  CLASS(ClipPlayer, Component)
 public:
  struct Entry {
    std::string name;
    Ref<Clip> clip;
    float speed = 1;
  };

  Ref<Clip> clip;  // what Play() plays
  std::vector<Entry> entries;
  bool playOnLive = true;  // starts by itself whenever the object becomes live

  void Add(Clip* added, std::string_view name);
  void Remove(std::string_view name);
  bool Play(std::string_view name = {});  // from its start; false without such a clip
  void Stop();
  bool Playing() const { return playing_.get(); }
  float Length(std::string_view name = {}) const;  // 0 without such a clip
  void SetSpeed(std::string_view name, float speed);
  void Show(Clip& shown, float time);  // puts the objects where the clip has them at that second

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationPart;
  void Advance(float seconds);
  void Tell(const Clip& clip, float from, float to);
  const Entry* Find(std::string_view name) const;
  Clip* ClipNamed(std::string_view name) const;

  Ref<Clip> playing_, shown_;
  struct Target {
    Ref<SceneObject> object;
    Vec3 rest;
  };
  std::vector<Target> targets_;  // one for each track of the clip shown last
  float speed_ = 1, time_ = 0;
};
DESCRIBE(ClipPlayer::Entry, name, clip, speed)
DESCRIBE(ClipPlayer, clip, entries, playOnLive)
