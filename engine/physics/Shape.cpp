/*
 * Enters shapes into the physics space and works out their solids from the object's world place.
 * Creation registers the shape, then watches for moves and looks for its body; destruction undoes
 * the first two. Moves and switches are only passed on, and the space asks for WorldSolid when it
 * needs it.
 */
#include "engine/physics/Shape.h"

#include "engine/physics/Body.h"
#include "engine/physics/PhysicsSpace.h"
#include "engine/physics/Surface.h"

REGISTER_CLASS(BoxShape)
REGISTER_CLASS(CapsuleShape)

void Shape::OnCreated() {
  PhysicsSpace::Current().Add(*this);
  object().AddMoveWatcher(*this);
  FindBody();
}

void Shape::OnEnabled() {
  PhysicsSpace::Current().ShowOrHide(*this);
}

void Shape::OnDisabled() {
  PhysicsSpace::Current().ShowOrHide(*this);
}

void Shape::OnDestroyed() {
  object().RemoveMoveWatcher(*this);
  PhysicsSpace::Current().Remove(*this);
}

void Shape::ObjectMoved() {
  PhysicsSpace::Current().Moved(*this);
}

void Shape::ObjectHung() {
  FindBody();
}

void Shape::FindBody() {
  body_ = nullptr;
  // Goes upwards from its own object, so the nearest body wins; those outside the space are passed
  // over.
  for (const SceneObject* at = &object(); at; at = at->parent())
    for (Body* body : at->OwnAll<Body>())
      if (body->inSpace_) {
        body_ = body;
        return;
      }
}

Solid BoxShape::WorldSolid() const {
  const Place& world = object().World();
  return Solid::Box(object().ToWorld(centre), Scaled(size, world.scale) * 0.5f, world.rotation);
}

Solid CapsuleShape::WorldSolid() const {
  const Place& world = object().World();
  Vec3 scale{std::abs(world.scale.x), std::abs(world.scale.y), std::abs(world.scale.z)};
  float lengthScale = axis == 0 ? scale.x : axis == 1 ? scale.y : scale.z;
  // The larger scale across keeps it round.
  float widthScale = axis == 0   ? std::max(scale.y, scale.z)
                     : axis == 1 ? std::max(scale.x, scale.z)
                                 : std::max(scale.x, scale.y);
  float thick = radius * widthScale;
  // Half the straight part: height 2 and radius 0.5 give 0.5. When too short it becomes a ball.
  float reach = std::max(height * lengthScale / 2 - thick, 0.0f);
  Vec3 way = axis == 0 ? Vec3::Right() : axis == 1 ? Vec3::Up() : Vec3::Forward();
  return Solid::Capsule(object().ToWorld(centre), world.rotation * way * reach, thick);
}
