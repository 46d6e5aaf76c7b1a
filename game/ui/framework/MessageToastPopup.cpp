/*
 * Passes short notices to the toast screen of the current scene. Show and ShowNotThere both end at
 * GetMessageToastPopup, and a notice is dropped silently where that finds no screen.
 */
#include "game/ui/framework/MessageToastPopup.h"

#include "game/app/AppMgr.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIMessageToastPopup.h"

UIMessageToastPopup* MessageToastPopup::GetMessageToastPopup() {
  // Training scenes show no toasts, even if they have the screen.
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Training) return nullptr;
  const FManager* manager = FManager::Current();
  return manager ? manager->GetUI<UIMessageToastPopup>("MessageToastPopup") : nullptr;
}

void MessageToastPopup::Show(const std::string& str, bool bautoclose) {
  if (UIMessageToastPopup* popup = GetMessageToastPopup()) popup->InitMessageToastPopup(str, bautoclose);
}

void MessageToastPopup::ShowNotThere() {
  Toast(Refusal::kNotThereYet);
}
