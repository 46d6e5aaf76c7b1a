/*
 * Registers GameScreenShot and defines its album method, which ignores its callback.
 */
#include "game/room/GameScreenShot.h"

#include "engine/base/Log.h"

REGISTER_CLASS(GameScreenShot)

void GameScreenShot::ScreenShotSaveToAlbum(std::function<void()>) {
  NOT_BUILT;
}
