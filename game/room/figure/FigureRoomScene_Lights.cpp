#include "engine/base/Log.h"
#include "game/room/figure/FigureRoomScene.h"

void FigureRoomScene::CreateLight() {
  NOT_BUILT;
}
void FigureRoomScene::LoadLights() {
  NOT_BUILT;
}
std::vector<std::uint8_t> FigureRoomScene::SaveLights() const {
  NOT_BUILT;
  return {};
}
void FigureRoomScene::ShowLights(bool, bool) {
  NOT_BUILT;
}
void FigureRoomScene::ResetAllLights() {
  NOT_BUILT;
}
