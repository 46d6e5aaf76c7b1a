#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

void GameSupport::IsShowBannerPopup() {
  NOT_BUILT;
}
bool GameSupport::IsShowSpecialBuyPopup() {
  NOT_BUILT;
  return {};
}
bool GameSupport::SpecialBuyPopupWithRemainTime() {
  NOT_BUILT;
  return {};
}
