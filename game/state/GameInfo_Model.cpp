/*
 * Loads the four sets of game tables and answers questions about the player's records. LoadTable
 * puts each sound set into Tables, from where the accessors at the top read it. The Get methods
 * mostly search a list from the front through Find or FirstRecord and give back the shared record
 * itself, or null if nothing fits, so a change made through the result shows everywhere. The
 * UseRoom methods at the end manage a working copy of a room, apart from the saved slots.
 */
#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/services/Preferences.h"
#include "game/app/ResourceMgr.h"
#include "game/data/AchieveData.h"
#include "game/data/BadgeData.h"
#include "game/data/BattleConfig.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/state/GameInfo.h"
#include "game/ui/title/IAPManager.h"

// These four return whatever set Tables has at the time of the call. Ask again after LoadTable, as
// it can put another set in use.
const ::GameConfig& GameInfo::GameConfig() const {
  return Tables::Config();
}
const ::BattleConfig& GameInfo::BattleConfig() const {
  return Tables::Battle();
}
const ::GameTable& GameInfo::GameTable() const {
  return Tables::Game();
}
const ::GameClientTable& GameInfo::GameClientTable() const {
  return Tables::Client();
}

template <class T>
static const T* Read(Asset* asset, std::string& error) {
  // A null asset and one of another kind both end up as null here, and neither puts a text into
  // error.
  auto* data = dynamic_cast<DataAsset*>(asset);
  return data ? T::Load(data->content, data->name, error) : nullptr;
}

// The test LoadSet hands to the resource manager to judge a candidate. A content error is logged
// here; an asset of the wrong kind is turned down without a message.
template <class T>
static bool IsSound(Asset* asset) {
  std::string error;
  const bool sound = Read<T>(asset, error);
  if (!error.empty()) LogError(error);
  return sound;
}

// A damaged update doesn't hide the set that came with the game. Without any the one in use stays.
template <class T>
static void LoadSet(const char* path, void (*use)(const T&), std::string& missing) {
  std::string error;
  // A set that is used gets read twice, first by IsSound as a test and then for its data. The
  // dereference relies on that test having passed, and the second error text isn't logged because
  // IsSound did so already.
  if (Asset* asset = ResourceMgr::Instance().LoadFromAssetBundle("system", path, IsSound<T>))
    use(*Read<T>(asset, error));
  else
    missing += (missing.empty() ? "" : ", ") + std::string(path);
}

// Returns the paths that couldn't be loaded, or an empty text if all went well. One failure
// doesn't stop the others: if both configs fail, the result is "System/GameConfig.asset,
// System/BattleConfig.asset" and the two tables are still loaded.
std::string GameInfo::LoadTable() {
  std::string missing;
  LoadSet("System/GameConfig.asset", Tables::SetConfig, missing);
  LoadSet("System/BattleConfig.asset", Tables::SetBattle, missing);
  LoadSet("System/Table/Game.asset", Tables::SetGame, missing);
  LoadSet("System/Table/GameClient.asset", Tables::SetClient, missing);
  // Runs after the sets are in place, and also when some are missing.
  IAPManager::Instance().Init();
  return missing;
}

bool GameInfo::IsAccount() const {
  // Only asks whether the key is there; its value isn't looked at.
  return Preferences::Has("User_AccountUUID");
}

// The first record whose field has that value.
template <class T, class Field, class Owner, class Value>
static std::shared_ptr<T> Find(const RecordList<T>& list, Field Owner::*field, Value value) {
  // The value is turned into the field's own type, so callers needn't match it exactly. Owner is a
  // separate parameter because a field inherited from a base class has a pointer type that names
  // the base, not T.
  return FirstRecord(list, [=](const T& record) { return record.*field == static_cast<Field>(value); });
}

std::shared_ptr<StoreData> GameInfo::GetStoreData(int tableid) const {
  return Find(_storelist, &StoreData::TableID, tableid);
}
std::shared_ptr<AchieveData> GameInfo::GetAchieveData(int groupid) const {
  return Find(_achievelist, &AchieveData::GroupID, groupid);
}
std::shared_ptr<CharData> GameInfo::GetCharData(std::int64_t uid) const {
  return Find(_charlist, &CharData::CUID, uid);
}
std::shared_ptr<WeaponData> GameInfo::GetWeaponData(std::int64_t uid) const {
  return Find(_weaponlist, &WeaponData::WeaponUID, uid);
}
std::shared_ptr<GemData> GameInfo::GetGemData(std::int64_t uid) const {
  return Find(_gemlist, &GemData::GemUID, uid);
}
std::shared_ptr<CardData> GameInfo::GetCardData(std::int64_t uid) const {
  return Find(_cardlist, &CardData::CardUID, uid);
}
// Several cards can share a table id; this gives the first in the list. Use the uid to get a
// certain card.
std::shared_ptr<CardData> GameInfo::GetCardDataByTableId(int tableid) const {
  return Find(_cardlist, &CardData::TableID, tableid);
}
std::shared_ptr<ItemData> GameInfo::GetItemData(std::int64_t uid) const {
  return Find(_itemlist, &ItemData::ItemUID, uid);
}
// The argument's type picks the overload: an int is a table id, a std::int64_t a uid. A uid held
// in an int would search the wrong field.
std::shared_ptr<ItemData> GameInfo::GetItemData(int tableid) const {
  return Find(_itemlist, &ItemData::TableID, tableid);
}
std::shared_ptr<BadgeData> GameInfo::GetBadgeData(std::int64_t uid) const {
  return Find(_badgelist, &BadgeData::BadgeUID, uid);
}
std::shared_ptr<FacilityData> GameInfo::GetFacilityData(int tableid) const {
  return Find(_facilitylist, &FacilityData::TableID, tableid);
}
std::shared_ptr<RoomThemeSlotData> GameInfo::GetRoomThemeSlotData(int slotnum) const {
  return Find(_roomthemeslotlist, &RoomThemeSlotData::SlotNum, slotnum);
}
std::shared_ptr<CardBookData> GameInfo::GetCardBookData(int tableid) const {
  return Find(_cardbooklist, &CardBookData::TableID, tableid);
}
std::shared_ptr<WeaponBookData> GameInfo::GetWeaponBookData(int tableid) const {
  return Find(_weaponbooklist, &WeaponBookData::TableID, tableid);
}
std::shared_ptr<MonsterBookData> GameInfo::GetMonsterBookData(int tableid) const {
  return Find(_monsterbooklist, &MonsterBookData::TableID, tableid);
}
std::shared_ptr<MailData> GameInfo::GetMailData(std::uint64_t uid) const {
  return Find(_mailList, &MailData::MailUID, uid);
}
std::shared_ptr<EventSetData> GameInfo::GetEventSetData(int tableid) const {
  return Find(_eventSetDataList, &EventSetData::TableID, tableid);
}
std::shared_ptr<TimeAttackClearData> GameInfo::GetTimeAttackClearData(int stageid) const {
  return Find(_timeattackclearlist, &TimeAttackClearData::TableID, stageid);
}
std::shared_ptr<TimeAttackRankData> GameInfo::GetTimeAttackRankData(int stageid) const {
  return Find(_timeattackranklist, &TimeAttackRankData::TableID, stageid);
}
// Searches in two steps, first the stage's ranking and then the user in it. Null can mean that
// either is missing.
std::shared_ptr<TimeAttackRankUserData> GameInfo::GetTimeAttackRankUserData(int stageid, std::int64_t uuid) const {
  std::shared_ptr<TimeAttackRankData> ranking = GetTimeAttackRankData(stageid);
  return ranking ? Find(ranking->RankUserList, &TimeAttackRankUserData::UUID, uuid) : nullptr;
}

// The position in _charlist, not in the order GetCharList gives. An unknown uid makes GetCharData
// return null, which equals no entry, and so the result is -1.
int GameInfo::GetCharDataIdx(std::int64_t uid) const {
  auto found = std::find(_charlist.begin(), _charlist.end(), GetCharData(uid));
  return found == _charlist.end() ? -1 : static_cast<int>(found - _charlist.begin());
}

int GameInfo::GetCharDataTableID(std::int64_t uid) const {
  std::shared_ptr<CharData> character = GetCharData(uid);
  return character ? character->TableID : -1;
}

// Goes by the id in the table row rather than by the TableID field, so a character without a row
// is never found.
std::shared_ptr<CharData> GameInfo::GetCharDataByTableID(int tableid) const {
  return FirstRecord(_charlist, [tableid](const CharData& character) {
    return character.TableData && character.TableData->ID == tableid;
  });
}

std::int64_t GameInfo::GetMainCharUID() const {
  return _userdata->MainCharUID;
}
// Null if the main character's uid isn't in the list, for instance before the characters have
// arrived.
std::shared_ptr<CharData> GameInfo::GetMainChar() const {
  return GetCharData(GetMainCharUID());
}

// An item can be spread over several stacks, of which GetItemData finds only the first. Stacks of
// 99 and 20 give 119; an item the player doesn't own gives 0.
int GameInfo::GetItemIDCount(int tableid) const {
  int count = 0;
  for (const std::shared_ptr<ItemData>& item : _itemlist)
    if (item->TableID == tableid) count += item->Count;
  return count;
}

// The list is new but its records are the stored ones: removing an entry is harmless, while
// editing a figure changes the saved slot.
RecordList<RoomThemeFigureSlotData> GameInfo::GetFigureListRoomThemeInSlotData(int slotnum) const {
  RecordList<RoomThemeFigureSlotData> figures;
  std::copy_if(_roomthemefigureslotlist.begin(), _roomthemefigureslotlist.end(), std::back_inserter(figures),
               [slotnum](const auto& figure) { return figure->RoomThemeSlotNum == slotnum; });
  return figures;
}

// A search within a search: the inner Find looks through the cards of one slot, and a pointer that
// isn't null counts as a hit.
std::shared_ptr<Dispatch> GameInfo::GetUsingDispatchData(std::int64_t carduid) const {
  return FirstRecord(_DispatchList,
                     [=](const Dispatch& slot) { return Find(slot.UsingCardData, &CardData::CardUID, carduid); });
}

const ::GameTable::Stage::Param* GameInfo::GetStageData(int id) const {
  return GameTable().FindStage(id);
}
const ::GameTable::Character::Param* GameInfo::GetCharacterData(int id) const {
  return GameTable().FindCharacter(id);
}
const ::GameClientTable::Monster::Param* GameInfo::GetMonsterData(int id) const {
  return GameClientTable().FindMonster(id);
}

static bool Holds(const std::vector<int>& ids, int id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}
// Here just 0 is ruled out before the search, while the tests below also refuse negative ids.
bool GameInfo::HasCostume(int id) const {
  return id != 0 && Holds(_costumelist, id);
}
bool GameInfo::IsRoomThema(int id) const {
  return id > 0 && Holds(_roomthemalist, id);
}
bool GameInfo::IsRoomAction(int id) const {
  return id > 0 && Holds(_roomactionlist, id);
}
bool GameInfo::IsRoomFunc(int id) const {
  return id > 0 && Holds(_roomfunclist, id);
}
bool GameInfo::IsUserMark(int id) const {
  return id > 0 && Holds(_usermarklist, id);
}
bool GameInfo::HasFigure(int id) const {
  return id > 0 && Holds(_roomfigurelist, id);
}

bool GameInfo::IsPlacementFigureInRoomTheme(int slotnum, int figureid) const {
  return Find(GetFigureListRoomThemeInSlotData(slotnum), &RoomThemeFigureSlotData::TableID, figureid) != nullptr;
}

// Relies on the position noted in the card and doesn't look into _DispatchList, so it needs no
// list search. A null card gives false.
bool GameInfo::IsUsingDispatch(const CardData* card) {
  return card && card->PosKind == +eContentsPosKind::DISPATCH;
}

// The main character goes first and is left out of the loop so that it doesn't appear twice. Uids
// 5, 8 and 9 with 8 as the main one give 8, 5, 9. The list isn't cleared, so a caller that wants
// only these must pass an empty one.
void GameInfo::GetCharList(RecordList<CharData>& list) const {
  if (std::shared_ptr<CharData> main = GetMainChar()) list.push_back(main);
  for (const std::shared_ptr<CharData>& character : _charlist)
    if (character->CUID != GetMainCharUID()) list.push_back(character);
}

// Keeps the order of GetCharList. A character without a table row adds a null, which callers must
// expect.
void GameInfo::GetCharListTableData(std::vector<const ::GameTable::Character::Param*>& list) const {
  RecordList<CharData> characters;
  GetCharList(characters);
  for (const std::shared_ptr<CharData>& character : characters) list.push_back(character->TableData);
}

std::shared_ptr<WeaponData> GameInfo::GetEquipGemWeaponData(std::int64_t gemuid) const {
  return FirstRecord(_weaponlist, [gemuid](const WeaponData& weapon) {
    return std::find(weapon.SlotGemUID.begin(), weapon.SlotGemUID.end(), gemuid) != weapon.SlotGemUID.end();
  });
}

// A character carries two weapons, and either one counts.
std::shared_ptr<CharData> GameInfo::GetEquipWeaponCharData(std::int64_t weaponuid) const {
  return FirstRecord(_charlist, [weaponuid](const CharData& character) {
    return character.EquipWeaponUID == weaponuid || character.EquipWeapon2UID == weaponuid;
  });
}

std::shared_ptr<CharData> GameInfo::GetEquiCardCharData(std::int64_t carduid) const {
  return FirstRecord(_charlist, [carduid](const CharData& character) { return character.IsEquipCard(carduid); });
}

std::shared_ptr<FacilityData> GameInfo::GetEquipCharFacilityData(std::int64_t charuid) const {
  return FirstRecord(_facilitylist, [charuid](const FacilityData& facility) {
    // Selete holds a character's uid in some facilities and a weapon's in others. The effect type
    // tells which, so it must be tested too; otherwise a weapon with the same number could pass
    // for the character.
    const ::GameTable::Facility::Param* row = facility.TableData;
    return row && (row->EffectType == "FAC_CHAR_EXP" || row->EffectType == "FAC_CHAR_SP") && facility.Selete == charuid;
  });
}

// Cards have a field of their own, so no effect type needs to be tested.
std::shared_ptr<FacilityData> GameInfo::GetEquiCardFacilityData(std::int64_t carduid) const {
  return Find(_facilitylist, &FacilityData::EquipCardUID, carduid);
}

std::shared_ptr<FacilityData> GameInfo::GetEquipWeaponFacilityData(std::int64_t weaponuid) const {
  return FirstRecord(_facilitylist, [weaponuid](const FacilityData& facility) {
    // The counterpart of GetEquipCharFacilityData: only for this effect type is Selete read as a
    // weapon's uid.
    return facility.TableData && facility.TableData->EffectType == "FAC_WEAPON_EXP" && facility.Selete == weaponuid;
  });
}

std::shared_ptr<BadgeData> GameInfo::GetEquipBadgeData(std::int64_t badgeuid) const {
  std::shared_ptr<BadgeData> badge = GetBadgeData(badgeuid);
  // A PosKind of 0 means the badge isn't placed anywhere, and then the result is null as for an
  // unknown badge.
  return badge && badge->PosKind != 0 ? badge : nullptr;
}

void GameInfo::CheckAllRedDotCard() {
  for (const std::shared_ptr<CardData>& card : _cardlist) card->CheckRedDot();
}
void GameInfo::CheckAllRedDotWeapon() {
  for (const std::shared_ptr<WeaponData>& weapon : _weaponlist) weapon->CheckRedDot();
}

void GameInfo::UseRoomDataClear() {
  _useRoomThemeData->Init();
  _useRoomThemeFigureList.clear();
}

// Starts an empty draft of the given room under slot number 0. The object is overwritten rather
// than exchanged, so whoever holds the pointer sees the new room.
void GameInfo::UseRoomDataMoveRoom(int roomTableId) {
  *_useRoomThemeData = RoomThemeSlotData(0, roomTableId);
  _useRoomThemeFigureList.clear();
}

void GameInfo::UseRoomDataCopySelRoomSlot() {
  std::shared_ptr<RoomThemeSlotData> slot = GetRoomThemeSlotData(_userdata->RoomThemeSlot);
  // Without a saved slot the present draft stays as it is, figures included.
  if (!slot) return;
  *_useRoomThemeData = slot->DeepCopy();
  // Must come before the loop, which only adds; figures of the former draft would otherwise
  // remain.
  _useRoomThemeFigureList.clear();
  // Each figure is copied too. Sharing the records would let an edit of the draft reach the saved
  // slot at once.
  for (const std::shared_ptr<RoomThemeFigureSlotData>& figure : GetFigureListRoomThemeInSlotData(slot->SlotNum))
    _useRoomThemeFigureList.push_back(std::make_shared<RoomThemeFigureSlotData>(figure->DeepCopy()));
}
