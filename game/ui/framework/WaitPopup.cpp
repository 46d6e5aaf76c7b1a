#include "game/ui/framework/WaitPopup.h"

#include "engine/base/Log.h"

void WaitPopup::Show(bool) {
  NOT_BUILT;
}
void WaitPopup::Hide() {
  NOT_BUILT;
}
UIWaitPopup* WaitPopup::GetWaitPopup() {
  NOT_BUILT;
  return nullptr;
}
