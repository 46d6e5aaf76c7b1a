/*
 * Tests the tutorial popup, which leads through the rows of a table, lights one part of a screen
 * and darkens the rest. The fixture puts a lesson's state where the popup looks for it, shows it
 * and lets time pass; the tests then tap the background or the lit part and check the row reached.
 * Some tests change rows of the shared tables for a while and must put the old values back, or
 * later tests would see them.
 */
#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Window.h"
#include "engine/scene/Clock.h"
#include "game/app/Config.h"
#include "game/data/AccountEnums.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/title/UITutorialPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

struct TutorialPopupTest : ScreenStage {
  TutorialPopupTest() { GameInfo::Instance().DoInitGame(false); }

  // The state goes both to the account and to UIValue, and both must be set before the popup is
  // shown. The 0.6 s let it open and become readable.
  void ShowLesson(int state) {
    user.SetTutorial(state, 1);
    UIValue::Instance().SetValue(UIValue::EParamType::TutorialState, state);
    UIValue::Instance().SetValue(UIValue::EParamType::TutorialStep, 1);
    manager->ShowUI("TutorialPopup", false);
    Seconds(0.6f);
  }
  UITutorialPopup* Popup() const { return manager->GetActiveUI<UITutorialPopup>("TutorialPopup"); }
  // Gives 0 when there is no popup or it has no row, so a failed test shows a wrong number and
  // doesn't crash.
  int Row() const { return Popup() && Popup()->TutorialData() ? Popup()->TutorialData()->ID : 0; }

  UserData& user = GameInfo::Instance().UserData();
};

TEST_F(TutorialPopupTest, ALessonOfAFeatureIsReadOnce) {
  EXPECT_TRUE(GameSupport::ShowTutorialFlag(eTutorialFlag::TIMEATTACK));
  Tap(Popup(), "OnClickBG");
  EXPECT_TRUE(Popup()) << "there is nothing to read yet";
  Seconds(0.6f);
  // The back key doesn't get the player out of a lesson: the same row is still there afterwards,
  // and only the tap that follows ends it.
  manager->OnEscape();
  ASSERT_EQ(Row(), 10031);
  Tap(Popup(), "OnClickBG");
  Seconds(1);
  EXPECT_FALSE(Popup());
  EXPECT_FALSE(GameSupport::ShowTutorialFlag(eTutorialFlag::TIMEATTACK));
}

TEST_F(TutorialPopupTest, TapsLeadFromRowToRowAndDoWhatTheyTeach) {
  ShowLesson(+eTutorialState::TUTORIAL_STATE_CardEquip);
  ASSERT_EQ(Row(), 101);
  Tap(Popup(), "OnClickBG");
  ASSERT_EQ(Row(), 102);
  EXPECT_FALSE(Popup()->kBGBtn->Live()) << "only what is lit leads on";
  Tap(Popup(), "OnClickMaskBtn");
  Seconds(0.5f);
  EXPECT_TRUE(manager->IsActiveUI("CharMainPanel"));
  EXPECT_EQ(Row(), 103);
}

TEST_F(TutorialPopupTest, WhatLessonsLightIsOnTheirScreens) {
  for (const auto& row : Tables::Client().Tutorials) {
    if (!row.Mask) continue;
    const auto* screen = FindBuiltIn<ObjectTemplate>("Screens/" + row.Popup);
    ASSERT_TRUE(screen) << row.ID << " " << row.Popup;
    // Cuts the path at the list's view, so "A/View/B" is looked up as "A". A path without a view
    // is kept whole.
    const std::string part = row.PopupObject.substr(0, row.PopupObject.find("/View/"));  // a list makes its rows later
    EXPECT_TRUE(screen->root()->Child(part)) << row.ID << ": " << row.Popup << " has no " << part;
  }
}

TEST_F(TutorialPopupTest, TheDarkAroundWhatIsLitHasNoGaps) {
  manager->ShowUI("MainPanel", false);
  ShowLesson(+eTutorialState::TUTORIAL_STATE_CardEquip);
  Tap(Popup(), "OnClickBG");
  // Gives the x of a sheet's left (-1) or right (1) edge: with its centre at -400 and a width of
  // 300, the right edge is at -250. Sheet 2 lies between 0 and 1, so its edges must meet theirs.
  const auto edge = [&](int sheet, int side) {
    const AtlasSprite& dark = *Popup()->kShadeList[sheet];
    return dark.object().local().position.x + side * dark.width / 2.0f;
  };
  ASSERT_TRUE(Popup()->kShadeList[2]->Live());
  EXPECT_NEAR(edge(0, 1), edge(2, -1), 0.001f);
  EXPECT_NEAR(edge(2, 1), edge(1, -1), 0.001f);
}

TEST_F(TutorialPopupTest, TheTextLeavesWhatIsLitInViewInAnUprightWindow) {
  manager->ShowUI("MainPanel", false);
  ShowLesson(+eTutorialState::TUTORIAL_STATE_CardEquip);
  Tap(Popup(), "OnClickBG");
  const auto text = [&] { return Popup()->kDesc->local().position.y; };
  const float usual = text();
  Window::Current().PlayerResized({720, 1280});
  Seconds(0.2f);
  auto& row = const_cast<GameClientTable::Tutorial::Param&>(*Popup()->TutorialData());
  const float lit = Popup()->kMaskBtn->object().local().position.y;
  // Moves the row's text to the height of the lit part, where it would cover it. The popup has to
  // lift it above the upper edge of the mask.
  const int place = std::exchange(row.DescPosY, static_cast<int>(lit));
  Seconds(0.1f);
  EXPECT_GT(text(), lit + row.MaskHeight / 2.0f);
  row.DescPosY = place;
  Window::Current().PlayerResized({1280, 720});
  Seconds(0.2f);
  EXPECT_EQ(text(), usual);
}

TEST_F(TutorialPopupTest, AReplyAtOnceLeavesTheNextRowReadable) {
  manager->ShowUI("MainPanel", false);
  ShowLesson(+eTutorialState::TUTORIAL_STATE_Mail);
  Tap(Popup(), "OnClickBG");
  Tap(Popup(), "OnClickMaskBtn");
  ASSERT_EQ(Row(), 115);
  EXPECT_TRUE(manager->IsActiveUI("MailBoxPopup"));
  EXPECT_TRUE(Popup()->kText->object().Live());
}

TEST_F(TutorialPopupTest, TimeRunsAgainWhateverEndsTheLesson) {
  auto& row = const_cast<GameClientTable::Tutorial::Param&>(*Tables::Client().FindTutorial(113));
  // A scale of 0 stops the game's time during the row. It is set before the lesson is shown, and
  // hiding the popup from outside must bring the scale back to 1.
  const float usual = std::exchange(row.TimeScale, 0.f);
  ShowLesson(+eTutorialState::TUTORIAL_STATE_Mail);
  EXPECT_EQ(Clock::Scale(), 0);
  manager->HideUI("TutorialPopup", false);
  EXPECT_EQ(Clock::Scale(), 1);
  row.TimeScale = usual;
}

TEST_F(TutorialPopupTest, ALessonWhoseScreenIsMissingHoldsNobody) {
  // No panel is shown beforehand, so the lit part belongs to a screen that isn't there. The tap
  // must then end the whole lesson.
  ShowLesson(+eTutorialState::TUTORIAL_STATE_SkillEquip);
  ASSERT_EQ(Row(), 601);
  Tap(Popup(), "OnClickMaskBtn");
  Seconds(1);
  EXPECT_FALSE(Popup());
  EXPECT_FALSE(GameSupport::IsTutorial());
}

}  // namespace
