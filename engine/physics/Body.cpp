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

// The way out of a wall, without going back into one that it has just left: along that one, and farther then.
Vec3 Body::PastHolds(Vec3 out) const {
  constexpr float kSharpest = 0.1f;  // squared sine of the corner between the two, 18 degrees: others would throw it
  for (int i = 0; i < holds_; ++i) {
    const float into = Dot(held_[i], out);
    const float squaredSine = 1 - into * into;
    if (into < -0.01f && squaredSine > kSharpest) return (out - held_[i] * into) / squaredSine;
  }
  return out;
}

void Body::TellShapes() {
  for (Shape* shape : object().BelowAll<Shape>(true)) shape->FindBody();
}
