/*
 * Rewrites the attack events of one unit's animations in place, so that later blows and shots come
 * out with another behaviour or strength. ChangeBlows covers both kinds by handing the melee
 * events and the projectiles to their own functions.
 */
#include "game/battle/actions/BlowChanges.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

static Projectile::EProjectileAtkAttr OfShots(eBehaviour behaviour) {
  using enum Projectile::EProjectileAtkAttr;
  switch (behaviour) {
    case eBehaviour::KnockBackAttack:
      return KNOCKBACK;
    case eBehaviour::DownAttack:
      return DOWN;
    case eBehaviour::UpperAttack:
      return UPPER;
    case eBehaviour::StunAttack:
      return STUN;
    case eBehaviour::GroggyAttack:
      return GROGGY;
    // A behaviour without a shot attribute of its own makes a normal shot.
    default:
      return NORMAL;
  }
}

void ChangeBlows(const Unit& unit, eAnimation ani, eBehaviour behaviour) {
  ChangeMeleeBlows(unit, ani, behaviour);
  ChangeShots(unit, ani, OfShots(behaviour));  // a shot that was made a blow would never be fired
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
