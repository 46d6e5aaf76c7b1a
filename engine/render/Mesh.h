#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Bounds.h"
#include "engine/render/Matrix.h"

struct MeshVertex {
  Vec3 position;
  Vec3 normal;
  Vec2 uv;
  std::uint32_t colour = 0xFFFFFFFF;                  // red in the lowest byte
  std::array<std::uint8_t, 4> bones{};                // numbers of bind poses
  std::array<std::uint8_t, 4> weights{255, 0, 0, 0};  // together 255
};

// How a shape is built into a mesh: the colour tints its corners, the bone takes them with it.
struct Paint {
  Colour colour;
  std::uint8_t bone = 0;
};

// A shape of triangles; the front is the side on which their corners run clockwise. Piece i is drawn with material i.
// Whoever changes the lists of a mesh that was drawn before calls Changed.
class Mesh : public Asset {
 public:
  struct Piece {
    std::uint32_t firstIndex = 0, indices = 0;
  };
  static constexpr std::size_t kMostBones = 64;

  std::vector<MeshVertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<Piece> pieces;      // none: all is one piece
  std::vector<Matrix> bindPoses;  // for each bone, from the mesh's space into that of the bone

  ~Mesh() override;
  void Changed();      // finds the bounds too
  void FindNormals();  // smooth where corners are shared
  const Bounds& bounds() const { return bounds_; }
  const std::vector<Bounds>& boneBounds() const { return boneBounds_; }  // of what each bone moves

  // The same in as few triangles as there can be without moving its surface further than that, in metres. Made when
  // first asked for.
  const Mesh& Within(float distance) const;

  std::uint32_t version() const { return version_; }  // changes with each call of Changed

  // To build with. Each adds to the last piece.
  void BeginPiece();
  void AddBox(Vec3 centre, Vec3 size, Quat rotation = {}, Paint paint = {});
  void AddCapsule(Vec3 from, Vec3 to, float fromRadius, float toRadius, Paint paint = {});
  void AddBall(Vec3 centre, Vec3 halfSize, Quat rotation = {}, Paint paint = {});
  void AddCylinder(Vec3 from, Vec3 to, float fromRadius, float toRadius, Paint paint = {});  // radius 0: a cone
  void AddPlate(Vec3 centre, Vec2 size, Quat rotation = {}, Paint paint = {});               // faces up

 private:
  void AddCorner(Vec3 position, Vec3 normal, Vec2 uv, const Paint& paint);
  void AddRows(std::size_t first, int rows, int columns);
  void EndShape();

  Bounds bounds_;
  std::vector<Bounds> boneBounds_;
  std::uint32_t version_ = 1;
  float moved_ = 0;                       // its surface, since it was the finest
  mutable std::unique_ptr<Mesh> coarse_;  // the next coarser one
};
