#include "game/ui/lobby/LobbyUIManager.h"

#include "engine/base/Log.h"
#include "engine/ui/LayerCamera.h"
#include "game/ui/framework/UIHoldGauge.h"

REGISTER_CLASS(LobbyUIManager)

void LobbyUIManager::OnCreated() {
  if (!s_instance) s_instance = this;
}

void LobbyUIManager::SetPanelType(ePANELTYPE, bool) {
  NOT_BUILT;
}
LobbyUIManager::ePANELTYPE LobbyUIManager::GetPanelType(std::string_view subject) {
  ePANELTYPE type = ePANELTYPE::NULL_;
  FromName(subject, type);
  return type;
}
LayerCamera* LobbyUIManager::uiCamera() const {
  return _uiCamera.get();
}
void LobbyUIManager::NextShowPanel() {
  NOT_BUILT;
}
void LobbyUIManager::ChangeFacility(const std::string&) {
  NOT_BUILT;
}
void LobbyUIManager::ShowDailyLoginPopup(bool) {
  NOT_BUILT;
}
void LobbyUIManager::EnableBlockUI(bool, float) {
  NOT_BUILT;
}
bool LobbyUIManager::IsBlockingUI() const {
  NOT_BUILT;
  return false;
}
void LobbyUIManager::SetUICameraMultiTouch(bool) {
  NOT_BUILT;
}
void LobbyUIManager::PanelBGAllHide() {
  NOT_BUILT;
}
void LobbyUIManager::PanelBGShow(int) {
  NOT_BUILT;
}
void LobbyUIManager::PanelBGShowAll() {
  NOT_BUILT;
}
void LobbyUIManager::BG_Stage(int, int, int) {
  NOT_BUILT;
}
void LobbyUIManager::BG_Event(int, int, int, int) {
  NOT_BUILT;
}
void LobbyUIManager::BG_Arena(int, const std::string&, int) {
  NOT_BUILT;
}
void LobbyUIManager::OnPrepare() {
  NOT_BUILT;
}
void LobbyUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
}
void LobbyUIManager::OnEscape() {
  NOT_BUILT;
}
void LobbyUIManager::HideAll(FComponent::TYPE e, bool bani) {
  Base::HideAll(e, bani);
}
void LobbyUIManager::ShowComponent(FComponent*) {
  NOT_BUILT;
}
void LobbyUIManager::HideComponent(FComponent*) {
  NOT_BUILT;
}
void LobbyUIManager::OnUIOpen(FComponent*) {
  NOT_BUILT;
}
void LobbyUIManager::OnUIClose(FComponent*) {
  NOT_BUILT;
}
