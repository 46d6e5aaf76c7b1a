#pragma once
#include <functional>
#include <memory>

#include "engine/render/SceneCamera.h"
#include "game/ui/framework/Screen.h"

class DeviceCamera;

// Shows what the device's camera sees behind the scene, so that pictures join figures with the player's own room.
class DeviceCameraScreenShot : public Component {
  CLASS(DeviceCameraScreenShot, Component)
 public:
  std::function<void()> onDeviceCamStart, onDeviceCamEnd;

  Part<SceneObject> deviceCamera;  // draws the backdrop
  Part<TextureView> background;

  void CamStart();
  void CamEnd();
  void OnClick_SwitchCamra();  // between the camera that sees the player and the other one
  void SetBackCamActive(bool value);
  bool IsCamAvailable() const { return camAvailable; }

  void OnFirstFrame() override;

 private:
  void Init();
  bool Open();

  bool camAvailable = false, isFrontCam = false;
  std::shared_ptr<DeviceCamera> backCam;  // the one that runs
  Ref<Texture> defaultBackground;
  SceneCamera::Clear originClearFlag = SceneCamera::Clear::Sky;  // of the main camera
};
DESCRIBE(DeviceCameraScreenShot, deviceCamera, background)
OPERATIONS(DeviceCameraScreenShot, CamStart, CamEnd, OnClick_SwitchCamra, SetBackCamActive)
