/*
 * Lets a test visit the facilities of the lobby. Levels and running work are written straight into
 * the player's facility data, and the clock stands where MinutesLater puts it, so a test can begin
 * with a facility that is built and busy. The screens are then reached by taps, as in GoTo,
 * BeginTraining and TakeResult, or by Enter, which moves there directly.
 */
#pragma once
#include "engine/audio/SoundSource.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "tests/support/LobbyVisit.h"

// A lobby whose facilities have their rooms.
class FacilityVisit : public LobbyVisit {
 protected:
  static constexpr int kTraining = 1, kForge = 3, kWorkshop = 6;  // the first of three places each

  FacilityVisit() {
    OpenPackages({"room", "effect", "etc"});
    Lobby::Instance().SetBackGround(Tables::Game().FindLobbyTheme(1));
    MinutesLater(0);
  }
  // Counts from a fixed noon, not from the last call: 30 and then 10 leaves the clock at 12:10.
  static void MinutesLater(double minutes) { SetClock(DateTime::Of(2026, 12, 24, 12).AddMinutes(minutes), {}); }

  std::shared_ptr<FacilityData> Facility(int id) { return run.info().GetFacilityData(id); }
  void Build(int id, int level) {
    // ParentsID decides, so one call sets all places that belong to that facility, whatever their
    // own ids are.
    for (const auto& each : run.info().FacilityList())
      if (each->TableData->ParentsID == id) each->Level = level;
  }
  void Work(int id, std::int64_t on = 1) {
    Facility(id)->Stats = +eFACILITYSTATS::USE;
    Facility(id)->Selete = on;
    // RemainTime holds the moment at which the work ends, not a duration.
    Facility(id)->RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(60);
  }
  // As a player goes: the menu of facilities, a button, the door.
  void GoTo(int button) {
    Tap("MainPanel", "OnClick_MenuBtn");
    Seconds(0.5f);
    Tap("MainPanel", "OnClick_FacilityBtn", button);
    Seconds(4);
  }
  void BeginTraining() {
    Tap("FacilityPanel", "OnClick_Confirm");
    TapCell("CharSeletePopup", 0);
    Tap("CharSeletePopup", "OnClick_SeleteBtn");
    Seconds(1);
    ASSERT_EQ(Facility(kTraining)->Stats, +eFACILITYSTATS::USE);
  }
  void TakeResult() {
    // The button must be missing at first, so this has to run right after the popup opens.
    EXPECT_FALSE(Offers("FacilityResultPopup", "OnClick_CloseBtn")) << "it is still counting";
    Seconds(2.5f);
    Tap("FacilityResultPopup", "OnClick_CloseBtn");
    Seconds(0.5f);
    EXPECT_FALSE(Screens().IsActiveUI("FacilityResultPopup"));
  }
  int Experience() { return run.info().CharList().front()->Exp; }
  LobbyFacility& Enter(int id) {
    Lobby::Instance().MoveToFacility(id);
    Seconds(0.2f);
    return *Lobby::Instance().GetLobbyFacility(id);
  }
  static int Objects() {
    int objects = 0;
    Scenes::VisitRoots([&](SceneObject& root) {
      // The count is positive after the increment, so the callback answers true for each object.
      root.VisitBranch([&](SceneObject&) { return ++objects > 0; });
      return true;
    });
    return objects;
  }
  static std::string Shown(const std::vector<Ref<SceneObject>>& objects) {
    std::string shown;
    for (const Ref<SceneObject>& each : objects) shown += each->Live() ? '1' : '0';
    return shown;
  }
};
