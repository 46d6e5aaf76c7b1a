#pragma once
#include <string>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class SceneObject;
enum class eBipedIK : std::int32_t;

// A handle by which a bone of a unit is turned and moved.
struct sIKObject {
  eBipedIK bipedType{};
  Ref<SceneObject> biped, bipedExtra;           // the bones
  Ref<SceneObject> targetLook, targetMovement;  // the handles; the second may be missing
  Vec3 originalPos;
  Quat originalRot;
  bool scaling = false;
  std::string name;
  Ref<SceneObject> targetLookAt;  // what the bone looks at
  Vec3 lookAtAddPos;

  void SetBiped(eBipedIK bipedIK, SceneObject* bone, bool scales, int nameTableId);
  void SetBipedAll(eBipedIK ikType, SceneObject* bone, bool scales, Vec3 addPos, int nameTableId);
  void Reset();
};
