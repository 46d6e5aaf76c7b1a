#pragma once

class Unit;

// Cut scenes see the default layer. What lies on the layers of walls and of effects stays there.
void ShowInCutScene(Unit& unit, bool shown);

// What cut scenes of enemies ask of her: she does nothing and stands on the ground.
void StopHeroine();
void PutHeroineOnGround();
