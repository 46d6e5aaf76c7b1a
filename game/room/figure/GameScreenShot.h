#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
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
  Picture TakeScreenShot();                           // of the cameras, the lowest first; empty without a window
  void ScreenShotSaveToAlbum(OnScreenShot callback);  // told only when the gallery has it

  bool takingScreenShot() const { return _takingScreenShot; }
  static std::string SavePath();                 // the album's folder
  static std::string NameOfTime(DateTime time);  // pictures are named by it, and so lie in its order
  static int Width();                            // of a picture, in pixels
  static int Height();

  void OnDisabled() override { _takingScreenShot = false; }  // its routines end then

 private:
  void TellAll() const;
  Routine Capture();
  Routine SaveScreen(OnScreenShot callback);

  bool _takingScreenShot = false;
};
DESCRIBE(GameScreenShot, camList, delay)
OPERATIONS(GameScreenShot, OnClick_ScreenShot)
