#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

class SceneCamera;

// Takes pictures: what its cameras see goes into the album of the game, the whole screen into the device's gallery.
class GameScreenShot : public Component {
  CLASS(GameScreenShot, Component)
 public:
  using OnScreenShot = std::function<void()>;

  std::vector<Ref<SceneCamera>> camList;  // that a picture shows
  float delay = 0;                        // seconds from one picture to the next

  std::vector<OnScreenShot> onScreenShot;  // told after each picture, and at once when none could be taken

  void OnClick_ScreenShot();
  Picture TakeScreenShot();  // of the cameras, the lowest first; empty without a window
  Picture ScreenCapture(int width, int height);
  void ScreenShotSaveToAlbum(OnScreenShot callback);

  bool takingScreenShot() const { return _takingScreenShot; }
  std::string SavePath() const { return _path; }  // the album's folder
  int Width() const { return _resWidth; }
  int Height() const { return _resHeight; }

 private:
  std::string SetDirAndFileName();

  bool _takingScreenShot = false;
  int _resWidth = 0, _resHeight = 0;
  std::string _path, _filePath;
};
DESCRIBE(GameScreenShot, camList, delay)
OPERATIONS(GameScreenShot, OnClick_ScreenShot)
