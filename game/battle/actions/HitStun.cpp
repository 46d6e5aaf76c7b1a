#include "game/battle/actions/HitStun.h"

#include "engine/base/Log.h"

REGISTER_CLASS(HitStun)

void HitStun::Init(int, const SkillRows&) {
  NOT_BUILT;
}
void HitStun::OnStart(ActionParam) {
  NOT_BUILT;
}
Routine HitStun::UpdateAction() {
  NOT_BUILT;
  co_yield NextFrame();
}
void HitStun::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void HitStun::OnEnd() {
  NOT_BUILT;
}
void HitStun::OnCancel() {
  NOT_BUILT;
}
void HitStun::Terminate() {
  NOT_BUILT;
}
void HitStun::ChangeDuration(float) {
  NOT_BUILT;
}
