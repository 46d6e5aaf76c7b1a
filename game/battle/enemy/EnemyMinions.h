#pragma once
#include <vector>

#include "engine/object/Object.h"

class Enemy;

// Makes those that the enemy's row lists, for it to call later. None of them is out yet.
std::vector<Ref<Enemy>> CreateMinions(const Enemy& caller);
bool IsAnyActive(const std::vector<Ref<Enemy>>& minions);
