#include "engine/physics/Body.h"

#include "engine/physics/PhysicsSpace.h"
#include "engine/physics/Shape.h"

REGISTER_CLASS(Body)

void Body::OnCreated() {
  inSpace_ = true;
  PhysicsSpace::Current().Add(*this);
  TellShapes();
}

void Body::OnEnabled() {
  settled_ = position();
}

void Body::OnDisabled() {
  velocity = {};
}

void Body::OnDestroyed() {
  inSpace_ = false;
  PhysicsSpace::Current().Remove(*this);
  TellShapes();
}

void Body::ForgetTouches() {
  if (inSpace_) PhysicsSpace::Current().ForgetTouches(*this);
}

void Body::TellShapes() {
  for (Shape* shape : object().BelowAll<Shape>(true)) shape->FindBody();
}
