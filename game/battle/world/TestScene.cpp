#include "game/battle/world/TestScene.h"

#include "engine/base/Log.h"
#include "game/battle/world/EnvObject.h"

REGISTER_CLASS(TestScene)

void TestScene::Init() {
  NOT_BUILT;
}
void TestScene::Active() {
  NOT_BUILT;
}
void TestScene::AddStageBOSet(int) {
  NOT_BUILT;
}
std::vector<Vec3> TestScene::GetEdgePoints() {
  NOT_BUILT;
  return {};
}
