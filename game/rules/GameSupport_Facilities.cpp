/*
 * Works out how long the work of a facility takes, what it yields and how many speed items would
 * finish it, and turns times into text. A helping card acts in two ways: its grade and level cut
 * the time by a percentage, and its option adds a rate when it suits the kind of facility. The
 * table of kinds links each effect type to that option and to an icon.
 */
#include <algorithm>
#include <cmath>

#include "game/data/CardData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

// Texts
constexpr int kWhiteClock = 232;

// The effect type is the key. A facility whose type has no entry gets no option rate and an empty
// icon name.
struct FacilityKind {
  std::string_view effectType;
  std::string_view cardOption;  // the one that helps here
  const char* icon;
};
static constexpr FacilityKind kKinds[] = {
    {"FAC_CHAR_EXP", "SptSvrOpt_FacCharExpRateUp", "Facility_Combat.png"},
    {"FAC_CHAR_SP", "SptSvrOpt_FacCharSPRateUp", "Facility_Skill.png"},
    {"FAC_ITEM_COMBINE", "SptSvrOpt_FacItemTimeDown", "Facility_Item.png"},
    {"FAC_WEAPON_EXP", "SptSvrOpt_FacWpnExpRateUp", "Facility_WeaponForce.png"},
};

static const FacilityKind* KindOf(const FacilityData& facility) {
  if (!facility.TableData) return nullptr;
  for (const FacilityKind& kind : kKinds)
    if (kind.effectType == facility.TableData->EffectType) return &kind;
  return nullptr;
}

static std::shared_ptr<CardData> HelpingCard(const FacilityData& facility) {
  return facility.EquipCardUID == 0 ? nullptr : GameInfo::Instance().GetCardData(facility.EquipCardUID);
}

// The result is in percent, so callers multiply by 0.01. A ratio of 0.5 at level 20 with a base of
// 5 gives 15.
float FacilityTimeCutBy(const CardData& card) {
  const GameConfig& config = Tables::Config();
  return EntryAt(config.FacilityCardGradeSubTimeRatio, GradeOf(card)) * static_cast<float>(card.Level) +
         static_cast<float>(EntryAt(config.FacilityCardGradeBaseSubTimeRatio, GradeOf(card)));
}

float GameSupport::GetFacilityTime(const FacilityData& facilitydata, int itemcount) {
  const auto count = static_cast<float>(itemcount);
  const std::shared_ptr<CardData> card = HelpingCard(facilitydata);
  float time = count * static_cast<float>(facilitydata.GetEffectTime());
  if (facilitydata.TableData && facilitydata.TableData->EffectType == "FAC_ITEM_COMBINE") {
    // A Selete of -1 means that no recipe is chosen. The time then stays at the facility's own
    // effect time for each item.
    const GameTable::FacilityItemCombine::Param* recipe =
        facilitydata.Selete == -1 ? nullptr
                                  : Tables::Game().FindFacilityItemCombine(static_cast<int>(facilitydata.Selete));
    if (recipe) time = count * static_cast<float>(recipe->Time);
    // Two items of 600 seconds take 1200; an option rate of 0.1 leaves 1080, and a cut of 15
    // percent at the end leaves 918. For other kinds the option does not shorten the time.
    if (card) time -= time * GetFacilitySptOptValRate(facilitydata, *card);
  }
  return card ? time + time * FacilityTimeCutBy(*card) * -0.01f : time;
}

float GameSupport::GetFacilityItemCombineTime(int seconds, const FacilityData& facilitydata) {
  const auto full = static_cast<float>(seconds);
  const std::shared_ptr<CardData> card = HelpingCard(facilitydata);
  if (!card) return full;
  // The same two cuts in the opposite order. As both are factors, this changes the result by no
  // more than float rounding: 600 becomes 510 at 15 percent, then 459 at a rate of 0.1.
  const float time = full + FacilityTimeCutBy(*card) * full * -0.01f;
  return time - time * GetFacilitySptOptValRate(facilitydata, *card);
}

float GameSupport::GetFacilitySptOptValRate(const FacilityData& facilitydata, const CardData& carddata) {
  const FacilityKind* kind = KindOf(facilitydata);
  const GameTable::Card::Param* row = carddata.TableData;
  // An option meant for another kind of facility gives 0, which leaves the caller's value as it
  // is.
  if (!kind || !row || row->SptSvrOptType != kind->cardOption) return 0;
  // A fraction, not a percentage. Skill level 1 gives the base value alone; a base of 10 with 2.5
  // for each further level gives 0.15 at level 3.
  return (row->SptSvrOptIncValue * static_cast<float>(carddata.SkillLv - 1) + static_cast<float>(row->SptSvrOptValue)) /
         100;
}

int GameSupport::GetFacilityEffectValue(const FacilityData& facilitydata, bool isOptValue) {
  const int value = facilitydata.GetEffectValue();
  const std::shared_ptr<CardData> card = isOptValue ? HelpingCard(facilitydata) : nullptr;
  if (!card) return value;
  const auto whole = static_cast<float>(value);
  // Cut to a whole number after the bonus is added: 25 at a rate of 0.15 makes 28.75, and so 28.
  return static_cast<int>(GetFacilitySptOptValRate(facilitydata, *card) * whole + whole);
}

static const GameTable::Item::Param* SpeedItem() {
  return Tables::Game().FindItem([](const GameTable::Item::Param& item) {
    return item.Type == +eITEMTYPE::MATERIAL && item.SubType == +eITEMSUBTYPE::MATERIAL_FACILITY_TIME;
  });
}

int GameSupport::GetFacilityNeedSpeedItem(const FacilityData& facilitydata) {
  const GameTable::Item::Param* item = SpeedItem();
  // Also keeps the division below from a divisor of zero.
  if (!item || item->Value <= 0) return 0;
  const auto minutes = static_cast<float>(GetRemainTime(facilitydata.RemainTime).TotalMinutes());
  // Rounds up, since a part of an item cannot be used: 61 minutes with items of 30 need 3. Work
  // that is already over needs 0.
  return std::max(0, static_cast<int>(std::ceil(minutes / static_cast<float>(item->Value))));
}

int GameSupport::GetFacilitySpeedItemTableID() {
  const GameTable::Item::Param* item = SpeedItem();
  return item ? item->ID : 0;
}

std::string GameSupport::GetFacilityTimeString(float seconds) {
  // The fraction of a second is dropped. 3725 seconds give 1, 2 and 5.
  const int time = static_cast<int>(seconds);
  return Text(kWhiteClock, {time / 3600, time % 3600 / 60, time % 60});
}

std::string GameSupport::GetFacilityRemainTimeString(DateTime end, DateTime now) {
  // An end that has passed shows as zero and not as a negative time.
  const TimeSpan left = end < now ? TimeSpan{} : end - now;
  return Text(kWhiteClock, {left.hours(), left.minutes(), left.seconds()});
}

std::string GameSupport::GetFacilityIconName(const FacilityData& facilitydata) {
  const FacilityKind* kind = KindOf(facilitydata);
  return kind ? kind->icon : "";
}
