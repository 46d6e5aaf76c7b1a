/*
 * Builds the lobby's line about the main story from the stage that GameSupport suggests, the stage
 * table and the stage remembered as last played.
 */
#include "game/ui/lobby/StoryAhead.h"

#include "game/data/GameTable_Stages.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIValue.h"

std::string StoryAhead() {
  constexpr int kGoOn = 2326;
  const int id = GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_MAIN_STORY);
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(id);
  const bool isLast = id == UIValue::Instance().GetValueOr(UIValue::EParamType::LastPlayStageID, -1);
  // A cleared stage is still named if it was the last one played.
  if (!stage || (IsStageCleared(id) && !isLast)) return Text(kGoOn);
  // Chapter 3, section 5 reads "3-5", then the name.
  return FLocalizeString::Filled("{0}-{1}  {2}", {stage->Chapter, stage->Section, Text(stage->Name)});
}
