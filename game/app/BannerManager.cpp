/*
 * Mirrors the pictures named in the server's lists in a local folder and hands them out as
 * textures. AddServerData enters download addresses in wanted_; DownLoadImages then deletes the
 * files that aren't wanted and starts the routine that fetches the rest. files_ and wanted_ share
 * one key, the file name up to its first dot. Lookups rebuild the same address to find the file,
 * and shown_ holds the decoded textures.
 */
#include "game/app/BannerManager.h"

#include <algorithm>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/base/Text.h"
#include "engine/net/WebRequest.h"
#include "engine/render/Texture.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/Utility.h"
#include "game/data/ServerData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/WaitPopup.h"

REGISTER_CLASS(BannerManager)

static constexpr const char* kFolder = "banner";
static constexpr const char* kAos = "_aos";  // marks pictures of their own for that platform

static bool IsAos() {
  return AppMgr::Configuration().ResLoadPlatformType == AppMgr::eResPlatform::aos;
}

// Runs from both OnCreated and OnFirstFrame; the flag lets only the first call do the work. A
// second instance removes itself before it touches the folder.
void BannerManager::SetUp() {
  if (&Instance() != this) return RemoveNow(&object());
  if (std::exchange(isSetUp_, true)) return;
  KeepAcrossScenes();
  CheckDirectory();
}

void BannerManager::CheckDirectory() {
  folder_ = DataFiles::FullPath(kFolder);
  if (!DataFiles::Exists(kFolder)) {
    DataFiles::MakeFolder(kFolder);
    return;
  }
  files_.clear();
  // Of two files such as a.png and a.jpg, only the first one listed gets the key a.
  for (const std::string& file : DataFiles::List(kFolder))
    files_.emplace(GetFileName(file, false), folder_ + "/" + file);
}

std::string BannerManager::GetFileNameWithExtension(std::string_view address) {
  return Utility::GetNameFromPath(address);
}
// Cuts at the first dot, while GetExtension cuts at the last: a.b.png gives a and png.
std::string BannerManager::GetFileName(std::string_view address, bool platform) const {
  std::string name = GetFileNameWithExtension(address);
  return name.substr(0, name.find('.')) + (platform && IsAos() ? kAos : "");
}
std::string BannerManager::GetExtension(std::string_view address) {
  std::string name = GetFileNameWithExtension(address);
  std::size_t dot = name.rfind('.');
  return dot == name.npos ? std::string() : name.substr(dot + 1);
}

// For the address x and a language named L this gives x_L.png, or x_L_aos.png for a platform
// picture on aos. Japan leaves out the language, and services other than the three in differs
// leave out the platform.
std::string BannerManager::GetLocalizeURL(const std::string& address, bool platform) const {
  using Service = Config::eServiceType;
  Service service = AppMgr::Configuration().m_ServiceType;
  bool differs = service == Service::Japan || service == Service::Global || service == Service::Steam;
  std::string language = service == Service::Japan ? "" : "_" + std::string(NameOf(FLocalizeString::Language));
  return address + language + (platform && differs && IsAos() ? kAos : "") + ".png";
}

static std::string AddressOf(const std::string& path) {
  return AppMgr::Configuration().GetPatchServerAddr() + "/" + path;
}

bool BannerManager::DiffersByPlatform(eBannerType kind) {
  switch (kind) {
    case eBannerType::PACKAGE_BG:
    case eBannerType::EVENT_MAINBG:
    case eBannerType::EVENT_RULEBG:
    case eBannerType::GLLA_MISSION_LOGIN:
    case eBannerType::LOGIN_PACKAGE_BG:
    case eBannerType::SPECIAL_BUY:
      return true;
    default:
      return false;
  }
}

void BannerManager::AddServerData(const ServerData& serverData) {
  for (const auto& banner : serverData.BannerList)
    AddFileDownloadURL(banner->UrlImage, DiffersByPlatform(static_cast<eBannerType>(banner->BannerType)));
  for (const auto& category : serverData.GachaCategoryList) {
    AddFileDownloadURL(category->UrlBtnImage, false);
    AddFileDownloadURL(category->UrlBGImage, true);
  }
  DownLoadImages();
}

void BannerManager::AddFileDownloadURL(const std::string& path, bool platform) {
  if (path.empty()) return;
  std::string address = GetLocalizeURL(AddressOf(path), platform);
  std::string key = GetFileName(address, false);
  // The first address entered under a key stays; later ones are ignored.
  if (!wanted_.Contains(key)) wanted_[key] = address;
}

void BannerManager::RefreshBannerImages() {
  WaitPopup::Show(false);
  CheckDirectory();
  // Without this, names from older lists would still count as wanted and keep their files.
  wanted_.Clear();
  AddServerData(GameInfo::Instance().ServerData());
}

void BannerManager::DownLoadImages() {
  std::erase_if(files_, [this](const auto& file) {
    if (wanted_.Contains(file.first)) return false;
    RemoveTexture(file.second);
    return true;
  });
  Run(Download(), "Download");
}

Routine BannerManager::Download() {
  std::vector<std::string> addresses;
  // Works on a copy, because a refresh may clear wanted_ while the routine waits between frames.
  wanted_.ForEach([&](const std::string&, const std::string& address) { addresses.push_back(address); });
  for (const std::string& address : addresses) co_yield GetTexture(address);
  WaitPopup::Hide();
}

// Takes the address by value, since the routine outlives the call that started it. A failure just
// ends it without an entry in files_, so Download goes on to the next picture and still hides the
// popup.
Routine BannerManager::GetTexture(std::string address) {
  std::string target = folder_ + "/" + GetFileNameWithExtension(address);
  std::string kind = LowerCase(GetExtension(address));
  bool jpeg = kind == "jpg" || kind == "jpeg";
  if (DataFiles::Exists(target) || (!jpeg && kind != "png")) co_return;
  std::shared_ptr<WebRequest> request = Web::GetPicture(address);
  while (!request->done()) co_yield NextFrame();
  if (!request->error().empty() || request->picture().empty()) co_return;
  if (DataFiles::Write(target, jpeg ? ToJpeg(request->picture()) : ToPng(request->picture())))
    files_.emplace(GetFileName(address, false), target);
}

void BannerManager::DownloadTexture(const std::string& address) {
  if (!DataFiles::Exists(folder_ + "/" + GetFileNameWithExtension(address))) Run(GetTexture(address));
}

// platform must be what it was when the picture was entered; otherwise the name may get a
// different suffix on aos.
Texture* BannerManager::LoadTextureWithFileURL(const std::string& path, bool platform) {
  return LoadTexture(folder_ + "/" + GetFileNameWithExtension(GetLocalizeURL(AddressOf(path), platform)));
}

Texture* BannerManager::LoadTexture(const std::string& file) {
  // The sweep comes before the lookup, so a caller must refer to the returned texture before the
  // next call, or that call may destroy it.
  std::erase_if(shown_, [](const auto& texture) { return !texture.second->referred(); });
  if (!DataFiles::Exists(file)) return nullptr;
  if (auto shown = shown_.find(file); shown != shown_.end()) return shown->second.get();
  std::string content;
  auto texture = std::make_shared<Texture>();
  if (!DataFiles::Read(file, content) || !DecodeInto(*texture, content)) return nullptr;
  shown_[file] = texture;
  return texture.get();
}

// A screen that shows the picture keeps it.
void BannerManager::RemoveTexture(const std::string& file) {
  if (DataFiles::Exists(file)) DataFiles::Delete(file);
}

bool BannerManager::FileExistsCheckWithFilePath(const std::string& path) const {
  return std::any_of(files_.begin(), files_.end(), [&](const auto& file) { return file.second == path; });
}
