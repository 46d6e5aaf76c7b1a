/*
 * Plays one clip at a time on the objects that its tracks name. Play only notes the clip and sets
 * its time to zero; Advance then moves the time on, lets Show place the objects and lets Tell call
 * the notices that came due. Notices run after the objects are placed and may themselves start or
 * stop a clip, so Advance looks at playing_ again between them.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationPart.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

REGISTER_CLASS(ClipPlayer)

void ClipPlayer::OnEnabled() {
  AnimationPart::Current().clipPlayers.push_back(this);
  if (playOnLive) Play();
}

void ClipPlayer::OnDisabled() {
  std::erase(AnimationPart::Current().clipPlayers, this);
  Stop();
}

// An entry of the same name is replaced, and its speed goes back to 1.
void ClipPlayer::Add(Clip* added, std::string_view name) {
  Remove(name);
  entries.push_back({std::string(name), added, 1});
}

void ClipPlayer::Remove(std::string_view name) {
  std::erase_if(entries, [&](const Entry& entry) { return entry.name == name; });
}

// An empty name looks for an entry that holds the default clip, which may be missing although
// ClipNamed still returns that clip. Play then uses speed 1.
const ClipPlayer::Entry* ClipPlayer::Find(std::string_view name) const {
  for (const Entry& entry : entries)
    if (name.empty() ? entry.clip == clip : entry.name == name) return &entry;
  return nullptr;
}

Clip* ClipPlayer::ClipNamed(std::string_view name) const {
  if (name.empty()) return clip.get();
  const Entry* entry = Find(name);
  return entry ? entry->clip.get() : nullptr;
}

bool ClipPlayer::Play(std::string_view name) {
  const Entry* entry = Find(name);
  Clip* next = ClipNamed(name);
  if (!next) return false;
  playing_ = next;
  speed_ = entry ? entry->speed : 1;
  time_ = 0;
  // Without targets the next Show looks the objects up again and takes their positions of that
  // moment as rest.
  targets_.clear();
  return true;
}

void ClipPlayer::Stop() {
  playing_ = nullptr;
}

float ClipPlayer::Length(std::string_view name) const {
  const Clip* known = ClipNamed(name);
  return known ? known->length() : 0;
}

void ClipPlayer::SetSpeed(std::string_view name, float speed) {
  for (Entry& entry : entries) {
    if (name.empty() ? entry.clip != clip : entry.name != name) continue;
    entry.speed = speed;
    // A clip that is running changes its pace at once, without starting over.
    if (playing_ == entry.clip) speed_ = speed;
  }
}

void ClipPlayer::Show(Clip& shown, float time) {
  if (shown_ != &shown || targets_.size() != shown.tracks.size()) {
    shown_ = &shown;
    targets_.clear();
    for (const Clip::Track& track : shown.tracks) {
      SceneObject* target = track.target.empty() ? &object() : object().Child(track.target);
      // A target that isn't found still gets its place in the list, since targets_ and the tracks
      // share one index.
      if (!target) target = object().FindBelow(track.target);
      targets_.push_back({target, target ? target->local().position : Vec3()});
    }
  }
  ClipFrame frame = shown.FrameAt(time / std::max(shown.length(), 1e-3f));
  for (std::size_t i = 0; i < targets_.size(); ++i) {
    SceneObject* target = targets_[i].object.get();
    if (!target) continue;
    Place place = target->local();
    // Read adds to the position it is given. Without going back to rest, an offset of 0.1 would
    // grow by another 0.1 each frame.
    if (shown.tracks[i].fromRest) place.position = targets_[i].rest;
    shown.tracks[i].Read(frame, place);
    target->SetLocal(place);
  }
}

void ClipPlayer::Advance(float seconds) {
  if (!playing_) return;
  Clip& running = *playing_;
  float length = std::max(running.length(), 1e-3f);
  float before = time_;
  time_ += seconds * speed_;
  if (running.loops && time_ >= length) {
    // What runs past the end carries over: in a clip of 2 seconds, 1.9 + 0.3 gives 0.2, and the
    // notices are told from 1.9 to 2, then from 0 to 0.2.
    time_ = std::fmod(time_, length);
    Show(running, time_);
    Tell(running, before, length);
    // A notice of the first part may have stopped the clip or started another; the rest is then
    // left out.
    if (playing_ == &running) Tell(running, 0, time_);
    return;
  }
  Show(running, std::min(time_, length));
  if (time_ < length) return Tell(running, before, time_);
  // Stopping comes before the last notices, so that a clip started by one of them keeps playing.
  Stop();
  // Tell leaves out its upper bound, so going past the length takes in a notice at the very end.
  Tell(running, before, length + 1);
}

// From the first moment on, up to the second.
void ClipPlayer::Tell(const Clip& clip, float from, float to) {
  Ref<Component> self = this;
  // The due notices are copied, since a call may change the clip they come from.
  std::vector<Clip::Notice> due;
  for (const Clip::Notice& notice : clip.notices)
    if (notice.time >= from && notice.time < to) due.push_back(notice);
  for (const Clip::Notice& notice : due) {
    Argument argument{0, 0, notice.argument};
    ToNumber(notice.argument, argument.real);
    // A text that is no whole number but reads as a fraction is cut: 2.7 gives 2. The bound keeps
    // the cast within the range of int.
    if (!ToNumber(notice.argument, argument.whole) && std::abs(argument.real) < 1e9f)
      argument.whole = static_cast<int>(argument.real);
    bool heard = false;
    std::vector<Ref<Component>> components(object().components().begin(), object().components().end());
    for (Ref<Component>& component : components) {
      if (!component || !component->CanCall(notice.operation)) continue;
      component->Call(notice.operation, argument);
      heard = true;
    }
    if (!heard) LogErrorOnce("no component of " + object().name + " has the operation " + notice.operation);
    // A call may have destroyed this player; nothing of it may be touched after that.
    if (!self) return;
  }
}
