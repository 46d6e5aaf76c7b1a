#pragma once
#include "game/app/Singletons.h"

// The room that the player decorates with figures: a scene of its own over the lobby's.
class FigureRoomScene : public MonoSingleton<FigureRoomScene> {
  CLASS(FigureRoomScene, MonoSingleton<FigureRoomScene>)
 public:
  Vec3 LightRotate;  // in degrees; zero before the player has turned the light

  void Init();
  Routine LoadFigures();  // one a frame
};
