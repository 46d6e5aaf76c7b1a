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

}  // namespace
