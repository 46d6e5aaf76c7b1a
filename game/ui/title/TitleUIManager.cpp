#include "game/ui/title/TitleUIManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(TitleUIManager)

TitleUIManager* TitleUIManager::Instance() {
  return nullptr;
}

void TitleUIManager::OnMsg_Exit() {
  NOT_BUILT;
}
void TitleUIManager::ShowDisableCreateNewUserPopup(bool) {
  NOT_BUILT;
}
