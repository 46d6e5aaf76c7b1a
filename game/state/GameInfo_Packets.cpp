#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::SetPktInitData() {
  NOT_BUILT;
}
void GameInfo::SetPktCharList(const std::vector<PktInfoChar>&) {
  NOT_BUILT;
}
void GameInfo::SetPktWeaponList(const PktInfoWeapon&) {
  NOT_BUILT;
}
void GameInfo::SetPktItemList(const PktInfoItem&) {
  NOT_BUILT;
}
void GameInfo::SetPktGemList(const PktInfoGem&) {
  NOT_BUILT;
}
void GameInfo::SetPktCardList(const PktInfoCard&) {
  NOT_BUILT;
}
void GameInfo::SetPktBadgeList(const PktInfoBadge&) {
  NOT_BUILT;
}
void GameInfo::SetPktFacilityList(const PktInfoFacility&) {
  NOT_BUILT;
}
void GameInfo::SetPktStageClearList(const PktInfoStageClear&) {
  NOT_BUILT;
}
void GameInfo::SetPktTimeAttackClearList(const PktInfoTimeAtkStageRec&) {
  NOT_BUILT;
}
void GameInfo::SetPktWeaponBookList(const PktInfoWeaponBook&) {
  NOT_BUILT;
}
void GameInfo::SetPktCardBookList(const PktInfoCardBook&) {
  NOT_BUILT;
}
void GameInfo::SetPktMonsterBookList(const PktInfoMonsterBook&) {
  NOT_BUILT;
}
void GameInfo::SetPktEventSetDataList(const PktInfoEventReward&) {
  NOT_BUILT;
}
void GameInfo::SetPktSaleStore(const PktInfoStoreSale&) {
  NOT_BUILT;
}
void GameInfo::SetPktAchieves(const PktInfoAchieve&) {
  NOT_BUILT;
}
void GameInfo::SetPktGllaMissionData(const PktInfoMission::Guerrilla&) {
  NOT_BUILT;
}
void GameInfo::SetPktCostumeList(const PktInfoCostume&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomPurchase(const PktInfoRoomPurchase&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomThemeSlot(const PktInfoRoomThemeSlot&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomFigureSlotAndClear(const PktInfoRoomFigureSlot&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoMonthlyFee(const PktInfoMonthlyFee&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoBuffEffect(const PktInfoEffect&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoUserArenaTeam(const PktInfoUserArenaTeam&) {
  NOT_BUILT;
}
void GameInfo::SetPktArenaData(const PktInfoUserArena&) {
  NOT_BUILT;
}
void GameInfo::SetPktPassSetData(const PktInfoUserPass&) {
  NOT_BUILT;
}
void GameInfo::SetPktPassMissionData(const PktInfoMission::Pass&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfluenceData(const PktInfoMission::Influ&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoUserReflashData(const PktInfoUserReflash&) {
  NOT_BUILT;
}
void GameInfo::SetPktAwakenSkillData(const PktInfoUserSkill&) {
  NOT_BUILT;
}
void GameInfo::SetPktCharSkillList(const PktInfoCharSkill&) {
  NOT_BUILT;
}
void GameInfo::SetPktMailCount(std::uint32_t) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRelocateUserInfo(const PktInfoRelocateUser&) {
  NOT_BUILT;
}
void GameInfo::SetPktDispatch(const PktInfoDispatch&) {
  NOT_BUILT;
}
void GameInfo::SetPktDispatch(const PktInfoUIDList&) {
  NOT_BUILT;
}
void GameInfo::SetPktDispatch(const PktInfoContentsSlotPos&) {
  NOT_BUILT;
}
void GameInfo::AddPktCharList(const PktInfoChar&) {
  NOT_BUILT;
}
void GameInfo::AddPktCharSkillList(const PktInfoCharSkill&) {
  NOT_BUILT;
}
void GameInfo::AddPktCostumeList(const PktInfoCostume&) {
  NOT_BUILT;
}
void GameInfo::AddPktCardList(const PktInfoCard&) {
  NOT_BUILT;
}
void GameInfo::AddPktWeaponList(const PktInfoWeapon&) {
  NOT_BUILT;
}
void GameInfo::AddPktGemList(const PktInfoGem&) {
  NOT_BUILT;
}
void GameInfo::AddPktItemList(const PktInfoItem&) {
  NOT_BUILT;
}
void GameInfo::AddPktBadgeList(const PktInfoBadge&) {
  NOT_BUILT;
}
void GameInfo::AddPktStageClearList(const PktInfoStageClear&) {
  NOT_BUILT;
}
void GameInfo::AddPktWeaponBookList(const PktInfoWeaponBook&) {
  NOT_BUILT;
}
void GameInfo::AddPktCardBookList(const PktInfoCardBook&) {
  NOT_BUILT;
}
void GameInfo::AddPktMonsterBookList(const PktInfoMonsterBook&) {
  NOT_BUILT;
}
void GameInfo::AddPktTimeAttackClearList(const PktInfoTimeAtkStageRec&) {
  NOT_BUILT;
}
void GameInfo::AddPktUserMarkList(const PktInfoTIDList&) {
  NOT_BUILT;
}
void GameInfo::AddUserLobbyThemeList(const PktInfoTIDList&) {
  NOT_BUILT;
}
void GameInfo::AddPktMissionGuerrilla(const PktInfoMission::Guerrilla&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomThemeSlotOne(const PktInfoRoomThemeSlot::Piece&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomFigureSlot(const PktInfoRoomFigureSlot&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomPurchaseOne(const PktInfoRoomPurchase::Piece&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktSaleStore(const PktInfoStoreSale&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktTimeAttackClearList(const PktInfoTimeAtkStageRec&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoAchieve(const PktInfoAchieve&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoTimeAtkRankStageList(const PktInfoTimeAtkRankStageList&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoTimeAtkRankerDetailAck(const PktInfoTimeAtkRankerDetailAck&) {
  NOT_BUILT;
}
void GameInfo::ApplySetCardPos() {
  NOT_BUILT;
}
void GameInfo::UpdatePktWeaponBookList(const PktInfoWeaponBook&) {
  NOT_BUILT;
}
void GameInfo::UpdatePktCardBookList(const PktInfoCardBook&) {
  NOT_BUILT;
}
void GameInfo::UpdatePktInfoMonthlyFee(const PktInfoMonthlyFee&) {
  NOT_BUILT;
}
void GameInfo::UpdatePktInfoBuffEffect(const PktInfoEffect&) {
  NOT_BUILT;
}
void GameInfo::UpdatePktEventSetDataList(const PktInfoEventReward&) {
  NOT_BUILT;
}
void GameInfo::UpdatePktPassMissionData(const PktInfoMission::Pass&) {
  NOT_BUILT;
}
void GameInfo::EndPktPassMissions(const PktInfoTIDList&) {
  NOT_BUILT;
}
void GameInfo::SetPktInfoRoomThemeSlotDetail(const PktInfoRoomThemeSlotDetail&) {
  NOT_BUILT;
}
