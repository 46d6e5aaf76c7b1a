/*
 * Plays an evening in the facilities with the offline account of FacilityVisit: building,
 * training, forging and making items. Most steps go through the buttons, and some requests are
 * sent directly to see that the server itself refuses them. Each test sets up its facility with
 * Build() or an upgrade, starts the work, moves the clock with MinutesLater() and claims the
 * result. Gold, items and experience are compared before and after, so that nothing is paid or
 * given twice.
 */
#include <filesystem>

#include "game/data/BookData.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UITopPanel.h"
#include "tests/support/FacilityVisit.h"

namespace {

// An evening in the facilities, from their first level on.
class FacilityPopupTest : public FacilityVisit {
 protected:
  // High enough for the upgrades here: at level 4 the forge is refused.
  FacilityPopupTest() { run.info().UserData().Level = 5; }

  // Claims the work without the screen and returns the result, where 0 means that it was granted.
  // It can be read right after sending only because the offline server answers within the call.
  int Ask(int facility, std::int64_t item = 0) {
    run.info().Send_ReqFacilityComplete(facility, item, run.Answer());
    return run.result;
  }
  const FList& List(const char* screen) { return *Screens().GetActiveUI(screen)->object().Below<FList>(); }
  // Reads one value from each visible cell, in the order of the list. T can't be worked out from a
  // lambda, so callers have to name it, as in Shown<std::int64_t>.
  template <class T>
  std::vector<T> Shown(const char* screen, std::function<T(const UIItemListSlot&)> what) {
    std::vector<T> shown;
    for (const auto& cell : List(screen).ListItem())
      if (cell.mGameObject->Live()) shown.push_back(what(*cell.mGameObject->Own<UIItemListSlot>()));
    return shown;
  }
};

TEST_F(FacilityPopupTest, AnHoursWork) {
  const std::int64_t gold = Gold();
  GoTo(0);
  Tap("FacilityPanel", "OnClick_Active");
  Tap("FacilityUpGradePopup", "OnClick_SeleteBtn");
  EXPECT_EQ(Facility(kTraining)->Level, 1);
  EXPECT_EQ(gold - Gold(), 1000);
  EXPECT_FALSE(Screens().IsActiveUI("FacilityPanel")) << "the room shows itself";
  Seconds(4);
  ASSERT_TRUE(Screens().IsActiveUI("FacilityPanel"));

  BeginTraining();
  const int before = Experience();
  // MinutesLater() counts from one start and not from the last call: 59 and then 60 are a minute
  // apart, and 0 goes back. One minute short of the hour the claim is refused.
  MinutesLater(59);
  EXPECT_NE(Ask(kTraining), 0);
  // Work that is under way must outlast a restart, and the restart must not finish it early.
  Restart();
  EXPECT_NE(Ask(kTraining), 0);
  GoTo(0);
  EXPECT_EQ(Experience(), before);
  MinutesLater(60);
  Seconds(0.3f);
  Tap("FacilityPanel", "OnClick_Confirm");
  EXPECT_EQ(Experience() - before, 300);
  EXPECT_NE(Ask(kTraining), 0) << "once";
  TakeResult();

  BeginTraining();
  const int item = GameSupport::GetFacilitySpeedItemTableID();
  const int needed = GameSupport::GetFacilityNeedSpeedItem(*Facility(kTraining));
  // Gives exactly as many as are needed, so that 0 left over shows the right price was taken.
  run.server().AddItem(item, needed);
  Tap("FacilityPanel", "OnClick_SpeedUpBtn");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Experience() - before, 600);
  EXPECT_EQ(run.info().GetItemIDCount(item), 0);
  TakeResult();

  BeginTraining();
  // The same button gives up the work while it is still running. That brings no experience, so the
  // sum stays at two rounds of 300.
  Tap("FacilityPanel", "OnClick_Confirm");
  Tap("MessagePopup", "OnClickYes");
  EXPECT_EQ(Facility(kTraining)->Stats, +eFACILITYSTATS::WAIT);
  Seconds(4);
  BeginTraining();
  EXPECT_EQ(Experience() - before, 600);
}

TEST_F(FacilityPopupTest, AClockThatIsSetNeitherLosesNorDoublesAResult) {
  Build(kTraining, 1);
  const std::int64_t heroine = run.info().CharList().front()->CUID;
  const auto begin = [&] { run.info().Send_ReqFacilityOperation(kTraining, heroine, 1, run.Answer()); };
  const int before = Experience();
  begin();
  // Set a day ahead, the clock finishes the first hour of work at once, and the second is then
  // begun in that tomorrow.
  MinutesLater(60 * 24);  // tomorrow
  EXPECT_EQ(Ask(kTraining), 0);
  begin();
  // Seen from here the second work would end more than a day away. It is still expected to be done
  // by minute 61, yet not at once, and the two rounds give 600 together.
  MinutesLater(0);  // and back
  Seconds(1.2f);
  EXPECT_NE(Ask(kTraining), 0);
  MinutesLater(61);
  EXPECT_EQ(Ask(kTraining), 0) << "an hour is an hour";
  EXPECT_EQ(Experience() - before, 600);
}

TEST_F(FacilityPopupTest, ABuildingRisesForItsCostUpToItsLastLevel) {
  constexpr int kNoMaterials = 3003, kAtTheTop = 3007, kMaterial = 1051;
  const auto rise = [&](int id) {
    run.info().Send_ReqFacilityUpgrade(id, run.Answer());
    return run.result;
  };
  run.info().UserData().Level = 4;
  EXPECT_NE(rise(kForge), 0) << "the account's level is too low";
  run.info().UserData().Level = 5;
  EXPECT_NE(rise(kForge + 1), 0) << "a place is no building";

  Build(kForge, 4);
  GoTo(2);
  Tap("FacilityItemPanel", "OnClick_UpgradeBtn");
  Tap("FacilityUpGradePopup", "OnClick_SeleteBtn");
  EXPECT_EQ(Told(), Says(kNoMaterials));
  Tap("FacilityUpGradePopup", "OnClick_CloseBtn");
  EXPECT_TRUE(Screens().IsActiveUI("FacilityItemPanel"));

  run.server().AddItem(kMaterial, 5);
  // The choice now names the third place of the forge, but the upgrade must still go to the
  // building. All three places rise together, for one price of five materials.
  UIValue::Instance().SetValue(Param::FacilityID, kForge + 2);  // as after a choice for its last place
  Tap("FacilityItemPanel", "OnClick_UpgradeBtn");
  Tap("FacilityUpGradePopup", "OnClick_SeleteBtn");
  Seconds(6);
  for (int place : {0, 1, 2}) EXPECT_EQ(Facility(kForge + place)->Level, 5) << place;
  EXPECT_EQ(run.info().GetItemIDCount(kMaterial), 0);
  EXPECT_TRUE(Screens().IsActiveUI("FacilityItemPanel"));

  Work(kForge + 1);
  // With plenty of material in stock, the refusal can only come from the work at the second place.
  run.server().AddItem(kMaterial, 50);
  EXPECT_NE(rise(kForge), 0) << "somebody works there";
  Build(kTraining, 10);
  EXPECT_NE(rise(kTraining), 0);
  Open("FacilityUpGradePopup", Param::FacilityID, kTraining);
  Tap("FacilityUpGradePopup", "OnClick_SeleteBtn");
  EXPECT_EQ(Told(), Says(kAtTheTop));
}

TEST_F(FacilityPopupTest, HelpersThatSuitTheWorkComeFirst) {
  Build(kTraining, 1);
  std::vector<std::shared_ptr<CardData>> cards;
  for (const auto& row : Tables::Game().Cards)
    if (cards.size() < 12) cards.push_back(Card(row.ID));
  const auto hers = cards.back(), elsewhere = cards[10];
  run.info().Send_ReqApplyPosCard(hers->CardUID, run.info().CharList().front()->CUID, 0, run.Answer());
  run.info().Send_ReqFacilityCardEquip(2, elsewhere->CardUID, run.Answer());
  GoTo(0);
  Tap("FacilityPanel", "OnClick_SuppoterChanegeBtn");
  const auto list = [&] {
    return Shown<std::int64_t>("FacilityCardSeletePopup", [](const auto& slot) { return slot.carddata()->CardUID; });
  };
  const auto rate = [&](std::int64_t uid) {
    return GameSupport::GetFacilitySptOptValRate(*Facility(kTraining), *run.info().GetCardData(uid));
  };
  std::vector<std::int64_t> shown = list();
  EXPECT_EQ(shown.size(), 10u);
  EXPECT_EQ(std::ranges::count(shown, hers->CardUID) + std::ranges::count(shown, elsewhere->CardUID), 0);
  // Helpers with a rate for this facility must all stand before those without. The check after it
  // makes sure there is at least one, as a list without any would pass too.
  EXPECT_TRUE(std::ranges::is_partitioned(shown, [&](std::int64_t uid) { return rate(uid) != 0; }));
  EXPECT_NE(rate(shown.front()), 0);

  const std::int64_t chosen = shown[3];
  TapCell("FacilityCardSeletePopup", 3);
  Tap("FacilityCardSeletePopup", "OnClick_ChangeBtn");
  Seconds(0.5f);
  EXPECT_EQ(Facility(kTraining)->EquipCardUID, chosen);
  // With the helper the work takes less than the usual 60 minutes.
  EXPECT_LT(GameSupport::GetFacilityTime(*Facility(kTraining), 1), 60);
  Tap("FacilityPanel", "OnClick_SuppoterChanegeBtn");
  // The present helper moves to the front when the list is opened again, and there is no button to
  // swap it for itself.
  EXPECT_EQ(list().front(), chosen);
  EXPECT_FALSE(Offers("FacilityCardSeletePopup", "OnClick_ChangeBtn"));
  Tap("FacilityCardSeletePopup", "OnClick_RemoveBtn");
  EXPECT_EQ(Facility(kTraining)->EquipCardUID, 0);
}

TEST_F(FacilityPopupTest, AFreeWeaponIsForged) {
  Build(kForge, 3);
  const auto weapon = Weapon(1001), other = Weapon(1002);
  // Puts the second weapon into the neighbouring place, so that it may not be offered for the
  // first one.
  Facility(kForge + 1)->Selete = other->WeaponUID;
  GoTo(2);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  EXPECT_EQ(
      Shown<std::int64_t>("FacilityWeaponSeletePopup", [](const auto& slot) { return slot.weapondata()->WeaponUID; }),
      std::vector{weapon->WeaponUID})
      << "neither that of the other place nor hers";
  // No cell is tapped before this: the weapon at the front is chosen from the start.
  Tap("FacilityWeaponSeletePopup", "OnClick_ChangeBtn");
  Seconds(0.5f);
  EXPECT_EQ(Facility(kForge)->Selete, weapon->WeaponUID);
  EXPECT_EQ(Facility(kForge)->Stats, +eFACILITYSTATS::USE);
  MinutesLater(61);
  Seconds(0.3f);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  EXPECT_EQ(weapon->Exp, 500);
  TakeResult();
}

TEST_F(FacilityPopupTest, AWeaponThatIsFullyGrownShowsItsNewLookOnceAndTheBookKeepsIt) {
  const auto packages = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
  AssetBundleMgr::Instance().AddAssetBundle("director", AssetPackage::Open(packages / "director"));
  Build(kForge, 3);
  const auto weapon = Weapon(1001);
  // Everything is at its highest but for one point of experience. An hour in the forge gives 500,
  // as in the test before, so this work must bring the weapon to its end.
  weapon->Wake = GameSupport::GetWeaponMaxWake(*weapon);
  NetLocalSvr::Instance().AddWeaponExp(*weapon, GameSupport::GetRemainWeaponExpToMaxLevel(*weapon) - 1);
  // The book's entry is held from before the work, so the same entry shows the flag unset first
  // and set after.
  const auto book = run.info().GetWeaponBookData(weapon->TableID);
  EXPECT_FALSE(book->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  GoTo(2);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  Tap("FacilityWeaponSeletePopup", "OnClick_ChangeBtn");
  MinutesLater(61);
  Seconds(0.5f);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  EXPECT_TRUE(book->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV));
  Seconds(6);
  // The new look is closed first, and the result popup can be tapped only after it has gone.
  Tap("DirectorCommonPopup", "OnClick_ConfirmBtn");
  Seconds(5);
  EXPECT_FALSE(Screens().IsActiveUI("DirectorCommonPopup"));
  Tap("FacilityResultPopup", "OnClick_CloseBtn");
}

TEST_F(FacilityPopupTest, ThreeRunsOfARecipeArePaidAndPaidBackWhenCancelled) {
  constexpr int kStone = 1001, kMade = 1002, kLevelTooLow = 3047;
  Build(kWorkshop, 1);
  run.server().AddItem(kStone, 7);
  const std::int64_t gold = Gold();
  GoTo(5);
  // Reads the gold from the top panel's text, so the test sees that the display follows the refund
  // and not just the data.
  const auto shownGold = [] { return Screens().GetActiveUI<UITopPanel>("TopPanel")->kGoldGoodsUnit->kTextLabel->text; };
  const std::string goldShown = shownGold();
  const auto begin = [&] {
    Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
    // Seven stones are enough for three runs at two each, and a fourth would need eight. One stone
    // is left, and 600 gold is paid.
    Tap("FacilityItemCombinePopup", "OnClickItemCombineCountMax");
    Tap("FacilityItemCombinePopup", "OnClickItemCombineCountPlus");  // no more than he can pay for
    Tap("FacilityItemCombinePopup", "OnClick_SeleteBtn");
    Seconds(0.5f);
    EXPECT_EQ(run.info().GetItemIDCount(kStone), 1);
    EXPECT_EQ(gold - Gold(), 600);
  };
  begin();
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  Tap("MessagePopup", "OnClickYes");
  // Giving up the work returns all six stones and the gold, so the second start below finds the
  // same stock and passes the same checks.
  EXPECT_EQ(run.info().GetItemIDCount(kStone), 7);
  EXPECT_EQ(Gold(), gold);
  EXPECT_EQ(shownGold(), goldShown);
  Told();

  begin();
  // All three runs are claimed together after 30 minutes; at 29 nothing is given yet.
  MinutesLater(29);
  EXPECT_NE(Ask(kWorkshop), 0);
  MinutesLater(30);
  Seconds(0.3f);
  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  EXPECT_EQ(run.info().GetItemIDCount(kMade), 3);
  TakeResult();

  Tap("FacilityItemPanel", "OnClick_ConfirmBtn");
  // The recipe on the second tab asks for a higher level than the workshop test has set up, and is
  // refused with a message.
  Tap("FacilityItemCombinePopup", "OnClickTab", 1);
  Tap("FacilityItemCombinePopup", "OnClick_SeleteBtn");
  EXPECT_EQ(Told(), Says(kLevelTooLow));
}

TEST_F(FacilityPopupTest, TheWayThroughAllFacilitiesLeavesNothingBehind) {
  for (int id : {kTraining, 2, kForge, kWorkshop}) Build(id, 2);
  int objects = 0;
  for (int round = 0; round < 10; ++round) {
    for (int button : {0, 1, 2, 5}) {
      GoTo(button);
      Tap(button < 2 ? "FacilityPanel" : "FacilityItemPanel", button < 2 ? "OnClick_Upgrade" : "OnClick_UpgradeBtn");
      Tap("FacilityUpGradePopup", "OnClick_CloseBtn");
      Screens().OnEscape();
      Seconds(4);
      ASSERT_TRUE(Screens().IsActiveUI("MainPanel"));
    }
    // The first round may create screens that are kept for later, so objects are counted after it.
    // Nine more rounds must not add to that number.
    if (round == 0) objects = Objects();
  }
  EXPECT_EQ(Objects(), objects);
}

}  // namespace
