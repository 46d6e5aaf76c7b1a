#pragma once
#include <array>
#include <cstdint>
#include <deque>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

class ModelPart;
class SceneCamera;
class SceneLight;
class SeeThrough;

constexpr int kFirstMixed = 2500;   // queues from here on are drawn from far to near
constexpr float kLowShare = 0.66f;  // of the screen's width and height, for the scene at the lowest level

// A part of the scene, and what is found out of it once for all that is drawn of it.
struct DrawnModel {
  const ModelPart& part;
  std::vector<Matrix> pose;  // empty for a stiff mesh
  Bounds box;

  explicit DrawnModel(const ModelPart& from);
  int traits() const;
};

// One thing to draw: a piece of a mesh, or a call of the draw list.
struct DrawnItem {
  int queue = 0;
  float distance = 0;
  const DrawCall* call = nullptr;  // else a piece of a mesh:
  const Mesh* mesh = nullptr;
  const Mesh* outline = nullptr;  // the mesh that is drawn behind it for that
  std::size_t piece = 0;
  const Material* material = nullptr;
  const DrawnModel* model = nullptr;  // none: drawn once, at this place:
  Matrix place;
  int layer = 0;
  bool takesShadow = true;
  bool hasGaps = false;

  int traits() const;
  bool IsGround() const { return !call && material->Has("_Wet"); }
  bool Mirrors() const { return IsGround() && material->GetNumber("_Wet") > 0; }
  bool IsMixed() const {
    return material->shader()->mix != Shader::Mix::Solid || material->GetColour("_Color").a < 0.999f;
  }
};

// Drawn in this frame only.
struct DrawnOnce {
  Ref<Mesh> mesh;
  Ref<Material> material;
  Matrix place;
  std::size_t piece = 0;
  int layer = 0;
  Ref<SceneCamera> camera;
  bool forOne = false;  // that camera only
};

// What is the same for all that a camera draws.
struct CameraView {
  std::uint64_t number;  // no other view has it
  const SceneCamera& camera;
  Matrix view, projection;
  Vec3 eye, forward;
  float aspect;
  const SeeThrough* through;
  std::deque<DrawnModel> models;  // on its layers, also beside the picture: their shadows may fall into it
  struct {
    Matrix matrix;    // from the world into the sun's picture
    float texel = 0;  // in the world; 0: there are no shadows
    const SceneLight* sun = nullptr;
  } shadows;
  bool mirrored = false;  // seen in the ground
  Vec2 mirror;            // size of the picture that has such a one; 0: none

  explicit CameraView(const SceneCamera& from);

  // Finds its models, and gives all that it draws in the order it is drawn. Triangles go to the list.
  std::vector<DrawnItem> Collect(const std::vector<DrawnOnce>& once, DrawList& triangles);

 private:
  const Mesh& MeshFor(const DrawnModel& model, float pixels) const;
  void AddModels(std::vector<DrawnItem>& items);
  void AddOnce(const std::vector<DrawnOnce>& all, std::vector<DrawnItem>& items) const;
  void AddFootShadows(DrawList& triangles) const;
  void AddItem(DrawnItem item, Vec3 centre, std::vector<DrawnItem>& items) const;
};

// The six sides of what a camera or light sees, pointing inward.
struct SeenSides {
  std::array<std::array<float, 4>, 6> planes;
  explicit SeenSides(const Matrix& toClip);
  bool Touch(const Bounds& box) const;
};
