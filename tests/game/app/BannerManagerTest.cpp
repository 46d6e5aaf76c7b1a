/*
 * Lets the banner manager fetch pictures from a small web server within the test and keep them in
 * a temporary folder. Banners are gathered in a ServerData, Fetch hands them over and runs frames
 * until the last request has arrived, and the tests then compare requests, files and textures. The
 * server's handler and the test share the list of requests, so both lock the same mutex around it.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <mutex>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/render/Texture.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/BannerManager.h"
#include "game/app/Config.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/FLocalizeString.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

class BannerManagerTest : public testing::Test {
 protected:
  BannerManagerTest()
      : engine({.dataFolder = folder.path}), server([this](const std::string& request) {
          std::scoped_lock lock(busy);
          // Cuts the path out of the request line: "GET /gone/away_ENG.png HTTP/1.1" yields the
          // part from position 4 up to the next space.
          asked += request.substr(4, request.find(' ', 4) - 4) + " ";
          if (request.starts_with("GET /gone")) return WebServer::Reply("", "404 Not Found");
          return WebServer::Reply(ToPng(Picture(4, 2)));
        }) {
    // Under this service, language and platform, names end in _ENG, or in _ENG_aos where the
    // platform counts.
    config.m_ServiceType = Config::eServiceType::Global;
    config.ResLoadPlatformType = AppMgr::eResPlatform::aos;
    config.TestPatchServerAddr = server.address;
    FLocalizeString::Language = eLANGUAGE::ENG;
  }
  void AddBanner(eBannerType type, const std::string& picture) {
    auto banner = std::make_shared<BannerData>();
    banner->BannerType = +type;
    banner->UrlImage = picture;
    data.BannerList.push_back(banner);
  }
  // Real time passes here, since a real line is used.
  std::string Fetch() {
    asked.clear();
    BannerManager::Instance().AddServerData(data);
    // Gives up after 5000 rounds instead of hanging. The loop ends early only on a /gone request,
    // so a test should list such a banner last. The lock is taken after the sleep, which leaves
    // the server free to write meanwhile.
    for (int i = 0; i < 5000; ++i) {
      engine.Frame(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      std::scoped_lock lock(busy);
      if (asked.find("/gone") != asked.npos) break;  // the last one
    }
    std::scoped_lock lock(busy);
    return asked;
  }

  // The order matters: the engine needs the folder's path, config needs a running engine, and the
  // server comes last so that it is destroyed before the mutex and string its handler uses.
  TemporaryFolder folder;
  Engine engine;
  Config& config = *AppMgr::Instance().configData;
  ServerData data;
  std::mutex busy;
  std::string asked;
  WebServer server;
};

TEST_F(BannerManagerTest, ListedPicturesAreKeptAndOthersDropped) {
  folder.Write("banner/old_ENG.png", "no longer listed");
  // The main background is fetched under its platform name, rolling banners without it. Files are
  // kept by the last part of the path, so other/main01 falls together with event/main01 and isn't
  // requested.
  AddBanner(eBannerType::EVENT_MAINBG, "event/main01");
  AddBanner(eBannerType::ROLLING, "event/main01");
  AddBanner(eBannerType::ROLLING, "other/main01");
  AddBanner(eBannerType::ROLLING, "gone/away");
  EXPECT_EQ(Fetch(), "/event/main01_ENG_aos.png /event/main01_ENG.png /gone/away_ENG.png ");
  EXPECT_EQ(DataFiles::List("banner"), (std::vector<std::string>{"main01_ENG.png", "main01_ENG_aos.png"}));
  // Pictures already on disk aren't asked for again; the one that failed is tried anew.
  EXPECT_EQ(Fetch(), "/gone/away_ENG.png ");

  BannerManager& banners = BannerManager::Instance();
  Ref<Texture> shown = banners.LoadTextureWithFileURL("event/main01", true);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->width(), 4);
  EXPECT_EQ(banners.LoadTextureWithFileURL("event/main01", true), shown.get());
  EXPECT_FALSE(banners.LoadTextureWithFileURL("gone/away", false));
  EXPECT_TRUE(banners.FileExistsCheckWithFileName("main01_ENG_aos"));
  // Takes the full path of the file. Both the file and the manager's hold on the texture go, so
  // loading it again fails.
  banners.RemoveTexture(folder.path + "/banner/main01_ENG_aos.png");
  EXPECT_TRUE(shown);  // the screen keeps what it shows
  EXPECT_FALSE(banners.LoadTextureWithFileURL("event/main01", true));
}

TEST_F(BannerManagerTest, TheServiceDecidesOnTheName) {
  BannerManager& banners = BannerManager::Instance();
  // The language is left out for Japan, and the platform is left out for ChinaTelvo even when
  // asked for.
  EXPECT_EQ(banners.GetLocalizeURL("a", false), "a_ENG.png");
  config.m_ServiceType = Config::eServiceType::Japan;
  EXPECT_EQ(banners.GetLocalizeURL("a", true), "a_aos.png");
  config.m_ServiceType = Config::eServiceType::ChinaTelvo;
  EXPECT_EQ(banners.GetLocalizeURL("a", true), "a_ENG.png");
}

}  // namespace
