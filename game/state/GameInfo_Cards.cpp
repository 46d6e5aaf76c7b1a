#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqApplyPosCard(std::int64_t, std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqApplyOutPosCard(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSellCardList(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetLockCardList(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqChangeCardType(std::int64_t, int, eGOODSTYPE, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLvUpCard(std::int64_t, bool, const UidList&, const std::vector<MatItemData>&,
                                OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSkillLvUpCard(std::int64_t, int, std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqWakeCard(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqFavorLvRewardCard(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqApplyPosBadge(std::int64_t, int, eContentsPosKind, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqApplyOutPosBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSellBadge(const UidList&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetLockBadge(const UidList&, const std::vector<bool>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUpgradeBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqResetUpgradeBadge(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckApplyPosCard(const PktInfoCardApplyPos&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplyOutPosCard(const PktInfoCardApplyOutPos&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSellCard(const PktInfoCardSell&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetLockCard(const PktInfoCardLock&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckChangeTypeCard(const PktInfoCardTypeChangeAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLvUpCard(const PktInfoCardGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckWakeCard(const PktInfoCardGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckEnchantCard(const PktInfoCardGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSkillLvUpCard(const PktInfoCardGrow&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckFavorLvRewardCard(const PktInfoBookStateReward&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplyPosBadge(const PktInfoBadgeApplyPos&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplyOutPosBadge(const PktInfoBadgeApplyOutPos&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSellBadge(const PktInfoBadgeSell&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetLockBadge(const PktInfoBadgeLock&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUpgradeBadge(const PktInfoBadgeUpgrade&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckResetUpgradeBadge(const PktInfoBadgeUpgrade&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::__DoApplyCommonCardGrow(const PktInfoCardGrow&) {
  NOT_BUILT;
  return {};
}
