/*
 * Passes a request for a login popup to the lobby's component by the name of its method; without a
 * lobby or a popup to call, the request is dropped quietly.
 */
#include "game/ui/lobby/DailyLoginBonusPopup.h"

#include "game/ui/lobby/LobbyUIManager.h"

FComponent* DailyLoginBonusPopup::GetDailyLoginBonusPopup() {
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->GetUI<FComponent>("DailyLoginBonusPopup") : nullptr;
}

void DailyLoginBonusPopup::OpenDailyLoginPopup() {
  if (FComponent* popup = GetDailyLoginBonusPopup()) popup->Call("InitDailyLoginPopup");
}
void DailyLoginBonusPopup::OpenGuerrillaLoginPopup(int groupId) {
  if (FComponent* popup = GetDailyLoginBonusPopup()) popup->Call("InitGuerrillaLoginPopup", {groupId, 0, {}});
}
