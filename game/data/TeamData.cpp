/*
 * Turns packets about another player into a team. Each TeamData::SetPktData sets bDetail and hands
 * over to SetTeam, which fills the user's data and makes a TeamCharData for each character; the
 * type of the packet's entries picks the overload that fills it. The two fuller overloads make the
 * character first and then add skills, weapons and cards through ForeignBuild. Empty slots and
 * sockets keep their place in the card and gem lists.
 */
#include "game/data/TeamData.h"

#include "game/data/GameTable_Items.h"
#include "game/data/KnownRecord.h"

// EquipSkill keeps all four places, empty ones too, while PassvieList takes only real skills, at
// level 1: {501, 0, 502, 0} adds 501 and 502. It appends, so the caller must bring an empty
// PassvieList or the skills pile up.
void ForeignBuild::SetSkills(CharData& character, const std::array<std::uint32_t, 4>& skills) {
  for (std::size_t i = 0; i < skills.size(); ++i) {
    character.EquipSkill[i] = skills[i];
    if (skills[i] != 0) character.PassvieList.emplace_back(skills[i], 1);
  }
}

template <class T>
static void SetGrowth(T& thing, const PktInfoConPosCharDetail::ComInfo& pkt) {
  thing.Level = pkt.lv_;
  thing.Wake = pkt.wake_;
}

std::shared_ptr<WeaponData> ForeignBuild::MakeWeapon(const PktInfoConPosCharDetail::ComInfo& pkt) {
  if (pkt.ID_ == 0) return nullptr;
  auto weapon = std::make_shared<WeaponData>(0, pkt.ID_);
  // A weapon that IsKnown turns down is dropped, so callers have to reckon with null even when the
  // packet has an id.
  if (!IsKnown(*weapon)) return nullptr;
  SetGrowth(*weapon, pkt);
  weapon->SkillLv = pkt.skilLv_;
  return weapon;
}

void ForeignBuild::SetWeapon(std::shared_ptr<WeaponData>& weapon, RecordList<GemData>& gems,
                             const PktInfoConPosCharDetail::WpnInfo& pkt) {
  if (pkt.info_.ID_ == 0) return;
  weapon = MakeWeapon(pkt.info_);
  gems.clear();
  for (const PktInfoConPosCharDetail::GemInfo& info : pkt.gems_) {
    // An empty socket still gets a gem, with id 0, so that index and socket stay in step; its
    // growth and options are left alone.
    GemData& gem = *gems.emplace_back(std::make_shared<GemData>(0, info.info_.ID_));
    if (info.info_.ID_ == 0) continue;
    SetGrowth(gem, info.info_);
    for (std::size_t i = 0; i < info.opt_.size(); ++i) {
      gem.RandOptID[i] = info.opt_[i].optID_;
      gem.RandOptValue[i] = info.opt_[i].value_;
    }
  }
}

void ForeignBuild::SetCards(CharData& character, RecordList<CardData>& cards,
                            const std::array<PktInfoConPosCharDetail::CardInfo, 3>& pkt) {
  cards.clear();
  for (std::size_t slot = 0; slot < pkt.size(); ++slot) {
    const PktInfoConPosCharDetail::ComInfo& info = pkt[slot].info_;
    character.EquipCard[slot] = info.ID_;
    // The place is added before the checks, so the list ends with three entries whatever the
    // packet has: ids {12, 0, 15} give a card, null and a card if both are known. EquipCard has
    // the id even where an unknown card leaves null.
    std::shared_ptr<CardData>& card = cards.emplace_back();
    if (info.ID_ == 0) continue;
    const auto worn = std::make_shared<CardData>(slot, info.ID_);
    if (!IsKnown(*worn)) continue;
    card = worn;
    SetGrowth(*card, info);
    card->SkillLv = info.skilLv_;
    card->Type = pkt[slot].type_;
    if (card->Type == 0 && card->TableData) card->Type = card->TableData->Type;
  }
}

void TeamCharData::CreateCUID(std::int64_t uuid) {
  // The uid follows from owner and character: uuid 5000 and TableID 12 give 5012. One that is
  // already set stays.
  if (CharData && CharData->CUID == 0) CharData->CUID = uuid + CharData->TableID;
}

template <class T>
static std::shared_ptr<T> At(const RecordList<T>& list, int index) {
  // Null stands for an index out of range as well as for an empty slot.
  return index >= 0 && index < static_cast<int>(list.size()) ? list[index] : nullptr;
}

std::shared_ptr<CardData> TeamCharData::GetCardData(int index) const {
  return At(CardList, index);
}
std::shared_ptr<GemData> TeamCharData::GetMainGemData(int index) const {
  return At(MainGemList, index);
}

static std::shared_ptr<CharData> MakeCharacter(int tableId, int level, int grade, int costume) {
  // A new record each time, so nothing of an earlier packet's character lingers and SetSkills has
  // no old skills to add to.
  auto character = std::make_shared<CharData>();
  character->TableID = tableId;
  character->Level = level;
  character->Grade = grade;
  character->EquipCostumeID = costume;
  character->TableData = Tables::Game().FindCharacter(tableId);
  return character;
}

static std::vector<AwakenSkillInfo> AwakenSkills(const std::vector<PktInfoConPosCharDetail::ASkill>& pkt) {
  std::vector<AwakenSkillInfo> skills;
  for (const PktInfoConPosCharDetail::ASkill& skill : pkt) skills.push_back({skill.id_, skill.lv_});
  return skills;
}

void TeamCharData::SetPktData(const PktInfoConPosCharDetail& pkt) {
  CharData = MakeCharacter(pkt.charID_, pkt.lv_, pkt.grade_, pkt.costumeID_);
  CharData->CostumeStateFlag = pkt.skinStateFlag_;
  CharData->CostumeColor = pkt.costumeClr_;
  ForeignBuild::SetSkills(*CharData, pkt.sklIDs_);
  for (const PktInfoConPosCharDetail::CSkill& skill : pkt.cskls_)
    CharData->PassvieList.emplace_back(skill.id_, skill.lv_);
  ForeignBuild::SetWeapon(MainWeaponData, MainGemList, pkt.wpns_[0]);
  // SetWeapon leaves the weapon alone when the build has none, so an earlier second weapon has to
  // go first.
  SubWeaponData = nullptr;
  ForeignBuild::SetWeapon(SubWeaponData, SubGemList, pkt.wpns_[1]);
  ForeignBuild::SetCards(*CharData, CardList, pkt.cards_);
  ListAwakenSkillInfo = AwakenSkills(pkt.askls_);
}

void TeamCharData::SetPktData(const PktinfoArenaEnemy::CharInfo& pkt) {
  CharData = MakeCharacter(pkt.charID_, pkt.charLv_, pkt.charGrade_, pkt.costumeID_);
  CharData->CostumeColor = pkt.costumeClr_;
  ForeignBuild::SetSkills(*CharData, pkt.skillIDs_);
  MainWeaponData = ForeignBuild::MakeWeapon(pkt.weapon_);
  SubWeaponData = nullptr;
  MainGemList.clear();
  SubGemList.clear();
  ForeignBuild::SetCards(*CharData, CardList, pkt.card_);
  ListAwakenSkillInfo = AwakenSkills(pkt.askls_);
}

void TeamCharData::SetPktData(const PktInfoArenaSimple::CharInfo& pkt) {
  // Id 0 is an empty place in the team: the entry stays in charlist, but without CharData.
  CharData = pkt.charID_ == 0 ? nullptr : MakeCharacter(pkt.charID_, pkt.charLv_, pkt.charGrade_, pkt.costumeID_);
  MainWeaponData = nullptr;
  SubWeaponData = nullptr;
  MainGemList.clear();
  SubGemList.clear();
  CardList.clear();
}

template <class Pkt>
static void SetTeam(TeamData& team, const Pkt& pkt) {
  const PktInfoArenaUserSimple& user = pkt.userInfo_;
  team.UserNickName = user.nickName_;
  team.UUID = user.uuid_;
  team.Score = user.score_;
  team.Grade = user.grade_;
  team.Tier = user.tier_;
  team.UserLv = user.userLv_;
  team.Rank = user.rank_;
  team.UserMark = user.markID_;
  team.TeamPower = user.teamPower_;
  team.charlist.clear();
  for (const auto& character : pkt.charInfos_)
    team.charlist.emplace_back(std::make_shared<TeamCharData>())->SetPktData(character);
  team.badgelist.clear();
  for (const PktInfoArenaUserBadge& badge : pkt.badgeInfos_)
    team.badgelist.emplace_back(std::make_shared<BadgeData>())->SetPktData(badge);
}

void TeamData::SetPktData(const PktInfoArenaDetail& pkt) {
  bDetail = true;
  SetTeam(*this, pkt);
}

void TeamData::SetPktData(const PktInfoArenaSimple& pkt) {
  bDetail = false;
  SetTeam(*this, pkt);
}

void TeamData::SetPktData(const PktinfoArenaEnemy& pkt) {
  bDetail = false;
  SetTeam(*this, pkt);
  // Has to follow SetTeam, which makes the badges. A badge's slot is its place in the list, and
  // only one whose first option is set is marked for the arena.
  for (std::size_t i = 0; i < badgelist.size(); ++i) {
    badgelist[i]->PosSlotNum = static_cast<int>(i);
    if (badgelist[i]->OptID[0] != 0) badgelist[i]->PosKind = +eContentsPosKind::ARENA;
  }
}
