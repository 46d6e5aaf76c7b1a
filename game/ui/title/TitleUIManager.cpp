#include "game/ui/title/TitleUIManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(TitleUIManager)

void TitleUIManager::OnCreated() {
  if (!s_instance) s_instance = this;
}

void TitleUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
}
void TitleUIManager::OnClick_Progress() {
  NOT_BUILT;
}
void TitleUIManager::OnClick_Start() {
  NOT_BUILT;
}
void TitleUIManager::OnMsg_Exit() {
  NOT_BUILT;
}
void TitleUIManager::ShowTouchToStart() {
  NOT_BUILT;
}
void TitleUIManager::ShowDisableCreateNewUserPopup(bool) {
  NOT_BUILT;
}
void TitleUIManager::OnNetLogin(int, const PktMsgType*) {
  NOT_BUILT;
}
void TitleUIManager::StartTutorialStage(int) {
  NOT_BUILT;
}
void TitleUIManager::DeleteLocalPatchData() {
  NOT_BUILT;
}
void TitleUIManager::PlaySound(int, bool) {
  NOT_BUILT;
}
void TitleUIManager::StopSound(int) {
  NOT_BUILT;
}
void TitleUIManager::StopSoundAll() {
  NOT_BUILT;
}
