/*
 * Brings a test into the lobby through a real login at a GameServer. The constructor points the
 * app at that server and loads the tables, Enter logs in, loads the scene and taps the login bonus
 * away, and Tap then works the screens. Time passes only while Seconds runs frames, so each step
 * is followed by some.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/FreshTables.h"
#include "tests/support/GameServer.h"
#include "tests/support/OpenPackages.h"

// The lobby of a player whom a server knows. Change `server.account` before Enter, and answer with server.line.Answer.
class ServedLobby : public testing::Test {
 protected:
  ServedLobby() {
    // Erased before and after, so that no test sees the preferences of another.
    Preferences::EraseAll();
    OpenPackages({"system", "unit", "item", "icon", "sound"});
    AppMgr::Instance().ServerAddr = GameServer::kLoginAddress;
    AppMgr::Instance().ServerPort = GameServer::kLoginPort;
    AppMgr::Instance().configData->_Tutorial = false;
    info.LoadTable();
    RenewTables();
  }
  ~ServedLobby() override { Preferences::EraseAll(); }

  void Enter() {
    info.DoInitGame(true);
    info.SvrConnect_Login(true, [this](int result, const PktMsgType*) { loggedIn = result == 0; });
    Seconds(1);
    // A failed assertion leaves only Enter; the test itself goes on unless it checks for the
    // failure.
    ASSERT_TRUE(loggedIn && info.IsConnect());
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    Seconds(5);
    ASSERT_TRUE(LobbyUIManager::Instance());
    while (Screens().IsActiveUI("DailyLoginBonusPopup")) Tap("DailyLoginBonusPopup", "OnClick_BGBtn");
  }
  void Seconds(float seconds) {
    // Steps of 0.05 seconds: Seconds(1) makes about 20 frames.
    for (; seconds > 0; seconds -= 0.05f) engine.Frame(0.05f);
  }
  static LobbyUIManager& Screens() { return *LobbyUIManager::Instance(); }
  void Tap(const char* screen, const char* operation, int argument = 0) {
    const FComponent* open = Screens().GetActiveUI(screen);
    ASSERT_TRUE(open) << screen;
    // Hand::Tap gives a text, and an empty one counts as success.
    ASSERT_EQ(Hand::Tap(open->object(), operation, argument), "");
    Seconds(0.3f);
  }

  Engine engine;
  GameServer server;
  GameInfo& info = GameInfo::Instance();
  bool loggedIn = false;
};
