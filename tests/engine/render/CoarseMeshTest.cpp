/*
 * Tests CoarseMesh, which takes a mesh and a tolerance and returns a new mesh with fewer
 * triangles. Both tests build their input by hand, coarsen it with a tolerance of 0.005 and
 * compare the result with the input. One looks at bounds, pieces and colours, the other at the
 * bone weights that let a limb bend.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/render/CoarseMesh.h"
#include "engine/render/Mesh.h"

namespace {

std::size_t Triangles(const Mesh& mesh, std::size_t piece) {
  return mesh.pieces[piece].indices / 3;
}

TEST(CoarseMeshTest, KeepsShapesColoursAndPiecesWithFewerTriangles) {
  const Colour skin{1, 0.8f, 0.7f, 1}, cloth{0.2f, 0.2f, 0.6f, 1};
  Mesh mesh;
  mesh.BeginPiece();
  mesh.AddCapsule({0, 0.3f, 0}, {0, 0.9f, 0}, 0.05f, 0.05f, {skin});
  mesh.AddBall({0, 1.2f, 0}, {0.1f, 0.12f, 0.1f}, {}, {cloth});
  mesh.BeginPiece();
  mesh.AddBox({0, 0.1f, 0}, {0.2f, 0.2f, 0.2f}, {}, {cloth});

  const std::unique_ptr<Mesh> coarse = CoarseMesh(mesh, 0.005f);
  ASSERT_EQ(coarse->pieces.size(), 2u);
  EXPECT_LT(Triangles(*coarse, 0), Triangles(mesh, 0) * 2 / 3);
  EXPECT_EQ(Triangles(*coarse, 1), Triangles(mesh, 1)) << "a box has no triangle too many";
  // The bounds may move by less than 0.01, twice the tolerance given above.
  EXPECT_LT(Distance(coarse->bounds().low, mesh.bounds().low), 0.01f);
  EXPECT_LT(Distance(coarse->bounds().high, mesh.bounds().high), 0.01f);
  // The set must equal the two packed colours, so no corner may end up with a blend of skin and
  // cloth.
  std::set<std::uint32_t> colours;
  for (const MeshVertex& vertex : coarse->vertices) colours.insert(vertex.colour);
  EXPECT_EQ(colours, (std::set{Packed(skin), Packed(cloth)}));
}

// A limb along two bones keeps corners between its ends, or it couldn't bend.
TEST(CoarseMeshTest, LimbsStillBend) {
  Mesh limb;
  limb.bindPoses.resize(2);
  constexpr int kRings = 9, kSides = 12;
  for (int ring = 0; ring < kRings; ++ring)
    for (int side = 0; side < kSides; ++side) {
      const Vec3 out = Euler({0, 360.0f / kSides * static_cast<float>(side), 0}) * Vec3{0, 0, 0.05f};
      // The share of bone 1 rises from 0 in the first ring to 255 in the last. Ring 4 gets 255 * 4
      // / 8 = 127, which leaves 128 for bone 0, so both weights add up to 255.
      const auto second = static_cast<std::uint8_t>(255 * ring / (kRings - 1));
      MeshVertex vertex{out + Vec3{0, 0.1f * static_cast<float>(ring), 0}, Normalised(out), {}};
      vertex.bones = {0, 1, 0, 0};
      vertex.weights = {static_cast<std::uint8_t>(255 - second), second, 0, 0};
      limb.vertices.push_back(vertex);
    }
  for (std::uint32_t ring = 0; ring + 1 < kRings; ++ring)
    for (std::uint32_t side = 0; side < kSides; ++side) {
      // The remainder closes the ring: side 11 of ring 0 joins corner 11 to corner 0 and not to
      // corner 12, which belongs to ring 1.
      const std::uint32_t a = ring * kSides + side, b = ring * kSides + (side + 1) % kSides;
      limb.indices.insert(limb.indices.end(), {a, a + kSides, b + kSides, a, b + kSides, b});
    }
  limb.Changed();
  const std::unique_ptr<Mesh> coarse = CoarseMesh(limb, 0.005f);
  EXPECT_LT(coarse->indices.size(), limb.indices.size() / 2);
  // The two end rings alone would give only the shares 0 and 255, so a third value needs corners
  // that follow both bones.
  std::set<std::uint8_t> shares;
  for (const MeshVertex& vertex : coarse->vertices) shares.insert(vertex.weights[1]);
  EXPECT_GE(shares.size(), 3u);
}

}  // namespace
