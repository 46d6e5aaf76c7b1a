#include "game/data/FacilityData.h"
#include "game/data/GameTableEnums.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "tests/support/LobbyGallery.h"

namespace {

TEST_F(LobbyGallery, TheDoorInMotion) {
  LobbyDoorPopup::Show({}, true);
  for (int part = 0; part < 12; ++part) {
    for (int frame = 0; frame < 3; ++frame) engine->Frame(0.06f);
    Shot("door-" + std::to_string(part));
  }
}

TEST_F(LobbyGallery, FacilitiesIdleAndAtWork) {
  LobbyGallery::Lobby()->HideAll();
  for (int room : {1, 2, 3, 6}) {
    const std::string name = "facility-" + std::to_string(room);
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 5;
    ::Lobby::Instance().MoveToFacility(room);
    Frames(2);
    Shot(name + "-idle");
    for (const auto& each : GameInfo::Instance().FacilityList()) {
      each->Stats = +eFACILITYSTATS::USE;
      each->Selete = GameInfo::Instance().CharList().front()->CUID;
      each->RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(60);
    }
    ::Lobby::Instance().MoveToFacility(room);
    for (int part = 0; part < 4; ++part) {
      Pass(part == 0 ? 3 : 5);
      Shot(name + "-work-" + std::to_string(part));
    }
  }
}

TEST_F(LobbyGallery, FacilitiesThatRise) {
  LobbyGallery::Lobby()->HideAll();
  for (int room : {2, 3}) {
    const auto facility = GameInfo::Instance().GetFacilityData(room);
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 4;
    ::Lobby::Instance().MoveToFacility(room);
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 5;
    Frames(2);
    ::Lobby::Instance().GetLobbyFacility(room)->SetFacilityUpGrade(facility);
    for (int part = 0; part < 4; ++part) {
      Frames(part == 2 ? 9 : 7);
      Shot("rising-" + std::to_string(room) + "-" + std::to_string(part));
    }
  }
}

}  // namespace
