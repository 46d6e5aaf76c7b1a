/*
 * Plays facility work with the player's own buttons and a clock that is moved by hand: begun,
 * hastened, stopped and finished, and the ways from one facility to the next. Build and GoTo set
 * the stage, BeginTraining starts the work, and MinutesLater moves the time, mostly followed by
 * Seconds so that the open screen takes note of it. What the player is told is read with Told and
 * compared with the text that Says gives for an id. Experience is compared by its difference, so
 * the value she starts with doesn't matter.
 */
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/NoticePopup.h"
#include "tests/support/FacilityVisit.h"

namespace {

using FacilityTest = FacilityVisit;

TEST_F(FacilityTest, AnHourOfTrainingBringsExperience) {
  Build(kTraining, 1);
  GoTo(0);
  ASSERT_TRUE(Screens().IsActiveUI("FacilityPanel"));
  BeginTraining();
  EXPECT_FALSE(Screens().IsActiveUI("CharSeletePopup"));
  EXPECT_TRUE(Lobby::Instance().GetLobbyFacility(kTraining)->Below<LobbyPlayer>()) << "she is at it";

  const int before = Experience();
  MinutesLater(59);
  Seconds(0.2f);
  Tap("FacilityPanel", "OnClick_Confirm");  // says stop now, and asks first
  ASSERT_TRUE(Screens().IsActiveUI("MessagePopup"));
  Tap("MessagePopup", "OnClickNo");
  MinutesLater(60);
  Seconds(0.5f);
  // The same button that asked at 59 minutes now hands over the result without a question.
  Tap("FacilityPanel", "OnClick_Confirm");
  EXPECT_EQ(Experience() - before, 300);
  EXPECT_EQ(Facility(kTraining)->Stats, +eFACILITYSTATS::WAIT);

  // Popups left over from the result go first, so that the escape reaches the facility screen and
  // leads out of it.
  Screens().HideAll(FComponent::TYPE::Popup, false);
  Screens().OnEscape();
  Seconds(4);
  EXPECT_TRUE(Screens().IsActiveUI("MainPanel")) << "and out again";
}

TEST_F(FacilityTest, WorkCanBeHastenedOrStopped) {
  constexpr int kStopped = 3027, kTooFew = 3003;
  Build(kTraining, 1);
  GoTo(0);
  BeginTraining();
  Tap("FacilityPanel", "OnClick_SpeedUpBtn");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Told(), Says(kTooFew));

  const int item = GameSupport::GetFacilitySpeedItemTableID();
  const int needed = GameSupport::GetFacilityNeedSpeedItem(*Facility(kTraining));
  // The items lie in two stacks, needed - 1 here and 2 in the copy below, which makes needed + 1.
  // Neither the larger need nor the rest may be lost between them: one item is left at the end.
  run.server().AddItem(item, needed - 1);
  run.info().ItemList().push_back(std::make_shared<ItemData>(*run.info().GetItemData(item)));  // another stack
  run.info().ItemList().back()->ItemUID = 1;
  run.info().ItemList().back()->Count = 2;
  const int before = Experience();
  Tap("FacilityPanel", "OnClick_SpeedUpBtn");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Experience() - before, 300);
  EXPECT_EQ(run.info().GetItemIDCount(item), 1);
  TakeResult();

  BeginTraining();
  Tap("FacilityPanel", "OnClick_Confirm");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Told(), Says(kStopped));
  // before was taken ahead of the hastened work, so the difference is still its 300; the stopped
  // work has added nothing.
  EXPECT_EQ(Experience() - before, 300);
  EXPECT_FALSE(Lobby::Instance().GetLobbyFacility(kTraining)->Below<LobbyPlayer>()) << "she has gone";
}

// The cards of the forge's screen, one for each place. Other units lie below the panel as well,
// and the cards are told from them by the operation that only they answer to. FacilityItemPanel
// has to be active, since the result of GetActiveUI is used unchecked.
static std::vector<FUnit*> Places() {
  auto cards = LobbyUIManager::Instance()->GetActiveUI("FacilityItemPanel")->object().BelowAll<FUnit>();
  std::erase_if(cards, [](FUnit* unit) { return !unit->CanCall("OnClick_ItemChanegeBtn"); });
  return cards;
}

TEST_F(FacilityTest, EachPlaceOfTheForgeWorksByItself) {
  constexpr int kAtWork = 3024, kNoFreeWeapon = 3039;
  Build(kForge, 3);
  GoTo(2);
  ASSERT_TRUE(Screens().IsActiveUI("FacilityItemPanel"));
  const auto cards = Places();
  // Level 3 opens two places, yet three cards are there: a closed place has its card too.
  ASSERT_EQ(cards.size(), 3u);
  EXPECT_EQ(Hand::Tap(cards[1]->object(), "OnClick_ConfirmBtn"), "");
  EXPECT_EQ(Told(), Says(kNoFreeWeapon)) << "each heroine keeps one";

  for (int place : {0, 1}) {
    const auto weapon = Weapon(1001);
    run.info().Send_FacilityItemEquip(kForge + place, weapon->WeaponUID, 1, run.Answer());
    // The cards were gathered once, before anything was pressed, so the panel has to keep its
    // units while it renews itself.
    EXPECT_EQ(Hand::Tap(cards[place]->object(), "OnClick_ConfirmBtn"), "") << place;
    Seconds(0.3f);
    EXPECT_EQ(Facility(kForge + place)->Stats, +eFACILITYSTATS::USE) << place;
  }
  EXPECT_EQ(Shown(Lobby::Instance().GetLobbyFacility(kForge)->kEffects), "110");
  Tap("FacilityItemPanel", "OnClick_UpgradeBtn");
  EXPECT_EQ(Told(), Says(kAtWork));

  MinutesLater(61);
  Seconds(0.3f);
  EXPECT_EQ(Hand::Tap(cards[0]->object(), "OnClick_ConfirmBtn"), "");
  EXPECT_EQ(Facility(kForge)->Stats, +eFACILITYSTATS::WAIT);
  // The hour is over for both places, but the second stays in use until its own button is pressed.
  EXPECT_EQ(Facility(kForge + 1)->Stats, +eFACILITYSTATS::USE);
}

TEST_F(FacilityTest, APlaceThatIsClosedTakesNoWeaponAndGivesBackWhatLiesThere) {
  const auto weapon = Weapon(1001);
  Build(kForge, 1);
  run.info().Send_FacilityItemEquip(kForge + 1, weapon->WeaponUID, 1, run.Answer());
  EXPECT_NE(run.result, 0);
  EXPECT_EQ(Facility(kForge + 1)->Selete, 0);

  // Work puts the weapon on the place although the send above was refused. What lies there can be
  // taken back, with its 300 experience, even while the place is closed.
  Work(kForge + 1, weapon->WeaponUID);
  MinutesLater(61);
  GoTo(2);
  EXPECT_EQ(Hand::Tap(Places()[1]->object(), "OnClick_ConfirmBtn"), "");
  EXPECT_EQ(Facility(kForge + 1)->Stats, +eFACILITYSTATS::WAIT);
  EXPECT_EQ(weapon->Exp, 300);
}

TEST_F(FacilityTest, WhoLeavesForAHeroineComesBackToTheLobby) {
  Build(kTraining, 1);
  GoTo(0);
  Screens().ShowUI("FacilityResultPopup", true);
  Seconds(3);
  const CharData& heroine = *run.info().CharList().front();
  // Both notices are handed over at once and wait in line: the tap on the first opens the skill
  // tab, the tap on the second the supporter tab.
  for (const auto leadsTo : {NoticePopup::eRUNTYPE::CHARSKILL, NoticePopup::eRUNTYPE::CHARCARD})
    NoticePopup::ShowText(NoticePopup::eTYPE::SPR, "She has learnt something", "ico_Notice", leadsTo, heroine.CUID,
                          heroine.TableID);
  Seconds(1);
  Tap("NoticePopup", "OnClick_BG");
  Seconds(1);
  ASSERT_TRUE(Screens().IsActiveUI("CharInfoPanel"));
  EXPECT_FALSE(Screens().IsActiveUI("FacilityResultPopup")) << "it would lie over her";
  const auto* panel = Screens().GetUI<UICharInfoPanel>("CharInfoPanel");
  EXPECT_EQ(panel->CharinfoTab(), eCHARINFOTAB::SKILL);
  Tap("NoticePopup", "OnClick_BG");  // the next one
  Seconds(1);
  EXPECT_EQ(panel->CharinfoTab(), eCHARINFOTAB::SUPPORTER);
  // Two steps back end in the lobby and not in the training room that she left from.
  for (int step = 0; step < 2; ++step) {
    Tap("TopPanel", "OnClick_BackBtn");
    Seconds(1);
  }
  EXPECT_TRUE(Screens().IsActiveUI("MainPanel"));
  EXPECT_TRUE(Lobby::Instance().kLobbyBG->Live());
  EXPECT_FALSE(Lobby::Instance().GetLobbyFacility(kTraining)->object().Live());
}

TEST_F(FacilityTest, WorkThatEndsWhileThePlayerThinksBringsItsResult) {
  Build(kTraining, 1);
  GoTo(0);
  BeginTraining();
  const int before = Experience();
  Tap("FacilityPanel", "OnClick_Confirm");
  // The hour ends while the question is open. Yes was meant to stop the work, but what counts is
  // the state at the moment of the tap, so the result comes.
  MinutesLater(60);
  Tap("MessagePopup", "OnClickYes");  // to stop it
  EXPECT_EQ(Experience() - before, 300);
  TakeResult();
}

TEST_F(FacilityTest, OneFacilityLeadsToTheNext) {
  Build(kTraining, 1);
  GoTo(0);
  Tap("FacilityPanel", "OnClick_MoveFacility", 2);
  Seconds(4);
  EXPECT_FALSE(Screens().IsActiveUI("FacilityPanel"));
  ASSERT_TRUE(Screens().IsActiveUI("FacilityItemPanel"));
  EXPECT_FALSE(Offers("FacilityItemPanel", "OnClick_UpgradeBtn")) << "it isn't built yet";
  EXPECT_FALSE(Offers("FacilityItemPanel", "OnClick_ActiveBtn")) << "and the account's level is too low";
  run.info().UserData().Level = 5;
  // The level alone changes nothing on the screen; the button is offered once the panel is
  // renewed.
  Screens().Renewal("FacilityItemPanel");
  EXPECT_TRUE(Offers("FacilityItemPanel", "OnClick_ActiveBtn"));
  Tap("FacilityItemPanel", "OnClick_MoveFacility", 0);
  Seconds(4);
  EXPECT_TRUE(Screens().IsActiveUI("FacilityPanel"));
  EXPECT_FALSE(Screens().IsActiveUI("FacilityItemPanel"));
}

}  // namespace
