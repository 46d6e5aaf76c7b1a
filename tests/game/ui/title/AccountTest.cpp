/*
 * Plays through the account screens with simulated taps and typing, in an offline lobby, in a
 * lobby joined to a loopback game server, and in the title. Where a server takes part, a test
 * first registers its replies, then works the popups and compares the message shown with a
 * numbered game text. What the server received, by count or by content, shows whether an entry
 * left the client. Write fills in the entries of a popup and Asked reads the current message. Time
 * passes only as frames are run, so the steps wait for popups to open, close or hear from the
 * server.
 */
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/services/SignIn.h"
#include "engine/services/WebView.h"
#include "engine/ui/LayerCamera.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "game/ui/framework/WebPagePopup.h"
#include "game/ui/title/UITitlePanel.h"
#include "tests/game/ui/title/TitleClient.h"
#include "tests/support/LobbyVisit.h"
#include "tests/support/ServedLobby.h"
#include "tests/support/TemporaryFolder.h"

namespace {

constexpr int kNeedsServer = 3240;

// The lines of a screen, from top to bottom.
void Write(const FComponent* screen, const std::vector<std::string>& lines) {
  // Entries and lines are paired by index, so the counts have to match first. A failed ASSERT
  // leaves only this helper; the calling test goes on.
  const std::vector<TextEntry*> entries = screen->object().BelowAll<TextEntry>();
  ASSERT_EQ(entries.size(), lines.size());
  for (std::size_t i = 0; i < lines.size(); ++i) {
    // Focus is taken by a tap at the place where the entry appears, as a player would do it. An
    // entry that doesn't react to that tap fails at editing() instead of being filled in silently.
    const Vec3 place = LayerCamera::Main()->ToScreen(entries[i]->object().World().position);
    Hand::TapAt({place.x, place.y});
    ASSERT_TRUE(entries[i]->editing());
    // An entry may still hold the line of an earlier try, as when "pass word" follows "12345" in
    // the same popup; without clearing, the new text would be added to the old.
    entries[i]->Clear();
    Input::InjectText(lines[i]);
    // The text goes to whatever has the focus, not to a named entry, so a frame passes before the
    // next entry is tapped.
    Engine::Current().Frame(0.02f);
  }
}

// Reads the label as it is, without waiting and without checking that the popup is open. Call it
// once the message is expected to be there.
std::string Asked() {
  return MessagePopup::GetMessagePopup()->kText->text;
}

// ---- Without a server

class OfflineAccountTest : public LobbyVisit {};

TEST_F(OfflineAccountTest, WhatNeedsAServerSaysSoAtOnce) {
  Screens().ShowUI("AccountLinkingPopup", true);
  Seconds(0.5f);
  // Neither button may open a screen of its own here; the message has to come right after the tap,
  // with no time in between.
  for (const char* button : {"OnClick_AccountLinkingBtn", "OnClick_CodeBtn"}) {
    Tap("AccountLinkingPopup", button);
    EXPECT_EQ(Told(), Says(kNeedsServer)) << button;
  }
}

// Takes the same question twice: No must leave the account as it was, Yes must wipe the device and
// lead back to the title.
TEST_F(OfflineAccountTest, StartingOverForgetsTheAccountAndSaysSoFirst) {
  // Something recognisable is put in each place that has to be emptied: a saved option here, and a
  // level of 30 in the stored account below.
  FSaveData::Instance().SoundBG = 9;
  FSaveData::Instance().SaveLocalData();
  // The level before the change serves as the expected level of the account that is made after
  // starting over.
  const int level = run.info().UserData().Level;
  run.info().UserData().Level = 30;
  run.server().SaveLocalData();
  Screens().ShowUI("AccountLinkingPopup", true);
  Seconds(0.5f);
  Tap("AccountLinkingPopup", "OnClick_InitBtn");
  EXPECT_EQ(Asked(), Says(3088));
  Tap("MessagePopup", "OnClickNo");
  Seconds(0.5f);
  EXPECT_EQ(run.info().UserData().Level, 30);

  UIValue::Instance().SetValue(Param::StageCharCUID, 7);  // a heroine of this account was chosen for a stage
  Tap("AccountLinkingPopup", "OnClick_InitBtn");
  ASSERT_EQ(Hand::Tap(Screens().GetActiveUI("MessagePopup")->object(), "OnClickYes"), "");
  // Starting over changes to the title scene, which takes an unknown number of frames. The bound
  // of 200 frames, 10 seconds of game time, keeps a failure from running forever.
  for (int frames = 0; !TitleUIManager::Instance() && frames < 200; ++frames) run.engine.Frame(0.05f);
  ASSERT_TRUE(TitleUIManager::Instance());
  // The option must be gone from the preferences and also from the copy in memory; a copy that
  // survived could be saved again later.
  EXPECT_FALSE(Preferences::Has("FSaveData_SoundBG"));
  EXPECT_NE(FSaveData::Instance().SoundBG, 9);
  EXPECT_FALSE(UIValue::Instance().ContainsKey(Param::StageCharCUID));
  // Logging in again shows what the account itself has become: the level is the earlier one
  // instead of the stored 30, and no characters are left.
  run.info().Send_ReqLogin(run.Answer());
  EXPECT_EQ(run.info().UserData().Level, level);
  EXPECT_TRUE(run.info().CharList().empty());
}

// ---- In the lobby of a server

class ServedAccountTest : public ServedLobby {
 protected:
  // Half a second passes after showing the screen, so that it can finish opening before it is
  // tapped.
  void Open(const char* screen) {
    Screens().ShowUI(screen, true);
    Seconds(0.5f);
  }
  // Presses a button of the message popup and gives it time to close, so that it doesn't lie over
  // the next tap.
  void Answer(const char* button) {
    Tap("MessagePopup", button);
    Seconds(0.5f);
  }
};

TEST_F(ServedAccountTest, AnAccountIsLinkedOnceToEachService) {
  using namespace GlobalC2S::Common;
  // The reply names LINE as the one service linked already, so the popup shows a taken service
  // beside a free one.
  server.line.Answer(ReqLinkAccountList, [this](auto&) {
    PktInfoAccountLinkList links;
    links.infos_.resize(1);
    links.infos_[0].type_ = eAccountType::LINE;
    server.Send(GlobalS2C::Common::AckLinkAccountList, links);
  });
  server.Echo(ReqAddLinkAccountAuth, GlobalS2C::Common::AckAddLinkAccountAuth);
  Enter();
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Global;
  Open("AccountLinkingPopup");
  Tap("AccountLinkingPopup", "OnClick_AccountLinkingBtn");
  Seconds(0.5f);
  Tap("AccountDateConnectPopup", "OnClick_LineBtn");  // linked already
  // For a linked service the sign-in isn't even started; it is not enough that its result would be
  // dropped.
  EXPECT_TRUE(LocalSignIn::Current().asked.empty());

  // A cancelled sign-in gives a message naming the service and sends nothing, so the same button
  // can be tried again below.
  LocalSignIn::Current().outcome = LocalSignIn::Outcome::Cancelled;
  Tap("AccountDateConnectPopup", "OnClick_FacebookBtn");
  EXPECT_EQ(Asked(), Text(3090, {"Facebook"}));
  Answer("OnClickOK");
  EXPECT_EQ(server.Count(ReqAddLinkAccountAuth), 0);

  LocalSignIn::Current().outcome = LocalSignIn::Outcome::Ok;
  Tap("AccountDateConnectPopup", "OnClick_FacebookBtn");
  Seconds(0.5f);
  ASSERT_EQ(server.Count(ReqAddLinkAccountAuth), 1);
  EXPECT_EQ(Screens().GetActiveUI<UIMessageToastPopup>("MessageToastPopup")->kTextLabel->text,
            Text(3095, {"Facebook"}));
  // Success is told in a toast that needs no answer, and the popup closes by itself.
  EXPECT_FALSE(Screens().IsActiveUI("AccountDateConnectPopup"));
}

TEST_F(ServedAccountTest, TheTransferCodeGetsAPassword) {
  using namespace GlobalC2S::Common;
  server.line.Answer(ReqAccountCode, [this](auto&) {
    PktInfoStr code;
    code.str_ = "K7M2QX94B";
    server.Send(GlobalS2C::Common::AckAccountCode, code, PktInfoStr());
  });
  Enter();
  Open("AccountLinkingPopup");
  // The second round opens the popup anew. The password entry must be empty again, while the code
  // is still there without a second request for it, as the count after the loop confirms.
  for (int openings = 0; openings < 2; ++openings) {
    Tap("AccountLinkingPopup", "OnClick_CodeBtn");
    Seconds(0.5f);
    const FComponent* popup = Screens().GetActiveUI("AccountGetCodePopup");
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->object().Below<TextEntry>()->value, "") << "the password is forgotten";
    Tap("AccountGetCodePopup", "OnClick_CopyToUserAccountID");
    EXPECT_EQ(Device::Current().clipboard, "K7M2QX94B");
    // Two entries that must not be sent: one of five characters and one with a space. The request
    // count therefore still equals openings, 0 in the first round and 1 in the second, until
    // "pass-word" is applied.
    Write(popup, {"12345"});
    Tap("AccountGetCodePopup", "OnClick_ApplyBtn");
    Write(popup, {"pass word"});
    Tap("AccountGetCodePopup", "OnClick_ApplyBtn");
    EXPECT_EQ(Asked(), Text(3092, {"Password"}));
    Answer("OnClickOK");
    EXPECT_EQ(server.Count(ReqAccountSetPassword), openings);
    Write(popup, {"pass-word"});
    Tap("AccountGetCodePopup", "OnClick_ApplyBtn");
    Seconds(0.3f);
    ASSERT_EQ(server.Count(ReqAccountSetPassword), openings + 1);
    // Reads the password back from the request itself, so a change made on the way to the server
    // would show.
    EXPECT_EQ(GameServer::Read<PktInfoStr>(server.Last()).str_, "pass-word");
    Tap("AccountGetCodePopup", "OnClick_CloseBtn");
    Seconds(0.5f);
  }
  EXPECT_EQ(server.Count(ReqAccountCode), 1);
}

TEST_F(ServedAccountTest, AMoveToTheNewServerIsBooked) {
  using namespace GlobalC2S::Common;
  // The reply handler holds this by reference, so assigning a new number changes what the next
  // request is told. With 100,000 booked the move is refused; 99,999 leaves one place.
  std::uint32_t booked = 100'000;  // all places
  server.line.Answer(ReqGetTotlaRelocateCntToNotComplete,
                     [&](auto&) { server.Send(GlobalS2C::Common::AckGetTotlaRelocateCntToNotComplete, booked); });
  server.line.Answer(ReqRelocateUserInfoSet, [this](const LoopbackServer::Request& request) {
    auto move = GameServer::Read<PktInfoRelocateUser>(request);
    // The server sends the player's own entries back with a number added. That number and the ID
    // return in the last message of this test.
    move.uuid_ = 7'001;
    server.Send(GlobalS2C::Common::AckRelocateUserInfoSet, move);
  });
  Enter();
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;
  // The panel was built before the service type was changed, so it has to be refreshed to offer
  // the move.
  Screens().Renewal("TopPanel");
  // Goes from the top panel through the page of terms to the entry popup. The assertions return
  // from the lambda only, not from the test.
  const auto agree = [this] {
    Tap("TopPanel", "OnClick_ServerRelocate");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("ServerAgreePopup"));
    EXPECT_EQ(Screens().GetActiveUI<WebPagePopup>("ServerAgreePopup")->kWebView->address(), Text(3230));
    Tap("ServerAgreePopup", "OnClick_Agree");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("ServerIDPopup"));
  };
  // Fills in ID, password and repeated password, and gives back the message that applying them
  // brings up. That message stays open until the caller answers it.
  const auto apply = [this](const std::vector<std::string>& entries) {
    Write(Screens().GetActiveUI("ServerIDPopup"), entries);
    Tap("ServerIDPopup", "OnClick_Apply");
    Seconds(0.5f);
    return Asked();
  };
  agree();
  EXPECT_EQ(apply({"myself", "secret", "secret"}), Text(6022));
  Answer("OnClickOK");
  Tap("ServerIDPopup", "OnClick_CloseBtn");
  Seconds(0.5f);

  booked = 99'999;
  agree();
  // Each row breaks one rule: an entry left empty, an ID of five characters, a password of five, a
  // space in the ID, and a repeat that differs only in its capital letter. "myself" and "secret"
  // have six characters, the shortest length allowed.
  const std::pair<std::vector<std::string>, std::string> refused[] = {
      {{"myself", "secret", ""}, Text(3093)},
      {{"mysel", "secret", "secret"}, Text(3091, {"ID", "6~14"})},
      {{"myself", "secre", "secre"}, Text(3091, {"Password", "6~14"})},
      {{"my self", "secret", "secret"}, Text(3094)},
      {{"myself", "secret", "Secret"}, Text(6014)}};
  for (const auto& [entries, why] : refused) {
    EXPECT_EQ(apply(entries), why);
    Answer("OnClickOK");
  }
  // The question repeats ID and password for the player to check. No must send nothing, and the
  // popup stays usable for the Yes that follows.
  EXPECT_EQ(apply({"myself", "secret", "secret"}), Text(6015, {"myself", "secret"}));
  Answer("OnClickNo");
  EXPECT_EQ(server.Count(ReqRelocateUserInfoSet), 0);
  apply({"myself", "secret", "secret"});
  Answer("OnClickYes");
  EXPECT_EQ(Asked(), Text(6005));
  Answer("OnClickOK");
  EXPECT_FALSE(Screens().IsActiveUI("ServerIDPopup"));
  EXPECT_TRUE(info.IsServerRelocate);
  // Once a move is booked, the same button leads to a message with the number and the ID instead
  // of to the terms.
  Tap("TopPanel", "OnClick_ServerRelocate");
  EXPECT_EQ(Asked(), Text(6006, {7'001, "myself"}));
}

// ---- In the title

class TitleAccountTest : public testing::Test {
 protected:
  // For a run without a patch server: after the terms the title waits for a touch with no question
  // about a download.
  void Start(TitleClient& run) {
    run.AcceptTerms();
    ASSERT_TRUE(run.Waits());
  }
  // With a patch server a question follows the terms. Told is called for its waiting, not for its
  // text: it returns once the message has finished opening.
  void Download(TitleClient& run) {
    run.AcceptTerms();
    run.Told();
    run.Tap("MessagePopup", "OnClickYes");
    ASSERT_TRUE(run.Waits());
  }
};

TEST_F(TitleAccountTest, WithoutAServerTheTitleOffersNoOtherAccount) {
  TemporaryFolder folder;
  TitleClient run(folder.path);
  Start(run);
  const auto* title = TitleClient::Title()->GetActiveUI<UITitlePanel>("TitlePanel");
  EXPECT_TRUE(title->BtnRePatch->Live());
  EXPECT_FALSE(title->kAccountConnectBtn->Live());
  EXPECT_FALSE(title->kServerRelocateObj->Live());
}

TEST_F(TitleAccountTest, ATransferCodeOrAMoveBringsAnotherAccount) {
  using namespace GlobalC2S::Common;
  // A row holds the title button, the popup it finally leads to, the button that sends the
  // entries, and the entries from top to bottom.
  const struct {
    const char *door, *popup, *load;
    std::vector<std::string> entries;
  } ways[] = {{"OnClick_AccountConnectBtn", "AccountCodePopup", "OnClick_LoadBtn", {"K7M2QX94B", "secret"}},
              {"OnClick_ServerRelocate", "ServerIDTitlePopup", "OnClick_Apply", {"myself", "secret"}}};
  for (const auto& way : ways) {
    // Folder, servers and client are made anew for each way, so the second starts without the
    // account brought by the first.
    TemporaryFolder folder;
    PatchServer patches;
    TitleClient run(folder.path, patches.Settings());
    GameServer server;
    // With the tutorial marked as finished, the login can lead to the lobby that the last wait of
    // the round looks for.
    server.account.userInfo_.tutoValue_ = +eTutorialState::TUTORIAL_STATE_EndTutorial;
    server.line.Answer(ReqGetUserInfoFromAccountLink, [&](const LoopbackServer::Request& request) {
      const auto asked = GameServer::Read<PktInfoUserInfoFromLinkReq>(request);
      // Joining both fields checks them in one comparison, and also that they weren't swapped.
      EXPECT_EQ(asked.linkID_.str_ + asked.password_.str_, "K7M2QX94Bsecret");
      PktInfoUserInfoFromLinkAck found;
      found.uuid_ = 4'711;
      server.Send(GlobalS2C::Common::AckGetUserInfoFromAccountLink, found);
    });
    server.line.Answer(ReqRelocateUserComplate, [&](const LoopbackServer::Request& request) {
      auto move = GameServer::Read<PktInfoRelocateUser>(request);
      EXPECT_EQ(move.id_.str_ + move.pw_.str_, "myselfsecret");
      move.uuid_ = 4'711;
      server.Send(GlobalS2C::Common::AckRelocateUserComplate, move);
    });
    Download(run);
    run.Tap("TitlePanel", way.door);
    // The std::string makes this a comparison of characters; two plain pointers would compare
    // addresses. The way by code has one more popup in between, where the code has to be picked.
    const bool byCode = way.popup == std::string("AccountCodePopup");
    if (byCode) run.Tap("AccountConnectPopup", "OnClick_CodeBtn");
    const auto isOpen = [&] { return TitleClient::Title()->IsActiveUI(way.popup); };
    ASSERT_TRUE(run.Until(isOpen));
    // Write works out where an entry is and taps there at once, so the popup must have stopped
    // moving.
    ASSERT_TRUE(run.Until([&] { return !TitleClient::Title()->GetUI(way.popup)->IsPlayAnimtion(); }));
    Write(run.Title()->GetUI(way.popup), way.entries);
    run.Tap(way.popup, way.load);
    if (!byCode) {
      EXPECT_EQ(run.Told(), Text(6011));
      run.Tap("MessagePopup", "OnClickOK");
    }
    ASSERT_TRUE(run.Until([] { return GameInfo::Instance().IsConnect() && LobbyUIManager::Instance(); }));
    // The login request is the proof: it has to carry the number that the server gave out, not one
    // the client had before.
    const auto login =
        std::ranges::find(server.line.requests, LoginC2S::Common::ReqAccountAuthLogin, &LoopbackServer::Request::id);
    ASSERT_NE(login, server.line.requests.end());
    EXPECT_EQ(GameServer::Read<PktInfoAuthLogin>(*login).uuid_, 4'711u);
  }
}

TEST_F(TitleAccountTest, AServerThatDoesNotAnswerLetsThePlayerTryAgain) {
  TemporaryFolder folder;
  PatchServer patches;
  TitleClient run(folder.path, patches.Settings());
  GameServer server;
  Download(run);
  for (int tries = 0; tries < 2; ++tries) {
    // The server has to answer again in the second round, or the connect popup would not open. It
    // falls silent only just before the sign-in.
    server.line.holdsBack = false;
    run.Tap("TitlePanel", "OnClick_AccountConnectBtn");
    ASSERT_TRUE(run.Until([] { return TitleClient::Title()->IsActiveUI("AccountConnectPopup"); }));
    server.line.holdsBack = true;
    run.Tap("AccountConnectPopup", "OnClick_FacebookBtn");
    EXPECT_EQ(run.Told(), Text(110050));
    run.Tap("MessagePopup", "OnClickOK");
    // Both popups must be gone before the next round, which begins with a tap on the panel below
    // them.
    ASSERT_TRUE(run.Until([] {
      return !TitleClient::Title()->IsActiveUI("AccountConnectPopup") && !TitleClient::Message()->object().Live();
    }));
  }
  // Both tries reached the server, so the first timeout didn't keep the second request from being
  // sent.
  EXPECT_EQ(server.Count(GlobalC2S::Common::ReqGetUserInfoFromAccountLink), 2);
}

}  // namespace
