#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class Projectile;

// The projectiles of a battle that are in flight.
class ProjectileMgr {
 public:
  void AddActiveProjectile(Projectile* projectile);
  void RemoveProjectile(Projectile* projectile);
  std::vector<Ref<Projectile>> GetProjectile(Vec3 comparePos, float distance) const;
  // With the check, those marked to survive cut scenes fly on.
  void DestroyAllProjectile(bool checkDontDestroyOnPlayDirector);

 private:
  std::vector<Ref<Projectile>> mListActiveProjectile;
};
