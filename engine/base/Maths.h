#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

// Vectors, rotations and colours in a left-handed space: x right, y up, z forward. Angles are degrees.

struct Vec2 {
  float x = 0, y = 0;
  friend constexpr bool operator==(Vec2, Vec2) = default;
};
constexpr Vec2 operator+(Vec2 a, Vec2 b) {
  return {a.x + b.x, a.y + b.y};
}
constexpr Vec2 operator-(Vec2 a, Vec2 b) {
  return {a.x - b.x, a.y - b.y};
}
constexpr Vec2 operator-(Vec2 a) {
  return {-a.x, -a.y};
}
constexpr Vec2 operator*(Vec2 a, float f) {
  return {a.x * f, a.y * f};
}
constexpr Vec2 operator*(float f, Vec2 a) {
  return a * f;
}
constexpr Vec2 operator/(Vec2 a, float f) {
  return {a.x / f, a.y / f};
}
constexpr Vec2& operator+=(Vec2& a, Vec2 b) {
  return a = a + b;
}
constexpr Vec2& operator-=(Vec2& a, Vec2 b) {
  return a = a - b;
}
constexpr float Dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}
inline float Length(Vec2 a) {
  return std::sqrt(Dot(a, a));
}
Vec2 Normalised(Vec2 a);  // the zero vector stays zero

struct Vec3 {
  float x = 0, y = 0, z = 0;
  static constexpr Vec3 Up() { return {0, 1, 0}; }
  static constexpr Vec3 Forward() { return {0, 0, 1}; }
  static constexpr Vec3 Right() { return {1, 0, 0}; }
  static constexpr Vec3 One() { return {1, 1, 1}; }
  friend constexpr bool operator==(Vec3, Vec3) = default;
};
constexpr Vec3 operator+(Vec3 a, Vec3 b) {
  return {a.x + b.x, a.y + b.y, a.z + b.z};
}
constexpr Vec3 operator-(Vec3 a, Vec3 b) {
  return {a.x - b.x, a.y - b.y, a.z - b.z};
}
constexpr Vec3 operator-(Vec3 a) {
  return {-a.x, -a.y, -a.z};
}
constexpr Vec3 operator*(Vec3 a, float f) {
  return {a.x * f, a.y * f, a.z * f};
}
constexpr Vec3 operator*(float f, Vec3 a) {
  return a * f;
}
constexpr Vec3 operator/(Vec3 a, float f) {
  return {a.x / f, a.y / f, a.z / f};
}
constexpr Vec3& operator+=(Vec3& a, Vec3 b) {
  return a = a + b;
}
constexpr Vec3& operator-=(Vec3& a, Vec3 b) {
  return a = a - b;
}
constexpr Vec3& operator*=(Vec3& a, float f) {
  return a = a * f;
}
constexpr Vec3 Scaled(Vec3 a, Vec3 b) {
  return {a.x * b.x, a.y * b.y, a.z * b.z};
}
// The opposite; what would be divided by 0 is 0.
constexpr Vec3 Unscaled(Vec3 a, Vec3 b) {
  return {b.x != 0 ? a.x / b.x : 0, b.y != 0 ? a.y / b.y : 0, b.z != 0 ? a.z / b.z : 0};
}
constexpr float Dot(Vec3 a, Vec3 b) {
  return a.x * b.x + a.y * b.y + a.z * b.z;
}
constexpr Vec3 Cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
constexpr float SquaredLength(Vec3 a) {
  return Dot(a, a);
}
inline float Length(Vec3 a) {
  return std::sqrt(Dot(a, a));
}
inline float Distance(Vec3 a, Vec3 b) {
  return Length(a - b);
}
Vec3 Normalised(Vec3 a);                           // the zero vector stays zero
float Angle(Vec3 a, Vec3 b);                       // 0 to 180; 90 with a zero vector
float SignedAngle(Vec3 from, Vec3 to, Vec3 axis);  // positive to the right seen from above for axis up

struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  friend constexpr bool operator==(Quat, Quat) = default;
};
Quat operator*(Quat a, Quat b);  // first b, then a
Vec3 operator*(Quat q, Vec3 v);
Quat Normalised(Quat q);  // all zero gives no rotation
Quat Inverse(Quat q);
Quat Euler(Vec3 degrees);  // turns z about world z, then x about world x, then y about world y
Vec3 EulerAngles(Quat q);  // each in [0, 360)
Quat AxisAngle(Vec3 axis, float degrees);
Quat LookRotation(Vec3 forward, Vec3 up = Vec3::Up());  // the zero vector gives no rotation
Vec3 TurnedAbout(Vec3 point, Vec3 centre, Vec3 axis, float degrees);

struct Colour {
  float r = 1, g = 1, b = 1, a = 1;
  friend constexpr bool operator==(Colour, Colour) = default;
};
constexpr Colour operator*(Colour a, Colour b) {
  return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}
std::uint32_t Packed(Colour colour);  // four bytes, red in the lowest

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // x and y are the lower left corner
  constexpr bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  friend constexpr bool operator==(Rect, Rect) = default;
};

// What is no number gives 0.
constexpr float Clamp01(float t) {
  return t > 0 ? (t < 1 ? t : 1.0f) : 0.0f;
}

// A share that is always between 0 and 1, whatever is written to it.
class Fraction {
 public:
  constexpr Fraction(float share = 0) : share_(Clamp01(share)) {}
  constexpr operator float() const { return share_; }
  constexpr Fraction& operator+=(float more) { return *this = Fraction(share_ + more); }
  constexpr Fraction& operator-=(float less) { return *this = Fraction(share_ - less); }

 private:
  float share_;
};

// Blends: the share t is clamped to 0..1.
constexpr float Lerp(float a, float b, float t) {
  return a + (b - a) * Clamp01(t);
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) {
  return a + (b - a) * Clamp01(t);
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) {
  return a + (b - a) * Clamp01(t);
}
Colour Lerp(Colour a, Colour b, float t);
Quat Lerp(Quat a, Quat b, float t);  // blend of the four numbers, normalised; the shorter way
Quat Slerp(Quat a, Quat b, float t);
Vec3 Slerp(Vec3 a, Vec3 b, float t);         // turns the direction and blends the length
float LerpAngle(float a, float b, float t);  // the shorter way round
float SmoothStep(float a, float b, float t);

float MoveTowards(float from, float to, float most);
Vec3 MoveTowards(Vec3 from, Vec3 to, float most);
Quat RotateTowards(Quat from, Quat to, float mostDegrees);

// Critically damped approach without overshoot. Pass the frame time of the moment; smooth time 0 arrives at once.
float SmoothDamp(float value, float goal, float& velocity, float smoothTime, float seconds);
Vec3 SmoothDamp(Vec3 value, Vec3 goal, Vec3& velocity, float smoothTime, float seconds);

float PerlinNoise(float x, float y);  // 0..1
int RoundToEven(float value);         // halves go to the even neighbour
