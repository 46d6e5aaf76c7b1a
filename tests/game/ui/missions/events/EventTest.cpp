#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/ui/framework/UIButtonLock.h"
#include "tests/support/LobbyVisit.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

class Events : public LobbyVisit {
 protected:
  Events() {
    constexpr int kOpensEvents = 4;
    run.info().StageClearList().push_back(std::make_shared<StageClearData>(kOpensEvents));
  }
  ~Events() override { ReleaseClock(); }

  // From the lobby, as the player goes there.
  void Visit(std::size_t event) {
    Screens().SetPanelType(ePANELTYPE::STORYMAIN);
    Seconds(2);
    for (const UIButtonLock* door : Screens().GetActiveUI("StoryMainPanel")->object().BelowAll<UIButtonLock>()) {
      if (door->object().name != "Event") continue;
      EXPECT_EQ(Hand::Tap(door->Own<PushButton>()), "");
      break;
    }
    Seconds(1);
    TapCell("EventModePopup", event);
    Seconds(2);
  }
  void WinAll() {
    for (const GameTable::Stage::Param& stage : Tables::Game().Stages) {
      if (stage.StageType != +eSTAGETYPE::STAGE_EVENT || stage.TypeValue != 1) continue;
      run.info().StageClearList().push_back(std::make_shared<StageClearData>(stage.ID));
      run.info().StageClearList().back()->Mission = {1, 2, 3};
    }
  }
};

TEST_F(Events, TheListLeadsToTheStagesOfAStory) {
  Visit(0);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
  Tap("EventmodeStoryMainPanel", "OnClick_EventRuleBtn");
  EXPECT_TRUE(Screens().IsActiveUI("EventRulePopup"));
  Screens().HideUI("EventRulePopup", false);
  Tap("EventmodeStoryMainPanel", "OnClick_EventEnterBtn");
  Seconds(2);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_STAGE);
  EXPECT_FALSE(Offers("EventmodeStoryStagePanel", "OnBtnBonusStage"));
  Tap("EventmodeStoryStagePanel", "OnClick_Slot");
  EXPECT_TRUE(Screens().IsActiveUI("StageDetailPopup"));
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 70001);
}

TEST_F(Events, TheBonusWaitsAtTheHardestStagesForWhoHasWonThemAll) {
  WinAll();
  Visit(0);
  Tap("EventmodeStoryMainPanel", "OnClick_EventEnterBtn");
  Seconds(2);
  const auto* tabs = Screens().GetActiveUI("EventmodeStoryStagePanel")->object().Below<FTab>();
  ASSERT_EQ(Hand::Tap(tabs->kBtnList[2]->Own<PushButton>()), "");
  Seconds(0.5f);
  Tap("EventmodeStoryStagePanel", "OnBtnBonusStage");
  EXPECT_TRUE(Screens().IsActiveUI("StageDetailPopup"));
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 71001);
}

TEST_F(Events, WhoseStagesAreClosedStillGiveTheirPrizes) {
  SetClock(DateTime::Of(2035, 12, 27, 12), {});
  Visit(0);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
  constexpr int kClosed = 1299;
  Tap("EventmodeStoryMainPanel", "OnClick_EventEnterBtn");
  EXPECT_EQ(Told(), Says(kClosed));
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
}

}  // namespace
