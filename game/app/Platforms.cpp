/*
 * Holds the one platform object of the process and picks its class from the device's platform.
 * CreateStart leaves an existing object alone, while Create replaces it.
 */
#include "game/app/Platforms.h"

#include "engine/services/Device.h"

namespace Platforms {

std::unique_ptr<IBase> IBase::s_Inst;

// The object is stored before _DoInit runs, so an override can already reach it through Inst(). A
// previous object is destroyed here, which leaves references to it dangling.
IBase& IBase::Init(std::unique_ptr<IBase> platform) {
  s_Inst = std::move(platform);
  s_Inst->_DoInit();
  return *s_Inst;
}

std::string IBase::GetMACAddr() {
  return Device::Current().hardwareAddress;
}
std::string IBase::GetDeviceUniqueID() {
  return Device::Current().uniqueId;
}

std::string DeviceUniqueID() {
  return IBase::Inst() ? IBase::Inst()->GetDeviceUniqueID() : std::string();
}

IBase& Factory::Create(Kind kind) {
  switch (kind) {
    case Kind::AOS:
      return IBase::Init(std::make_unique<PlatformsAos>());
    case Kind::IOS:
      return IBase::Init(std::make_unique<PlatformsIos>());
    case Kind::WINOS:
      return IBase::Init(std::make_unique<PlatformsWinos>());
    default:
      return IBase::Init(std::make_unique<PlatformsDefault>());
  }
}

void Factory::CreateStart(Kind) {
  if (IBase::Inst()) return;
  switch (Device::Current().platform) {
    case PlatformKind::Android:
      Create(Kind::AOS);
      break;
    case PlatformKind::IPhone:
      Create(Kind::IOS);
      break;
    case PlatformKind::WindowsPlayer:
      Create(Kind::WINOS);
      break;
    // _MAX_ has no case of its own in Create and so ends in its default, PlatformsDefault.
    case PlatformKind::Other:
      Create(Kind::_MAX_);
      break;
  }
}

}  // namespace Platforms
