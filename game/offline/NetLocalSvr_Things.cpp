/*
 * Adds things to the local account and removes them again. AddProduct turns a reward's type, index
 * and value into a call of the matching adder, and AddReward also lists the outcome for display.
 * Weapons, gems, cards, items and mails draw their uids from one shared counter, while characters
 * have their own. The adders look up the table row first and return -1 when there is none, so an
 * unknown id changes nothing.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/WeekMissions.h"
#include "game/state/GameInfo.h"

// The uid counter moves on only in the return, so the record and the new-weapon mark share one
// uid, and a failed call uses none up. The book gets one entry per table id, however many copies
// are owned.
std::int64_t NetLocalSvr::AddWeapon(int tableid) {
  GameInfo& account = Account();
  if (!Tables::Game().FindWeapon(tableid)) return -1;
  account.WeaponList().push_back(std::make_shared<WeaponData>(_testitemuid, tableid));
  account.AddNewWeapon(_testitemuid);
  if (!account.GetWeaponBookData(tableid))
    account.WeaponBookList().push_back(std::make_shared<WeaponBookData>(tableid, 0));
  return _testitemuid++;
}

std::int64_t NetLocalSvr::AddGem(int tableid) {
  const GameTable::Gem::Param* row = Tables::Game().FindGem(tableid);
  // A gem also needs its group of random options; without one it is refused like an unknown id.
  if (!row || !Tables::Game().FindGemRandOpt(row->RandOptGroup)) return -1;
  Account().GemList().push_back(std::make_shared<GemData>(_testitemuid, tableid));
  Account().AddNewGem(_testitemuid);
  return _testitemuid++;
}

std::int64_t NetLocalSvr::AddCard(int tableid) {
  GameInfo& account = Account();
  const GameTable::Card::Param* row = Tables::Game().FindCard(tableid);
  if (!row) return -1;
  account.CardList().push_back(std::make_shared<CardData>(_testitemuid, tableid));
  account.AddNewCard(_testitemuid);
  if (!account.GetCardBookData(tableid)) account.CardBookList().push_back(std::make_shared<CardBookData>(tableid, 0));
  return _testitemuid++;
}

std::int64_t NetLocalSvr::AddItem(int tableid, int count) {
  if (!Tables::Game().FindItem(tableid)) return -1;
  std::shared_ptr<ItemData> item = Account().GetItemData(tableid);
  // Items stack: a uid is used up only for the first of a kind, and later ones raise the count of
  // the same record.
  if (!item) {
    item = std::make_shared<ItemData>(_testitemuid++, tableid);
    Account().ItemList().push_back(item);
    Account().AddNewItem(item->ItemUID);
  }
  item->Count += count;
  return item->ItemUID;
}

// Adds an id that isn't owned yet and has a row.
template <class Row>
static bool AddOnce(std::vector<int>& owned, int id, const Row* row) {
  if (!row || std::find(owned.begin(), owned.end(), id) != owned.end()) return false;
  owned.push_back(id);
  return true;
}

// Returns the table id as a costume's uid, where the room adders return 1. The -1 stands both for
// an unknown costume and for one already owned.
int NetLocalSvr::AddCostume(int tableid) {
  return AddOnce(Account().CostumeList(), tableid, Tables::Game().FindCostume(tableid)) ? tableid : -1;
}
int NetLocalSvr::AddRoomFigure(int tableid) {
  return AddOnce(Account().RoomFigureList(), tableid, Tables::Game().FindRoomFigure(tableid)) ? 1 : -1;
}
int NetLocalSvr::AddRoomFunc(int tableid) {
  return AddOnce(Account().RoomFuncList(), tableid, Tables::Game().FindRoomFunc(tableid)) ? 1 : -1;
}
int NetLocalSvr::AddRoomAction(int tableid) {
  return AddOnce(Account().RoomActionList(), tableid, Tables::Game().FindRoomAction(tableid)) ? 1 : -1;
}
int NetLocalSvr::AddUserMark(int tableid) {
  return AddOnce(Account().UserMarkList(), tableid, Tables::Game().FindUserMark(tableid)) ? 1 : -1;
}
int NetLocalSvr::AddRoomTheme(int tableid) {
  const GameTable::RoomTheme::Param* row = Tables::Game().FindRoomTheme(tableid);
  if (!AddOnce(Account().RoomThemaList(), tableid, row)) return -1;
  // The result is ignored, since the function may be owned already and the theme still counts as
  // added.
  AddRoomFunc(row->InitFunc);
  return 1;
}

int NetLocalSvr::AddRoomThing(int type, int tableid) {
  switch (static_cast<eREWARDTYPE>(type)) {
    case eREWARDTYPE::ROOMTHEME:
      return AddRoomTheme(tableid);
    case eREWARDTYPE::ROOMFUNC:
      return AddRoomFunc(tableid);
    case eREWARDTYPE::ROOMACTION:
      return AddRoomAction(tableid);
    case eREWARDTYPE::ROOMFIGURE:
      return AddRoomFigure(tableid);
    default:
      return -1;
  }
}

std::uint64_t NetLocalSvr::AddMail(eMailType MailType, const std::string& MailValue, int ProductType, int ProductIndex,
                                   int ProductValue) {
  constexpr int kDaysKept = 30;
  auto mail = std::make_shared<MailData>();
  mail->MailUID = static_cast<std::uint64_t>(_testitemuid++);
  mail->MailType = MailType;
  mail->MailTypeValue = MailValue;
  mail->ProductType = ProductType;
  mail->ProductIndex = static_cast<std::uint32_t>(ProductIndex);
  mail->ProductValue = static_cast<std::uint32_t>(ProductValue);
  mail->RemainTime = GameSupport::GetCurrentServerTime().AddDays(kDaysKept);
  Account().MailList().push_back(mail);
  // Kept in step with the list by hand, so whatever adds a mail has to raise it too.
  ++Account().MailTotalCount;
  return mail->MailUID;
}

void NetLocalSvr::AddRewardMail(eMailType type, const std::string& value, int groupid) {
  if (auto* reward = Tables::Game().FindRandom(groupid))
    AddMail(type, value, reward->ProductType, reward->ProductIndex, reward->ProductValue);
}

// Gives a character together with her first weapon, costume, skills, user marks and stage. One
// already owned is refused, which leaves her starting things alone. She joins CharList early, so a
// size of 1 further down means that she is the account's first.
std::int64_t NetLocalSvr::AddChar(int tableid) {
  GameInfo& account = Account();
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(tableid);
  if (!row || account.GetCharDataByTableID(tableid)) return -1;
  auto character = std::make_shared<CharData>();
  character->Init(_testcharuid++, tableid);
  character->PassviePoint = Tables::Config().InitCharPassviePoint;
  account.CharList().push_back(character);

  // If the table names no known weapon, the -1 of AddWeapon ends up as the equipped uid.
  character->EquipWeaponUID = AddWeapon(row->InitWeapon);
  AddCostume(row->InitCostume);
  character->EquipCostumeID = account.HasCostume(row->InitCostume) ? row->InitCostume : 0;  // it may be owned already
  character->EquipSkill = {row->InitSkillSlot1, row->InitSkillSlot2, row->InitSkillSlot3, row->InitSkillSlot4};
  for (int skill : character->EquipSkill)
    if (skill != -1) AddSkill(*character, skill, 1);

  if (account.CharList().size() == 1) RenewWhatEnds();  // what is drawn first is for her

  // The first one lends the player her face.
  for (const GameTable::UserMark::Param& mark : Tables::Game().UserMarks) {
    if (mark.ConType != "HaveChar" || mark.ConIndex != tableid) continue;
    AddUserMark(mark.ID);
    // Runs for each matching mark, so with several of them the last one stays chosen.
    if (account.CharList().size() == 1) account.UserData().UserMarkID = mark.ID;
  }

  // Its first stage counts as cleared.
  auto isFirst = [row](const StageClearData& stage) { return stage.TableID == row->InitAddStageID; };
  if (Tables::Game().FindStage(row->InitAddStageID) && !FirstRecord(account.StageClearList(), isFirst))
    account.StageClearList().push_back(std::make_shared<StageClearData>(row->InitAddStageID));
  return character->CUID;
}

// An empty result means that nothing was given; the adders' -1 is turned into it at the end. Value
// counts for goods and items only: a weapon row with a value of 3 still gives one weapon.
std::optional<std::int64_t> NetLocalSvr::AddProduct(int type, int index, int value) {
  std::int64_t uid = -1;
  switch (static_cast<eREWARDTYPE>(type)) {
    case eREWARDTYPE::GOODS:
      if (index < 0 || index >= +eGOODSTYPE::COUNT) return {};
      Account().UserData().AddGoods(static_cast<eGOODSTYPE>(index), value);
      // Goods have no uid, so this -1 is a success, unlike the -1 of the adders.
      return -1;
    case eREWARDTYPE::CHAR:
      uid = AddChar(index);
      break;
    case eREWARDTYPE::WEAPON:
      uid = AddWeapon(index);
      break;
    case eREWARDTYPE::GEM:
      uid = AddGem(index);
      break;
    case eREWARDTYPE::CARD:
      uid = AddCard(index);
      break;
    case eREWARDTYPE::COSTUME:
      uid = AddCostume(index);
      break;
    case eREWARDTYPE::ITEM:
      uid = AddItem(index, value);
      break;
    default:
      return {};
  }
  if (uid == -1) return {};
  return uid;
}

bool NetLocalSvr::AddReward(int type, int index, int value) {
  auto uid = AddProduct(type, index, value);
  // The reward is listed even when it was refused, with -1 as its uid. Types outside the range
  // from GOODS to ITEM get 0, so the order of the enum matters here.
  bool isThing = type >= +eREWARDTYPE::GOODS && type <= +eREWARDTYPE::ITEM;
  Account().RewardList().emplace_back(isThing ? uid.value_or(-1) : 0, type, index, value, false);
  return uid.has_value();
}

// The member pointer names the uid field, so one function serves lists of different records. False
// means that no record had the uid.
template <class T>
static bool Delete(RecordList<T>& list, std::int64_t T::*key, std::int64_t uid) {
  return std::erase_if(list, [=](const std::shared_ptr<T>& record) { return (*record).*key == uid; }) > 0;
}

// Taking more than the stack holds removes it and still returns true, so a caller who needs the
// full count has to check it first.
bool NetLocalSvr::DelItem(std::int64_t uid, int count) {
  std::shared_ptr<ItemData> item = Account().GetItemData(uid);
  if (!item) return false;
  item->Count -= count;
  if (item->Count < 1) Delete(Account().ItemList(), &ItemData::ItemUID, uid);
  return true;
}
// Takes from one stack after another. To spend 5 from stacks of 3 and 4, it empties the first,
// which DelItem removes, then takes 2 from the second. A stack at zero is removed as well, so the
// loop can't stall on it. If the stacks run out, the rest is dropped silently.
void NetLocalSvr::SpendItem(int tableid, int count) {
  while (count > 0) {
    const std::shared_ptr<ItemData> stack = Account().GetItemData(tableid);
    if (!stack) return;
    const int taken = std::clamp(stack->Count, 0, count);
    DelItem(stack->ItemUID, taken);
    count -= taken;
  }
}
bool NetLocalSvr::DelWeapon(std::int64_t uid) {
  return Delete(Account().WeaponList(), &WeaponData::WeaponUID, uid);
}
bool NetLocalSvr::DelGem(std::int64_t uid) {
  return Delete(Account().GemList(), &GemData::GemUID, uid);
}
bool NetLocalSvr::DelCard(std::int64_t uid) {
  // The facility refers to the card by uid, so it is cleared before that uid stops leading to a
  // card.
  if (std::shared_ptr<FacilityData> facility = Account().GetEquiCardFacilityData(uid)) facility->EquipCardUID = 0;
  return Delete(Account().CardList(), &CardData::CardUID, uid);
}

// Lowers what remains of this week's mission of the given type. Mission i belongs to counter slot
// i, and only the first match is changed. Without a current set, nothing happens.
void NetLocalSvr::SetClearMission(eMISSIONTYPE missionType, int times) {
  WeekMissionData& week = Account().WeekMissionData();
  auto* set = Tables::Game().FindWeeklyMissionSet(static_cast<int>(week.fWeekMissionSetID));
  if (week.fWeekMissionSetID == 0 || !set) return;
  const auto missions = WeekMissionsOf(*set);
  for (std::size_t i = 0; i < missions.size(); ++i) {
    if (missions[i].type != +missionType) continue;
    std::uint32_t& left = week.fMissionRemainCntSlot[i];
    // The counter is unsigned, so it is never lowered by more than it holds: 3 left and 10 times
    // gives 0, not a huge number. Negative times count as none.
    left -= std::min(left, static_cast<std::uint32_t>(std::max(0, times)));
    return;
  }
}
