#include "game/battle/enemy/EnemyNavigator.h"

#include "engine/base/Log.h"

REGISTER_CLASS(EnemyNavigator)

void EnemyNavigator::OnCreated() {
  NOT_BUILT;
}
void EnemyNavigator::Init(Player*, Colour, float) {
  NOT_BUILT;
}
void EnemyNavigator::Show(bool) {
  NOT_BUILT;
}
void EnemyNavigator::SetTarget(Unit*) {
  NOT_BUILT;
}
void EnemyNavigator::OnFixedStep() {
  NOT_BUILT;
}
Routine EnemyNavigator::ChangingColor(float) {
  NOT_BUILT;
  co_return;
}
void EnemyNavigator::SetColor(Colour) {
  NOT_BUILT;
}
