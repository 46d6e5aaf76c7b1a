/*
 * Samples a keyframed curve: it finds the two keys around the time and blends them with a cubic
 * whose slopes at both ends are the keys' tangents.
 */
#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>

float ValueAt(const Curve& curve, float time) {
  if (curve.empty()) return std::clamp(time, 0.0f, 1.0f);
  // Strictly later, so of keys that share a time the last becomes a, and length below can't be
  // zero.
  auto after = std::find_if(curve.begin(), curve.end(), [&](const CurveKey& key) { return key.time > time; });
  if (after == curve.begin()) return curve.front().value;
  if (after == curve.end()) return curve.back().value;
  const CurveKey &a = after[-1], &b = *after;
  if (!std::isfinite(a.outTangent) || !std::isfinite(b.inTangent)) return a.value;  // a step
  const float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.outTangent + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * length * b.inTangent;
}
