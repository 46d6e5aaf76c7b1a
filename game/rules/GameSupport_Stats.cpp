/*
 * Computes the HP, ATK, DEF and CRI of weapons, cards, gems, costumes and whole characters, and
 * scales them into battle values. The four numbers travel together as Stats: the public getters
 * build a full total and pick one entry by index. For a character, weapons, gems and cards are
 * looked up from its equipped ids or handed in by the caller, gathered in an Equipment and summed
 * by one overload of TotalOf. Truncation happens at several steps, so changing the order of
 * scaling and adding can change results.
 */
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

using Stats = GameSupport::Stats;

// These positions are shared by the Stats initialisers, the loops and the eStat argument of the
// costume methods, so a new order must be applied to them all.
static constexpr std::size_t HP = 0, ATK = 1, DEF = 2, CRI = 3;

// The left side is a copy, so neither operand changes.
static Stats operator+(Stats a, const Stats& b) {
  for (std::size_t i = 0; i < a.size(); ++i) a[i] += b[i];
  return a;
}

// ---- One piece of equipment

static int WeaponStat(int base, float perLevel, int level, int wake, int skillLv) {
  const GameConfig& config = Tables::Config();
  // Wake and skill level don't add to the stat directly: each picks a rate from its own config
  // list, and GrownStat applies both to the stat grown by level.
  return GrownStat(base, perLevel, level, RateAt(config.WeaponWakeStatRate, wake),
                   RateAt(config.WeaponSkillLvStatRate, skillLv));
}
int GameSupport::GetWeaponATK(int level, int wake, int skillLv, const GameTable::Weapon::Param& tabledata) {
  return WeaponStat(tabledata.ATK, tabledata.IncATK, level, wake, skillLv);
}
int GameSupport::GetWeaponCRI(int level, int wake, int skillLv, const GameTable::Weapon::Param& tabledata) {
  return WeaponStat(tabledata.CRI, tabledata.IncCRI, level, wake, skillLv);
}

// Same calculation as for weapons, but with the card's own rate lists, so the two can be tuned
// apart.
static int CardStat(int base, float perLevel, int level, int wake, int skillLv) {
  const GameConfig& config = Tables::Config();
  return GrownStat(base, perLevel, level, RateAt(config.CardWakeStatRate, wake),
                   RateAt(config.CardSkillLvStatRate, skillLv));
}
int GameSupport::GetCardHP(int level, int wake, int skillLv, const GameTable::Card::Param& tabledata) {
  return CardStat(tabledata.HP, tabledata.IncHP, level, wake, skillLv);
}
int GameSupport::GetCardDEF(int level, int wake, int skillLv, const GameTable::Card::Param& tabledata) {
  return CardStat(tabledata.DEF, tabledata.IncDEF, level, wake, skillLv);
}

// The index here starts at 1: 1 is HP and 4 is CRI. That is one more than the positions used for
// Stats, so the two must not be mixed. Anything else gives 0.
int GameSupport::GetTypeStatusGem(int i, int level, int wake, const GameTable::Gem::Param& tabledata) {
  const float rate = RateAt(Tables::Config().GemWakeStatRate, wake);
  switch (i) {
    case 1:
      return GrownStat(tabledata.HP, tabledata.IncHP, level, rate);
    case 2:
      return GrownStat(tabledata.ATK, tabledata.IncATK, level, rate);
    case 3:
      return GrownStat(tabledata.DEF, tabledata.IncDEF, level, rate);
    case 4:
      return GrownStat(tabledata.CRI, tabledata.IncCRI, level, rate);
    default:
      return 0;
  }
}

// The share a stat keeps in the second weapon slot, by skill level, with the fraction dropped: at
// a rate of 0.25, a value of 130 counts as 32.
int GameSupport::GetWeaponStatBySubSlot(int value, int skillLv) {
  return static_cast<int>(RateAt(Tables::Config().WeaponSubSlotStatBySLV, skillLv) * static_cast<float>(value));
}
int GameSupport::GetCardStatBySubSlot(int value, int skillLv) {
  return static_cast<int>(RateAt(Tables::Config().CardSubSlotStatBySLV, skillLv) * static_cast<float>(value));
}

// ---- A weapon with its gems

static RecordList<GemData> GemsIn(const WeaponData* weapon) {
  RecordList<GemData> gems;
  if (!weapon) return gems;
  // Uid 0 is an empty slot and adds no entry, so a position in the result isn't a slot number.
  for (GameSupport::Uid uid : weapon->SlotGemUID)
    if (uid != 0) gems.push_back(GameInfo::Instance().GetGemData(uid));
  return gems;
}

static Stats StatsOf(const GemData& gem) {
  return {gem.GetGemHP(), gem.GetGemATK(), gem.GetGemDEF(), gem.GetGemCRI()};
}

static Stats TotalOf(const WeaponData* weapon, const RecordList<GemData>& gems) {
  if (!weapon) return {};
  // The weapon itself brings only ATK and CRI; HP and DEF can come only from its gems.
  Stats total{0, weapon->GetWeaponATK(), 0, weapon->GetWeaponCRI()};
  // Gems beyond the weapon's number of slots are ignored, and null entries add nothing.
  for (std::size_t i = 0; i < std::min(gems.size(), weapon->SlotGemUID.size()); ++i)
    if (gems[i]) total = total + StatsOf(*gems[i]);
  return total;
}

// The versions without a gem list use the gems now set in the weapon.
int GameSupport::GetWeaponTotalHP(const WeaponData* weapondata) {
  return GetWeaponTotalHP(weapondata, GemsIn(weapondata));
}
int GameSupport::GetWeaponTotalATK(const WeaponData* weapondata) {
  return GetWeaponTotalATK(weapondata, GemsIn(weapondata));
}
int GameSupport::GetWeaponTotalDEF(const WeaponData* weapondata) {
  return GetWeaponTotalDEF(weapondata, GemsIn(weapondata));
}
int GameSupport::GetWeaponTotalCRI(const WeaponData* weapondata) {
  return GetWeaponTotalCRI(weapondata, GemsIn(weapondata));
}
// The gems passed in count in place of those in the weapon's slots, so a caller can work out a set
// that isn't equipped.
int GameSupport::GetWeaponTotalHP(const WeaponData* weapondata, const RecordList<GemData>& gems) {
  return TotalOf(weapondata, gems)[HP];
}
int GameSupport::GetWeaponTotalATK(const WeaponData* weapondata, const RecordList<GemData>& gems) {
  return TotalOf(weapondata, gems)[ATK];
}
int GameSupport::GetWeaponTotalDEF(const WeaponData* weapondata, const RecordList<GemData>& gems) {
  return TotalOf(weapondata, gems)[DEF];
}
int GameSupport::GetWeaponTotalCRI(const WeaponData* weapondata, const RecordList<GemData>& gems) {
  return TotalOf(weapondata, gems)[CRI];
}

// ---- A character with all it carries: the weapon at hand in full, the other by its share; the first card in full, the
// others by theirs.

struct Equipment {
  // The weapons are plain pointers and not owned; the caller must keep them alive while the total
  // is computed. Callers fill the struct by position, so the order of the fields matters.
  const WeaponData* weapon{};
  const WeaponData* otherWeapon{};
  RecordList<CardData> cards;
  RecordList<GemData> gems;
  RecordList<GemData> otherGems;
};

// The total handed in already includes the other weapon's gems, so they are reduced along with it.
// Each stat is truncated separately, at the rate for that weapon's skill level.
static Stats ShareOf(const WeaponData* other, Stats total) {
  if (!other) return {};
  for (int& stat : total) stat = GameSupport::GetWeaponStatBySubSlot(stat, other->SkillLv);
  return total;
}

static Stats TotalOf(const RecordList<CardData>& cards) {
  Stats total{};
  for (std::size_t i = 0; i < cards.size(); ++i) {
    const CardData* card = cards[i].get();
    // A null card still takes up its position: if the first is missing, the second isn't promoted
    // to full value.
    if (!card) continue;
    const int hp = card->GetCardHP(), def = card->GetCardDEF();
    // With HP of 200 and 100 and a rate of 0.5 for the second card, the sum is 200 + 50 = 250.
    total[HP] += i == 0 ? hp : GameSupport::GetCardStatBySubSlot(hp, card->SkillLv);
    total[DEF] += i == 0 ? def : GameSupport::GetCardStatBySubSlot(def, card->SkillLv);
  }
  return total;
}

static Stats TotalOf(const CharData& character, const Equipment& worn) {
  Stats total{character.GetCharHP(), character.GetCharATK(), character.GetCharDEF(), character.GetCharCRI()};
  // Costume bonuses join the character's own stats in full, before the equipment is added.
  for (std::size_t i = 0; i < total.size(); ++i)
    total[i] += GameSupport::GetCostumeStat(character, static_cast<int>(i));
  return total + TotalOf(worn.weapon, worn.gems) +
         ShareOf(worn.otherWeapon, TotalOf(worn.otherWeapon, worn.otherGems)) + TotalOf(worn.cards);
}

static Stats TotalOf(const CharData& character, eWeaponSlot slot) {
  GameInfo& info = GameInfo::Instance();
  // These shared pointers keep both weapons alive while Equipment holds their raw addresses.
  std::shared_ptr<WeaponData> weapon = info.GetWeaponData(character.EquipWeaponUID);
  std::shared_ptr<WeaponData> other = info.GetWeaponData(character.EquipWeapon2UID);
  // For SUB the two trade places: the second weapon then counts in full and the first by its
  // share. The gems are fetched after the swap, so they follow their weapon.
  if (slot == eWeaponSlot::SUB) std::swap(weapon, other);
  return TotalOf(character,
                 {weapon.get(), other.get(), CardsOf(character.EquipCard), GemsIn(weapon.get()), GemsIn(other.get())});
}

// Every one of these getters computes the full total again and takes one number from it, so asking
// for four stats does the work four times.
int GameSupport::GetTotalHP(const CharData& chardata, eWeaponSlot wpnSlot) {
  return TotalOf(chardata, wpnSlot)[HP];
}
int GameSupport::GetTotalATK(const CharData& chardata, eWeaponSlot wpnSlot) {
  return TotalOf(chardata, wpnSlot)[ATK];
}
int GameSupport::GetTotalDEF(const CharData& chardata, eWeaponSlot wpnSlot) {
  return TotalOf(chardata, wpnSlot)[DEF];
}
int GameSupport::GetTotalCRI(const CharData& chardata, eWeaponSlot wpnSlot) {
  return TotalOf(chardata, wpnSlot)[CRI];
}
// This group works on equipment given by the caller and doesn't read what the character has
// equipped. Costume bonuses still come from the player's list.
int GameSupport::GetTotalHP(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                            const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                            const RecordList<GemData>& subGemData) {
  return TotalOf(chardata, {mainWeaponData, subWeaponData, listCard, mainGemData, subGemData})[HP];
}
int GameSupport::GetTotalATK(const CharData& chardata, const WeaponData* mainWeaponData,
                             const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                             const RecordList<GemData>& subGemData) {
  // Cards add only HP and DEF, so an empty card list leaves ATK unchanged. The same holds for CRI
  // below.
  return TotalOf(chardata, {mainWeaponData, subWeaponData, {}, mainGemData, subGemData})[ATK];
}
int GameSupport::GetTotalDEF(const CharData& chardata, const WeaponData* mainWeaponData,
                             const WeaponData* subWeaponData, const RecordList<CardData>& listCard,
                             const RecordList<GemData>& mainGemData, const RecordList<GemData>& subGemData) {
  return TotalOf(chardata, {mainWeaponData, subWeaponData, listCard, mainGemData, subGemData})[DEF];
}
int GameSupport::GetTotalCRI(const CharData& chardata, const WeaponData* mainWeaponData,
                             const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                             const RecordList<GemData>& subGemData) {
  return TotalOf(chardata, {mainWeaponData, subWeaponData, {}, mainGemData, subGemData})[CRI];
}

// Adds to what stats already holds, so the caller must start from zeros if it wants only the gems.
// Uids without a gem are skipped.
void GameSupport::GetGemTotalStat(std::span<const Uid> gemuids, Stats& stats) {
  for (Uid uid : gemuids)
    if (const std::shared_ptr<GemData> gem = GameInfo::Instance().GetGemData(uid)) stats = stats + StatsOf(*gem);
}
// Order matters: the first card counts in full and later ones by their share.
void GameSupport::GetCardTotalStat(std::span<const Uid> carduids, Stats& stats) {
  stats = stats + TotalOf(CardsOf(carduids));
}
void GameSupport::GetWeaponTotalStat(Uid mainuid, Uid subuid, Stats& stats) {
  GameInfo& info = GameInfo::Instance();
  const std::shared_ptr<WeaponData> weapon = info.GetWeaponData(mainuid), other = info.GetWeaponData(subuid);
  // Gems are left out of both weapons here. GetGemTotalStat can add them, but in full and without
  // the second slot's share.
  stats = stats + TotalOf(weapon.get(), {}) + ShareOf(other.get(), TotalOf(other.get(), {}));
}

// ---- Costumes

int GameSupport::GetCostumeStat(const CharData& chardata, int eStat) {
  int sum = 0;
  for (int id : GameInfo::Instance().CostumeList()) {
    const GameTable::Costume::Param* costume = Tables::Game().FindCostume(id);
    // Each listed costume of this character adds its bonus, whether or not it is being worn.
    if (costume && costume->CharacterID == chardata.TableID) sum += GetCostumePassvieStat(*costume, eStat);
  }
  return sum;
}

static Stats StatsOf(const GameTable::Costume::Param& costume) {
  return {costume.HP, costume.ATK, costume.DEF, costume.CRI};
}

bool GameSupport::IsOnCostumePassvie(const GameTable::Costume::Param& tabledata) {
  const Stats stats = StatsOf(tabledata);
  return stats[HP] + stats[ATK] + stats[DEF] + stats[CRI] > 0;
}

// Counts through the list method, so the count and the list can't disagree.
int GameSupport::GetCostumePassvieStatCount(const GameTable::Costume::Param& tabledata) {
  std::vector<int> list;
  GetCostumePassvieStatList(tabledata, list);
  return static_cast<int>(list.size());
}

void GameSupport::GetCostumePassvieStatList(const GameTable::Costume::Param& tabledata, std::vector<int>& list) {
  const Stats stats = StatsOf(tabledata);
  // Appends the positions of the stats above zero: HP 50 and CRI 5 with the rest at 0 append 0 and
  // 3. Earlier entries in the list stay.
  for (std::size_t i = 0; i < stats.size(); ++i)
    if (stats[i] > 0) list.push_back(static_cast<int>(i));
}

int GameSupport::GetCostumePassvieStat(const GameTable::Costume::Param& tabledata, int eStat) {
  const Stats stats = StatsOf(tabledata);
  // An index outside the range gives 0. The upper limit comes from eCHARABILITY, so that enum must
  // not have more entries than Stats.
  return eStat >= 0 && eStat < +eCHARABILITY::_MAX_ ? stats[eStat] : 0;
}

// ---- Into battle

static int Scaled(float factor, int stat) {
  // The fraction is dropped and not rounded: 1.5 times 33 is 49.5 and gives 49.
  return static_cast<int>(factor * static_cast<float>(stat));
}

// Keeps the fraction, unlike the overload below that takes explicit equipment: a rate of 1.5 and
// 33 HP give 49.5 here and 49 there.
float GameSupport::GetMaxHp(const CharData& chardata, eWeaponSlot wpnSlot) {
  return Tables::Battle().HPRateMag * static_cast<float>(GetTotalHP(chardata, wpnSlot));
}

// The team's bonus in percent comes later, with the caller's other changes.
float GameSupport::GetMaxHp(const CharData& chardata, const WeaponData* mainWeaponData, const WeaponData* subWeaponData,
                            const RecordList<CardData>& listCard, const RecordList<GemData>& mainGemData,
                            const RecordList<GemData>& subGemData, float /*tempHp*/) {
  return static_cast<float>(Scaled(Tables::Battle().HPRateMag, GetTotalHP(chardata, mainWeaponData, subWeaponData,
                                                                          listCard, mainGemData, subGemData)));
}

float GameSupport::GetAttackPower(const CharData& chardata, eWeaponSlot wpnSlot) {
  return static_cast<float>(Scaled(Tables::Battle().ATKRateMag, GetTotalATK(chardata, wpnSlot)));
}

float GameSupport::GetAttackPower(const CharData& chardata, const WeaponData* mainWeaponData,
                                  const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                                  const RecordList<GemData>& subGemData, float tempAtk) {
  const auto power = static_cast<float>(Scaled(
      Tables::Battle().ATKRateMag, GetTotalATK(chardata, mainWeaponData, subWeaponData, mainGemData, subGemData)));
  // tempAtk is a percentage of the power after truncation, and this last step keeps its fraction:
  // power 200 with tempAtk 15 gives 230.
  return power + tempAtk / 100 * power;
}

// Defence and critical rate stay whole numbers, truncated once after the equipment has been
// summed.
int GameSupport::GetDefenceRate(const CharData& chardata, eWeaponSlot wpnSlot) {
  return Scaled(Tables::Battle().DEFRateMag, GetTotalDEF(chardata, wpnSlot));
}
int GameSupport::GetDefenceRate(const CharData& chardata, const WeaponData* mainWeaponData,
                                const WeaponData* subWeaponData, const RecordList<CardData>& listCard,
                                const RecordList<GemData>& mainGemData, const RecordList<GemData>& subGemData) {
  return Scaled(Tables::Battle().DEFRateMag,
                GetTotalDEF(chardata, mainWeaponData, subWeaponData, listCard, mainGemData, subGemData));
}
int GameSupport::GetCriticalRate(const CharData& chardata, eWeaponSlot wpnSlot) {
  return Scaled(Tables::Battle().CRIRateMag, GetTotalCRI(chardata, wpnSlot));
}
// Takes no cards, since they carry no CRI.
int GameSupport::GetCriticalRate(const CharData& chardata, const WeaponData* mainWeaponData,
                                 const WeaponData* subWeaponData, const RecordList<GemData>& mainGemData,
                                 const RecordList<GemData>& subGemData) {
  return Scaled(Tables::Battle().CRIRateMag,
                GetTotalCRI(chardata, mainWeaponData, subWeaponData, mainGemData, subGemData));
}
