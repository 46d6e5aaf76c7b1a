#pragma once
#include <string>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct BadgeData;

// What the screens of badges have in common.

const GameTable::BadgeOpt::Param* BadgeOption(const BadgeData& badge, int slot);            // none for an empty one
float BadgeOptionPercent(const BadgeData& badge, int slot);                                 // what it adds
void ShowBadgeOptions(const std::vector<Part<UIGaugeUnit>>& lines, const BadgeData* badge,  // none: empty gauges
                      eTEXTID numbers = eTEXTID::GREEN_TEXT_COLOR);
std::string BadgeLevelText(int level);
std::string BadgeAttemptsText(int count, eTEXTID number = eTEXTID::LEVEL_MAX_TEXT_COLOR);  // to raise its level

std::shared_ptr<BadgeData> NamedBadge();  // the one that a screen was opened for, as UIValue names it
void RenewBadges();                       // on all screens that show them
