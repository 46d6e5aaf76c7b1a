/*
 * Plays the way from the program's start to the first scene behind the title, against a patch
 * server and a game server of the tests. What survives between runs lies in the temporary folder:
 * a new client on the same folder is the next start of the same installation. The patch server
 * outlives the clients, so its counts of requests add up over all runs of a test and show what was
 * really downloaded.
 */
#include <sys/resource.h>

#include <csignal>

#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/state/GameInfo.h"
#include "game/ui/title/UITitlePanel.h"
#include "tests/game/ui/title/TitleClient.h"
#include "tests/support/GameServer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// The first client ends with its block, so the second can know the account only through what was
// left in the folder.
TEST(TitleRoadTest, ANewAccountIsThereAtTheNextStart) {
  TemporaryFolder folder;
  {
    TitleClient first(folder.path);
    first.AcceptTerms();
    ASSERT_TRUE(first.Waits());  // what lies beside the program is neither asked for nor copied
    EXPECT_FALSE(TitleClient::Title()->IsActiveUI("MessagePopup"));
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/packages"));
    first.Enter();
    EXPECT_EQ(AppMgr::Instance().SceneType, AppMgr::eSceneType::Stage);  // its first battle
    GameInfo::Instance().Send_ReqUserSetName("Keeper", {});
  }
  TitleClient second(folder.path);
  ASSERT_TRUE(second.Waits());  // nothing asked, nothing to load anew
  second.Enter();
  EXPECT_EQ(GameInfo::Instance().UserData().NickName, "Keeper");
}

TEST(TitleRoadTest, PatchesAndLogsInOverTheNetwork) {
  TemporaryFolder folder;
  PatchServer patches;
  // Round 1 is a fresh installation, with terms to accept and both packages to load. Round 2 finds
  // the files of round 1 and needs only the new ui package.
  for (int version = 1; version <= 2; ++version) {
    patches.Offer(1, version);
    TitleClient run(folder.path, patches.Settings());
    GameServer server;
    if (version == 1) {
      run.AcceptTerms();
      run.Tap("LawPopup", "OnClick_OKBtn");  // one touch too many
    }
    // The size in the question must cover just what is missing: ui and system in round 1, ui alone
    // in round 2.
    const std::size_t size = PackageNamed("ui").size() + (version == 1 ? PackageNamed("system").size() : 0);
    EXPECT_NE(run.Told().find(TitleUIManager::GetSize(static_cast<std::int64_t>(size), 1)), std::string::npos);
    run.Tap("MessagePopup", "OnClickYes");
    ASSERT_TRUE(run.Waits()) << version;
    EXPECT_EQ(patches.Count("/live/aos/ui"), version);
    EXPECT_EQ(patches.Count("/live/aos/system"), 1) << "only what changed is downloaded";
    // Each round asks once at its start and once more after the refused join below. In round 1
    // that makes 1 so far; in round 2 it is 2 from the round before plus 1, so 3.
    EXPECT_EQ(patches.Count("/version.json"), 2 * version - 1);

    // A refused join ends in a message. Once that is closed, a touch on the panel runs the steps
    // again until the title waits for the player.
    server.line.refusesNextJoin = true;
    run.Tap("TitlePanel", "OnClick_StartBtn");
    run.Told();
    run.Tap("MessagePopup", "OnClickOK");
    run.Tap("TitlePanel", "OnClick_Progress");
    ASSERT_TRUE(run.Waits()) << version;
    run.Title()->OnClick_Start();
    run.Title()->OnClick_Start();  // one touch too many
    EXPECT_TRUE(run.Until([] { return AppMgr::Instance().SceneType != AppMgr::eSceneType::Title; }));
    // Two touches may give only one login. The game server is made anew in each round, so this
    // count does not add up as those of the patch server do.
    EXPECT_EQ(server.Count(LoginC2S::Common::ReqAccountAuthLogin), 1);
    EXPECT_EQ(GameInfo::Instance().UserData().UUID, 7'001);
  }
  TitleClient run(folder.path, patches.Settings());
  ASSERT_TRUE(run.Waits());  // up to date
  EXPECT_EQ(patches.Count("/live/aos/ui"), 2);
  EXPECT_EQ(patches.Count("/live/aos/system"), 1);

  // A repair asks twice: first whether to repair at all, then, once the title has started over and
  // found what to load, whether to download it. The title can be absent in between, so the
  // condition checks for null.
  run.Tap("TitlePanel", "OnClick_RePatchBtn");
  run.Told();
  run.Tap("MessagePopup", "OnClickYes");
  EXPECT_TRUE(run.Until([] { return TitleClient::Title() && TitleClient::Title()->IsUpdate(); }));
  run.Told();
  run.Tap("MessagePopup", "OnClickYes");
  ASSERT_TRUE(run.Waits());
  EXPECT_EQ(patches.Count("/live/aos/ui"), 3);
}

// Each way it can fail is told, and can be tried again once the cause is gone.
TEST(TitleRoadTest, EveryFailureCanBeTriedAgain) {
  struct Limit {  // stands for a full disk
    explicit Limit(rlim_t size) { Set(size); }
    ~Limit() { Set(before.rlim_max); }
    void Set(rlim_t size) {
      // Writing beyond the limit raises SIGXFSZ, which would end the process. With the signal
      // ignored, the write fails with an error instead, and that is what the download has to cope
      // with.
      signal(SIGXFSZ, SIG_IGN);
      getrlimit(RLIMIT_FSIZE, &before);
      const rlimit limit{size, before.rlim_max};
      setrlimit(RLIMIT_FSIZE, &limit);
    }
    rlimit before{};
  };
  const char* const server = "/live/server.json";
  // An empty path leaves the server's files as they are, and empty content stands for a file that
  // isn't there. The last text has to occur somewhere in the message shown.
  const struct {
    const char *name, *path, *content, *told;
    bool asksFirst = false;  // whether to download
  } cases[] = {
      {"no network", "", "", "can't be reached"},
      {"no version file", "/version.json", "", "can't be reached"},
      {"damaged version file", "/version.json", "<html>", "can't be reached"},
      {"maintenance", server,
       R"({"client-version": "2.1.17", "server": "false", "maintenance-text": ["", "", "Back soon"]})", "Back soon"},
      {"forced update", server,
       R"({"client-version": "9", "client-update": "true", "client-version-message": ["", "", "Update me"]})",
       "Update me"},
      {"no word of the servers", server, R"({"client-version": "2.1.17", "maintenance-type": 1})", "Emergency"},
      {"another version", server, R"({"client-version": "9", "server": "true"})", "can't be reached"},
      {"no manifest", "/live/aos/patch.json", "", "can't be reached"},
      {"damaged package", "/live/aos/system", "not a package", "Error Bundle system", true},
      {"full disk", "", "", "Make room", true},
      {"missing package", "/live/aos/ui", "", "Error Bundle ui", true},
  };
  TemporaryFolder folder;
  PatchServer patches;
  TitleClient run(folder.path, patches.Settings());
  run.AcceptTerms();
  run.Told();
  run.Tap("MessagePopup", "OnClickNo");  // declined: it says that it can't go on without
  run.Told();
  run.Tap("MessagePopup", "OnClickOK");
  const std::string versions = TitleClient::Title()->strVersionJsonUrl;
  for (const auto& one : cases) {
    SCOPED_TRACE(one.name);
    // Puts back what the case before replaced, so that each case fails for its own cause alone.
    patches.Offer(1, 1);
    if (*one.path) patches.Put(one.path, one.content);
    const Limit limit(one.name == std::string("full disk") ? 60'000 : RLIM_INFINITY);
    TitleClient::Title()->strVersionJsonUrl =
        one.name == std::string("no network") ? "http://127.0.0.1:1/version.json" : versions;
    // A touch on the panel starts the steps again only from NONE, so the end of the attempt before
    // has to be awaited.
    ASSERT_TRUE(run.Until([] { return TitleClient::Title()->progress() == TitleUIManager::TITLEPROGRESS::NONE; }));
    run.Tap("TitlePanel", "OnClick_Progress");
    if (one.asksFirst) {
      run.Told();
      run.Tap("MessagePopup", "OnClickYes");
    }
    EXPECT_NE(run.Told().find(one.told), std::string::npos) << TitleClient::Message()->kText->text;
    if (one.asksFirst) TitleClient::Title()->OnEndSynopsis();  // the cut scene runs out while the player reads
    EXPECT_FALSE(TitleClient::Title()->IsActiveUI("LoadTipPopup"));
    run.Tap("MessagePopup", "OnClickOK");
    EXPECT_FALSE(TitleClient::Title()->GetUI<UITitlePanel>("TitlePanel")->kLoadingBarBGSpr->object().Live());
  }
  patches.Offer(1, 1);
  // The last case failed at ui, when system was already stored. The count must therefore stay the
  // same in the successful attempt, which makes the order of the cases matter here.
  const int before = patches.Count("/live/aos/system");
  run.Tap("TitlePanel", "OnClick_Progress");
  run.Told();
  run.Tap("MessagePopup", "OnClickYes");
  EXPECT_TRUE(run.Waits());
  EXPECT_EQ(patches.Count("/live/aos/system"), before) << "it goes on where it broke off";
}

}  // namespace
