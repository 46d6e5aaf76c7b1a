/*
 * Finds the lobby's viewer popup and starts it for a heroine, a weapon or a reward, returning the
 * popup to the caller.
 */
#include "game/ui/character/CharViewer.h"

#include "game/ui/character/UICharViewerPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

static UICharViewerPopup* Popup() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Null without a lobby manager, or when the screen isn't there or has another type; callers get
  // that null and nothing is opened.
  return lobby ? dynamic_cast<UICharViewerPopup*>(lobby->GetUI("CharViewerPopup")) : nullptr;
}

UICharViewerPopup* CharViewer::ShowCharPopup(const std::string& prevUI, SceneObject& picture, SceneObject* parent) {
  UICharViewerPopup* popup = Popup();
  if (popup) popup->InitViewer(prevUI, picture, parent);
  return popup;
}

UICharViewerPopup* CharViewer::ShowWeaponViewPopup(const std::string& prevUI, SceneObject& picture,
                                                   SceneObject* parent) {
  UICharViewerPopup* popup = Popup();
  if (popup) popup->InitWeaponViewer(prevUI, picture, parent);
  return popup;
}

UICharViewerPopup* CharViewer::CreateCharPopup(const RewardData& reward) {
  UICharViewerPopup* popup = Popup();
  if (popup) popup->CreateCharViewer(reward);
  return popup;
}
