/*
 * Photographs the screens for linking an account and moving it to another server, and then Japan's
 * lobby with and without a booked move.
 */
#include "game/data/SharedEnums.h"
#include "game/data/UserData.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/ScreenStage.h"

namespace {

class AccountGallery : public SeenScreenStage {};

TEST_F(AccountGallery, LinkingTransferAndMove) {
  GameInfo::Instance().UserData().AccountCode = "K7M2QX94B";
  GameInfo::Instance().UserData().PasswordSet = true;
  GameInfo::Instance().UserData().AccountLinkList = {{eAccountType::LINE, "me"}};
  for (const char* screen :
       {"AccountLinkingPopup", "AccountDateConnectPopup", "AccountGetCodePopup", "AccountConnectPopup",
        "AccountCodePopup", "ServerAgreePopup", "ServerIDPopup", "ServerIDTitlePopup"}) {
    ASSERT_TRUE(Open<FComponent>(screen)) << screen;
    Shot(screen);
    // Put away before the next one opens, so that no picture holds two screens.
    manager->HideAll();
  }
}

// The door to the move, which only Japan's lobby has.
TEST_F(LobbyGallery, TheServerMove) {
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;
  for (const bool booked : {false, true}) {
    GameInfo::Instance().IsServerRelocate = booked;
    // The flag is only data; the top panel has to be renewed to show it.
    Lobby()->Renewal("TopPanel");
    Frames(2);
    Shot(booked ? "lobby-move-booked" : "lobby-move");
  }
}

}  // namespace
