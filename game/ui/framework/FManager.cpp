#include "game/ui/framework/FManager.h"

#include "engine/base/Log.h"

FComponent* FManager::ShowUI(std::string_view, bool) {
  NOT_BUILT;
  return nullptr;
}
void FManager::HideUI(std::string_view, bool) {
  NOT_BUILT;
}
bool FManager::IsActiveUI(std::string_view) const {
  NOT_BUILT;
  return false;
}
FComponent* FManager::GetActiveUI(std::string_view) const {
  NOT_BUILT;
  return nullptr;
}
void FManager::Renewal(std::string_view) {
  NOT_BUILT;
}
