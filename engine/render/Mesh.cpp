/*
 * Builds triangle meshes from simple shapes and keeps what is derived from them: bounds, bounds
 * for each bone, and a chain of coarser copies. A shape adds its corners in rows, AddRows joins
 * the rows with triangles, and EndShape brings the last piece's length and the derived values up
 * to date. Changed drops the coarser copies, and Within makes them anew when they are asked for.
 * The destructor has the card's memory forget the mesh.
 */
#include "engine/render/Mesh.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/render/CardMemory.h"
#include "engine/render/CoarseMesh.h"

Mesh::~Mesh() {
  CardMemory::Forget(*this);
}

void Mesh::Changed() {
  ++version_;
  // Frees the whole chain of coarser meshes, so references that Within gave out earlier end here.
  coarse_.reset();
  bounds_ = {};
  // One entry for each bind pose. A bone that moves no corner keeps Nothing, and a mesh without
  // bind poses has an empty list.
  boneBounds_.assign(bindPoses.size(), Bounds::Nothing());
  if (vertices.empty()) return;
  bounds_ = {vertices[0].position, vertices[0].position};
  for (const MeshVertex& vertex : vertices) {
    bounds_.Include(vertex.position);
    for (std::size_t i = 0; i < 4; ++i)
      if (vertex.weights[i] && vertex.bones[i] < boneBounds_.size())
        boneBounds_[vertex.bones[i]].Include(vertex.position);
  }
}

const Mesh& Mesh::Within(float distance) const {
  constexpr float kFinest = 0.005f, kCoarsest = 0.04f;  // each is twice as coarse as the one before it
  // The steps are 0.005, 0.01, 0.02 and 0.04. A distance of 0.012 passes the finest mesh and the
  // first step, then stops at 0.01, because 0.02 would be too much.
  const float next = std::max(moved_ * 2, kFinest);
  if (distance < next || next > kCoarsest) return *this;
  if (!coarse_) {
    // Each step is made from the one before it, not from the finest mesh, and is kept until
    // Changed.
    coarse_ = CoarseMesh(*this, next);
    coarse_->moved_ = next;
  }
  return coarse_->Within(distance);
}

void Mesh::FindNormals() {
  for (MeshVertex& vertex : vertices) vertex.normal = {};
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    MeshVertex &a = vertices[indices[i]], &b = vertices[indices[i + 1]], &c = vertices[indices[i + 2]];
    // Its length is twice the triangle's area, so large triangles weigh more in the sum. Corners
    // at the same position but with separate entries aren't joined, which keeps an edge between
    // them hard.
    const Vec3 across = Cross(b.position - a.position, c.position - a.position);
    for (MeshVertex* corner : {&a, &b, &c}) corner->normal += across;
  }
  for (MeshVertex& vertex : vertices) vertex.normal = Normalised(vertex.normal);
}

// Shapes.

namespace {

constexpr int kAround = 20;  // corners of a round outline

Vec2 OnCircle(int step) {
  const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(step) / kAround;
  return {std::cos(angle), std::sin(angle)};
}

}  // namespace

void Mesh::BeginPiece() {
  // Triangles added before the first call become a piece of their own. After a box of 36 indices
  // the pieces are {0, 36} and {36, 0}, and the next shape fills in the second length.
  if (pieces.empty() && !indices.empty()) pieces.push_back({0, static_cast<std::uint32_t>(indices.size())});
  pieces.push_back({static_cast<std::uint32_t>(indices.size()), 0});
}

void Mesh::AddCorner(Vec3 position, Vec3 normal, Vec2 uv, const Paint& paint) {
  vertices.push_back({position, normal, uv, Packed(paint.colour), {paint.bone, 0, 0, 0}, {255, 0, 0, 0}});
}

// Joins rows of corners, each going around clockwise seen from the last row's end.
void Mesh::AddRows(std::size_t first, int rows, int columns) {
  for (int row = 0; row + 1 < rows; ++row)
    for (int column = 0; column + 1 < columns; ++column) {
      // With two rows of two, a = 0 and b = 2, which gives the triangles 0, 2, 3 and 0, 3, 1. A
      // row needs its end corner spelled out, as the last column isn't joined to the first.
      const auto a = static_cast<std::uint32_t>(first) + static_cast<std::uint32_t>(row * columns + column);
      const auto b = a + static_cast<std::uint32_t>(columns);
      indices.insert(indices.end(), {a, b, b + 1, a, b + 1, a + 1});
    }
  EndShape();
}

void Mesh::EndShape() {
  // Counts from the start of the piece, so several shapes can share one.
  if (!pieces.empty()) pieces.back().indices = static_cast<std::uint32_t>(indices.size()) - pieces.back().firstIndex;
  Changed();
}

void Mesh::AddPlate(Vec3 centre, Vec2 size, Quat rotation, Paint paint) {
  const std::size_t first = vertices.size();
  for (float z : {-0.5f, 0.5f})
    for (float x : {-0.5f, 0.5f})
      AddCorner(centre + rotation * Vec3{x * size.x, 0, z * size.y}, rotation * Vec3::Up(), {x + 0.5f, z + 0.5f},
                paint);
  AddRows(first, 2, 2);
}

void Mesh::AddBox(Vec3 centre, Vec3 size, Quat rotation, Paint paint) {
  // Up, down, and the four sides around.
  for (Vec3 turn : {Vec3{0, 0, 0}, {180, 0, 0}, {90, 0, 0}, {90, 90, 0}, {90, 180, 0}, {90, 270, 0}}) {
    const Quat side = Euler(turn);
    const Vec3 right = side * Vec3::Right(), forward = side * Vec3::Forward(), out = side * Vec3::Up();
    // A side's axes lie along the box's axes, forwards or backwards, so this picks one measure of
    // the size. For size (1, 2, 3) the side turned by {90, 0, 0} is 1 by 2 and stands 1.5 from the
    // centre.
    auto along = [&](Vec3 direction) { return std::abs(Dot(direction, size)); };
    AddPlate(centre + rotation * (out * (along(out) / 2)), {along(right), along(forward)}, rotation * side, paint);
  }
}

void Mesh::AddBall(Vec3 centre, Vec3 halfSize, Quat rotation, Paint paint) {
  const std::size_t first = vertices.size();
  constexpr int kRows = kAround / 2 + 1;
  for (int row = 0; row < kRows; ++row)
    for (int column = 0; column <= kAround; ++column) {
      const Vec2 height = OnCircle(row);
      const Vec2 around = OnCircle(column);
      const Vec3 out{around.x * height.y, -height.x, around.y * height.y};
      // On a stretched ball the normal isn't the direction from the centre, so it takes Unscaled
      // where the position takes Scaled.
      AddCorner(centre + rotation * Scaled(out, halfSize), Normalised(rotation * Unscaled(out, halfSize)),
                {static_cast<float>(column) / kAround, static_cast<float>(row) / (kRows - 1)}, paint);
    }
  AddRows(first, kRows, kAround + 1);
}

static Quat TurnedUpTo(Vec3 direction) {
  // The helper direction must not be parallel to the given one, or the cross product would vanish.
  // Within about 8 degrees of straight up or down, forward takes over.
  const Vec3 side = std::abs(Normalised(direction).y) > 0.99f ? Vec3::Forward() : Vec3::Up();
  return LookRotation(Cross(direction, side), direction);
}

void Mesh::AddCapsule(Vec3 from, Vec3 to, float fromRadius, float toRadius, Paint paint) {
  const std::size_t first = vertices.size();
  const Quat turn = TurnedUpTo(to - from);
  constexpr int kHalf = kAround / 4 + 1, kRows = kHalf * 2;
  for (int row = 0; row < kRows; ++row)
    for (int column = 0; column <= kAround; ++column) {
      const bool upper = row >= kHalf;
      // The widest ring comes twice, as row 5 around the one end and row 6 around the other, both
      // at step 5. The band between them is the side of the capsule.
      const Vec2 height = OnCircle(upper ? row - 1 : row);
      const Vec2 around = OnCircle(column);
      const Vec3 out = turn * Vec3{around.x * height.y, -height.x, around.y * height.y};
      AddCorner((upper ? to : from) + out * (upper ? toRadius : fromRadius), out,
                {static_cast<float>(column) / kAround, static_cast<float>(row) / (kRows - 1)}, paint);
    }
  AddRows(first, kRows, kAround + 1);
}

void Mesh::AddCylinder(Vec3 from, Vec3 to, float fromRadius, float toRadius, Paint paint) {
  const Quat turn = TurnedUpTo(to - from);
  const float height = Distance(from, to);
  struct Ring {
    Vec3 centre;
    float radius;
    Vec2 normal;  // outward and up
  };
  // At right angles to the side's slant: a cone of radius 3 and height 4 gives (0.8, 0.6).
  const Vec2 slope = Normalised(Vec2{height, fromRadius - toRadius});
  const std::size_t first = vertices.size();
  auto add = [&](const Ring& ring, float v) {
    for (int column = 0; column <= kAround; ++column) {
      const Vec2 around = OnCircle(column);
      AddCorner(ring.centre + turn * Vec3{around.x * ring.radius, 0, around.y * ring.radius},
                turn * Vec3{around.x * ring.normal.x, ring.normal.y, around.y * ring.normal.x},
                {static_cast<float>(column) / kAround, v}, paint);
    }
  };
  // Centre, rim, rim again, then the same for the other end. The doubled rims carry different
  // normals, which keeps the edges sharp; the bands between them have no area.
  add({from, 0, {0, -1}}, 0);
  add({from, fromRadius, {0, -1}}, 0);
  add({from, fromRadius, slope}, 0);
  add({to, toRadius, slope}, 1);
  add({to, toRadius, {0, 1}}, 1);
  add({to, 0, {0, 1}}, 1);
  AddRows(first, 6, kAround + 1);
}
