/*
 * Fills the physics engine's table of colliding layers: all 32 by 32 pairs are turned off before
 * the listed ones are turned on, so the loops must keep this order.
 */
#include "game/app/Layers.h"

#include <utility>
#include <vector>

#include "engine/physics/Physics.h"

void SetUpLayerTable() {
  using enum eLayer;
  const std::vector<std::pair<eLayer, std::vector<eLayer>>> touching = {
      {Player,
       {Enemy, BattleArea, Wall, Floor, EnvObject, BattleAreaScenario, OtherObject, BattleAreaPortal, EnemyGate}},
      {Enemy, {Enemy, Wall, Floor, EnvObject, OtherObject, EnemyGate}},
      {EnvObject, {Wall, Floor}},
      {OtherObject, {Wall, Floor}},
      {EnemyGate, {Wall, Floor}},
      {DropItem, {Player, Wall, Floor}},
      {Projectile, {Player, Enemy, Wall, Floor, EnvObject, OtherObject, EnemyGate}},
      {PlayerClone, {Enemy, Wall, Floor}},
  };
  // Starting b at a visits each unordered pair once, a layer with itself included.
  for (int a = 0; a < 32; ++a)
    for (int b = a; b < 32; ++b) Physics::SetLayersCollide(a, b, false);
  for (auto& [layer, others] : touching)
    for (eLayer other : others) Physics::SetLayersCollide(+layer, +other, true);
}
