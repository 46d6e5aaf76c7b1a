/*
 * Applies one track to its bound object at a given time. At picks the clips that cover the time
 * and how far the first has blended into the second; Animate, Activate and Film go by that, while
 * Sound watches each clip for its beginning. holds_ remembers that Activate or Sound has acted, so
 * that Release knows there is something to end.
 */
#include "engine/animation/TrackOutput.h"

#include <algorithm>

#include "engine/animation/CameraDriver.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ShotCamera.h"
#include "engine/animation/StatePlayer.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Log.h"

void TrackOutput::Bind(Object* object) {
  if (bound == object) return;
  // Release works on bound, so it must come before the new object is stored.
  Release();
  bound = object;
}

TrackOutput::Moment TrackOutput::At(float time) const {
  Moment moment;
  for (const TrackClip& clip : clips) {
    if (!clip.Covers(time)) continue;
    // Each clip found pushes the one before it into first, so of three that overlap the last two
    // remain. A single clip ends up in second, and is handed out as the first below.
    moment.first = std::exchange(moment.second, &clip);
  }
  if (!moment.first) return {moment.second, nullptr, 0};
  const float overlap = moment.first->end - moment.second->start;
  // For clips from 0 to 4 and from 3 to 8 the overlap is 1 second, so at 3.25 the share is 0.25.
  moment.share = overlap > 0 ? Clamp01((time - moment.second->start) / overlap) : 1;
  return moment;
}

static void Pose(SceneObject& object, const TrackClip& shown, float time, float share) {
  if (auto* states = object.Below<StatePlayer>(true); states && !shown.state.empty()) {
    if (!states->ShowState(shown.state, time - shown.start, share))
      LogErrorOnce("a cut scene wants " + object.name + " to play " + shown.state + ", which it doesn't know");
  } else if (auto* clips = object.Own<ClipPlayer>(); clips && shown.clip) {
    clips->Show(*shown.clip, time - shown.start);
  }
}

void TrackOutput::Animate(float time) const {
  auto* object = dynamic_cast<SceneObject*>(bound.get());
  const Moment moment = At(time);
  if (!object || !moment.first) return;
  Pose(*object, *moment.first, time, 1);
  // A StatePlayer takes the bones on from the pose that the first clip has just given them, so the
  // order counts.
  if (moment.second) Pose(*object, *moment.second, time, moment.share);
}

void TrackOutput::Activate(float time) {
  auto* object = dynamic_cast<SceneObject*>(bound.get());
  if (!object) return;
  // Noted at the first call alone; later ones would find what this track itself has switched.
  if (!std::exchange(holds_, true)) wasOn_ = object->ownSwitch();
  const bool on = At(time).first;
  if (object->ownSwitch() != on) object->SwitchOn(on);
}

void TrackOutput::Sound(float time) {
  auto* source = dynamic_cast<SoundSource*>(bound.get());
  sounding_.resize(clips.size());
  for (std::size_t i = 0; i < clips.size(); ++i) {
    // True in the one frame in which the time enters the clip. Release clears sounding_, so a
    // newly bound source also begins a clip that is already under way.
    const bool begins = clips[i].Covers(time) && !sounding_[i];
    sounding_[i] = clips[i].Covers(time);
    if (!begins || !source || !clips[i].sound) continue;
    source->Layer(clips[i].sound.get());
    holds_ = true;
  }
}

void TrackOutput::Film(float time) const {
  auto* driver = dynamic_cast<CameraDriver*>(bound.get());
  const Moment moment = At(time);
  if (!driver || !moment.first || !moment.first->shot) return;
  driver->Show(*moment.first->shot);
  if (moment.second && moment.second->shot) driver->Show(*moment.second->shot, moment.share);
}

void TrackOutput::Release() {
  sounding_.clear();
  // holds_ falls before anything is switched, so a hook that leads back here finds nothing left to
  // do.
  if (!std::exchange(holds_, false)) return;
  if (auto* source = dynamic_cast<SoundSource*>(bound.get())) source->Stop();
  auto* object = dynamic_cast<SceneObject*>(bound.get());
  if (object && after != After::AsItIs) object->SwitchOn(after == After::AsBefore ? wasOn_ : after == After::On);
}
