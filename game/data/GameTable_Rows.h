#pragma once
// All row classes of GameTable.
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GameTable_Stores.h"
