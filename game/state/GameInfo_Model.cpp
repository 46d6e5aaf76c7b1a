#include "engine/base/Log.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"

void GameInfo::LoadTable() {
  NOT_BUILT;
}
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
void GameInfo::UseRoomDataClear() {
  NOT_BUILT;
}
void GameInfo::UseRoomDataMoveRoom(int) {
  NOT_BUILT;
}
void GameInfo::UseRoomDataCopySelRoomSlot() {
  NOT_BUILT;
}
bool GameInfo::IsAccount() const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<StoreData> GameInfo::GetStoreData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<AchieveData> GameInfo::GetAchieveData(int) const {
  NOT_BUILT;
  return {};
}
int GameInfo::GetCharDataIdx(std::int64_t) const {
  NOT_BUILT;
  return {};
}
int GameInfo::GetCharDataTableID(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameInfo::GetCharData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameInfo::GetCharDataByTableID(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameInfo::GetMainChar() const {
  NOT_BUILT;
  return {};
}
std::int64_t GameInfo::GetMainCharUID() const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<WeaponData> GameInfo::GetWeaponData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<GemData> GameInfo::GetGemData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CardData> GameInfo::GetCardData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CardData> GameInfo::GetCardDataByTableId(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<ItemData> GameInfo::GetItemData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<ItemData> GameInfo::GetItemData(int) const {
  NOT_BUILT;
  return {};
}
int GameInfo::GetItemIDCount(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<BadgeData> GameInfo::GetBadgeData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<FacilityData> GameInfo::GetFacilityData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<RoomThemeSlotData> GameInfo::GetRoomThemeSlotData(int) const {
  NOT_BUILT;
  return {};
}
RecordList<RoomThemeFigureSlotData> GameInfo::GetFigureListRoomThemeInSlotData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CardBookData> GameInfo::GetCardBookData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<WeaponBookData> GameInfo::GetWeaponBookData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<MonsterBookData> GameInfo::GetMonsterBookData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<MailData> GameInfo::GetMailData(std::uint64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<EventSetData> GameInfo::GetEventSetData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<TimeAttackClearData> GameInfo::GetTimeAttackClearData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<TimeAttackRankData> GameInfo::GetTimeAttackRankData(int) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<TimeAttackRankUserData> GameInfo::GetTimeAttackRankUserData(int, std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<Dispatch> GameInfo::GetUsingDispatchData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
const ::GameTable::Stage::Param* GameInfo::GetStageData(int) const {
  NOT_BUILT;
  return {};
}
const ::GameTable::Character::Param* GameInfo::GetCharacterData(int) const {
  NOT_BUILT;
  return {};
}
const ::GameClientTable::Monster::Param* GameInfo::GetMonsterData(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::HasCostume(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsRoomThema(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsRoomAction(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsRoomFunc(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsUserMark(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::HasFigure(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsPlacementFigureInRoomTheme(int, int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsUsingDispatch(const CardData*) {
  NOT_BUILT;
  return {};
}
void GameInfo::GetCharList(RecordList<CharData>&) const {
  NOT_BUILT;
}
void GameInfo::GetCharListTableData(std::vector<const ::GameTable::Character::Param*>&) const {
  NOT_BUILT;
}
std::shared_ptr<WeaponData> GameInfo::GetEquipGemWeaponData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameInfo::GetEquipWeaponCharData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<CharData> GameInfo::GetEquiCardCharData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<FacilityData> GameInfo::GetEquipCharFacilityData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<FacilityData> GameInfo::GetEquiCardFacilityData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<FacilityData> GameInfo::GetEquipWeaponFacilityData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
std::shared_ptr<BadgeData> GameInfo::GetEquipBadgeData(std::int64_t) const {
  NOT_BUILT;
  return {};
}
void GameInfo::CheckAllRedDotCard() {
  NOT_BUILT;
}
void GameInfo::CheckAllRedDotWeapon() {
  NOT_BUILT;
}
