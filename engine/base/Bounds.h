/*
 * Keeps a box as its lowest and highest corner, so that it can grow point by point out of Nothing.
 */
#pragma once
#include "engine/base/Maths.h"

// A box along the world's axes.
struct Bounds {
  Vec3 low, high;

  // Holds nothing, until something is included.
  static constexpr Bounds Nothing() { return {Vec3::One() * 1e30f, Vec3::One() * -1e30f}; }
  // One axis is enough: Nothing has low above high on all three, and Include sets them together.
  constexpr bool HoldsNothing() const { return low.x > high.x; }

  static constexpr Bounds Around(Vec3 centre, Vec3 halfSize) { return {centre - halfSize, centre + halfSize}; }
  constexpr Bounds Grown(float by) const { return {low - Vec3::One() * by, high + Vec3::One() * by}; }
  constexpr Vec3 Centre() const { return (low + high) * 0.5f; }
  constexpr Vec3 Size() const { return high - low; }
  constexpr Vec3 HalfSize() const { return (high - low) * 0.5f; }
  // Points on the surface count as inside.
  constexpr bool Contains(Vec3 p) const {
    return p.x >= low.x && p.y >= low.y && p.z >= low.z && p.x <= high.x && p.y <= high.y && p.z <= high.z;
  }
  // The first point included in Nothing becomes both corners, a box of size 0.
  constexpr void Include(Vec3 p) {
    low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
  }
  friend constexpr bool operator==(Bounds, Bounds) = default;
};
