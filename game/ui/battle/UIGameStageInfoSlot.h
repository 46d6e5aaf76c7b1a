/*
 * Declares a slot that shows one enemy from its help row; UpdateSlot does all the work, a null row
 * changes nothing, and a click has no effect.
 */
#pragma once
#include "game/data/GameClientTable.h"
#include "game/ui/framework/Screen.h"

// A kind of enemy.
class UIGameStageInfoSlot : public FSlot {
  CLASS(UIGameStageInfoSlot, FSlot)
 public:
  Part<AtlasSprite> kbgSpr;
  Part<TextLabel> kNameLabel, kDescLabel, kTypeLabel;
  Part<TextureView> kMonIconTex;

  void UpdateSlot(const GameClientTable::HelpEnemyInfo::Param* data);
  void OnClick_Slot() {}
};
DESCRIBE(UIGameStageInfoSlot, kbgSpr, kNameLabel, kDescLabel, kTypeLabel, kMonIconTex)
OPERATIONS(UIGameStageInfoSlot, OnClick_Slot)
