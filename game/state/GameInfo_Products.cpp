#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::ApplyProduct(const PktInfoProductPack&, bool, bool) {
  NOT_BUILT;
}
void GameInfo::SetRewardListPktProduct(const PktInfoProductPack&, bool) {
  NOT_BUILT;
}
void GameInfo::ApplyStageGameResult(const PktInfoStageGameResultAck&) {
  NOT_BUILT;
}
void GameInfo::ApplyItemWithStoreID(int) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoMaterCard(const PktInfoUIDList&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoMaterWeapon(const PktInfoUIDList&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoMaterGem(const PktInfoUIDList&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoMaterItem(const PktInfoConsumeItem&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktInfoMaterItemGoods(const PktInfoConsumeItemAndGoods&) {
  NOT_BUILT;
}
void GameInfo::ApplyPktMission(const PktInfoMission&) {
  NOT_BUILT;
}
void GameInfo::SetPktUserDataChange(const PktInfoUserDataChange&) {
  NOT_BUILT;
}
void GameInfo::SetPktDispatch(const PktInfoDispatchOperConfirmAck&) {
  NOT_BUILT;
}
void GameInfo::SetPktDispatch(const PktInfoProductPack&) {
  NOT_BUILT;
}
