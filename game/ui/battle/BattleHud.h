#pragma once

class Component;

// The screen that shows the fight: the arena's own one in its bouts, else the play panel. None outside a battle.
Component* BattleHud();
bool BattleHudShown();
