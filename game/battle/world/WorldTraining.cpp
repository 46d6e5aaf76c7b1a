/*
 * Sets up a battle whose EnemyMgr is the training room's own manager, and stops before PostInit if
 * no character is chosen or none can be created.
 */
#include "game/battle/world/WorldTraining.h"

#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/TrainingroomManager.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(WorldTraining)

void WorldTraining::Init(int tableId, eSTAGETYPE stageType) {
  Base::Init(tableId, stageType);
  ShowCursor(false);
  HideUI("BikeRaceModePanel");
  ShowUI("SkillTrainingPanel");

  const auto character = GameSupport::GetGameSeleteCharUID();
  Player = character ? GameSupport::CreatePlayer(character, false, false) : nullptr;
  if (!Player) return;
  InGameCamera->SetPlayer(Player.get());
  // Her scenes are added only if "Start" isn't there yet. It is played below without a callback,
  // so no step here waits for its end.
  if (!Player->HasDirector("Start")) Player->AddDirector();
  TrainingroomManager = Own<::TrainingroomManager>();
  if (TrainingroomManager) {
    EnemyMgr = TrainingroomManager.get();
    TrainingroomManager->Init(Player.get());
    InGameCamera->SetInitialDefaultMode();
  }
  Player->PlayDirector("Start");
  PostInit();
}
