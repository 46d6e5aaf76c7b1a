/*
 * Finds the pictures that the server's lists name and puts them into views. Lookups end in
 * ServerPicture, which asks for the download while online and otherwise takes a copy from the
 * game's bundle. A view whose download isn't there yet gets a routine that asks again frame by
 * frame.
 */
#include "game/ui/framework/Banners.h"

#include "engine/render/Texture.h"
#include "engine/ui/TextureView.h"
#include "game/app/BannerManager.h"
#include "game/app/ResourceMgr.h"
#include "game/data/ServerData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"

Texture* ServerPicture(const std::string& path, bool platform) {
  if (GameInfo::Instance().netFlag()) return BannerManager::Instance().LoadTextureWithFileURL(path, platform);
  ResourceMgr& assets = ResourceMgr::Instance();
  // With the language ENG, "rules.png" becomes "Temp/rules-ENG.png"; if the bundle lacks that, the
  // plain path is loaded.
  const std::string worded = path.substr(0, path.rfind('.')) + "-" + std::string(NameOf(FLocalizeString::Language));
  const std::string own = "Temp/" + worded + ".png";
  return assets.LoadFromAssetBundle<Texture>("temp", assets.Has("temp", own) ? own : "Temp/" + path);
}

// Holds its own copy of the path, since it outlives the call that started it. It ends once the
// view is gone or has a picture.
static Routine UntilDownloaded(Ref<TextureView> view, std::string path, bool platform) {
  while (view && !view->texture) {
    co_yield NextFrame();
    if (view) view->texture = ServerPicture(path, platform);
  }
}

void ShowServerPicture(TextureView& view, const std::string& path, bool platform) {
  constexpr const char* kWait = "ShowServerPicture";
  // An earlier wait would otherwise put its picture into a view that is used again.
  view.Halt(kWait);
  view.texture = ServerPicture(path, platform);
  if (!view.texture && GameInfo::Instance().netFlag()) view.Run(UntilDownloaded(&view, path, platform), kWait);
}

std::shared_ptr<BannerData> FindBanner(eBannerType kind, int id) {
  return FirstRecord(GameInfo::Instance().ServerData().BannerList, [kind, id](const BannerData& banner) {
    return banner.BannerType == +kind && banner.BannerTypeValue == id;
  });
}

Texture* BannerPicture(eBannerType kind, int id) {
  const auto banner = FindBanner(kind, id);
  return banner ? ServerPicture(banner->UrlImage, BannerManager::DiffersByPlatform(kind)) : nullptr;
}

// True means that the banner is listed, even while its picture is still on the way.
bool ShowBanner(TextureView& view, eBannerType kind, int id) {
  const auto banner = FindBanner(kind, id);
  if (banner) ShowServerPicture(view, banner->UrlImage, BannerManager::DiffersByPlatform(kind));
  return banner != nullptr;
}
