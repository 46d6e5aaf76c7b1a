/*
 * Walks through facility rooms and checks what stands, sounds and moves in them. The tests write
 * levels and work into the player's data with Build and Work, call Enter, and let scene time run
 * with Seconds before they look. Shown makes a string such as "110" of a row of objects, so that a
 * whole row is compared at once.
 */
#include "tests/support/FacilityVisit.h"

namespace {

using FacilityRoomTest = FacilityVisit;

TEST_F(FacilityRoomTest, WhatADoorHidesHappensASecondAfterItHasShut) {
  bool moved = false;
  Screens().ShowUI("MainPanel", false);
  LobbyDoorPopup::Show([&] { moved = true; }, true);
  // Counted from Show, the callback hasn't run at 1.3 s, has run at 1.8 s with the door still up,
  // and the door is gone at 2.4 s. The escape in between may neither open the door early nor lose
  // the callback.
  Seconds(1.3f);
  EXPECT_FALSE(moved);
  EXPECT_FALSE(Screens().IsActiveUI("MainPanel"));
  Screens().OnEscape();
  Seconds(0.5f);
  EXPECT_TRUE(moved);
  EXPECT_TRUE(Screens().IsActiveUI("LobbyDoorPopup")) << "it opens again, in its time";
  Seconds(0.6f);
  EXPECT_FALSE(Screens().IsActiveUI("LobbyDoorPopup"));

  LobbyDoorPopup::Show({}, false);
  Seconds(4);
  EXPECT_TRUE(Screens().IsActiveUI("LobbyDoorPopup")) << "who shut it opens it";
  Screens().HideUI("LobbyDoorPopup", true);
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("LobbyDoorPopup"));
}

TEST_F(FacilityRoomTest, AForgeShowsThePlacesThatItsLevelOpensAndWhereWorkGoesOn) {
  EXPECT_EQ(Shown(Enter(kForge).kFacilityObj), "000");
  Build(kForge, 3);
  // Each place of a forge is a facility with an id of its own, counted up from kForge.
  Work(kForge), Work(kForge + 1);
  LobbyFacility& forge = Enter(kForge);
  EXPECT_EQ(Shown(forge.kFacilityObj), "110");
  EXPECT_EQ(Shown(forge.kEffects), "110");
  // The places share one sound, which goes on while either effect is left.
  forge.DisableFacilityEffect(0);
  EXPECT_TRUE(forge.Own<SoundSource>()->Sounding());
  forge.DisableFacilityEffect(1);
  EXPECT_FALSE(forge.Own<SoundSource>()->Sounding()) << "the last one has stopped";
}

TEST_F(FacilityRoomTest, AHeroineWorksUntilHerTimeIsOver) {
  Build(kTraining, 1);
  Work(kTraining, run.info().CharList().front()->CUID);
  auto* heroine = Enter(kTraining).Below<LobbyPlayer>();
  ASSERT_TRUE(heroine);
  EXPECT_EQ(heroine->aniEvent()->curAniType(), eAnimation::Lobby_Facility_EXP);
  Seconds(3);
  // With this tolerance her height may lie between -0.02 and 0.08.
  EXPECT_NEAR(heroine->object().local().position.y, 0.03f, 0.05f) << "she stands on the floor";

  Lobby::Instance().CompleteFacility(kTraining);
  EXPECT_EQ(heroine->aniEvent()->curAniType(), eAnimation::Idle01);
  // CompleteFacility leaves her standing in the room; this call takes her away.
  Lobby::Instance().DisabledRoomEffect(kTraining, 0);
  EXPECT_FALSE(heroine->object().Live());
}

TEST_F(FacilityRoomTest, ANewPlaceAppearsBehindTheLevelThatOpensIt) {
  Build(kForge, 4);
  LobbyFacility& forge = Enter(kForge);
  Build(kForge, 5);
  // The room was entered at level 4 and still shows two places. The third is missing 1.8 s after
  // this call and stands at 3.4 s.
  forge.SetFacilityUpGrade(Facility(kForge));
  Seconds(1.8f);
  EXPECT_EQ(Shown(forge.kFacilityObj), "110");
  EXPECT_FALSE(Lobby::Instance().FacilityUpgreadFlag()) << "the player can't leave yet";
  Seconds(1.6f);
  EXPECT_EQ(Shown(forge.kFacilityObj), "111");
  Seconds(1);
  EXPECT_TRUE(Lobby::Instance().FacilityUpgreadFlag());
  EXPECT_TRUE(Screens().IsActiveUI("TopPanel"));
}

TEST_F(FacilityRoomTest, GoingRoundAndRoundLeavesNothingBehind) {
  for (int id : {1, 2, 3, 6}) Build(id, 5), Work(id, run.info().CharList().front()->CUID);
  int objects = 0;
  for (int round = 0; round < 10; ++round) {
    for (int id : {1, 2, 3, 6}) Enter(id), Seconds(1);
    EXPECT_FALSE(Lobby::Instance().kLobbyBG->Live()) << "its sun would shine in";
    Lobby::Instance().MoveToLobby();
    Seconds(1);
    // Counted after the first round, so what a first visit creates and keeps isn't taken for a
    // leftover. The nine rounds after it may add nothing.
    if (round == 0) objects = Objects();
  }
  EXPECT_EQ(Objects(), objects);
  EXPECT_TRUE(Lobby::Instance().kLobbyBG->Live());
}

}  // namespace
