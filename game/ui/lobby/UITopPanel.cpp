#include "game/ui/lobby/UITopPanel.h"

#include "engine/base/Log.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UITopPanel)

void UITopPanel::Plan(ScreenPlan& plan) const {
  plan.FullScreen();
}

void UITopPanel::SetTopStatePlay(eTOPSTATE e) {
  NOT_BUILT;
  _topstate = e;
}

void UITopPanel::DoorToLobby() {
  Lobby::Instance().MoveToLobby();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->SetPanelType(LobbyUIManager::ePANELTYPE::MAIN);
}
