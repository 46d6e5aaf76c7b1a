#include "game/battle/player/PlayerMinion.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PlayerMinion)

void PlayerMinion::SetData(int tableId) {
  NOT_BUILT;
  Base::SetData(tableId);
}
void PlayerMinion::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  NOT_BUILT;
  Base::Init(tableId, type, faceAniControllerPath);
}
void PlayerMinion::OnFixedStep() {
  NOT_BUILT;
  Base::OnFixedStep();
}
void PlayerMinion::ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile,
                                       bool skipWeaponBO, Projectile* projectile) {
  NOT_BUILT;
  Base::ExecuteBattleOption(timingType, actionTableId, isProjectile, skipWeaponBO, projectile);
}
UnitCollider* PlayerMinion::GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget,
                                                  bool onlyAir) {
  NOT_BUILT;
  return Base::GetMainTargetCollider(onlyEnemy, checkDist, skipHasShieldTarget, onlyAir);
}
void PlayerMinion::SetStats() {
  NOT_BUILT;
}
