/*
 * Runs the client from the title on, together with a small web server that hands out its patch
 * files. TitleClient opens the title scene and acts as the player: its steps run frames until a
 * screen is ready, then tap it or read it. PatchServer keeps files by path and counts the requests
 * for them, and its Settings, given to a TitleClient, point the client at it. Make the PatchServer
 * first, so that it is there while the client runs.
 */
#pragma once
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <map>
#include <mutex>

#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/services/Device.h"
#include "engine/ui/Hand.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/title/TitleUIManager.h"
#include "tests/support/WebServer.h"

// Looks beside the running test program, so the working directory doesn't matter. The link it
// reads is provided by Linux.
inline std::string PackageNamed(const std::string& name) {
  std::string content;
  ReadFileAt((std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages" / name).string(), content);
  return content;
}

// One run of the client, as the player sees it.
class TitleClient {
 public:
  explicit TitleClient(const std::string& dataFolder, const std::string& settings = "{}",
                       SystemLanguage language = SystemLanguage::English)
      : engine({.dataFolder = dataFolder}) {
    // Language and settings are in place before the scene opens, so that the title starts with
    // them. The default "{}" changes nothing.
    Device::Current().language = language;
    std::string error;
    EXPECT_TRUE(AppMgr::Instance().configData->Change(settings, error)) << error;
    Scenes::Open("Title");
    engine.Frame(0.02f);
  }

  // Frames until it is so, which isn't asked again then; files and servers take real time.
  bool Until(const std::function<bool()>& so) {
    // The limit is 20 seconds of real time, whatever the number of frames. The condition is asked
    // before the clock, so one that already holds costs no frame.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!so()) {
      if (std::chrono::steady_clock::now() > end) return false;
      engine.Frame(0.02f);
    }
    return true;
  }
  static TitleUIManager* Title() { return TitleUIManager::Instance(); }
  static UIMessagePopup* Message() { return MessagePopup::GetMessagePopup(); }
  // Once nothing lies over it any more.
  void Tap(const char* screen, const char* operation) {
    std::string hindrance;
    // Hand::Tap returns what is in the way, or nothing once it has tapped. The attempt is itself
    // the condition, so the first success ends the waiting and the button is pressed once.
    Until([&] { return (hindrance = Hand::Tap(Title()->GetUI(screen)->object(), operation)).empty(); });
    ASSERT_EQ(hindrance, "");
  }
  // What the next message says, once it is asked or told.
  std::string Told() {
    // Waits for the opening animation as well, so the message can be answered right afterwards.
    EXPECT_TRUE(Until([] { return Message() && Message()->object().Live() && !Message()->IsPlayAnimtion(); }));
    return Message()->kText->text;
  }
  void AcceptTerms() {
    EXPECT_TRUE(Until([] { return Title() && Title()->IsActiveUI("LawPopup"); }));
    Tap("LawPopup", "OnClick_OKBtn");
  }
  // The title may already have reached its waiting state while the tip popup still covers it, so
  // both are asked.
  bool Waits() {
    return Until([] {
      return Title() && Title()->progress() == TitleUIManager::TITLEPROGRESS::WAIT &&
             !Title()->IsActiveUI("LoadTipPopup");
    });
  }
  // Touches, and waits for the scene behind the title.
  void Enter() {
    Tap("TitlePanel", "OnClick_StartBtn");
    EXPECT_TRUE(Until([] { return AppMgr::Instance().SceneType != AppMgr::eSceneType::Title; }));
  }

  Engine engine;
};

// A patch server that offers the tables and whatever a test puts beside them, and a game server.
class PatchServer {
 public:
  PatchServer() { Offer(1, 1); }

  // Builds the patch list from the real packages, so the sizes match the files served. Calling it
  // again with higher numbers offers an update.
  void Offer(int system, int ui) {
    Put("/version.json", "{}");
    Put("/live/server.json",
        R"({"client-version": "2.1.17", "server": "true", "serveraddr": "login.test", "serverport": 20000})");
    std::string list;
    for (const auto& [name, version] : {std::pair<std::string, int>{"system", system}, {"ui", ui}}) {
      const std::string package = PackageNamed(name);
      Put("/live/aos/" + name, package);
      // The doubled braces stand for single ones in the result; {0} to {2} are filled in. The
      // comma is left out before the first package.
      list += (list.empty() ? "" : ",") + Filled(R"({{"name": "{0}", "version": {1}, "size": {2}}})",
                                                 {name, std::to_string(version), std::to_string(package.size())});
    }
    Put("/live/aos/patch.json", R"({"version": {"version": "2.1.17"}, "packages": [)" + list + "]}");
  }
  void Put(const std::string& path, const std::string& content) {
    // Files and counts are used both by the test and by the server's replies, which may come from
    // another thread.
    std::lock_guard lock(mutex_);
    files_[path] = content;
  }
  int Count(const std::string& path) {
    std::lock_guard lock(mutex_);
    // A path nobody asked for gives 0, as the map adds a missing entry with that value.
    return asked_[path];
  }
  std::string Settings() const {
    return R"({"m_Network": true, "TestPatchServerAddr": ")" + server_.address + R"(", "m_PatchServerAddr": ")" +
           server_.address + R"("})";
  }

 private:
  std::string Answer(const std::string& request) {
    const std::size_t start = request.find(' ') + 1;
    // Takes the path out of the request line without its query: "GET /version.json?t=1 HTTP/1.1"
    // gives "/version.json".
    const std::string path = request.substr(start, request.find_first_of(" ?", start) - start);
    std::lock_guard lock(mutex_);
    ++asked_[path];
    const auto found = files_.find(path);
    // Empty content counts as missing, so a test can withdraw a file by putting "" in its place.
    // The request has been counted by then.
    const bool missing = found == files_.end() || found->second.empty();
    return missing ? WebServer::Reply("", "404 Not Found") : WebServer::Reply(found->second);
  }

  std::mutex mutex_;
  std::map<std::string, std::string> files_;
  std::map<std::string, int> asked_;
  // Declared last, so it starts after the mutex and the maps exist and is destroyed before them;
  // its replies use all three.
  WebServer server_{[this](const std::string& request) { return Answer(request); }};
};
