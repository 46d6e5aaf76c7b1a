#include "game/data/BadgeData.h"
#include "game/data/SharedEnums.h"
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
      badge->OptID = {4 - uid, 0, 0};
      badge->OptVal = {3, 0, 0};
      info.BadgeList().push_back(badge);
    }
    Badge(1).PosKind = +eContentsPosKind::ARENA;
    Badge(1).PosSlotNum = 1;
  }
  BadgeData& Badge(int uid) { return *info.GetBadgeData(uid); }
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
  EXPECT_EQ(rows[1].mGameObject->Own<UIBatchListSlotSlot>()->badgedata()->BadgeUID, 3);
  ASSERT_EQ(Hand::Tap(rows[1].mGameObject->Own<PushButton>()), "");
  EXPECT_EQ(popup->SelectBadgeUID(), 3);
  Tap("BadgeSelectPopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(Badge(1).PosKind, 0);
  EXPECT_EQ(Badge(3).PosKind, +eContentsPosKind::ARENA);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeSelectPopup"));

  OpenFor(2, 3);
  Tap("BadgeSelectPopup", "OnClick_ChangeBtn");
  Seconds(1);
  EXPECT_EQ(Badge(3).PosKind, 0);
}

}  // namespace
