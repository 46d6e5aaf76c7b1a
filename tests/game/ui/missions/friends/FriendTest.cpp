/*
 * Exercises the friend popup against a loopback server: taking and giving points, asking,
 * accepting and removing friends, and visiting rooms. The fixture's answers supply one user for
 * each list, and the tests tap the popup's buttons, then compare CommunityData, the goods and the
 * notice marks. Visit must come before Open, which changes tabs inside the popup. Some messages
 * are sent by the server unasked, and others replace the fixture's answers with refusals.
 */
#include "game/data/CommunityData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/FTab.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/NotificationManager.h"
#include "tests/support/ServedLobby.h"

namespace {

namespace Ask = LobbyC2S::Common;
namespace Say = LobbyS2C::Common;

// One friend whose points wait, one who asks to be one, and one whom the server suggests.
class Friends : public ServedLobby {
 protected:
  // The IDs run on as 11, 12 and 13, and the type matches uuid_.
  enum : std::uint64_t { kFriend = 11, kAsking, kSuggested };

  Friends() {
    server.line.Answer(Ask::ReqCommunityInfoGet, [this](auto&) {
      PktInfoCommunity community;
      community.friends_.infos_ = {User(kFriend)};
      // Marks the points of this friend as waiting to be taken.
      community.friends_.infos_[0].flag_ = 1;
      community.friAskFromUser_.infos_ = {User(kAsking)};
      server.Send(Say::AckCommunityInfoGet, community);
    });
    server.line.Answer(Ask::ReqFriendSuggestList, [this](auto&) {
      PktInfoCommuSuggestAck suggestions;
      suggestions.suggest_.infos_ = {User(kSuggested).info_};
      server.Send(Say::AckFriendSuggestList, suggestions);
    });
    // Names the suggested user whoever was asked, so tests should ask no one else.
    server.line.Answer(Ask::ReqFriendAsk, [this](auto&) {
      PktInfoFriendAsk asked;
      asked.addAsk_.infos_ = {User(kSuggested)};
      server.Send(Say::AckFriendAsk, asked);
    });
    server.line.Answer(Ask::ReqFriendPointTake, [this](auto&) {
      PktInfoFriendPointTakeAck points;
      points.userFriPoint_ = 10;
      server.Send(Say::AckFriendPointTake, points);
    });
    server.Echo(Ask::ReqFriendAnswer, Say::AckFriendAnswer);
    server.Echo(Ask::ReqFriendKick, Say::AckFriendKick);
  }
  // The name is made from the ID, so rows can be told apart. Lists of friends and askers take the
  // whole piece, suggestions just its info_.
  static PktInfoFriend::Piece User(std::uint64_t uuid) {
    PktInfoFriend::Piece user;
    user.info_.uuid_ = uuid;
    user.info_.nickName_ = "Friend " + std::to_string(uuid);
    user.info_.mark_ = user.info_.rank_ = 1;
    return user;
  }
  void Visit() {
    Enter();
    Tap("MainPanel", "OnClick_Friend");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("FriendPopup"));
  }
  // Tab 0 holds the friends, 1 the suggestions and 2 those who ask. The wait before the tap lets
  // earlier changes settle, the one after it lets the new list come up.
  void Open(std::size_t tab) {
    const auto* tabs = Screens().GetActiveUI("FriendPopup")->object().Below<FTab>();
    Seconds(1);
    ASSERT_EQ(Hand::Tap(tabs->kBtnList[tab]->Own<PushButton>()), "");
    Seconds(1);
  }
  CommunityData& community() { return info.CommunityData(); }
};

TEST_F(Friends, FriendsAreAskedAcceptedAndRemoved) {
  Visit();
  Tap("FriendPopup", "OnClick_AllConfirmBtn");
  // The reply holds the new balance and not a gain, so the goods must equal its 10 exactly.
  EXPECT_EQ(info.UserData().Goods[+eGOODSTYPE::FRIENDPOINT], 10);
  EXPECT_FALSE(community().FriendList[0]->FriendPointTakeFlag);

  Open(1);
  Tap("FriendPopup", "OnClick_AddBtn");
  ASSERT_EQ(community().FriendToAskList.size(), 1u);
  Tap("FriendPopup", "OnClick_AddBtn");  // its row has gone over to those who were asked: it takes the question back
  EXPECT_TRUE(community().FriendToAskList.empty());

  Open(2);
  Tap("FriendPopup", "OnClick_AddBtn");
  // The one who asked joins the first friend and leaves the list of askers.
  EXPECT_EQ(community().FriendList.size(), 2u);
  EXPECT_TRUE(community().FriendAskFromUserList.empty());

  Open(0);
  Tap("FriendPopup", "OnClick_UseFriendDeleteBtn");
  Seconds(1);
  Tap("FriendConfirmPopup", "OnClick_YesBtn");
  Seconds(1);
  // The friend removed in the first row is gone, the one accepted just before stays.
  EXPECT_EQ(community().FriendList.size(), 1u);
  EXPECT_FALSE(Screens().IsActiveUI("FriendConfirmPopup"));
}

TEST_F(Friends, WhatOthersDoShowsAtOnceAndLeavesTheListInItsPlace) {
  constexpr std::uint64_t kMany = 100;
  Visit();
  const auto& marks = NotificationManager::Instance().kNoticeSprList;
  // Reads the mark's own switch, so a hidden parent doesn't count as unlit.
  const auto isLit = [&](NotificationManager::eTYPE mark) { return marks.at(+mark)->object().ownSwitch(); };
  EXPECT_TRUE(isLit(NotificationManager::eTYPE::FRIEND_ALL_CONFIRM));
  Tap("FriendPopup", "OnClick_UseFriendReciveBtn");
  EXPECT_FALSE(isLit(NotificationManager::eTYPE::FRIEND_ALL_CONFIRM));
  // Taking the points puts out only their own mark; the open request keeps its mark until the
  // asker withdraws.
  EXPECT_TRUE(isLit(NotificationManager::eTYPE::FRIEND_APPLY));

  PktInfoUIDList withdrawn;
  withdrawn.uids_ = {kAsking};
  // Sent without a request, as when the other player acts; the open popup has to follow at once.
  server.Send(GlobalS2C::Common::NotiFriendFromDel, withdrawn);
  Seconds(1);
  EXPECT_TRUE(community().FriendAskFromUserList.empty());
  EXPECT_FALSE(isLit(NotificationManager::eTYPE::FRIEND_APPLY));

  // Together with the first friend these make 41, enough to scroll. They go straight into the
  // client's data, so the tab is opened afterwards to show them.
  for (std::uint64_t uuid = kMany; uuid < kMany + 40; ++uuid)
    community().FriendList.emplace_back(std::make_shared<FriendUserData>())->SetFriendUserData(User(uuid));
  Open(0);
  auto* list = Screens().GetActiveUI("FriendPopup")->object().Below<FList>();
  list->SetFocus(30, true);
  Seconds(0.2f);
  // The first row built after scrolling to 30. It must keep its index when a friend is removed,
  // where a list that was simply refilled would jump to the top.
  const int first = list->ListItem().front().mIndex;
  EXPECT_GT(first, 0);
  PktInfoCommuKickNoti gone;
  gone.reqUuid_ = kFriend;
  server.Send(GlobalS2C::Common::NotiFriendKick, gone);
  Seconds(0.5f);
  // 41 friends less the one who left.
  EXPECT_EQ(list->TotalItemCount(), 40);
  EXPECT_EQ(list->ListItem().front().mIndex, first);
}

TEST_F(Friends, AFriendWithoutARoomIsNotVisited) {
  // An empty room record is the answer for a friend who has none.
  server.line.Answer(Ask::ReqFriendRoomInfoGet,
                     [this](auto&) { server.Send(Say::AckFriendRoomInfoGet, PktInfoRoomThemeSlotDetail()); });
  Visit();
  Tap("FriendPopup", "OnClick_UseFriendGotoRoom");
  Seconds(1);
  EXPECT_TRUE(Screens().IsActiveUI("FriendPopup"));
  EXPECT_EQ(info.FriendRoomUserUUID, 0) << "the player's own room would show hers";
}

TEST_F(Friends, PointsAreGivenToAll) {
  server.line.Answer(Ask::ReqFriendPointGive, [this](auto&) {
    PktInfoFriendPointGive given;
    given.userFriPoint_ = 30;
    given.nowFriCnt_ = 1;
    server.Send(Say::AckFriendPointGive, given);
  });
  Visit();
  Tap("FriendPopup", "OnClick_AllGiveBtn");
  Seconds(1);
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(server.Count(Ask::ReqFriendPointGive), 1);
  // Again the balance from the reply replaces the old one, whatever it was.
  EXPECT_EQ(info.UserData().Goods[+eGOODSTYPE::FRIENDPOINT], 30);
  Tap("FriendPopup", "OnClick_closeBtn");
}

TEST_F(Friends, RefusalsLeaveTheFriendsUsable) {
  // Refuses all three requests in place of the fixture's answers, so that each button used below
  // meets an error.
  for (std::uint16_t request : {Ask::ReqFriendPointGive, Ask::ReqFriendRoomVisitFlag, Ask::ReqFriendPointTake})
    server.line.Answer(request,
                       [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{200'064}); });
  Visit();
  Tap("FriendPopup", "OnClick_AllGiveBtn");
  Seconds(1);
  Tap("MessagePopup", "OnClickYes");
  // Each round first closes the message left by the tap before it, then tries the next button. A
  // refusal that left the popup blocked would make the following tap fail.
  for (const char* next : {"OnClickToggle", "OnClick_AllConfirmBtn", "OnClick_closeBtn"}) {
    Seconds(1);
    if (Screens().IsActiveUI("MessagePopup")) Tap("MessagePopup", "OnClickOK");
    Seconds(1);
    Tap("FriendPopup", next);
  }
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("FriendPopup"));
  EXPECT_EQ(server.Count(Ask::ReqFriendRoomVisitFlag), 1);
  // The refused toggle must not have changed the flag on the client's side.
  EXPECT_FALSE(community().FriendList[0]->FriendRoomFlagWithMyRoom);
}

}  // namespace
