#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/data/GameTable.h"

struct CardBookData;

// What the screens that use items up and open boxes have in common: a new heroine is shown first, then all that came
// out, and supporters who are new say hello.

void AskToUse(const GameTable::Item::Param& row, std::function<void()> yes, const std::string& more = "");
std::vector<CardBookData> KnownSupporters();        // ask before the request: who comes later is new
void AfterNewHeroine(std::function<void()> then);   // at once, unless the last rewards hold one
void ShowOpened(std::vector<CardBookData> known);   // the last rewards
void PlayOpening(std::vector<CardBookData> known);  // the same, behind a scene of its own
void RenewInventory();
