#pragma once
#include <string>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct BadgeData;

// What the screens of badges have in common.

const GameTable::BadgeOpt::Param* BadgeOption(const BadgeData& badge, int slot);             // none for an empty one
float BadgeOptionPercent(const BadgeData& badge, int slot);                                  // what it adds
void ShowBadgeOptions(const std::vector<Part<UIGaugeUnit>>& lines, const BadgeData* badge);  // none: empty gauges
std::string BadgeLevelText(int level);
std::string BadgeAttemptsText(const BadgeData& badge);  // to raise its level, that are left
