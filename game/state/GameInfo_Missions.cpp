#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqReflashLoginBonus(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardTakeAchieve(const std::vector<int>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardWeekMission(const std::vector<int>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardInfluMission(const std::vector<std::uint8_t>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqUpdateGllaMission(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardGllaMission(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardPassMission(const std::vector<int>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqRewardPass(int, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqEventRewardReset(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqEventRewardTake(int, int, int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqBookNewConfirm(int, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqInfluenceChoice(std::uint32_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqGetInfluenceInfo(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqGetInfluenceRankInfo(OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqInfluenceTgtRwd(const std::vector<std::uint8_t>&, std::uint8_t, OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckReflashLoginBonus(const PktInfoLoginBonus&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardTakeAchieve(const PktInfoAchieveReward&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardDailyMission(const PktInfoRwdDailyMissionAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardWeekMission(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardInfluMission(const PktInfoRwdInfluMissionAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckUpdateGllaMission(const PktInfoUpdateGllaMission&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardGllaMission(const PktInfoMission::Guerrilla&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardPassMission(const PktInfoMission::Pass&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckRewardPass(const PktInfoRwdPassAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckEventRewardReset(const PktInfoEventRewardReset&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckEventRewardTake(const PktInfoEventRewardTake&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckBookNewConfirm(const PktInfoBookNewConfirm&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckInfluenceChoice(const PktInfoInfluenceChoice&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckGetInfluenceInfo(const PktInfoInfluence&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckGetInfluenceRankInfo(const PktInfoRankInfluence&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckInfluenceTgtRwd(const PktInfoRwdInfluenceTgtAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUserMarkTake(const PktInfoUserMarkTake&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateAchieve(const PktInfoAchieve&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateDailyMission(const PktInfoMission::Daily&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiResetWeekMission(const PktInfoMission::Weekly&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateWeekMission(const PktInfoMission::Weekly&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateInfluMission(const PktInfoMission::Influ&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUserInfluMissionChange(const PktInfoInfluChangeList::Piece&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateGllaMission(const PktInfoMission::Guerrilla&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdatePassMission(const PktInfoMission::Pass&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUserPassChange(const PktInfoPassChangeList::Piece&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUserEventChange(const PktInfoEventChangeList::Piece&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiUpdateArenaTime(const PktInfoArenaSeasonTime&) {
  NOT_BUILT;
  return {};
}
