/*
 * Passes requests to show or hide the waiting cover on to the scene's UIWaitPopup. They all go
 * through PopupOfNetwork, so without netFlag, or in a scene that has no such popup, they do
 * nothing.
 */
#include "game/ui/framework/WaitPopup.h"

#include "game/app/AppMgr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SceneScreen.h"
#include "game/ui/framework/UIWaitPopup.h"

UIWaitPopup* WaitPopup::GetWaitPopup() {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  if (scene == AppMgr::eSceneType::None || scene == AppMgr::eSceneType::Training) return nullptr;
  return SceneScreen<UIWaitPopup>("WaitPopup");
}

// The server inside the client answers at once: then there is nothing to wait for.
static UIWaitPopup* PopupOfNetwork() {
  return GameInfo::Instance().netFlag() ? WaitPopup::GetWaitPopup() : nullptr;
}

void WaitPopup::Show(bool bimmediately) {
  if (UIWaitPopup* popup = PopupOfNetwork()) popup->SetUIActive(true, bimmediately);
}

void WaitPopup::Hide() {
  // The true doesn't force a hard cut: the popup notes it only when opening, so one that faded in
  // also fades out.
  if (UIWaitPopup* popup = PopupOfNetwork()) popup->SetUIActive(false, true);
}

void WaitPopup::EndFadeOut() {
  if (UIWaitPopup* popup = PopupOfNetwork()) popup->EndFadeOut();
}
