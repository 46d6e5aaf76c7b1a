/*
 * Small components that clips and effects use: one switches an effect off after a time, one
 * removes its object, one shows and hides screens by name. The two timed ones start a routine that
 * waits and then acts.
 */
#include "game/ui/framework/ScreenEffects.h"

#include "game/app/AppMgr.h"
#include "game/ui/framework/FManager.h"

REGISTER_CLASS(UIEffectActive)
REGISTER_CLASS(UIObjectDestroy)
REGISTER_CLASS(UIAniEvent)

void UIEffectActive::OnEnabled() {
  // Only an effect on the component's own object is timed from here; a separate one waits for
  // SetEffectActive.
  if (effectObject.get() == &object()) Run(EffectDisable(), "EffectDisable");
}

void UIEffectActive::SetEffectActive() {
  // Off and on again, so that an effect already showing is enabled afresh.
  effectObject->SwitchOn(false);
  effectObject->SwitchOn(true);
  Run(EffectDisable(), "EffectDisable");
}

Routine UIEffectActive::EffectDisable() {
  co_yield Seconds(Duration);
  effectObject->SwitchOn(false);
}

void UIObjectDestroy::OnEnabled() {
  Run(Destroy(), "Destroy");
}

Routine UIObjectDestroy::Destroy() {
  co_yield Seconds(duration);
  Remove(&object());
}

static FManager* ManagerOfLobbyOrStage() {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  return scene == AppMgr::eSceneType::Lobby || scene == AppMgr::eSceneType::Stage ? FManager::Current() : nullptr;
}

void UIAniEvent::UIEventShowUI(std::string uiname) {
  if (FManager* manager = ManagerOfLobbyOrStage()) manager->ShowUI(uiname, true);
}

void UIAniEvent::UIEventHideUI(std::string uiname) {
  if (FManager* manager = ManagerOfLobbyOrStage()) manager->HideUI(uiname, true);
}
