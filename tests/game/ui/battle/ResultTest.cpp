/*
 * Checks the screens that end or interrupt a battle: the result panel, the popup of gains and the
 * pause. The tests first write what the battle brought into the shared GameInfo, UIValue and the
 * world, then open a screen that reads it. The screens tell their contents bit by bit, so seconds
 * have to run between opening and checking. A world that notes calls shows when a screen pauses,
 * resumes or leaves the battle.
 */
#include "engine/scene/Clock.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameResultData.h"
#include "game/ui/battle/UIBattleResultPopup.h"
#include "game/ui/battle/UIGamePausePopup.h"
#include "game/ui/battle/UIGameResultPanel.h"
#include "game/ui/framework/MessagePopup.h"
#include "tests/support/ScreenStage.h"

namespace {

using Mission = World::EMissionClearStatus;

// Notes how the screens treat it.
class NotedWorld : public WorldStage {
  CLASS(NotedWorld, WorldStage)
 public:
  std::string notes;
  // Only a pause with time scale stops the clock; the other cases set its scale to 1. The notes
  // keep them apart: a pause that leaves time running reads "pause-without-time ".
  void Pause(bool pause, bool withTimeScale, Unit*, bool) override {
    notes += std::string(pause ? "pause" : "resume") + (withTimeScale ? " " : "-without-time ");
    Clock::SetScale(pause && withTimeScale ? 0 : 1);
  }
  void OnEndResult() override { notes += "leave "; }
};

}  // namespace
REGISTER_CLASS(NotedWorld)

namespace {

class ResultTest : public ScreenStage {
 protected:
  // The tables are loaded first, because the stage is looked up in them.
  explicit ResultTest() {
    info.LoadTable();
    info.DoInitGame(false);
    world = NewObject("World")->Attach<NotedWorld>();
    world->StageData = Tables::Game().FindStage(2);
    world->StageType = eSTAGETYPE::STAGE_MAIN_STORY;
  }
  // GameInfo is a singleton and outlives the test, which is why the constructor calls DoInitGame
  // for each one.
  GameInfo& info = GameInfo::Instance();
  NotedWorld* world;
};

TEST_F(ResultTest, MissionsAreToldOneByOneBeforeTheWayOutOpens) {
  world->ProgressTime = 3723;  // the hour isn't told
  world->Mission01 = Mission::CLEARED;
  // CLEARED stands for a mission done on an earlier visit, CLEAR for one done just now. Both get
  // their star, but only the first also has the mark of an earlier clear. The third mission is
  // left as it was and gets no star.
  world->Mission02 = Mission::CLEAR;
  info.StageClearList().push_back(std::make_shared<StageClearData>(2));  // the answer has brought it already
  auto* panel = Open<UIGameResultPanel>("GameResultPanel");
  // 3723 seconds are 1 hour, 2 minutes and 3 seconds; the label keeps the last two parts.
  EXPECT_EQ(panel->kTimeLabel->text, "02:03");
  Seconds(0.4f);
  EXPECT_TRUE(panel->kMissionInfoList[0]->Live());
  EXPECT_TRUE(panel->kMissionStarList[0]->Live());
  // After 0.4 seconds the first mission is told and the way out is still shut; by 2.6 seconds it
  // is open.
  EXPECT_FALSE(panel->kConfirmBtn->Live());
  Seconds(2.2f);
  EXPECT_TRUE(panel->kMissionStarList[1]->Live());
  EXPECT_TRUE(panel->kMissionClearList[0]->Live());
  EXPECT_FALSE(panel->kMissionClearList[1]->Live()) << "it is new";
  EXPECT_FALSE(panel->kMissionStarList[2]->ownSwitch());
  ASSERT_TRUE(panel->kConfirmBtn->Live());
  Tap(panel, "OnClick_Exit");
  EXPECT_EQ(world->notes, "leave ");
}

TEST_F(ResultTest, WonCrystalsAreShownBeforeOneLeaves) {
  // The plus turns the enum's value into the number that serves as index.
  info.GameResultData().Goods[+eGOODSTYPE::CASH] = 1;
  auto* panel = Open<UIGameResultPanel>("GameResultPanel");
  Seconds(3);
  Tap(panel, "OnClick_Exit");
  EXPECT_TRUE(manager->IsActiveUI("GameRewardPopup"));
  // The first tap on the exit leads to the reward, so the world must not have heard of leaving
  // yet.
  EXPECT_EQ(world->notes, "");
  Seconds(0.5f);
  Tap(manager->GetUI("GameRewardPopup"), "OnClick_ConfirmBtn");
  EXPECT_EQ(world->notes, "leave ");
}

TEST_F(ResultTest, AFirstOrABetterTimeIsANewRecord) {
  world->StageType = eSTAGETYPE::STAGE_TIMEATTACK;
  auto record = std::make_shared<TimeAttackClearData>();
  record->TableID = world->StageData->ID;
  record->HighestScore = 60'000;
  info.TimeAttackClearList().push_back(record);
  // The time just reached is 60'000, and less is better. 0 means there was no time before, 60'001
  // was slower by one, and an equal time is no record.
  struct {
    int before;
    bool isNew;
  } cases[] = {{0, true}, {60'001, true}, {60'000, false}};
  for (auto [before, isNew] : cases) {
    UIValue::Instance().SetValue(UIValue::EParamType::TimeAttackClearScore, before);
    auto* panel = Open<UIGameResultPanel>("GameResultPanel");
    Seconds(1);
    EXPECT_EQ(panel->kRecordNew->Live(), isNew) << before;
    // The panel is closed so that the next case opens it anew and reads the new value.
    manager->HideUI("GameResultPanel", false);
  }
}

TEST_F(ResultTest, ThePauseHoldsTheBattleUntilItIsClosedOrGivenUp) {
  auto* popup = Open<UIGamePausePopup>("GamePausePopup");
  EXPECT_EQ(world->notes, "pause ");
  Tap(popup, "OnClick_HelpBtn");
  EXPECT_TRUE(UIValue::Instance().GetValueOr(UIValue::EParamType::ShowHelpPopupInPausePopup, false));
  // Closing the help must not resume the battle: the notes get their "resume " from the pause's
  // own button.
  manager->HideUI("GamePlayHelpPopup", false);
  Tap(popup, "OnClick_Close");
  EXPECT_EQ(world->notes, "pause resume ");
  EXPECT_FALSE(manager->IsActiveUI("GamePausePopup"));

  popup = Open<UIGamePausePopup>("GamePausePopup");
  Tap(popup, "OnClick_ToLobby");
  ASSERT_TRUE(MessagePopup::IsActive);
  EXPECT_EQ(world->notes, "pause resume pause ");  // until the answer comes
  MessagePopup::ClosePopup();
  // The world's last note is a pause, which left the clock's scale at 0. The clock is shared, so
  // time is set going again for whatever runs next.
  Clock::SetScale(1);
}

// What a stage brought to a new account.
class GainsTest : public ResultTest {
 protected:
  GainsTest() {
    info.UserData().Level = 1;
    record.Init();
    record.StageID = 2;
    // With equal levels before and after no rank is gained; tests that want one raise the level
    // afterwards.
    record.UserBeforeLevel = record.UserAfterLevel = 1;
    info.RewardList() = {{+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 500}, {+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, 5}};
  }
  // Refers to the record inside GameInfo, so what a test changes here reaches the popup without
  // being handed over. It has to be changed before the popup opens.
  GameResultData& record = info.GameResultData();
};

TEST_F(GainsTest, GoldAndBoxesAreToldAndTheBattleCanBeFoughtAgain) {
  auto* popup = Open<UIBattleResultPopup>("BattleResultPopup");
  EXPECT_FALSE(popup->kConfirmBtn->Live());
  const GameConfig& config = Tables::Config();
  // The wait is made from the configured durations plus one second, so it still fits when the
  // tables change.
  Seconds(config.ResultGoodsDuration + 2 * config.ResultItemDuration + 1);
  EXPECT_TRUE(popup->kGoodsUnitList[0]->Live());
  EXPECT_FALSE(popup->kGoodsUnitList[1]->Live());  // room points aren't told
  ASSERT_GT(popup->_ItemListInstance->ListItem().size(), 1u);
  ASSERT_TRUE(popup->_ItemListInstance->ListItem()[1].mGameObject);
  EXPECT_TRUE(popup->_ItemListInstance->ListItem()[1].mGameObject->Own<UIRewardBoxListSlot>()->IsOpen());
  EXPECT_TRUE(popup->kRetryBtn->Live());
  Tap(popup, "OnClick_Confirm");
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("BattleResultPopup"));
  EXPECT_EQ(info.StageClearID, -1);  // it doesn't open again
}

TEST_F(GainsTest, AnImpatientPlayerSeesTheEndAtOnce) {
  record.UserAfterExp = 10;
  auto* popup = Open<UIBattleResultPopup>("BattleResultPopup");
  // No time has run since the opening. The first close therefore only jumps to the end of the
  // telling, and the popup stays until it is confirmed.
  popup->OnClickClose();  // the back key
  EXPECT_TRUE(manager->IsActiveUI("BattleResultPopup"));
  EXPECT_EQ(popup->kUserAddExpLabel->text, "+10");
  EXPECT_TRUE(popup->kConfirmBtn->Live());
  Tap(popup, "OnClick_Confirm");
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("BattleResultPopup"));
}

TEST_F(GainsTest, AnImpatientPlayersHeroineShowsHerNewSkillSlot) {
  auto heroine = std::make_shared<CharData>();
  heroine->Init(7, 1);
  info.CharList() = {heroine};
  record.CharUID = heroine->CUID;
  record.CharBeforeGrade = 1;
  record.CharBeforeLevel = 1;
  // The level goes both into the record, which tells the gain, and into the heroine herself, whom
  // the last check asks about her slot.
  record.CharAfterLevel = heroine->Level = Tables::Config().CharSkillSlotLimitLevel[1];
  record.CharAfterExp = 1;
  Open<UIBattleResultPopup>("BattleResultPopup")->OnClickClose();
  EXPECT_TRUE(GameSupport::IsCharOpenSkillSlot(*heroine));
}

TEST_F(GainsTest, EachNewRankIsToldBeforeTheRestGoesOn) {
  int next = 0;  // the experience of rank 3
  while (GameSupport::GetAccountExpLevel(next) < 3) next += 10;
  // The search goes in steps of 10 through the table instead of relying on a fixed number. It must
  // land on rank 3 exactly: from rank 1 that makes two new ranks, and so two popups.
  record.UserAfterExp = next;
  record.UserAfterLevel = GameSupport::GetAccountExpLevel(next);
  auto* popup = Open<UIBattleResultPopup>("BattleResultPopup");
  int told = 0;
  for (int second = 0; second < 20; ++second) {
    Seconds(1);
    const FComponent* rank = manager->GetActiveUI("UserRankUpPopup");
    // Each popup is answered as soon as it is seen, since the telling behind it waits for that.
    if (rank) ++told, Tap(rank, "OnClick_NextBtn");
  }
  EXPECT_EQ(told, 2);
  EXPECT_EQ(popup->kUserLevelLabel->text, std::to_string(record.UserAfterLevel));
  EXPECT_TRUE(popup->kConfirmBtn->Live());
}

TEST_F(GainsTest, AnImpatientPlayerIsToldOfANewRank) {
  while (GameSupport::GetAccountExpLevel(record.UserAfterExp) < 2) record.UserAfterExp += 10;
  record.UserAfterLevel = 2;
  auto* popup = Open<UIBattleResultPopup>("BattleResultPopup");
  // Short steps stop at the moment the sign of the new rank appears, before its popup opens. 500
  // steps, or 10 seconds, are the limit.
  for (int step = 0; step < 500 && !popup->kUserLevelUp->Live(); ++step) Seconds(0.02f);
  ASSERT_FALSE(manager->IsActiveUI("UserRankUpPopup"));
  popup->OnClickClose();
  Seconds(0.5f);
  const FComponent* rank = manager->GetActiveUI("UserRankUpPopup");
  ASSERT_TRUE(rank);
  Tap(rank, "OnClick_NextBtn");
  // Long enough for a second popup to show up, which would mean the same rank was told twice.
  Seconds(15);
  EXPECT_FALSE(manager->IsActiveUI("UserRankUpPopup"));
  EXPECT_TRUE(popup->kConfirmBtn->Live());
}

}  // namespace
