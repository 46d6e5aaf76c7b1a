#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/ui/framework/FLocalizeString.h"

// How rules speak to the player.

inline std::string Text(int id, const TextArguments& arguments = {}) {
  return FLocalizeString::Instance().GetText(id, arguments);
}

void Toast(int id, const TextArguments& arguments = {});

// Refreshes screens of the lobby, those that are open.
void RenewLobby(std::initializer_list<std::string_view> screens);
