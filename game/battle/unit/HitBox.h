#pragma once
#include "engine/base/Maths.h"

class Unit;
struct sEvent;

// The box in which a blow finds whom it hits.
struct HitBox {
  Vec3 centre, half;
  Quat rotation;
};

// Where the unit stands and turns now.
HitBox HitBoxOf(const Unit& attacker, const sEvent& blow);
