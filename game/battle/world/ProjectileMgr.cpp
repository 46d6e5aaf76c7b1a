/*
 * Keeps the list of projectiles in flight, answers range queries on it and ends them in bulk.
 * RemoveProjectile only takes an entry off the list, while DestroyAllProjectile also ends the
 * projectile.
 */
#include "game/battle/world/ProjectileMgr.h"

#include <algorithm>

#include "game/battle/world/Projectile.h"

void ProjectileMgr::AddActiveProjectile(Projectile* projectile) {
  if (projectile && projectile->IsActivate()) mListActiveProjectile.emplace_back(projectile);
}
void ProjectileMgr::RemoveProjectile(Projectile* projectile) {
  std::erase(mListActiveProjectile, projectile);
}

std::vector<Ref<Projectile>> ProjectileMgr::GetProjectile(Vec3 comparePos, float distance) const {
  std::vector<Ref<Projectile>> found;
  // A projectile exactly at the given distance counts as found.
  for (const auto& projectile : mListActiveProjectile)
    if (projectile && Distance(projectile->object().World().position, comparePos) <= distance)
      found.push_back(projectile);
  return found;
}

// Each hides itself at its next step.
void ProjectileMgr::DestroyAllProjectile(bool checkDontDestroyOnPlayDirector) {
  // End is called while the list is being walked, so it must not add or remove entries itself.
  std::erase_if(mListActiveProjectile, [&](const Ref<Projectile>& projectile) {
    if (!projectile) return true;
    if (checkDontDestroyOnPlayDirector && projectile->DontDestroyOnPlayDirector) return false;
    projectile->End();
    return true;
  });
}
