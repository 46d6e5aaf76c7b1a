#pragma once
#include <cstdint>
#include <span>
#include <string>

#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/Texts.h"

struct CardData;
struct CharData;
struct WeaponData;

// What rules share, and ask of the account.

bool IsStageCleared(int stage);
bool TakesSeveralTickets(const GameTable::Stage::Param&);     // at once, for as many rewards
bool IsArenaRankReached();                                    // and tells which rank is needed
RecordList<CardData> CardsOf(std::span<const std::int64_t>);  // by their uids, none for those that are missing

bool CanImprove(const CharData&);  // herself, her weapon or one of her cards

std::span<const std::int64_t> OpenSockets(const WeaponData&);  // the uids in them, 0 for an empty one

inline bool IsArena(eContentsPosKind place) {
  return place == eContentsPosKind::ARENA || place == eContentsPosKind::ARENA_TOWER;
}

// The skill that each character has beside those it learns.
constexpr int ExtraSkillOf(int character) {
  return character * 1'000 + 301;
}

// What a step of growth costs, or none when there is no such step.
const GameTable::ItemReqList::Param* CostAt(int group, int level);
bool CanPay(int group, int level);  // there is such a step, and its materials and gold are there

float FacilityTimeCutBy(const CardData&);  // what she takes off the time of a facility, in percent
