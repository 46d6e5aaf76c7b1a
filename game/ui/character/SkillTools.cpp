/*
 * Finds a heroine's passive skills in her record and a skill's conditions in the tables, and draws
 * the conditions as marks. ConditionsOf gives the rows, the caller's isMet judges them and
 * CardKindOf picks the sprite.
 */
#include "game/ui/character/SkillTools.h"

#include <algorithm>

#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/framework/FLocalizeString.h"

const PassiveData* LearntSkill(const CharData& character, int skill) {
  const auto found = std::ranges::find(character.PassvieList, skill, &PassiveData::SkillID);
  return found == character.PassvieList.end() ? nullptr : &*found;
}

const PassiveData* EquippedSkill(const CharData& character, int slot) {
  return LearntSkill(character, character.EquipSkill[static_cast<std::size_t>(slot)]);
}

std::vector<const SkillRow*> ConditionsOf(int skill) {
  return Tables::Game().FindAllCharacterSkillPassive([skill](const SkillRow& row) {
    return row.ParentsID == skill && row.Type == +eCHARSKILLPASSIVETYPE::CONDITION_SKILL;
  });
}

int CardKindOf(const SkillRow& condition) {
  // Types run in threes: 1 to 3 stay, and 4 to 6 become 1 to 3 again, as 4 gives (4 + 2) % 3 + 1 =
  // 1.
  constexpr int kAnyCards = 7, kTypes = 3;
  return condition.CondType == kAnyCards ? 0 : (condition.CondType + kTypes - 1) % kTypes + 1;
}

void ShowConditions(const std::vector<Part<AtlasSprite>>& met, const std::vector<Part<AtlasSprite>>& missed, int skill,
                    const std::function<bool(const SkillRow&)>& isMet) {
  const std::vector<const SkillRow*> rows = ConditionsOf(skill);
  const auto show = [&](const Part<AtlasSprite>& mark, std::size_t i, bool wanted) {
    // Mark i of either list stands for row i, so a condition lights one of its two marks, and
    // marks past the last row are hidden.
    const bool shown = i < rows.size() && isMet(*rows[i]) == wanted;
    mark.Show(shown);
    if (shown) mark->sprite = FLocalizeString::Filled("SkillSlot_{0}_{1}", {CardKindOf(*rows[i]), wanted ? 1 : 0});
  };
  for (std::size_t i = 0; i < met.size(); ++i) show(met[i], i, true);
  for (std::size_t i = 0; i < missed.size(); ++i) show(missed[i], i, false);
}

// The name needs its text first, for its width counts: at x 20 and 80 wide, it puts the value at
// 110.
void PlaceBehind(const Part<TextLabel>& name, const Part<TextLabel>& value) {
  constexpr float kGap = 10;
  const float x = name->object().local().position.x + name->TextSize().x + kGap;
  value->object().SetLocalPosition({x, value->object().local().position.y, 0});
}
