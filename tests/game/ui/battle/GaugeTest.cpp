/*
 * Checks how the hit point gauge moves, both as a single bar and as a stack of bars. The front
 * sprite shows the value, while kSubSpr trails behind to show what was lost.
 */
#include "tests/support/BattleStage.h"

namespace {

struct GaugeTest : BattleStage {
  float Fill(const Part<AtlasSprite>& sprite) { return sprite->fill; }
};

TEST_F(GaugeTest, ABarFollowsItsValueAndTheLossFollowsTheBar) {
  UIHPGaugeUnit& bar = *panel->m_playerHp;
  bar.Set(1000, 1000, false);
  bar.Sub(250);
  EXPECT_FLOAT_EQ(Fill(bar.kGaugeSpr), 0.75f);
  EXPECT_FLOAT_EQ(Fill(bar.kSubSpr), 1);
  Seconds(0.3f);
  EXPECT_GT(Fill(bar.kSubSpr), 0.76f);
  EXPECT_LT(Fill(bar.kSubSpr), 0.99f);
  Seconds(0.6f);
  EXPECT_FLOAT_EQ(Fill(bar.kSubSpr), 0.75f);
  EXPECT_EQ(bar.kLabel->text, "750 / 1000");
  // 750 and 900 would make 1650; the value stops at the maximum.
  bar.Add(900);
  EXPECT_EQ(bar.Now(), 1000);
  Seconds(0.8f);
  EXPECT_FLOAT_EQ(Fill(bar.kGaugeSpr), 1);
}

TEST_F(GaugeTest, AStackShowsItsFrontBarAndCountsTheOthers) {
  UIHPGaugeUnit& boss = *panel->m_TargetHP;
  boss._accGaugeMax = 1000;
  boss.object().SwitchOn(true);
  struct Case {
    int value;
    const char* label;
    float fill;
  };
  // With 1000 per bar, 2500 is half a bar in front of two full ones, hence x 3. Exactly 1000 is
  // one full last bar without a count.
  for (const Case& one : {Case{3000, "x 3", 1}, {2500, "x 3", 0.5f}, {1001, "x 2", 0.001f}, {1000, "", 1}}) {
    boss.Set(one.value, 3000, false);
    EXPECT_FLOAT_EQ(Fill(boss.kGaugeSpr), one.fill) << one.value;
    EXPECT_EQ(boss.kLabel->object().ownSwitch() ? boss.kLabel->text : "", one.label) << one.value;
  }
  boss.Set(1500, 3000, false);
  // 1500 less 600 leaves 900. The front bar's 500 drains first, then the last bar appears at 0.9.
  boss.Sub(600);  // through the front bar into the last one
  EXPECT_FALSE(boss.kGaugeSpr->object().ownSwitch());
  EXPECT_FLOAT_EQ(Fill(boss.kSubSpr), 0.5f);
  Seconds(1.5f);
  EXPECT_TRUE(boss.kGaugeSpr->object().ownSwitch());
  EXPECT_FLOAT_EQ(Fill(boss.kGaugeSpr), 0.9f);
  EXPECT_FLOAT_EQ(Fill(boss.kSubSpr), 0.9f);
  EXPECT_FALSE(boss.kLabel->object().ownSwitch());
}

}  // namespace
