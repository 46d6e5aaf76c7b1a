#pragma once
#include <vector>

// A curve as settings give it: its keys in the order of their times.
struct CurveKey {
  float time = 0, value = 0, inTangent = 0, outTangent = 0;
};
using Curve = std::vector<CurveKey>;
