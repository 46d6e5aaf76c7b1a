/*
 * Builds random arena opponents from the game tables, within what one NPCCharRnd row asks for.
 * RandomMembers picks the characters and has CreateArenaEnemyTeamCharData equip each one with a
 * weapon, skills, passives and cards. Badges and gems come from calls of their own, and the gem
 * list depends on no row. Levels and the badge count are texts in the row, which
 * GetNPCCharCndSplitRandomValue turns into numbers. Where the tables offer nothing to pick, the
 * result is a null entry, a shorter list or a fallback.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/rules/ArenaOpponents.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"

// ---- Chances. From nothing comes none, so that poor tables make a poorer opponent.

template <class Row>
static const Row* AnyOf(const std::vector<const Row*>& rows) {
  // Random::Whole leaves out its upper bound, so the size itself can be passed: three rows give
  // index 0, 1 or 2.
  return rows.empty() ? nullptr : rows[Random::Whole(0, static_cast<int>(rows.size()))];
}

template <class Row>
static const Row* TakeAnyOf(std::vector<const Row*>& rows) {
  const Row* row = AnyOf(rows);
  // Removing the row from the caller's list is what keeps later draws from repeating it. From an
  // empty list row is null and nothing is erased.
  std::erase(rows, row);
  return row;
}

static int AnyBetween(int lowest, int highest) {
  // Both ends can come up, hence the + 1. A range that is upside down shrinks to its lower end: 1
  // and 0 give 1.
  return Random::Whole(lowest, std::max(lowest, highest) + 1);
}

// "7", or any whole number from the first to the second of "3, 5".
int GameSupport::GetNPCCharCndSplitRandomValue(std::string_view targetValue) {
  const std::vector<std::string> parts = Split(Replaced(std::string(targetValue), " ", ""), ',');
  int lowest = 0, highest = 0;
  // A text without a comma is a fixed number and uses up no random draw. Of a longer list only the
  // first two parts count.
  if (parts.size() < 2) {
    ToNumber(Trimmed(targetValue), lowest);
    return lowest;
  }
  ToNumber(parts[0], lowest);
  ToNumber(parts[1], highest);
  return AnyBetween(lowest, highest);
}

// ---- A member with all it carries

RecordList<TeamCharData> RandomMembers(const GameClientTable::NPCCharRnd::Param& row) {
  // Characters not yet picked. Each pick is erased below, so no character stands twice in the
  // team.
  std::vector<int> left;
  for (const GameTable::Character::Param& character : Tables::Game().Characters) left.push_back(character.ID);

  std::array<int, 3> ids{};
  // Fills from the last slot backwards, the order that ArenaTeamCheckFlag asks of the player's
  // team. With CharCnt 2, slots 2 and 1 are filled and slot 0 stays 0. A CharCnt above 3 stops at
  // slot 0.
  for (int slot = 2; slot > 2 - row.CharCnt && slot >= 0 && !left.empty(); --slot) {
    auto picked = left.begin() + Random::Whole(0, static_cast<int>(left.size()));
    ids[slot] = *picked;
    left.erase(picked);
  }
  RecordList<TeamCharData> members;
  // An unfilled slot becomes a null entry, so the list keeps three entries and the index remains
  // the slot number.
  for (int id : ids) members.push_back(id < 1 ? nullptr : GameSupport::CreateArenaEnemyTeamCharData(id, row));
  return members;
}

// Returns null for an unknown character. The level has to be set before the skills are chosen,
// because both the skill choice and the level of the passives are worked out from it.
std::shared_ptr<TeamCharData> GameSupport::CreateArenaEnemyTeamCharData(int charTableId, const NPCCharRnd& npcRnd) {
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(charTableId);
  if (!row) return nullptr;
  auto member = std::make_shared<TeamCharData>();
  member->CharData = std::make_shared<CharData>();
  CharData& character = *member->CharData;
  character.TableID = charTableId;
  character.TableData = row;
  const GameTable::Costume::Param* costume =
      AnyOf(Tables::Game().FindAllCostume([charTableId](const GameTable::Costume::Param& each) {
        return each.CharacterID == charTableId && each.PreVisible != 0;
      }));
  if (costume) {
    character.EquipCostumeID = costume->ID;
    // Colours count from 0: a ColorCnt of 3 gives 0 to 2, and a ColorCnt of 0 still gives 0,
    // because AnyBetween lifts the upper end.
    character.CostumeColor = AnyBetween(0, costume->ColorCnt - 1);
  }
  character.Grade = npcRnd.CharGrade;
  character.Level = GetNPCCharCndSplitRandomValue(npcRnd.CharLv);

  // As many entries as CreateArenaDummyGemList makes, but no gem is put in here.
  member->MainGemList.resize(4);
  // Weapon and skill IDs are grouped by character in blocks of a thousand: character 12 has its
  // weapons in 12000 to 12999 and its skills to equip from 12200 on.
  const int firstId = charTableId * 1'000;
  member->MainWeaponData = CreateArenaDummyWeaponData(firstId, npcRnd, -1);

  // The skills it uses, the one chosen last first, then the one that each character has.
  const int extraSkill = ExtraSkillOf(charTableId);
  character.PassvieList.emplace_back(extraSkill, 1);
  // Lasts only if no skill is chosen below, since the loop starts at slot 0 as well and overwrites
  // it.
  character.EquipSkill[0] = extraSkill;
  std::size_t slot = 0;
  for (int skill : CreateArenaDummyCharEquipSkillList(firstId, character.Level)) {
    // Each insertion at the front pushes the earlier ones back, so skills chosen as A, B, C end up
    // as C, B, A, extra. EquipSkill keeps the order A, B, C.
    character.PassvieList.insert(character.PassvieList.begin(), PassiveData(skill, 1));
    character.EquipSkill[slot++] = skill;
  }
  AddArenaOpponentPassiveSkills(character);

  member->CardList = CreateArenaDummyCardList(npcRnd);
  // CardList has exactly three entries, with null for a missing card, so EquipCard must not be
  // longer than that.
  for (std::size_t i = 0; i < character.EquipCard.size(); ++i)
    if (member->CardList[i]) character.EquipCard[i] = member->CardList[i]->TableID;
  return member;
}

// charIdx is the first ID of the character's block, not its table ID. Returns null if no weapon is
// found.
std::shared_ptr<WeaponData> GameSupport::CreateArenaDummyWeaponData(int charIdx, const NPCCharRnd& npcRnd,
                                                                    int weaponTableID) {
  using Weapon = GameTable::Weapon::Param;
  const GameTable& tables = Tables::Game();
  const std::vector<const Weapon*> all = tables.FindAllWeapon([charIdx](const Weapon& weapon) {
    return weapon.PreVisible != 0 && weapon.ID >= charIdx && weapon.ID <= charIdx + 999;
  });
  std::vector<const Weapon*> ofGrade = all;
  std::erase_if(ofGrade, [&npcRnd](const Weapon* weapon) { return weapon->Grade != npcRnd.WpnGrade; });
  // If the character has no visible weapon of the wanted grade, any of its visible weapons will
  // do.
  const Weapon* row = AnyOf(ofGrade.empty() ? all : ofGrade);
  // A given weapon replaces the random one without a check of grade, visibility or owner. If the
  // table lacks it, the result is null, not the random pick.
  if (weaponTableID != -1) row = tables.FindWeapon(weaponTableID);
  if (!row) return nullptr;

  auto weapon = std::make_shared<WeaponData>(0, row->ID);
  weapon->Wake = npcRnd.WpnWake;
  weapon->Level = GetNPCCharCndSplitRandomValue(npcRnd.WpnLv);
  weapon->SkillLv = npcRnd.WpnSLv;
  return weapon;
}

// Three that the level allows, each with a command of its own.
std::vector<int> GameSupport::CreateArenaDummyCharEquipSkillList(int charIdx, int charLevel) {
  using Skill = GameTable::CharacterSkillPassive::Param;
  std::vector<const Skill*> open;
  // At most ten candidates, at steps of ten: 12200, 12210 and so on to 12290 for character 12.
  for (int id = charIdx + 200; id < charIdx + 300; id += 10) {
    const Skill* skill = Tables::Game().FindCharacterSkillPassive(id);
    if (!skill) continue;
    const GameTable::ItemReqList::Param* needs = Tables::Game().FindItemReqList(skill->ItemReqListID);
    // A skill without a requirement row is open at any level.
    if (!needs || needs->LimitLevel <= charLevel) open.push_back(skill);
  }
  std::vector<int> chosen;
  while (chosen.size() < 3 && !open.empty()) {
    const Skill* skill = AnyOf(open);
    chosen.push_back(skill->ID);
    // Drops the chosen skill and its rivals for the same command, so the loop always gets nearer
    // its end. With commands 1, 1 and 2 open, only two skills can be chosen.
    std::erase_if(open, [skill](const Skill* other) { return other->CommandIndex == skill->CommandIndex; });
  }
  return chosen;
}

// Here charIdx is the plain table ID, compared with CharacterID, unlike the thousandfold base that
// the weapon and equip skill functions take.
std::vector<int> GameSupport::CreateArenaOpponentCharPassiveSkillList(int charIdx) {
  std::vector<int> ids;
  for (const GameTable::CharacterSkillPassive::Param& skill : Tables::Game().CharacterSkillPassives)
    if (skill.CharacterID == charIdx && (skill.Type == 0 || skill.Type == 1) && skill.Slot < 10)
      ids.push_back(skill.ID);
  return ids;
}

void GameSupport::AddArenaOpponentPassiveSkills(CharData& character) {
  // The fraction is cut off before 1 is added: a rate of 0.5 at level 5 gives 2.5, then 2, then
  // passive level 3.
  const int level =
      static_cast<int>(Tables::Battle().ArenaEnemyCharPassvieRate * static_cast<float>(character.Level)) + 1;
  for (int id : CreateArenaOpponentCharPassiveSkillList(character.TableID))
    character.PassvieList.emplace_back(id, level);
}

RecordList<CardData> GameSupport::CreateArenaDummyCardList(const NPCCharRnd& npcRnd) {
  using Card = GameTable::Card::Param;
  std::vector<const Card*> left = Tables::Game().FindAllCard(
      [&npcRnd](const Card& card) { return card.PreVisible != 0 && card.Grade == npcRnd.SptGrade; });
  // Each draw takes its row out of the list, so the three cards differ. Once the list is empty,
  // the remaining rows are null and become null cards, which keeps the result at three entries.
  const Card* rows[] = {TakeAnyOf(left), TakeAnyOf(left), TakeAnyOf(left)};
  RecordList<CardData> cards;
  for (const Card* row : rows) {
    const std::shared_ptr<CardData>& card = cards.emplace_back(row ? std::make_shared<CardData>(0, row->ID) : nullptr);
    if (!card) continue;
    card->Wake = npcRnd.SptWake;
    card->Level = GetNPCCharCndSplitRandomValue(npcRnd.SptLv);
    card->SkillLv = npcRnd.SptSLv;
  }
  return cards;
}

// ---- Gems and badges

RecordList<GemData> GameSupport::CreateArenaDummyGemList() {
  const GameTable& tables = Tables::Game();
  RecordList<GemData> gems(4);
  // With an empty gem table the loop never runs and the four entries stay null.
  for (std::size_t i = 0; i < gems.size() && !tables.Gems.empty(); ++i) {
    const GameTable::Gem::Param& row = tables.Gems[Random::Whole(0, static_cast<int>(tables.Gems.size()))];
    gems[i] = std::make_shared<GemData>(static_cast<Uid>(i), row.ID);
    GemData& gem = *gems[i];
    // Level and wake stay one below their maximum, but never fall under 1.
    gem.Level = AnyBetween(1, Tables::Config().GemMaxLevel - 1);
    gem.Wake = AnyBetween(1, Tables::Config().GemMaxWake - 1);
    const auto options = tables.FindAllGemRandOpt(
        [&row](const GameTable::GemRandOpt::Param& option) { return option.GroupID == row.RandOptGroup; });
    // The wake decides how many options are filled: wake 2 fills the first two. AnyOf leaves the
    // list whole, so one gem can have the same option twice.
    for (std::size_t j = 0; j < gem.RandOptID.size() && static_cast<int>(j) < gem.Wake; ++j) {
      const GameTable::GemRandOpt::Param* option = AnyOf(options);
      if (!option) break;
      gem.RandOptID[j] = option->ID;
      gem.RandOptValue[j] = AnyBetween(option->Min, option->Max);
    }
  }
  return gems;
}

// No option comes twice in a team.
RecordList<BadgeData> GameSupport::CreateArenaDummyBadgeList(const NPCCharRnd& npcRnd) {
  const GameConfig& config = Tables::Config();
  // Shared by all three badges; this is why an option drawn for one is gone for the next.
  auto left = Tables::Game().FindAllBadgeOpt([](const GameTable::BadgeOpt::Param&) { return true; });
  const int filled = GetNPCCharCndSplitRandomValue(npcRnd.BadgeCnt);
  RecordList<BadgeData> badges;
  for (int slot = 0; slot < 3; ++slot) {
    BadgeData& badge = *badges.emplace_back(std::make_shared<BadgeData>());
    // A slot beyond the count keeps a default badge instead of null. With a BadgeCnt of "1, 2",
    // one or two badges are filled and the list still has three.
    if (slot >= filled) continue;
    badge.Level = AnyBetween(0, config.BadgeLvCnt);
    badge.PosSlotNum = slot;
    badge.PosKind = +eContentsPosKind::ARENA;
    for (std::size_t i = 0; i < badge.OptID.size() && !left.empty(); ++i) {
      badge.OptID[i] = TakeAnyOf(left)->OptionID;
      badge.OptVal[i] = AnyBetween(config.BadgeMinOptVal, config.BadgeMaxOptVal);
    }
  }
  return badges;
}
