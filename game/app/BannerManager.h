#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/SlotMap.h"
#include "game/app/Singletons.h"
#include "game/data/SharedEnums.h"

class Texture;
struct ServerData;

// Keeps the pictures that the server's lists name as files in the folder "banner".
class BannerManager : public MonoSingleton<BannerManager> {
  CLASS(BannerManager, MonoSingleton<BannerManager>)
 public:
  // Drops the files that the lists no longer name and downloads the missing ones, one after the other.
  void AddServerData(const ServerData& serverData);
  void RefreshBannerImages();

  // A picture as the server's list names it; none until it was downloaded. It lasts as long as somebody refers to it.
  Texture* LoadTextureWithFileURL(const std::string& path, bool platform);
  Texture* LoadTexture(const std::string& file);
  void DownloadTexture(const std::string& address);
  void RemoveTexture(const std::string& file);

  bool FileExistsCheckWithFileName(const std::string& key) const { return files_.contains(key); }
  bool FileExistsCheckWithFilePath(const std::string& path) const;
  static std::string GetFileNameWithExtension(std::string_view address);
  std::string GetFileName(std::string_view address, bool platform) const;
  static std::string GetExtension(std::string_view address);
  std::string GetLocalizeURL(const std::string& address, bool platform) const;
  void CheckDirectory();
  static bool DiffersByPlatform(eBannerType kind);  // it has pictures of its own for each

  void OnCreated() override { SetUp(); }
  void OnFirstFrame() override { SetUp(); }

 private:
  void SetUp();
  void AddFileDownloadURL(const std::string& path, bool platform);
  void DownLoadImages();
  Routine Download();
  Routine GetTexture(std::string address);

  bool isSetUp_ = false;
  std::string folder_;                        // its full path
  std::map<std::string, std::string> files_;  // in the folder: the name up to its first ".", and the full path
  SlotMap<std::string, std::string> wanted_;  // by the same name: where they are downloaded from
  std::map<std::string, std::shared_ptr<Texture>> shown_;  // by their files
};
