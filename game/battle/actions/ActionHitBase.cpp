#include "game/battle/actions/ActionHitBase.h"

#include "engine/base/Log.h"

void ActionHitBase::OnStart(ActionParam) {
  NOT_BUILT;
}
void ActionHitBase::OnUpdating(ActionParam) {
  NOT_BUILT;
}
void ActionHitBase::OnCancel() {
  NOT_BUILT;
}
void ActionHitBase::CheckPauseFrame() {
  NOT_BUILT;
}
void ActionHitBase::RestartPauseFrame() {
  NOT_BUILT;
}
void ActionHitBase::PlayHitEffect() {
  NOT_BUILT;
}
void ActionHitBase::StopPauseFrames() {
  NOT_BUILT;
}
Routine ActionHitBase::StartCheckPauseFrame() {
  NOT_BUILT;
  co_yield NextFrame();
}
