#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsShowStoreDisplay(const GameClientTable::StoreDisplayGoods::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsStoreCountFlag(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsStoreSaleApply(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetStoreDiscountRate(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetLimitedCnt(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsHaveStoreData(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsExclusiveSaleOrSeason(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsStoreGoodsTimeExpire(const GameClientTable::StoreDisplayGoods::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(const GameClientTable::StoreDisplayGoods::Param&) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<GachaCategoryData> GameSupport::GetGachaCategoryData(int) {
  NOT_BUILT;
  return {};
}
void GameSupport::PaymentAgreement_Package(int, const std::string&) {
  NOT_BUILT;
}
void GameSupport::OnMsg_PaymentAgreement_Package_Yes() {
  NOT_BUILT;
}
void GameSupport::OnMsg_PaymentAgreement_Cash_Yes() {
  NOT_BUILT;
}
