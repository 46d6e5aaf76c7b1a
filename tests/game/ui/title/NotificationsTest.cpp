/*
 * Checks what the client leaves with the device and the push service when the player goes away:
 * notices planned on the device, topics subscribed to, and the token handed to the server. Start
 * makes the notification manager run in a lobby, and tests then set the clock, the goods and the
 * options before sending the engine to the background. Coming back to the foreground clears the
 * planned notices. Options, language and push state are shared objects reached through references,
 * so the fixture resets the options and the language when it ends.
 */
#include <gtest/gtest.h>

#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/LocalPushNotificationManager.h"
#include "tests/support/GameServer.h"
#include "tests/support/OfflineAccount.h"

namespace {

class NotificationsTest : public testing::Test {
 protected:
  // The options may still carry changes from another test. An account without characters gets one,
  // since the day-later notice speaks for a heroine.
  NotificationsTest() {
    options.Init();
    if (run.info().CharList().empty()) run.info().Send_ReqAddCharacter(1, run.Answer());
  }
  ~NotificationsTest() override {
    options.Init();
    FLocalizeString::Language = eLANGUAGE::ENG;
  }

  // The client of one service, whose device can be reached by its server.
  LocalPushNotificationManager& Start(Config::eServiceType service) {
    AppMgr::Instance().configData->m_ServiceType = service;
    AppMgr::Instance().configData->m_LivePush = true;
    push.status = "available";
    // The manager is fetched after the service and push settings are in place, and three frames
    // let it start with them. The scene becomes the lobby last, because nothing is planned in the
    // title.
    auto& manager = LocalPushNotificationManager::Instance();
    for (int frame = 0; frame < 3; ++frame) run.engine.Frame(0.02f);
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
    return manager;
  }
  std::set<std::string> Topics() const { return push.topics; }

  // Declared first, so the account and its engine exist before the references below are looked up.
  OfflineAccount run;
  FSaveData& options = FSaveData::Instance();
  LocalPush& push = LocalPush::Current();
  KeptNotices& notices = KeptNotices::Current();
};

TEST_F(NotificationsTest, WhoLeavesHearsWhenTheActionPointsAreFullButNotAtNight) {
  constexpr int kFullAgain = 3148;
  Start(Config::eServiceType::Steam);
  // Seconds until one action point comes back; the cases below work backwards from it.
  const int wait = Tables::Config().APUpdateTimeSec;
  // The clock is set so that the last missing point falls due at the given time. For 12:00 with 30
  // missing, it is set 30 times the wait before noon, with the points at 30 below the maximum.
  const struct {
    int hour, minute;  // at which the last point would come
    int missing;
    // Night covers 23:10 and 7:59 but neither 22:59 nor 8:00. A due time at night is told only
    // when the option allows it, and with no point missing there is nothing to tell.
    bool atNight, isTold;
  } cases[] = {{12, 0, 30, false, true}, {22, 59, 1, false, true}, {23, 10, 1, false, false}, {7, 59, 1, false, false},
               {8, 0, 1, false, true},   {23, 10, 30, true, true}, {12, 0, 0, true, false}};
  for (const auto& one : cases) {
    const DateTime due = DateTime::Of(2026, 5, 10, one.hour, one.minute);
    SetClock(due.AddSeconds(-wait * one.missing), {});
    run.Goods(eGOODSTYPE::AP) = GameSupport::GetMaxAP(true) - one.missing;
    options.bPushNigth = one.atNight;
    run.engine.SetBackground(true);
    // Looked up by its text, since other notices may be planned at the same time.
    const auto told = std::ranges::find(notices.scheduled, Text(kFullAgain), &LocalNotice::text);
    EXPECT_EQ(told != notices.scheduled.end(), one.isTold) << one.hour << ":" << one.minute;
    if (one.isTold) {
      EXPECT_EQ(told->due.Text(), due.Text());
    }
    run.engine.SetBackground(false);
    EXPECT_TRUE(notices.scheduled.empty());
  }
}

TEST_F(NotificationsTest, TheMainHeroineCallsADayLaterUnlessThePlayerWantsNoNotices) {
  Start(Config::eServiceType::Steam);
  SetClock(DateTime::Of(2026, 5, 10, 15), {});
  // Full points rule out the other notice, so exactly one is expected.
  run.Goods(eGOODSTYPE::AP) = GameSupport::GetMaxAP(true);
  run.engine.SetBackground(true);
  ASSERT_EQ(notices.scheduled.size(), 1);
  EXPECT_EQ(notices.scheduled[0].text, "Veyra is waiting for you.");
  EXPECT_EQ(notices.scheduled[0].due.Text(), "05/11/2026 15:00:00");
  ASSERT_EQ(notices.channels.size(), 1);
  // The notice has to name a channel that was registered with the device.
  EXPECT_EQ(notices.scheduled[0].channel, notices.channels[0].id);
  run.engine.SetBackground(false);

  // Either option alone silences this notice. Init comes first, to turn the option of the round
  // before on again.
  for (bool* option : {&options.bPushAll, &options.bPushAP}) {
    options.Init();
    *option = false;
    run.engine.SetBackground(true);
    EXPECT_TRUE(notices.scheduled.empty());
  }
  options.Init();
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;  // nobody has logged in
  run.engine.SetBackground(true);
  EXPECT_TRUE(notices.scheduled.empty());
}

TEST_F(NotificationsTest, TopicsFollowTheServiceTheLanguageAndTheOptions) {
  using Set = std::set<std::string>;
  LocalPushNotificationManager& manager = Start(Config::eServiceType::Global);
  SetClock(DateTime::Of(2026, 5, 10), TimeSpan::Seconds(13 * 3'600));
  // Starting may have subscribed to topics already, so the test begins by removing them.
  manager.RemoveAllNotification();
  EXPECT_EQ(Topics(), Set());

  // Without notices at night the topic carries the offset from UTC, here 13 hours, so that a
  // sender can pick the players for whom it is day.
  manager.SetFCMSubscribe();
  EXPECT_EQ(Topics(), Set{"all_night_13_en"});
  manager.RemoveAllNotification();
  EXPECT_EQ(Topics(), Set());

  options.bPushNigth = true;
  FLocalizeString::Language = eLANGUAGE::CHT;
  manager.SetFCMSubscribe();
  // With notices at night allowed, the offset drops out and only the language remains. The extra
  // parentheses keep the commas inside the braces from splitting the macro's arguments.
  EXPECT_EQ(Topics(), (Set{"all_zht", "/topics/aos_zht", "aos_zht"}));

  // Emptied by hand, so that only topics of the new settings can show up. With live push off these
  // no longer depend on the language.
  push.topics.clear();
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;
  AppMgr::Instance().configData->m_LivePush = false;
  manager.SetFCMSubscribe();
  EXPECT_EQ(Topics(), (Set{"all_dev", "android_dev"}));
  manager.SetFCMUnSubscribe();
  EXPECT_EQ(Topics(), Set());

  options.bPushEvent = false;
  push.onToken("another");  // doesn't change what the player wants
  EXPECT_EQ(Topics(), Set());
}

TEST_F(NotificationsTest, WhoLeavesIsReachedAsTheOptionsSay) {
  using Set = std::set<std::string>;
  Start(Config::eServiceType::Global);
  SetClock(DateTime::Of(2026, 5, 10), TimeSpan::Seconds(9 * 3'600));
  const Set byDay{"all_night_9_en"}, always{"all_en", "/topics/aos_en", "aos_en"};
  // Topics last from one case to the next, so the order matters: the same settings twice, a change
  // from three topics to one, then to none, and back again.
  const struct {
    bool all, events, atNight;
    Set topics;
  } cases[] = {{true, true, true, always},  {true, true, true, always}, {true, true, false, byDay},
               {true, false, false, Set()}, {true, true, true, always}, {false, true, true, Set()}};
  for (const auto& one : cases) {
    options.bPushAll = one.all;
    options.bPushEvent = one.events;
    options.bPushNigth = one.atNight;
    run.engine.SetBackground(true);
    EXPECT_EQ(Topics(), one.topics) << one.all << one.events << one.atNight;
    run.engine.SetBackground(false);
  }
}

TEST_F(NotificationsTest, TheServerHearsOfEachTokenOnceAndTheDeviceKeepsNone) {
  constexpr std::uint16_t kTokenSet = 30'014;
  LocalPushNotificationManager& manager = Start(Config::eServiceType::Global);
  GameServer server;
  AppMgr::Instance().ServerAddr = GameServer::kLoginAddress;
  AppMgr::Instance().ServerPort = GameServer::kLoginPort;
  run.info().DoInitGame(true);
  run.info().SvrConnect_Login(true, run.Answer());
  // Runs 1.5 seconds of game time, enough frames for a request and its reply.
  const auto pass = [this] {
    for (int frame = 0; frame < 30; ++frame) run.engine.Frame(0.05f);
  };
  pass();
  server.Echo(kTokenSet, GameServer::ReplyTo(kTokenSet));
  // Every token is offered twice within a round, and "first" comes back in a second round. Only
  // two requests may result, one for each different token.
  for (const char* token : {"first", "first", "second"}) {
    push.onToken(token);
    manager.SendPushToken();
    pass();
    manager.SendPushToken();
    pass();
    // What is kept to recognise a token must not be the token itself.
    EXPECT_NE(Preferences::GetText("FCM_PUSH_TOKEN_SERVER"), token);
  }
  EXPECT_EQ(server.Count(kTokenSet), 2);
}

}  // namespace
