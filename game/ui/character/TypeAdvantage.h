#pragma once
#include <string>
#include <vector>

#include "game/data/GameTable.h"

// The characters whose ids a row of the type chart lists between commas. Unknown ones are left out.
std::vector<const GameTable::Character::Param*> CharactersIn(const std::string& ids);
