/*
 * Takes a stage run from start to end or failure, and fetches the time attack rankings. A request
 * gives up without calling its callback while IsProtocolData holds; otherwise it goes to the local
 * server when netFlag is off, or is packed for the net. The packet that answers a start is kept,
 * because the requests that close the run take their key from it. Answers fill the shared state
 * before they call RecvProtocolData.
 */
#include "engine/base/Log.h"
#include "engine/services/Analytics.h"
#include "engine/services/Services.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/UIValue.h"

void GameInfo::Send_ReqStageStart(int stageid, std::int64_t charuid, int multipleindex, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  IsReqStageEndReConnect = false;
  SelectMultipleIndex = multipleindex;
  // True for a stage that has no entry in _stageclearlist, so for its first clear. It is settled
  // at the start, with the list as it stands before this run.
  bFastStageClear =
      !FirstRecord(_stageclearlist, [stageid](const StageClearData& clear) { return clear.TableID == stageid; });
  FSaveData::Instance().SaveStageData(charuid, stageid, multipleindex);
  UIValue::Instance().SetValue(UIValue::EParamType::LastPlayStageID, stageid);
  SeleteCharUID = charuid;
  SelecteStageTableId = stageid;

  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqStageStart(stageid, charuid, callback);
  auto pkt = std::make_shared<PktInfoStageGameStartReq>();
  pkt->cuid_ = charuid;
  pkt->stageTID_ = stageid;
  pkt->ticketMultipleIdx_ = multipleindex;
  pkt->upCharSKBuffFlag_ = GameSupport::IsActiveUserBuff(eBuffEffectType::Buff_SkillSlot, 0);
  SendRequest(GlobalC2S::Common::ReqStageStart, pkt, callback);
}

bool GameInfo::RecvAckStageStart(const PktInfoStageGameStartAck& pkt) {
  // A copy of its own, because pkt is only a reference and RunKey needs certifyKey_ when the run
  // ends.
  PktStageGameStart = std::make_shared<PktInfoStageGameStartAck>(pkt);
  StageClearID = -1;
  bStageFailure = false;
  _gameResultData->Init();
  MaxNormalBoxCount = pkt.nBoxMaxCnt_;
  RecvProtocolData(&pkt);
  return true;
}

// ---- The end of a run names the run by the key that its start brought.

static Id16 RunKey(const GameInfo& info) {
  // Without an answered start the request carries a default Id16 instead of reading through null.
  return info.PktStageGameStart ? info.PktStageGameStart->certifyKey_ : Id16{};
}

// The tutorial's own stages lead on to the next lesson.
static void AdvanceTutorial(UserData& user, int stageid) {
  // Ending stage 2, for instance, moves the tutorial to SkillSpt; a stage other than 1 to 3 leaves
  // it as it is.
  if (stageid == 1) user.SetTutorial(+eTutorialState::TUTORIAL_STATE_CardEquip, 1);
  if (stageid == 2) user.SetTutorial(+eTutorialState::TUTORIAL_STATE_SkillSpt, 1);
  if (stageid == 3) user.SetTutorial(+eTutorialState::TUTORIAL_STATE_Gacha, 1);
}

// The packet is given neither stage nor character, as the key from RunKey stands for the run. Here
// stageid only drives the tutorial; both ids go on to the local server alone.
void GameInfo::Send_ReqStageEnd(int stageid, std::int64_t charuid, int clearTime, int goldCnt, int box1, bool mission1,
                                bool mission2, bool mission3, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // Asked before AdvanceTutorial changes the tutorial state; tutoVal_ further down then carries
  // the number as it is after the advance.
  const bool learns = GameSupport::IsTutorial();  // its end is told, too
  if (learns) AdvanceTutorial(*_userdata, stageid);
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_ReqStageEnd(stageid, charuid, clearTime, goldCnt, box1, mission1, mission2,
                                                    mission3, callback);
  auto pkt = std::make_shared<PktInfoStageGameResultReq>();
  pkt->certifyKey_ = RunKey(*this);
  pkt->tutoVal_ = learns ? _userdata->TutorialNum : 0;
  pkt->clearTime_Ms = clearTime;
  pkt->dropGoldItemCnt_ = goldCnt;
  pkt->nTakeBoxCnt_ = box1;
  pkt->mission0_ = mission1;
  pkt->mission1_ = mission2;
  pkt->mission2_ = mission3;
  // Marks an end that was requested without a connection; the next start that isn't refused clears
  // the mark.
  if (!IsConnect()) IsReqStageEndReConnect = true;
  SendRequest(GlobalC2S::Common::ReqStageEnd, pkt, callback);
}

bool GameInfo::RecvAckStageEnd(const PktInfoStageGameResultAck& result, const PktInfoProductPack& product) {
  PktStageGameStartResult = std::make_shared<PktInfoStageGameResultAck>(result);
  PktProduct = std::make_shared<PktInfoProductPack>(product);
  ApplyStageGameResult(result);
  ApplyProduct(product, true, true);
  ApplyPktTimeAttackClearList(result.timeRecord_);
  bStageFailure = false;
  StageClearID = result.clearStageTID_;
  // Compared only after result and products are applied. A rise from 11 to 12 reports RankUp with
  // Rank 12; equal levels report nothing.
  int level = _gameResultData->UserAfterLevel;
  if (level != _gameResultData->UserBeforeLevel) Services::Current().analytics->Event("RankUp", {{"Rank", level}});
  RecvProtocolData(&result);
  return true;
}

void GameInfo::Send_ReqStageEndFail(int clearTime, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  bStageFailure = true;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqStageEndFail(clearTime, callback);
  auto pkt = std::make_shared<PktInfoStageGameEndFail>();
  pkt->certifyKey_ = RunKey(*this);
  pkt->playTime_Ms_ = clearTime;
  // Queued here instead of through SendRequest, because the sending differs: with a connection
  // nothing waits, without one SendOrReconnect takes over.
  AddProtocolData(ePacketType::Global, GlobalC2S::Common::ReqStageEndFail, pkt, callback);
  if (IsConnect())
    SendProtocolData(false);  // nobody waits for the answer
  else
    SendOrReconnect();
}

// The queue is touched only if the failure request itself stands at its front, and front() is read
// only after IsProtocolData. This answer brings no packet, so RecvProtocolData gets nullptr.
bool GameInfo::RecvAckStageEndFail() {
  bStageFailure = true;
  // As a rule the request has left the queue long ago; another one that stands there waits for its own reply.
  if (IsProtocolData() && _protocallist.front().PacketID == GlobalC2S::Common::ReqStageEndFail)
    RecvProtocolData(nullptr);
  return true;
}

// ---- Time attack

static void Ask(PktInfoTimeAtkRankingHeader& pkt, int stageid, std::int64_t updateTM) {
  PktInfoTimeAtkRankingHeader::Piece& piece = pkt.infos_.emplace_back();
  piece.stageID_ = stageid;
  piece.updateTM_ = updateTM;
}

void GameInfo::Send_ReqTimeAtkRankingList(OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqTimeAtkRankingList(callback);
  auto pkt = std::make_shared<PktInfoTimeAtkRankingHeader>();
  // Rankings already held are asked for with their own UpdateTM. If none is held, the stage table
  // supplies them: time attack stages with TypeValue 0, 1 and 2 give two pieces, both with time 0.
  for (const std::shared_ptr<TimeAttackRankData>& ranking : _timeattackranklist)
    Ask(*pkt, ranking->TableID, ranking->UpdateTM);
  if (_timeattackranklist.empty())
    for (const ::GameTable::Stage::Param& stage : GameTable().Stages)
      if (stage.StageType == +eSTAGETYPE::STAGE_TIMEATTACK && stage.TypeValue > 0) Ask(*pkt, stage.ID, 0);
  SendRequest(GlobalC2S::Common::ReqTimeAtkRankingList, pkt, callback);
}

bool GameInfo::RecvAckTimeAtkRankingList(const PktInfoTimeAtkRankStageList& pkt) {
  ApplyPktInfoTimeAtkRankStageList(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqTimeAtkRankerDetail(int stageid, std::int64_t uuid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // The local server gets only the callback; stage and uuid matter to the net request alone.
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqTimeAtkRankerDetail(callback);
  auto pkt = std::make_shared<PktInfoTimeAtkRankerDetailReq>();
  pkt->stageID_ = stageid;
  pkt->uuid_ = uuid;
  SendRequest(GlobalC2S::Common::ReqTimeAtkRankerDetail, pkt, callback);
}

bool GameInfo::RecvAckTimeAtkRankerDetail(const PktInfoTimeAtkRankerDetailAck& pkt) {
  ApplyPktInfoTimeAtkRankerDetailAck(pkt);
  RecvProtocolData(&pkt);
  return true;
}
