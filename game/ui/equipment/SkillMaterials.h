#pragma once
#include <vector>

#include "game/data/ItemData.h"

// What can raise the skill of a weapon or a supporter: spare ones of its kind, then items made for its grade.
std::vector<MatSkillData> SkillMaterials(const WeaponData& weapon);
std::vector<MatSkillData> SkillMaterials(const CardData& card);
