/*
 * Checks single steps of the title: choosing the language, the terms, the gates of the server
 * file, the hidden device id, moved accounts, the tutorial's stage and the change of language.
 * Some tests play the steps through a client as a player would, others set fields of the title or
 * call its network handlers directly to reach a state at once. Clients on the same folder share
 * what was stored, which is how a later start is tested.
 */
#include "engine/services/Preferences.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/UILanguageSeletePopup.h"
#include "game/ui/title/UITitlePanel.h"
#include "tests/game/ui/title/TitleClient.h"
#include "tests/support/GameServer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Progress = TitleUIManager::TITLEPROGRESS;

// The cases go down the order of precedence: the Japanese service decides alone, then the initial
// language of the settings, then the device's language, and English where that is not offered. The
// second start has empty settings and a Spanish device, so only the stored choice can explain its
// language.
TEST(TitleStepsTest, TheFirstStartChoosesALanguageAndKeepsIt) {
  const struct {
    const char* settings;
    SystemLanguage device;
    eLANGUAGE expected;
  } cases[] = {
      {R"({"m_ServiceType": "Japan", "m_InitLanguage": "Eng"})", SystemLanguage::Korean, eLANGUAGE::JPN},
      {R"({"m_ServiceType": "Global", "m_InitLanguage": "Esp"})", SystemLanguage::Korean, eLANGUAGE::ESP},
      {R"({"m_ServiceType": "Global"})", SystemLanguage::Chinese, eLANGUAGE::CHT},
      {R"({"m_ServiceType": "Global"})", SystemLanguage::Other, eLANGUAGE::ENG},
  };
  for (const auto& one : cases) {
    TemporaryFolder folder;
    // This client is a temporary and is gone before the later one starts on the same folder.
    EXPECT_EQ(TitleClient(folder.path, one.settings, one.device).Title()->eLanguage, one.expected) << one.settings;
    const TitleClient later(folder.path, "{}", SystemLanguage::Spanish);
    EXPECT_EQ(later.Title()->eLanguage, one.expected) << one.settings;
  }
}

TEST(TitleStepsTest, NobodyGetsPastTheTerms) {
  TemporaryFolder folder;
  TitleClient run(folder.path);
  // Two rounds show that a refusal isn't remembered: a touch on the panel brings the terms back
  // each time, and accepting them still works afterwards.
  for (int refusals = 0; refusals < 2; ++refusals) {
    ASSERT_TRUE(run.Until([] { return TitleClient::Title()->IsActiveUI("LawPopup"); }));
    run.Tap("LawPopup", "OnClick_CloseBtn");
    EXPECT_EQ(run.Title()->progress(), Progress::NONE);
    EXPECT_TRUE(run.Until([] { return !TitleClient::Title()->IsActiveUI("LawPopup"); }));
    run.Tap("TitlePanel", "OnClick_Progress");
  }
  run.AcceptTerms();
  EXPECT_TRUE(run.Waits());
}

TEST(TitleStepsTest, ListedDevicesPassEveryGate) {
  TemporaryFolder folder;
  PatchServer patches;
  TitleClient run(folder.path, patches.Settings());
  // Version 9 with a client update would normally stop this client. Its device id is on the list,
  // so it gets as far as the question about the download, recognised by the size in MB. Doubled
  // braces become single ones when the id is filled in.
  patches.Put("/live/server.json", Filled(R"({{"client-version": "9", "client-update": true, "nocheckdid": ["{0}"]}})",
                                          {Device::Current().uniqueId}));
  run.AcceptTerms();
  EXPECT_NE(run.Told().find("MB"), std::string::npos);
}

TEST(TitleStepsTest, SizesHaveTheUnitThatFits) {
  // Units are steps of 1024. Exactly 1'048'576 bytes are still shown as 1024.0KB, so the change to
  // MB comes above that; 1'536'000 bytes are 1500 KB, or 1.4648 MB, which gives 1.5, 1.465 or 1
  // depending on the digits.
  const struct {
    std::int64_t bytes;
    int digits;
    const char* text;
  } cases[] = {{0, 1, "0.0KB"},         {500, 1, "0.5KB"},         {1'048'576, 1, "1024.0KB"},
               {1'536'000, 1, "1.5MB"}, {1'536'000, 3, "1.465MB"}, {1'536'000, 0, "1MB"}};
  for (const auto& one : cases) EXPECT_EQ(TitleUIManager::GetSize(one.bytes, one.digits), one.text);
}

TEST(TitleStepsTest, TheDeviceIdShowsBehindTheRightTouches) {
  TemporaryFolder folder;
  TitleClient run(folder.path);
  run.AcceptTerms();
  ASSERT_TRUE(run.Waits());
  auto* panel = run.Title()->GetUI<UITitlePanel>("TitlePanel");
  // Touches one of two hidden buttons for each character and tells whether the id is visible
  // afterwards. The right order is 1100110. The 0 touched first spoils it, so even the full order
  // fails until InitComponent starts the count again; then six touches are too few and the seventh
  // shows the id.
  const auto touch = [&](const std::string& corners) {
    for (const char corner : corners) run.Tap("TitlePanel", corner == '1' ? "OnBtnHidden02" : "OnBtnHidden01");
    return panel->lbUID->object().Live();
  };
  EXPECT_FALSE(touch("0"));
  EXPECT_FALSE(touch("1100110"));  // one was wrong: no more until the panel is shown anew
  panel->InitComponent();
  EXPECT_FALSE(touch("110011"));
  EXPECT_TRUE(touch("0"));
  EXPECT_EQ(panel->lbUID->text, Device::Current().uniqueId);
}

// Both hear where the game goes on. The title can be touched again, whatever they answer.
TEST(TitleStepsTest, MovedAccountsAndTooLateOnesAreShownTheNewStore) {
  TemporaryFolder folder;
  TitleClient run(folder.path, R"({"m_ServiceType": "Japan"})");
  ASSERT_TRUE(run.Until([] { return TitleClient::Title()->IsActiveUI("LawPopup"); }));
  TitleUIManager& title = *run.Title();
  title.strServerRelocateUpdateAOS = "market://new";
  AppMgr::Instance().AddContentFlag(eContentType::SERVER_RELOCATE);
  AppMgr::Instance().DisableCreateNewUser = true;
  GameInfo::Instance().IsServerRelocateComplete = true;
  // The number of opened addresses adds up over the cases, since the device's list is never
  // emptied here. It rises only with OnClickYes, so it runs 0, 0, 1, 1, 2, 2, 2.
  const struct {
    bool moved, hasStore;
    const char* answer;  // none: the back key
    std::size_t opened;
  } cases[] = {{false, true, "OnClickNo", 0}, {false, true, nullptr, 0},     {false, true, "OnClickYes", 1},
               {true, true, "OnClickNo", 1},  {true, true, "OnClickYes", 2}, {true, false, "OnClickOK", 2},
               {true, false, nullptr, 2}};
  for (const auto& one : cases) {
    title.bGoGlobalStore = one.hasStore;
    // Brings the title back to where it can be touched, as the case before left it at NONE.
    title.ShowTouchToStart();
    if (one.moved)
      title.OnNetLogin(0, nullptr);
    else
      title.OnClick_Start();
    EXPECT_EQ(run.Told(), FLocalizeString::Instance().GetText(one.moved ? 6007 : 6020));
    if (one.answer)
      run.Tap("MessagePopup", one.answer);
    else
      title.OnEscape();
    EXPECT_EQ(title.progress(), Progress::NONE);
    EXPECT_EQ(Device::Current().openedAddresses.size(), one.opened);
    // The old message has to be gone before the next case, or its text could be taken for the new
    // one.
    ASSERT_TRUE(run.Until([] { return !TitleClient::Message()->object().Live(); }));
  }
  EXPECT_EQ(Device::Current().openedAddresses.back(), "market://new");
}

TEST(TitleStepsTest, AnAccountInTheTutorialGoesOnAtItsBattle) {
  TemporaryFolder folder;
  TitleClient run(folder.path);
  run.AcceptTerms();
  ASSERT_TRUE(run.Waits());  // with the tables that name the stages
  for (const auto& [state, stage] : {std::pair{8, 3}, {4, 2}, {0, 1}}) {
    // The stage follows from the stored tutorial state: 8 leads to stage 3, 4 to stage 2 and 0 to
    // stage 1. The handler leaves it in UIValue, where 0 would mean that nothing was set.
    GameInfo::Instance().UserData().SetTutorial(state, 0);
    run.Title()->OnNetStageStart(0, nullptr);
    EXPECT_EQ(UIValue::Instance().GetValueOr(UIValue::EParamType::StageID, 0), stage);
  }
}

// The server hears of it when the popup closes, and of nothing when a language was only tried.
TEST(TitleStepsTest, TheLanguageChangesWithATouch) {
  TemporaryFolder folder;
  PatchServer patches;
  TitleClient run(folder.path, patches.Settings());
  GameServer server;
  // With the tutorial finished, entering leads to the lobby, where the language popup is opened,
  // and not to a battle.
  server.account.userInfo_.tutoValue_ = +eTutorialState::TUTORIAL_STATE_EndTutorial;
  run.AcceptTerms();
  run.Told();
  run.Tap("MessagePopup", "OnClickYes");
  ASSERT_TRUE(run.Waits());
  run.Enter();
  ASSERT_TRUE(run.Until([] { return LobbyUIManager::Instance() && GameInfo::Instance().IsConnect(); }));
  const auto greeting = [] { return LobbyUIManager::Instance()->GetActiveUI("DailyLoginBonusPopup"); };
  ASSERT_TRUE(run.Until(greeting));
  // Taps the greeting again on each try until it is gone. The comma makes a try with a tap count
  // as false, so only a missing greeting ends the wait.
  ASSERT_TRUE(run.Until([&] { return !greeting() || (Hand::Tap(greeting()->object(), "OnClick_BGBtn"), false); }));

  FComponent* popup = nullptr;
  // Tries the languages in turn, closes the popup and returns how many requests the server has had
  // in all. Going to Korean and back to English ends where it began, so the count stays 0;
  // Japanese then makes it 1.
  const auto choose = [&](std::initializer_list<eLANGUAGE> languages) {
    popup = LobbyUIManager::Instance()->ShowUI("LanguageSeletePopup", false);
    for (const eLANGUAGE one : languages) EXPECT_EQ(Hand::Tap(popup->object(), "OnClickTab", +one), "");
    EXPECT_EQ(Hand::Tap(popup->object(), "OnClick_BackBtn"), "");
    EXPECT_TRUE(run.Until([&] { return !popup->object().Live(); }));
    return server.Count(LobbyC2S::Common::ReqUserSetCountryAndLangCode);
  };
  EXPECT_EQ(choose({eLANGUAGE::KOR, eLANGUAGE::ENG}), 0);
  EXPECT_EQ(choose({eLANGUAGE::JPN}), 1);
  EXPECT_EQ(FLocalizeString::Instance().GetText(939), "言語");
  EXPECT_EQ(Preferences::GetInt("LANGUAGE"), +eLANGUAGE::JPN);
}

}  // namespace
