#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetMaxAP(bool) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMaxAPByRank(int, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCheckTicketAP(int) {
  NOT_BUILT;
  return {};
}
void GameSupport::BuyAP(int) {
  NOT_BUILT;
}
void GameSupport::OnMsg_BuyAP() {
  NOT_BUILT;
}
void GameSupport::OnNetPurchaseBuyAP(int, const PktMsgType*) {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseAPChargeItem() {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseAPChargeItemNo() {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseAPChargeCash() {
  NOT_BUILT;
}
void GameSupport::OnNetUseAPChargeItem(int, const PktMsgType*) {
  NOT_BUILT;
}
bool GameSupport::IsCheckTicketBP(int) {
  NOT_BUILT;
  return {};
}
void GameSupport::BuyBP(int) {
  NOT_BUILT;
}
void GameSupport::OnMsg_BuyBP() {
  NOT_BUILT;
}
void GameSupport::OnNetPurchaseBuyBP(int, const PktMsgType*) {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseBPChargeItem() {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseBPChargeItemNo() {
  NOT_BUILT;
}
void GameSupport::OnMsg_UseBPChargeCash() {
  NOT_BUILT;
}
void GameSupport::OnNetUseBPChargeItem(int, const PktMsgType*) {
  NOT_BUILT;
}
