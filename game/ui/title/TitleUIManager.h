#pragma once
#include "game/ui/framework/FManager.h"

// The title's screens, and the way into the game.
class TitleUIManager : public FManager {
  CLASS(TitleUIManager, FManager)

  static TitleUIManager* Instance();  // none outside its scene

  void OnMsg_Exit();                                   // back to where a touch starts the login
  void ShowDisableCreateNewUserPopup(bool isConnect);  // new accounts are closed
};
