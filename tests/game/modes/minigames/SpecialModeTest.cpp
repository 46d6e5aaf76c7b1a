/*
 * Opens the lobby's popup for the special modes, changes the next game by means of an item and
 * starts one. The popups are used by taps, and the results are read from the account's data and
 * the shown texts.
 */
#include "tests/support/LobbyVisit.h"

namespace {

constexpr int kRace = 20001, kThrowing = 20002, kChangeItem = 1065;

struct SpecialMode : LobbyVisit {
  int Next() { return run.info().UserData().NextPlaySpecialModeTableID; }
};

TEST_F(SpecialMode, AnItemBringsTheOtherGame) {
  Open("SpecialModePopup", Param::StageID, kRace);
  Tap("SpecialModePopup", "OnClick_ChangeBtn");
  TapCell("SpecialModeChangePopup", 1);
  Tap("SpecialModeChangePopup", "OnClick_ChangeBtn");
  EXPECT_EQ(Told(), Says(3042)) << "she has no such item";
  EXPECT_EQ(Next(), kRace);
  Tap("ItemInfoPopup", "OnClick_BackBtn");  // which tells where to get it

  // The item arrives while the popup is open, so the popup is closed and the choice made again
  // from the start.
  run.server().AddItem(kChangeItem, 1);
  Tap("SpecialModeChangePopup", "OnClick_BackBtn");
  Seconds(0.5f);
  Tap("SpecialModePopup", "OnClick_ChangeBtn");
  TapCell("SpecialModeChangePopup", 1);
  Tap("SpecialModeChangePopup", "OnClick_ChangeBtn");
  // With the item there is a question first; only the yes spends it and changes the game.
  Tap("MessagePopup", "OnClickYes");
  Seconds(1);
  EXPECT_EQ(Next(), kThrowing);
  EXPECT_EQ(run.info().GetItemIDCount(kChangeItem), 0);
  EXPECT_FALSE(Screens().IsActiveUI("SpecialModeChangePopup"));
  // The popup beneath must show the new name without being opened again.
  auto* name = Screens().GetActiveUI("SpecialModePopup")->object().FindBelow("kModeNameLabel")->Own<TextLabel>();
  EXPECT_EQ(name->text, Says(2020002));
}

TEST_F(SpecialMode, ItsStartLeadsIntoTheGame) {
  Open("SpecialModePopup", Param::StageID, kRace);
  Tap("SpecialModePopup", "OnClick_StartBtn");
  EXPECT_EQ(run.info().SelecteStageTableId, kRace);
  EXPECT_EQ(run.info().SeleteCharUID, run.info().GetMainCharUID());
}

}  // namespace
