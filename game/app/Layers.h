#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// The layers of scene objects.
ENUM(eLayer, std::int32_t, Default, TransparentFX, IgnoreRaycast, AniEventEditor, Water, UI, Empty2, Empty3, Player,
     Enemy, Figure, PostProcess, BattleArea, Wall, Floor, Pick, EnvObject, EnemyClone, BattleAreaScenario, OtherObject,
     Wall_Inside, BattleAreaPortal, FacilityArea, LobbyCamera, DropItem, Projectile, RenderTarget, Director,
     PlayerClone, RenderTargetWeapon, HitBox, EnemyGate)

// Says which layers touch each other at the start of a run: all others pass through.
void SetUpLayerTable();
