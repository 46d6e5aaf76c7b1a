/*
 * Builds both teams of a test battle from the scene's settings or by chance. MakeTestTeam finds
 * the row that describes the opponents' strength, settles which heroine stands in which slot,
 * creates each from that row, and then gives her a weapon, skills and supporters. Weapons and
 * supporters are first added to the local server's account and then read back by their uid, so the
 * battle finds them where it finds owned ones. MakeTestTeams hands over only the CharData for the
 * player's side, but the whole members for the opponent's.
 */
#include "game/modes/arena/WorldPVP.h"

#include "engine/base/Random.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

// A battle for developers, without the lobby: the scene says who fights, or chance. What they carry lands in the
// account of the server inside the game.

constexpr int kTestLevel = 99;
constexpr const char* kTestName = "Sparring partner";

using Ids = std::array<int, WorldPVP::kFighters>;
using NpcRow = GameClientTable::NPCCharRnd::Param;

// Draws without putting back, so no heroine appears twice. Slots fill from the last one down: a
// CharCnt of 1 fills only the last, and the others keep 0, which means empty.
static Ids DrawTeam(const NpcRow& row) {
  std::vector<int> left;
  for (const GameTable::Character::Param& character : Tables::Game().Characters) left.push_back(character.ID);
  Ids ids{};
  for (int slot = WorldPVP::kFighters - 1; slot >= WorldPVP::kFighters - row.CharCnt && slot >= 0 && !left.empty();
       --slot) {
    const auto drawn = left.begin() + Random::Whole(0, static_cast<int>(left.size()));
    ids[slot] = *drawn;
    left.erase(drawn);
  }
  return ids;
}

static void EquipWeapon(TeamCharData& member, const sTestPVPCharData* typed, const NpcRow& row) {
  CharData& character = *member.CharData;
  // Weapon ids are built from the heroine's id: heroine 7 with WeaponId 2 gets 7002. Without typed
  // data she keeps the weapon she was created with.
  const int ofHers = character.TableID * 1000;
  if (typed) member.MainWeaponData = GameSupport::CreateArenaDummyWeaponData(ofHers, row, ofHers + typed->WeaponId);
  if (!member.MainWeaponData) return;
  const std::int64_t uid = NetLocalSvr::Instance().AddWeapon(member.MainWeaponData->TableID);
  const auto weapon = uid == -1 ? nullptr : GameInfo::Instance().GetWeaponData(uid);
  if (!weapon) return;
  character.EquipWeaponUID = uid;
  // The values must be copied before the member's weapon is replaced, because the replacement lets
  // go of the one that holds them.
  weapon->Level = member.MainWeaponData->Level;
  weapon->SkillLv = member.MainWeaponData->SkillLv;
  weapon->Wake = member.MainWeaponData->Wake;
  member.MainWeaponData = weapon;
}

static void LearnSkills(CharData& character, const sTestPVPCharData* typed) {
  character.EquipSkill = {};
  character.EquipSkill[0] = ExtraSkillOf(character.TableID);
  character.PassvieList = {PassiveData(character.EquipSkill[0], 1)};
  if (!typed) return;
  std::size_t slot = 1;
  // Each typed skill joins the passive list, but only as many as there are places left are
  // equipped; place 0 belongs to the extra skill.
  for (int skill : typed->SkillIds) {
    character.PassvieList.emplace_back(skill, 1);
    if (slot < character.EquipSkill.size()) character.EquipSkill[slot++] = skill;
  }
}

static void EquipSupporters(TeamCharData& member, const sTestPVPCharData* typed) {
  member.CharData->EquipCard = {};
  member.CardList.clear();
  for (std::size_t slot = 0; typed && slot < typed->SupporterIds.size() && slot < member.CharData->EquipCard.size();
       ++slot) {
    const std::int64_t uid = NetLocalSvr::Instance().AddCard(typed->SupporterIds[slot]);
    const auto card = uid > 0 ? GameInfo::Instance().GetCardData(uid) : nullptr;
    // A supporter that can't be added leaves its place in EquipCard empty, while CardList closes
    // the gap.
    if (!card) continue;
    member.CharData->EquipCard[slot] = uid;
    card->Level = card->SkillLv = card->Wake = 1;
    member.CardList.push_back(card);
  }
}

RecordList<TeamCharData> WorldPVP::MakeTestTeam(const std::vector<sTestPVPCharData>& typed, int rowId) const {
  const auto& rows = Tables::Client().NPCCharRnds;
  const NpcRow* row =
      Tables::Client().FindNPCCharRnd(RandomCharacters ? Random::Whole(1, static_cast<int>(rows.size()) + 1) : rowId);
  RecordList<TeamCharData> team(kFighters);
  if (!row) return team;
  Ids ids{};
  if (RandomCharacters)
    ids = DrawTeam(*row);
  else
    for (std::size_t slot = 0; slot < ids.size() && slot < typed.size(); ++slot) ids[slot] = typed[slot].TableId;

  for (std::size_t slot = 0; slot < ids.size(); ++slot) {
    team[slot] = ids[slot] < 1 ? nullptr : GameSupport::CreateArenaEnemyTeamCharData(ids[slot], *row);
    if (!team[slot]) continue;
    const sTestPVPCharData* wanted = slot < typed.size() ? &typed[slot] : nullptr;
    EquipWeapon(*team[slot], RandomCharacters ? nullptr : wanted, *row);
    LearnSkills(*team[slot]->CharData, wanted);
    EquipSupporters(*team[slot], wanted);
  }
  return team;
}

void WorldPVP::MakeTestTeams() {
  // Empty slots are passed on as null so that the positions stay the same. The list is added to,
  // not replaced, so it should be empty before.
  for (const std::shared_ptr<TeamCharData>& member : MakeTestTeam(PlayerTeam, PlayerNpcCharRndTableID))
    mListTeamChar.push_back(member ? member->CharData : nullptr);
  TeamData& opponent = GameInfo::Instance().MatchTeam();
  opponent.UserNickName = kTestName;
  opponent.UserLv = kTestLevel;
  opponent.charlist = MakeTestTeam(OpponentTeam, OpponentNpcCharRndTableID);
}
