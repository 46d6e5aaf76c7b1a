#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/rules/GameSupport.h"
#include "tests/support/AccountFixture.h"

using ServerTimeTest = AccountFixture;

TEST_F(ServerTimeTest, ServerAndTableTimesBecomeTheDevicesOwn) {
  EXPECT_EQ(GameSupport::GetCurrentRealServerTime(), DateTime::Of(2024, 5, 1, 21));
  EXPECT_EQ(GameSupport::GetCurrentServerTime(), DateTime::Of(2024, 5, 1, 13));
  EXPECT_EQ(GameSupport::GetTimeWithString("2024010100"), DateTime::Of(2023, 12, 31, 16));
  EXPECT_EQ(GameSupport::GetTimeWithString("2024010100", true), DateTime::Of(2023, 12, 31, 16, 59, 59));
  EXPECT_EQ(GameSupport::GetLocalTimeByServerTime(DateTime{}), DateTime{});
  for (const char* broken : {"", "20240101", "2024x10100", "2024133100"})
    EXPECT_EQ(GameSupport::GetTimeWithString(broken), DateTime{}) << broken;

  info.DoInitGame(false);
  EXPECT_EQ(GameSupport::GetCurrentRealServerTime(), DateTime::Of(2024, 5, 1, 13));
  EXPECT_EQ(GameSupport::GetCurrentServerTime(), DateTime::Of(2024, 5, 1, 13));
}

TEST_F(ServerTimeTest, WeekdayMasksCountFromSunday) {
  EXPECT_TRUE(GameSupport::IsOnDayOfWeek(2, 1));
  EXPECT_FALSE(GameSupport::IsOnDayOfWeek(2, 0));
  EXPECT_FALSE(GameSupport::IsOnDayOfWeek(-1, 31));
  EXPECT_FALSE(GameSupport::IsOnDayOfWeek(-1, 40));
}

TEST_F(ServerTimeTest, LengthsOfTimeAreToldInTheLargestUnitsThatMatter) {
  UseTexts({{239, 3}, {261, 2}, {262, 1}, {263, 1}, {264, 2}, {280, 1}, {281, 1}, {1298, 0}});
  struct Case {
    int seconds;
    const char *text, *detail, *left, *daysAndHours;
  };
  for (const Case& c :
       {Case{0, "<263,0>", "<263,0>", "<263,0>", "<1298>"}, Case{59, "<263,59>", " <263,59>", "<263,59>", "<1298>"},
        Case{61, "<262,1>", " <262,1> <263,1>", "<264,1,1>", "<1298>"},
        Case{3'600, "<261,1,0>", "<280,1>", "<261,1,0>", "<280,1>"},
        Case{97'200, "<261,27,0>", "<280,27>", "<281,1>", "<281,1>"}}) {
    DateTime now = DateTime::Now(), end = now + TimeSpan::Seconds(c.seconds);
    EXPECT_EQ(GameSupport::GetTimeString(c.seconds), c.text);
    EXPECT_EQ(GameSupport::GetTimeStringWithDetail(c.seconds), c.detail);
    EXPECT_EQ(GameSupport::GetRemainTimeString(end, now), c.left);
    EXPECT_EQ(GameSupport::GetRemainTimeString_DayAndHours(end, now), c.daysAndHours);
  }
  DateTime now = DateTime::Now();
  EXPECT_EQ(GameSupport::GetRemainTimeString(now, {now.ticks + 1}), "-");
  EXPECT_EQ(GameSupport::GetTimeHighestScore(125'432), "<239,2,5,432>");
}

TEST_F(ServerTimeTest, DatesFollowTheServicesOrder) {
  UseTexts({{193, 0}, {300, 6}, {301, 5}, {302, 1}, {303, 1}, {1565, 0}});
  Config service;
  AppMgr::Instance().configData = &service;
  DateTime time = DateTime::Of(2024, 5, 1, 9, 30);  // a Wednesday
  EXPECT_EQ(GameSupport::GetEndTime(time, true), "<303,<300,2024,5,1,<193>,9,30>>");
  service.m_ServiceType = Config::eServiceType::Global;
  EXPECT_EQ(GameSupport::GetStartTime(time), "<302,<301,1,<1565>,2024,9,30>>");
}
