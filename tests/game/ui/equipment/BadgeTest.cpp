/*
 * Checks how badges are placed, locked, raised and reset when a server has the last word. The
 * tests tie an answer to each kind of request, tap through the popups and then look at the badges
 * in GameInfo, which change with the server's reply. An answer has to be set up before the tap
 * that sends its request. The derived fixture adds what growth costs and a server that can refuse
 * once.
 */
#include "game/data/BadgeData.h"
#include "game/data/ItemData.h"
#include "game/data/SharedEnums.h"
#include "game/data/UserData.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/ui/equipment/UIBadgeSelectPopup.h"
#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "tests/support/ServedLobby.h"

namespace {

class BadgeTest : public ServedLobby {
 protected:
  using Param = UIValue::EParamType;

  // The first lies in the team's second place; the others are free.
  void SetUp() override {
    Enter();
    for (int uid : {1, 2, 3}) {
      auto badge = std::make_shared<BadgeData>();
      badge->BadgeUID = uid;
      // The options run against the ids: badge 1 has option 3, badge 2 option 2 and badge 3 option
      // 1. Sorting by option therefore gives another order than sorting by id.
      badge->OptID = {4 - uid, 0, 0};
      badge->OptVal = {3, 0, 0};
      info.BadgeList().push_back(badge);
    }
    Badge(1).PosKind = +eContentsPosKind::ARENA;
    // The slot counts from 0, so 1 is the second place.
    Badge(1).PosSlotNum = 1;
  }
  // Goes straight to the badge, so the id must be one of the list.
  BadgeData& Badge(int uid) { return *info.GetBadgeData(uid); }
  // The place, the badge and the kind travel through UIValue and must be set before the popup
  // opens. The place counts from 1 here: place 2 is asked of the server as slot 1. The result is
  // null if the popup isn't shown.
  UIBadgeSelectPopup* OpenFor(int place, std::int64_t badge) {
    UIValue& values = UIValue::Instance();
    values.SetValue(Param::BadgeSlotIndex, place);
    values.SetValue(Param::BadgeUID, badge);
    values.SetValue(Param::BadgeType, eContentsPosKind::ARENA);
    auto* popup = dynamic_cast<UIBadgeSelectPopup*>(Screens().ShowUI("BadgeSelectPopup", true));
    Seconds(0.5f);
    return popup;
  }
};

TEST_F(BadgeTest, ABadgeTakesThePlaceOfAnotherOneAndLeavesItAgain) {
  server.line.Answer(ProductC2S::Common::ReqApplyPosBadge, [this](const auto& request) {
    auto placed = GameServer::Read<PktInfoBadgeApplyPos>(request);
    EXPECT_EQ(placed.slotNum_, 1);
    EXPECT_EQ(placed.posKind_, eContentsPosKind::ARENA);
    placed.oldBadgeUID_ = 1;
    // The reply also says where the badge that had to give way goes. With 3 as its slot, badge 1
    // ends up outside the team, as its kind of 0 shows below.
    placed.oldBadgeChangeSlotNum_ = 3;
    server.Send(ProductS2C::Common::AckApplyPosBadge, placed);
  });
  server.line.Answer(ProductC2S::Common::ReqApplyOutPosBadge, [this](const auto& request) {
    PktInfoBadgeApplyOutPos out;
    out.badgeUID_ = GameServer::Read<PktInfoBadgeComReq>(request).badgeUID_;
    server.Send(ProductS2C::Common::AckApplyOutPosBadge, out);
  });

  UIBadgeSelectPopup* popup = OpenFor(2, 1);
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->SelectBadgeUID(), 1);
  const auto& rows = popup->_BatchListInstance->ListItem();
  ASSERT_EQ(popup->_BatchListInstance->TotalItemCount(), 3);  // its own first, then by their options
  // Badge 1 comes first because it lies in this place; then option 1 of badge 3 goes before option
  // 2 of badge 2.
  EXPECT_EQ(rows[1].mGameObject->Own<UIBatchListSlotSlot>()->badgedata()->BadgeUID, 3);
  ASSERT_EQ(Hand::Tap(rows[1].mGameObject->Own<PushButton>()), "");
  EXPECT_EQ(popup->SelectBadgeUID(), 3);
  Tap("BadgeSelectPopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(Badge(1).PosKind, 0);
  EXPECT_EQ(Badge(3).PosKind, +eContentsPosKind::ARENA);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeSelectPopup"));

  OpenFor(2, 3);
  // The same button takes a badge out when the chosen one already lies in the place.
  Tap("BadgeSelectPopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(Badge(3).PosKind, 0);
}

TEST_F(BadgeTest, NoBadgeHasNoPage) {
  UIValue::Instance().SetValue(Param::BadgeUID, std::int64_t{9});
  Screens().ShowUI("BadgeInfoPopup", true);
  Seconds(1);
  // No badge has the id 9, so the page must not stay open.
  EXPECT_FALSE(Screens().IsActiveUI("BadgeInfoPopup"));
}

TEST_F(BadgeTest, ARefusedLockLeavesTheToggle) {
  using namespace ProductC2S::Common;
  UIValue::Instance().SetValue(Param::BadgeUID, std::int64_t{1});
  Screens().ShowUI("BadgeInfoPopup", true);
  Seconds(0.5f);
  const FToggle& lock = *Screens().GetActiveUI("BadgeInfoPopup")->object().Below<FToggle>();
  const auto tapLock = [&] {
    // Taps the button of the state that is shown now, which asks for the other one. The state is
    // read again at each call.
    EXPECT_EQ(Hand::Tap(lock.kBtnList[lock.kSelect]->Own<PushButton>()), "");
    Seconds(1);
  };
  server.line.Answer(ReqSetLockBadge,
                     [this](auto&) { server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{100'500}); });
  tapLock();
  Tap("MessagePopup", "OnClickOK");
  Seconds(1);
  // The toggle may change only with a good reply, so after the error it stays at 0.
  EXPECT_EQ(lock.kSelect, 0);
  // From here on the request comes back as its own reply, and the lock goes on and off again.
  server.Echo(ReqSetLockBadge, ProductS2C::Common::AckSetLockBadge);
  for (const int locked : {1, 0}) {
    tapLock();
    EXPECT_EQ(lock.kSelect, locked);
    EXPECT_EQ(Badge(1).Lock, locked != 0);
  }
}

// A server that keeps the badges' levels as real ones do. The first attempt succeeds, all others fail.
class BadgeGrowthTest : public BadgeTest {
 protected:
  void SetUp() override {
    BadgeTest::SetUp();
    info.UserData().Goods[+eGOODSTYPE::GOLD] = 50'000;
    for (const int row : {1061, 1062}) {
      auto item = std::make_shared<ItemData>(row, row);
      item->Count = 9;
      info.ItemList().push_back(item);
    }
    // Two attempts are left: one to succeed and one to fail.
    Badge(2).RemainLvCnt = 2;
    Answer(ProductC2S::Common::ReqUpgradeBadge, ProductS2C::Common::AckUpgradeBadge);
    Answer(ProductC2S::Common::ReqResetUpgradeBadge, ProductS2C::Common::AckResetUpgradeBadge);
    UIValue::Instance().SetValue(Param::BadgeUID, std::int64_t{2});
    Screens().ShowUI("BadgeInfoPopup", true);
    Seconds(0.5f);
  }
  void Answer(std::uint16_t request, std::uint16_t reply) {
    // The reply's id is captured by value, because the answer is used long after this call has
    // returned.
    server.line.Answer(request, [this, reply](const auto& asked) {
      // Reads the flag and clears it in one go, so one request is refused and the next is served
      // again.
      if (std::exchange(refuses, false)) return server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{100'500});
      const bool resets = reply == ProductS2C::Common::AckResetUpgradeBadge;
      PktInfoBadgeUpgrade changed;
      changed.badgeUID_ = GameServer::Read<PktInfoBadgeComReq>(asked).badgeUID_;
      changed.userGold_ = 40'000;
      // The level is 1 after any attempt: the first raises it from 0, the second leaves it where
      // it was.
      changed.retLv_ = resets ? 0 : 1;
      // Counts down from what the badge has left: 2 becomes 1, then 0. A reset gives 10.
      changed.retRemainLvUpCnt_ = static_cast<std::uint8_t>(resets ? 10 : Badge(2).RemainLvCnt - 1);
      server.Send(reply, changed);
    });
  }
  bool refuses = false;  // the next request
};

TEST_F(BadgeGrowthTest, ABadgeRisesUntilItsLastAttemptAndIsReset) {
  Tap("BadgeInfoPopup", "OnClick_LevelUpBtn");
  Seconds(0.5f);
  Tap("BadgeLevelUpPopup", "OnClick_UpgradeBtn");
  Tap("BadgeLevelUpPopup", "OnClick_BackBtn");  // not while the result shows
  Seconds(5);
  EXPECT_EQ(Badge(2).Level, 1);
  // The tap on the way back had to be ignored, or the popup would be gone by now.
  ASSERT_TRUE(Screens().IsActiveUI("BadgeLevelUpPopup"));
  Tap("BadgeLevelUpPopup", "OnClick_UpgradeBtn");
  Seconds(7);
  EXPECT_EQ(Badge(2).Level, 1);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeLevelUpPopup"));  // that was the last one

  Tap("BadgeInfoPopup", "OnClick_LevelUpResetBtn");
  Seconds(0.5f);
  Tap("BadgeOptionResetPopup", "OnClick_UpgradeBtn");
  Seconds(3);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeOptionResetPopup"));
  EXPECT_EQ(Badge(2).Level, 0);
  EXPECT_EQ(Badge(2).RemainLvCnt, 10);
}

TEST_F(BadgeGrowthTest, ARefusalLeavesThePopupUsable) {
  Tap("BadgeInfoPopup", "OnClick_LevelUpBtn");
  Seconds(0.5f);
  refuses = true;
  Tap("BadgeLevelUpPopup", "OnClick_UpgradeBtn");
  Seconds(1);
  Tap("MessagePopup", "OnClickOK");
  Seconds(1);
  // The refusal cost no level, and the attempt after it counts as the first.
  EXPECT_EQ(Badge(2).Level, 0);
  Tap("BadgeLevelUpPopup", "OnClick_UpgradeBtn");
  Seconds(5);
  EXPECT_EQ(Badge(2).Level, 1);
  // Once the result is over, the way back works again.
  Tap("BadgeLevelUpPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeLevelUpPopup"));
}

}  // namespace
