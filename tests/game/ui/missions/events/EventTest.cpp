/*
 * Takes the player from the lobby into the two events and through what they hold: story stages
 * with a bonus, a box of prizes to draw from, and an exchange that opens stories. Visit is the
 * shared way in, and later taps build on the panel it leaves open. The tests run against the local
 * server of the visit, which can be given items, reloaded from its saved data or asked directly.
 * Several move the clock or remove the event data while a screen is open, to check that it reacts
 * with a message and charges nothing.
 */
#include "game/data/EventSetData.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/ui/framework/UIButtonLock.h"
#include "game/ui/lobby/UIStageDetailPopup.h"
#include "tests/support/LobbyVisit.h"

namespace {

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

class Events : public LobbyVisit {
 protected:
  // The door to the events is closed until this stage is won, so without the record Visit would
  // fail at its tap.
  Events() {
    constexpr int kOpensEvents = 4;
    run.info().StageClearList().push_back(std::make_shared<StageClearData>(kOpensEvents));
  }

  // From the lobby, as the player goes there.
  void Visit(std::size_t event) {
    Screens().SetPanelType(ePANELTYPE::STORYMAIN);
    Seconds(2);
    // The panel has several such buttons and the door is known by its object's name. The search
    // ends with the first match, before the tap can change what the rest of the list refers to.
    for (const UIButtonLock* door : Screens().GetActiveUI("StoryMainPanel")->object().BelowAll<UIButtonLock>()) {
      if (door->object().name != "Event") continue;
      EXPECT_EQ(Hand::Tap(door->Own<PushButton>()), "");
      break;
    }
    Seconds(1);
    // Cell 0 is the event with stages and the prize box, cell 1 the one with the exchange.
    TapCell("EventModePopup", event);
    Seconds(2);
  }
  // Wins every event stage of TypeValue 1 with all three missions, whatever its difficulty. Call
  // it before Visit, so the screens open with the records in place.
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
  // Nothing of the event is won yet, so the bonus must not be offered.
  EXPECT_FALSE(Offers("EventmodeStoryStagePanel", "OnBtnBonusStage"));
  Tap("EventmodeStoryStagePanel", "OnClick_Slot");
  EXPECT_TRUE(Screens().IsActiveUI("StageDetailPopup"));
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 70001);
}

TEST_F(Events, ABannerLeadsToAStageAndBackToItsEvent) {
  UIValue::Instance().SetValue(Param::EventStagePopupType, 1);  // the way to the arena was seen before
  GameSupport::MoveUI("UIPANEL", "EVENT_STORY_STAGE", "1", "70001");
  Seconds(2);
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 70001);
  ASSERT_TRUE(Screens().IsActiveUI("StageDetailPopup"));
  // The first step back closes the stage popup. The second leads to the event's main panel
  // although the player never came through it.
  Screens().OnEscape();
  Seconds(1);
  Screens().OnEscape();
  Seconds(2);
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
}

TEST_F(Events, TheBonusWaitsAtTheHardestStagesForWhoHasWonThemAll) {
  WinAll();
  Visit(0);
  Tap("EventmodeStoryMainPanel", "OnClick_EventEnterBtn");
  Seconds(2);
  const auto* tabs = Screens().GetActiveUI("EventmodeStoryStagePanel")->object().Below<FTab>();
  // The third tab holds the hardest stages, and the bonus is offered there.
  ASSERT_EQ(Hand::Tap(tabs->kBtnList[2]->Own<PushButton>()), "");
  Seconds(0.5f);
  Tap("EventmodeStoryStagePanel", "OnBtnBonusStage");
  EXPECT_TRUE(Screens().IsActiveUI("StageDetailPopup"));
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 71001);

  // What is tapped behind it opens as it is, not as the last one before the bonus.
  Screens().HideUI("StageDetailPopup", false);
  Seconds(1);
  Tap("EventmodeStoryStagePanel", "OnClick_Slot");
  // Each difficulty lies 100 IDs further: 70001 on the first tab becomes 70001 + 2 * 100 = 70201
  // on the third.
  EXPECT_EQ(UIValue::Instance().GetValueOr(Param::StageID, 0), 70201);
  EXPECT_EQ(Screens().GetUI<UIStageDetailPopup>("StageDetailPopup")->kDifficultyTab->kSelectTab, 2);
}

TEST_F(Events, WhoseStagesAreClosedStillGiveTheirPrizes) {
  // A time between two ends: the stages are closed, while the event itself can still be entered.
  // By 2 January, used in a later test, it is over too.
  SetClock(DateTime::Of(2035, 12, 27, 12), {});
  Visit(0);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
  constexpr int kClosed = 1299;
  Tap("EventmodeStoryMainPanel", "OnClick_EventEnterBtn");
  EXPECT_EQ(Told(), Says(kClosed));
  EXPECT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_MAIN);
}

TEST_F(Events, TheBoxIsDrawnEmptyAndBeginsAnewAndStandsAfterARestart) {
  constexpr int kCoin = 3001, kPrizes = 100, kPrice = 10, kNoCoins = 3136, kRareFirst = 3133;
  Visit(0);
  Tap("EventmodeStoryMainPanel", "OnClick_EventGachaBtn");
  Seconds(2);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_STORY_GACHA);
  Tap("EventmodeStoryResetGachaPanel", "OnClick_OnceGachaBtn");
  EXPECT_EQ(Told(), Says(kNoCoins));
  // The box can't be renewed while its rare prize is still inside, and the message names that
  // prize.
  Tap("EventmodeStoryResetGachaPanel", "OnClick_resetBtn");
  EXPECT_EQ(Told(), Says(kRareFirst, {GameSupport::GetProductName({+eREWARDTYPE::CARD, 10, 1})}));

  // Enough for the whole box with a rest of 5: 100 * 10 + 5 = 1005 coins. The server gets them
  // behind the open panel, which is renewed to learn of them.
  run.server().AddItem(kCoin, kPrizes * kPrice + 5);
  Screens().GetActiveUI("EventmodeStoryResetGachaPanel")->Renewal(true);
  // Ten prizes at a time empty the box of 100 in ten rounds. The popups of each round have to be
  // closed, as the next tap needs the panel free.
  for (int draws = 0; draws < kPrizes / 10; ++draws) {
    Tap("EventmodeStoryResetGachaPanel", "OnClick_MultiGachaBtn");
    Seconds(1);
    ASSERT_TRUE(Screens().IsActiveUI("RewardListPopup"));
    Screens().GetActiveUI("RewardListPopup")->OnClickClose();
    Seconds(1);
    while (Screens().IsActiveUI("GachaGreetingsPopup")) {  // the first tap may only end the typing
      Tap("GachaGreetingsPopup", "OnClick_NextBtn");
      Seconds(1);
    }
  }
  EXPECT_EQ(run.info().GetItemIDCount(kCoin), 5);
  // The parentheses make eleven zeros, one for each kind of prize; braces would make a single 11.
  EXPECT_EQ(run.info().GetEventSetData(1)->RewardItemCount, std::vector<int>(11));

  Tap("EventmodeStoryResetGachaPanel", "OnClick_resetBtn");
  // Reads the saved data back, so the checks below prove that the new box was stored and not just
  // shown. Its counts add up to 100 again: 1 + 5 + 8 * 10 + 14.
  run.server().LoadLocalData();
  EXPECT_EQ(run.info().GetEventSetData(1)->RewardStep, 2);
  EXPECT_EQ(run.info().GetEventSetData(1)->RewardItemCount,
            (std::vector<int>{1, 5, 10, 10, 10, 10, 10, 10, 10, 10, 14}));
}

TEST_F(Events, WhatCanBeExchangedOnceIsGoneThenAndOpensItsStory) {
  constexpr int kLantern = 3002, kCoin = 3001;
  run.server().AddItem(kLantern, 200);
  run.server().AddItem(kCoin, 50);
  const std::int64_t crystals = run.Goods(eGOODSTYPE::CASH);
  Visit(1);
  Tap("EventmodeExchangeMainPanel", "OnClick_EventExchangeBtn");
  Seconds(2);
  ASSERT_EQ(Screens().PanelType(), ePANELTYPE::EVENT_CHANGE_REWARD);
  // Finds the row anew on each call and returns what the tap reports: an empty text when it went
  // through, otherwise the reason it didn't.
  const auto trade = [this](std::size_t place) {
    const auto* list = Screens().GetActiveUI("EventmodeExchangePanel")->object().Below<FList>();
    return Hand::Tap(*list->ListItem()[place].mGameObject, "OnClick_ExchangeBtn");
  };
  EXPECT_EQ(trade(2), "");
  Seconds(1);
  Screens().GetActiveUI("RewardListPopup")->OnClickClose();
  Seconds(1);
  EXPECT_NE(trade(2), "");  // its button is gone
  // The trade took 50 of the 200 lanterns and paid 50 crystals. The failed second one must have
  // changed neither.
  EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), crystals + 50);
  EXPECT_EQ(run.info().GetItemIDCount(kLantern), 150);
  run.server().LoadLocalData();
  int result = 0;
  // Asks the server directly, past the button that is gone, after its data was read back. The
  // answer arrives within the call, and it must be 1; the limit thus holds beyond the screen.
  run.server().Proc_ReqEventRewardTake(2, 1, 1, 2, [&](int answer, const PktMsgType*) { result = answer; });
  EXPECT_EQ(result, 1);

  Screens().BackBtnEvent();
  Seconds(2);
  Tap("EventmodeExchangeMainPanel", "OnClick_StoryViewBtn");
  TapCell("EventmodeExchangeStoryPopup", 1);  // still closed
  EXPECT_TRUE(Screens().IsActiveUI("EventmodeExchangeStoryPopup"));
  // The one exchange made above has opened the first story and no more.
  TapCell("EventmodeExchangeStoryPopup", 0);
  Seconds(1);
  EXPECT_TRUE(Screens().IsActiveUI("StroyPopup"));
  EXPECT_FALSE(Screens().IsActiveUI("TopPanel"));
}

TEST_F(Events, AnEventThatEndsGivesNothingMore) {
  constexpr int kCoin = 3001, kLantern = 3002, kOver = 3053;
  for (int item : {kCoin, kLantern}) run.server().AddItem(item, 50);
  Visit(0);
  Tap("EventmodeStoryMainPanel", "OnClick_EventGachaBtn");
  Seconds(2);
  // The clock moves on only after the panel is open, so the draw itself has to notice that the
  // event is over.
  SetClock(DateTime::Of(2036, 1, 2, 12), {});
  Tap("EventmodeStoryResetGachaPanel", "OnClick_OnceGachaBtn");
  EXPECT_EQ(Told(), Says(kOver));

  // The second event must be running again to be entered, so the clock goes back before Visit.
  ReleaseClock();
  Visit(1);
  Tap("EventmodeExchangeMainPanel", "OnClick_EventExchangeBtn");
  Seconds(2);
  SetClock(DateTime::Of(2036, 1, 2, 12), {});
  Tap("EventmodeExchangePanel", "OnClick_ExchangeBtn");
  EXPECT_EQ(Told(), Says(kOver));
  EXPECT_EQ(run.info().GetItemIDCount(kCoin), 50);
  EXPECT_EQ(run.info().GetItemIDCount(kLantern), 50);
}

TEST_F(Events, AnEventThatIsTakenBackLeadsOut) {
  constexpr int kNoSuchEvent = 3054;
  for (const std::size_t event : {0, 1}) {
    Visit(event);
    // A copy, because the list is emptied in the next line and put back for the second round.
    const auto known = run.info().EventSetDataList();
    run.info().EventSetDataList().clear();
    Tap(event == 0 ? "EventmodeStoryMainPanel" : "EventmodeExchangeMainPanel", "OnClick_EventEnterBtn");
    Seconds(1);
    EXPECT_EQ(Told(), Says(kNoSuchEvent));
    EXPECT_EQ(Screens().PanelType(), ePANELTYPE::STORYMAIN);
    run.info().EventSetDataList() = known;
    // Visit starts from the lobby, so each round has to return there.
    Screens().SetPanelType(ePANELTYPE::MAIN);
    Seconds(2);
  }
}

}  // namespace
