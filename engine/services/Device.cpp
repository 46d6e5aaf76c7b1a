/*
 * Collects what a Linux machine tells about itself when a Device is constructed: ids, model,
 * network address and locale. Afterwards ReadInput refreshes only the battery fields, from SDL.
 * The methods that act on the desktop do so only when the engine's settings have a window; several
 * note the request in a public field first, so a run without a window can still be checked by
 * those fields.
 */
#include "engine/services/Device.h"

#include <SDL2/SDL.h>
#include <net/if.h>
#include <openssl/sha.h>
#include <sys/ioctl.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>

#include "engine/assets/DataFiles.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"

REGISTER_ENGINE_PART(Device, Device)

static std::string Hexadecimal(const unsigned char* bytes, std::size_t count) {
  // Two digits for each byte, the high half first: 0x1B gives 1 and 11, so "1B".
  std::string text;
  for (std::size_t i = 0; i < count; ++i) {
    text += "0123456789ABCDEF"[bytes[i] >> 4];
    text += "0123456789ABCDEF"[bytes[i] & 15];
  }
  return text;
}

// A file that is missing or can't be read gives an empty text, which the callers take as the sign
// to use something else.
static std::string FirstLine(const char* file) {
  std::string line;
  std::ifstream stream(file);
  std::getline(stream, line);
  return line;
}

// For systems without an id of their own, which else would all be the same device: drawn once, and kept.
static std::string DrawnId() {
  // Drawn once for the whole process, so later calls agree even when the data files can't keep it.
  // An id that an earlier run stored still goes first.
  static const std::string drawn = [] {
    std::random_device random;
    std::string digits;
    for (int i = 0; i < 4; ++i) digits += std::to_string(random()) + "-";
    return digits;
  }();
  std::string kept;
  if (DataFiles::Read("device", kept) && !kept.empty()) return kept;
  DataFiles::Write("device", drawn);
  return drawn;
}

// Says nothing of the machine itself: its own id must not leave it.
static std::string UniqueId() {
  std::string machine = FirstLine("/etc/machine-id");
  // The user's number keeps two accounts of one machine apart: machine id "abc" and user 1000 are
  // hashed as "abc/1000/client". A change to any part of this text gives every installation a new
  // id.
  std::string source = (machine.empty() ? DrawnId() : machine) + "/" + std::to_string(getuid()) + "/client";
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(source.data()), source.size(), digest);
  // Half of the 32-byte digest is used, which makes 32 lower-case digits.
  return LowerCase(Hexadecimal(digest, 16));
}

// Takes the first interface that isn't loopback and answers with an address; the list ends at an
// entry without a name. If the socket couldn't be opened, each ioctl fails and the result stays
// empty.
static std::string HardwareAddress() {
  std::string address;
  int socketNumber = socket(AF_INET, SOCK_DGRAM, 0);
  struct if_nameindex* all = if_nameindex();
  for (auto* next = all; next && next->if_name && address.empty(); ++next) {
    ifreq request{};
    // The request starts zeroed and at most IFNAMSIZ - 1 characters are copied, so the name keeps
    // its closing zero. The flags call fills another part of the structure, so the same name
    // serves the second call.
    std::string_view(next->if_name).copy(request.ifr_name, IFNAMSIZ - 1);
    if (ioctl(socketNumber, SIOCGIFFLAGS, &request) < 0 || request.ifr_flags & IFF_LOOPBACK) continue;
    if (ioctl(socketNumber, SIOCGIFHWADDR, &request) < 0) continue;
    address = Hexadecimal(reinterpret_cast<unsigned char*>(request.ifr_hwaddr.sa_data), 6);
  }
  if (all) if_freenameindex(all);
  if (socketNumber >= 0) close(socketNumber);
  return address;
}

// "ko_KR.UTF-8" gives "ko" and "KR".
static void ReadLocale(std::string& language, std::string& region) {
  std::string locale;
  // The first variable that is set and not empty wins, so LC_ALL overrules the other two.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); value && *value && locale.empty()) locale = value;
  // Without a dot or an @ the whole text stays. "C.UTF-8" becomes "C", which has no underscore and
  // so leaves the region empty.
  locale = locale.substr(0, locale.find_first_of(".@"));
  std::size_t dash = locale.find('_');
  language = locale.substr(0, dash);
  region = dash == std::string::npos ? "" : locale.substr(dash + 1);
}

static SystemLanguage LanguageOf(std::string_view language, std::string_view region) {
  if (language == "ko") return SystemLanguage::Korean;
  if (language == "ja") return SystemLanguage::Japanese;
  if (language == "es") return SystemLanguage::Spanish;
  // The region decides the script: "zh_HK" is traditional, "zh_SG" falls through to simplified,
  // and a bare "zh" stays the general Chinese.
  if (language == "zh" && (region == "TW" || region == "HK" || region == "MO"))
    return SystemLanguage::TraditionalChinese;
  if (language == "zh") return region.empty() ? SystemLanguage::Chinese : SystemLanguage::SimplifiedChinese;
  // No locale at all and the neutral "C" and "POSIX" count as English, not as an unknown language.
  if (language == "en" || language.empty() || language == "C" || language == "POSIX") return SystemLanguage::English;
  return SystemLanguage::Other;
}

Device::Device() {
  uniqueId = UniqueId();
  model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
  // Where the firmware gives no product name, the system and processor stand for it, such as
  // "Linux x86_64".
  if (utsname system{}; model.empty() && uname(&system) == 0)
    model = std::string(system.sysname) + " " + system.machine;
  hardwareAddress = HardwareAddress();
  std::string spoken;
  ReadLocale(spoken, region);
  language = LanguageOf(spoken, region);
}

Device& Device::Current() {
  return Engine::Current().Part<Device>();
}

void Device::ReadInput() {
  constexpr double kSecondsBetweenLooks = 10;
  // Asked every frame, but the system is queried at most once in ten seconds. Without a window the
  // fields are left alone, so values that a test wrote stay.
  if (!Engine::Current().settings().window || Clock::RealTime() < nextLook_) return;
  nextLook_ = Clock::RealTime() + kSecondsBetweenLooks;
  int percent = -1;
  SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
  // SDL leaves -1 when it knows no percentage, as on a machine without a battery; that reads as
  // full. 57 gives 0.57.
  battery = percent < 0 ? 1 : static_cast<float>(percent) / 100;
  charging = state == SDL_POWERSTATE_CHARGING;
}

void Device::Vibrate() {
  ++vibrations;
}

void Device::OpenAddress(const std::string& address) {
  // Noted before the checks, so refused addresses are in the list as well.
  openedAddresses.push_back(address);
  if (!Engine::Current().settings().window) return;
  // The system's opener would take anything else for an option or a file of this machine.
  std::string kind = LowerCase(address.substr(0, address.find(':')));
  if (kind != "http" && kind != "https" && kind != "mailto" && kind != "market")
    return LogError("not an address to open: " + address);
  if (SDL_OpenURL(address.c_str()) < 0) LogError("can't open " + address + ": " + SDL_GetError());
}

void Device::SetClipboard(const std::string& text) {
  clipboard = text;
  if (Engine::Current().settings().window) SDL_SetClipboardText(text.c_str());
}

bool Device::HasPermission(const std::string& name) const {
  // Everything is granted unless it is on the denied list; asking for a permission only notes the
  // request and doesn't change this answer.
  return std::find(deniedPermissions.begin(), deniedPermissions.end(), name) == deniedPermissions.end();
}

void Device::RequestPermission(const std::string& name) {
  requestedPermissions.push_back(name);
}

void Device::ShowFolderOf(const std::string& file) {
  const std::string folder = std::filesystem::path(file).parent_path().string();
  // A relative path is ignored, since its folder doesn't begin with a slash; "/a/b.png" opens
  // "/a".
  if (!Engine::Current().settings().window || !folder.starts_with('/')) return;
  if (SDL_OpenURL(folder.c_str()) < 0) LogError("can't show " + folder + ": " + SDL_GetError());
}

// As the desktop keeps it: XDG_PICTURES_DIR="$HOME/Pictures"
static std::string PicturesFolder() {
  const auto fromEnvironment = [](const char* name) {
    const char* value = std::getenv(name);
    return std::string(value ? value : "");
  };
  const std::string home = fromEnvironment("HOME");
  std::string settings = fromEnvironment("XDG_CONFIG_HOME");
  if (settings.empty()) settings = home + "/.config";
  std::string folder = home + "/Pictures";
  std::ifstream lines(settings + "/user-dirs.dirs");
  constexpr std::string_view kKey = "XDG_PICTURES_DIR=\"";
  // The default above stays when the file or the key is missing; of several matching lines the
  // last counts. With HOME as "/home/u", the value "$HOME/Bilder" gives "/home/u/Bilder".
  for (std::string line; std::getline(lines, line);)
    if (line.starts_with(kKey) && line.ends_with('"'))
      folder = Replaced(line.substr(kKey.size(), line.size() - kKey.size() - 1), "$HOME", home);
  return folder.starts_with('/') ? folder : "";
}

bool Device::SaveToGallery(std::string_view png, const std::string& title) {
  // Only the last part of the title is used, so "../x" can't lead out of the folder. A title that
  // ends in a slash leaves nothing and is refused.
  std::filesystem::path name = std::filesystem::path(title).filename();
  if (png.empty() || name.empty() || name == "." || name == "..") return false;
  // Replaces an extension that is there: "shot.jpg" is saved as "shot.png".
  name.replace_extension(".png");
  const EngineSettings& settings = Engine::Current().settings();
  if (!settings.window) return DataFiles::Write("Gallery/" + name.string(), png);
  const std::string folder = PicturesFolder();
  return !folder.empty() && WriteFileAt(std::filesystem::path(folder) / settings.title / name, png);
}
