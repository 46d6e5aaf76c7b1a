#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/base/Json.h"
#include "tools/ModelMaker.h"
#include "tools/StrikeMaker.h"

// Makes a clip of a few poses:
//   {"seconds": 0.6, "loops": true, "mirrored": true, "pose": "stand",
//    "keys": {"0": {"pelvis": {"move": [0, 0.02, 0], "turn": [5, 0, 0]}, "thighL": [-30, 0, 0]}, "9": {...}},
//    "calls": {"12": ["OnStep", "1"]}}
// Keys stand at frames of 1/30 second. Each bone moves smoothly through those that name it, and holds the clip's pose
// otherwise; "pose" in a key names all bones of one. A mirrored clip repeats its keys with the sides exchanged, in a
// second half. One that "breathes" moves a little in its pose. {"like": "Run", "keys": {...}} is the Run of the files
// that are used, but for the bones that it names. Without a skeleton, names are paths of objects and moves are places.
class ClipMaker {
 public:
  struct Key;
  struct Keys;
  using KeysByBone = std::map<std::string, Keys>;

  ClipMaker(std::vector<Json> poses, const Skeleton* skeleton, std::vector<Json> clips = {})
      : poses_(std::move(poses)), clips_(std::move(clips)), skeleton_(skeleton) {}
  std::unique_ptr<Clip> Make(const std::string& name, Json text, std::string& error) const;
  Json PoseNamed(std::string_view name) const;

 private:
  Json ClipNamed(std::string_view name) const;
  bool AddKeys(Json text, float length, KeysByBone& bones, std::string& error) const;

  std::vector<Json> poses_, clips_;  // lists of them; the first that has a name counts
  const Skeleton* skeleton_;
};

// The clips of a ".moves" file: {"uses": ["Human.moves"], "poses": {...}, "clips": {...}, "attacks": {...}}. A line
// {"as": "Attack03"} among clips or attacks is a stand-in: a unit plays there whatever it has as the other state. Faces
// name their states by layer, the mouth's last: "layers": [["FaceIdle"], ["MouthIdle"]]
struct Moves {
  std::vector<std::string> uses;  // files beside it whose clips and poses belong to it too
  std::vector<std::vector<std::string>> layers;
  std::string arcs;   // whose trails its blades leave
  std::string flash;  // the colour of its shots, as effects name it
  std::vector<std::unique_ptr<Clip>> clips;
  std::vector<Strike> strikes;  // their clips stand above
  std::vector<std::pair<std::string, std::string>> standIns;
};
std::shared_ptr<const Moves> ReadMoves(const std::string& file, std::string& error);  // none on failure

// A state of a unit with the move that it plays.
struct MoveState {
  std::string name;
  const Clip* clip;
  const Strike* strike;  // none: it isn't an attack of one line
};

// All that a unit with these moves can do. What one file says itself goes before the files that it uses.
class MoveSet {
 public:
  bool Read(const std::string& file, std::string& error);
  const std::vector<MoveState>& states() const { return states_; }
  const std::string& arcs() const { return arcs_; }
  const std::string& flash() const { return flash_; }

 private:
  bool AddFile(const std::string& file, std::string& error);
  bool Find(std::string_view name, MoveState& state) const;

  std::vector<std::shared_ptr<const Moves>> files_;
  std::vector<MoveState> states_;
  std::string arcs_, flash_;
};
