#include "engine/ui/ScreenClips.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ImageWidget.h"
#include "engine/ui/Panel.h"

REGISTER_CLASS(ScreenClips)

std::vector<std::string> ScreenClips::Names() const {
  std::vector<std::string> names;
  for (const ScreenClip& clip : clips) names.push_back(clip.name);
  return names;
}

int ScreenClips::IndexOf(std::string_view name) const {
  auto found = std::find_if(clips.begin(), clips.end(), [&](const ScreenClip& clip) { return clip.name == name; });
  return found == clips.end() ? -1 : static_cast<int>(found - clips.begin());
}

bool ScreenClips::Play(std::string_view name) {
  return Play(IndexOf(name));
}

bool ScreenClips::Play(int index) {
  if (!Has(index) || !Live()) return false;
  if (index == playing_) return true;
  playing_ = index;
  time_ = 0;
  begun_ = false;
  Show(clips[index], 0);
  return true;
}

void ScreenClips::Stop() {
  playing_ = -1;
}

void ScreenClips::Finish() {
  if (!Has(playing_)) return;
  const ScreenClip clip = clips[playing_];
  Stop();
  Show(clip, clip.length);
  Call(clip, time_, clip.length, !begun_);
}

void ScreenClips::ToStart(std::string_view name) {
  ToStart(IndexOf(name));
}

void ScreenClips::ToStart(int index) {
  if (!Has(index)) return;
  if (index == playing_) {
    time_ = 0;
    begun_ = false;
  }
  Show(clips[index], 0);
}

void ScreenClips::ToEnd(int index) {
  if (Has(index)) Show(clips[index], Length(index));
}

float ScreenClips::Length(int index) const {
  return Has(index) ? clips[index].length : 0;
}

void ScreenClips::OnEnabled() {
  if (playWhenEnabled) Play(0);
}
void ScreenClips::OnDisabled() {
  playing_ = -1;
}

void ScreenClips::OnFrame() {
  if (!Has(playing_)) return Stop();
  const ScreenClip clip = clips[playing_];  // events may change the list
  const float before = time_, length = std::max(clip.length, 0.0f);
  const bool first = !std::exchange(begun_, true);
  time_ += Clock::FrameTime();
  const bool ends = time_ >= length;
  const float reached = std::min(time_, length);
  if (ends && !clip.loops)
    Stop();
  else if (ends)
    time_ = length > 0 ? std::fmod(time_, length) : 0;
  Show(clip, ends && clip.loops ? time_ : reached);
  Call(clip, before, reached, first);
  if (ends && clip.loops && time_ > 0) Call(clip, 0, time_, true);
}

void ScreenClips::Call(const ScreenClip& clip, float after, float until, bool withFirst) {
  for (const ClipEvent& event : clip.events) {
    if (event.time > until || event.time < after || (event.time == after && !withFirst)) continue;
    for (Component* component : std::vector(object().components())) {
      if (!component->CanCall(event.operation)) continue;
      component->Call(event.operation, {event.whole, event.real, event.text});
      break;
    }
  }
}

// Writes one value of an object; false for one that it doesn't have.
static bool WriteValue(SceneObject& object, std::string_view value, float to) {
  const std::size_t dot = value.find('.');
  const std::string_view subject = value.substr(0, dot), part = dot == value.npos ? "" : value.substr(dot + 1);
  auto changed = [&](Vec3 vector) {
    (part == "x" ? vector.x : part == "y" ? vector.y : vector.z) = to;
    return vector;
  };
  if (subject == "position") return object.SetLocalPosition(changed(object.local().position)), true;
  if (subject == "scale") return object.SetLocalScale(changed(object.local().scale)), true;
  if (subject == "rotation") return object.SetLocalRotation(Euler(changed(EulerAngles(object.local().rotation)))), true;
  if (subject == "on") return object.SwitchOn(to >= 0.5f), true;
  if (subject == "alpha") {
    Widget* widget = object.Own<Widget>();
    Panel* panel = widget ? nullptr : object.Own<Panel>();
    if (widget) widget->colour.a = to;
    if (panel) panel->alpha = to;
    return widget || panel;
  }
  if (subject == "fill") {
    ImageWidget* image = object.Own<ImageWidget>();
    if (image) image->fill = to;
    return image;
  }
  for (Component* component : object.components()) {
    const ClassInfo* info = FindClass(typeid(*component));
    const Field* field = info && info->name == subject ? info->FindField(part) : nullptr;
    if (!field) continue;
    void* at = field->In(component);
    if (field->type->kind == FieldType::Kind::Real) *static_cast<float*>(at) = to;
    if (field->type->kind == FieldType::Kind::Bool) *static_cast<bool*>(at) = to >= 0.5f;
    if (field->type->kind == FieldType::Kind::Whole) field->type->setWhole(at, std::lround(to));
    return true;
  }
  return false;
}

void ScreenClips::Show(const ScreenClip& clip, float time) {
  for (const ClipTrack& track : clip.tracks) {
    SceneObject* moved = track.path.empty() ? &object() : object().Child(track.path);
    if (!moved || !WriteValue(*moved, track.value, ValueAt(track.curve, time)))
      LogErrorOnce("clip " + clip.name + " of " + object().name + " finds no " + track.value + " of " + track.path);
  }
}
