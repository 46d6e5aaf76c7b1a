#pragma once
#include "game/data/GameClientTable.h"
#include "game/ui/framework/Screen.h"

// A mission of a stage, with a mark once it is cleared.
class UIChallengeUnit : public FUnit {
  CLASS(UIChallengeUnit, FUnit)
 public:
  Part<AtlasSprite> kIconSpr;
  Part<TextLabel> kTitleLabel;

  void InitChallengeUnit(const GameClientTable::StageMission::Param* mission, bool clear);
};
DESCRIBE(UIChallengeUnit, kIconSpr, kTitleLabel)
