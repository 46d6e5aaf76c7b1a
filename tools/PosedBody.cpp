/*
 * Works out where the bones of a pose stand, bends limbs towards a goal and mirrors whole poses.
 * Places and facings are found by walking up the parents, so a bone has to be turned after those
 * above it.
 */
#include "tools/PosedBody.h"

#include <algorithm>
#include <cmath>

Quat FromTo(Vec3 from, Vec3 to) {
  from = Normalised(from);
  to = Normalised(to);
  float along = Dot(from, to);
  if (along < -0.9999f) return AxisAngle(std::abs(from.y) < 0.9f ? Cross(from, Vec3::Up()) : Vec3::Right(), 180);
  Vec3 axis = Cross(from, to);
  // Adding 1 to the cosine gives the half angle: for 90 degrees the axis has length 1 and w is 1,
  // both 0.707 once normalised.
  return Normalised(Quat{axis.x, axis.y, axis.z, 1 + along});
}

Vec3 Across(Vec3 v, Vec3 axis) {
  return Normalised(v - axis * Dot(v, axis));
}

Vec3 PosedBody::Place(int bone) const {
  if (bone < 0) return {};
  Vec3 rest = Bone(bone).rest + (Bone(bone).alias == "pelvis" ? move : Vec3());
  return Place(Bone(bone).under) + Facing(Bone(bone).under) * rest;
}

void PosedBody::Reach(const char* upperName, const char* lowerName, const char* endName, Vec3 goal, Vec3 joint,
                      bool knee) {
  int upper = Find(upperName), lower = Find(lowerName), end = Find(endName);
  float a = Length(Bone(lower).rest), b = Length(Bone(end).rest);
  Vec3 from = Place(upper), way = goal - from;
  // Keeps the triangle possible and the limb slightly bent: lengths 0.3 and 0.25 allow 0.07 to
  // 0.549.
  float far = std::clamp(Length(way), std::abs(a - b) + 0.02f, (a + b) * 0.998f);
  way = Normalised(way);
  Vec3 out = Across(joint, way);
  // The law of cosines: with 0.3, 0.25 and a distance of 0.4 the joint lies 0.234 along the way
  // and 0.187 out.
  float along = (a * a - b * b + far * far) / (2 * far);
  Vec3 middle = from + way * along + out * std::sqrt(std::max(a * a - along * along, 0.0f));
  Vec3 front = knee ? out : -out;
  auto aim = [&](int bone, int next, Vec3 down) {
    Quat facing = LookRotation(Across(front, down), -down);
    Face(bone, FromTo(facing * Bone(next).rest, down) * facing);
  };
  aim(upper, lower, Normalised(middle - from));
  aim(lower, end, Normalised(from + way * far - middle));
}

Quat InMirror(Quat turn) {
  return {turn.x, -turn.y, -turn.z, turn.w};
}
PosedBody InMirror(const PosedBody& body) {
  PosedBody other = body;
  for (std::size_t i = 0; i < body.turns.size(); ++i) {
    int twin = body.Find(OtherSide(body.Bone(static_cast<int>(i)).alias).c_str());
    other.Turn(twin) = InMirror(body.turns[i]);
  }
  other.move.x = -body.move.x;
  return other;
}
