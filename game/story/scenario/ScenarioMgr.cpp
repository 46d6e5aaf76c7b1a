#include "game/story/scenario/ScenarioMgr.h"

#include "engine/base/Log.h"

void ScenarioMgr::Open(int, std::function<void()> endCallback) {
  NOT_BUILT;
  OnEnd = std::move(endCallback);
  OnPopupEnd();
}
void ScenarioMgr::OnPopupEnd() {
  if (const auto callback = std::exchange(OnEnd, {})) callback();
}

void ScenarioMgr::InitScenarioScene(int) {
  NOT_BUILT;
}
const ScenarioParam* ScenarioMgr::GetScenarioParam(int) const {
  NOT_BUILT;
  return {};
}
const TremParam* ScenarioMgr::GetScenarioTremParam(int) const {
  NOT_BUILT;
  return {};
}
std::string ScenarioMgr::GetText(int, int) {
  NOT_BUILT;
  return {};
}
