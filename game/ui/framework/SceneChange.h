#pragma once
#include <string_view>

#include "game/data/GameTable.h"
#include "game/ui/framework/UILoadingPopup.h"

// The ways from one scene into another. All lead through the loading picture.

// Whether the player may begin a stage for so many tickets: she has them, its event is open, and there is room for what
// it brings. What is missing is said.
bool MayBeginStage(const GameTable::Stage::Param& stage, int tickets);

void EnterStage(const GameTable::Stage::Param& stage);  // once the server has agreed to its start
void EnterLobby();
void EnterScene(UILoadingPopup::eLoading way, std::string_view scene, int stage = -1);
