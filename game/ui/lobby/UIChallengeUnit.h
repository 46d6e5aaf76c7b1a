#pragma once
#include "game/data/GameClientTable.h"
#include "game/ui/framework/Screen.h"

// One mission of a stage, in the stage's details and in the pause of a fight.
class UIChallengeUnit : public FUnit {
  CLASS(UIChallengeUnit, FUnit)
 public:
  Part<AtlasSprite> kIconSpr;  // it was achieved
  Part<TextLabel> kTitleLabel;

  void InitChallengeUnit(const GameClientTable::StageMission::Param* mission, bool clear);
};
DESCRIBE(UIChallengeUnit, kIconSpr, kTitleLabel)
