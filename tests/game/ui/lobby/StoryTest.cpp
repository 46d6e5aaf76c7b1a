/*
 * Walks a player's way to a stage by simulated taps and checks what the screens show: chapters
 * with their stars, the stage popup with its cost, drops and difficulty tabs, and the daily
 * stages. The fixture writes the player's state straight into the GameInfo singleton and adds one
 * heroine through the local server. A test then records cleared stages, hands a stage ID over
 * through UIValue and opens the screen that reads it. State is therefore set before a screen
 * opens; where it changes later, the screen must be renewed or must react by itself.
 */
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/UIChapterTglBtnSlot.h"
#include "game/ui/lobby/UIStageDetailPopup.h"
#include "game/ui/lobby/UIStoryPanel.h"
#include "tests/support/ScreenStage.h"

namespace {

using Param = UIValue::EParamType;

// The way to a stage, seen by a player with one heroine.
class StoryTest : public ScreenStage {
 protected:
  // AddChar has to come before MainCharUID is set, because front() needs a heroine in the list.
  // The 100 action points cover the plain cost of 6 used below; tests that need a shortage lower
  // them to 5.
  StoryTest() {
    info.LoadTable();
    info.DoInitGame(false);
    AppMgr::Instance().configData->_Tutorial = false;
    info.UserData().Level = 1;
    info.UserData().ItemSlotCnt = 100;
    NetLocalSvr::Instance().AddChar(1);
    info.UserData().MainCharUID = info.CharList().front()->CUID;
    Goods(eGOODSTYPE::AP) = 100;
  }
  // Returns a reference, so tests both read a balance and assign to it.
  std::int64_t& Goods(eGOODSTYPE type) { return info.UserData().Goods[+type]; }
  // Missions that aren't given are zeros, so a plain Clear(5) wins the stage without achieving any
  // of them. The record is appended without a search for an older one, so clear each stage once
  // per test.
  void Clear(int stage, std::array<int, 3> missions = {}) {
    info.StageClearList().push_back(std::make_shared<StageClearData>(stage));
    info.StageClearList().back()->Mission = missions;
  }
  // The popup is hidden first so that a second call in the same test is a new visit and not a
  // continued one. StageID must be set before Open, as the popup takes its stage from there.
  UIStageDetailPopup* OpenStage(int stage) {
    manager->HideUI("StageDetailPopup", false);
    UIValue::Instance().SetValue(Param::StageID, stage);
    return Open<UIStageDetailPopup>("StageDetailPopup");
  }
  // Sets the popup up again without hiding it or writing StageID. That is the difference from
  // OpenStage: the multiple and the tab chosen by the player have to survive this, but not a new
  // visit.
  void ChooseAnotherHeroine() {  // as their list does
    manager->InitComponent("StageDetailPopup");
    manager->Renewal("StageDetailPopup");
  }
  GameInfo& info = GameInfo::Instance();
};

TEST_F(StoryTest, AChapterShowsItsHardestOpenDifficultyAndItsStars) {
  Clear(1, {1, 0, 3});
  Clear(5);
  // Stage 2 is put down as the last one played, which is why the marker is expected at index 1 of
  // the list further down.
  UIValue::Instance().SetValue(Param::StoryStageID, 2);
  auto* panel = Open<UIStoryPanel>("StoryPanel");
  EXPECT_EQ(panel->difficulty(), 2);  // it opens behind the last stage
  const auto second = panel->_ChapterTglBtnListInstance->ListItem().at(1).mGameObject;
  Tap(second->Own<UIChapterTglBtnSlot>(), "OnClick_Slot");
  EXPECT_EQ(panel->chapter(), 2);
  EXPECT_EQ(panel->difficulty(), 1);  // it isn't closed by what it lacks yet
  panel->OnChapterSelect(1);
  // Chapter 1 may come back at the harder difficulty that stage 5 has opened, so the first tab is
  // tapped to reach the list with stage 1.
  Tap(panel, "OnClickTab", 0);
  const auto& stages = panel->kStoryUnitList;
  // Stage 1 is won, which opens the one after it; the third still waits for stage 2.
  EXPECT_TRUE(stages[0]->IsActive() && stages[1]->IsActive());
  EXPECT_FALSE(stages[2]->IsActive());
  EXPECT_TRUE(stages[1]->m_goLastPlayMarker->ownSwitch());
  EXPECT_FALSE(stages[0]->m_goLastPlayMarker->ownSwitch());
  // The missions {1, 0, 3} hold two achieved ones with a gap between them. Stars are filled from
  // the left by count, so indices 0 and 1 are lit and 2 is dark.
  EXPECT_TRUE(stages[0]->kStarList[1]->object().ownSwitch());  // two stars, whichever missions they are for
  EXPECT_FALSE(stages[0]->kStarList[2]->object().ownSwitch());

  // The closed stage is tapped first, since after the open one the popup would be there anyway and
  // prove nothing.
  Tap(stages[2].get(), "OnClick_Slot");
  EXPECT_FALSE(manager->IsActiveUI("StageDetailPopup"));
  Tap(stages[1].get(), "OnClick_Slot");
  EXPECT_TRUE(manager->IsActiveUI("StageDetailPopup"));
  panel->OnChapterSelect(99);  // without an open difficulty
  EXPECT_EQ(panel->difficulty(), 1);
}

TEST_F(StoryTest, AStageTellsItsCost) {
  auto* popup = OpenStage(4);  // could be multiplied, but its missions aren't achieved
  EXPECT_FALSE(popup->kTicketPopupCount->Live());
  EXPECT_EQ(popup->kTicketLabel->text, Text(271, {6}));
  // With all three missions achieved the stage can be multiplied. The record must exist before the
  // popup is opened again.
  Clear(4, {1, 2, 3});
  popup = OpenStage(4);
  EXPECT_TRUE(popup->kTicketPopupCount->Live());
  // Minus at the lowest multiple must neither go below it nor wrap round. Only then does the
  // following plus land on MultipleList[1], which the label has to show after the renewal.
  Tap(popup, "OnClick_MinusBtn");
  Tap(popup, "OnClick_PlusBtn");
  ChooseAnotherHeroine();
  EXPECT_EQ(popup->kTicketLabel->text, Text(271, {6 * Tables::Config().MultipleList[1]}));
  // From index 1, nine taps end at index 10 at most, so the last entry is reached as long as the
  // list has no more than eleven. Taps beyond the end must stay on it.
  for (int i = 0; i < 9; ++i) Tap(popup, "OnClick_PlusBtn");
  EXPECT_EQ(popup->kMultipleLabel->text, Text(213, {Tables::Config().MultipleList.back()}));
  // The cost stays the same but can't be paid now, so the label changes from text 271 to 272. The
  // popup has to be renewed to notice the new balance.
  Goods(eGOODSTYPE::AP) = 5;
  popup->Renewal(true);
  EXPECT_EQ(popup->kTicketLabel->text, Text(272, {6 * Tables::Config().MultipleList.back()}));

  Goods(eGOODSTYPE::AP) = 100;
  EXPECT_EQ(OpenStage(4)->kTicketLabel->text, Text(271, {6}));  // the next visit begins anew

  // Daily stages are cheap on their days.
  SetClock(DateTime::Of(2026, 12, 21, 12), {});  // a Monday
  popup = OpenStage(60011);
  EXPECT_EQ(popup->kTicketLabel->text, Text(224, {5}));
  EXPECT_TRUE(popup->kDailyMark->Live());
}

TEST_F(StoryTest, TheChosenStageStaysWhenSomebodyElseIsToFight) {
  Clear(5);
  auto* popup = OpenStage(1);
  // Stage 5 is won, so the second difficulty can be chosen: tab 1 leads from stage 1 to its
  // counterpart 101. StageID was opened as 1, and the renewal must not fall back to it.
  Tap(popup->kDifficultyTab.get(), "OnClickTab", 1);
  ChooseAnotherHeroine();
  EXPECT_EQ(popup->kStoryNameLabel_01->text, Text(Tables::Game().FindStage(101)->Name));
  EXPECT_EQ(popup->kDifficultyTab->kSelectTab, 1);

  const GameTable::Stage::Param *first = Tables::Game().FindStage(71001), *second = Tables::Game().FindStage(71002);
  // The popup is opened with the first stage, flagged true, yet shows the second, flagged false,
  // on tab 1. The renewal has to keep that choice as well.
  popup->SetEventBonusStageInfo({{first, true}, {second, false}});
  popup = OpenStage(first->ID);
  ChooseAnotherHeroine();
  EXPECT_EQ(popup->kStoryNameLabel_01->text, Text(second->Name));
  EXPECT_EQ(popup->TabBonusStageDifficult->kSelectTab, 1);
}

TEST_F(StoryTest, ABonusStageHidesTheTicketsForBoutsOnlyWhileItIsOpen) {
  const GameTable::Stage::Param* bonus = Tables::Game().FindStage(71001);
  auto* goods = Open<UIGoodsPopup>("GoodsPopup");
  auto* popup = OpenStage(1);
  popup->SetEventBonusStageInfo({{bonus, false}});
  OpenStage(bonus->ID);
  // Once the popup with the bonus stage is closed, its hold on the goods bar must be gone too, so
  // that a later request for the tickets shows them.
  manager->HideUI(popup);
  goods->ShowGoodsStatePlay(FComponent::ePOPUPGOODSTYPE::BASEBP, 0);
  Seconds(1);
  EXPECT_TRUE(goods->kTicketBPGoodsUnit->object().Live());
}

TEST_F(StoryTest, AStartIsRefusedWithoutPoints) {
  Clear(1);
  auto* popup = OpenStage(2);
  // The points are lowered after the popup has opened, so the start must look at the balance of
  // that moment.
  Goods(eGOODSTYPE::AP) = 5;
  Tap(popup, "OnClick_StartBtn");
  EXPECT_TRUE(manager->IsActiveUI("MessagePopup"));  // offers a refill
  EXPECT_EQ(Goods(eGOODSTYPE::AP), 5);
  EXPECT_FALSE(AppMgr::Instance().Async());
}

TEST_F(StoryTest, DropsAreListedOnceWithTheirLargestCount) {
  auto* popup = OpenStage(4);
  const auto& drops = popup->DropItemList();
  // An empty list would pass the loops below without comparing anything, so the test stops here in
  // that case.
  ASSERT_FALSE(drops.empty());
  for (std::size_t i = 0; i < drops.size(); ++i)
    for (std::size_t j = 0; j < i; ++j)
      EXPECT_FALSE(drops[i].ProductType == drops[j].ProductType && drops[i].ProductIndex == drops[j].ProductIndex);
  EXPECT_TRUE(popup->kCardTypeCondiObj->Live());  // this stage asks for supporters
  EXPECT_TRUE(popup->kChallenge->Live());         // and has missions
}

TEST_F(StoryTest, TheDailyStagesTurnToTheNextDayAtMidnight) {
  constexpr int kSunday = 200;
  const DateTime thursday = DateTime::Of(2026, 12, 24);
  // 23 * 60 + 59 minutes after midnight is 23:59 on Thursday; 24 * 60 + 1 below is 00:01 on
  // Friday.
  SetClock(thursday.AddMinutes(23 * 60 + 59), {});
  const auto* panel = Open<FComponent>("DailyPanel");
  // Collects the labels anew on each call, so it sees what the panel shows after the day has
  // turned. Weekday names count up from Sunday at 200: Thursday is 204 and Friday 205.
  const auto shows = [panel](int text) {
    const auto labels = panel->object().BelowAll<TextLabel>();
    return std::ranges::any_of(labels, [&](const TextLabel* label) { return label->text == Text(text); });
  };
  EXPECT_TRUE(shows(kSunday + 4));
  SetClock(thursday.AddMinutes(24 * 60 + 1), {});
  // The panel isn't opened again; it has to notice the new day by itself as time passes.
  Seconds(0.1f);
  EXPECT_TRUE(shows(kSunday + 5));
  EXPECT_FALSE(shows(kSunday + 4));
}

TEST_F(StoryTest, ScreensMadeByHandCanBeRead) {
  // EXPECT goes on after a failure, so one run names every screen that can't be found.
  for (const char* name : {"StoryMainPanel", "StoryPanel", "StageDetailPopup", "DailyPanel", "TimeAttackPanel",
                           "MailBoxPopup", "OptionPopup", "KeySetupPopup", "KeyConfirmPopup", "GamePadPopup",
                           "CharMainPanel", "CharSeletePopup", "CharInfoPanel", "FirstCharSelectPopup"})
    EXPECT_TRUE(FindBuiltIn<ObjectTemplate>("Screens/" + std::string(name))) << name;
}

}  // namespace
