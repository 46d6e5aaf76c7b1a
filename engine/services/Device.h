#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Engine.h"

ENUM(PlatformKind, std::uint8_t, Android, IPhone, WindowsPlayer, Other)
ENUM(DeviceOrientation, std::uint8_t, Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, FaceUp,
     FaceDown)
ENUM(SystemLanguage, std::uint8_t, Other, Korean, Japanese, English, Chinese, SimplifiedChinese, TraditionalChinese,
     Spanish)

class Texture;

// One of the device's cameras. Its picture is a texture that follows what it sees while it plays.
class DeviceCamera {
 public:
  virtual ~DeviceCamera() = default;
  virtual bool facesUser() const = 0;
  virtual Ref<Texture> Open(int width, int height) = 0;  // none when it can't; the camera keeps the texture
  virtual void Play() = 0;
  virtual void Stop() = 0;
};

// The machine that the program runs on. What it knows of it is read at the start of each run; tests write their own.
class Device : public EnginePart {
 public:
  Device();
  static Device& Current();

  std::string uniqueId;  // the same in every run
  std::string model;
  PlatformKind platform = PlatformKind::Other;
  std::string hardwareAddress;  // of the first network interface: "0A1B2C3D4E5F"; empty without one
  SystemLanguage language = SystemLanguage::English;
  std::string region;  // "KR", "US"
  float battery = 1;   // 0 to 1
  bool charging = false;
  DeviceOrientation orientation = DeviceOrientation::LandscapeLeft;
  std::vector<std::shared_ptr<DeviceCamera>> cameras;  // those that games may use: none on a PC

  void Vibrate();
  void OpenAddress(const std::string& address);  // in the system's browser or store
  void SetClipboard(const std::string& text);
  bool HasPermission(const std::string& name) const;
  void RequestPermission(const std::string& name);
  bool SaveToGallery(std::string_view png, const std::string& title);  // where the player looks for pictures
  void ShowFolderOf(const std::string& file);                          // in the system's file manager

  // What was asked of it. Without a window that is all that happens.
  int vibrations = 0;
  std::vector<std::string> openedAddresses;
  std::string clipboard;
  std::vector<std::string> deniedPermissions, requestedPermissions;

  void ReadInput() override;

 private:
  double nextLook_ = 0;  // at the battery
};
