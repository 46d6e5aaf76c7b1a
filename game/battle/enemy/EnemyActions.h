#pragma once

class Unit;

// Cut scenes see the default layer. What lies on the layers of walls and of effects stays there.
void ShowInCutScene(Unit& unit, bool shown);
