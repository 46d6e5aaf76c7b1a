#include "game/ui/framework/MessageToastPopup.h"

#include "game/app/AppMgr.h"
#include "game/ui/framework/UIMessageToastPopup.h"

UIMessageToastPopup* MessageToastPopup::GetMessageToastPopup() {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  if (scene != AppMgr::eSceneType::Lobby && scene != AppMgr::eSceneType::Stage) return nullptr;
  const FManager* manager = FManager::Current();
  return manager ? manager->GetUI<UIMessageToastPopup>("MessageToastPopup") : nullptr;
}

void MessageToastPopup::Show(const std::string& str, bool bautoclose) {
  if (UIMessageToastPopup* popup = GetMessageToastPopup()) popup->InitMessageToastPopup(str, bautoclose);
}
