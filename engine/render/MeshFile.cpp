/*
 * Writes a mesh as a mark and four lists, and reads it back. The reader takes the lists in exactly
 * the order in which they were written, then checks them as a whole before Changed finds the
 * bounds. The lists are read straight into the mesh, so after a failure it holds whatever was
 * read.
 */
#include "engine/render/MeshFile.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/AssetKind.h"
#include "engine/base/Bytes.h"
#include "engine/render/Mesh.h"

static constexpr std::uint32_t kMark = 0x3148534D;  // "MSH1"

std::string ToMeshFile(const Mesh& mesh) {
  ByteWriter writer;
  writer.Put(kMark);
  writer.PutList(mesh.vertices);
  writer.PutList(mesh.indices);
  writer.PutList(mesh.pieces);
  writer.PutList(mesh.bindPoses);
  return writer.bytes;
}

static bool Fits(const Mesh& mesh) {
  auto known = [](Vec3 p) { return std::isfinite(p.x) && std::isfinite(p.y) && std::isfinite(p.z); };
  for (const MeshVertex& vertex : mesh.vertices) {
    if (!known(vertex.position) || !known(vertex.normal)) return false;
    // A bone number counts only where its weight isn't zero, and only in a mesh with bind poses.
    for (std::size_t i = 0; i < 4 && !mesh.bindPoses.empty(); ++i)
      if (vertex.weights[i] && vertex.bones[i] >= mesh.bindPoses.size()) return false;
  }
  for (std::uint32_t index : mesh.indices)
    if (index >= mesh.vertices.size()) return false;
  // Subtracting avoids a sum that could wrap around in 32 bits: 12 + 0xFFFFFFF8 would give 4 and
  // seem to fit. The first test keeps the subtraction from going below zero.
  for (const Mesh::Piece& piece : mesh.pieces)
    if (piece.firstIndex > mesh.indices.size() || piece.indices > mesh.indices.size() - piece.firstIndex) return false;
  return mesh.indices.size() % 3 == 0 && mesh.bindPoses.size() <= Mesh::kMostBones;
}

bool ReadMeshFile(Mesh& mesh, const std::string& content, std::string& error) {
  ByteReader reader(content);
  bool known = reader.Take<std::uint32_t>() == kMark;
  mesh.vertices = reader.TakeList<MeshVertex>();
  mesh.indices = reader.TakeList<std::uint32_t>();
  mesh.pieces = reader.TakeList<Mesh::Piece>();
  mesh.bindPoses = reader.TakeList<Matrix>();
  // The content must be used up exactly; bytes left over count as damage too.
  if (!known || !reader.fine() || !reader.atEnd() || !Fits(mesh)) {
    error = "the mesh is damaged";
    return false;
  }
  mesh.Changed();
  return true;
}

static bool Load(Mesh& mesh, AssetFile& file, std::string& error) {
  return ReadMeshFile(mesh, file.content, error);
}
REGISTER_ASSET_KIND(Mesh, Load, ".mesh")
