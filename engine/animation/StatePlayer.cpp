/*
 * Plays the layers of a StateSet on the bones below its object. Binding matches the clips' tracks
 * with bones and starts the first state of each layer; the calls that need states bind first, so
 * new states take effect at the next one. Advance moves times and blends on, and ShowPose then
 * builds the pose from rest, layer upon layer, and writes it to the bones. Times inside a state
 * count in lengths of its clip, not in seconds.
 */
#include "engine/animation/StatePlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationPart.h"

REGISTER_CLASS(StatePlayer)

void StatePlayer::OnEnabled() {
  AnimationPart::Current().statePlayers.push_back(this);
}

void StatePlayer::OnDisabled() {
  std::erase(AnimationPart::Current().statePlayers, this);
}

// States and bones.

// Looks first whether the states are still those that were bound. What a look-up keeps of them isn't part of its
// answer.
bool StatePlayer::Bind() const {
  if (bound_ != states || !bound_) const_cast<StatePlayer*>(this)->BindAnew();
  return !layers_.empty();
}

void StatePlayer::BindAnew() {
  bound_ = states;
  // Layers point into the bindings and the states, so they are dropped together. The bones stay:
  // their rest was taken when they were first found, and by now they may stand in some pose.
  layers_.clear();
  bindings_.clear();
  if (!bound_) return;
  for (const Ref<Clip>& clip : bound_->clips) {
    if (!clip) continue;
    std::vector<int> bones;
    for (const Clip::Track& track : clip->tracks) bones.push_back(FindBone(track.target));
    bindings_.emplace_back(clip.get(), std::move(bones));
  }
  for (const auto& states : bound_->layers) {
    Layer& layer = layers_.emplace_back();
    if (!states.empty()) layer.current = Start(states[0], 0);
  }
}

// Gives a bone one index for all clips, so that their poses can be blended. A track without a bone
// gets -1, which keeps the list in step with the clip's tracks.
int StatePlayer::FindBone(const std::string& name) {
  SceneObject* bone = object().FindBelow(name);
  if (!bone) return -1;
  for (std::size_t i = 0; i < bones_.size(); ++i)
    if (bones_[i].object == bone) return static_cast<int>(i);
  bones_.push_back({bone, bone->local()});
  return static_cast<int>(bones_.size() - 1);
}

// A state whose clip has no binding keeps null bones, and ReadClip then leaves the pose as it is.
StatePlayer::Running StatePlayer::Start(const StateSet::State& state, float from) const {
  Running running{&state, nullptr, from};
  for (auto& [clip, bones] : bindings_)
    if (state.clip == clip) running.bones = &bones;
  return running;
}

// What is asked of it.

void StatePlayer::Play(std::string_view state, int layer, float from) {
  const StateSet::State* found = Bind() ? bound_->Find(state, layer) : nullptr;
  if (!found) return;
  Layer& at = layers_[layer];
  at.current = Start(*found, from);
  // A hard cut: a blend under way and the pose it left from are dropped, or they would still show.
  at.next = {};
  at.left.clear();
}

static float LengthOf(const StateSet::State* state) {
  // Callers divide by this, so it is never 0; a state without a clip counts as one second long.
  return state && state->clip ? std::max(state->clip->length(), 1e-3f) : 1;
}

void StatePlayer::BlendTo(std::string_view state, float share, int layer, float from) {
  const StateSet::State* found = Bind() ? bound_->Find(state, layer) : nullptr;
  if (!found) return;
  Layer& at = layers_[layer];
  // The share is of the current clip's length: 0.25 of a clip of 2 seconds blends for 0.5 seconds.
  float seconds = share * LengthOf(at.current.state);
  if (seconds <= 0 || !at.current.state) return Play(state, layer, from);
  if (at.next.state) {
    // The new blend leaves from where the old one had come to, so that the body doesn't jump.
    Pose pose;
    Rest(pose);
    // This reads the old next state and its blend, so it has to come before both are overwritten
    // below.
    AddLayer(at, pose);
    at.left = std::move(pose);
  }
  at.next = Start(*found, from);
  at.blend = 0;
  at.blendTime = seconds;
}

const StatePlayer::Layer* StatePlayer::Find(int layer) const {
  bool known = Bind() && layer >= 0 && static_cast<std::size_t>(layer) < layers_.size();
  return known ? &layers_[layer] : nullptr;
}

// The time keeps counting through the loops: 2.25 is a quarter into the third run. Without such a
// layer or state the answer is an empty Moment.
StatePlayer::Moment StatePlayer::Current(int layer) const {
  const Layer* at = Find(layer);
  return at && at->current.state ? Moment{at->current.state->name, at->current.time} : Moment();
}

StatePlayer::Moment StatePlayer::Next(int layer) const {
  const Layer* at = Find(layer);
  return at && at->next.state ? Moment{at->next.state->name, at->next.time} : Moment();
}

float StatePlayer::Weight(int layer) const {
  const Layer* at = Find(layer);
  return at ? at->weight : 0;
}

void StatePlayer::SetWeight(int layer, float weight) {
  if (Find(layer)) layers_[layer].weight = Clamp01(weight);
}

// Frame by frame.

void StatePlayer::Advance(float seconds) {
  if (!Bind()) return;
  seconds *= speed;
  // Kept for the root motion, which needs the time from before this step.
  float before = layers_[0].current.time;
  for (Layer& layer : layers_) {
    layer.current.time += seconds / LengthOf(layer.current.state);
    if (!layer.next.state) continue;
    layer.next.time += seconds / LengthOf(layer.next.state);
    // blendTime is above 0 here, since BlendTo turns a blend without duration into a plain Play.
    layer.blend += seconds / layer.blendTime;
    if (layer.blend < 1) continue;
    // The next state takes its time along, so the movement goes on without a jump. The pose in
    // left must go, because AddLayer prefers it to the current state.
    layer.current = layer.next;
    layer.next = {};
    layer.left.clear();
  }
  ShowPose();
  // Comes after ShowPose, which has just put the clip's movement on the root bone; the other way
  // round it would be put back there.
  if (moveByRootBone) TakeRootMotion(layers_[0], before);
}

void StatePlayer::Rest(Pose& pose) const {
  // Each frame begins at rest, so a bone that the present clips leave alone returns there instead
  // of keeping an old pose.
  pose.resize(bones_.size());
  for (std::size_t i = 0; i < bones_.size(); ++i) pose[i] = bones_[i].rest;
}

// A looping clip starts anew at each whole time, another one stays at its end.
static float TimeInClip(const Clip& clip, float time) {
  // 2.25 becomes 0.25 in a looping clip. In another one it stays 2.25, and FrameAt limits it to
  // the end.
  return clip.loops ? time - std::floor(time) : time;
}

static void ReadClip(const StateSet::State* state, const std::vector<int>* bones, float time,
                     std::vector<Place>& pose) {
  if (!state || !state->clip || !bones) return;
  const Clip& clip = *state->clip;
  ClipFrame frame = clip.FrameAt(TimeInClip(clip, time));
  for (std::size_t i = 0; i < bones->size(); ++i) {
    int bone = (*bones)[i];
    if (bone >= 0) clip.tracks[i].Read(frame, pose[bone]);
  }
}

static void BlendPose(std::vector<Place>& pose, const std::vector<Place>& other, float share) {
  for (std::size_t i = 0; i < pose.size() && i < other.size(); ++i) {
    pose[i].position = Lerp(pose[i].position, other[i].position, share);
    pose[i].rotation = Lerp(pose[i].rotation, other[i].rotation, share);
    pose[i].scale = Lerp(pose[i].scale, other[i].scale, share);
  }
}

void StatePlayer::AddLayer(const Layer& layer, Pose& pose) const {
  if (layer.weight <= 0) return;
  // At full weight and without a blend the clip can write straight into the pose, which saves the
  // copies below.
  if (!layer.next.state && layer.weight >= 1)
    return ReadClip(layer.current.state, layer.current.bones, layer.current.time, pose);
  // The layer starts from what the layers below it made, so bones that its clip doesn't move keep
  // their places.
  Pose own = pose;
  if (layer.left.empty())
    ReadClip(layer.current.state, layer.current.bones, layer.current.time, own);
  else
    own = layer.left;
  if (layer.next.state) {
    Pose next = pose;
    ReadClip(layer.next.state, layer.next.bones, layer.next.time, next);
    BlendPose(own, next, layer.blend);
  }
  // At weight 0.5 each bone ends halfway between the layers below and this one.
  BlendPose(pose, own, layer.weight);
}

void StatePlayer::ShowPose() {
  if (!Bind()) return;
  // All players share this one buffer, so two of them can't show their poses at the same time.
  static Pose pose;  // kept for its memory
  Rest(pose);
  for (const Layer& layer : layers_) AddLayer(layer, pose);
  for (std::size_t i = 0; i < bones_.size(); ++i)
    if (SceneObject* bone = bones_[i].object.get()) bone->SetLocal(pose[i]);
}

// Shows a moment of a state from the first layer without touching the layers' own times. It blends
// from what the bones show now, so repeated calls with a share below 1 come closer each time.
bool StatePlayer::ShowState(std::string_view state, float seconds, float share) {
  const StateSet::State* found = Bind() ? bound_->Find(state, 0) : nullptr;
  if (!found) return false;
  const Running running = Start(*found, seconds / LengthOf(found));
  Pose now, there;
  Rest(there);
  ReadClip(running.state, running.bones, running.time, there);
  // A bone that is gone gives its rest place, so that the indices still match.
  for (const Bone& bone : bones_) now.push_back(bone.object ? bone.object->local() : bone.rest);
  BlendPose(now, there, share);
  for (std::size_t i = 0; i < bones_.size(); ++i)
    if (SceneObject* bone = bones_[i].object.get()) bone->SetLocal(now[i]);
  return true;
}

// What the clip moves the root bone by since the last frame moves the object instead.
void StatePlayer::TakeRootMotion(const Layer& layer, float before) {
  SceneObject* root = object().Child("root");
  if (!root) root = object().Child("Bip001");
  const Running& running = layer.current;
  if (!root || !running.state || !running.state->clip || !running.bones) return;
  const Clip& clip = *running.state->clip;
  for (std::size_t i = 0; i < running.bones->size(); ++i) {
    int bone = (*running.bones)[i];
    if (bone < 0 || bones_[bone].object != root || clip.tracks[i].positions.empty()) continue;
    auto at = [&](float time) {
      Place place;
      clip.tracks[i].Read(clip.FrameAt(time), place);
      return place.position;
    };
    // After a change of state, before belongs to the old clip. From 0.9 to a new time of 0.3 this
    // gives 0.3, so no step backward comes out.
    float from = std::min(before, running.time);
    Vec3 way = at(TimeInClip(clip, running.time)) - at(TimeInClip(clip, from));
    // Adds one clip's whole way for each loop passed. If a loop covers 2 units evenly, going from
    // 0.9 to 1.1 gives 0.2 - 1.8 + 2 = 0.4.
    if (clip.loops) way += (at(1) - at(0)) * (std::floor(running.time) - std::floor(from));
    SceneObject& moved = object();
    // The way is in the object's own space, so it is scaled and turned before it is added to the
    // world position.
    moved.SetPosition(moved.World().position + moved.World().rotation * Scaled(moved.World().scale, way));
    // The object has taken over the movement; left on the bone as well, it would count twice.
    root->SetLocalPosition({});
  }
}
