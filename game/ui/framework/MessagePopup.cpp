#include "game/ui/framework/MessagePopup.h"

#include "engine/base/Log.h"

void MessagePopup::OK(eTEXTID, int, std::function<void()>, bool, bool) {
  NOT_BUILT;
}
