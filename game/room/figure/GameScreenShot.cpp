#include "game/room/figure/GameScreenShot.h"

#include "engine/base/Log.h"
#include "engine/render/SceneCamera.h"

REGISTER_CLASS(GameScreenShot)

void GameScreenShot::OnClick_ScreenShot() {
  NOT_BUILT;
}
Picture GameScreenShot::TakeScreenShot() {
  NOT_BUILT;
  return {};
}
Picture GameScreenShot::ScreenCapture(int, int) {
  NOT_BUILT;
  return {};
}
void GameScreenShot::ScreenShotSaveToAlbum(OnScreenShot) {
  NOT_BUILT;
}
std::string GameScreenShot::SetDirAndFileName() {
  NOT_BUILT;
  return {};
}
