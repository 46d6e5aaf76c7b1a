#include "game/room/figure/GameScreenShot.h"

#include "engine/base/Log.h"

REGISTER_CLASS(GameScreenShot)

void GameScreenShot::ScreenShotSaveToAlbum(std::function<void()>) {
  NOT_BUILT;
}
