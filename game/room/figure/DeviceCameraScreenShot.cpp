/*
 * Puts the picture of a device camera behind the scene and takes it away again. CamStart changes
 * how the main camera clears and opens a camera; CamEnd stops it and restores the state that
 * OnFirstFrame saved. camAvailable guards each use of backCam.
 */
#include "game/room/figure/DeviceCameraScreenShot.h"

#include "engine/render/Screen.h"
#include "engine/services/Device.h"
#include "game/app/AnchorCtrlForNotch.h"

REGISTER_CLASS(DeviceCameraScreenShot)

void DeviceCameraScreenShot::OnFirstFrame() {
  constexpr float kNotchAspect = 1.9573333f;
  if (const SceneCamera* main = SceneCamera::Main()) originClearFlag = main->clear;
  // A height of 1000 gives a width of 1957.
  if (AnchorCtrlForNotch::IsiPhoneX())
    background->width = static_cast<int>(static_cast<float>(background->height) * kNotchAspect);
  Init();
}

void DeviceCameraScreenShot::Init() {
  if (SceneCamera* main = SceneCamera::Main()) main->clear = originClearFlag;
  deviceCamera->SwitchOn(false);
  background.Show(false);
  camAvailable = isFrontCam = false;
}

// The last of those that face the right way.
bool DeviceCameraScreenShot::Open() {
  Ref<Texture> picture;
  for (const std::shared_ptr<DeviceCamera>& camera : Device::Current().cameras) {
    if (camera->facesUser() != isFrontCam) continue;
    const Ref<Texture> opened = camera->Open(Screen::Width(), Screen::Height());
    if (opened) backCam = camera, picture = opened;
  }
  // Leaves backCam and the backdrop untouched, which lets OnClick_SwitchCamra fall back on the old
  // camera.
  if (!picture) return false;
  background->texture = picture;
  background->object().SetLocalScale({isFrontCam ? -1.0f : 1.0f, 1, 1});  // the player sees herself as in a mirror
  backCam->Play();
  return true;
}

void DeviceCameraScreenShot::CamStart() {
  if (onDeviceCamStart) onDeviceCamStart();
  // Clearing depth alone keeps the backdrop drawn beneath the figures.
  if (SceneCamera* main = SceneCamera::Main()) main->clear = SceneCamera::Clear::Depth;
  deviceCamera->SwitchOn(true);
  background.Show(true);
  defaultBackground = background->texture;
  camAvailable = Open();
}

void DeviceCameraScreenShot::CamEnd() {
  // Must come before Init, which resets camAvailable; after that the camera would not be stopped.
  SetBackCamActive(false);
  if (onDeviceCamEnd) onDeviceCamEnd();
  background->texture = nullptr;
  Init();
}

void DeviceCameraScreenShot::OnClick_SwitchCamra() {
  if (!camAvailable) return;
  backCam->Stop();
  isFrontCam = !isFrontCam;
  if (Open()) return;
  isFrontCam = !isFrontCam;  // there is none on that side
  backCam->Play();
}

void DeviceCameraScreenShot::SetBackCamActive(bool value) {
  if (!camAvailable) return;
  if (value)
    backCam->Play();
  else
    backCam->Stop();
}
