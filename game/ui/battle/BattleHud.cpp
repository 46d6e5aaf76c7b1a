/*
 * Asks the current world at each call which screen shows the fight; without a world there is none,
 * and nothing counts as shown.
 */
#include "game/ui/battle/BattleHud.h"

#include "game/battle/world/World.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/ui/battle/UIGamePlayPanel.h"

Component* BattleHud() {
  const World* world = World::Current();
  if (!world) return nullptr;
  if (world->StageType == eSTAGETYPE::STAGE_PVP) return world->UIPVP.get();
  return world->UIPlay.get();
}
bool BattleHudShown() {
  const Component* hud = BattleHud();
  return hud && hud->object().Live();
}
