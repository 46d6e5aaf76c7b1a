#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsCheckGoods(eGOODSTYPE, std::int64_t) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCheckGoods(const GameTable::Store::Param&, const StoreSaleData*) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetDiscountPrice(int, const StoreSaleData*) {
  NOT_BUILT;
  return {};
}
void GameSupport::OnMsg_CashBuy() {
  NOT_BUILT;
}
void GameSupport::PaymentAgreement_Cash() {
  NOT_BUILT;
}
int GameSupport::GetInvenCount() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCheckInven() {
  NOT_BUILT;
  return {};
}
void GameSupport::OnMsg_InvenExpansion() {
  NOT_BUILT;
}
void GameSupport::OnMsg_InvenExpansionOK() {
  NOT_BUILT;
}
void GameSupport::OnNetReqAddItemSlot(int, const PktMsgType*) {
  NOT_BUILT;
}
