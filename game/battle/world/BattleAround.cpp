/*
 * Gives units short, null-tolerant access to the current world's panels, camera and enemy manager,
 * so that callers needn't check for a world themselves. Each call looks the world up anew and
 * keeps nothing; without one the answer is false, an empty Part or a null pointer.
 */
#include "game/battle/world/BattleAround.h"

#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePlayPanel.h"

namespace BattleAround {

bool InArena() {
  World* world = World::Current();
  return world && world->StageType == eSTAGETYPE::STAGE_PVP;
}

Part<UIGamePlayPanel> PlayPanel() {
  World* world = World::Current();
  return world ? world->UIPlay : Part<UIGamePlayPanel>();
}

Part<UIArenaPlayPanel> ArenaPanel() {
  World* world = World::Current();
  return world ? world->UIPVP : Part<UIArenaPlayPanel>();
}

Part<InGameCamera> Camera() {
  World* world = World::Current();
  return world ? world->InGameCamera : Part<InGameCamera>();
}

BaseEnemyMgr* Enemies() {
  World* world = World::Current();
  return world ? world->EnemyMgr.get() : nullptr;
}

// IsTutorialAt(0) holds at any step of state 0, whereas IsTutorialAt(0, 2) needs step 2 as well.
bool IsTutorialAt(int state, int step) {
  if (!GameSupport::IsInGameTutorial()) return false;
  const UserData& user = GameInfo::Instance().UserData();
  return user.GetTutorialState() == state && (step < 0 || user.GetTutorialStep() == step);
}

}  // namespace BattleAround
