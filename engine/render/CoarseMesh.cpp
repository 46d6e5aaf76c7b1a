#include "engine/render/CoarseMesh.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Mesh.h"

namespace {

using Triangle = std::array<std::uint32_t, 3>;

// Draws corners into their neighbours for as long as the surface hardly moves.
class Coarsener {
 public:
  Coarsener(const Mesh& mesh, float tolerance)
      : corners_(mesh.vertices), tolerance_(tolerance), moved_(corners_.size()), into_(corners_.size()) {}

  // Each round changes corners that have nothing to do with each other.
  std::vector<Triangle> Reduce(std::vector<Triangle> triangles) {
    triangles_ = std::move(triangles);
    while (Round()) {
    }
    return std::move(triangles_);
  }

 private:
  bool Round() {
    FindAround();
    settled_.assign(corners_.size(), false);
    for (std::uint32_t i = 0; i < corners_.size(); ++i) into_[i] = i;
    bool any = false;
    for (std::uint32_t corner = 0; corner < corners_.size(); ++corner) {
      if (settled_[corner]) continue;
      const std::uint32_t best = BestNeighbour(corner);
      if (best == corner) continue;
      into_[corner] = best;
      any = true;
      for (std::uint32_t i = begin_[corner]; i < begin_[corner + 1]; ++i)
        for (std::uint32_t changed : triangles_[around_[i]]) settled_[changed] = true;
    }
    for (Triangle& triangle : triangles_)
      for (std::uint32_t& corner : triangle) corner = into_[corner];
    std::erase_if(triangles_, [](const Triangle& t) { return t[0] == t[1] || t[1] == t[2] || t[2] == t[0]; });
    return any;
  }

  // The triangles around each corner, and which way they face.
  void FindAround() {
    begin_.assign(corners_.size() + 1, 0);
    for (const Triangle& triangle : triangles_)
      for (std::uint32_t corner : triangle) ++begin_[corner + 1];
    for (std::size_t i = 1; i < begin_.size(); ++i) begin_[i] += begin_[i - 1];
    std::vector<std::uint32_t> next(begin_.begin(), begin_.end() - 1);
    around_.resize(triangles_.size() * 3);
    faces_.clear();
    for (std::uint32_t i = 0; i < triangles_.size(); ++i) {
      for (std::uint32_t corner : triangles_[i]) around_[next[corner]++] = i;
      const Vec3 across = Across(triangles_[i]);
      faces_.push_back(across / std::max(Length(across), 1e-20f));  // tiny ones count, too
    }
  }

  Vec3 Across(const Triangle& t) const {
    const Vec3 first = corners_[t[0]].position;
    return Cross(corners_[t[1]].position - first, corners_[t[2]].position - first);
  }

  std::uint32_t BestNeighbour(std::uint32_t corner) {
    std::uint32_t best = corner;
    float least = tolerance_;
    for (std::uint32_t i = begin_[corner]; i < begin_[corner + 1]; ++i)
      for (std::uint32_t neighbour : triangles_[around_[i]]) {
        if (neighbour == corner || neighbour == best) continue;
        const float moved = moved_[corner] + Moves(corner, neighbour);
        if (moved >= least || !MayJoin(corner, neighbour)) continue;
        least = moved;
        best = neighbour;
      }
    if (best != corner) moved_[best] = std::max(moved_[best], least);
    return best;
  }

  // How far the surface moves when a corner is drawn into a neighbour.
  float Moves(std::uint32_t corner, std::uint32_t neighbour) const {
    constexpr float kOtherBone = 0.012f;  // metres
    const MeshVertex &from = corners_[corner], &to = corners_[neighbour];
    float most = 0;
    for (std::uint32_t i = begin_[corner]; i < begin_[corner + 1]; ++i)
      most = std::max(most, std::abs(Dot(faces_[around_[i]], to.position - from.position)));
    return std::max(most, RimMoves(corner, neighbour)) + kOtherBone * OtherBones(from, to);
  }

  // The share of their movement that two corners don't have in common.
  static float OtherBones(const MeshVertex& a, const MeshVertex& b) {
    int common = 0;
    for (std::size_t i = 0; i < 4; ++i)
      for (std::size_t j = 0; j < 4; ++j)
        if (a.bones[i] == b.bones[j]) common += std::min(a.weights[i], b.weights[j]);
    return 1 - static_cast<float>(common) / 255;
  }

  // Corners between two colours move along that border only, and no triangle is turned over.
  bool MayJoin(std::uint32_t corner, std::uint32_t neighbour) const {
    const std::uint32_t colour = corners_[corner].colour;
    if (corners_[neighbour].colour != colour) return false;
    bool onBorder = false, alongBorder = false;
    for (std::uint32_t i = begin_[corner]; i < begin_[corner + 1]; ++i) {
      Triangle triangle = triangles_[around_[i]];
      const bool border =
          std::any_of(triangle.begin(), triangle.end(), [&](auto other) { return corners_[other].colour != colour; });
      onBorder |= border;
      if (std::find(triangle.begin(), triangle.end(), neighbour) != triangle.end()) {
        alongBorder |= border;
        continue;
      }
      std::replace(triangle.begin(), triangle.end(), corner, neighbour);
      if (Dot(Across(triangle), faces_[around_[i]]) < 0) return false;
    }
    return !onBorder || alongBorder;
  }

  // How far the rim of the surface moves, if the corner lies on it: it moves along the rim only.
  float RimMoves(std::uint32_t corner, std::uint32_t neighbour) const {
    std::uint32_t ends = 0;  // neighbours on the rim belong to one triangle, all others to two, which cancel out
    int shared = 0;
    for (std::uint32_t i = begin_[corner]; i < begin_[corner + 1]; ++i)
      for (std::uint32_t one : triangles_[around_[i]]) {
        if (one != corner) ends ^= one;
        if (one == neighbour) ++shared;
      }
    if (ends == 0) return 0;
    const std::uint32_t other = ends ^ neighbour;  // nonsense where several surfaces touch
    if (shared != 1 || other >= corners_.size()) return tolerance_;
    const Vec3 next = corners_[neighbour].position, last = corners_[other].position;
    const Vec3 along = Normalised(last - next), way = corners_[corner].position - next;
    return Length(way - along * Dot(way, along));
  }

  const std::vector<MeshVertex>& corners_;
  float tolerance_;
  std::vector<float> moved_;         // the surface at each corner, so far
  std::vector<std::uint32_t> into_;  // what becomes of each corner
  std::vector<bool> settled_;        // no longer in this round
  std::vector<Triangle> triangles_;
  std::vector<Vec3> faces_;
  std::vector<std::uint32_t> begin_, around_;  // triangles by corner
};

}  // namespace

std::unique_ptr<Mesh> CoarseMesh(const Mesh& fine, float tolerance) {
  auto coarse = std::make_unique<Mesh>();
  coarse->name = fine.name;
  coarse->bindPoses = fine.bindPoses;
  Coarsener coarsener(fine, tolerance);
  std::vector<std::uint32_t> numbers(fine.vertices.size(), ~0u);  // in the coarse mesh
  std::vector<Mesh::Piece> pieces = fine.pieces;
  if (pieces.empty()) pieces.push_back({0, static_cast<std::uint32_t>(fine.indices.size())});
  for (const Mesh::Piece& piece : pieces) {
    std::vector<Triangle> triangles;
    for (std::size_t i = piece.firstIndex; i + 2 < piece.firstIndex + piece.indices; i += 3)
      triangles.push_back({fine.indices[i], fine.indices[i + 1], fine.indices[i + 2]});
    const auto first = static_cast<std::uint32_t>(coarse->indices.size());
    for (const Triangle& triangle : coarsener.Reduce(std::move(triangles)))
      for (std::uint32_t corner : triangle) {
        if (numbers[corner] == ~0u) {
          numbers[corner] = static_cast<std::uint32_t>(coarse->vertices.size());
          coarse->vertices.push_back(fine.vertices[corner]);
        }
        coarse->indices.push_back(numbers[corner]);
      }
    coarse->pieces.push_back({first, static_cast<std::uint32_t>(coarse->indices.size()) - first});
  }
  coarse->Changed();
  return coarse;
}
