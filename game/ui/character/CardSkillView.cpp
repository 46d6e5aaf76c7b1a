/*
 * Fills a screen's labels with a supporter's main skill or its sub skill. The views own nothing:
 * they hold references to the screen's widgets, which must outlive them.
 */
#include "game/ui/character/CardSkillView.h"

#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/rules/GameSupport.h"
#include "game/ui/character/SkillTools.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"

void CardSkillView::Show(const CardData* card) const {
  const GameTable::Card::Param* row = card ? card->TableData : nullptr;
  // An effect name of 0 means no main skill, and the whole block is hidden.
  const bool skilled = row && row->MainSkillEffectName > 0;
  block->SwitchOn(skilled);
  if (!skilled) return;
  FLocalizeString::SetLabel(name, row->MainSkillEffectName);
  FLocalizeString::SetLabel(text, GameSupport::GetCardMainSkillDesc(*row, card->Wake));
  const std::string steps = Text(+eTEXTID::LEVEL_NOW_TEXT_COLOR, {Text(+eTEXTID::PLUS_TEXT, {card->Wake})});
  // At Wake 0 the label is emptied, so no text of an earlier card remains.
  FLocalizeString::SetLabel(wake, card->Wake > 0 ? steps : "");
  // Placed after both labels have their text, as the name's length decides where it ends.
  PlaceBehind(name, wake);
  time.Show(row->CoolTime != 0);
  FLocalizeString::SetLabel(time, Phrase::kSeconds, {row->CoolTime});
}

void CardSubSkillView::Show(const CardData& card, int skillLevel) const {
  // Unlike above, the card must have its table row here.
  FLocalizeString::SetLabel(name, card.TableData->SkillEffectName);
  FLocalizeString::SetLabel(text, GameSupport::GetCardSubSkillDesc(*card.TableData, skillLevel));
  FLocalizeString::SetLabel(level, GameSupport::GetLevelText(+eTEXTID::SKILL_LEVEL_TXT_NOW_LV, skillLevel,
                                                             GameSupport::GetMaxSkillLevelCard(), false, false));
  PlaceBehind(name, level);
}
