/*
 * Lets cut scenes clear the lobby's screens and music away and bring them back. Calls that need
 * the screen manager or the lobby do nothing when it is absent, so callers need not check first.
 * Screens and music return separately, through Open and PlayMusic.
 */
#include "game/story/cutscene/LobbyCurtain.h"

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/SoundManager.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyUIManager.h"

void LobbyCurtain::Close() {
  if (LobbyUIManager* screens = LobbyUIManager::Instance()) screens->HideTemporaryActiveUI(nullptr);
  SoundManager::Instance().StopBgm();
}
void LobbyCurtain::Open() {
  if (LobbyUIManager* screens = LobbyUIManager::Instance()) screens->ShowTemporaryActiveUI();
}
void LobbyCurtain::PlayMusic() {
  if (Lobby::HasInstance()) SoundManager::Instance().PlayBgm(Lobby::Instance().GetCurrentBGMID(), 1);
}
void LobbyCurtain::ShowCursor() {
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(true);
}

FComponent* LobbyCurtain::Show(std::string_view screen, bool animated) {
  LobbyUIManager* screens = LobbyUIManager::Instance();
  return screens ? screens->ShowUI(screen, animated) : nullptr;
}
void LobbyCurtain::Hide(std::string_view screen, bool animated) {
  // IsOpen is false without a manager, which is why the pointer can be used here unchecked.
  if (IsOpen(screen)) LobbyUIManager::Instance()->HideUI(screen, animated);
}
bool LobbyCurtain::IsOpen(std::string_view screen) {
  const LobbyUIManager* screens = LobbyUIManager::Instance();
  return screens && screens->IsActiveUI(screen);
}
void LobbyCurtain::Refresh(std::string_view screen) {
  if (LobbyUIManager* screens = LobbyUIManager::Instance()) screens->Renewal(screen);
}
void LobbyCurtain::Reopen(std::string_view screen) {
  LobbyUIManager* screens = LobbyUIManager::Instance();
  if (!screens) return;
  // Initialises the screen before renewing it, where Refresh only renews.
  screens->InitComponent(screen);
  screens->Renewal(screen);
}
void LobbyCurtain::RefreshCharacter() {
  const LobbyUIManager* screens = LobbyUIManager::Instance();
  // Any other panel type is left alone.
  if (screens && screens->PanelType() == LobbyUIManager::ePANELTYPE::CHARINFO) Refresh("CharInfoPanel");
}
