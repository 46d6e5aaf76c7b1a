/*
 * Writes clips and state sets as bytes and reads them back as assets. Writing and reading go
 * through the fields in the same order, so a change on one side needs its twin on the other. Both
 * kinds of file begin with a mark of their own, and a load succeeds only if the mark fits, the
 * content holds together and no bytes are left over. A state set reads its own clips, adds those
 * of the sets it uses, and only then ties its states to clips by name.
 */
#include "engine/animation/ClipFile.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/animation/StateSet.h"
#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/base/Bytes.h"

static constexpr std::uint32_t kClipMark = 0x31504C43;   // "CLP1"
static constexpr std::uint32_t kStateMark = 0x31535453;  // "STS1"

// Serves both kinds of file, so a change of this layout changes clip files and state files alike,
// and TakeClip with them.
static void PutClip(ByteWriter& writer, const Clip& clip) {
  writer.PutText(clip.name);
  writer.Put<std::int32_t>(clip.frames);
  writer.Put(clip.frameRate);
  writer.Put<std::uint8_t>(clip.loops);
  writer.Put(static_cast<std::int32_t>(clip.tracks.size()));
  for (const Clip::Track& track : clip.tracks) {
    writer.PutText(track.target);
    writer.Put<std::uint8_t>(track.fromRest);
    writer.PutList(track.positions);
    writer.PutList(track.rotations);
    writer.PutList(track.scales);
  }
  writer.Put(static_cast<std::int32_t>(clip.notices.size()));
  for (const Clip::Notice& notice : clip.notices) {
    writer.Put(notice.time);
    writer.PutText(notice.operation);
    writer.PutText(notice.argument);
  }
}

// One broken number would spread from its bone to all that hangs on it.
static bool AllFinite(const Clip::Track& track) {
  // Takes the members to look at as pointers, so one check serves vectors and quaternions. An
  // empty list passes.
  auto known = [](const auto& list, auto... parts) {
    return std::all_of(list.begin(), list.end(), [&](const auto& one) { return (std::isfinite(one.*parts) && ...); });
  };
  return known(track.positions, &Vec3::x, &Vec3::y, &Vec3::z) && known(track.scales, &Vec3::x, &Vec3::y, &Vec3::z) &&
         known(track.rotations, &Quat::x, &Quat::y, &Quat::z, &Quat::w);
}

static bool TakeClip(ByteReader& reader, Clip& clip) {
  clip.name = reader.TakeText();
  clip.frames = reader.Take<std::int32_t>();
  clip.frameRate = reader.Take<float>();
  clip.loops = reader.Take<std::uint8_t>();
  clip.tracks.resize(reader.TakeCount(17));
  for (Clip::Track& track : clip.tracks) {
    track.target = reader.TakeText();
    track.fromRest = reader.Take<std::uint8_t>();
    track.positions = reader.TakeList<Vec3>();
    track.rotations = reader.TakeList<Quat>();
    track.scales = reader.TakeList<Vec3>();
    // Track::Read indexes lists by the clip's frames, so another length would be read past its
    // end: with 31 frames, lists of 0, 1 or 31 entries pass and one of 30 doesn't.
    auto fits = [&](std::size_t size) { return size <= 1 || size == static_cast<std::size_t>(clip.frames); };
    // A failure is noted in the reader and the loop goes on; the return at the end turns it into
    // false.
    if (!fits(track.positions.size()) || !fits(track.rotations.size()) || !fits(track.scales.size())) reader.Fail();
    if (!AllFinite(track)) reader.Fail();
  }
  clip.notices.resize(reader.TakeCount(12));
  for (Clip::Notice& notice : clip.notices) {
    notice.time = reader.Take<float>();
    notice.operation = reader.TakeText();
    notice.argument = reader.TakeText();
  }
  // The length of a clip is (frames - 1) / frameRate: one frame would make it 0, and a rate of 0
  // would divide by zero.
  return reader.fine() && clip.frames >= 2 && clip.frameRate > 0 && std::isfinite(clip.frameRate);
}

std::string ToClipFile(const Clip& clip) {
  ByteWriter writer;
  writer.Put(kClipMark);
  PutClip(writer, clip);
  return writer.bytes;
}

static bool LoadClip(Clip& clip, AssetFile& file, std::string& error) {
  ByteReader reader(file.content);
  if (reader.Take<std::uint32_t>() == kClipMark && TakeClip(reader, clip) && reader.atEnd()) return true;
  error = "the clip is damaged";
  return false;
}
REGISTER_ASSET_KIND(Clip, LoadClip, ".anim")

std::string ToStateFile(const StateSource& source) {
  ByteWriter writer;
  writer.Put(kStateMark);
  writer.Put(static_cast<std::int32_t>(source.uses.size()));
  for (const std::string& name : source.uses) writer.PutText(name);
  writer.Put(static_cast<std::int32_t>(source.clips.size()));
  for (const Clip* clip : source.clips) PutClip(writer, *clip);
  writer.Put(static_cast<std::int32_t>(source.layers.size()));
  for (const auto& layer : source.layers) {
    writer.Put(static_cast<std::int32_t>(layer.size()));
    // A state names its clip instead of counting to it, so it can also play a clip that comes from
    // one of the used sets.
    for (const auto& [state, clip] : layer) {
      writer.PutText(state);
      writer.PutText(clip);
    }
  }
  return writer.bytes;
}

// The first clip of a name wins, so the order of states.clips decides between clips that share
// one.
static Clip* ClipNamed(const StateSet& states, std::string_view name) {
  for (const Ref<Clip>& clip : states.clips)
    if (clip && clip->name == name) return clip.get();
  return nullptr;
}

// The caller's list owns the clips made here, while states.clips refers to them. When reading
// fails, they go with that list.
static bool ReadStates(StateSet& states, AssetFile& file, std::string& error,
                       std::vector<std::unique_ptr<Clip>>& clips) {
  ByteReader reader(file.content);
  // Stands for each failure below that has no message of its own; LoadStates clears it after a
  // success.
  error = "the states are damaged";
  if (reader.Take<std::uint32_t>() != kStateMark) return false;
  std::vector<std::string> uses(reader.TakeCount(4));
  // The names come first in the file but are looked up after the set's own clips have been read,
  // so that those take precedence.
  for (std::string& name : uses) name = reader.TakeText();
  std::size_t count = reader.TakeCount(21);
  for (std::size_t i = 0; i < count; ++i) {
    // The clip goes into the owning list before it is read, so that it is freed even if TakeClip
    // fails halfway.
    clips.push_back(std::make_unique<Clip>());
    if (!TakeClip(reader, *clips.back())) return false;
    states.clips.emplace_back(clips.back().get());
  }
  // Its own clips go before those of the same name that it takes over.
  for (const std::string& name : uses) {
    // An asset of another kind under that name counts as missing, just like none at all.
    auto* used = dynamic_cast<StateSet*>(FindAsset(name, file.package));
    if (!used) {
      error = "there are no states " + name;
      return false;
    }
    // The used set's list already holds what that set took over itself, so clips pass down a chain
    // of sets.
    for (const Ref<Clip>& clip : used->clips)
      if (clip && !ClipNamed(states, clip->name)) states.clips.push_back(clip);
  }
  states.layers.resize(reader.TakeCount(4));
  for (auto& layer : states.layers) {
    layer.resize(reader.TakeCount(8));
    for (StateSet::State& state : layer) {
      state.name = reader.TakeText();
      std::string clip = reader.TakeText();
      state.clip = ClipNamed(states, clip);
      // Once the reader has failed, the names mean nothing, so no clip is reported as missing; the
      // check after the loops reports the damage instead.
      if (!reader.fine() || state.clip) continue;
      error = "the state " + state.name + " has no clip " + clip;
      return false;
    }
  }
  if (!reader.fine() || !reader.atEnd()) return false;
  if (!states.layers.empty()) return true;
  // The states follow the order of the clips, so the first clip becomes the first state, the one a
  // StatePlayer starts with.
  states.layers.emplace_back();
  for (const Ref<Clip>& clip : states.clips) states.layers[0].push_back({clip->name, clip});
  return true;
}

static bool LoadStates(StateSet& states, AssetFile& file, std::string& error) {
  std::vector<std::unique_ptr<Clip>> clips;
  if (!ReadStates(states, file, error, clips)) return false;
  // Ownership passes to the set only after everything was read well, so a failed load leaves
  // nothing in parts.
  for (auto& clip : clips) states.parts.push_back(clip.release());
  error.clear();
  return true;
}
REGISTER_ASSET_KIND(StateSet, LoadStates, ".controller")
