#pragma once
// All row classes of GameClientTable.
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameClientTable_Stores.h"
