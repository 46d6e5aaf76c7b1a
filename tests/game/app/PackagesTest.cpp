/*
 * Checks how assets are found in packages and how packages arrive: from memory, from the
 * application's own files and over HTTP. Packed builds a package's bytes, PackagesTest opens them
 * under a name in AssetBundleMgr, and ResourceMgr looks assets up there. DownloadTest adds a web
 * server that hands out such bytes and counts requests, which tells a download from a kept copy.
 * Steps within a test build on what earlier ones opened or released.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <mutex>

#include "engine/assets/DataAsset.h"
#include "engine/assets/Packer.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

using Files = std::vector<std::pair<std::string, std::string>>;

std::string Packed(const Files& files) {
  PackageWriter writer;
  for (const auto& [path, content] : files) writer.Add(path, content);
  std::string error;
  return writer.Finish(error);
}

class PackagesTest : public testing::Test {
 protected:
  PackagesTest() : engine({.dataFolder = folder.path + "/data"}), app(AppMgr::Instance()) {
    app.configData->m_resLoadType = eResLoadType::AssetBundle_Mix;
  }

  void Add(const std::string& name, const Files& files) {
    packages.AddAssetBundle(name, AssetPackage::Open(name, Packed(files)));
  }
  static std::string Text(Asset* asset) {
    auto* data = dynamic_cast<DataAsset*>(asset);
    return data ? data->content : "none";
  }

  // Members are made in this order: the engine needs the folder's path, and the managers are
  // fetched once the engine exists. The engine also goes before the folder does.
  TemporaryFolder folder;
  Engine engine;
  AppMgr& app;
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  ResourceMgr& resources = ResourceMgr::Instance();
};

TEST_F(PackagesTest, TheUpdateOverridesEveryOtherPackage) {
  Add("unit", {{"a/one.txt", "old"}, {"a/two.txt", "two"}, {"a/Box.prefab", "{}"}});
  Add("update", {{"b/one.txt", "new"}, {"b/two.txt", "newer"}});
  Add("update", {{"one.txt", "ignored"}});
  // The folder doesn't count: a/one.txt in "unit" gives way to b/one.txt in "update". The second
  // "update" was dropped, as its name was taken, or "ignored" would come back.
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "a/one.txt")), "new");
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("nowhere", "one.txt")), "new");
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "a/three.txt")), "none");
  EXPECT_EQ(resources.LoadFromAssetBundleWithSubObject("unit", "two.txt").size(), 1u);

  SceneObject* box = resources.Instantiate("unit", "a/Box.prefab", true);
  ASSERT_TRUE(box);
  EXPECT_FALSE(box->ownSwitch());
  EXPECT_FALSE(resources.Instantiate("unit", "a/one.txt"));

  packages.RemoveAssetBundle("update");
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "old");
  app.configData->m_resLoadType = eResLoadType::Folder;
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "none");
  EXPECT_EQ(resources.LoadResourceFromCache("System/Config.asset"), app.configData.get());

  packages.Release();
  EXPECT_FALSE(packages.GetObject("unit", "one.txt"));
  EXPECT_TRUE(packages.GetAllObject("unit").empty());
  resources.OnQuitting();
  EXPECT_FALSE(ResourceMgr::Instance().Instantiate(static_cast<SceneObject*>(nullptr)));
  EXPECT_FALSE(resources.Instantiate(box));
}

TEST_F(PackagesTest, TheApplicationsOwnPackagesAreOpenedOnceEach) {
  int told = 0;
  app.configData->m_localAssetBundleName = {"system", "font", "nowhere"};
  packages.FindLocalBundlesAndClearCache();
  // Names are counted, not files: "nowhere" is one of the three though it can't be opened.
  EXPECT_EQ(packages.GetLocalBundleCount(), 3);
  packages.Run(packages.LoadLocalAssetBundleFromFileAsync({"system", "other"}));
  EXPECT_TRUE(packages.IsLoadedAssetBundle("system"));
  EXPECT_FALSE(packages.IsLoadedAssetBundle("other"));
  packages.Run(packages.LoadAssetBundleFromFileAsync([&] { ++told; }));
  EXPECT_EQ(told, 2);
  EXPECT_TRUE(packages.IsLoadedAssetBundle("font"));
  EXPECT_FALSE(packages.IsLoadedAssetBundles());  // one can't be opened
  EXPECT_NE(Text(resources.LoadFromAssetBundle("system", "System/Table/Sound.asset")), "none");
}

// Real time passes here, since a real line is used.
class DownloadTest : public PackagesTest {
 protected:
  DownloadTest()
      : server([this](const std::string& request) {
          ++asked;
          // Takes the lock and lets go of it at once: the request waits here while a test holds
          // `stalls`, then is answered with the package. The branches for special names stand
          // before the general one, whose prefix fits them too.
          if (request.starts_with("GET /qa/aos/slow")) std::scoped_lock wait(stalls);
          if (request.starts_with("GET /qa/aos/broken")) return WebServer::Reply("no package at all");
          if (request.starts_with("GET /qa/aos/cut")) return WebServer::Reply(package).erase(150);
          if (request.starts_with("GET /qa/aos/")) return WebServer::Reply(package);
          return WebServer::Reply("", "404 Not Found");
        }) {
    app.configData->TestPatchServerAddr = server.address;
    app.PatchFolder = "/qa";
  }

  RoutineHandle Download(const std::string& name, int version, bool temporary = false) {
    return packages.Run(packages.DownloadAssetBundle(name, version, temporary));
  }
  // Gives up after 5000 rounds, at least five seconds. Frames drive the routine, and the sleep
  // gives the server's thread real time to answer.
  void Await(RoutineHandle download) {
    for (int i = 0; i < 5000 && Component::Running(download); ++i) {
      engine.Frame(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(Component::Running(download));
  }

  std::string package = Packed({{"one.txt", "one"}});
  std::mutex stalls;
  std::atomic<int> asked = 0;
  // Declared last, since its handler uses the three members above: they exist before the first
  // request and until the server is gone.
  WebServer server;
};

TEST_F(DownloadTest, PackagesComeFromThePatchServerUnlessTheirVersionIsKept) {
  Await(Download("unit", 3));
  EXPECT_FALSE(packages.Error);
  EXPECT_EQ(packages.LoadStatus, AssetBundleMgr::eLoadStatus::Download);
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "one");

  package = Packed({{"one.txt", "two"}});
  // The server would now send "two", but version 3 is kept, so `asked` stays 1. Version 4 makes it
  // 2 and, after its kept copy is cleared, 3.
  packages.Release();
  Await(Download("unit", 3));
  EXPECT_EQ(asked, 1);
  Await(Download("unit", 4, true));
  // Downloaded as temporary, version 4 stands aside until TempAssetBundleCopy puts it in the place
  // of version 3.
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "one");
  packages.TempAssetBundleCopy();
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "two");
  packages.CachingClearWithAssetBundleName("unit");
  packages.Release();
  Await(Download("unit", 4));
  EXPECT_EQ(asked, 3);

  // A temporary package that was closed with all others takes nobody's place.
  Await(Download("unit", 4, true));
  packages.Release();
  Await(Download("unit", 4));
  packages.TempAssetBundleCopy();
  EXPECT_EQ(Text(resources.LoadFromAssetBundle("unit", "one.txt")), "two");
}

TEST_F(DownloadTest, BrokenAndMissingPackagesAreErrorsUntilTheNextDownload) {
  for (const char* name : {"broken", "cut"}) {
    Await(Download(name, 1));
    EXPECT_TRUE(packages.Error) << name;
    EXPECT_FALSE(packages.IsLoadedAssetBundle(name));
  }
  app.PatchFolder = "/elsewhere";
  Await(Download("unit", 1));
  EXPECT_TRUE(packages.Error);
  app.PatchFolder = "/qa";
  Await(Download("unit", 1));
  EXPECT_FALSE(packages.Error);
  EXPECT_TRUE(packages.IsLoadedAssetBundle("unit"));
}

TEST_F(DownloadTest, AStalledDownloadCanBeLetGoOf) {
  // Locked before the download begins, so that its request can't be answered before the unlock
  // below.
  stalls.lock();
  RoutineHandle slow = Download("slow", 1);
  for (int i = 0; i < 20; ++i) engine.Frame(0.02f);
  EXPECT_TRUE(Component::Running(slow));
  EXPECT_EQ(packages.FileName, "slow");
  Component::Halt(slow);
  EXPECT_EQ(packages.GetProgress(), 0);
  // The held request may finish now, after its routine was halted; its package must not turn up as
  // loaded.
  stalls.unlock();
  Await(Download("unit", 1));
  EXPECT_TRUE(packages.IsLoadedAssetBundle("unit"));
  EXPECT_FALSE(packages.IsLoadedAssetBundle("slow"));
}

}  // namespace
