/*
 * Runs the real lobby against a scripted game server and checks both sides of the talk: what the
 * client asks for and what it shows after an answer, a refusal or silence. A test first lays down
 * how certain requests are answered, then enters the lobby, taps its way to the request and lets
 * time pass for the reply. Refusals are sent as the common error notice in place of the expected
 * reply. Other tests change the account or the saved preferences directly and look at what the
 * lobby makes of them.
 */
#include "game/data/AchieveData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/MailRecords.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/ui/character/UICharInfoTabSkillPanel.h"
#include "game/ui/character/UISkillListSlot.h"
#include "game/ui/framework/FList.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/NoticeData.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "game/ui/title/UILanguageSeletePopup.h"
#include "tests/support/ServedLobby.h"

// Sends a complete mail list: two pieces with different uids and a maxCnt_ that agrees with their
// number.
static void SendTwoMails(GameServer& server) {
  PktInfoMail mail;
  for (std::uint64_t uid : {1, 2}) {
    PktInfoMail::Piece& piece = mail.infos_.emplace_back();
    piece.mailUID_ = uid;
    piece.productInfo_.type_ = eREWARDTYPE::GOODS;
    piece.productInfo_.value_ = 100;
  }
  mail.maxCnt_ = 2;
  server.Send(LobbyS2C::Common::AckMailList, mail);
}

TEST_F(ServedLobby, TheMailboxShowsWhatTheServerSends) {
  server.line.Answer(LobbyC2S::Common::ReqMailList, [this](auto&) { SendTwoMails(server); });
  Enter();
  Tap("MainPanel", "OnClick_MailBox");
  ASSERT_TRUE(Screens().IsActiveUI("MailBoxPopup"));
  EXPECT_EQ(Screens().GetActiveUI("MailBoxPopup")->object().Below<FList>()->TotalItemCount(), 2);
}

TEST_F(ServedLobby, TheBackKeyClosesTheMailboxAlsoAfterARefusal) {
  server.line.Answer(LobbyC2S::Common::ReqMailList, [this](auto&) { SendTwoMails(server); });
  // The request gets the general error instead of its own reply, so the mailbox never hears that
  // the mails were taken.
  server.line.Answer(LobbyC2S::Common::ReqMailTakeProductList,
                     [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{1}); });
  Enter();
  info.UserData().ItemSlotCnt = 100;
  Tap("MainPanel", "OnClick_MailBox");
  Tap("MailBoxPopup", "OnClick_AllConfirmBtn");
  Seconds(1);
  ASSERT_EQ(server.Count(LobbyC2S::Common::ReqMailTakeProductList), 1);
  ASSERT_TRUE(Screens().IsActiveUI("MessagePopup"));  // says why
  ASSERT_TRUE(Screens().IsActiveUI("MailBoxPopup"));
  // Two popups lie on top of each other: the first key closes the message, the second the mailbox.
  // A mailbox still waiting for its reply would stay open.
  for (int i = 0; i < 2; ++i) {
    Screens().OnEscape();
    Seconds(1);
  }
  EXPECT_FALSE(Screens().IsActiveUI("MailBoxPopup"));
}

TEST_F(ServedLobby, TheChoiceOfTheLanguageClosesAlsoAfterARefusal) {
  server.line.Answer(LobbyC2S::Common::ReqUserSetCountryAndLangCode,
                     [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{1}); });
  Enter();
  const eLANGUAGE before = FLocalizeString::Language;
  Screens().ShowUI("LanguageSeletePopup", true);
  Seconds(0.5f);
  // Picks a language that differs from the current one, whichever that is: ESP if it is ENG,
  // otherwise ENG. Only a real change is worth a request to the server.
  Tap("LanguageSeletePopup", "OnClickTab", +(before == eLANGUAGE::ENG ? eLANGUAGE::ESP : eLANGUAGE::ENG));
  Tap("LanguageSeletePopup", "OnClick_BackBtn");
  Seconds(1);
  EXPECT_EQ(server.Count(LobbyC2S::Common::ReqUserSetCountryAndLangCode), 1);
  EXPECT_FALSE(Screens().IsActiveUI("LanguageSeletePopup"));
  // The language is static and would carry over into later tests, so the old one is put back.
  UILanguageSeletePopup::ChangeLanguage(before);
}

TEST_F(ServedLobby, TheBackKeyAnswersTheNoticeThatNoAnswerCame) {
  // The request is taken and nothing is sent back, which leaves the client waiting until its time
  // runs out.
  server.line.Answer(LobbyC2S::Common::ReqMailList, [](auto&) {});
  Enter();
  Tap("MainPanel", "OnClick_MailBox");
  Seconds(Tables::Config().NetTimeOutSend + 3);
  ASSERT_TRUE(Screens().IsActiveUI("MessagePopup"));
  // The back key has to count as an answer to this message: it ends the waiting request and leads
  // back to the title.
  Screens().OnEscape();
  Seconds(5);
  EXPECT_FALSE(info.IsProtocolData());  // else no request would be sent any more
  EXPECT_EQ(AppMgr::Instance().SceneType, AppMgr::eSceneType::Title);
}

TEST_F(ServedLobby, TheNoticeThatNoAnswerCameWaitsForASceneThatShowsIt) {
  server.line.Answer(LobbyC2S::Common::ReqMailList, [](auto&) {});
  Enter();
  Tap("MainPanel", "OnClick_MailBox");
  // Only the field changes and no scene is loaded, so the time runs out while the client believes
  // it is in a scene that can't show the notice.
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Training;
  Seconds(Tables::Config().NetTimeOutSend + 1);
  // The request still counts as open, so the notice is merely put off. Once the scene is Lobby
  // again, another full wait must bring it up.
  ASSERT_TRUE(info.IsProtocolData());
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
  Seconds(Tables::Config().NetTimeOutSend + 1);
  EXPECT_TRUE(Screens().IsActiveUI("MessagePopup"));
}

TEST_F(ServedLobby, ASkillInAPlaceThatRanOutIsTakenOutBeforeThePlayersEyes) {
  // Taking the skill out goes through the server, so this request needs a reply for the place to
  // become empty.
  server.Echo(GlobalC2S::Common::ReqApplySkillInChar, GlobalS2C::Common::AckApplySkillInChar);
  Enter();
  CharData& heroine = *info.GetMainChar();
  const auto* skill = Tables::Game().FindCharacterSkillPassive([&](const GameTable::CharacterSkillPassive::Param& row) {
    return row.CharacterID == heroine.TableID && row.Type == +eCHARSKILLPASSIVETYPE::SELECT_NORMAL;
  });
  ASSERT_TRUE(skill);
  // The heroine owns the skill, so the place it sits in is the only thing wrong with it. Place 3
  // is filled here by hand, without anything that would hold it open.
  heroine.PassvieList = {PassiveData(skill->ID, 1)};
  heroine.EquipSkill[3] = skill->ID;
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, heroine.CUID);
  UIValue::Instance().SetValue(UIValue::EParamType::CharInfoTab, eCHARINFOTAB::SKILL);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Seconds(3);
  EXPECT_EQ(heroine.EquipSkill[3], 0);
  const auto* tab = Screens().GetActiveUI("CharInfoPanel")->object().Below<UICharInfoTabSkillPanel>();
  ASSERT_TRUE(tab);
  // The screen must agree with the data: the skill's picture is gone and the lock is back on the
  // same place.
  EXPECT_FALSE(tab->kSkillListSlotList[3]->kSkillSlotSpr->Live());
  EXPECT_TRUE(tab->kSkillListSlotList[3]->kLock->Live());
}

TEST_F(ServedLobby, ANewPlaceForASkillIsMarkedUntilTheTabOfSkillsWasSeen) {
  Enter();
  CharData& heroine = *info.GetMainChar();
  // Exactly the level at which place 1 opens. The mark is kept in the preferences by heroine and
  // place: for a TableID of 5 the key would be UserData_SlotEffect_5_1.
  heroine.Level = Tables::Config().CharSkillSlotLimitLevel[1];
  const std::string mark = "UserData_SlotEffect_" + std::to_string(heroine.TableID) + "_1";
  Preferences::SetInt(mark, 1);
  UIValue::Instance().SetValue(UIValue::EParamType::CharSelUID, heroine.CUID);
  // The order matters, as the mark is set only once: the supporter tab must leave it alone, and
  // the skill tab then removes it.
  for (const eCHARINFOTAB tab : {eCHARINFOTAB::SUPPORTER, eCHARINFOTAB::SKILL}) {
    UIValue::Instance().SetValue(UIValue::EParamType::CharInfoTab, tab);
    Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
    Seconds(3);
    EXPECT_EQ(Preferences::Has(mark), tab == eCHARINFOTAB::SUPPORTER);
    // Leaving for MAIN makes the next round open the character panel anew, so that it reads the
    // new tab parameter.
    Screens().SetPanelType(LobbyUIManager::ePANELTYPE::MAIN);
    Seconds(3);
  }
}

TEST_F(ServedLobby, AStageThatTheServerDoesntResumeLeavesThePlayerInAWholeLobby) {
  server.line.Answer(GlobalC2S::Common::ReqStageStart,
                     [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{1}); });
  Enter();
  info.UserData().ItemSlotCnt = 100;
  info.UserData().Goods[+eGOODSTYPE::AP] = 100;
  FSaveData& saved = FSaveData::Instance();
  saved.SaveStageData(info.GetMainCharUID(), 1, 0);
  // Saved after the stage itself, because the area belongs to the stage stored last: saving a
  // different stage further down ends the chance to continue.
  Preferences::SetInt("SAVE_STAGE_BATTLE_AREA_ID_", 1);
  Lobby& lobby = Lobby::Instance();
  // Removed beforehand, so that finding a player after the refusal shows that the lobby has put
  // one back.
  RemoveNow(&lobby.LobbyPlayer->object());
  lobby.ContinueStage();
  Seconds(1);
  ASSERT_EQ(server.Count(GlobalC2S::Common::ReqStageStart), 1);
  EXPECT_TRUE(lobby.LobbyPlayer);
  EXPECT_TRUE(saved.IsContinueStage()) << "the next visit asks again";
  saved.SaveStageData(info.GetMainCharUID(), 2, 0);
  EXPECT_FALSE(saved.IsContinueStage()) << "another stage doesn't go on where the first one stopped";
  EXPECT_EQ(Preferences::GetInt("SAVE_STAGE_ID_"), 2);
  const auto* race = Tables::Game().FindStage(
      [](const GameTable::Stage::Param& row) { return row.StageType == +eSTAGETYPE::STAGE_TIMEATTACK; });
  ASSERT_TRUE(race);
  // A time attack isn't kept for later: saving one also removes the stage that was stored before
  // it.
  saved.SaveStageData(info.GetMainCharUID(), race->ID, 0);
  EXPECT_FALSE(Preferences::Has("SAVE_STAGE_ID_")) << "nor one that is never resumed";
}

TEST_F(ServedLobby, AMissionThatIsOverIsMarkedAndStandsOnTheBoard) {
  Enter();
  NotificationManager& notices = NotificationManager::Instance();
  // Init() works the marks out anew, so each call reflects the dispatches as they are at that
  // moment.
  const auto marked = [&] {
    notices.Init();
    return notices.kNoticeSprList[+NotificationManager::eTYPE::DISPATCH]->object().ownSwitch();
  };
  // A dispatch whose EndTime was never set isn't a finished one: it gives neither a mark nor an
  // entry. An end five seconds in the past gives both.
  auto dispatch = std::make_shared<Dispatch>();
  info.Dispatches() = {dispatch};
  info.UserData().Level = 0;
  EXPECT_FALSE(marked());
  EXPECT_TRUE(notices.NoticeDispatchList().empty());
  dispatch->EndTime = GameSupport::GetCurrentServerTime().AddSeconds(-5);
  EXPECT_TRUE(marked());
  EXPECT_EQ(notices.NoticeDispatchList().size(), 1u);
  info.Dispatches().clear();
}

TEST_F(ServedLobby, WhatTheServerCountsIsMarkedAtOnce) {
  Enter();
  const auto& marks = NotificationManager::Instance().kNoticeSprList;
  const AtlasSprite& mark = *marks[+NotificationManager::eTYPE::ACHIEVEMENT];
  const int group = Tables::Config().AchieveContributionGroupID;
  // Begins with a count of 4, too low for a mark. The server's message raises it to 500 in the
  // same group and step.
  info.AchieveList() = {std::make_shared<AchieveData>(group, 1, 4)};
  NotificationManager::Instance().Init();
  EXPECT_FALSE(mark.Live());
  PktInfoAchieve counted;
  counted.infos_.push_back({});
  counted.infos_[0].groupID_ = static_cast<std::uint32_t>(group);
  counted.infos_[0].nowStep_ = 1;
  counted.infos_[0].condiVal_ = 500;
  // Init() isn't called again after this, so the mark can only come from the handling of the
  // message.
  server.Send(GlobalS2C::Common::NotiUpdateAchieve, counted);
  Seconds(0.5f);
  EXPECT_TRUE(mark.Live());
}

TEST_F(ServedLobby, ThePlayerTakesAnotherBackground) {
  server.line.Answer(LobbyC2S::Common::ReqUserLobbyThemeList, [this](auto&) {
    PktInfoTIDList themes;
    themes.tids_ = {1, 2};
    server.Send(LobbyS2C::Common::AckUserLobbyThemeList, themes);
  });
  server.Echo(LobbyC2S::Common::ReqUserSetLobbyTheme, LobbyS2C::Common::AckUserSetLobbyTheme);
  Enter();
  Tap("MainPanel", "OnClick_BackgroundChange");
  const FList& list = *Screens().GetActiveUI<UIMainPanel>("MainPanel")->_BackgroundList;
  ASSERT_EQ(list.TotalItemCount(), 2);
  // The rows follow the order of the ids sent, so index 1 is theme 2, and that is the id the
  // account must hold afterwards.
  EXPECT_EQ(Hand::Tap(list.ListItem()[1].mGameObject->Own<PushButton>()), "");
  Seconds(0.5f);
  EXPECT_EQ(info.UserData().UserLobbyThemeID, 2);
  EXPECT_FALSE(list.object().ownSwitch()) << "the choice closes the list";
}
