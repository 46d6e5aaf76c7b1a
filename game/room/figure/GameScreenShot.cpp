/*
 * Takes pictures by drawing the cameras of camList offscreen, and copies the whole screen for the
 * device's gallery. OnClick_ScreenShot starts Capture, which draws, writes the file, tells the
 * listeners and, after a delay, opens the popup if the file was written; _takingScreenShot refuses
 * a second start until the delay is over. TakeScreenShot can also be called directly and leaves
 * that flag alone.
 */
#include "game/room/figure/GameScreenShot.h"

#include <algorithm>
#include <cstdio>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/services/Device.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/room/figure/screens/ScreenShotPopup.h"

REGISTER_CLASS(GameScreenShot)

std::string GameScreenShot::SavePath() {
  return DataFiles::Folder() + "/ScreenShot";
}

std::string GameScreenShot::NameOfTime(DateTime time) {
  char text[32];
  std::snprintf(text, sizeof text, "%04d-%02d-%02d_%02d-%02d-%02d", time.year(), time.month(), time.day(), time.hour(),
                time.minute(), time.second());
  return text;
}

int GameScreenShot::Width() {
  return static_cast<int>(static_cast<float>(Screen::Width()) * Tables::Config().ScreenShotWidthRatio);
}
int GameScreenShot::Height() {
  return static_cast<int>(static_cast<float>(Screen::Height()) * Tables::Config().ScreenShotHeightRatio);
}

void GameScreenShot::TellAll() const {
  // A copy is walked, so a callback may change onScreenShot without upsetting the loop.
  const std::vector<OnScreenShot> told = onScreenShot;
  for (const OnScreenShot& callback : told) callback();
}

void GameScreenShot::OnClick_ScreenShot() {
  Device::Current().Vibrate();
  // Listeners are told even when no picture is started, so none of them waits for an end that
  // won't come.
  if (camList.empty() || _takingScreenShot || !Live()) return TellAll();
  _takingScreenShot = true;
  Run(Capture());
}

Routine GameScreenShot::Capture() {
  const std::string file = SavePath() + "/" + NameOfTime(DateTime::Now()) + ".png";
  co_yield EndOfFrame();
  const Picture picture = TakeScreenShot();
  const bool isKept = !picture.empty() && DataFiles::Write(file, ToPng(picture));
  co_yield EndOfFrame();
  TellAll();
  co_yield Seconds(delay);
  _takingScreenShot = false;
  co_yield NextFrame();
  if (isKept) ScreenShotPopup::ShowScreenShotPopup(picture, file);
}

Picture GameScreenShot::TakeScreenShot() {
  // Lower depths draw first and higher ones over them; the stable sort keeps the list's order
  // among equals.
  std::ranges::stable_sort(camList, {}, [](const Ref<SceneCamera>& camera) { return camera ? camera->depth : 0; });
  OffscreenTarget target(Width(), Height());
  for (const Ref<SceneCamera>& camera : camList) {
    if (!camera || !camera->Live()) continue;
    const Ref<OffscreenTarget> before = std::exchange(camera->target, &target);
    camera->DrawNow();
    // The target lives only until this method returns, so each camera must get its former one
    // back.
    camera->target = before;
  }
  Picture picture = target.Read();
  // Every fourth byte from index 3 on (3, 7, 11) is alpha; 255 makes the picture opaque.
  for (std::size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4) picture.pixels[alpha] = 255;
  return picture;
}

// ---- The device's gallery

void GameScreenShot::ScreenShotSaveToAlbum(OnScreenShot callback) {
  constexpr const char* kPermission = "android.permission.WRITE_EXTERNAL_STORAGE";
  HaltAll();
  // HaltAll can end a running Capture before it clears the flag, so that is done here; left set,
  // it would refuse every later picture.
  _takingScreenShot = false;
  Device& device = Device::Current();
  if (!device.HasPermission(kPermission)) device.RequestPermission(kPermission);
  Run(SaveScreen(std::move(callback)));
}

Routine GameScreenShot::SaveScreen(OnScreenShot callback) {
  const std::string name = NameOfTime(DateTime::Now()) + ".png";
  co_yield EndOfFrame();
  const Picture picture = Screen::Read();
  const std::string png = picture.empty() ? "" : ToPng(picture);
  if (!png.empty()) DataFiles::Write(SavePath() + "/" + name, png);
  co_yield EndOfFrame();
  if (Device::Current().SaveToGallery(png, name) && callback) callback();
}
