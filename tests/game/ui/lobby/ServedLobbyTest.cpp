#include "game/data/AchieveData.h"
#include "game/data/GameConfig.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/MailRecords.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/FList.h"
#include "game/ui/lobby/NoticeData.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "tests/support/ServedLobby.h"

TEST_F(ServedLobby, TheMailboxShowsWhatTheServerSends) {
  server.line.Answer(LobbyC2S::Common::ReqMailList, [this](auto&) {
    PktInfoMail mail;
    for (std::uint64_t uid : {1, 2}) {
      PktInfoMail::Piece& piece = mail.infos_.emplace_back();
      piece.mailUID_ = uid;
      piece.productInfo_.type_ = eREWARDTYPE::GOODS;
      piece.productInfo_.value_ = 100;
    }
    mail.maxCnt_ = 2;
    server.Send(LobbyS2C::Common::AckMailList, mail);
  });
  Enter();
  Tap("MainPanel", "OnClick_MailBox");
  ASSERT_TRUE(Screens().IsActiveUI("MailBoxPopup"));
  EXPECT_EQ(Screens().GetActiveUI("MailBoxPopup")->object().Below<FList>()->TotalItemCount(), 2);
}

TEST_F(ServedLobby, AMissionThatIsOverIsMarkedAndStandsOnTheBoard) {
  Enter();
  NotificationManager& notices = NotificationManager::Instance();
  const auto marked = [&] {
    notices.Init();
    return notices.kNoticeSprList[+NotificationManager::eTYPE::DISPATCH]->object().ownSwitch();
  };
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
  info.AchieveList() = {std::make_shared<AchieveData>(group, 1, 4)};
  NotificationManager::Instance().Init();
  EXPECT_FALSE(mark.Live());
  PktInfoAchieve counted;
  counted.infos_.push_back({});
  counted.infos_[0].groupID_ = static_cast<std::uint32_t>(group);
  counted.infos_[0].nowStep_ = 1;
  counted.infos_[0].condiVal_ = 500;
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
  EXPECT_EQ(Hand::Tap(list.ListItem()[1].mGameObject->Own<PushButton>()), "");
  Seconds(0.5f);
  EXPECT_EQ(info.UserData().UserLobbyThemeID, 2);
  EXPECT_FALSE(list.object().ownSwitch()) << "the choice closes the list";
}
