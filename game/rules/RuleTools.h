#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/data/GameTable.h"
#include "game/ui/framework/FLocalizeString.h"

// What rules share: how they speak to the player, and what they ask of the account.

inline std::string Text(int id, const TextArguments& arguments = {}) {
  return FLocalizeString::Instance().GetText(id, arguments);
}

void Toast(int id, const TextArguments& arguments = {});

// Refreshes screens of the lobby, those that are open.
void RenewLobby(std::initializer_list<std::string_view> screens);

bool IsStageCleared(int stage);

// What a step of growth costs, or none when there is no such step.
const GameTable::ItemReqList::Param* CostAt(int group, int level);
bool CanPay(int group, int level);  // there is such a step, and its materials and gold are there
