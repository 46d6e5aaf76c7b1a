#pragma once
#include "engine/scene/Component.h"
#include "game/battle/BattleEnums.h"

class UnitCollider;

// Base of all that fights or can be hit.
class Unit : public Component {
  CLASS(Unit, Component)
 public:
  using eBipedIK = ::eBipedIK;

  Unit* mainTarget() const;
  UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir);
};
