#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqAddItemSlot(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSellItemList(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUseItem(std::int64_t, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSellWeaponList(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetLockWeaponList(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLvUpWeapon(std::int64_t, bool, const UidList&, const std::vector<MatItemData>&,
                                  OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqWakeWeapon(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSkillLvUpWeapon(std::int64_t, int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqApplyGemInWeapon(std::int64_t, const std::array<std::int64_t, 4>&, const std::array<int, 4>&,
                                        OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSellGemList(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetLockGemList(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLvUpGem(std::int64_t, const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqWakeGem(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqResetOptGem(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqResetOptSelectGem(std::int64_t, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckAddItemSlot(const PktInfoAddSlot&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSellItem(const PktInfoItemSell&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUseItemGoods(const PktInfoUseItemGoodsAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUseItemProduct(const PktInfoUseItemProductAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUseItemCode(const PktInfoUseItemCodeAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUseItemStageSpecial(const PktInfoUseItemStageSpecialAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSellWeapon(const PktInfoWeaponSell&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetLockWeapon(const PktInfoWeaponLock&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLvUpWeapon(const PktInfoWeaponGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckWakeWeapon(const PktInfoWeaponGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckEnchantWeapon(const PktInfoWeaponGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSkillLvUpWeapon(const PktInfoWeaponGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplyGemInWeapon(const PktInfoWeaponSlotGem&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckAddSlotInWpnDepot(const PktInfoWpnDepotSlotAdd&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplySlotInWpnDepot(const PktInfoWpnDepotApply&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSellGem(const PktInfoGemSell&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetLockGem(const PktInfoGemLock&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLvUpGem(const PktInfoGemGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckWakeGem(const PktInfoGemGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckResetOptGem(const PktInfoGemResetOptAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckResetOptSelectGem(const PktInfoGemResetOptSelect&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::__DoApplyCommonWeaponGrow(const PktInfoWeaponGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::__DoApplyCommonGemGrow(const PktInfoGemGrow&) {
  NOT_BUILT;
  return {};
}
