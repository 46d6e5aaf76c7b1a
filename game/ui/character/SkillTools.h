#pragma once
#include <functional>
#include <vector>

#include "engine/ui/AtlasSprite.h"
#include "engine/ui/TextLabel.h"
#include "game/data/CharData.h"

// What the screens of a heroine's skills share.
using SkillRow = GameTable::CharacterSkillPassive::Param;

const PassiveData* LearntSkill(const CharData& character, int skill);  // none when she hasn't learnt it
const PassiveData* EquippedSkill(const CharData& character, int slot);

// Some skills do more beside the right cards. The cards' type as sprites have it: 0 for those of any type.
std::vector<const SkillRow*> ConditionsOf(int skill);
int CardKindOf(const SkillRow& condition);

// A mark for each of them: in the one list when it is met, in the other when it isn't.
void ShowConditions(const std::vector<Part<AtlasSprite>>& met, const std::vector<Part<AtlasSprite>>& missed, int skill,
                    const std::function<bool(const SkillRow&)>& isMet);

// A value that follows a name of any length.
void PlaceBehind(const Part<TextLabel>& name, const Part<TextLabel>& value);
