
#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

void Unit::LoadDropItem() {
  NOT_BUILT;
}
void Unit::DropItem() {
  NOT_BUILT;
}
void Unit::DropItemBySkill(int, int) {
  NOT_BUILT;
}
bool Unit::StartBT() {
  NOT_BUILT;
  return {};
}
bool Unit::StopBT() {
  NOT_BUILT;
  return {};
}
void Unit::ResetBT() {
  NOT_BUILT;
}
bool Unit::NeedEscape() const {
  NOT_BUILT;
  return {};
}
