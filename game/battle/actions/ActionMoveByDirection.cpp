#include "game/battle/actions/ActionMoveByDirection.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ActionMoveByDirection)

void ActionMoveByDirection::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void ActionMoveByDirection::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine ActionMoveByDirection::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void ActionMoveByDirection::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void ActionMoveByDirection::OnEnd() {
  NOT_BUILT;
}
void ActionMoveByDirection::OnCancel() {
  NOT_BUILT;
}
void ActionMoveByDirection::SetDirectionInPVPMode() {
  NOT_BUILT;
}
void ActionMoveByDirection::RestoreMoveAni() {
  NOT_BUILT;
}
void ActionMoveByDirection::SetDirection(Vec3&, float&, float) {
  NOT_BUILT;
}
