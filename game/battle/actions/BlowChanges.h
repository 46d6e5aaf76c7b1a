#pragma once
#include <vector>

#include "game/battle/world/Projectile.h"

enum class eAnimation : std::int32_t;

// What a skill's values make of the blows and shots of an animation. Each lasts as long as the unit.
void ChangeBlows(const Unit& unit, eAnimation ani, eBehaviour behaviour);
void ChangeMeleeBlows(const Unit& unit, eAnimation ani, eBehaviour behaviour);
void ChangeLastBlow(const Unit& unit, eAnimation ani, eBehaviour behaviour);
void ChangeShots(const Unit& unit, eAnimation ani, Projectile::EProjectileAtkAttr attribute);
void RaiseBlows(const Unit& unit, const std::vector<eAnimation>& anis, float percent);  // above the file's ratios
