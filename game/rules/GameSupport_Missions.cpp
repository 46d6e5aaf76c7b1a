#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsComplateMissionRecive(std::uint32_t, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetPossibleReciveMissionRewardCount() {
  NOT_BUILT;
  return {};
}
int GameSupport::CompareMissionString(std::string_view) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsPossibleLoginBonus() {
  NOT_BUILT;
  return {};
}
int GameSupport::GetJoinEventState(int) {
  NOT_BUILT;
  return {};
}
