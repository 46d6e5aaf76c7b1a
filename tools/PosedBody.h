#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "tools/ModelMaker.h"

// The skeleton in one pose.
class PosedBody {
 public:
  explicit PosedBody(const Skeleton& skeleton) : skeleton_(skeleton), turns(skeleton.bones().size()) {}

  int Find(const char* alias) const { return skeleton_.Find(alias); }
  const BoneMade& Bone(int bone) const { return skeleton_.bones()[bone]; }
  Quat& Turn(int bone) { return turns[bone]; }
  Quat Facing(int bone) const { return bone < 0 ? Quat() : Facing(Bone(bone).under) * turns[bone]; }
  Vec3 Place(int bone) const;
  void Face(int bone, Quat facing) { Turn(bone) = Inverse(Facing(Bone(bone).under)) * facing; }

  // Bends a limb so that its end reaches a place. The joint sticks out to one side; knees fold the lower part back,
  // elbows fold it forward.
  void Reach(const char* upperName, const char* lowerName, const char* endName, Vec3 goal, Vec3 joint, bool knee);

  const Skeleton& skeleton_;
  std::vector<Quat> turns;
  Vec3 move;  // of the pelvis
};

Quat InMirror(Quat turn);
PosedBody InMirror(const PosedBody& body);  // what its right side did, its left side does
Quat FromTo(Vec3 from, Vec3 to);            // the shortest turn from one direction to the other
Vec3 Across(Vec3 v, Vec3 axis);             // what of it stands square to the axis
