#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/FLocalizeString.h"

struct CardData;
struct CharData;

// What rules share: how they speak to the player, and what they ask of the account.

inline std::string Text(int id, const TextArguments& arguments = {}) {
  return FLocalizeString::Instance().GetText(id, arguments);
}

void Toast(int id, const TextArguments& arguments = {});

// Refreshes screens of the lobby, those that are open.
void RenewLobby(std::initializer_list<std::string_view> screens);

bool IsStageCleared(int stage);
bool IsArenaRankReached();  // and tells which rank is needed

inline bool IsArena(eContentsPosKind place) {
  return place == eContentsPosKind::ARENA || place == eContentsPosKind::ARENA_TOWER;
}

RecordList<CardData> CardsOf(const CharData& character);  // of the account, by slot

// The skill that each character has beside those it learns.
constexpr int ExtraSkillOf(int character) {
  return character * 1'000 + 301;
}
