#pragma once
#include "game/data/GameTable.h"
#include "game/state/GameInfo.h"

// What the arena asks of the player before a battle, and what its season brings.

const GameTable::ArenaGrade::Param* OwnArenaGrade();             // a new account has none yet, and plays in the first
int ArenaCoinBuffPrice();                                        // in gold; badges lower it
std::vector<const GameTable::Random::Param*> LastArenaReward();  // for one of the first places, else for the grade

// Asks the server for an opponent, if gold and team suffice. What is missing is said.
void SearchArenaOpponent(OnReceiveCallBack callback);
