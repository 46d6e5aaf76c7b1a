#include "engine/audio/SoundSource.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "tests/support/LobbyVisit.h"

namespace {

class FacilityRoomTest : public LobbyVisit {
 protected:
  static constexpr int kTraining = 1, kForge = 3;  // the first of three places to forge

  FacilityRoomTest() {
    const auto packages = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
    for (const char* name : {"room", "effect", "etc"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(packages / name));
  }
  std::shared_ptr<FacilityData> Facility(int id) { return run.info().GetFacilityData(id); }
  void Build(int id, int level) {
    for (const auto& each : run.info().FacilityList())
      if (each->TableData->ParentsID == id) each->Level = level;
  }
  void Work(int id, std::int64_t on = 1) {
    Facility(id)->Stats = +eFACILITYSTATS::USE;
    Facility(id)->Selete = on;
    Facility(id)->RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(60);
  }
  LobbyFacility& Enter(int id) {
    Lobby::Instance().MoveToFacility(id);
    Seconds(0.2f);
    return *Lobby::Instance().GetLobbyFacility(id);
  }
  static std::string Shown(const std::vector<Ref<SceneObject>>& objects) {
    std::string shown;
    for (const Ref<SceneObject>& each : objects) shown += each->Live() ? '1' : '0';
    return shown;
  }
};

TEST_F(FacilityRoomTest, WhatADoorHidesHappensASecondAfterItHasShut) {
  bool moved = false;
  Screens().ShowUI("MainPanel", false);
  LobbyDoorPopup::Show([&] { moved = true; }, true);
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
  Work(kForge), Work(kForge + 1);
  LobbyFacility& forge = Enter(kForge);
  EXPECT_EQ(Shown(forge.kFacilityObj), "110");
  EXPECT_EQ(Shown(forge.kEffects), "110");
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
  EXPECT_NEAR(heroine->object().local().position.y, 0.03f, 0.05f) << "she stands on the floor";

  Lobby::Instance().CompleteFacility(kTraining);
  EXPECT_EQ(heroine->aniEvent()->curAniType(), eAnimation::Idle01);
  Lobby::Instance().DisabledRoomEffect(kTraining, 0);
  EXPECT_FALSE(heroine->object().Live());
}

TEST_F(FacilityRoomTest, ANewPlaceAppearsBehindTheLevelThatOpensIt) {
  Build(kForge, 4);
  LobbyFacility& forge = Enter(kForge);
  Build(kForge, 5);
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

}  // namespace
