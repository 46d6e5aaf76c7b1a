#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

void GameSupport::MoveUI(const std::string&, const std::string&, const std::string&, const std::string&) {
  NOT_BUILT;
}
eUIMOVEFUNCTIONTYPE GameSupport::GetGannerFunctionType(std::string_view) {
  NOT_BUILT;
  return {};
}
void GameSupport::GoToFacility() {
  NOT_BUILT;
}
bool GameSupport::IsLockArenaTower() {
  NOT_BUILT;
  return {};
}
void GameSupport::OpenWebView(const std::string&, const std::string&) {
  NOT_BUILT;
}
