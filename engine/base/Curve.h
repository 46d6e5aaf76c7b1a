#pragma once
#include <vector>

#include "engine/base/Describe.h"

// A curve: its keys in the order of their times.
struct CurveKey {
  float time = 0, value = 0, inTangent = 0, outTangent = 0;
};
DESCRIBE(CurveKey, time, value, inTangent, outTangent)
using Curve = std::vector<CurveKey>;

// Before the first and beyond the last key it keeps that key's value. A curve without keys is straight: 0 at 0, 1 at 1.
float ValueAt(const Curve& curve, float time);
