#pragma once
#include <array>

#include "engine/base/Maths.h"

struct Place;

// Four by four numbers, column by column, as the graphics card takes them. a * b does first b, then a.
struct Matrix {
  std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  Matrix() = default;
  explicit Matrix(const Place& place);
  Vec3 Point(Vec3 p) const;      // with the shift
  Vec3 Direction(Vec3 d) const;  // without it
  friend bool operator==(const Matrix&, const Matrix&) = default;
};
Matrix operator*(const Matrix& a, const Matrix& b);
Matrix Inverse(const Matrix& matrix);  // a matrix that squeezes space flat gives itself
Matrix Perspective(float fieldOfView, float aspect, float nearPlane, float farPlane);
Matrix Orthographic(float halfWidth, float halfHeight, float nearPlane, float farPlane);
