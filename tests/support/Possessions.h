#pragma once
#include <cstdint>
#include <map>
#include <string>

// What an account owns: goods and items with their number, all else one by one.
using Possessions = std::map<std::string, std::int64_t>;

Possessions OwnedNow();     // by the account model
Possessions OwnedOnDisk();  // by the preferences: what the next run will find

// "gold: 300 before, 200 now" for each that is less than before; points that refill don't count.
std::string WhatIsMissing(const Possessions& before, const Possessions& now);
