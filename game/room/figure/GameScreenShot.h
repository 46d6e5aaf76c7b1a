#pragma once
#include <functional>

#include "engine/scene/Component.h"

// Takes pictures of the game and saves them to the device's album.
class GameScreenShot : public Component {
  CLASS(GameScreenShot, Component)
 public:
  void ScreenShotSaveToAlbum(std::function<void()> callback);
};
