#include "game/battle/actions/ActionChargeAttack.h"

#include "engine/base/Log.h"

void ActionChargeAttack::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionChargeAttack::OnStart(ActionParam) {
  NOT_BUILT;
}
void ActionChargeAttack::OnEnd() {
  NOT_BUILT;
}
void ActionChargeAttack::OnCancel() {
  NOT_BUILT;
}
void ActionChargeAttack::StopAllEffCharge() {
  NOT_BUILT;
}
void ActionChargeAttack::StartChargeAttack() {
  NOT_BUILT;
}
void ActionChargeAttack::PlayEffCharge(int) {
  NOT_BUILT;
}
Routine ActionChargeAttack::PlayDoingCameraAni(float) {
  NOT_BUILT;
  co_yield NextFrame();
}
