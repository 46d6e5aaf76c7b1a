#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Engine.h"

ENUM(PlatformKind, std::uint8_t, Android, IPhone, WindowsPlayer, Other)
ENUM(DeviceOrientation, std::uint8_t, Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, FaceUp,
     FaceDown)
ENUM(SystemLanguage, std::uint8_t, Other, Korean, Japanese, English, Chinese, SimplifiedChinese, TraditionalChinese,
     Spanish)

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

  void Vibrate();
  void OpenAddress(const std::string& address);  // in the system's browser or store
  void SetClipboard(const std::string& text);
  bool HasPermission(const std::string& name) const;
  void RequestPermission(const std::string& name);
  bool SaveToGallery(const std::vector<std::uint8_t>& png, const std::string& title, const std::string& description);

  // What was asked of it. Without a window that is all that happens.
  int vibrations = 0;
  std::vector<std::string> openedAddresses;
  std::string clipboard;
  std::vector<std::string> deniedPermissions, requestedPermissions;

  void ReadInput() override;

 private:
  double nextLook_ = 0;  // at the battery
};
