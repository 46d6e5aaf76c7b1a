/*
 * Compares a heroine's old and new level with the limits in the tables and shows a notice for each
 * thing that has come within reach. Skills are looked up in the game table, places in the lists of
 * the configuration. Each notice carries her ids and the kind of screen it leads to.
 */
#include "game/ui/framework/GrowthNotices.h"

#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/Texts.h"

using RunType = NoticePopup::eRUNTYPE;

void NoticeGrowth(const CharData& heroine, int levelBefore, int levelAfter, int skillsFrom) {
  constexpr int kNewSkillSlot = 4107, kNewSkill = 4108, kNewCardSlot = 4109, kNewWeaponSlot = 4111;
  constexpr int kLearnt = 2;  // the type of skills that are learnt
  // Limits equal to the level count as reached below, so without this check an unchanged level
  // could announce a place again.
  if (levelBefore == levelAfter || !heroine.TableData) return;
  const std::string name = Text(heroine.TableData->Name);
  const auto tell = [&](const std::string& text, RunType leadsTo) {
    NoticePopup::ShowText(NoticePopup::eTYPE::SPR, text, "ico_Notice", leadsTo, heroine.CUID, heroine.TableID);
  };
  // From level 8 to 12 a limit of 10 counts and one of 13 doesn't. Slots beyond the end of the
  // list never count.
  const auto opens = [&](const std::vector<int>& levels, std::size_t slot) {
    return slot < levels.size() && levels[slot] >= levelBefore && levels[slot] <= levelAfter;
  };

  for (const auto& skill : Tables::Game().CharacterSkillPassives) {
    if (skill.CharacterID != heroine.TableID || skill.Type != kLearnt) continue;
    // Skills she already has are not announced.
    if (std::ranges::find(heroine.PassvieList, skill.ID, &PassiveData::SkillID) != heroine.PassvieList.end()) continue;
    const GameTable::ItemReqList::Param* cost = Tables::Game().FindItemReqList(skill.ItemReqListID);
    // Skills are measured from skillsFrom instead of levelBefore. One without a row of
    // requirements gives no notice.
    if (cost && cost->LimitLevel >= skillsFrom && cost->LimitLevel <= levelAfter)
      tell(Text(kNewSkill, {name, Text(skill.Name)}), RunType::CHARSKILL);
  }

  const GameConfig& config = Tables::Config();
  const std::string mark = "UserData_SlotEffect_" + std::to_string(heroine.TableID) + "_";
  // Starts at 1, so the first entry of the list is never announced. A skill place also needs its
  // mark in the preferences: slot 2 of the heroine with table id 7 looks for
  // "UserData_SlotEffect_7_2".
  for (std::size_t slot = 1; slot <= 3; ++slot)
    if (opens(config.CharSkillSlotLimitLevel, slot) && Preferences::Has(mark + std::to_string(slot)))
      tell(Text(kNewSkillSlot, {name}), RunType::CHARSKILL);
  for (std::size_t slot = 0; slot < 3; ++slot)
    if (opens(config.CharCardSlotLimitLevel, slot)) tell(Text(kNewCardSlot, {name}), RunType::CHARCARD);
  for (std::size_t slot = 0; slot < 2; ++slot)
    if (opens(config.CharWeaponSlotLimitLevel, slot)) tell(Text(kNewWeaponSlot, {name}), RunType::CHARWEAPON);
}
