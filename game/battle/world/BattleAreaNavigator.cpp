#include "game/battle/world/BattleAreaNavigator.h"

#include "engine/base/Log.h"

REGISTER_CLASS(BattleAreaNavigator)

void BattleAreaNavigator::Init(Player*) {
  NOT_BUILT;
}
void BattleAreaNavigator::Show(bool) {
  NOT_BUILT;
}
bool BattleAreaNavigator::IsShow() const {
  NOT_BUILT;
  return {};
}
void BattleAreaNavigator::SetNextBattleArea(Vec3) {
  NOT_BUILT;
}
void BattleAreaNavigator::OnCreated() {
  NOT_BUILT;
}
void BattleAreaNavigator::OnFixedStep() {
  NOT_BUILT;
}
