/*
 * Vector, rotation, colour, easing and noise maths in free functions. They keep no state between
 * calls except the noise's byte table, which is made once; the velocity of SmoothDamp belongs to
 * the caller. Angles go in and come out in degrees and are radians only inside. A length near zero
 * counts as no direction: Normalised then returns a default value, which AxisAngle and
 * LookRotation test for.
 */
#include "engine/base/Maths.h"

#include <array>
#include <numbers>

// Multiplying by it turns radians into degrees, dividing turns degrees into radians.
static constexpr float kDegrees = 180.0f / std::numbers::pi_v<float>;

static constexpr float Dot(Quat a, Quat b) {
  return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

Vec2 Normalised(Vec2 a) {
  float length = Length(a);
  return length > 1e-5f ? a / length : Vec2();
}

Vec3 Normalised(Vec3 a) {
  float length = Length(a);
  return length > 1e-5f ? a / length : Vec3();
}

float Angle(Vec3 a, Vec3 b) {
  float lengths = std::sqrt(SquaredLength(a) * SquaredLength(b));
  if (lengths < 1e-15f) return 90;
  // Rounding can push the quotient just past 1, where acos would give NaN.
  return std::acos(std::clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) * kDegrees;
}

float SignedAngle(Vec3 from, Vec3 to, Vec3 axis) {
  return Dot(axis, Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);
}

// The product turns by b first and by a second, so the order of the factors matters.
Quat operator*(Quat a, Quat b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

// q * v * inverse(q), multiplied out.
Vec3 operator*(Quat q, Vec3 v) {
  // This short form holds only for q of length 1.
  Vec3 axis{q.x, q.y, q.z};
  Vec3 turned = 2.0f * Cross(axis, v);
  return v + turned * q.w + Cross(axis, turned);
}

Quat Normalised(Quat q) {
  float length = std::sqrt(Dot(q, q));
  if (length < 1e-9f) return {};
  return {q.x / length, q.y / length, q.z / length, q.w / length};
}

// Flipping the axis is the inverse only for a quaternion of length 1.
Quat Inverse(Quat q) {
  return {-q.x, -q.y, -q.z, q.w};
}

// Turns about z first, then x, then y. EulerAngles takes apart this very order, so the two must
// change together.
Quat Euler(Vec3 degrees) {
  return AxisAngle({0, 1, 0}, degrees.y) * AxisAngle({1, 0, 0}, degrees.x) * AxisAngle({0, 0, 1}, degrees.z);
}

static float FullTurn(float degrees) {
  float turned = std::fmod(degrees, 360.0f);
  if (turned < 0) turned += 360.0f;
  // fmod keeps the sign, so -90 became 270 above. A tiny negative number plus 360 rounds to 360
  // itself and becomes 0 here; adding 0.0f turns -0 into 0.
  return turned < 360.0f ? turned + 0.0f : 0.0f;
}

Vec3 EulerAngles(Quat q) {
  float sine = std::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
  // Looking straight up or down, y and z turn about the same axis: all of the turn goes to y.
  if (std::abs(sine) > 0.99999f) {
    float y = 2 * std::atan2(q.y, q.w) * kDegrees;
    return {FullTurn(sine > 0 ? 90.0f : -90.0f), FullTurn(y), 0};
  }
  float x = std::asin(sine);
  float y = std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y));
  float z = std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z));
  return {FullTurn(x * kDegrees), FullTurn(y * kDegrees), FullTurn(z * kDegrees)};
}

Quat AxisAngle(Vec3 axis, float degrees) {
  Vec3 unit = Normalised(axis);
  if (unit == Vec3()) return {};
  // Half the angle, because a quaternion acts on both sides of the vector: 90 degrees about y
  // gives {0, 0.7071, 0, 0.7071}.
  float half = degrees / kDegrees / 2;
  float sine = std::sin(half);
  return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quat LookRotation(Vec3 forward, Vec3 up) {
  Vec3 z = Normalised(forward);
  if (z == Vec3()) return {};
  Vec3 x = Normalised(Cross(up, z));
  if (x == Vec3()) x = Normalised(Cross(std::abs(z.y) > 0.9f ? Vec3{0, 0, -z.y} : Vec3::Up(), z));
  Vec3 y = Cross(z, x);
  // From the matrix with these columns: the largest part comes first, since the others are divided by it.
  float trace = x.x + y.y + z.z;
  // The trace is 4w² - 1, so s is 4w and each difference over s gives one of the other parts. In
  // the cases below s is four times x, y or z instead.
  if (trace > 0) {
    float s = std::sqrt(trace + 1) * 2;
    return Normalised(Quat{(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4});
  }
  if (x.x > y.y && x.x > z.z) {
    float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
    return Normalised(Quat{s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s});
  }
  if (y.y > z.z) {
    float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
    return Normalised(Quat{(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s});
  }
  float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
  return Normalised(Quat{(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s});
}

Vec3 TurnedAbout(Vec3 point, Vec3 centre, Vec3 axis, float degrees) {
  return centre + AxisAngle(axis, degrees) * (point - centre);
}

std::uint32_t Packed(Colour colour) {
  // Adding a half makes the cast round to the nearest: 0.5 gives 128. Red lands in the lowest
  // byte.
  auto byte = [](float part) { return static_cast<std::uint32_t>(Clamp01(part) * 255 + 0.5f); };
  return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}

Colour Lerp(Colour a, Colour b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

static constexpr Quat Blend(Quat a, float shareA, Quat b, float shareB) {
  return {a.x * shareA + b.x * shareB, a.y * shareA + b.y * shareB, a.z * shareA + b.z * shareB,
          a.w * shareA + b.w * shareB};
}

Quat Lerp(Quat a, Quat b, float t) {
  t = Clamp01(t);
  // q and -q are the same rotation; where the dot product is negative, b is flipped to take the
  // shorter way.
  return Normalised(Blend(a, 1 - t, b, Dot(a, b) < 0 ? -t : t));
}

Quat Slerp(Quat a, Quat b, float t) {
  t = Clamp01(t);
  float cosine = Dot(a, b);
  float sign = cosine < 0 ? -1.0f : 1.0f;
  cosine = std::abs(cosine);
  // Close together, the sine below nears zero and the division loses its precision, while a
  // straight blend is nearly the same.
  if (cosine > 0.9995f) return Lerp(a, b, t);
  float angle = std::acos(cosine);
  float sine = std::sin(angle);
  return Normalised(Blend(a, std::sin((1 - t) * angle) / sine, b, sign * std::sin(t * angle) / sine));
}

Vec3 Slerp(Vec3 a, Vec3 b, float t) {
  float angle = Angle(a, b);
  if (a == Vec3() || b == Vec3() || angle < 0.01f) return Lerp(a, b, t);
  Vec3 axis = Cross(a, b);
  // Opposite vectors have no cross product to turn about, so an axis at right angles to a is
  // picked, avoiding Up when a is itself nearly vertical.
  if (SquaredLength(axis) < 1e-12f)
    axis = std::abs(a.y) < 0.9f * Length(a) ? Cross(a, Vec3::Up()) : Cross(a, Vec3::Right());
  Vec3 direction = AxisAngle(axis, angle * Clamp01(t)) * Normalised(a);
  // Direction and length move separately: halfway from length 1 to length 3 it is 2.
  return direction * Lerp(Length(a), Length(b), t);
}

static float ShortTurn(float from, float to) {
  // From 10 to 350 the full turn is 340, so the short one is -20. LerpAngle adds it to a and
  // doesn't wrap: halfway from 350 to 10 is 360.
  float turn = FullTurn(to - from);
  return turn > 180 ? turn - 360 : turn;
}

float LerpAngle(float a, float b, float t) {
  return a + ShortTurn(a, b) * Clamp01(t);
}

float SmoothStep(float a, float b, float t) {
  t = Clamp01(t);
  return a + (b - a) * (3 * t * t - 2 * t * t * t);
}

float MoveTowards(float from, float to, float most) {
  return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float most) {
  float distance = Distance(from, to);
  // The test for zero matters when most is negative, which moves away from the goal: it keeps the
  // division from being by zero.
  return distance <= most || distance == 0 ? to : from + (to - from) * (most / distance);
}

Quat RotateTowards(Quat from, Quat to, float mostDegrees) {
  // The dot product is the cosine of half the angle between the rotations, hence the 2; abs picks
  // the shorter way.
  float angle = 2 * std::acos(std::min(std::abs(Dot(from, to)), 1.0f)) * kDegrees;
  return angle <= mostDegrees ? to : Slerp(from, to, mostDegrees / angle);
}

// A spring that comes to rest without swinging: x'' = -2 omega x' - omega^2 x, with x the way from the goal.
template <class Value, class Past>
static Value Damp(Value value, Value goal, Value& velocity, float smoothTime, float seconds, Past past) {
  if (seconds <= 0) return value;
  if (smoothTime <= 0) {
    velocity = {};
    return goal;
  }
  float omega = 2 / smoothTime;
  float x = omega * seconds;
  float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // nearly e^-x
  Value change = value - goal;
  // The exact solution is (x + (v + omega x) t) e^-(omega t); push is its part that grows with
  // time.
  Value push = (velocity + omega * change) * seconds;
  velocity = (velocity - omega * push) * decay;
  Value next = goal + (change + push) * decay;
  // past compares the way to the goal before the step with the way beyond it afterwards. The same
  // direction means the goal was overshot, so the value stops there.
  if (!past(goal - value, next - goal)) return next;
  velocity = {};
  return goal;
}

float SmoothDamp(float value, float goal, float& velocity, float smoothTime, float seconds) {
  return Damp(value, goal, velocity, smoothTime, seconds, [](float way, float over) { return way * over > 0; });
}

Vec3 SmoothDamp(Vec3 value, Vec3 goal, Vec3& velocity, float smoothTime, float seconds) {
  return Damp(value, goal, velocity, smoothTime, seconds, [](Vec3 way, Vec3 over) { return Dot(way, over) > 0; });
}

// A fixed shuffle of 0 to 255, by a small multiplicative generator.
static std::array<unsigned char, 256> ShuffledBytes() {
  std::array<unsigned char, 256> bytes{};
  for (unsigned i = 0; i < 256; ++i) bytes[i] = static_cast<unsigned char>(i);
  unsigned state = 1;
  for (unsigned i = 255; i > 0; --i) {
    state = state * 1664525u + 1013904223u;
    // Unsigned overflow is part of the generator, and its low bits repeat soonest, hence the
    // shift. The state starts the same in each run, so the noise does too.
    std::swap(bytes[i], bytes[(state >> 8) % (i + 1)]);
  }
  return bytes;
}

static float Slope(int x, int y, float dx, float dy) {
  static const std::array<unsigned char, 256> bytes = ShuffledBytes();
  // The mask also takes negative cells, -1 becoming 255, and makes the pattern repeat after 256
  // cells.
  unsigned hash = bytes[(bytes[static_cast<unsigned>(x) & 255u] + static_cast<unsigned>(y)) & 255u];
  float angle = static_cast<float>(hash) / 256.0f * 2 * std::numbers::pi_v<float>;
  return std::cos(angle) * dx + std::sin(angle) * dy;
}

float PerlinNoise(float x, float y) {
  float left = std::floor(x), low = std::floor(y);
  float dx = x - left, dy = y - low;
  int column = static_cast<int>(left), row = static_cast<int>(low);
  // Its first and second derivatives are zero at 0 and 1, so no creases show between cells.
  auto fade = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
  float lower = Lerp(Slope(column, row, dx, dy), Slope(column + 1, row, dx - 1, dy), fade(dx));
  float upper = Lerp(Slope(column, row + 1, dx, dy - 1), Slope(column + 1, row + 1, dx - 1, dy - 1), fade(dx));
  // With slopes of length 1 the blend stays within about 0.7071 either way, which this maps to 0
  // to 1. At whole coordinates the result is 0.5.
  return Clamp01(Lerp(lower, upper, fade(dy)) * 0.7071f + 0.5f);
}

int RoundToEven(float value) {
  // In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
  return static_cast<int>(std::nearbyint(value));
}
