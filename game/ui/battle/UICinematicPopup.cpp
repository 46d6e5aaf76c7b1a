#include "game/ui/battle/UICinematicPopup.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UICinematicPopup)

void UICinematicPopup::OnBtnSkip() {
  NOT_BUILT;
}
