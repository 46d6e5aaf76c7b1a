#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

void GameSupport::OpenRewardDataInfoPopup(const RewardData&) {
  NOT_BUILT;
}
void GameSupport::OpenRewardTableDataInfoPopup(const RewardData&) {
  NOT_BUILT;
}
bool GameSupport::IsPackageInfoPopupItem(const GameTable::Item::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsAbleSellItem(const GameTable::Item::Param&) {
  NOT_BUILT;
  return {};
}
