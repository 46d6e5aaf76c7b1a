#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/render/Mesh.h"

// A bone as descriptions name it: "armL" for "Bip001 L UpperArm".
struct BoneMade {
  std::string alias, name;
  int under = -1;  // its parent; -1: the model
  Vec3 rest;       // from the parent
  Vec3 place;      // in the model
};

// The skeleton that all bipeds share. Its bones rest without any rotation, the arms hanging down.
class Skeleton {
 public:
  static Skeleton Biped();
  static Skeleton Stiff(std::string alias = {});  // for things: one bone, at their origin

  int Find(std::string_view alias) const;  // -1 when there is none
  // Moves bones of the biped and adds others:
  // {"head": [0, 0.1, 0], "tail": {"under": "pelvis", "at": [0, 0, -0.1]}}. One side's bones go for both.
  bool Change(Json bones, std::string& error);
  std::string PathOf(int bone) const;  // from the model
  const std::vector<BoneMade>& bones() const { return bones_; }

 private:
  void Add(std::string alias, std::string name, std::string_view under, Vec3 rest);
  void AddPair(const std::string& alias, const std::string& name, std::string_view under, Vec3 rest);
  void FindPlaces();
  std::vector<BoneMade> bones_;
};

std::string OtherSide(const std::string& alias);  // "armL" and "armR"; others stay

// Builds a mesh from lists of shapes on bones:
//   {"tube": [["chest", 0, 0.1, 0, 0.14, 0.1], ["pelvis", ...]], "colour": "#AABBCC"}: rings of two radii, joined
//   smoothly; a seventh entry is a ring's own colour
//   {"ball": ["head", 0, 0.1, 0, 0.1, 0.12, 0.1]}, {"box": ["chest", 0, 0, 0, 0.2, 0.3, 0.1], "turn": [0, 45, 0]}
// All take "mirror" (again on the other side) and "look" ("face": shadows hardly show on it, "fine": without an
// outline, "glow", "ground" with its grain and puddles); tubes also "twist", "square" (above 2 for corners), "sides",
// "smooth", "open" (without ends, such as a skirt) and "swing" (how much its lower end goes with the legs, 0 to 1).
// Colours may have names, which may stand for other names. "repeat": {"times": [3, 1, 2], "step": [4, 0, 5]} sets a
// shape up in rows.
bool BuildMesh(const std::vector<Json>& lists, Json colours, const Skeleton& skeleton, Mesh& mesh,
               std::vector<std::string>& looks, std::string& error);

bool ToVec3(Json json, Vec3& value);
