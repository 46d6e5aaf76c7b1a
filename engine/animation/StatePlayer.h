#pragma once
#include <string_view>
#include <vector>

#include "engine/animation/StateSet.h"
#include "engine/scene/Component.h"

// Plays the states of one skeleton: the objects below it are its bones. It goes on while nothing of it is seen.
class StatePlayer : public Component {
  CLASS(StatePlayer, Component)
 public:
  Ref<StateSet> states;  // may be exchanged at any time; the first state then stands
  float speed = 1;       // 0 holds pose, time and blend
  bool moveByRootBone = false;

  struct Moment {
    std::string_view state;  // empty: none
    float time = 0;          // in lengths of the clip; grows past 1
    explicit operator bool() const { return !state.empty(); }
  };

  // Both act at once: Current and Next tell the new state before the next frame. An unknown name changes nothing.
  void Play(std::string_view state, int layer = 0, float from = 0);
  void BlendTo(std::string_view state, float share, int layer = 0, float from = 0);  // share of the left state's length

  Moment Current(int layer = 0) const;  // during a blend the state being left
  Moment Next(int layer = 0) const;     // where a blend leads
  float Weight(int layer) const;
  void SetWeight(int layer, float weight);

  void ShowPose();  // puts the bones where the states say, without waiting for the frame
  // Takes the bones a share of the way to where another state has them after so many seconds, until the next frame.
  bool ShowState(std::string_view state, float seconds, float share = 1);  // false for an unknown one

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationPart;
  using Pose = std::vector<Place>;  // one place for each bone
  struct Running {
    const StateSet::State* state = nullptr;
    const std::vector<int>* bones = nullptr;  // which bone each track of the clip moves; -1 for none
    float time = 0;
  };
  struct Layer {
    Running current, next;
    float blend = 0;      // how much of the way is done, 0 to 1
    float blendTime = 0;  // in seconds
    float weight = 1;
    Pose left;  // where a blend that was replaced had come to
  };
  struct Bone {
    Ref<SceneObject> object;
    Place rest;
  };

  bool Bind() const;  // false without states
  void BindAnew();
  int FindBone(const std::string& name);
  Running Start(const StateSet::State& state, float from) const;
  const Layer* Find(int layer) const;  // none for an unknown one
  void Advance(float seconds);
  void Rest(Pose& pose) const;
  void AddLayer(const Layer& layer, Pose& pose) const;
  void TakeRootMotion(const Layer& layer, float before);

  Ref<StateSet> bound_;
  std::vector<Layer> layers_;
  std::vector<Bone> bones_;
  std::vector<std::pair<const Clip*, std::vector<int>>> bindings_;
};
DESCRIBE(StatePlayer, states, speed, moveByRootBone)
