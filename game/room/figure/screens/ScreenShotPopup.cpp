#include "game/room/figure/screens/ScreenShotPopup.h"

#include "engine/base/Log.h"

UIScreenShotPopup* ScreenShotPopup::GetScreenShotPopup() {
  NOT_BUILT;
  return nullptr;
}
void ScreenShotPopup::ShowScreenShotPopup(const Picture&, const std::string&) {
  NOT_BUILT;
}
void ScreenShotPopup::ShowScreenShotPopup(UIFigureAlbumPopup&, const std::shared_ptr<UIFigureAlbumPopup::sImgInfo>&) {
  NOT_BUILT;
}
