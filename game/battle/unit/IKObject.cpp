#include "game/battle/unit/IKObject.h"

#include "engine/base/Log.h"

void sIKObject::SetBiped(eBipedIK, SceneObject*, bool, int) {
  NOT_BUILT;
}
void sIKObject::SetBipedAll(eBipedIK, SceneObject*, bool, Vec3, int) {
  NOT_BUILT;
}
void sIKObject::Reset() {
  NOT_BUILT;
}
