/*
 * Turns a share of time into a share of the way. Eased keeps the share within 0 and 1, splits the
 * kind's number into a family and a direction, and derives the ways out and in-out from the
 * family's way in. The order of the enum is therefore part of the calculation.
 */
#include "engine/animation/Easing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

static constexpr float kPi = std::numbers::pi_v<float>;

static float Bounced(float t) {
  // Four parabolas that meet at height 1: at t = 1 / 2.75 the first gives 7.5625 / 7.5625.
  constexpr float kSlope = 7.5625f, kPart = 2.75f;
  if (t < 1 / kPart) return kSlope * t * t;
  if (t < 2 / kPart) return kSlope * (t - 1.5f / kPart) * (t - 1.5f / kPart) + 0.75f;
  if (t < 2.5f / kPart) return kSlope * (t - 2.25f / kPart) * (t - 2.25f / kPart) + 0.9375f;
  return kSlope * (t - 2.625f / kPart) * (t - 2.625f / kPart) + 0.984375f;
}

// The kinds that come as in, out and in-out are known by their way in.
static float In(int family, float t) {
  switch (family) {
    case 0:
      return t * t;
    case 1:
      return t * t * t;
    case 2:
      return t * t * t * t;
    case 3:
      return t * t * t * t * t;
    case 4:
      return 1 - std::cos(t * kPi / 2);
    case 5:
      // The power alone would start at about 0.001 instead of 0.
      return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
    case 6:
      return 1 - std::sqrt(std::max(1 - t * t, 0.0f));
    case 7:
      return 1 - Bounced(1 - t);
    case 8:
      return t * t * (2.70158f * t - 1.70158f);
    default: {
      if (t <= 0 || t >= 1) return t;
      constexpr float kPeriod = 0.3f;
      return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - kPeriod / 4) * 2 * kPi / kPeriod);
    }
  }
}

static float Sprung(float t) {
  float swing = std::sin(t * kPi * (0.2f + 2.5f * t * t * t));
  return (swing * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

float Eased(Easing kind, float share) {
  float t = std::clamp(share, 0.0f, 1.0f);
  if (kind == Easing::Linear) return t;
  if (kind == Easing::Spring) return Sprung(t);
  int number = static_cast<int>(kind);
  // Linear and Spring interrupt the groups of three. OutBack is 27, so it becomes 25: family 8,
  // remainder 1.
  if (number > static_cast<int>(Easing::Spring)) number -= 2;
  int family = number / 3;
  if (number % 3 == 0) return In(family, t);
  if (number % 3 == 1) return 1 - In(family, 1 - t);
  // The second half mirrors the first: InOutQuad at 0.75 gives 1 - 0.25 / 2 = 0.875.
  return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
}
