#pragma once
#include <memory>

#include "engine/render/Picture.h"
#include "game/room/figure/screens/UIFigureAlbumPopup.h"

class UIScreenShotPopup;

// Shows a picture and offers to share its file. Where the scene has no such screen, nothing opens.
class ScreenShotPopup {
 public:
  static UIScreenShotPopup* GetScreenShotPopup();
  static void ShowScreenShotPopup(const Picture& texture, const std::string& filePath);  // just taken
  static void ShowScreenShotPopup(UIFigureAlbumPopup& album, const UIFigureAlbumPopup::ImgInfo& info);
};
