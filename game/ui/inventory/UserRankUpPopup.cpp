/*
 * Finds the rank-up popup through the lobby and activates it with its result type already set;
 * without a lobby or that popup nothing happens.
 */
#include "game/ui/inventory/UserRankUpPopup.h"

#include "game/ui/inventory/UIUserRankUpPopup.h"

UIUserRankUpPopup* UserRankUpPopup::GetRankUpPopup() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? dynamic_cast<UIUserRankUpPopup*>(lobby->GetUI("UserRankUpPopup")) : nullptr;
}

void UserRankUpPopup::ShowRankUpPopup(LobbyUIManager::ePANELTYPE resultType) {
  UIUserRankUpPopup* popup = GetRankUpPopup();
  if (!popup) return;
  popup->ResultType = resultType;
  popup->SetUIActive(true, true);
}
