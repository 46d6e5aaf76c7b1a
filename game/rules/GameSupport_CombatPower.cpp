/*
 * Computes the combat power of a character, picks gems for the open sockets of a weapon and finds
 * the character chosen for play. For combat power, each entry point gathers its pieces into a
 * PowerParts, and PowerOf adds them up, so the formula exists once. The entry points differ in
 * their sources: the account's records, a team's own records, or a mix of both. The gem functions
 * work on lists of the caller, which they extend.
 */
#include <algorithm>

#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"

using Stats = GameSupport::Stats;

// ---- Combat power: a sum of stats, learnt skills, and the skills and gem options of what is carried. Each part is a
// whole number.

struct PowerParts {
  // The character and the weapon are borrowed, so a PowerParts must not outlive them. Cards and
  // gems are matched to their slots by index, with null for an empty one.
  const CharData& character;
  Stats total{};
  RecordList<CardData> cards;  // by slot
  const WeaponData* weapon{};  // the main one
  RecordList<GemData> gems;    // by its sockets
  bool arena{};
};

static float Whole(float value) {
  // Cuts towards zero. Since each part is cut before the sum, 10.6 and 5.7 make 15 and not 16.
  return static_cast<float>(static_cast<int>(value));
}

static float OfStats(const Stats& total) {
  const BattleConfig& config = Tables::Battle();
  // Matched by index with the totals, so both must keep the order HP, ATK, DEF, CRI. With a base
  // of 1, a total of 250 and a divisor of 100 add 2.
  const float divisors[] = {config.CombatPowerHPMag, config.CombatPowerATKMag, config.CombatPowerDEFMag,
                            config.CombatPowerCRIMag};
  float power = 0;
  for (std::size_t i = 0; i < total.size(); ++i)
    power += Whole(config.CombatPowerBaseMag * static_cast<float>(total[i]) / divisors[i]);
  return power;
}

static float OfPassives(const CharData& character, bool arena) {
  const BattleConfig& config = Tables::Battle();
  float levels = 0;
  for (const GameTable::CharacterSkillPassive::Param& skill : Tables::Game().CharacterSkillPassives) {
    // Skills of other characters, and types other than 0 and 1, add nothing.
    if (skill.CharacterID != character.TableID || skill.Type < 0 || skill.Type > 1) continue;
    auto learnt = std::ranges::find(character.PassvieList, skill.ID, &PassiveData::SkillID);
    if (learnt != character.PassvieList.end()) levels += static_cast<float>(learnt->SkillLevel);
  }
  // The rate applies to the sum of all levels, before the one cut to a whole number.
  if (arena) levels *= config.ArenaCharSkillOptRate;
  return Whole(levels * config.CombatPowerBaseMag * config.CombatPowerCharSkillMag);
}

static float OfSkill(float factor, int skillLv, const std::vector<float>& rates, int grade) {
  return Whole(factor * (Tables::Battle().CombatPowerBaseMag * static_cast<float>(skillLv)) * RateAt(rates, grade));
}

// Reads parts.weapon without a test, so PowerOf calls it only once it knows that there is a
// weapon.
static float OfGemOptions(const PowerParts& parts) {
  const BattleConfig& config = Tables::Battle();
  float options = 0;
  for (std::size_t i = 0; i < std::min(parts.gems.size(), parts.weapon->SlotGemUID.size()); ++i) {
    // A gem record counts only while its socket holds a uid, and a uid only when its record was
    // found.
    if (parts.weapon->SlotGemUID[i] == 0 || !parts.gems[i]) continue;
    // Options of 0 or less are skipped, so a negative one cannot lower the power.
    for (int value : parts.gems[i]->RandOptValue)
      if (value >= 1) options += static_cast<float>(value);
  }
  if (parts.arena) options *= config.ArenaGemOptRate;
  return Whole(options * config.CombatPowerBaseMag * config.CombatPowerGemOptMag);
}

static int PowerOf(const PowerParts& parts) {
  const BattleConfig& config = Tables::Battle();
  float power = OfStats(parts.total) + OfPassives(parts.character, parts.arena);
  for (std::size_t i = 0; i < std::min(parts.cards.size(), parts.character.EquipCard.size()); ++i)
    if (const CardData* card = parts.cards[i].get())
      power +=
          OfSkill(config.CombatPowerSptSkillMag, card->SkillLv, config.CombatPowerSptSkillRateByGrade, GradeOf(*card));
  // Without a main weapon, stats, passives and cards still count. The parts are whole already, so
  // the cast drops no fraction.
  if (!parts.weapon) return static_cast<int>(power);
  const float weapon = OfSkill(config.CombatPowerWpnSkillMag, parts.weapon->SkillLv,
                               config.CombatPowerWpnSkillRateByGrade, GradeOf(*parts.weapon));
  return static_cast<int>(power + weapon + OfGemOptions(parts));
}

static Stats AccountTotals(const CharData& character, eWeaponSlot slot) {
  return {GameSupport::GetTotalHP(character, slot), GameSupport::GetTotalATK(character, slot),
          GameSupport::GetTotalDEF(character, slot), GameSupport::GetTotalCRI(character, slot)};
}

int GameSupport::GetCombatPower(const CharData& chardata, eWeaponSlot wpnSlot, eContentsPosKind contPos) {
  GameInfo& info = GameInfo::Instance();
  const std::shared_ptr<WeaponData> weapon = info.GetWeaponData(chardata.EquipWeaponUID);
  // The shared pointer above lives until PowerOf has returned, which keeps the bare pointer in
  // parts valid.
  PowerParts parts{chardata, AccountTotals(chardata, wpnSlot), {}, weapon.get(), {}, IsArena(contPos)};
  // Empty sockets get a null gem in the loop below, because leaving them out would shift the later
  // gems away from their sockets.
  parts.cards = CardsOf(chardata.EquipCard);
  if (weapon)
    for (Uid uid : weapon->SlotGemUID) parts.gems.push_back(uid != 0 ? info.GetGemData(uid) : nullptr);
  return PowerOf(parts);
}

int GameSupport::GetCombatPower(const TeamCharData* teamchardata, eWeaponSlot wpnSlot) {
  if (!teamchardata || !teamchardata->CharData) return 0;
  const CharData& character = *teamchardata->CharData;
  // The totals are read through the character, but cards, weapon and gems come from the team. The
  // arena flag is left out and stays false, so no arena rate applies.
  return PowerOf({character, AccountTotals(character, wpnSlot), teamchardata->CardList,
                  teamchardata->MainWeaponData.get(), teamchardata->MainGemList});
}

// The weapon slot is ignored, as both weapons go into the totals explicitly. The sub weapon counts
// there alone; skill and gem options are taken from the main one.
int GameSupport::GetEnemyCombatPower(const TeamCharData& teamCharData, eWeaponSlot, eContentsPosKind contPos) {
  if (!teamCharData.CharData) return 0;
  const CharData& character = *teamCharData.CharData;
  const WeaponData* weapon = teamCharData.MainWeaponData.get();
  const WeaponData* subWeapon = teamCharData.SubWeaponData.get();
  const RecordList<CardData>& cards = teamCharData.CardList;
  const RecordList<GemData>&gems = teamCharData.MainGemList, &subGems = teamCharData.SubGemList;
  const Stats total{GetTotalHP(character, weapon, subWeapon, cards, gems, subGems),
                    GetTotalATK(character, weapon, subWeapon, gems, subGems),
                    GetTotalDEF(character, weapon, subWeapon, cards, gems, subGems),
                    GetTotalCRI(character, weapon, subWeapon, gems, subGems)};
  return PowerOf({character, total, cards, weapon, gems, IsArena(contPos)});
}

static std::string PowerText(int power) {
  return FLocalizeString::Instance().GetText(eTEXTID::GOODSTEXT, {power});
}
std::string GameSupport::GetCombatPowerString(const CharData& chardata, eWeaponSlot wpnSlot, eContentsPosKind contPos) {
  return PowerText(GetCombatPower(chardata, wpnSlot, contPos));
}
std::string GameSupport::GetCombatPowerString(const TeamCharData& teamCharData) {
  return PowerText(GetEnemyCombatPower(teamCharData, eWeaponSlot::MAIN, eContentsPosKind::ARENA_TOWER));
}

// ---- Gems for a weapon

int GameSupport::GetGemEmptySlotIdx(const WeaponData& weapondata) {
  // A uid of 0 marks an empty socket, and only open sockets are searched. The result is -1 when
  // none is left.
  const std::span<const Uid> open = OpenSockets(weapondata);
  const auto empty = std::ranges::find(open, 0);
  return empty == open.end() ? -1 : static_cast<int>(empty - open.begin());
}

// Appends the gems that are neither in a weapon nor already chosen. Ranking them is left to the
// caller.
void GameSupport::GetHiGradeColorGem(RecordList<GemData>& gems, const std::vector<Uid>& chosen) {
  GameInfo& info = GameInfo::Instance();
  for (const std::shared_ptr<GemData>& gem : info.GemList())
    if (!info.GetEquipGemWeaponData(gem->GemUID) && std::ranges::count(chosen, gem->GemUID) == 0) gems.push_back(gem);
}

int GameSupport::GetGemAutoEpuipList(const WeaponData& weapondata, std::vector<Uid>& gemuids, std::vector<int>& slots) {
  const std::span<const Uid> open = OpenSockets(weapondata);
  std::vector<int> empty;
  // Tests for the gem itself, so a socket whose uid leads to no record also counts as empty.
  for (std::size_t i = 0; i < open.size(); ++i)
    if (!GameInfo::Instance().GetGemData(open[i])) empty.push_back(static_cast<int>(i));
  if (empty.empty()) return 0;

  // The list of free gems is built anew for each socket: gemuids has grown by then, which keeps a
  // gem from being taken twice.
  for (int slot : empty) {
    RecordList<GemData> free;
    GetHiGradeColorGem(free, gemuids);
    const auto best =
        std::ranges::min_element(free, [](const std::shared_ptr<GemData>& a, const std::shared_ptr<GemData>& b) {
          // A negative result puts a before b, so the minimum is the gem that would come first in
          // a sorted list.
          return GemData::CompareFuncGradeLevel(*a, *b) < 0;
        });
    // With fewer free gems than sockets the rest stay empty. Both lists grow by one entry
    // together, so they remain paired.
    if (best == free.end()) break;
    gemuids.push_back((*best)->GemUID);
    slots.push_back(slot);
  }
  // Covers the whole list, including uids that the caller passed in.
  return static_cast<int>(gemuids.size());
}

// ---- The character chosen for play

std::shared_ptr<CharData> GameSupport::GetGameSeleteCharUID() {
  GameInfo& info = GameInfo::Instance();
  // A uid of -1 means that no character was chosen, and the main one takes its place.
  return info.SeleteCharUID == -1 ? info.GetMainChar() : info.GetCharData(info.SeleteCharUID);
}
std::shared_ptr<CharData> GameSupport::GetCharDataByUidOrNull(Uid uid) {
  return uid < 1 ? nullptr : GameInfo::Instance().GetCharData(uid);
}
std::shared_ptr<CharData> GameSupport::GetGameSeleteTableId(int tableId) {
  return GameInfo::Instance().GetCharDataByTableID(tableId);
}
