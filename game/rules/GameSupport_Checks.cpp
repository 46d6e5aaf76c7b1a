#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::_IsOnBitIdx(std::uint32_t _targetVal, int _flagIdx) {
  return _targetVal >> (_flagIdx & 31) & 1;
}

void GameSupport::_DoOnOffBitIdx(std::uint32_t& _targetVal, int _flagIdx, bool _on) {
  std::uint32_t bit = 1u << (_flagIdx & 31);
  _targetVal = _on ? _targetVal | bit : _targetVal & ~bit;
}

void GameSupport::GetAchievementNowMaxValue(const AchieveData&, int&, int&) {
  NOT_BUILT;
}
bool GameSupport::IsAchievementComplete(const AchieveData&) {
  NOT_BUILT;
  return {};
}
void GameSupport::_DoOnBitIdx(std::uint32_t&, int) {
  NOT_BUILT;
}
void GameSupport::_DoOffBitIdx(std::uint32_t&, int) {
  NOT_BUILT;
}
bool GameSupport::CheckSpecialText(std::string_view) {
  NOT_BUILT;
  return {};
}
bool GameSupport::CheckRegularExpressions(std::string_view) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsShowGameStroyUI() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsShowStoryStage(const GameTable::Stage::Param&) {
  NOT_BUILT;
  return {};
}
