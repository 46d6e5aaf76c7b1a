/*
 * Shows a stage mission's description with its condition value filled in, and the icon if it is
 * cleared; a null mission leaves the unit as it was.
 */
#include "game/ui/framework/UIChallengeUnit.h"

#include "game/data/GameClientTable_Stages.h"

REGISTER_CLASS(UIChallengeUnit)

void UIChallengeUnit::InitChallengeUnit(const GameClientTable::StageMission::Param* mission, bool clear) {
  if (!mission) return;
  FLocalizeString::SetLabel(kTitleLabel, mission->Desc, {mission->ConditionValue});
  kIconSpr.Show(clear);
}
