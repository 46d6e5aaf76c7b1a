#include "game/modes/arena/WorldPVP.h"

#include "engine/base/Log.h"
#include "engine/render/SceneCamera.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"

REGISTER_CLASS(WorldPVP)

WorldPVP::WorldPVP() : PlayerChars(kFighters), OpponentChars(kFighters) {}
WorldPVP::~WorldPVP() = default;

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
void WorldPVP::OnFrame() {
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
bool WorldPVP::StartCheer(sUITeamInfo&, const Part<TextLabel>&) {
  NOT_BUILT;
  return {};
}
