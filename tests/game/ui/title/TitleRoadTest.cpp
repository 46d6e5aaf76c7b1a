#include <gtest/gtest.h>
#include <sys/resource.h>

#include <chrono>
#include <csignal>
#include <map>
#include <mutex>

#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/title/TitleUIManager.h"
#include "game/ui/title/UITitlePanel.h"
#include "tests/support/GameServer.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

using Progress = TitleUIManager::TITLEPROGRESS;

std::string Packages(const std::string& name) {
  std::string content;
  ReadFileAt((std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages" / name).string(), content);
  return content;
}

// One run of the client, as the player sees it.
class Client {
 public:
  explicit Client(const std::string& dataFolder, const std::string& settings = "{}")
      : engine({.dataFolder = dataFolder}) {
    std::string error;
    EXPECT_TRUE(AppMgr::Instance().configData->Change(settings, error)) << error;
    Scenes::Open("Title");
    engine.Frame(0.02f);
  }

  // Frames until it is so; files and servers take real time.
  bool Until(const std::function<bool()>& so) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!so() && std::chrono::steady_clock::now() < end) engine.Frame(0.02f);
    return so();
  }
  static TitleUIManager* Title() { return TitleUIManager::Instance(); }
  static UIMessagePopup* Message() { return MessagePopup::GetMessagePopup(); }
  static void Tap(const char* screen, const char* operation) {
    PushButton* button = ButtonFor(Title()->GetUI(screen)->object(), operation);
    ASSERT_TRUE(button) << operation;
    EXPECT_TRUE(button->object().Live()) << operation;
    button->Tap();
  }
  // What the next message says, once it is asked or told.
  std::string Told() {
    EXPECT_TRUE(Until([] { return Message() && Message()->object().Live() && !Message()->IsPlayAnimtion(); }));
    return Message()->kText->text;
  }
  void AcceptTerms() {
    EXPECT_TRUE(Until([] { return Title() && Title()->IsActiveUI("LawPopup"); }));
    Tap("LawPopup", "OnClick_OKBtn");
  }
  bool Waits() {
    return Until(
        [] { return Title() && Title()->progress() == Progress::WAIT && !Title()->IsActiveUI("LoadTipPopup"); });
  }
  // Touches, and waits for the scene behind the title.
  void Enter() {
    Tap("TitlePanel", "OnClick_StartBtn");
    EXPECT_TRUE(Until([] { return AppMgr::Instance().SceneType != AppMgr::eSceneType::Title; }));
  }

  Engine engine;
};

TEST(TitleRoadTest, ANewAccountIsThereAtTheNextStart) {
  TemporaryFolder folder;
  {
    Client first(folder.path);
    first.AcceptTerms();
    EXPECT_NE(first.Told().find("MB"), std::string::npos);
    first.Tap("MessagePopup", "OnClickYes");
    ASSERT_TRUE(first.Waits());
    first.Enter();
    EXPECT_EQ(AppMgr::Instance().SceneType, AppMgr::eSceneType::Stage);  // its first battle
    GameInfo::Instance().Send_ReqUserSetName("Keeper", {});
  }
  Client second(folder.path);
  ASSERT_TRUE(second.Waits());  // nothing asked, nothing to load anew
  second.Enter();
  EXPECT_EQ(GameInfo::Instance().UserData().NickName, "Keeper");
}

// A patch server that offers the tables and whatever a test puts beside them, and a game server.
class PatchServer {
 public:
  PatchServer() { Offer(1); }

  void Offer(int version) {
    Put("/version.json", "{}");
    Put("/live/server.json",
        R"({"client-version": "2.1.17", "server": "true", "serveraddr": "login.test", "serverport": 20000})");
    std::string list;
    for (const std::string name : {"system", "ui"}) {
      const std::string package = Packages(name);
      Put("/live/aos/" + name, package);
      list += (list.empty() ? "" : ",") + Filled(R"({{"name": "{0}", "version": {1}, "size": {2}}})",
                                                 {name, std::to_string(version), std::to_string(package.size())});
    }
    Put("/live/aos/patch.json", R"({"version": {"version": "2.1.17"}, "packages": [)" + list + "]}");
  }
  void Put(const std::string& path, const std::string& content) {
    std::lock_guard lock(mutex_);
    files_[path] = content;
  }
  int Count(const std::string& path) {
    std::lock_guard lock(mutex_);
    return asked_[path];
  }
  std::string Settings() const {
    return R"({"m_Network": true, "TestPatchServerAddr": ")" + server_.address + R"(", "m_PatchServerAddr": ")" +
           server_.address + R"("})";
  }

 private:
  std::string Answer(const std::string& request) {
    const std::size_t start = request.find(' ') + 1;
    const std::string path = request.substr(start, request.find_first_of(" ?", start) - start);
    std::lock_guard lock(mutex_);
    ++asked_[path];
    const auto found = files_.find(path);
    return found == files_.end() ? WebServer::Reply("", "404 Not Found") : WebServer::Reply(found->second);
  }

  std::mutex mutex_;
  std::map<std::string, std::string> files_;
  std::map<std::string, int> asked_;
  WebServer server_{[this](const std::string& request) { return Answer(request); }};
};

TEST(TitleRoadTest, PatchesAndLogsInOverTheNetwork) {
  TemporaryFolder folder;
  PatchServer patches;
  for (int version = 1; version <= 2; ++version) {
    patches.Offer(version);
    Client run(folder.path, patches.Settings());
    GameServer server;
    if (version == 1) run.AcceptTerms();
    EXPECT_NE(run.Told().find("KB"), std::string::npos) << version;
    run.Tap("MessagePopup", "OnClickYes");
    ASSERT_TRUE(run.Waits()) << version;
    EXPECT_EQ(patches.Count("/live/aos/ui"), version);
    run.Enter();
    EXPECT_EQ(GameInfo::Instance().UserData().UUID, 7'001);
  }
  Client run(folder.path, patches.Settings());
  ASSERT_TRUE(run.Waits());  // up to date
  EXPECT_EQ(patches.Count("/live/aos/ui"), 2);
}

// Each way it can fail is told, and can be tried again once the cause is gone.
TEST(TitleRoadTest, EveryFailureCanBeTriedAgain) {
  struct Limit {  // stands for a full disk
    explicit Limit(rlim_t size) { Set(size); }
    ~Limit() { Set(before.rlim_max); }
    void Set(rlim_t size) {
      signal(SIGXFSZ, SIG_IGN);
      getrlimit(RLIMIT_FSIZE, &before);
      const rlimit limit{size, before.rlim_max};
      setrlimit(RLIMIT_FSIZE, &limit);
    }
    rlimit before{};
  };
  const char* const server = "/live/server.json";
  const struct {
    const char *name, *path, *content, *told;
    bool asksFirst = false;  // whether to download
  } cases[] = {
      {"no version file", "/version.json", "", "can't be reached"},
      {"damaged version file", "/version.json", "<html>", "can't be reached"},
      {"maintenance", server,
       R"({"client-version": "2.1.17", "server": "false", "maintenance-text": ["", "", "Back soon"]})", "Back soon"},
      {"forced update", server,
       R"({"client-version": "9", "client-update": "true", "client-version-message": ["", "", "Update me"]})",
       "Update me"},
      {"no manifest", "/live/aos/patch.json", "", "can't be reached"},
      {"damaged package", "/live/aos/system", "not a package", "Error Bundle system", true},
      {"full disk", "", "", "Error Bundle system", true},
  };
  TemporaryFolder folder;
  PatchServer patches;
  Client run(folder.path, patches.Settings());
  run.AcceptTerms();
  run.Told();
  run.Tap("MessagePopup", "OnClickNo");  // declined: it says that it can't go on without
  run.Told();
  run.Tap("MessagePopup", "OnClickOK");
  for (const auto& one : cases) {
    SCOPED_TRACE(one.name);
    patches.Offer(1);
    if (*one.path) patches.Put(one.path, one.content);
    const Limit limit(*one.path ? RLIM_INFINITY : 60'000);
    ASSERT_TRUE(run.Until([] { return Client::Title()->progress() == Progress::NONE; }));
    Client::Tap("TitlePanel", "OnClick_Progress");
    if (one.asksFirst) {
      run.Told();
      run.Tap("MessagePopup", "OnClickYes");
    }
    EXPECT_NE(run.Told().find(one.told), std::string::npos) << Client::Message()->kText->text;
    run.Tap("MessagePopup", "OnClickOK");
  }
  patches.Offer(1);
  Client::Tap("TitlePanel", "OnClick_Progress");
  run.Told();
  run.Tap("MessagePopup", "OnClickYes");
  EXPECT_TRUE(run.Waits());
}

}  // namespace
