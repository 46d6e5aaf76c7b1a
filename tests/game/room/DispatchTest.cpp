/*
 * Plays the dispatch screen against a server whose answers are written here. The constructor fills
 * the server's account and sets one answer for each request; a test may change the account before
 * Open(), which enters the lobby and goes to the panel by its buttons. From there the tests tap
 * rows and sockets, and compare what the row shows with what the client's data says. The members
 * sent and isOver carry state between the answers and the tests.
 */
#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/SharedEnums.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/RoomRecords.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/room/dispatch/UICardDispatchListSlot.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "tests/support/ServedLobby.h"

namespace {

namespace Asks = LobbyC2S::Common;
namespace Tells = LobbyS2C::Common;
using State = UICardDispatchListSlot::eState;

// The server keeps one mission for each slot: 20 asks for any supporter and one of type 2, 51 for five and a rare one.
class DispatchTest : public ServedLobby {
 protected:
  DispatchTest() {
    for (std::uint32_t supporter : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 59}) Card(supporter);
    server.account.userInfo_.expLv_.lv_ = 7;
    // Opens whichever slot was asked for and gives it mission 20, the one for two supporters.
    server.line.Answer(Asks::ReqDispatchOpen, [this](const auto& request) {
      PktInfoDispatchOpen reply;
      reply.opens_.infos_ = {Slot(GameServer::Read<PktInfoTIDList>(request).tids_.at(0), 20)};
      server.Send(Tells::AckDispatchOpen, reply);
    });
    // An exchange leads to mission 51 in slot 1, whatever was there before.
    server.line.Answer(Asks::ReqDispatchChange, [this](const auto&) {
      PktInfoDispatchChange reply;
      reply.changes_.infos_ = {Slot(1, 51)};
      server.Send(Tells::AckDispatchChange, reply);
    });
    // Keeps the cards in the order they came, then confirms each of them at that place: the first
    // gets slotNum_ 0, the second 1. The value_ of 1 is the slot they work in.
    server.line.Answer(Asks::ReqDispatchOperation, [this](const auto& request) {
      sent = GameServer::Read<PktInfoDispatchOperReq>(request).cardUIDs_.uids_;
      PktInfoDispatchOperAck reply;
      for (std::size_t i = 0; i < sent.size(); ++i) {
        PktInfoContentsSlotPos::Piece& piece = reply.cards_.infos_.emplace_back();
        piece.uid_ = sent[i], piece.value_ = 1, piece.kind_ = eContentsPosKind::DISPATCH;
        piece.slotNum_ = static_cast<std::uint8_t>(i);
      }
      reply.opers_.infos_ = {Slot(1, 20)};
      // Must lie ahead of the server's clock, since the row is expected to be DISPATCHING after
      // this reply. The test moves the end by hand later.
      reply.opers_.infos_[0].operEndTime_.time_ = 20'350'101'000'000'000;
      server.Send(Tells::AckDispatchOperation, reply);
    });
    // With isOver unset the mission stays 20 and is not ended; with it set the slot goes on to
    // mission 30. Either way the cards that were last sent are handed back.
    server.line.Answer(Asks::ReqDispatchOperationConfirm, [this](const auto&) {
      PktInfoDispatchOperConfirmAck reply;
      reply.operEndFlag_ = isOver;
      reply.outCards_.uids_ = sent;
      reply.opers_.infos_ = {Slot(1, isOver ? 30 : 20)};
      server.Send(Tells::AckDispatchOperationConfirm, reply);
    });
  }
  void Card(std::uint32_t supporter) {
    PktInfoCard::Piece& card = server.account.cards_.infos_.emplace_back();
    // Card IDs are the supporter's number plus 100, so supporter 11 is card 111.
    card.cardUID_ = 100 + supporter;
    card.tableID_ = supporter;
    card.lv_ = card.skillLv_ = 1;
  }
  static PktInfoDispatch::Piece Slot(std::uint32_t slot, std::uint32_t mission) {
    PktInfoDispatch::Piece piece;
    piece.tableID_ = slot, piece.missionID_ = mission;
    return piece;
  }
  void Open() {
    Enter();
    info.UserData().Goods[+eGOODSTYPE::GOLD] = 10'000;
    Tap("MainPanel", "OnClick_MenuBtn");
    Tap("MainPanel", "OnClick_CardDispatch");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("CardDispatchPanel"));
  }
  // Looks the row up anew at each call, so a test doesn't hold on to a cell across changes of the
  // panel.
  UICardDispatchListSlot& Row(int place = 0) {
    return *Screens()
                .GetActiveUI("CardDispatchPanel")
                ->object()
                .Below<FList>()
                ->ListItem()[place]
                .mGameObject->Own<UICardDispatchListSlot>();
  }
  void TapRow(const char* operation, int place = 0) {
    ASSERT_EQ(Hand::Tap(Row(place).object(), operation), "");
    // Leaves time for the request, its answer and the redrawing before the next check.
    Seconds(1);
  }
  // Only opens the choice for a socket of the first row. The card goes in when the popup's change
  // button is tapped.
  void Place(int socket) {
    ASSERT_EQ(Hand::Tap(Row().listCardDispatchUnit[socket]->object(), "OnClick_ChangeSupporter"), "");
    Seconds(0.5f);
  }
  // Null when the socket is empty, which the tests use to see that a card was taken out.
  CardData* Placed(int socket) { return Row().listCardDispatchUnit[socket]->SupportCardData().get(); }
  // Counts in the client's own card list, and so also finds cards that are placed but not yet
  // sent.
  long Away() {
    return std::ranges::count_if(info.CardList(),
                                 [](const auto& card) { return GameInfo::IsUsingDispatch(card.get()); });
  }

  // The card IDs of the last start, in the order of the sockets.
  std::vector<std::uint64_t> sent;
  bool isOver = false;
};

TEST_F(DispatchTest, SupportersGoOnAMissionComeBackAndTheNextOneWaits) {
  Open();
  EXPECT_EQ(Row(0).GetState(), State::CLOSE);
  EXPECT_FALSE(Row(1).btnOpen->Live()) << "before the first one";
  TapRow("OnClick_Open");
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(Row(0).GetState(), State::OPEN);
  EXPECT_TRUE(Row(1).btnOpen->Live());

  TapRow("OnClick_Auto");
  ASSERT_TRUE(Placed(0) && Placed(1));
  // Mission 20 wants a supporter of type 2 in one place, and the automatic choice must have put
  // one there.
  EXPECT_EQ(Placed(1)->Type, 2);
  // Noted before the start, so that the request can be compared with what the row showed, order
  // included.
  const std::vector<std::uint64_t> placed{std::uint64_t(Placed(0)->CardUID), std::uint64_t(Placed(1)->CardUID)};
  TapRow("OnClick_Confirm");
  EXPECT_EQ(sent, placed);
  EXPECT_EQ(Row().GetState(), State::DISPATCHING);

  // Moves the end one second into the past in place of waiting for it; the row must notice by
  // itself.
  info.Dispatches()[0]->EndTime = GameSupport::GetCurrentServerTime().AddSeconds(-1);
  Seconds(2);
  EXPECT_EQ(Row().GetState(), State::COMPLETE);
  // Has to be set before the tap, because the server's answer reads it.
  isOver = true;
  TapRow("OnClick_Complete");
  ASSERT_TRUE(Screens().IsActiveUI("RewardListPopup"));
  Screens().GetActiveUI("RewardListPopup")->OnClickClose();
  Seconds(1);
  EXPECT_EQ(Row().GetState(), State::OPEN);
  EXPECT_EQ(info.Dispatches()[0]->MissionID, 30);
  EXPECT_EQ(Away(), 0);
}

TEST_F(DispatchTest, TheBestCardIsOfferedFirstAndOnesThatWereNeverSentAreFreeAgain) {
  // Put into the account before Open(), so that the client meets the mission on entering.
  server.account.dispatches_.infos_ = {Slot(1, 51)};
  Open();
  Place(0);
  EXPECT_TRUE(Screens().IsActiveUI("DispatchCardSelectPopup"));
  Tap("DispatchCardSelectPopup", "OnClick_ChangeBtn");
  Seconds(0.5f);
  ASSERT_TRUE(Placed(0));
  EXPECT_EQ(Placed(0)->TableID, 59);
  Place(0);
  const FList& list = *Screens().GetActiveUI("DispatchCardSelectPopup")->object().Below<FList>();
  // All twelve cards are listed, with the one that is already placed among them.
  EXPECT_EQ(list.TotalItemCount(), 12);
  EXPECT_EQ(Hand::Tap(list.ListItem()[1].mGameObject->Own<PushButton>()), "");
  Tap("DispatchCardSelectPopup", "OnClick_ChangeBtn");
  Seconds(0.5f);
  EXPECT_EQ(Placed(0)->TableID, 11);
  EXPECT_EQ(Away(), 1) << "the other one left its place";
  Place(0);
  Tap("DispatchCardSelectPopup", "OnClick_RemoveBtn");
  Seconds(0.5f);
  EXPECT_FALSE(Placed(0));

  TapRow("OnClick_Auto");
  // Mission 51 takes five supporters, and the automatic choice must also include the rare one it
  // asks for.
  EXPECT_EQ(Away(), 5);
  EXPECT_FALSE(Row().IsNeedSupport_UR());
  // Leaving the panel frees cards that were placed but never sent. Otherwise they would stay taken
  // with no mission to bring them back.
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::MAIN);
  Seconds(1);
  EXPECT_EQ(Away(), 0);
  EXPECT_FALSE(GameSupport::IsEquipAndUsingCardData(111));
}

TEST_F(DispatchTest, ARefusalChangesNothingAndACancelledOrExchangedMissionGivesTheCardsBack) {
  server.account.dispatches_.infos_ = {Slot(1, 20)};
  Open();
  TapRow("OnClick_Auto");
  const auto start = Asks::ReqDispatchOperation;
  // Takes the place of the answer set in the constructor, so that the start is met with an error.
  server.line.Answer(start, [this](const auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{1}); });
  TapRow("OnClick_Confirm");
  if (Screens().IsActiveUI("MessagePopup")) Tap("MessagePopup", "OnClickOK");
  Seconds(1);
  EXPECT_EQ(Row().GetState(), State::OPEN);
  // The two cards stay in their sockets after the refusal, so the player can try again without
  // choosing anew.
  EXPECT_EQ(Away(), 2);

  TapRow("OnClick_Change");
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(info.Dispatches()[0]->MissionID, 51);
  // The new mission starts empty: the cards chosen for the old one are free again.
  EXPECT_EQ(Away(), 0);
}

}  // namespace
