#pragma once
#include "engine/base/Bounds.h"
#include "engine/base/Maths.h"

// A box or a capsule in the world, and what can be asked of two of them. Knows nothing of scenes.
struct Solid {
  enum class Kind { Box, Capsule };

  static Solid Box(Vec3 centre, Vec3 halfSize, Quat rotation);
  static Solid Capsule(Vec3 centre, Vec3 along, float radius);
  static Solid Sphere(Vec3 centre, float radius) { return Capsule(centre, {}, radius); }

  Bounds Outline() const;
  Vec3 InAxes(Vec3 direction) const {
    return {Dot(direction, axes[0]), Dot(direction, axes[1]), Dot(direction, axes[2])};
  }
  float Reach(Vec3 direction) const;  // from the centre to the outermost point that way

  Kind kind = Kind::Box;
  Vec3 centre;
  Vec3 half;                    // of a box along its axes
  Vec3 axes[3] = {{}, {}, {}};  // of a box
  Vec3 along;                   // of a capsule: from its centre to the centre of its upper end
  float radius = 0;             // of a capsule
};

// How two solids lie to each other.
struct Gap {
  float distance;  // below zero: how deep they are in each other
  Vec3 normal;     // from the second toward the first, the shortest way out
  Vec3 point;      // on the second's surface
};
Gap GapBetween(const Solid& first, const Solid& second);

// How far the first must go along the normal to be clear of the second.
float DepthAlong(Vec3 normal, const Solid& first, const Solid& second);

constexpr float kMiss = -1;

// How far a ray runs until it enters the solid. One that starts inside misses; one that starts on the surface and runs
// inward gives 0. The direction has length 1.
float RayDistance(const Solid& solid, Vec3 origin, Vec3 direction, float length);

// The same for a box that moves; 0 when they overlap at its start.
float SweepDistance(const Solid& solid, const Solid& box, Vec3 direction, float length);
