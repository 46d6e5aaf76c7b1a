#include "game/ui/character/CharViewer.h"

#include "engine/base/Log.h"

UICharViewerPopup* CharViewer::CreateCharPopup(const RewardData&) {
  NOT_BUILT;
  return {};
}
