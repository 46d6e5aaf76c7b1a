#include "game/ui/battle/GameUIManager.h"

#include "engine/base/Log.h"

REGISTER_CLASS(GameUIManager)

void GameUIManager::OnCreated() {
  if (!s_instance) s_instance = this;
}

void GameUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
}
void GameUIManager::OnPrepare() {
  NOT_BUILT;
}
void GameUIManager::OnFocus(bool) {
  NOT_BUILT;
}
