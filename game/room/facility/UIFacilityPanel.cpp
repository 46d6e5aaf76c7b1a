#include "game/room/facility/UIFacilityPanel.h"

#include "engine/base/Log.h"

void UIFacilityPanel::SendFacilityUse(std::int64_t) {
  NOT_BUILT;
}
