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
  static constexpr int kTraining = 1, kForge = 3;  // the first of three places to forge

  FacilityVisit() {
    const auto packages = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
    for (const char* name : {"room", "effect", "etc"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(packages / name));
    Lobby::Instance().SetBackGround(Tables::Game().FindLobbyTheme(1));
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
