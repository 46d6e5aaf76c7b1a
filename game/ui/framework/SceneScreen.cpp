/*
 * Looks up a screen by name, through the manager if the scene has one and otherwise below the
 * object UIRoot, and shows it the matching way.
 */
#include "game/ui/framework/SceneScreen.h"

#include "engine/scene/Scenes.h"
#include "game/app/AppMgr.h"

SceneObject* FindSceneScreen(std::string_view name) {
  if (const FManager* manager = FManager::Current()) {
    FComponent* screen = manager->GetUI<FComponent>(name);
    return screen ? &screen->object() : nullptr;
  }
  SceneObject* root = Scenes::ObjectNamed("UIRoot");
  return root ? root->FindBelow(name) : nullptr;
}

void ShowSceneScreen(std::string_view name, bool bAni) {
  FComponent* screen = SceneScreen<FComponent>(name);
  if (!screen) return;
  FManager* manager = FManager::Current();
  if (!manager) return screen->SetUIActive(true, bAni);
  // bAni counts only in the game scene; elsewhere the screen opens with its animation even for
  // false.
  manager->ShowUI(name, bAni || !AppMgr::Instance().IsInGameScene());
}
