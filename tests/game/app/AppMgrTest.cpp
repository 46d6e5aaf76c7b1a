/*
 * Runs the application manager against a simulated engine and checks scene changes, screen shape,
 * input, collision layers, quality and paths, then the configuration's own version, names and
 * keys. Each AppMgrTest makes an Engine before it asks for AppMgr::Instance(), because the manager
 * decides by what that engine offers. Settings that must count from the start, such as the
 * service, are written between those two steps. Time passes through Engine::Frame, so seconds here
 * are simulated ones.
 */
#include <gtest/gtest.h>

#include "engine/assets/AssetPackage.h"
#include "engine/audio/SoundClip.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/services/Application.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/CustomMobileInput.h"
#include "game/app/CustomPCInput.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/data/FSaveData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/WaveFile.h"

namespace {

using Scene = AppMgr::eSceneType;

// Opens its first screen, as each scene's manager does, and notes what the application thinks of the scene then.
class NotingManager : public FManager {
  CLASS(NotingManager, FManager)
 public:
  // Static, so the test can read it before a manager exists. It outlasts the engine too, which is
  // why the test clears it first.
  static inline std::vector<Scene> seen;
  void OnPrepare() override {
    seen.push_back(AppMgr::Instance().SceneType);
    ShowUI("HomePanel", false);
  }
};
REGISTER_CLASS(NotingManager)

Config& BuiltInConfig() {
  // Gives the shared object and not a copy, so a change made before AppMgr::Instance() takes part
  // in what the manager decides.
  return *FindBuiltIn<Config>("System/Config");
}

TEST(AppMgrTest, ASceneIsShownAfterThreeSecondsOfGameTimeAndPreparedBeforeItCounts) {
  Engine engine;
  // Counts by the real clock, which runs on at a scale of 0; by game time the loop would never end
  // while the game is paused.
  auto frames = [&](double seconds) {
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end;) engine.Frame(0.05f);
  };
  NotingManager::seen.clear();
  // The panels are children named as ShowUI and GetUI look them up. OtherPanel is never shown by
  // the manager, so it proves that a panel can be known and still be inactive.
  Scenes::Define("Room", [] {
    SceneObject* manager = NewObject("Manager");
    for (const char* name : {"HomePanel", "OtherPanel"}) NewObject(name, manager)->Attach<FComponent>();
    manager->Attach<NotingManager>();
  });
  AppMgr& app = AppMgr::Instance();
  SoundManager& sound = SoundManager::Instance();
  SoundClip clip;
  std::string error;
  ASSERT_TRUE(clip.Fill(Tone(0.1f), error));
  sound.AddAudioClip({0, "hit", SoundManager::eType::FxSnd, 1, &clip});
  ASSERT_TRUE(sound.GetSnd("hit"));
  Ref<SceneObject> old = NewObject("Old");

  app.LoadScene(Scene::Lobby, "Room");
  app.LoadScene(Scene::Stage, "Elsewhere");  // ignored: one is on its way
  // The registered sound goes as soon as a scene is asked for, not when that scene arrives.
  EXPECT_FALSE(sound.GetSnd("hit"));
  // Five seconds at scale 0 add nothing to the wait. The 2.9 that follow stay just under three, so
  // loading goes on and the old scene still stands.
  Clock::SetScale(0);
  frames(5);
  Clock::SetScale(1);
  frames(2.9);
  ASSERT_TRUE(app.Async());
  EXPECT_LT(app.Async()->progress(), 1);
  EXPECT_TRUE(old && NotingManager::seen.empty());

  // 2.9 and 0.3 make 3.2 seconds, which is past the three. The old object dies with its scene, and
  // the Ref to it then reads as false.
  frames(0.3);
  EXPECT_FALSE(app.Async() || old);
  // A single entry of None shows that the manager prepared once, while SceneType still had its
  // former value; Lobby was set after that.
  EXPECT_EQ(NotingManager::seen, std::vector{Scene::None});
  EXPECT_EQ(app.SceneType, Scene::Lobby);
  auto* manager = Scenes::Find<NotingManager>();
  EXPECT_TRUE(manager->preparedone);
  EXPECT_TRUE(manager->GetUI<FComponent>("OtherPanel"));
  EXPECT_FALSE(manager->IsActiveUI("OtherPanel"));
  EXPECT_TRUE(manager->IsActiveUI("HomePanel"));

  app.LoadScene(Scene::Training, "Room");
  frames(3.2);
  EXPECT_EQ(app.BeForeSceneType, Scene::Lobby);
  EXPECT_TRUE(app.IsInGameScene());
}

// The width becomes 1280 and the height follows the device's shape, rounded down: 1280 * 1080 /
// 2520 is 548.57, so 548. The view ratio is 16:9 divided by the device's shape but not below 1:
// for 2048 x 1536 that is 1.7778 / 1.3333 = 1.3333. A shape of 2.22 (2400 x 1080) isn't wide yet,
// one of 2.33 (2520 x 1080) is.
TEST(AppMgrTest, TheScreenDecidesOnViewAndResolution) {
  struct Case {
    int width, height;
    float fieldOfView;
    int newHeight;
    bool wide;
  };
  for (const Case& c : {Case{1920, 1080, 1, 720, false}, Case{2400, 1080, 1, 576, false},
                        Case{2520, 1080, 1, 548, true}, Case{2048, 1536, 1.3333333f, 960, false}}) {
    Engine engine({.width = c.width, .height = c.height});
    AppMgr& app = AppMgr::Instance();
    EXPECT_FLOAT_EQ(app.FieldOfViewRatio, c.fieldOfView) << c.width;
    EXPECT_EQ(app.WideScreen, c.wide) << c.width;
    EXPECT_EQ(app.DeviceWidth, c.width);
    EXPECT_EQ(Screen::Width(), 1280);
    EXPECT_EQ(Screen::Height(), c.newHeight);

    Screen::SetResolution(1000, 1000, false);  // a window takes any other shape later
    // A square has the shape 1, which leaves the whole 16 / 9. No frame runs in between, so the
    // values must follow the screen at once.
    EXPECT_FLOAT_EQ(app.FieldOfViewRatio, 1.7777778f);
    EXPECT_FALSE(app.WideScreen);
  }
}

TEST(AppMgrTest, TheServiceDecidesOnTheInput) {
  // The service has to be written before the manager is first asked for in this engine, since the
  // input is chosen then. The pointer is a plain view of what the manager owns.
  auto inputOf = [](Config::eServiceType service) {
    BuiltInConfig().m_ServiceType = service;
    return AppMgr::Instance().CustomInput.get();
  };
  {
    // The braces end this engine before the next one starts, so each service meets a new manager.
    Engine engine;
    EXPECT_TRUE(dynamic_cast<CustomPCInput*>(inputOf(Config::eServiceType::Steam)));
  }
  {
    Engine engine;
    EXPECT_TRUE(dynamic_cast<CustomMobileInput*>(inputOf(Config::eServiceType::Global)));
    const LocalSignIn& social = LocalSignIn::Current();
    EXPECT_TRUE(social.activations == 1 && social.logsAppEvents && social.collectsAdvertiserId);
  }
  Engine engine;
  // For this service no input is made at all, so callers of CustomInput have to reckon with null.
  EXPECT_FALSE(inputOf(Config::eServiceType::Nintendo));
}

TEST(AppMgrTest, OnlyWhatBelongsTogetherTouches) {
  Engine engine;
  // Called for its effect alone: the manager must exist before the layer pairs are asked about.
  AppMgr::Instance();
  EXPECT_TRUE(Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy));
  EXPECT_FALSE(Physics::LayersCollide(+eLayer::Projectile, +eLayer::Projectile));
  EXPECT_FALSE(Physics::LayersCollide(+eLayer::Enemy, +eLayer::BattleArea));
}

TEST(AppMgrTest, TheSavedQualityHoldsAndTheTutorialFitsItToTheMachine) {
  Engine engine;
  AppMgr& app = AppMgr::Instance();
  EXPECT_EQ(Application::Quality(), 2);
  EXPECT_EQ(Application::FrameRate(), 60);
  Preferences::SetInt("FSaveData_Graphic", 1);
  // A changed preference counts from this call on. Graphic 1 brings quality 1 and 30 frames; Frame
  // 1 then lifts the rate to 45 and leaves the quality alone.
  app.SetQualityLevel();
  EXPECT_EQ(Application::Quality(), 1);
  EXPECT_EQ(Application::FrameRate(), 30);
  Preferences::SetInt("FSaveData_Frame", 1);
  app.SetQualityLevel();
  EXPECT_EQ(Application::FrameRate(), 45);

  // Five samples of a second each decide.
  ASSERT_TRUE(GameSupport::IsInGameTutorial());
  // Runs five simulated seconds, for example 80 frames of 1/16 second. Rates that are powers of
  // two have frame lengths a float holds exactly, so the samples don't drift.
  auto run = [&](int framesPerSecond) {
    for (int i = 0; i < 5 * framesPerSecond; ++i) engine.Frame(1 / static_cast<float>(framesPerSecond));
    return Application::Quality();
  };
  // In the lobby slow frames change nothing; the same 16 a second in a stage lower the quality
  // from 1 to 0.
  app.SetSceneType(Scene::Lobby);
  EXPECT_EQ(run(16), 1);
  app.SetSceneType(Scene::Stage);
  EXPECT_EQ(run(16), 0);
  EXPECT_EQ(FSaveData::Instance().Frame, 0);
  EXPECT_EQ(run(64), 0);
  // The step up to 1 is tried once. After 16 frames a second have brought it down again, the same
  // 32 no longer raise it.
  EXPECT_EQ(run(32), 1);
  EXPECT_EQ(run(16), 0);
  EXPECT_EQ(run(32), 0) << "it was too slow before";
}

TEST(AppMgrTest, PackagesLieWhereTheLoadTypeSays) {
  Engine engine({.packageFolder = "/game"});
  AppMgr& app = AppMgr::Instance();
  Config config;
  config.m_PatchServerAddr = Config::Enciphered("https://live.test/{packages}", "key");
  config.cipherKeys.m_PatchServerAddr = "key";
  config.TestPatchServerAddr = "https://patch.test";
  config.m_listAssetBundleName = {"ui"};
  app.configData = &config;
  app.PatchFolder = "/qa";
  EXPECT_EQ(app.GetAssetBundlePath("ui", eResLoadType::AssetBundle_Server), "https://patch.test/qa/aos/ui");
  app.IsLive = true;
  EXPECT_EQ(app.GetDataPath("ui", eResLoadType::AssetBundle_Server), "https://live.test//game/qa/aos/ui");
  EXPECT_EQ(app.GetAssetBundlePath("ui", eResLoadType::AssetBundle_Local),
            "jar:file:///game!/assets/AssetBundles/aos/ui");
  EXPECT_EQ(app.GetAssetBundlePath("ui", eResLoadType::AssetBundle_Mix), "ui");
  EXPECT_EQ(app.GetAssetBundlePath("ui", eResLoadType::Folder), "");
  // Index 0 gives "ui"; 1 and -1 lie outside the list and give empty names, so the sum is still
  // "ui".
  EXPECT_EQ(app.GetAssetBundleName(0) + app.GetAssetBundleName(1) + app.GetAssetBundleName(-1), "ui");

  config.m_TestAddr[1] = "qa.test";
  config.m_TestPort[1] = 65'000;
  config.m_ServerSelectType = Config::eServerSelectType::ExternalQA;
  EXPECT_EQ(app.GetServerAddr() + std::to_string(app.GetServerPort()), "qa.test65000");
  // An address and port set on the manager go before those the configuration selects.
  app.ServerAddr = "other.test";
  app.ServerPort = 7;
  EXPECT_EQ(app.GetServerAddr() + std::to_string(app.GetServerPort()), "other.test7");
}

TEST(AppMgrTest, AMissingConfigurationIsToldAndEndsTheRun) {
  Engine engine({.packageFolder = "/nowhere"});
  // Capturing starts before the manager is made, because the message is written while it looks for
  // its configuration.
  testing::internal::CaptureStderr();
  AppMgr& app = AppMgr::Instance();
  EXPECT_NE(testing::internal::GetCapturedStderr().find("System/Config"), std::string::npos);
  EXPECT_FALSE(app.configData);
  EXPECT_TRUE(engine.runEnded());
  // One more frame must pass without a configuration, even though the run has already been ended.
  engine.Frame(0.02f);
}

TEST(ConfigTest, VersionsAndNamesAreKeptAsTheServersWantThem) {
  Config config;
  config.m_version = "2.0.10";
  EXPECT_EQ(config.GetVersion(), 2010);
  // Names are stored in lower case and once each, so these four calls leave two entries.
  for (const char* name : {"System", "system", "ui", "ui"}) config.AddAssetBundleName(name);
  EXPECT_EQ(config.AssetBundleNames(), (std::vector<std::string>{"system", "ui"}));

  config.m_ServiceType = Config::eServiceType::Global;
  // Only the first half is enciphered. GetPushServerKey deciphers it with this key and appends the
  // second half as it stands.
  config.cipherKeys.GlobalPushServerKey1 = "a key";
  config.GlobalPushServerKey1 = Config::Enciphered("first", "a key");
  config.GlobalPushServerKey2 = "second";
  EXPECT_EQ(config.GlobalPushServerKey1.find("first"), std::string::npos);
  EXPECT_EQ(config.GetPushServerKey(), "firstsecond");
}

}  // namespace
