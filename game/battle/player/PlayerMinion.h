/*
 * Declares a summoned monster as a Unit of its own, with stats from the monster table and targets
 * chosen for its owner.
 */
#pragma once
#include "game/battle/unit/Unit.h"
#include "game/data/GameClientTable.h"

// A monster that fights for the heroine who summoned it.
class PlayerMinion : public Unit {
  CLASS(PlayerMinion, Unit)
 public:
  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void OnFixedStep() override;
  void ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipWeaponBO,
                           Projectile* projectile) override;
  UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir) override;

  // GetMainTargetCollider finds nobody until this is set.
  void SetOwner(Unit* owner) { mOwner = owner; }
  void SetAttackPower(float attackPower) { m_attackPower = attackPower; }

 private:
  bool LetsGoOf(const Unit& target, float checkDist) const;

  // Null until SetData finds the row; Init then reads the AI name from it.
  const GameClientTable::Monster::Param* mData = nullptr;
  Ref<Unit> mOwner;
};
