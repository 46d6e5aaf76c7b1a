#pragma once
#include "engine/base/Bounds.h"
#include "engine/base/Maths.h"

// A box or a capsule in the world, and what can be asked of two of them. Knows nothing of scenes.
struct Solid {
  enum class Kind { Box, Capsule };

  static Solid Box(Vec3 centre, Vec3 halfSize, Quat rotation);
  static Solid Capsule(Vec3 from, Vec3 to, float radius);  // between the centres of its round ends
  static Solid Sphere(Vec3 centre, float radius) { return Capsule(centre, centre, radius); }

  Bounds Outline() const;
  Vec3 ToLocal(Vec3 point) const;  // a box's own axes, from its centre
  Vec3 ToWorld(Vec3 point) const;

  Kind kind = Kind::Box;
  Vec3 centre;
  Vec3 half;         // box
  Vec3 axes[3];      // box: where its x, y and z point
  Vec3 along;        // capsule: from its centre to the centre of its upper end
  float radius = 0;  // capsule
};

// How two solids lie to each other.
struct Gap {
  float distance;  // below zero: how deep they are in each other
  Vec3 normal;     // from the second toward the first, the shortest way out
  Vec3 point;      // on the second's surface
};
Gap GapBetween(const Solid& first, const Solid& second);

bool Overlap(const Solid& a, const Solid& b);

// The distance to where a ray enters the solid; below zero when it misses or starts inside. A start on the surface
// that runs inward gives 0. The direction has length 1.
float RayDistance(const Solid& solid, Vec3 origin, Vec3 direction, float length);
// The same for a box that moves; 0 when they overlap at its start.
float SweepDistance(const Solid& solid, const Solid& box, Vec3 direction, float length);
