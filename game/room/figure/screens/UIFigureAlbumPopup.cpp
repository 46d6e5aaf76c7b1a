#include "game/room/figure/screens/UIFigureAlbumPopup.h"

#include "engine/base/Log.h"

void UIFigureAlbumPopup::sImgInfo::LoadImage() {
  NOT_BUILT;
}

bool UIFigureAlbumPopup::IsFull() {
  NOT_BUILT;
  return false;
}
int UIFigureAlbumPopup::SelectTexture(int) {
  NOT_BUILT;
  return -1;
}
bool UIFigureAlbumPopup::UnselectTexture(int) {
  NOT_BUILT;
  return false;
}
int UIFigureAlbumPopup::GetSelectedTexCount() const {
  NOT_BUILT;
  return 0;
}
void UIFigureAlbumPopup::ShowScreenShot(int) {
  NOT_BUILT;
}
bool UIFigureAlbumPopup::LoadGIF(const std::string&) {
  NOT_BUILT;
  return false;
}
void UIFigureAlbumPopup::UpdateGIFFrame(const Ref<TextureView>&) {
  NOT_BUILT;
}
void UIFigureAlbumPopup::ReleaseGIF() {
  NOT_BUILT;
}
