/*
 * Checks what the lobby offers and pays out: the season pass with its missions and steps,
 * campaigns with missions of their own, a special offer and a refused purchase. The tests act as
 * the player against a loopback server whose answers are set per request, then compare what the
 * client asked for with what it shows. Pass tests share a fixture that keeps the claims it
 * received and the steps it granted. An answer must be in place before the tap that sends its
 * request, and waits let replies and popups through before the next tap.
 */
#include "engine/ui/TemplateMaker.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/MissionRecords.h"
#include "game/net/records/StoreRecords.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Screen.h"
#include "tests/support/ServedLobby.h"

namespace {

namespace Asks = GlobalC2S::Common;
namespace Tells = GlobalS2C::Common;

// value_ holds what is still missing, so 0 means achieved; state_ 1 means its reward was already
// received.
PktInfoMission::Pass::Piece Mission(std::uint32_t id, std::uint32_t missing, bool received) {
  PktInfoMission::Pass::Piece mission;
  mission.missionID_ = id, mission.value_ = missing, mission.state_ = received ? 1 : 0;
  return mission;
}

// Missions 1 to 4 bring 10 points each, and steps stand at 24, 48 and so on.
class PassMissionTest : public ServedLobby {
 protected:
  // Of the twelve missions 1 to 4 are done and received, 5 is done but not yet received, and 6 to
  // 12 still lack 3 each. So the player starts with 4 * 10 = 40 points, and mission 5 is the one
  // left to claim.
  PassMissionTest() {
    for (std::uint32_t id = 1; id <= 12; ++id)
      server.account.mission_.pass_.infos_.push_back(Mission(id, id <= 5 ? 0 : 3, id <= 4));
    // Every mission asked for is sent back as achieved and received, without a look at its state.
    // A wrong request would thus be granted, and tests have to count requests to notice one.
    server.line.Answer(Asks::ReqRewardPassMission, [this](const LoopbackServer::Request& request) {
      PktInfoMission::Pass progress;
      for (std::uint32_t id : GameServer::Read<PktInfoRwdPassMission>(request).ids_.tids_)
        progress.infos_.push_back(Mission(id, 0, true));
      server.Send(Tells::AckRewardPassMission, progress);
    });
    // The claim is written down before it is answered. The reply carries the larger of the asked
    // and the granted step for each track, so a claim with 0 for one track doesn't take back what
    // it had: after {48, 0}, a claim of {0, 24} would give {48, 24}.
    server.line.Answer(Asks::ReqRewardPass, [this](const LoopbackServer::Request& request) {
      const auto asked = GameServer::Read<PktInfoRwdPassReq>(request);
      claims.emplace_back(asked.rwdEndPT_N_, asked.rwdEndPT_S_);
      PktInfoRwdPassAck reply;
      reply.passID_ = asked.passID_;
      reply.userPass_.buyEndTM_ = bought;
      reply.userPass_.step_N_ = std::max(asked.rwdEndPT_N_, steps.first);
      reply.userPass_.step_S_ = std::max(asked.rwdEndPT_S_, steps.second);
      steps = {reply.userPass_.step_N_, reply.userPass_.step_S_};
      server.Send(Tells::AckRewardPass, reply);
    });
  }
  void Open() {
    Enter();
    Tap("MainPanel", "OnClick_PassBtn");
    ASSERT_TRUE(Screens().IsActiveUI("PassMissionPopup"));
  }
  // The rewards may not have come up, hence the null check. The waits let them appear before the
  // look and leave before the next tap.
  void CloseRewards() {
    Seconds(1);
    if (FComponent* rewards = Screens().GetActiveUI("RewardListPopup")) rewards->OnClickClose();
    Seconds(1);
  }

  // The end steps asked for, ordinary track first, in the order the requests came.
  std::vector<std::pair<int, int>> claims;
  // The highest steps granted so far. A default pair starts at zero, so the first claim passes
  // through as asked.
  std::pair<std::uint8_t, std::uint8_t> steps;
  // Sent with every claim reply. It keeps its default until a test sets it to stand for a bought
  // pass.
  PktInfoTime bought;
};

TEST_F(PassMissionTest, PointsOfMissionsOpenStepsAndAllAreClaimedOnce) {
  Open();
  EXPECT_EQ(GameSupport::GetPassMissionPoint(), 40);
  ASSERT_EQ(Hand::Tap(Screens().GetActiveUI("PassMissionPopup")->object(), "OnClickTab", 1), "");
  Seconds(0.3f);
  Tap("PassMissionPopup", "OnClick_AllreciveBtn");  // the fifth one, for 20
  Seconds(0.3f);
  EXPECT_EQ(GameSupport::GetPassMissionPoint(), 60);
  // Nothing is left to receive, so this tap must not send a second request.
  Tap("PassMissionPopup", "OnClick_AllreciveBtn");
  EXPECT_EQ(server.Count(Asks::ReqRewardPassMission), 1);

  Seconds(4);
  ASSERT_EQ(Hand::Tap(Screens().GetActiveUI("PassMissionPopup")->object(), "OnClickTab", 0), "");
  Seconds(0.3f);
  Tap("PassMissionPopup", "OnClick_AllreciveBtn");
  CloseRewards();
  Tap("PassMissionPopup", "OnClick_AllreciveBtn");
  // 60 points reach the steps at 24 and 48 but not the one at 72. Both go into one request that
  // ends at 48, with 0 for the track that wasn't bought, and the second tap adds none.
  EXPECT_EQ(claims, (std::vector<std::pair<int, int>>{{48, 0}}));
}

TEST_F(PassMissionTest, WhoBuysThePassClaimsItsOtherRewardsToo) {
  // Static, because EXPECT_EQ binds it by reference inside the handler, which captures nothing but
  // this.
  static constexpr std::uint32_t kPass = 2030;
  // Goes into the purchase notice and into later claim replies alike, so that a claim doesn't take
  // the bought pass away again.
  bought.time_ = 20'350'101'000'000'000;
  server.line.Answer(LobbyC2S::Common::ReqStorePurchaseInApp, [this](const LoopbackServer::Request& request) {
    EXPECT_EQ(GameServer::Read<PktInfoStorePurchaseInAppReq>(request).storeID_, kPass);
    PktInfoPurchaseRWDTypePass pass;
    pass.userPass_.buyEndTM_ = bought;
    PktInfoStorePurchase reply;
    reply.storeID_ = kPass;
    // The notice is what carries the pass; the acknowledgement after it only names the ware.
    server.Send(Tells::NotiPurchaseToRWDTypePass, pass);
    server.Send(LobbyS2C::Common::AckStorePurchaseInApp, reply);
  });
  Open();
  Tap("PassMissionPopup", "OnClick_BuyBtn");
  Seconds(0.5f);
  Tap("MessagePopup", "OnClick_IAPBtn");
  Seconds(5);
  EXPECT_TRUE(GameSupport::GetUseSPItem());
  ASSERT_FALSE(ButtonFor(Screens().GetActiveUI("PassMissionPopup")->object(), "OnClick_BuyBtn")->Live());
  Tap("PassMissionPopup", "OnClick_AllreciveBtn");
  // 40 points reach only the step at 24, but a single request now claims it on both tracks.
  EXPECT_EQ(claims, (std::vector<std::pair<int, int>>{{24, 24}}));
}

TEST_F(PassMissionTest, ThePlayerIsToldAtOnceThatTheServerCouldntCreditIt) {
  server.line.Answer(LobbyC2S::Common::ReqStorePurchaseInApp,
                     [this](auto&) { server.Send(Tells::NotiCommonErr, std::uint64_t{111'433}); });
  Open();
  Tap("PassMissionPopup", "OnClick_BuyBtn");
  Seconds(0.5f);
  Tap("MessagePopup", "OnClick_IAPBtn");
  Seconds(2);
  ASSERT_TRUE(Screens().IsActiveUI("MessagePopup"));
  // The purchase was asked in a MessagePopup as well, so its being open isn't enough. The live OK
  // button tells the notice from that question.
  EXPECT_TRUE(ButtonFor(Screens().GetActiveUI("MessagePopup")->object(), "OnClickOK")->Live());
}

TEST_F(PassMissionTest, ItIsntSoldWhilePurchasesAreSwitchedOff) {
  Open();
  AppMgr::Instance().DisablePurchase = true;
  Tap("PassMissionPopup", "OnClick_BuyBtn");
  Seconds(1);
  // The pass is still explained, but without the button that would pay for it.
  EXPECT_FALSE(ButtonFor(Screens().GetActiveUI("MessagePopup")->object(), "OnClick_IAPBtn")->Live());
  EXPECT_FALSE(Screens().IsActiveUI("PassMissionPopup"));
  // AppMgr is shared by the tests, so the switch would otherwise stay set for those that follow.
  // The checks above are EXPECTs, which let the test get here even when they fail.
  AppMgr::Instance().DisablePurchase = false;
}

TEST_F(PassMissionTest, ASeasonMayEndWhileItsPassIsLookedAt) {
  Open();
  const FComponent& popup = *Screens().GetActiveUI("PassMissionPopup");
  FList& steps = *popup.object().Below<FList>();
  // Taken while the season still runs, to be used as an outdated index once the list is empty.
  const int last = steps.TotalItemCount() - 1;
  SetClock(DateTime::Of(2036, 1, 1), {});
  // Going to the other tab and back makes the popup fill its steps again under the new clock.
  for (const int tab : {1, 0}) {
    ASSERT_EQ(Hand::Tap(popup.object(), "OnClickTab", tab), "");
    Seconds(0.3f);
  }
  steps.SetFocus(last, true);
  Seconds(0.3f);
  EXPECT_EQ(steps.TotalItemCount(), 0);
}

TEST_F(ServedLobby, ACampaignLeadsToWhereItCountsAndAMissionPaysOnce) {
  constexpr int kGroup = 7;
  Enter();
  const DateTime now = GameSupport::GetCurrentServerTime();
  auto campaign = std::make_shared<GuerrillaCampData>();
  campaign->Type = "GC_Upgrade_PriceRateDown";
  auto mission = std::make_shared<GuerrillaMissionData>();
  mission->Type = "GM_StageClear_Cnt";
  // The counts match, 3 needed here and 3 in the progress below, and both stand at step 1 of the
  // same group. That makes the mission ready to be received.
  mission->GroupID = kGroup, mission->GroupOrder = 1, mission->Count = 3;
  mission->RewardType = 1, mission->RewardValue = 100;
  // A day to either side of the server's present time, so both run whenever the test does.
  campaign->StartDate = mission->StartDate = now.AddDays(-1);
  campaign->EndDate = mission->EndDate = now.AddDays(1);
  // The lists are replaced and not added to, which makes the two rows expected below exact: one
  // campaign and one mission.
  info.ServerData().GuerrillaCampList = {campaign};
  info.ServerData().GuerrillaMissionList = {mission};
  auto progress = std::make_shared<GllaMissionData>();
  progress->GroupID = kGroup, progress->Step = 1, progress->Count = 3;
  info.GllaMissionList() = {progress};
  server.line.Answer(Asks::ReqRewardGllaMission, [this](const LoopbackServer::Request&) {
    PktInfoMission::Guerrilla reply;
    reply.infos_.emplace_back().groupID_ = kGroup;
    reply.infos_.back().count_ = 3;
    reply.infos_.back().step_ = 2;  // there is no such step: all is done
    server.Send(Tells::AckRewardGllaMission, reply);
  });
  // The main panel was already open when the campaign was put in, so it has to be renewed before
  // its button is tapped.
  Screens().Renewal("MainPanel");
  Tap("MainPanel", "OnClick_CampaignBtn");
  const FList& list = *Screens().GetActiveUI("GuerrillaCampaignPopup")->object().Below<FList>();
  ASSERT_EQ(list.TotalItemCount(), 2);
  for (const PushButton* button : list.ListItem()[1].mGameObject->BelowAll<PushButton>())
    if (button->object().name == "kReceiveBtn") {
      EXPECT_EQ(Hand::Tap(button), "");
    }
  Seconds(0.3f);
  // The received mission has gone and the campaign remains. As it lowers the price of upgrades,
  // its button leads to the items.
  EXPECT_EQ(list.TotalItemCount(), 1);
  Seconds(4);
  Tap("GuerrillaCampaignPopup", "OnClick_NotWarpBtn");
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::ITEM);
}

TEST_F(ServedLobby, ASpecialOfferWaitsAnHourAndGoesWithThePurchase) {
  constexpr int kPack = 2001;
  Enter();
  auto banner = std::make_shared<BannerData>();
  banner->BannerType = +eBannerType::SPECIAL_BUY;
  banner->BannerTypeValue = kPack;
  auto sale = std::make_shared<StoreSaleData>();
  // Banner and sale are tied by the same ID, and the limit of 1 is what makes the offer disappear
  // after one purchase.
  sale->TableID = kPack, sale->LimitType = 1, sale->LimitValue = 1;
  info.ServerData().BannerList = {banner};
  info.ServerData().StoreSaleList = {sale};
  Screens().ShowUI("SpecialBuyPopup", true);
  Seconds(0.5f);
  Tap("SpecialBuyPopup", "OnClick_closeBtn");
  Seconds(1);
  // Closing the popup without buying keeps the offer open for its remaining time, and the main
  // panel can bring it back.
  EXPECT_TRUE(GameSupport::SpecialBuyPopupWithRemainTime());
  Tap("MainPanel", "OnClick_SpecialBuyBtn");
  Seconds(0.3f);
  Tap("SpecialBuyPopup", "OnClick_BuyBtn");
  Seconds(0.3f);
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(server.Count(LobbyC2S::Common::ReqStorePurchaseInApp), 1);
  if (FComponent* rewards = Screens().GetActiveUI("RewardListPopup")) rewards->OnClickClose();
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("SpecialBuyPopup"));
  EXPECT_FALSE(GameSupport::SpecialBuyPopupWithRemainTime());
  const PushButton* offer = ButtonFor(Screens().GetActiveUI("MainPanel")->object(), "OnClick_SpecialBuyBtn");
  EXPECT_FALSE(offer->Live()) << "it can't be bought twice";
}

TEST_F(ServedLobby, AWareThatIsGoneGivesNoPaidReceiptUp) {
  constexpr int kWare = 202;
  static constexpr std::uint64_t kOverLimit = 111'404;
  server.line.Answer(LobbyC2S::Common::ReqStorePurchase,
                     [this](auto&) { server.Send(Tells::NotiCommonErr, kOverLimit); });
  Enter();
  // The receipt belongs to a purchase paid in the store, while the request below is an ordinary
  // one. Its refusal must not clear the receipt, or the paid purchase could no longer be credited.
  Preferences::SetText("IAPBuyReceipt", "paid");  // the store told of it a moment ago
  info.Send_ReqStorePurchase(kWare, false, {});
  Seconds(1);
  Tap("MessagePopup", "OnClickOK");
  EXPECT_EQ(Preferences::GetText("IAPBuyReceipt"), "paid");
}

}  // namespace
