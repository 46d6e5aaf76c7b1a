/*
 * Works out the box of a blow in the world, anchored at the named bone or, without one, at the
 * unit. The offset is turned by the unit's rotation in either case.
 */
#include "game/battle/unit/HitBox.h"

#include "engine/scene/SceneObject.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

HitBox HitBoxOf(const Unit& attacker, const sEvent& blow) {
  const Place& place = attacker.object().World();
  Vec3 anchor = place.position;
  Quat rotation = Euler({0, EulerAngles(place.rotation).y, 0});
  if (const SceneObject* bone = attacker.aniEvent()->GetBoneByName(blow.hitBoxBoneName)) {
    anchor = bone->World().position;
    if (blow.useBoneRot) {
      // Half the depth forward: a box of depth 2 starts at the bone instead of reaching 1 behind
      // it.
      anchor += bone->Forward() * (blow.hitBoxSize.z / 2);
      rotation = Euler(EulerAngles(bone->World().rotation) + blow.hitBoxRotation);
    }
  } else if (blow.useBoneRot) {
    rotation = Euler(blow.hitBoxRotation);
  }
  return {anchor + place.rotation * blow.hitBoxPosition, blow.hitBoxSize * 0.5f, rotation};
}
