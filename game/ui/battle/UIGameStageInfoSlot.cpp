/*
 * Fills one slot with an enemy's name, description, type, icon and grade colour.
 */
#include "game/ui/battle/UIGameStageInfoSlot.h"

#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Icons.h"

REGISTER_CLASS(UIGameStageInfoSlot)

void UIGameStageInfoSlot::UpdateSlot(const GameClientTable::HelpEnemyInfo::Param* data) {
  if (!data) return;
  const std::vector<Colour>& colours = Tables::Config().MonsterGradeColor;
  // The grade is an index: with three colours, 0 to 2 are valid, and with others the slot keeps
  // the colour it had.
  if (data->Grade >= 0 && data->Grade < static_cast<int>(colours.size()))
    kbgSpr->colour = kNameLabel->colour = colours[data->Grade];
  FLocalizeString::SetLabel(kNameLabel, data->Name);
  FLocalizeString::SetLabel(kDescLabel, data->Desc);
  FLocalizeString::SetLabel(kTypeLabel, +eTEXTID::MON_TYPE_TEXT_START + data->MonType);
  kMonIconTex->texture = LoadIcon(data->Icon);
}
