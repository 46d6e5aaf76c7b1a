/*
 * Adds only the closing PostInit to what World sets up.
 */
#include "game/battle/world/WorldTestScene.h"

REGISTER_CLASS(WorldTestScene)

void WorldTestScene::Init(int tableId, eSTAGETYPE stageType) {
  Base::Init(tableId, stageType);
  PostInit();
}
