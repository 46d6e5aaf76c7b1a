#include "game/battle/world/ProjectileMgr.h"

#include "engine/base/Log.h"
#include "game/battle/world/Projectile.h"

void ProjectileMgr::AddActiveProjectile(Projectile*) {
  NOT_BUILT;
}
void ProjectileMgr::RemoveProjectile(Projectile*) {
  NOT_BUILT;
}
std::vector<Ref<Projectile>> ProjectileMgr::GetProjectile(Vec3, float) const {
  NOT_BUILT;
  return {};
}
void ProjectileMgr::DestroyAllProjectile(bool) {
  NOT_BUILT;
}
