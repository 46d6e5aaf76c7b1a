#pragma once
#include "game/ui/lobby/LobbyUIManager.h"

class UIUserRankUpPopup;

// Tells that the account has reached another level.
class UserRankUpPopup {
 public:
  // resultType: FACILITY when a facility's result waits for it, else a stage's does.
  static void ShowRankUpPopup(LobbyUIManager::ePANELTYPE resultType);
  static UIUserRankUpPopup* GetRankUpPopup();
};
