#include "game/modes/arena/WorldPVP.h"

#include "engine/base/Log.h"

REGISTER_CLASS(WorldPVP)

void WorldPVP::Init(int, eSTAGETYPE) {
  NOT_BUILT;
}
void WorldPVP::EndGame(eEventType) {
  NOT_BUILT;
}
void WorldPVP::ToLobby() {
  NOT_BUILT;
}
void WorldPVP::Surrender() {
  NOT_BUILT;
}
::Player* WorldPVP::GetCurrentPlayerTeamCharOrNull() const {
  NOT_BUILT;
  return {};
}
::Player* WorldPVP::GetCurrentOpponentTeamCharOrNull() const {
  NOT_BUILT;
  return {};
}
int WorldPVP::GetPlayerIndexByTableId(int) const {
  NOT_BUILT;
  return -1;
}
