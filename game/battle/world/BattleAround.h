#pragma once
#include "engine/object/Object.h"

class BaseEnemyMgr;
class InGameCamera;
class UIArenaPlayPanel;
class UIGamePlayPanel;

// The battle around a unit. Units also stand in the lobby and in figure rooms: there nobody answers, and what is told
// to a screen or to the camera is swallowed.
namespace BattleAround {
bool InArena();
Part<UIGamePlayPanel> PlayPanel();
Part<UIArenaPlayPanel> ArenaPanel();
Part<InGameCamera> Camera();
BaseEnemyMgr* Enemies();                      // none where there is no battle
bool IsTutorialAt(int state, int step = -1);  // one of the tutorial's battles has come so far; -1: any step
}  // namespace BattleAround
