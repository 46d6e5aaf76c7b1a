/*
 * Draws whole numbers, reals and points from one shared 64-bit generator, so after a given Seed
 * the results depend on the order of calls.
 */
#include "engine/base/Random.h"

#include <random>

static std::mt19937_64& Generator() {
  static std::mt19937_64 generator{std::random_device{}()};
  return generator;
}

void Random::Seed(std::uint64_t seed) {
  Generator().seed(seed);
}

int Random::Whole(int from, int to) {
  if (from == to) return from;
  if (from > to) return Whole(to, from);
  // Widened to 64 bits, since to - from can exceed the range of int.
  auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(to) - from);
  return static_cast<int>(from + static_cast<std::int64_t>(Generator()() % span));
}

float Random::Real(float from, float to) {
  // Float holds whole numbers up to 2^24 exactly, so both ends come out.
  constexpr std::uint64_t steps = 1u << 24;
  return Lerp(from, to, static_cast<float>(Generator()() % (steps + 1)) / static_cast<float>(steps));
}

Vec2 Random::InUnitDisc() {
  while (true) {
    Vec2 point{Real(-1, 1), Real(-1, 1)};
    if (Length(point) <= 1) return point;
  }
}

Vec3 Random::InUnitSphere() {
  while (true) {
    Vec3 point{Real(-1, 1), Real(-1, 1), Real(-1, 1)};
    if (Length(point) <= 1) return point;
  }
}
