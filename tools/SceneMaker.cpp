/*
 * Converts a scene description into a template with cameras, placed actors and marks, plus a
 * camera clip and the sound files it needs. MakeScene starts one SceneMaker for the file, or one
 * for each entry of "for". Each maker first reads shots and actors into its members, then writes
 * tracks and child objects from them; the two are tied together by names made from indices or
 * actors. Complaints don't stop the work: the first is kept and decides the result at the end.
 */
#include <algorithm>
#include <filesystem>
#include <map>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/animation/ClipFile.h"
#include "engine/animation/TrackOutput.h"
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Text.h"
#include "engine/object/Class.h"
#include "engine/object/FieldReader.h"
#include "game/app/Layers.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/Animations.h"
#include "game/ui/battle/UICinematicPopup.h"
#include "tools/RecordWriter.h"

enum class eAnimation : std::int32_t;
enum class eFaceAnimation : std::int32_t;

// A ".scene" becomes the template of a cut scene:
//   {"seconds": 3,
//    "shots": [{"at": 0, "eye": [1.4, 0.6, 2.6], "look": [0, 1, 0], "fov": 38, "to": [0.9, 1.1, 2]},
//              {"at": 1.5, "eye": [-0.5, 1.5, 1.1], "look": [0, 1.45, 0], "fov": 28}],
//    "actors": {"player": ["0 Attack05", "1.2 Win"], "player_face": ["1.2 Win"]},
//    "sounds": ["0.4 Fx/snd_swing_01"], "marks": ["0.2-3 skip", "1-2.6 boss BOTTOM_RIGHT"]}
// Places are metres from the scene's owner, who looks along z; a shot glides from "eye" to "to" while it looks at the
// same point. Actors play a state until the next one. In a scene everybody has the size 1 and stays where he is, unless
// "places" says otherwise: {"Tyrant": [1, 0, 90, 1.6]} gives x, z, a turn in degrees, and a size.
// "for": {"Tyrant": 1.6, "Hound": [1.2, 0.9]} makes a scene for each of them, "X_Tyrant" and "X_Hound": they take the
// place of the actor "*", in their size, and all places grow with it, here by 0.9 on top.
// "hide": ["Player"] names layers that the camera leaves out; an enemy who acts is on none of them.
// Marks are "skip", "boss ANCHOR", "talk GROUP NUMBER", "ui NAME", "jump SECONDS", "show TEMPLATE" (at the scene's
// owner), "story GROUP" (the scene waits) and "story GROUP FROM TO" (it repeats these seconds meanwhile). All other
// members are fields of Director.

namespace {

constexpr float kFrameRate = 30;
constexpr float kBlend = 0.15f;  // seconds from one state of an actor to the next

struct Shot {
  // The end isn't read from the description: the start of the next shot sets it, or the length of
  // the scene for the last one.
  float at = 0, end = 0, fov = 40;  // seconds, degrees
  Vec3 eye, look, to;
};

struct Actor {
  std::string name;
  Json states;
  bool placed = false;  // hangs on an object of his own
  Vec3 place;
  float turn = 0, size = 1;
};

// Several spaces in a row count as one, because the empty words between them are dropped.
std::vector<std::string> Words(std::string_view text) {
  std::vector<std::string> words = Split(text, ' ');
  std::erase(words, "");
  return words;
}

// Makes one scene. Its writer and its lists only ever grow, so each scene takes a maker of its
// own.
class SceneMaker {
 public:
  // The frame is multiplied by the size: for [1.2, 0.9] the actor has the size 1.2 and places grow
  // by 1.08.
  SceneMaker(const std::string& content, std::string name, std::string star = {}, float size = 1, float frame = 1)
      : content_(content), name_(std::move(name)), star_(std::move(star)), size_(size), frame_(size * frame) {}

  bool Make(const std::string& folder, const std::string& soundFolder, PackageWriter& package, std::string& error) {
    JsonText text;
    // The parsed text has to stay until the template is written, since that goes back to the same
    // JSON for sounds, marks and the fields of Director.
    if (!text.Parse(content_, error)) return false;
    sounds_ = soundFolder;
    Read(text.root());
    if (!package.Add(folder + name_ + ".prefab", Template(text.root())))
      Fail("seconds", "there is a scene of that name");
    // These two come after Template: Read has found out by then whether a camera moves, and
    // writing the sound tracks has collected the files.
    if (moves_) package.Add(folder + ClipName(), Moves());
    for (const auto& [path, content] : soundFiles_) package.Add(path, content);  // scenes may share them
    error = error_;
    return error_.empty();
  }

 private:
  // The first complaint stands, with the line of the nth such text.
  void Fail(std::string_view at, const std::string& reason, std::size_t nth = 0) {
    if (!error_.empty()) return;
    const std::string wanted = "\"" + std::string(at) + "\"";
    std::size_t place = content_.find(wanted);
    for (; nth > 0 && place != std::string::npos; --nth) place = content_.find(wanted, place + 1);
    const auto end = place == std::string::npos ? content_.begin() : content_.begin() + static_cast<long>(place);
    error_ = "line " + std::to_string(std::count(content_.begin(), end, '\n') + 1) + ", " + wanted + ": " + reason;
  }

  // ---- Reading

  void Read(Json scene) {
    // Read before everything else, because the times of shots, states and sounds are checked
    // against it.
    seconds_ = static_cast<float>(scene["seconds"].AsReal());
    if (seconds_ <= 0) Fail("seconds", "a scene lasts longer than that");
    Json shots = scene["shots"];
    if (shots.size() == 0) Fail("shots", "a scene needs one");
    for (std::size_t i = 0; i < shots.size(); ++i) ReadShot(shots[i], i);
    if (!shots_.empty()) shots_.back().end = seconds_;

    Json actors = scene["actors"], places = scene["places"];
    for (std::size_t i = 0; i < actors.size(); ++i) ReadActor(actors.NameAt(i), actors[i], places[actors.NameAt(i)]);
    // A name in "places" that no actor bears is most likely misspelt, and would otherwise be
    // passed over silently.
    for (std::size_t i = 0; i < places.size(); ++i)
      if (!actors[places.NameAt(i)]) Fail(places.NameAt(i), "only actors have places");
  }

  void ReadActor(std::string_view name, Json states, Json place) {
    Actor& actor = actors_.emplace_back();
    const bool star = name == "*";
    actor.name = star ? star_ : name;
    actor.states = states;
    // The star gets an object of his own even without a place, because that object carries his
    // size. Others get one only when "places" names them.
    actor.placed = star || place;
    actor.size = star ? size_ : 1;
    if (!place) return;
    if (place.size() < 2) Fail(name, "a place is [x, z, degrees, size]");
    auto number = [place](std::size_t i, float otherwise) { return static_cast<float>(place[i].AsReal(otherwise)); };
    actor.place = Vec3{number(0, 0), 0, number(1, 0)} * frame_;
    actor.turn = number(2, 0);
    // The fourth number replaces the size altogether. Without it the star keeps his size from
    // "for", and any other actor stays at 1.
    actor.size = number(3, actor.size);
  }

  void ReadShot(Json json, std::size_t index) {
    Shot shot;
    auto place = [&](const char* member, Vec3& value) {
      // When the member is missing there is no text of that name to point to, so the complaint
      // points to the "at" of the same shot.
      if (!FieldReader::ReadVec3(json[member], value))
        Fail(json[member] ? member : "at", "\"" + std::string(member) + "\" takes [x, y, z]", index);
      value = value * frame_;
    };
    shot.at = static_cast<float>(json["at"].AsReal());
    shot.fov = static_cast<float>(json["fov"].AsReal(shot.fov));
    place("eye", shot.eye);
    place("look", shot.look);
    // Without "to" the shot ends where it begins, which is how Moves recognises a camera that
    // stands still.
    shot.to = shot.eye;
    if (json["to"]) {
      place("to", shot.to);
      moves_ = true;
    }
    // Refuses unknown members, so that a misspelt "to" is reported instead of leaving the camera
    // still.
    for (std::size_t i = 0; i < json.size(); ++i) {
      static constexpr std::string_view kKnown[] = {"at", "eye", "look", "to", "fov"};
      if (std::ranges::find(kKnown, json.NameAt(i)) == std::end(kKnown))
        Fail(json.NameAt(i), "a shot has no such member");
    }
    // The first shot starts at exactly 0, so the scene has a camera from its first moment. Later
    // ones start strictly after the one before and ahead of the end, which gives each shot a
    // length above 0; Moves divides by it.
    const bool later = shots_.empty() ? shot.at == 0 : shot.at > shots_.back().at;
    if (!later || shot.at >= seconds_) Fail("at", "shots begin at 0 and follow each other", index);
    if (!shots_.empty()) shots_.back().end = shot.at;
    shots_.push_back(shot);
  }

  // "1.2 Win": when, and the rest of the words.
  float ReadTime(const std::string& line, std::vector<std::string>& words) {
    words = Words(line);
    float time = -1;
    if (words.size() < 2 || !ToNumber(words[0], time) || time < 0 || time >= seconds_) {
      Fail(line, "it begins with a second of the scene");
      // Callers go on after a complaint and use the second word, so there has to be one.
      words = {"0", ""};
      return 0;
    }
    return time;
  }

  // The comparison is exact: a state that starts at 1.49 doesn't count as starting with a shot at
  // 1.5.
  bool CutsAt(float time) const {
    return std::ranges::any_of(shots_, [time](const Shot& shot) { return shot.at == time; });
  }

  // ---- The moves of the cameras

  std::string ClipName() const { return name_ + "_Cameras.anim"; }
  // Counts from 1. The camera object, its clip on the camera track and its track in the animation
  // all find each other by this name, so it must be made here for each of them.
  static std::string ShotName(std::size_t index) { return "Shot" + std::to_string(index + 1); }

  std::string Moves() const {
    Clip clip;
    clip.name = name_ + "_Cameras";
    clip.frameRate = kFrameRate;
    // One more than the steps between them, so that the end has a frame too: 3 seconds give 91
    // frames, 0 to 90.
    clip.frames = static_cast<int>(seconds_ * kFrameRate) + 1;
    for (std::size_t i = 0; i < shots_.size(); ++i) {
      const Shot& shot = shots_[i];
      // A still camera needs no track, as its object already stands at "eye".
      if (shot.to == shot.eye) continue;
      Clip::Track& track = clip.tracks.emplace_back();
      track.target = ShotName(i);
      for (int frame = 0; frame < clip.frames; ++frame) {
        // Each track covers the whole scene; the clamp holds the camera at "eye" before its shot
        // and at "to" after it. For a shot from 1.5 to 3, frame 60 is second 2, a third of the
        // time, and the easing makes that 0.56 of the way.
        const float way = Clamp01((static_cast<float>(frame) / kFrameRate - shot.at) / (shot.end - shot.at));
        track.positions.push_back(Lerp(shot.eye, shot.to, way * (2 - way)));  // fast first, then ever slower
        // Turned anew from the position just added, so that the camera keeps facing the same point
        // while it glides.
        track.rotations.push_back(LookRotation(shot.look - track.positions.back()));
      }
    }
    return ToClipFile(clip);
  }

  // ---- Writing

  void WriteTrack(const std::string& name, const char* kind, const RecordWriter::Part& clips,
                  const RecordWriter::Part& members = {}) {
    out_.Record([&] {
      out_.Member("name", name);
      out_.Member("kind", kind);
      if (members) members();
      out_.List("clips", clips);
    });
  }
  template <class T>
  void WriteClip(float start, float end, const char* member, T value) {
    out_.Record([&] {
      out_.Member("start", start);
      out_.Member("end", end);
      out_.Member(member, value);
    });
  }

  const std::string& Template(Json scene) {
    // Tracks are written before the objects they steer. Both sides make the names from the same
    // index or actor, so the order of shots_, actors_ and marks must not change in between.
    out_.Record([&] {
      out_.Member("switchedOn", false);
      out_.List("components", [&] {
        out_.Component("TimelinePlayer", [&] {
          out_.Member("duration", seconds_);
          out_.Member("end", scene["end"].AsText("Stop"));
          out_.List("outputs", [&] {
            WriteCameras();
            WriteActors();
            WriteSounds(scene["sounds"]);
            WriteMarkTracks(scene["marks"]);
          });
        });
        out_.Component("ClipPlayer", [&] { out_.Member("playOnLive", false); });
        out_.Component("Director", [&] { WriteDirector(scene); });
      });
      out_.List("children", [&] { WriteChildren(scene["marks"]); });
    });
    return out_.text();
  }

  void WriteCameras() {
    WriteTrack(std::string(TrackOutput::kCameraName), "Camera", [&] {
      // The shots join without gaps, since each ends where the next begins.
      for (std::size_t i = 0; i < shots_.size(); ++i) WriteClip(shots_[i].at, shots_[i].end, "shot", ShotName(i));
    });
    if (moves_)
      WriteTrack(
          "Camera moves", "Animation", [&] { WriteClip(0, seconds_, "clip", ClipName()); },
          [&] { out_.Member("bound", ""); });
  }

  // The first has no number: "Sound", "Sound1", "Sound2".
  static std::string Number(std::size_t index) { return index == 0 ? "" : std::to_string(index); }

  void WriteActors() {
    // One track for each actor, in the order of actors_. WriteDirector gives the same index as
    // "trackNumber", so both have to go through the list alike.
    for (std::size_t i = 0; i < actors_.size(); ++i)
      WriteTrack("Animation Track" + Number(i), "Animation", [&] {
        for (std::size_t line = 0; line < actors_[i].states.size(); ++line) WriteState(actors_[i].states, line);
      });
  }

  void WriteState(Json lines, std::size_t index) {
    const std::string line(lines[index].AsText());
    std::vector<std::string> words, next;
    const float start = ReadTime(line, words);
    float end = seconds_;
    if (index + 1 < lines.size()) {
      // Looks ahead to the next line only for its time; that line's own state is checked in its
      // own turn.
      end = ReadTime(std::string(lines[index + 1].AsText()), next);
      if (end <= start) Fail(lines[index + 1].AsText(), "it stands behind a later one");
      // A state lasts a little into the next one, so that the two can blend. With "0 Attack05" and
      // "1.2 Win" the first runs to 1.35. If a shot begins at exactly 1.2 it ends there instead,
      // as the cut hides the change. The blend never runs past the end of the scene.
      if (!CutsAt(end)) end = std::min(end + kBlend, seconds_);
    }
    eAnimation body{};
    eFaceAnimation face{};
    // The name may belong to the body or to the face, and either will do. The name itself is
    // written, not the value.
    if (!FromName(words[1], body) && !FromName(words[1], face)) Fail(line, "there is no animation " + words[1]);
    WriteClip(start, end, "state", words[1]);
  }

  void WriteSounds(Json sounds) {
    for (std::size_t i = 0; i < sounds.size(); ++i) {
      const std::string line(sounds[i].AsText());
      std::vector<std::string> words;
      const float start = ReadTime(line, words);
      const std::string file = words[1] + ".wav";
      // Keyed by path, so a sound that is played several times is packed once by this scene.
      std::string& content = soundFiles_["Sound/" + file];
      if (!ReadSource(sounds_ + "/" + file, content)) Fail(line, "there is no sound " + file);
      // Each sound has its own track, so sounds can overlap. The file is stored with its folder,
      // but the clip names it without: "Fx/snd_swing_01" becomes "snd_swing_01.wav". The clip
      // lasts until the scene ends, whatever the length of the sound.
      WriteTrack("Sound" + Number(i), "Sound",
                 [&] { WriteClip(start, seconds_, "sound", std::filesystem::path(file).filename().string()); });
    }
  }

  int SeenLayers(Json hidden) {
    // Fences of light would stand in the way, and arrows lead nowhere.
    int seen = ~(1 << +eLayer::UI | 1 << +eLayer::Wall | 1 << +eLayer::BattleAreaPortal);
    // A layer's value is the number of its bit, so each hidden one clears a single bit; naming a
    // layer twice, or one that is left out already, changes nothing.
    for (std::size_t i = 0; i < hidden.size(); ++i) {
      eLayer layer{};
      if (!FromName(hidden[i].AsText(), layer)) Fail(hidden[i].AsText(), "there is no such layer");
      seen &= ~(1 << +layer);
    }
    return seen;
  }

  void WriteDirector(Json scene) {
    out_.Member("camLayer", SeenLayers(scene["hide"]));
    out_.List("listAnimationActorInfo", [&] {
      for (std::size_t i = 0; i < actors_.size(); ++i)
        out_.Record([&] {
          out_.Member("trackNumber", std::to_string(i));
          out_.Member("prefabName", actors_[i].name);
          // Has to be the name that WriteChildren gives to the object. Actors who aren't placed
          // get no parent and no such object.
          if (actors_[i].placed) out_.Member("parent", PlaceName(actors_[i]));
        });
    });
    for (std::size_t i = 0; i < scene.size(); ++i) {
      // These members are used up elsewhere in the maker or by MakeScene. Whatever else the scene
      // holds is copied as it stands, and has to be a field of Director; a new member of the scene
      // format therefore belongs in this list.
      static constexpr std::string_view kOwn[] = {"seconds", "shots",  "actors", "places", "for",
                                                  "hide",    "sounds", "marks",  "end"};
      const std::string_view name = scene.NameAt(i);
      if (std::ranges::find(kOwn, name) != std::end(kOwn)) continue;
      if (!FindSourceClass("Director")->FindField(name)) Fail(name, "a scene has no such member");
      out_.Member(name, scene[i]);
    }
  }

  static std::string PlaceName(const Actor& actor) { return "Place_" + actor.name; }

  // Writes the objects that the tracks and Director refer to by name: places, then cameras, then
  // marks.
  void WriteChildren(Json marks) {
    for (const Actor& actor : actors_)
      if (actor.placed)
        out_.Record([&] {
          out_.Member("name", PlaceName(actor));
          out_.Member("position", actor.place);
          out_.Member("rotation", Vec3{0, actor.turn, 0});
          out_.Member("scale", Vec3{actor.size, actor.size, actor.size});
        });
    for (std::size_t i = 0; i < shots_.size(); ++i)
      out_.Record([&] {
        out_.Member("name", ShotName(i));
        out_.Member("position", shots_[i].eye);
        // The view from "eye", which is also where a gliding shot begins.
        out_.Member("rotation", EulerAngles(LookRotation(shots_[i].look - shots_[i].eye)));
        out_.List("components",
                  [&] { out_.Component("ShotCamera", [&] { out_.Member("fieldOfView", shots_[i].fov); }); });
      });
    for (std::size_t i = 0; i < marks.size(); ++i) WriteMark(std::string(marks[i].AsText()), i);
  }

  // ---- Marks: objects that their tracks switch on for a while

  static std::string MarkName(std::size_t index) { return "Mark" + std::to_string(index + 1); }

  void WriteMarkTracks(Json marks) {
    for (std::size_t i = 0; i < marks.size(); ++i) {
      const std::string line(marks[i].AsText());
      float from = 0, to = 0;
      // Unlike other times, the end may be the very end of the scene. "0.2-3 skip" gives 0.2 and
      // 3; a line with a single second yields one number and is refused.
      if (std::sscanf(line.c_str(), "%f-%f", &from, &to) != 2 || from < 0 || to <= from || to > seconds_)
        Fail(line, "it begins with the seconds that it lasts: \"0.2-3 skip\"");
      WriteTrack(
          MarkName(i), "Activation",
          [&] {
            out_.Record([&] {
              out_.Member("start", from);
              out_.Member("end", to);
            });
          },
          [&] {
            // The object of the same index, which WriteMark makes.
            out_.Member("bound", MarkName(i));
            // What is shown to the end goes with the scene, behind its last picture.
            const bool stays = to == seconds_ && line.find(" show ") != std::string::npos;
            out_.Member("after", stays ? "AsItIs" : "Off");
          });
    }
  }

  void WriteMark(const std::string& line, std::size_t index) {
    const std::vector<std::string> words = Words(line);
    const std::string kind = words.size() > 1 ? words[1] : "";
    // A missing word reads as empty, so that a short line ends in a complaint instead of a read
    // past the end.
    auto text = [&](std::size_t i) { return i < words.size() ? words[i] : std::string(); };
    auto number = [&](std::size_t i) {
      float value = 0;
      if (!ToNumber(text(i), value)) Fail(line, "a number is missing");
      return value;
    };
    auto whole = [&](std::size_t i) { return static_cast<int>(number(i)); };

    // Runs inside the list of components and adds one for the kind of mark; reaching its last line
    // means that the kind is unknown.
    const auto component = [&] {
      if (kind == "skip") return out_.Component("ActiveSkipButton");
      if (kind == "boss") {
        UICinematicPopup::EAnchorBossName anchor{};
        // Only checks the name. The text goes into the template as it was written.
        if (!FromName(text(2), anchor))
          Fail(line, "a boss's name stands at TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT or BOTTOM_RIGHT");
        return out_.Component("ActiveBossName", [&] { out_.Member("Anchor", text(2)); });
      }
      if (kind == "talk")
        return out_.Component("ActiveDialog", [&] {
          out_.Member("GroupId", whole(2));
          out_.Member("Num", whole(3));
        });
      if (kind == "ui") return out_.Component("ActiveUIPrefab", [&] { out_.Member("kActiveUIName", text(2)); });
      if (kind == "jump") return out_.Component("ActiveJumpSection", [&] { out_.Member("Time", number(2)); });
      if (kind == "story")
        return out_.Component("ActiveVisualNovel", [&] {
          // The words are the time, "story", the group, and then the two seconds to repeat. "1-2
          // story 5" pauses the scene, while "1-2 story 5 1 2" loops from 1 to 2. With only the
          // first of the two seconds, the missing one is complained about.
          const bool loops = words.size() > 3;
          out_.Member("ScenarioGroupID", whole(2));
          out_.Member("pauseDirector", loops ? "Looping" : "Pause");
          if (!loops) return;
          out_.Member("loopStartTime", number(3));
          out_.Member("loopEndTime", number(4));
        });
      Fail(line, "a mark is skip, boss, talk, ui, jump, show or story");
    };
    out_.Record([&] {
      out_.Member("name", MarkName(index));
      out_.Member("switchedOn", kind == "story");  // that one is created with the scene, and switches itself off
      // The other kinds are objects with one component; "show" takes a whole template instead and
      // has no component of its own.
      if (kind != "show") return out_.List("components", component);
      out_.Member("use", text(2));
      out_.Member("layer", +eLayer::Director);  // also where the scene hides its place
    });
  }

  std::string content_, name_, sounds_, error_;
  std::string star_;    // who "*" is
  float size_, frame_;  // his own, and that of all places
  float seconds_ = 0;
  std::vector<Actor> actors_;
  std::vector<Shot> shots_;
  bool moves_ = false;
  // Contents by their path in the package, filled while the sound tracks are written.
  std::map<std::string, std::string> soundFiles_;
  RecordWriter out_{1};
};

bool MakeScene(const PackSource& source, PackageWriter& package, std::string& error) {
  const std::filesystem::path path = source.path;
  const std::string folder = path.parent_path().generic_string() + "/", name = path.stem().string();
  // Cuts the path within the source folder off the end of the full file name, which leaves the
  // folder itself; the sounds lie in "sound" beside it.
  const std::string sounds = source.file.substr(0, source.file.size() - source.path.size()) + "../sound";
  std::string content;
  JsonText text;
  if (!ReadSource(source.file, content)) error = "it can't be read";
  // Parsed here only to look at "for". Each maker gets the raw text and parses it again, as it
  // also needs it to count lines for its complaints.
  if (error.empty()) text.Parse(content, error);
  const Json others = text.root()["for"];
  if (error.empty() && !others) SceneMaker(content, name).Make(folder, sounds, package, error);
  for (std::size_t i = 0; i < others.size() && error.empty(); ++i) {
    const std::string star(others.NameAt(i));
    // An entry is a plain size or a list: 1.6 has no entries and is taken itself, [1.2, 0.9] gives
    // its first. The second factor falls back to 1.
    const Json size = others[i].size() > 0 ? others[i][std::size_t{0}] : others[i];
    // The name of the star is added to that of the file, so that the scenes and their camera clips
    // don't collide in the package.
    SceneMaker maker(content, name + "_" + star, star, static_cast<float>(size.AsReal(1)),
                     static_cast<float>(others[i][1].AsReal(1)));
    maker.Make(folder, sounds, package, error);
  }
  if (error.empty()) return true;
  // The makers report only line and reason; the file is put in front here, once for all of them.
  error = source.file + ": " + error;
  return false;
}
REGISTER_CONVERTER(MakeScene, ".scene")

}  // namespace
