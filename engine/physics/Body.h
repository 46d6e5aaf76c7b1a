#pragma once
#include "engine/scene/Component.h"

// Lets its object move and be pushed. The place is the scene object's: whoever writes one moves the other at once.
class Body : public Component {
  CLASS(Body, Component)
 public:
  enum Freeze : int { X = 2, Y = 4, Z = 8, TurnX = 16, TurnY = 32, TurnZ = 64, Turns = 112, All = 126 };

  bool kinematic = false;  // no gravity, no push: it follows its object
  bool gravityOn = true;
  float mass = 1;       // of two that meet, the heavier gives way less; 10 times the other's is like a wall
  int constraints = 0;  // sum of Freeze; holds back gravity, velocity and push, never a move by code
  Vec3 centreOfMass;    // from its object; only kept, since pushes never turn a body
  Vec3 velocity;        // metres a second

  // Act at once and add up; they leave the velocity alone, and walls push back only in the physics stage.
  Vec3 position() const { return object().World().position; }
  Quat rotation() const { return object().World().rotation; }
  void MoveTo(Vec3 position) { object().SetPosition(position); }
  void TurnTo(Quat rotation) { object().SetRotation(rotation); }

  void AddVelocity(Vec3 change) { velocity += change; }  // whatever the mass
  void AddImpulse(Vec3 impulse) { velocity += impulse / mass; }

  // What it touches now counts as new in the next step, and is told again.
  void ForgetTouches();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  friend class PhysicsSpace;
  friend class Shape;
  void TellShapes();

  bool HeldAgainst(Vec3 way) const {
    for (int i = 0; i < holds_; ++i)
      if (Dot(held_[i], way) < -0.5f) return true;
    return false;
  }
  void HoldBack(Vec3 out) {
    if (holds_ < 4) held_[holds_++] = out;
  }
  Vec3 PastHolds(Vec3 out) const;

  Vec3 held_[4];  // by walls and floors in the last step: the ways out of them
  int holds_ = 0;
  Vec3 settled_;             // where the last step left it
  std::uint32_t mover_ = 0;  // its place among those that move in this step
  bool inSpace_ = false;
};
DESCRIBE(Body, kinematic, gravityOn, mass, constraints, centreOfMass)
