#include "game/data/MissionData.h"
#include "game/data/StageClearData.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserMonthlyData.h"
#include "game/ui/framework/UIValue.h"
#include "tests/game/rules/RulesFixture.h"

// The pass, packs, buffs and offers of an account whose clock the test sets. It plays without a server, so that all
// times are the device's.
class OffersTest : public RulesFixture {
 protected:
  OffersTest() {
    info.DoInitGame(false);
    server.ServerTimeGap = 0;
    SetClock(now, {});
  }
  const DateTime now = DateTime::Of(2024, 5, 1, 12);
};

TEST_F(OffersTest, ThePassCountsWhatWasTakenAndShowsWhatWaits) {
  auto& pass = Add(tables.PassSets, 4);
  pass.StartTime = "2024050100", pass.EndTime = "2024053123", pass.N_RewardID = 1, pass.S_RewardID = 2;
  for (auto [at, running] : {std::pair(DateTime::Of(2024, 5, 1), 0),
                             {now, 4},
                             {DateTime::Of(2024, 5, 31, 23, 59, 58), 4},
                             {DateTime::Of(2024, 5, 31, 23, 59, 59), 0}}) {
    SetClock(at, {});
    EXPECT_EQ(GameSupport::GetActivePassMission(), running) << at.Text();
  }
  SetClock(now, {});
  for (int id : {1, 2, 3}) {
    auto& mission = Add(tables.PassMissions, id);
    mission.PassID = 4, mission.RewardPoint = 10 + id;
  }
  for (auto [group, points] : {std::pair(1, 10), {1, 20}, {1, 30}, {2, 15}}) {
    auto& step = Add(tables.Randoms, group);
    step.Value = points;
  }
  info.SetPktPassMissionData({});
  RecordList<::PassMissionData>& missions = *info.PassMissionData();
  missions[0]->PassMissionState = missions[2]->PassMissionState = 1;  // 24 points
  missions[1]->PassMissionValue = 1;
  PassSetData& state = info.UserData().PassSetData;
  state.PassTableData = &pass;
  EXPECT_EQ(GameSupport::GetPassMissionPoint(), 24);
  EXPECT_FALSE(GameSupport::GetPassMissionFlag());
  missions[1]->PassMissionValue = 0;
  EXPECT_TRUE(GameSupport::GetPassMissionFlag());

  struct Case {
    int normal, special, paidFor;
    bool waits;
  };
  for (const Case& c : {Case{10, 0, 0, true}, Case{20, 0, 0, false}, Case{20, 0, 1, true}, Case{20, 15, 1, false}}) {
    state.Pass_NormalReward = c.normal, state.Pass_SPReward = c.special;
    state.PassBuyEndTime = now.AddSeconds(c.paidFor);
    EXPECT_EQ(GameSupport::GetUseSPItem(), c.paidFor > 0);
    EXPECT_EQ(GameSupport::GetPassRewardFlag(), c.waits) << c.normal << " " << c.special;
  }
  SetClock(DateTime::Of(2024, 6, 1), {});
  EXPECT_EQ(GameSupport::GetPassMissionPoint(), 0);
  EXPECT_FALSE(GameSupport::GetPassMissionFlag() || GameSupport::GetPassRewardFlag());
}

TEST_F(OffersTest, PacksAndBuffsRunUntilTheirEnd) {
  auto pack = info.UserMonthlyData().MonthlyDataList.emplace_back(std::make_shared<MonthlyData>());
  pack->MonthlyTableID = 2;
  for (auto [minutes, runs, endsSoon] : {std::tuple(0, false, false), {7'199, true, true}, {7'200, true, false}}) {
    pack->MonthlyEndTime = now.AddMinutes(minutes);
    EXPECT_EQ(GameSupport::IsPremiumMonthlyFlag(), runs) << minutes;
    EXPECT_EQ(GameSupport::PremiumMonthlyDateFlag(2), endsSoon) << minutes;
  }
  EXPECT_FALSE(GameSupport::IsHaveMonthlyData(1));

  RecordList<BuffEffectData>& buffs = info.UserBuffEffectData().BuffEffectDataList;
  const auto give = [&](int id, eBuffEffectType type, int seconds) {
    buffs.push_back(std::make_shared<BuffEffectData>(BuffEffectData{now.AddSeconds(seconds), id, type}));
  };
  using enum eBuffEffectType;
  give(1, Buff_SkillSlot, 9);
  give(2, Buff_MaxAP, 0);
  give(3, Buff_MaxAP, 9);  // not hidden by the one before
  give(4, Buff_BonusDrop, -1);
  EXPECT_EQ(GameSupport::GetBuffEffectType(2), NONE);
  EXPECT_EQ(GameSupport::GetBuffEffectType(3), Buff_MaxAP);
  EXPECT_EQ(GameSupport::GetActiveUserBuffEffect(), 2);
  EXPECT_EQ(buffs.back()->BuffTableID, 3);

  CharData character;
  character.TableID = 5;
  for (auto [skill, withBuff, without] : {std::tuple(0, false, false), {5'301, true, true}, {5'200, false, true}}) {
    character.EquipSkill[3] = skill;
    SetClock(now, {});
    EXPECT_EQ(GameSupport::GetCharLastSkillSlotCheck(character), withBuff) << skill;
    SetClock(now.AddSeconds(9), {});
    EXPECT_EQ(GameSupport::GetCharLastSkillSlotCheck(character), without) << skill;
  }
}

class SpecialOffer : public OffersTest {
 protected:
  SpecialOffer() {
    UIValue::Instance().ClearParameter();
    config.SpecialBuyOpenStageCnt = 3;
    for (int chapter : {1, 2}) {
      Add(client.Chapters, chapter);
      auto& stage = Add(tables.Stages, chapter * 10);
      stage.StageType = +eSTAGETYPE::STAGE_MAIN_STORY, stage.Chapter = chapter;
      stage.Difficulty = config.SpecialCheckDifficulty, stage.Section = config.SpecialCheckSection;
    }
    for (int stage : {10, 20}) info.StageClearList().push_back(std::make_shared<StageClearData>(stage));
    auto banner = server.BannerList.emplace_back(std::make_shared<BannerData>());
    banner->BannerType = +eBannerType::SPECIAL_BUY, banner->BannerTypeValue = 70;
    auto sale = server.StoreSaleList.emplace_back(std::make_shared<StoreSaleData>());
    sale->TableID = 70;
  }
  static int Played() { return Preferences::GetInt("SPECIAL_BUY_POPUP_STAGE_PLAY_CNT", -1); }
  static int Closed() { return Preferences::GetInt("SPECIAL_BUY_POPUP_CLOSE_CNT"); }
  static void EndOfferAt(DateTime end) {
    Preferences::SetText("SPECIAL_BUY_POPUP_REMAIN_TIME", std::to_string(end.ticks));
  }
};

TEST_F(SpecialOffer, OpensOnceADayAfterEnoughStages) {
  for (bool shown : {false, false, true, false}) EXPECT_EQ(GameSupport::IsShowSpecialBuyPopup(), shown) << Played();
  SetClock(now.AddDays(1), {});
  Preferences::SetInt("SPECIAL_BUY_POPUP_CLOSE_CNT", config.SpecialBuyCloseCnt);
  for (bool shown : {false, false, true}) EXPECT_EQ(GameSupport::IsShowSpecialBuyPopup(), shown) << Played();
  EXPECT_EQ(Closed(), 0);

  EndOfferAt(now.AddDays(2));
  EXPECT_FALSE(GameSupport::IsShowSpecialBuyPopup());
  EXPECT_EQ(Played(), 3);
}

TEST_F(SpecialOffer, WaitsForAllChaptersUnlessOneWasJustPassed) {
  info.StageClearList().pop_back();
  for (int i = 0; i < 4; ++i) EXPECT_FALSE(GameSupport::IsShowSpecialBuyPopup());
  EXPECT_EQ(Played(), 1);
  const auto firstClear = [](int stage) {
    UIValue::Instance().SetValue(UIValue::EParamType::FirstClearStageID, stage);
  };
  firstClear(10);
  EXPECT_TRUE(GameSupport::IsShowSpecialBuyPopup());
  EXPECT_FALSE(GameSupport::IsShowSpecialBuyPopup());
  firstClear(10);
  info.UserData().Level = config.SpecialBuyLimitLv;
  EXPECT_FALSE(GameSupport::IsShowSpecialBuyPopup());
  info.UserData().Level = 1;
  server.StoreSaleList.clear();
  EXPECT_FALSE(GameSupport::IsShowSpecialBuyPopup());
}

TEST_F(SpecialOffer, ItsButtonStaysUntilTheCountdownEnds) {
  EXPECT_FALSE(GameSupport::SpecialBuyPopupWithRemainTime());
  EndOfferAt(now.AddSeconds(1));
  EXPECT_TRUE(GameSupport::SpecialBuyPopupWithRemainTime());
  SetClock(now.AddSeconds(2), {});
  for (int i = 0; i < 2; ++i) EXPECT_FALSE(GameSupport::SpecialBuyPopupWithRemainTime());
  EXPECT_EQ(Closed(), 1);
}
