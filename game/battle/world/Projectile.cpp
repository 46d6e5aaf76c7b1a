#include "game/battle/world/Projectile.h"

#include "engine/base/Log.h"
#include "engine/effects/Particles.h"

REGISTER_CLASS(Projectile)

void Projectile::Fire(Unit*, eToExecuteType, const std::shared_ptr<sEvent>&, const sProjectileInfo&, Unit*, int,
                      Projectile*, ActionBase*, bool, bool) {
  NOT_BUILT;
}
void Projectile::Hide(bool, bool) {
  NOT_BUILT;
}
void Projectile::End() {
  NOT_BUILT;
}
bool Projectile::IsActivate() const {
  NOT_BUILT;
  return false;
}
void Projectile::SetProjectileAtkAttr(EProjectileAtkAttr atkAttr) {
  ProjectileAtkAttr = atkAttr;
  if (child) child->SetProjectileAtkAttr(atkAttr);
}
