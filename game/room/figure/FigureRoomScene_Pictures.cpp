#include "engine/base/Log.h"
#include "game/room/figure/FigureRoomScene.h"

void FigureRoomScene::ScreenShot() {
  NOT_BUILT;
}
Routine FigureRoomScene::StartScreenShot() {
  NOT_BUILT;
  co_return;
}
void FigureRoomScene::OnPostScreenShot() {
  NOT_BUILT;
}
void FigureRoomScene::OpenAlbumPopup() {
  NOT_BUILT;
}
std::string FigureRoomScene::ScreenShotPath() const {
  NOT_BUILT;
  return {};
}
Picture FigureRoomScene::TakeScreenShot() {
  NOT_BUILT;
  return {};
}
void FigureRoomScene::SaveScreenShotToFile(const std::string&, const Picture&) {
  NOT_BUILT;
}
void FigureRoomScene::SaveScreenShot(const std::string&, const std::string&, bool) {
  NOT_BUILT;
}
Picture FigureRoomScene::LoadScreenShotTexture(const std::string&, const std::string&, DateTime&, bool) {
  NOT_BUILT;
  return {};
}
void FigureRoomScene::DeleteScreenShotFile(const std::string&, const std::string&, bool) {
  NOT_BUILT;
}
