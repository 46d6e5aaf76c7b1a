#pragma once
#include "game/data/GameClientTable.h"
#include "game/data/RecordList.h"

struct TeamCharData;

// As many different characters as the row says, each made up. The last places are filled first, the others are none.
RecordList<TeamCharData> RandomMembers(const GameClientTable::NPCCharRnd::Param& row);
