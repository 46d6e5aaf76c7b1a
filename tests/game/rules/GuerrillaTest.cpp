#include "game/data/AccountEnums.h"
#include "game/data/MissionData.h"
#include "tests/game/rules/RulesFixture.h"

class GuerrillaTest : public RulesFixture {
 protected:
  template <class T>
  T& Run(RecordList<T>& list, const char* type, double from = -1, double to = 1) {  // in hours from now
    T& entry = *list.emplace_back(std::make_shared<T>());
    entry.Type = type;
    entry.StartDate = GameSupport::GetCurrentServerTime().AddHours(from);
    entry.EndDate = GameSupport::GetCurrentServerTime().AddHours(to);
    return entry;
  }
};

TEST_F(GuerrillaTest, TheFirstRunningCampaignOfAKindCounts) {
  using Type = eGuerrillaCampaignType;
  auto& list = server.GuerrillaCampList;
  Run(list, "GC_Upgrade_PriceRateDown", -2, -1);
  Run(list, "GC_Upgrade_PriceRateDown").Condition = 3;
  Run(list, "GC_Arena_CoinRateUP");
  Run(list, "GC_Upgrade_PriceRateDown", -1, 0).Condition = 5;  // its last moment
  Run(list, "GC_Upgrade_PriceRateDown");
  EXPECT_EQ(GameSupport::GetOnGuerrillaCampaignType(Type::GC_Upgrade_PriceRateDown, 5), list[3]);
  EXPECT_EQ(GameSupport::GetOnGuerrillaCampaignType(Type::GC_Upgrade_PriceRateDown, 6), list[4]);
  EXPECT_EQ(GameSupport::GetOnGuerrillaCampaignType(Type::GC_Upgrade_ExpRateUP, 0), nullptr);
  list[3]->EndDate.ticks -= 1;
  EXPECT_FALSE(GameSupport::IsGuerrillaCampaign(*list[3]));

  EXPECT_EQ(GameSupport::GetGuerrillaCampaignType("GC_Arena_CoinRateUP"), Type::GC_Arena_CoinRateUP);
  EXPECT_EQ(GameSupport::GetGuerrillaCampaignType("gc_arena_coinrateup"), Type::None);
  EXPECT_EQ(GameSupport::GetGuerrillaCampaignSprName("GC_Upgrade_ExpRateUP"), "ico_CampaignText1");
  EXPECT_EQ(GameSupport::GetGuerrillaCampaignSprName(""), "");
}

TEST_F(GuerrillaTest, MissionsFollowTheProgressOfTheirGroup) {
  auto& list = server.GuerrillaMissionList;
  for (int step : {2, 3, 4}) {
    GuerrillaMissionData& mission = Run(list, "GM_StageClear_Cnt");
    mission.GroupID = 1, mission.GroupOrder = step, mission.Count = 10;
  }
  EXPECT_TRUE(GameSupport::IsGuerrillaMission(*list[0], false));
  EXPECT_FALSE(GameSupport::IsGuerrillaMissionComplete(*list[0]));
  GllaMissionData& progress = *info.GllaMissionList().emplace_back(std::make_shared<GllaMissionData>());
  progress.GroupID = 1, progress.Step = 3, progress.Count = 10;
  EXPECT_FALSE(GameSupport::IsGuerrillaMission(*list[0], false) || GameSupport::IsGuerrillaMissionComplete(*list[0]));
  EXPECT_TRUE(GameSupport::IsGuerrillaMission(*list[1], false) && GameSupport::IsGuerrillaMissionComplete(*list[1]));
  list[1]->EndDate = {};
  EXPECT_FALSE(GameSupport::IsGuerrillaMission(*list[1], false));
  EXPECT_TRUE(GameSupport::IsGuerrillaMissionComplete(*list[1]));
  progress.Count = 9;
  EXPECT_FALSE(GameSupport::IsGuerrillaMissionComplete(*list[1]));

  GuerrillaMissionData& mail = Run(list, "GM_MailReward");
  EXPECT_FALSE(GameSupport::IsGuerrillaMission(mail, false));
  EXPECT_TRUE(GameSupport::IsGuerrillaMission(mail, true));

  RecordList<GuerrillaMissionData> found;
  GameSupport::GetGuerrillaMissionListWithTimeByGroupId(found, 1);
  GameSupport::GetGuerrillaMissionListWithTimeByType(found, "GM_MailReward");
  EXPECT_EQ(found, (RecordList<GuerrillaMissionData>{list[0], list[2], list[3]}));
}
