/*
 * Ties the handles of a limb to a bone: SetBiped records where the bone is in the world and puts
 * the handles there, and Reset later writes the recorded values to them as local ones.
 */
#include "game/battle/unit/IKObject.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/Texts.h"

void sIKObject::SetBiped(eBipedIK bipedIK, SceneObject* bone, bool scales, int nameTableId) {
  bipedType = bipedIK;
  biped = bone;
  if (bone) {
    originalPos = bone->World().position;
    originalRot = bone->World().rotation;
    for (const Ref<SceneObject>& handle : {targetLook, targetMovement}) {
      if (!handle) continue;
      handle->SetPosition(originalPos);
      handle->SetRotation(originalRot);
    }
  }
  scaling = scales;
  // An id of 0 or less keeps the name it has.
  if (nameTableId > 0) name = Text(nameTableId);
}

void sIKObject::SetBipedAll(eBipedIK ikType, SceneObject* bone, bool scales, Vec3 addPos, int nameTableId) {
  SetBiped(ikType, bone, scales, nameTableId);
  lookAtAddPos = addPos;
  // An addPos of (0, 0, 1) puts the target one unit from the bone along the world's z axis.
  if (bone && targetLookAt) targetLookAt->SetPosition(bone->World().position + addPos);
}

void sIKObject::Reset() {
  if (biped) biped->SetLocalScale(Vec3::One());
  if (targetLook) targetLook->SetLocal({originalPos, originalRot, Vec3::One()});
  if (targetMovement) {
    targetMovement->SetLocalPosition(originalPos);
    targetMovement->SetLocalRotation(originalRot);
  }
}
