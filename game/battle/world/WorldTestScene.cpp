#include "game/battle/world/WorldTestScene.h"

#include "engine/base/Log.h"

REGISTER_CLASS(WorldTestScene)

void WorldTestScene::Init(int, eSTAGETYPE) {
  NOT_BUILT;
}
