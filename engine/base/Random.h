#pragma once
#include <cstdint>

#include "engine/base/Maths.h"

// The one generator of the run. Its start is different each time unless a seed is given.
namespace Random {
void Seed(std::uint64_t seed);
int Whole(int from, int to);       // from <= n < to; from when both are equal
float Real(float from, float to);  // both ends are possible
Vec2 InUnitDisc();
Vec3 InUnitSphere();
}  // namespace Random
