#include "game/battle/actions/BlowChanges.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

void ChangeBlows(const Unit& unit, eAnimation ani, eBehaviour behaviour) {
  for (const auto& blow : unit.aniEvent()->GetAllAttackEvent(ani)) blow->behaviour = behaviour;
}

void ChangeMeleeBlows(const Unit& unit, eAnimation ani, eBehaviour behaviour) {
  for (const auto& blow : unit.aniEvent()->GetAllMeleeAttackEvent(ani)) blow->behaviour = behaviour;
}

void ChangeLastBlow(const Unit& unit, eAnimation ani, eBehaviour behaviour) {
  if (const auto last = unit.aniEvent()->GetLastAttackEvent(ani)) last->behaviour = behaviour;
}

void ChangeShots(const Unit& unit, eAnimation ani, Projectile::EProjectileAtkAttr attribute) {
  for (const Ref<Projectile>& shot : unit.aniEvent()->GetAllProjectile(ani))
    if (shot) shot->SetProjectileAtkAttr(attribute);
}

void RaiseBlows(const Unit& unit, const std::vector<eAnimation>& anis, float percent) {
  for (eAnimation ani : anis)
    for (const auto& blow : unit.aniEvent()->GetAllAttackEvent(ani))
      blow->atkRatio = blow->originalAtkRatio * (1 + percent / 100);
}
