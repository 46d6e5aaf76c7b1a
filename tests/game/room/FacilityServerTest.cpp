/*
 * Plays facility work against a server whose answers are written here, so the lobby has to follow
 * the replies and not its own measure of time. The constructor registers one answer for the start
 * of work and one for its confirmation; GoTo, Train and Stop then press the buttons that send
 * those requests. The second answer reads isOver when the request arrives, so a test sets it
 * before Stop to decide whether the work counts as done.
 */
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/RoomRecords.h"
#include "game/ui/framework/FList.h"
#include "tests/support/ServedLobby.h"

namespace {

namespace Asks = LobbyC2S::Common;
namespace Tells = LobbyS2C::Common;

// Facilities whose work a server measures. Its clock may be ahead of the player's.
class FacilityServerTest : public ServedLobby {
 protected:
  static constexpr int kTraining = 1, kWorkshop = 6;

  FacilityServerTest() {
    server.line.Answer(Asks::ReqFacilityOperation, [this](const auto& request) {
      const auto asked = GameServer::Read<PktInfoFacilityOperationReq>(request);
      PktInfoFacilityOperationAck reply;
      reply.facilityTID_ = asked.facilityTID_;
      reply.operationValue_ = asked.operationValue_;
      reply.operationCnt_ = asked.operationCnt_;
      reply.userGold_ = 4000;
      reply.endTime_.time_ = 20'350'101'000'000'000;
      server.Send(Tells::AckFacilityOperation, reply);
    });
    server.line.Answer(Asks::ReqFacilityOperationConfirm, [this](const auto& request) {
      PktInfoFacilityOperConfirmAck reply;
      reply.facilityTID_ = GameServer::Read<PktInfoFacilityOperConfirmReq>(request).facilityTID_;
      reply.operEndFlag_ = isOver;
      reply.operEffExpLv_.lv_ = 2;
      reply.operEffExpLv_.exp_ = 300;
      // The reply to a start says 4000 and this one 5000. A client that took over the first but
      // not the second would end with 4000 and fail the check on gold.
      reply.userGold_ = 5000;
      server.Send(Tells::AckFacilityOperationConfirm, reply);
    });
  }
  void GoTo(int button) {
    Enter();
    // Levels and gold are written after Enter and before the first tap, so the facility screen
    // opens on these values.
    for (const auto& facility : info.FacilityList()) facility->Level = 1;
    info.UserData().Goods[+eGOODSTYPE::GOLD] = 5000;
    Tap("MainPanel", "OnClick_MenuBtn");
    Seconds(0.5f);
    Tap("MainPanel", "OnClick_FacilityBtn", button);
    Seconds(4);
  }
  void Stop(const char* screen, const char* operation) {
    Tap(screen, operation);
    Tap("MessagePopup", "OnClickYes");
    Seconds(1);
  }
  // Begins with the button that Stop presses later: while nobody works it leads to the choice of
  // characters. A failed ASSERT leaves only this method, and the test that called it runs on.
  void Train() {
    Tap("FacilityPanel", "OnClick_Confirm");
    Seconds(0.5f);
    const auto* list = Screens().GetActiveUI("CharSeletePopup")->object().Below<FList>();
    ASSERT_EQ(Hand::Tap(list->ListItem()[0].mGameObject->Own<PushButton>()), "");
    Tap("CharSeletePopup", "OnClick_SeleteBtn");
    Seconds(1);
    ASSERT_EQ(info.GetFacilityData(kTraining)->Stats, +eFACILITYSTATS::USE);
  }
  bool isOver = false;
};

TEST_F(FacilityServerTest, TheServerSaysWhetherWorkWasStoppedOrDone) {
  GoTo(0);
  Train();
  Stop("FacilityPanel", "OnClick_Confirm");
  EXPECT_EQ(info.GetFacilityData(kTraining)->Stats, +eFACILITYSTATS::WAIT);
  EXPECT_FALSE(Screens().IsActiveUI("FacilityResultPopup"));

  Train();
  isOver = true;  // a moment before it was stopped
  Stop("FacilityPanel", "OnClick_Confirm");
  // These 300 are the exp_ of the reply, not something the client worked out.
  EXPECT_EQ(info.CharList().front()->Exp, 300);
  EXPECT_TRUE(Screens().IsActiveUI("FacilityResultPopup"));
}

TEST_F(FacilityServerTest, OneRequestChoosesAndBegins) {
  GoTo(5);
  PktInfoItem things;
  things.infos_.emplace_back().tableID_ = 1001;
  things.infos_[0].itemUID_ = 9;
  things.infos_[0].cnt_ = 50;
  info.AddPktItemList(things);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  Seconds(0.5f);
  // The popup begins with a count of 1, so one tap on plus makes the 2 that is checked below.
  Tap("FacilityItemCombinePopup", "OnClickItemCombineCountPlus");
  Tap("FacilityItemCombinePopup", "OnClick_SeleteBtn");
  Seconds(1);
  EXPECT_EQ(server.Count(Asks::ReqFacilityOperation), 1);
  EXPECT_FALSE(Screens().IsActiveUI("FacilityItemCombinePopup"));
  // The reference is kept across Stop. The checks after it read the same record, which therefore
  // has to be updated in place.
  const FacilityData& place = *info.GetFacilityData(kWorkshop);
  EXPECT_EQ(place.Selete, 1);
  EXPECT_EQ(place.OperationCnt, 2);
  Stop("FacilityItemPanel", "OnClick_ConfirmBtn");
  EXPECT_EQ(place.Stats, +eFACILITYSTATS::WAIT);
  EXPECT_EQ(info.UserData().Goods[+eGOODSTYPE::GOLD], 5000);
}

}  // namespace
