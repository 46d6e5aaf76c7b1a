/*
 * Builds and combines the matrices that take points from a model's space to the world and on to
 * the screen. The numbers lie column by column, so m[column * 4 + row] is one cell and m[12] to
 * m[14] hold the shift. Both projections look along positive z and bring the depths between the
 * near and the far plane to -1 to 1, as OpenGL expects by default.
 */
#include "engine/render/Matrix.h"

#include <cmath>
#include <numbers>

#include "engine/scene/SceneObject.h"

Matrix::Matrix(const Place& place) {
  // Each column is where one axis of the object ends up, scaled before it is turned. A scale of 2
  // along x makes the first column twice as long and leaves the others alone.
  const Vec3 right = place.rotation * Vec3::Right() * place.scale.x;
  const Vec3 up = place.rotation * Vec3::Up() * place.scale.y;
  const Vec3 forward = place.rotation * Vec3::Forward() * place.scale.z;
  const Vec3& at = place.position;
  m = {right.x, right.y, right.z, 0, up.x, up.y, up.z, 0, forward.x, forward.y, forward.z, 0, at.x, at.y, at.z, 1};
}

Vec3 Matrix::Point(Vec3 p) const {
  // The bottom row is left out and nothing is divided by w, so this suits places but not the
  // result of Perspective.
  return Direction(p) + Vec3{m[12], m[13], m[14]};
}

Vec3 Matrix::Direction(Vec3 d) const {
  return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
          m[2] * d.x + m[6] * d.y + m[10] * d.z};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
  Matrix result;
  for (std::size_t column = 0; column < 4; ++column)
    for (std::size_t row = 0; row < 4; ++row) {
      float sum = 0;
      // Row of a times column of b: b meets the point first.
      for (std::size_t i = 0; i < 4; ++i) sum += a.m[i * 4 + row] * b.m[column * 4 + i];
      result.m[column * 4 + row] = sum;
    }
  return result;
}

Matrix Inverse(const Matrix& matrix) {
  const auto& m = matrix.m;
  // The minors of the upper and the lower two rows.
  const float s0 = m[0] * m[5] - m[1] * m[4], s1 = m[0] * m[9] - m[1] * m[8], s2 = m[0] * m[13] - m[1] * m[12];
  const float s3 = m[4] * m[9] - m[5] * m[8], s4 = m[4] * m[13] - m[5] * m[12], s5 = m[8] * m[13] - m[9] * m[12];
  const float c0 = m[2] * m[7] - m[3] * m[6], c1 = m[2] * m[11] - m[3] * m[10], c2 = m[2] * m[15] - m[3] * m[14];
  const float c3 = m[6] * m[11] - m[7] * m[10], c4 = m[6] * m[15] - m[7] * m[14], c5 = m[10] * m[15] - m[11] * m[14];
  // The determinant, put together from the pairs of minors above.
  const float whole = s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0;
  // Without this the next line would divide by zero, as with a scale of 0 along one axis.
  if (whole == 0) return matrix;
  const float f = 1 / whole;
  Matrix result;
  result.m = {(m[5] * c5 - m[9] * c4 + m[13] * c3) * f,   (-m[1] * c5 + m[9] * c2 - m[13] * c1) * f,
              (m[1] * c4 - m[5] * c2 + m[13] * c0) * f,   (-m[1] * c3 + m[5] * c1 - m[9] * c0) * f,
              (-m[4] * c5 + m[8] * c4 - m[12] * c3) * f,  (m[0] * c5 - m[8] * c2 + m[12] * c1) * f,
              (-m[0] * c4 + m[4] * c2 - m[12] * c0) * f,  (m[0] * c3 - m[4] * c1 + m[8] * c0) * f,
              (m[7] * s5 - m[11] * s4 + m[15] * s3) * f,  (-m[3] * s5 + m[11] * s2 - m[15] * s1) * f,
              (m[3] * s4 - m[7] * s2 + m[15] * s0) * f,   (-m[3] * s3 + m[7] * s1 - m[11] * s0) * f,
              (-m[6] * s5 + m[10] * s4 - m[14] * s3) * f, (m[2] * s5 - m[10] * s2 + m[14] * s1) * f,
              (-m[2] * s4 + m[6] * s2 - m[14] * s0) * f,  (m[2] * s3 - m[6] * s1 + m[10] * s0) * f};
  return result;
}

Matrix Perspective(float fieldOfView, float aspect, float nearPlane, float farPlane) {
  // The angle is in degrees from bottom to top, and 360 halves it as well as turning it into
  // radians: 90 gives tan(45°), so f is 1.
  const float f = 1 / std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
  const float depth = farPlane - nearPlane;
  Matrix result;
  // The 1 in the third column puts z into w, which makes far things small. With planes at 1 and 3,
  // z = 1 gives (2 - 3) / 1 = -1 and z = 3 gives (6 - 3) / 3 = 1.
  result.m = {
      f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (farPlane + nearPlane) / depth, 1, 0, 0, -2 * farPlane * nearPlane / depth,
      0};
  return result;
}

Matrix Orthographic(float halfWidth, float halfHeight, float nearPlane, float farPlane) {
  const float depth = farPlane - nearPlane;
  Matrix result;
  // Here w stays 1, so size doesn't depend on depth. With planes at 1 and 3, z becomes z - 2,
  // again -1 to 1.
  result.m = {
      1 / halfWidth, 0, 0, 0, 0, 1 / halfHeight, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(farPlane + nearPlane) / depth, 1};
  return result;
}
