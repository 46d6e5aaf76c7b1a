#include "game/ui/lobby/LobbyDoorPopup.h"

#include "engine/base/Log.h"

void LobbyDoorPopup::Show(OnDoorPopupCallBack, bool) {
  NOT_BUILT;
}
