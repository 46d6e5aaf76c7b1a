#pragma once
#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"

// Draws a mesh at its object's place, or on bones.
class ModelPart : public Component {
  CLASS(ModelPart, Component)
 public:
  Ref<Mesh> mesh;
  std::vector<Ref<SceneObject>> bones;   // one for each bind pose of the mesh; empty: the mesh follows its object
  std::vector<Ref<Material>> materials;  // as given; to change their values, take them from MaterialAt
  bool castsShadow = true;
  bool takesShadow = true;
  bool occlusionTest = true;

  // This part's own material: a copy made on first use, the same object ever after. A material that was this part's
  // own before comes back as that very object.
  Material* MaterialAt(std::size_t index);
  std::vector<Ref<Material>> OwnMaterials();
  void SetMaterial(std::size_t index, Material* material);
  void SetMaterials(const std::vector<Ref<Material>>& list);

  std::unique_ptr<Mesh> BakePose() const;  // as it stands now, in its object's own space
  std::vector<Matrix> Pose() const;        // for each bone, from the mesh's space into the world; empty without bones
  Bounds WorldBounds() const { return WorldBounds(Pose()); }
  Bounds WorldBounds(const std::vector<Matrix>& pose) const;  // for who knows the present pose already

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFilled() override;

 private:
  std::vector<std::unique_ptr<Material>> own_;
};
DESCRIBE(ModelPart, mesh, bones, materials, castsShadow, takesShadow, occlusionTest)
