#pragma once
#include <vector>

#include "engine/scene/Component.h"

// Pulls the hands and the spine of a biped toward objects, behind the animation.
class LimbSolver : public Component {
  CLASS(LimbSolver, Component)
 public:
  struct Limb {
    Ref<SceneObject> target;
    float weight = 0;
  };
  Limb leftHand, rightHand, spine;

  bool FindBones(SceneObject& root);  // false when the biped below it isn't complete

  void OnAfterFrame() override;

 private:
  struct Arm {
    Ref<SceneObject> upper, lower, hand;
  };
  void Reach(const Arm& arm, const Limb& limb);

  Arm left_, right_;
  Ref<SceneObject> spineBone_;
};

// Turns its object toward weighted sources, behind the animation.
class AimLock : public Component {
  CLASS(AimLock, Component)
 public:
  struct Source {
    Ref<SceneObject> object;
    float weight = 1;
  };
  std::vector<Source> sources;
  bool locked = false;  // holds the rotation of the moment it was locked in
  bool turnsX = true, turnsY = true, turnsZ = true;

  void OnAfterFrame() override;
};

// Names what hangs loose on a body and what it must not enter. Nothing sways yet in this engine.
class SpringBone : public Component {
  CLASS(SpringBone, Component)
 public:
  Ref<SceneObject> root;
  std::vector<Ref<SceneObject>> bodyShapes;
};
DESCRIBE(LimbSolver::Limb, target, weight)
DESCRIBE(LimbSolver, leftHand, rightHand, spine)
DESCRIBE(AimLock::Source, object, weight)
DESCRIBE(AimLock, sources, locked, turnsX, turnsY, turnsZ)
DESCRIBE(SpringBone, root, bodyShapes)
