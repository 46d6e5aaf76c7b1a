#include "engine/base/Log.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

bool GameSupport::IsInGameTutorial() {
  if (!AppMgr::Instance().configData->_Tutorial) return false;
  switch (static_cast<eTutorialState>(GameInfo::Instance().UserData().GetTutorialState())) {
    case eTutorialState::TUTORIAL_STATE_Init:
    case eTutorialState::TUTORIAL_STATE_Stage2Clear:
    case eTutorialState::TUTORIAL_STATE_Stage3Clear:
      return true;
    default:
      return false;
  }
}

bool GameSupport::IsTutorial() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsInLobbyTutorial() {
  NOT_BUILT;
  return {};
}
void GameSupport::ShowTutorial() {
  NOT_BUILT;
}
void GameSupport::TutorialNext() {
  NOT_BUILT;
}
bool GameSupport::ShowTutorialFlag(eTutorialFlag) {
  NOT_BUILT;
  return {};
}
