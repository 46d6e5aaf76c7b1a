/*
 * Tells which part of the tutorial the account is in and shows the overlay that leads through it.
 * The state comes from the user data, and a configuration switch makes the questions about it
 * answer no. Both ways of showing put a state and the first step into the shared UI values before
 * they open the same popup.
 */
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/title/UITutorialPopup.h"

using Key = UIValue::EParamType;

static bool HasTutorials() {
  return AppMgr::Configuration()._Tutorial;
}
static eTutorialState State() {
  return static_cast<eTutorialState>(GameInfo::Instance().UserData().GetTutorialState());
}

bool GameSupport::IsTutorial() {
  return HasTutorials() && State() != eTutorialState::TUTORIAL_STATE_EndTutorial;
}

bool GameSupport::IsInGameTutorial() {
  if (!HasTutorials()) return false;
  // These three states are played in a stage. A new state counts for the lobby unless it is added
  // here.
  switch (State()) {
    case eTutorialState::TUTORIAL_STATE_Init:
    case eTutorialState::TUTORIAL_STATE_Stage2Clear:
    case eTutorialState::TUTORIAL_STATE_Stage3Clear:
      return true;
    default:
      return false;
  }
}

bool GameSupport::IsInLobbyTutorial() {
  // The finished state isn't an in-game one either, so IsTutorial has to be asked as well.
  return IsTutorial() && !IsInGameTutorial();
}

// ---- The overlay that leads through it

static void ShowOverlay(LobbyUIManager& lobby, int state) {
  UIValue& values = UIValue::Instance();
  values.SetValue(Key::TutorialState, state);
  values.SetValue(Key::TutorialStep, 1);
  lobby.ShowUI("TutorialPopup", false);
}

void GameSupport::ShowTutorial() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  const int state = +State();
  UITutorialPopup::OpenLesson(state);
  ShowOverlay(*lobby, state);
}

void GameSupport::TutorialNext() {
  if (auto* overlay = ShownScreen<UITutorialPopup>("TutorialPopup")) overlay->Next();
}

// False when nothing was shown, also when the account already has the flag. The flag isn't set
// here, so the overlay can come again until it is.
bool GameSupport::ShowTutorialFlag(eTutorialFlag etf) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !HasTutorials() || GameInfo::Instance().UserData().IsOnTutorialFlag(+etf)) return false;
  // Flags share the popup's state number with the lessons, shifted by TUTORIAL_FLAG so that it can
  // tell them apart.
  ShowOverlay(*lobby, +eTutorialState::TUTORIAL_FLAG + +etf);
  return true;
}
