#include "game/ui/lobby/DailyLoginBonusPopup.h"

#include "engine/base/Log.h"
#include "game/ui/lobby/LobbyUIManager.h"

FComponent* DailyLoginBonusPopup::GetDailyLoginBonusPopup() {
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->GetUI<FComponent>("DailyLoginBonusPopup") : nullptr;
}

// The popup itself isn't built yet.
void DailyLoginBonusPopup::OpenDailyLoginPopup() {
  if (FComponent* popup = GetDailyLoginBonusPopup())
    popup->Call("InitDailyLoginPopup");
  else
    NOT_BUILT;
}
void DailyLoginBonusPopup::OpenGuerrillaLoginPopup(int groupId) {
  if (FComponent* popup = GetDailyLoginBonusPopup())
    popup->Call("InitGuerrillaLoginPopup", {groupId, 0, {}});
  else
    NOT_BUILT;
}
