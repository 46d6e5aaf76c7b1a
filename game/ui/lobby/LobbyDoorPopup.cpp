#include "game/ui/lobby/LobbyDoorPopup.h"

#include "engine/base/Log.h"

// Until it has a door, what happens behind it happens at once.
void LobbyDoorPopup::Show(OnDoorPopupCallBack callback, bool) {
  NOT_BUILT;
  if (callback) callback();
}
