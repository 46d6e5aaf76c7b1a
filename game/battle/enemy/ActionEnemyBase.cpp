#include "game/battle/enemy/ActionEnemyBase.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionEnemyBase)
REGISTER_CLASS(ActionEnemyAttackBase)
REGISTER_CLASS(ActionEnemyCounterAttackBase)
REGISTER_CLASS(ActionEnemyVeltharnBase)

void ActionEnemyBase::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionEnemyBase::OnStart(ActionParam) {
  NOT_BUILT;
}
void ActionEnemyBase::OnCancel() {
  NOT_BUILT;
}
void ActionEnemyBase::ExecuteBattleOption(eBOTimingType, bool) {
  NOT_BUILT;
}
std::shared_ptr<BOEnemy> ActionEnemyBase::AddBOSet(int) {
  NOT_BUILT;
  return {};
}
