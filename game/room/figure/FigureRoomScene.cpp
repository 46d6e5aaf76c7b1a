#include "game/room/figure/FigureRoomScene.h"

#include "engine/base/Log.h"

REGISTER_CLASS(FigureRoomScene)

void FigureRoomScene::Init() {
  NOT_BUILT;
}
Routine FigureRoomScene::LoadFigures() {
  NOT_BUILT;
  co_return;
}
