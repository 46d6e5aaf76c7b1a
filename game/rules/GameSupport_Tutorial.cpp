#include "engine/base/Log.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Links.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsInGameTutorial() {
  const UserData* user = GameLinks().userData;
  if (!GameLinks().tutorial || !user) return false;
  switch (static_cast<eTutorialState>(user->GetTutorialState())) {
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
