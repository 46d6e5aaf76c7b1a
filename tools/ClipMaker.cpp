#include "tools/ClipMaker.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <set>

#include "engine/assets/PackSources.h"
#include "engine/base/Text.h"

// What one bone does at one frame.
struct ClipMaker::Key {
  float frame = 0;
  Vec3 turn, move, scale{1, 1, 1};
};
// The flags tell whether some key of the bone names a move or a scale; Make writes positions and
// scales only then.
struct ClipMaker::Keys {
  std::vector<Key> all;
  bool moves = false, scales = false;
};

namespace {

using Key = ClipMaker::Key;
using Keys = ClipMaker::Keys;
using KeysByBone = ClipMaker::KeysByBone;

// A plain list is a turn. A record may name turn, move and scale, and what it leaves out keeps the
// key's defaults; a value of another kind is an error.
bool ReadValue(Json value, Key& key, Keys& keys) {
  if (value.kind() == Json::Kind::List) return ToVec3(value, key.turn);
  if (value["turn"] && !ToVec3(value["turn"], key.turn)) return false;
  if (value["move"] && !ToVec3(value["move"], key.move)) return false;
  if (value["scale"] && !ToVec3(value["scale"], key.scale)) return false;
  keys.moves |= static_cast<bool>(value["move"]);
  keys.scales |= static_cast<bool>(value["scale"]);
  return value.kind() == Json::Kind::Record;
}

bool AddPose(Json pose, float frame, KeysByBone& bones, std::string& error) {
  for (std::size_t i = 0; i < pose.size(); ++i) {
    std::string bone(pose.NameAt(i));
    // Names a whole pose instead of a bone; AddKeys has laid that one down already.
    if (bone == "pose") continue;
    Key key{frame, {}, {}};
    Keys& keys = bones[bone];
    // The later key for a frame wins, which lets a key change single bones of its pose. It
    // replaces the whole key: if the pose moves a bone and the key only turns it, that move is
    // gone.
    std::erase_if(keys.all, [&](const Key& other) { return other.frame == frame; });
    if (!ReadValue(pose[i], key, keys)) {
      error = "the key of " + bone + " at frame " + std::to_string(static_cast<int>(frame)) + " is wrong";
      return false;
    }
    keys.all.push_back(key);
  }
  return true;
}

// The way through a few values, which never overshoots them: it is level at each turning point.
float Curved(float before, float from, float to, float after, float past, float span, float next, float t) {
  // The harmonic mean of the slopes on both sides, which stays near the flatter one: 2 and 6 a
  // frame give 3. Where the direction changes, or one side is level, it is 0, and that also keeps
  // a + b from being 0.
  auto slope = [](float left, float leftSpan, float right, float rightSpan) {
    if (left * right <= 0) return 0.0f;
    float a = left / leftSpan, b = right / rightSpan;
    return 2 * a * b / (a + b);
  };
  // Slopes are per frame, but t runs from 0 to 1 over the span, so they are multiplied by it.
  float first = slope(from - before, past, to - from, span) * span;
  float last = slope(to - from, span, after - to, next) * span;
  float t2 = t * t, t3 = t2 * t;
  return from * (2 * t3 - 3 * t2 + 1) + first * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + last * (t3 - t2);
}

// Needs at least one key, sorted by frame. The curve runs between the last key at or before the
// frame and the next one, and their outer neighbours give the slopes.
Key At(const std::vector<Key>& keys, float frame, float frames, bool loops) {
  std::size_t count = keys.size();
  // Must go first: with one key, the index two before it would go around twice, which the helper
  // below doesn't reckon with.
  if (count == 1) return keys[0];
  std::size_t next = 0;
  while (next < count && keys[next].frame <= frame) ++next;
  // Key i, counted on beyond the ends: a looping clip goes around, another one stands still there.
  auto key = [&](std::ptrdiff_t i) {
    auto size = static_cast<std::ptrdiff_t>(count);
    if (!loops) {
      // Beyond the ends the end key is repeated with its frame moved outward, so both sides of the
      // span have the same values and the bone holds still.
      Key end = keys[std::clamp<std::ptrdiff_t>(i, 0, size - 1)];
      if (i < 0) end.frame -= 1;
      if (i >= size) end.frame = std::max(end.frame, frame) + 1;
      return end;
    }
    // With keys at 0, 6 and 12 in a loop of 18 frames, key 3 is the first again at 18, and key -1
    // is the last at -6.
    std::ptrdiff_t turns = i < 0 ? -1 : i / size;
    Key around = keys[i - turns * size];
    around.frame += static_cast<float>(turns) * frames;
    return around;
  };
  auto at = static_cast<std::ptrdiff_t>(next);
  Key a = key(at - 2), b = key(at - 1), c = key(at), d = key(at + 1);
  // Two keys can share a frame, as when a loop has one at its last frame and the first comes
  // around to the same place. The least span keeps this from dividing by zero.
  float span = std::max(c.frame - b.frame, 1e-3f), t = Clamp01((frame - b.frame) / span);
  float past = std::max(b.frame - a.frame, 1e-3f), after = std::max(d.frame - c.frame, 1e-3f);
  auto curve = [&](Vec3 p, Vec3 q, Vec3 r, Vec3 s) {
    return Vec3{Curved(p.x, q.x, r.x, s.x, past, span, after, t), Curved(p.y, q.y, r.y, s.y, past, span, after, t),
                Curved(p.z, q.z, r.z, s.z, past, span, after, t)};
  };
  return {frame, curve(a.turn, b.turn, c.turn, d.turn), curve(a.move, b.move, c.move, d.move),
          curve(a.scale, b.scale, c.scale, d.scale)};
}

// Whoever waits in a pose: her chest rises, her arms follow, and what hangs on her sways a little later.
void Breathe(KeysByBone& bones, float length) {
  struct Sway {
    const char* bone;
    float when;  // in parts of the clip
    Vec3 turn, move;
  };
  constexpr Sway kSways[] = {{"pelvis", 0.5f, {}, {0, -0.016f, 0}},
                             {"spine", 0.5f, {2, 0, 0}},
                             {"chest", 0.5f, {4, 0, 0}},
                             {"head", 0.5f, {-4, 0, 0}},
                             {"armL", 0.5f, {3, 0, -2}},
                             {"armR", 0.5f, {3, 0, 2}},
                             {"hair1", 0.25f, {3, 0, 4}},
                             {"tail1", 0.25f, {4, 0, 4}},
                             {"hair2", 0.4f, {6, 0, 7}},
                             {"tail2", 0.4f, {6, 0, 6}}};
  for (const Sway& sway : kSways) {
    Keys& keys = bones[sway.bone];
    // A bone without keys gets one at rest at frame 0, so that there is something to sway from.
    if (keys.all.empty()) keys.all.emplace_back();
    // One more key, set off from the first, is enough: a looping clip finds its own way back. In
    // 60 frames the chest is turned 4 further at frame 30.
    Key key = keys.all.front();
    key.frame = length * sway.when;
    key.turn += sway.turn;
    key.move += sway.move;
    keys.all.push_back(key);
  }
}

// Adds each key once more, half a clip later and on the other side.
void Mirror(KeysByBone& bones, float half) {
  // A copy, because the loop adds to bones; otherwise keys that were just mirrored could be
  // mirrored again.
  KeysByBone first = bones;
  for (auto& [bone, keys] : first) {
    Keys& other = bones[OtherSide(bone)];
    other.moves |= keys.moves;
    other.scales |= keys.scales;
    for (Key key : keys.all) {
      // In a clip of 18 frames, a key at 3 comes back at 12.
      key.frame += half;
      // Exchanging left and right keeps the turn about x and reverses those about y and z, as well
      // as the move along x.
      key.turn = {key.turn.x, -key.turn.y, -key.turn.z};
      key.move.x = -key.move.x;
      other.all.push_back(key);
    }
  }
}

}  // namespace

// The lists stand in the order of the files, so a file's own pose hides one of the same name that
// it uses.
Json ClipMaker::PoseNamed(std::string_view name) const {
  for (Json list : poses_)
    if (Json pose = list[name]) return pose;
  return {};
}

Json ClipMaker::ClipNamed(std::string_view name) const {
  for (Json list : clips_)
    if (Json clip = list[name]; clip && !clip["as"]) return clip;
  return {};
}

// The keys that a clip says itself.
bool ClipMaker::AddKeys(Json text, float length, KeysByBone& bones, std::string& error) const {
  Json keys = text["keys"];
  for (std::size_t i = 0; i < keys.size(); ++i) {
    float frame = 0;
    // The name of each key is its frame, from 0 up to and including the clip's length.
    if (!ToNumber(keys.NameAt(i), frame) || frame < 0 || frame > length) {
      error = "there is no frame " + std::string(keys.NameAt(i));
      return false;
    }
    // The whole pose is laid down first, then the bones that the key names itself, which replace
    // those of the pose.
    Json whole = keys[i]["pose"] ? PoseNamed(keys[i]["pose"].AsText()) : Json();
    if (keys[i]["pose"] && !whole) error = "there is no pose " + std::string(keys[i]["pose"].AsText());
    if (!error.empty() || !AddPose(whole, frame, bones, error) || !AddPose(keys[i], frame, bones, error)) return false;
  }
  // Done before the clip's pose is filled in, so that a bone keyed on one side only doesn't get
  // the pose on the other.
  if (text["mirrored"].AsBool()) Mirror(bones, length / 2);
  // The clip's pose is kept apart, since it is only for bones that have no key at all.
  KeysByBone still;
  Json pose = PoseNamed(text["pose"].AsText());
  if (text["pose"] && (!pose || !AddPose(pose, 0, still, error))) {
    error = "there is no right pose " + std::string(text["pose"].AsText());
    return false;
  }
  for (auto& [bone, kept] : still)
    if (bones[bone].all.empty()) bones[bone] = kept;
  // Comes last, because it builds on the first key of each bone, which may come from the pose.
  if (text["breathes"].AsBool()) Breathe(bones, length);
  return true;
}

std::unique_ptr<Clip> ClipMaker::Make(const std::string& name, Json text, std::string& error) const {
  Json like = text["like"] ? ClipNamed(text["like"].AsText()) : text;
  auto clip = std::make_unique<Clip>();
  clip->name = name;
  auto length = static_cast<float>(like["seconds"].AsReal()) * clip->frameRate;
  // Both ends count: 0.6 seconds at 30 frames a second are 18 steps and so 19 frames, 0 to 18.
  // There are at least two.
  clip->frames = std::max(static_cast<int>(std::lround(length)), 1) + 1;
  clip->loops = like["loops"].AsBool();

  KeysByBone bones, own;
  if (!like) error = "there is no clip " + std::string(text["like"].AsText());
  if (!error.empty() || !AddKeys(like, length, bones, error) || (text["like"] && !AddKeys(text, length, own, error))) {
    error = name + ": " + error;
    return nullptr;
  }
  // A bone that the clip names itself loses all keys of the clip that it is like; the two sets
  // aren't mixed.
  for (auto& [bone, keys] : own) bones[bone] = keys;

  for (auto& [bone, found] : bones) {
    // Keys come in the order of the text, with mirrored and breathing ones behind them, but At
    // needs them by frame.
    std::sort(found.all.begin(), found.all.end(), [](const Key& a, const Key& b) { return a.frame < b.frame; });
    Clip::Track track;
    track.target = bone;
    if (skeleton_) {
      int known = skeleton_->Find(bone);
      // Only some bodies have tails and capes: their bones are called as they are here.
      if (known >= 0) track.target = skeleton_->bones()[known].name;
      track.fromRest = true;
    }
    // A bone with a single key never changes, so one sample does for the whole clip.
    int frames = found.all.size() == 1 ? 1 : clip->frames;
    for (int frame = 0; frame < frames; ++frame) {
      Key key = At(found.all, static_cast<float>(frame), static_cast<float>(clip->frames - 1), clip->loops);
      track.rotations.push_back(Euler(key.turn));
      if (found.moves) track.positions.push_back(key.move);
      if (found.scales) track.scales.push_back(key.scale);
    }
    clip->tracks.push_back(std::move(track));
  }
  // Calls are taken from the clip's own text, not from the one that it is like. One at "12" sounds
  // at 0.4 seconds.
  Json calls = text["calls"];
  for (std::size_t i = 0; i < calls.size(); ++i) {
    float frame = 0;
    ToNumber(calls.NameAt(i), frame);
    clip->notices.push_back(
        {frame / clip->frameRate, std::string(calls[i][0].AsText()), std::string(calls[i][1].AsText())});
  }
  // Stable, so that calls at the same frame keep the order of the text.
  std::stable_sort(clip->notices.begin(), clip->notices.end(), [](auto& a, auto& b) { return a.time < b.time; });
  return clip;
}

// Its text and those of all that it uses, its own first.
static bool ReadTexts(const std::filesystem::path& file, std::vector<JsonText>& texts, std::string& all,
                      std::string& error) {
  std::string content;
  texts.emplace_back();
  if (!ReadSource(file.string(), content)) error = "it can't be read";
  if (!error.empty() || !texts.back().Parse(content, error)) {
    error = file.string() + ": " + error;
    return false;
  }
  all += content;
  // Copied before going deeper, because the calls below add to texts, and its last element is then
  // another file.
  std::vector<std::string> uses;
  for (std::size_t i = 0; i < texts.back().root()["uses"].size(); ++i)
    uses.emplace_back(texts.back().root()["uses"][i].AsText());
  return std::all_of(uses.begin(), uses.end(),
                     [&](auto& used) { return ReadTexts(file.parent_path() / used, texts, all, error); });
}

// A guard in a key at any frame counts, so a clip that only ends in it is found too.
static bool BeginsOnGuard(Json clip) {
  if (clip["pose"].AsText() == "guard") return true;
  for (std::size_t i = 0; i < clip["keys"].size(); ++i)
    if (clip["keys"][i]["pose"].AsText() == "guard") return true;
  return false;
}

// The clips or attacks that a file makes: its own, and with a guard of its own also those that it uses and that begin
// or end in it.
static std::vector<std::pair<std::string, Json>> MovesToMake(const std::vector<JsonText>& texts,
                                                             std::string_view list) {
  std::vector<std::pair<std::string, Json>> made;
  const Json own = texts[0].root();
  for (std::size_t i = 0; i < own[list].size(); ++i) made.emplace_back(own[list].NameAt(i), own[list][i]);
  // Without a guard of its own, the clips of the used files can stay as those files make them.
  if (!own["poses"]["guard"]) return made;

  std::set<std::string, std::less<>> said;
  for (const JsonText& text : texts) {
    const Json moves = text.root()[list];
    for (std::size_t i = 0; i < moves.size(); ++i) {
      const std::string name(moves.NameAt(i));
      if (!said.insert(name).second || own["clips"][name] || own["attacks"][name] || moves[i]["as"]) continue;
      if (list == "attacks" || BeginsOnGuard(moves[i])) made.emplace_back(name, moves[i]);
    }
  }
  return made;
}

static bool MakeMoves(const std::vector<JsonText>& texts, Moves& moves, std::string& error) {
  // Its own poses stand first, so moves taken over from used files are baked with this file's
  // guard.
  std::vector<Json> poses;
  for (const JsonText& text : texts) poses.push_back(text.root()["poses"]);
  Json root = texts[0].root();
  for (std::size_t i = 0; i < root["uses"].size(); ++i) moves.uses.emplace_back(root["uses"][i].AsText());
  moves.arcs = root["arcs"].AsText();
  moves.flash = root["flash"].AsText();
  Json layers = root["layers"];  // else they are those of a file that it uses
  for (std::size_t i = 1; i < texts.size() && !layers; ++i) layers = texts[i].root()["layers"];
  for (std::size_t i = 0; i < layers.size(); ++i) {
    std::vector<std::string>& layer = moves.layers.emplace_back();
    for (std::size_t k = 0; k < layers[i].size(); ++k) layer.emplace_back(layers[i][k].AsText());
  }
  auto standsIn = [&](const std::string& name, Json line) {
    if (line["as"]) moves.standIns.emplace_back(name, line["as"].AsText());
    return static_cast<bool>(line["as"]);
  };
  Skeleton skeleton = Skeleton::Biped();
  std::vector<Json> usedClips;
  // Its own clips are left out, so a Run that is like "Run" means the one of the used files and
  // not itself.
  for (std::size_t i = 1; i < texts.size(); ++i) usedClips.push_back(texts[i].root()["clips"]);
  ClipMaker maker(std::move(poses), &skeleton, std::move(usedClips));
  for (const auto& [name, line] : MovesToMake(texts, "clips")) {
    if (standsIn(name, line)) continue;
    auto clip = maker.Make(name, line, error);
    if (!clip) return false;
    moves.clips.push_back(std::move(clip));
  }
  std::map<std::string, GuardBone> guard;
  Json pose = maker.PoseNamed("guard");
  for (std::size_t i = 0; i < pose.size(); ++i) {
    GuardBone& bone = guard[std::string(pose.NameAt(i))];
    // The same two forms as in a clip: a plain list is the turn, a record names it.
    ToVec3(pose[i]["turn"] ? pose[i]["turn"] : pose[i], bone.turn);
    ToVec3(pose[i]["move"], bone.move);
  }
  for (const auto& [name, line] : MovesToMake(texts, "attacks")) {
    if (standsIn(name, line)) continue;
    Strike strike;
    if (!MakeStrike(name, line, guard, strike, error)) return false;
    // The clip joins the others, where MoveSet::Find looks for it by name; the strike is kept
    // without it.
    moves.clips.push_back(std::move(strike.clip));
    moves.strikes.push_back(std::move(strike));
  }
  return true;
}

// To bake an attack takes its time, and many units use the same file: each content is made once.
std::shared_ptr<const Moves> ReadMoves(const std::string& file, std::string& error) {
  static std::map<std::string, std::shared_ptr<const Moves>> made;
  std::vector<JsonText> texts;
  std::string content;
  if (!ReadTexts(file, texts, content, error)) return nullptr;
  // The content of the used files is part of the key, so a change in one of them makes the moves
  // anew. After a failure the entry stays empty, and the next call tries again.
  std::shared_ptr<const Moves>& known = made[content];
  if (known) return known;
  auto moves = std::make_shared<Moves>();
  if (MakeMoves(texts, *moves, error)) return known = moves;
  error = file + ": " + error;
  return nullptr;
}

bool MoveSet::AddFile(const std::string& file, std::string& error) {
  auto moves = ReadMoves(file, error);
  if (!moves) return false;
  // Added before the files that it uses, since Find takes the first match. Arcs and flash follow
  // the same order: the first that isn't empty stays.
  files_.push_back(moves);
  if (arcs_.empty()) arcs_ = moves->arcs;
  if (flash_.empty()) flash_ = moves->flash;
  return std::all_of(moves->uses.begin(), moves->uses.end(), [&](const std::string& used) {
    return AddFile((std::filesystem::path(file).parent_path() / used).string(), error);
  });
}

bool MoveSet::Find(std::string_view name, MoveState& state) const {
  auto called = [&name](auto& one) { return one.first == name; };
  for (int others = 0; others < 8; ++others) {  // a stand-in for a stand-in for ...
    std::string_view next;
    for (auto& moves : files_) {
      for (auto& clip : moves->clips)
        if (clip->name == name) state.clip = clip.get();
      for (const Strike& strike : moves->strikes)
        if (strike.name == name) state.strike = &strike;
      if (state.clip) return true;
      auto other = std::find_if(moves->standIns.begin(), moves->standIns.end(), called);
      if (other == moves->standIns.end()) continue;
      next = other->second;
      break;
    }
    if (next.empty()) return false;
    // The search for the new name begins at the first file again. If a used file lets Attack05
    // stand for Attack03, the unit's own Attack03 is played.
    name = next;
  }
  return false;
}

bool MoveSet::Read(const std::string& file, std::string& error) {
  if (!AddFile(file, error)) return false;
  auto add = [&](const std::string& name) {
    // Several files may have the same name; one state is enough, as Find has already chosen the
    // nearest move for it.
    if (std::any_of(states_.begin(), states_.end(), [&](auto& state) { return state.name == name; })) return true;
    // Clip and strike are pointers into the moves that files_ holds, so they last as long as those
    // do.
    MoveState state{name, nullptr, nullptr};
    if (!Find(name, state)) error = file + ": " + name + " stands in for nothing";
    states_.push_back(state);
    return error.empty();
  };
  for (auto& moves : files_) {
    for (auto& clip : moves->clips)
      if (!add(clip->name)) return false;
    for (auto& [name, other] : moves->standIns)
      if (!add(name)) return false;
  }
  // The first state is the one that a unit begins in.
  std::stable_partition(states_.begin(), states_.end(), [](const MoveState& state) { return state.name == "Idle01"; });
  return true;
}
