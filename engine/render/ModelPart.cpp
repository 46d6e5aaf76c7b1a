/*
 * Keeps Shown's list of enabled model parts, gives a part private copies of the materials it wants
 * to change, and turns its bones into matrices. A material stays shared until MaterialAt swaps its
 * slot for a copy held in own_. Pose feeds BakePose, which applies it to the vertices, and
 * WorldBounds, which encloses the boxes of the bones.
 */
#include "engine/render/ModelPart.h"

#include <algorithm>

#include "engine/render/Shown.h"

REGISTER_CLASS(ModelPart)

void ModelPart::OnEnabled() {
  Shown::Of<ModelPart>().Add(*this);
}
void ModelPart::OnDisabled() {
  Shown::Of<ModelPart>().Drop(*this);
}

// The source of a copy may go before the copy does, and its own materials with it.
void ModelPart::OnFilled() {
  // A material marked as a part's own but missing from this own_ belongs to another part, and
  // MaterialAt puts a fresh copy in its place.
  for (std::size_t i = 0; i < materials.size(); ++i)
    if (materials[i] && materials[i]->ownedByPart_) MaterialAt(i);
}

Material* ModelPart::MaterialAt(std::size_t index) {
  Material* material = index < materials.size() ? materials[index].get() : nullptr;
  if (!material) return nullptr;
  // Copies stay in own_ after SetMaterial has put something else in their slot, so one that is set
  // again later is found here. A shared material in two slots gets two separate copies.
  if (std::any_of(own_.begin(), own_.end(), [&](auto& one) { return one.get() == material; })) return material;
  auto& copy = own_.emplace_back(material->Copy());
  copy->ownedByPart_ = true;
  materials[index] = copy.get();
  return copy.get();
}

std::vector<Ref<Material>> ModelPart::OwnMaterials() {
  for (std::size_t i = 0; i < materials.size(); ++i) MaterialAt(i);
  return materials;
}

void ModelPart::SetMaterial(std::size_t index, Material* material) {
  if (index >= materials.size()) materials.resize(index + 1);
  materials[index] = material;
}

void ModelPart::SetMaterials(const std::vector<Ref<Material>>& list) {
  materials = list;
}

std::vector<Matrix> ModelPart::Pose() const {
  std::vector<Matrix> pose;
  if (!mesh || bones.empty()) return pose;
  pose.reserve(mesh->bindPoses.size());
  for (std::size_t i = 0; i < mesh->bindPoses.size(); ++i) {
    // A missing bone is replaced by the object itself, so that the matrices keep the numbering
    // that the vertices' bone indices use.
    const SceneObject* bone = i < bones.size() && bones[i] ? bones[i].get() : &object();
    pose.push_back(Matrix(bone->World()) * mesh->bindPoses[i]);
  }
  return pose;
}

std::unique_ptr<Mesh> ModelPart::BakePose() const {
  auto baked = std::make_unique<Mesh>();
  if (!mesh) return baked;
  baked->vertices = mesh->vertices;
  baked->indices = mesh->indices;
  baked->pieces = mesh->pieces;
  if (std::vector<Matrix> pose = Pose(); !pose.empty()) {
    // Pose leads into the world, so the inverse of the object's place brings each matrix back into
    // the object's space.
    const Matrix toLocal = Inverse(Matrix(object().World()));
    for (Matrix& bone : pose) bone = toLocal * bone;
    for (MeshVertex& vertex : baked->vertices) {
      Vec3 position, normal;
      for (std::size_t i = 0; i < 4; ++i) {
        if (!vertex.weights[i] || vertex.bones[i] >= pose.size()) continue;
        // Weights are bytes with 255 as the whole: 204 and 51 count as 0.8 and 0.2.
        const float weight = static_cast<float>(vertex.weights[i]) / 255;
        position += pose[vertex.bones[i]].Point(vertex.position) * weight;
        normal += pose[vertex.bones[i]].Direction(vertex.normal) * weight;
      }
      vertex.position = position;
      vertex.normal = Normalised(normal);
      vertex.bones = {};
      vertex.weights = {255, 0, 0, 0};
    }
  }
  baked->Changed();
  return baked;
}

static void Include(Bounds& all, const Matrix& place, const Bounds& box) {
  // Each bit of the number picks low or high on one axis: corner 5, binary 101, is high x, low y,
  // high z. A turned box may reach furthest with any corner, so all eight count.
  for (int corner = 0; corner < 8; ++corner)
    all.Include(place.Point({corner & 1 ? box.high.x : box.low.x, corner & 2 ? box.high.y : box.low.y,
                             corner & 4 ? box.high.z : box.low.z}));
}

Bounds ModelPart::WorldBounds(const std::vector<Matrix>& pose) const {
  Bounds all = Bounds::Nothing();
  if (mesh && pose.empty()) Include(all, Matrix(object().World()), mesh->bounds());
  for (std::size_t i = 0; i < pose.size() && i < mesh->boneBounds().size(); ++i)
    if (const Bounds& box = mesh->boneBounds()[i]; !box.HoldsNothing()) Include(all, pose[i], box);
  // With nothing to enclose, the box shrinks to the object's position, so callers still get a real
  // place.
  if (!all.HoldsNothing()) return all;
  const Vec3 here = object().World().position;
  return {here, here};
}
