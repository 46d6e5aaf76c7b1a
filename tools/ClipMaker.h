#pragma once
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
// second half. Without a skeleton, names are paths of objects and moves are places.
class ClipMaker {
 public:
  ClipMaker(std::vector<Json> poses, const Skeleton* skeleton) : poses_(std::move(poses)), skeleton_(skeleton) {}
  std::unique_ptr<Clip> Make(const std::string& name, Json text, std::string& error) const;
  Json PoseNamed(std::string_view name) const;

 private:
  std::vector<Json> poses_;  // lists of them; the first that has a name counts
  const Skeleton* skeleton_;
};

// The clips of a ".moves" file: {"uses": ["Human.moves"], "poses": {...}, "clips": {...}}
struct Moves {
  std::vector<std::string> uses;  // files beside it whose clips and poses belong to it too
  std::vector<std::unique_ptr<Clip>> clips;
  std::vector<Strike> strikes;  // their clips stand above
  const Clip* Find(std::string_view name) const;
};
bool ReadMoves(const std::string& file, Moves& moves, std::string& error);
