#pragma once
#include "engine/base/Bounds.h"
#include "engine/physics/Solid.h"
#include "engine/scene/Component.h"

class Body;
class Surface;

// What bodies and queries hit: a box or a capsule on a scene object, in the object's own scale. Its component switch
// takes it out of the space at once. Moves count at once, changed sizes from the next fixed step on or from Resized().
class Shape : public Component, private MoveWatcher {
  CLASS(Shape, Component)
 public:
  bool trigger = false;  // told of touches, never pushed
  Vec3 centre;
  Ref<Surface> surface;

  Body* body() const { return body_; }  // on its object or the nearest above; without one it stands still
  Bounds bounds() const { return WorldSolid().Outline(); }  // known while it is off, too
  Vec3 WorldCentre() const { return object().ToWorld(centre); }
  virtual Solid WorldSolid() const = 0;
  void Resized() { ObjectMoved(); }  // for queries within this step

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class PhysicsSpace;
  friend class TouchNotices;
  friend class Body;
  void ObjectMoved() override;
  void ObjectHung() override;

  void FindBody();

  Body* body_ = nullptr;
  std::uint32_t index_ = 0;   // among the space's shapes
  std::uint32_t number_ = 0;  // in the order of making; 0 until it was live for the first time
  bool inSpace_ = false;
  bool moved_ = false;
};
DESCRIBE(Shape, trigger, centre, surface)

class BoxShape : public Shape {
  CLASS(BoxShape, Shape)
 public:
  Vec3 size{1, 1, 1};
  Solid WorldSolid() const override;
};
DESCRIBE(BoxShape, size)

class CapsuleShape : public Shape {
  CLASS(CapsuleShape, Shape)
 public:
  float radius = 0.5f;
  float height = 2;  // from end to end
  int axis = 1;      // 0 x, 1 y, 2 z
  Solid WorldSolid() const override;
};
DESCRIBE(CapsuleShape, radius, height, axis)
