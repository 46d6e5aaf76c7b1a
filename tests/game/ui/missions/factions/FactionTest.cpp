/*
 * Plays a contest between two factions against a loopback server: choosing a side, taking the
 * rewards of its markers, and meeting its end or a refusal. The fixture fills the server's account
 * and answers, and the tests tap through the popups, then compare the client's data and the number
 * of requests sent. Account changes belong before Enter, and the choice decides which popup opens:
 * without one the selection, with one the main popup.
 */
#include "engine/render/Window.h"
#include "game/data/InfluenceData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "tests/support/ServedLobby.h"

namespace {

namespace Ask = LobbyC2S::Common;
namespace Say = LobbyS2C::Common;

// A contest that runs; 6,000 points of 20,000 were won.
class FactionContest : public ServedLobby {
 protected:
  FactionContest() {
    account().groupID_ = 1;
    account().val_ = {0, 3, 10, 20};
    // The two factions hold 1 * 2,000 and 2 * 2,000 points, which makes the 6,000 given below.
    server.line.Answer(Ask::ReqGetInfluenceInfo, [this](auto&) {
      PktInfoInfluence standings;
      standings.infos_.resize(2);
      for (std::uint32_t faction : {1, 2}) {
        standings.infos_[faction - 1].influID_ = faction;
        standings.infos_[faction - 1].point_ = faction * 2'000;
      }
      standings.idInRankTbl_ = 6'000;
      server.Send(Say::AckGetInfluenceInfo, standings);
    });
    server.Echo(Ask::ReqInfluenceChoice, Say::AckInfluenceChoice);
    // Each claimed marker sets its bit in taken, and the reply carries the whole mask and not just
    // the new bits. Bits must stay below 32 to fit.
    server.line.Answer(Ask::ReqInfluenceTgtRwd, [this](auto& request) {
      for (std::uint8_t bit : GameServer::Read<PktInfoRwdInfluenceTgtReq>(request).idxs_.vals_) taken |= 1u << bit;
      PktInfoRwdInfluenceTgtAck reply;
      reply.retTgtRwdFlag_ = taken;
      server.Send(Say::AckInfluenceTgtRwd, reply);
    });
  }
  // The server's side of the contest; what the client made of it is read from
  // info.InfluenceMissionData().
  PktInfoMission::Influ& account() { return server.account.mission_.influ_; }
  void Close(const char* screen) {
    Screens().GetActiveUI(screen)->OnClickClose();
    Seconds(1);
  }

  std::uint32_t taken = 0;
};

TEST_F(FactionContest, AFactionIsChosenForGoodAndItsMarkersAreTakenOnce) {
  Enter();
  Tap("MainPanel", "OnClick_InfluencePopup");
  ASSERT_TRUE(Screens().IsActiveUI("InfluenceSelectionPopup"));
  Tap("InfluenceSelectionPopup", "OnClieck_RightInfluence");
  Tap("MessagePopup", "OnClickNo");
  // Saying no must send nothing, as a choice can't be taken back.
  EXPECT_EQ(server.Count(Ask::ReqInfluenceChoice), 0);
  Seconds(1);
  Tap("InfluenceSelectionPopup", "OnClieck_RightInfluence");
  Tap("MessagePopup", "OnClickYes");
  Seconds(2);
  EXPECT_EQ(info.InfluenceMissionData().InfluID, 2u);
  EXPECT_FALSE(Screens().IsActiveUI("InfluenceSelectionPopup"));
  ASSERT_TRUE(Screens().IsActiveUI("InfluenceMainPopup"));

  Tap("InfluenceMainPopup", "OnClick_InfluenceMissionSetAllReceive");  // thresholds 1,000 and 5,000 are behind
  Seconds(1);
  // Two bits side by side, 15 and 16, stand for the two thresholds passed: 32,768 + 65,536 =
  // 98,304.
  EXPECT_EQ(info.InfluenceMissionData().TgtRwdFlag, 3u << 15);
  Close("RewardListPopup");
  const int asked = server.Count(Ask::ReqInfluenceTgtRwd);
  // Called directly and not tapped, so the method itself has to hold back a second request,
  // whatever state its button is in.
  Screens().GetActiveUI("InfluenceMainPopup")->Call("OnClick_InfluenceMissionSetAllReceive");
  Seconds(1);
  EXPECT_EQ(server.Count(Ask::ReqInfluenceTgtRwd), asked);
}

TEST_F(FactionContest, EitherFactionCanBeJoinedInAnUprightWindow) {
  Enter();
  // The window turns upright before the popup opens, and both buttons must still be within reach
  // of a tap. Answering no leaves the other side to be tried.
  Window::Current().PlayerResized({720, 1280});
  Tap("MainPanel", "OnClick_InfluencePopup");
  for (const char* choice : {"OnClieck_LeftInfluence", "OnClieck_RightInfluence"}) {
    Tap("InfluenceSelectionPopup", choice);
    Tap("MessagePopup", "OnClickNo");
    Seconds(1);
  }
}

TEST_F(FactionContest, AContestThatEndsLetsNobodyJoin) {
  Enter();
  Tap("MainPanel", "OnClick_InfluencePopup");
  Seconds(1);
  // The popup is already open when the contest ends, so the tap has to check the time itself; it
  // must bring a message and no request.
  SetClock(DateTime::Of(2036, 1, 2, 12), {});
  Tap("InfluenceSelectionPopup", "OnClieck_LeftInfluence");
  Seconds(1);
  Tap("MessagePopup", "OnClickOK");
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("InfluenceSelectionPopup"));
  EXPECT_EQ(server.Count(Ask::ReqInfluenceChoice), 0);
}

TEST_F(FactionContest, ARefusalLeavesTheContestUsable) {
  // With a side already chosen, the button of the main panel opens the main popup at once.
  account().influID_ = 1;
  // Takes the place of the fixture's answer for this request.
  server.line.Answer(Ask::ReqInfluenceTgtRwd,
                     [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{100'100}); });
  Enter();
  Tap("MainPanel", "OnClick_InfluencePopup");
  Seconds(1);
  Tap("InfluenceMainPopup", "OnClick_InfluenceMissionSetAllReceive");
  Seconds(1);
  Tap("MessagePopup", "OnClickOK");  // why not
  Seconds(1);
  Tap("InfluenceMainPopup", "OnClick_RankingUI");
  // The ranking can only be asked for if the refusal left nothing waiting or blocked.
  EXPECT_EQ(server.Count(Ask::ReqGetInfluenceRankInfo), 1);
}

}  // namespace
