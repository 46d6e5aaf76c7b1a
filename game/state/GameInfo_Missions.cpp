/*
 * Sends the client's requests for login bonuses, achievements, missions, the season pass, events,
 * books and the factions' contest, and writes the server's answers into the client's records. A
 * Send_ method gives up while IsProtocolData() is true; without netFlag() it either passes the
 * work to NetLocalSvr or does nothing. Otherwise it hands its data and the callback to
 * SendRequest. The RecvAck methods that change records do so first and call RecvProtocolData last,
 * so whatever follows the answer finds the new state. The RecvNoti methods handle messages that
 * answer no request, and so leave RecvProtocolData alone.
 */
#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/app/Platforms.h"
#include "game/data/BookData.h"
#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/InfluenceData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/LoginRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/NotificationManager.h"

using Mark = NotificationManager::eTYPE;

// Outside the lobby this does nothing. Callers change their data first, so that the check runs on
// the new state.
static void CheckMarks(std::initializer_list<Mark> marks) {
  if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  for (Mark mark : marks) NotificationManager::Instance().CheckNotification(mark);
}

// ---- Login bonus and achievements

void GameInfo::Send_ReqReflashLoginBonus(OnReceiveCallBack callback) {
  // Leaving here doesn't call the callback, so a caller must not count on hearing back from each
  // call. The same holds for the other Send_ methods.
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqReflashLoginBonus(callback);
  SendRequest(GlobalC2S::Common::ReqReflashLoginBonus, nullptr, callback);
}

bool GameInfo::RecvAckReflashLoginBonus(const PktInfoLoginBonus& pkt) {
  _userdata->LoginBonusGroupID = pkt.loginGroupID_;
  _userdata->LoginBonusGroupCnt = pkt.loginGroupCnt_;
  _userdata->LoginBonusRecentDate = pkt.lastLoginBonusTime_.GetTime();
  _userdata->LoginTotalCount = pkt.totalLoginCnt_;
  _userdata->LoginContinuityCount = pkt.continueLoginCnt_;
  // A point in time, not a duration: the midnight that ends the day of the last bonus. A bonus at
  // 15:30 on the 4th gives 0:00 on the 5th. It needs LoginBonusRecentDate from this packet, so it
  // must stay below that assignment.
  _serverdata->DayRemainTime = _userdata->LoginBonusRecentDate.date() + TimeSpan::Days(1);
  ApplyPktMission(pkt.mission_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqRewardTakeAchieve(const std::vector<int>& list, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqRewardTakeAchieve(list, callback);
  auto pkt = std::make_shared<PktInfoTIDList>();
  // The ids are copied into the packet, so the caller's list may go away before the answer
  // arrives.
  pkt->tids_.assign(list.begin(), list.end());
  SendRequest(GlobalC2S::Common::ReqRewardTakeAchieve, pkt, callback);
}

// Goods and achievements are both brought up to date before RecvProtocolData reports the answer.
bool GameInfo::RecvAckRewardTakeAchieve(const PktInfoAchieveReward& pkt) {
  _userdata->SetPktData(pkt.rewardGoods_);
  ApplyPktInfoAchieve(pkt.achieve_);
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiUpdateAchieve(const PktInfoAchieve& pkt) {
  ApplyPktInfoAchieve(pkt);
  // Checked after the packet is applied; the other way round the marks would be judged by the old
  // progress.
  CheckMarks({Mark::MENU, Mark::USERMARK, Mark::ACHIEVEMENT});
  return true;
}

bool GameInfo::RecvNotiUserMarkTake(const PktInfoUserMarkTake& pkt) {
  AddPktUserMarkList(pkt.tids_);
  return true;
}

// ---- The week's missions

void GameInfo::Send_ReqRewardWeekMission(const std::vector<int>& indexlist, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqRewardWeekMission(indexlist, callback);
  auto pkt = std::make_shared<PktInfoComRwd>();
  // These are positions among the week's rewards, not table ids. The packet keeps them as single
  // bytes, as Send_ReqRewardInfluMission shows with the same type, so each must lie between 0 and
  // 255.
  pkt->idxs_.vals_.assign(indexlist.begin(), indexlist.end());
  SendRequest(GlobalC2S::Common::ReqRewardWeekMission, pkt, callback);
}

// The answer holds only the new flags, so the rewards to show are worked out by comparing them
// with the old ones. If indexes 0 and 1 were taken before and the answer reports 0, 1 and 4, just
// the row at index 4 goes into _rewardList.
bool GameInfo::RecvAckRewardWeekMission(std::uint32_t rewardFlag) {
  constexpr int kRewards = 10;  // seven missions and three bonuses
  // Stores the new flags and keeps the old ones in one step. Overwriting them first would leave
  // nothing to compare with, and no reward would be listed.
  const std::uint32_t taken = std::exchange(_weekMissionData->fMissionRewardFlag, rewardFlag);
  // Cleared before the set is looked up, so an unknown set leaves an empty list rather than the
  // rewards of an earlier answer.
  _rewardList.clear();
  if (auto* set = GameTable().FindWeeklyMissionSet(static_cast<int>(_weekMissionData->fWeekMissionSetID))) {
    int index = 0;
    // A row's place in the group is its index in the flags, so the order of the rows matters.
    for (const auto* row : RowsOfGroup(set->RewardGroupID)) {
      // Rows from index 10 on are ignored, even if the group has more.
      if (index == kRewards) break;
      if (GameSupport::IsComplateMissionRecive(rewardFlag, index) &&
          !GameSupport::IsComplateMissionRecive(taken, index))
        _rewardList.push_back(RewardOf(*row));
      // Counts the rows that gave nothing as well, or later rows would be tested against the wrong
      // index.
      ++index;
    }
  }
  RecvProtocolData(rewardFlag);
  return true;
}

bool GameInfo::RecvNotiResetWeekMission(const PktInfoMission::Weekly& pkt) {
  // There may be no platform object. If there is one, it sees the packet before the week's data
  // changes.
  if (auto* platform = Platforms::IBase::Inst()) platform->DoTestNotiResetWeekMission(pkt);
  _weekMissionData->SetPktData(pkt);
  return true;
}

bool GameInfo::RecvNotiUpdateWeekMission(const PktInfoMission::Weekly& pkt) {
  if (auto* platform = Platforms::IBase::Inst()) platform->DoTestNotiUpdateWeekMission(pkt);
  // An update goes the same way as a reset: the packet carries the week's data and SetPktData
  // takes it over.
  _weekMissionData->SetPktData(pkt);
  return true;
}

// The client has no use for missions of the day.
bool GameInfo::RecvAckRewardDailyMission(const PktInfoRwdDailyMissionAck&) {
  return true;
}
bool GameInfo::RecvNotiUpdateDailyMission(const PktInfoMission::Daily&) {
  return true;
}

// ---- Missions for a limited time

// The server can't see that the player has read of a reward by mail: the client reports it.
void GameInfo::Send_ReqUpdateGllaMission(OnReceiveCallBack callback) {
  // There is no offline counterpart, so without netFlag() the report is dropped.
  if (IsProtocolData() || !netFlag()) return;
  constexpr eGuerrillaMissionType type = eGuerrillaMissionType::GM_MailReward;
  auto pkt = std::make_shared<PktInfoUpdateGllaMission>();
  for (const std::shared_ptr<GuerrillaMissionData>& mission : _serverdata->GuerrillaMissionList) {
    // Type holds the name of the enum value as text, hence NameOf here and the plain number,
    // +type, in the packet below.
    if (mission->Type != NameOf(type) || !GameSupport::IsGuerrillaMission(*mission, true)) continue;
    // The reference is good only until the next emplace_back, which may move the pieces. It isn't
    // used beyond this pass.
    PktInfoUpdateGllaMission::Piece& piece = pkt->infos_.emplace_back();
    piece.type_ = +type;
    piece.count_ = 1;
  }
  // RecvNotiUpdateGllaMission calls this method after each notification, so having nothing to
  // report is an ordinary case and must not cost a request.
  if (pkt->infos_.empty()) return;
  SendRequest(GlobalC2S::Common::ReqUpdateGllaMission, pkt, callback);
}

// Changes no record; it only completes the request.
bool GameInfo::RecvAckUpdateGllaMission(const PktInfoUpdateGllaMission& pkt) {
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqRewardGllaMission(int groupId, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoRwdGllaMission>();
  // The packet can hold several groups, but this method asks for one at a time.
  pkt->groupIDs_.tids_.push_back(groupId);
  SendRequest(GlobalC2S::Common::ReqRewardGllaMission, pkt, callback);
}

bool GameInfo::RecvAckRewardGllaMission(const PktInfoMission::Guerrilla& pkt) {
  AddPktMissionGuerrilla(pkt);
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiUpdateGllaMission(const PktInfoMission::Guerrilla& pkt) {
  // Must come before the search below, which looks for the progress of the packet's groups in
  // _gllamissionlist.
  AddPktMissionGuerrilla(pkt);

  // The first login bonus among them is shown.
  for (const PktInfoMission::Guerrilla::Piece& piece : pkt.infos_) {
    const int group = piece.groupID_;
    // The group number alone isn't enough: the mission must also be of the login bonus type.
    auto bonus = FirstRecord(_serverdata->GuerrillaMissionList, [group](const GuerrillaMissionData& mission) {
      return mission.GroupID == group && mission.Type == NameOf(eGuerrillaMissionType::GM_LoginBonus);
    });
    auto progress =
        FirstRecord(_gllamissionlist, [group](const GllaMissionData& mission) { return mission.GroupID == group; });
    // A group that has no login bonus, or no progress yet, is passed over and the next piece gets
    // its turn. With pieces for groups 3, 7 and 9, where 7 and 9 are login bonuses with progress,
    // group 7 is shown and group 9 is not.
    if (!bonus || !progress) continue;
    progress->LoginBonusDisplayFlag = true;
    break;
  }

  // Takes the chance to report rewards by mail. The empty callback means that nobody here waits
  // for the result.
  Send_ReqUpdateGllaMission({});
  CheckMarks({Mark::CAMPAIGN});
  return true;
}

// ---- The season pass

void GameInfo::Send_ReqRewardPassMission(const std::vector<int>& passMissions, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoRwdPassMission>();
  pkt->ids_.tids_.assign(passMissions.begin(), passMissions.end());
  SendRequest(GlobalC2S::Common::ReqRewardPassMission, pkt, callback);
}

bool GameInfo::RecvAckRewardPassMission(const PktInfoMission::Pass& pkt) {
  UpdatePktPassMissionData(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqRewardPass(int passid, int rewardCnt, int rewardSPCnt, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoRwdPassReq>();
  pkt->passID_ = passid;
  // Both values are int, so swapping these two would compile without a word and claim the wrong
  // rewards.
  pkt->rwdEndPT_N_ = rewardCnt;
  pkt->rwdEndPT_S_ = rewardSPCnt;
  SendRequest(GlobalC2S::Common::ReqRewardPass, pkt, callback);
}

bool GameInfo::RecvAckRewardPass(const PktInfoRwdPassAck& pkt) {
  SetPktPassSetData(pkt.userPass_);
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiUpdatePassMission(const PktInfoMission::Pass& pkt) {
  UpdatePktPassMissionData(pkt);
  return true;
}

bool GameInfo::RecvNotiUserPassChange(const PktInfoPassChangeList::Piece& pkt) {
  // The order counts: the ended missions are dealt with while the old ones are still in place,
  // then the pass is set, and the missions it adds come last.
  EndPktPassMissions(pkt.endMissionList_);
  SetPktPassSetData(pkt.userPass_);
  SetPktPassMissionData(pkt.addPass_);
  return true;
}

// ---- Events

void GameInfo::Send_ReqEventRewardReset(int eventid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqEventRewardReset(eventid, callback);
  SendRequest(GlobalC2S::Common::ReqEventRewardReset, eventid, callback);
}

bool GameInfo::RecvAckEventRewardReset(const PktInfoEventRewardReset& pkt) {
  // An event the client doesn't know is skipped, but the request is still completed below.
  if (std::shared_ptr<EventSetData> event = GetEventSetData(pkt.eventID_)) {
    // Only the first entry of each list is used. If both are filled, the update is applied on top
    // of the added data, so these two lines must keep their order.
    if (!pkt.add_.infos_.empty()) event->SetPktData(pkt.add_.infos_.front());
    if (!pkt.update_.infos_.empty()) event->UpdatePktData(pkt.update_.infos_.front());
  }
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqEventRewardTake(int eventid, int cnt, int eventresetstep, int idx, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqEventRewardTake(eventid, cnt, eventresetstep, idx, callback);
  auto pkt = std::make_shared<PktInfoEventRewardReq>();
  pkt->eventID_ = eventid;
  pkt->cnt_ = cnt;
  pkt->step_ = eventresetstep;
  pkt->idx_ = idx;
  SendRequest(GlobalC2S::Common::ReqEventRewardTake, pkt, callback);
}

bool GameInfo::RecvAckEventRewardTake(const PktInfoEventRewardTake& pkt) {
  ApplyPktInfoMaterItem(pkt.maters_);
  ApplyProduct(pkt.products_, false, false);
  for (const PktInfoEventReward::Piece& piece : pkt.reward_.infos_) {
    const int id = piece.tableID_;
    std::shared_ptr<EventSetData> event = GetEventSetData(id);
    const ::GameTable::EventSet::Param* row = GameTable().FindEventSet(id);
    // A piece without a record or a table row is left out; the remaining pieces are still applied.
    if (!event || !row) continue;
    // A lottery takes the piece as its whole new state, while an exchange below only updates the
    // record of one step. Other kinds of event change nothing here.
    if (row->EventType == +eEventRewardKind::RESET_LOTTERY) event->SetPktData(piece);
    if (row->EventType != +eEventRewardKind::EXCHANGE) continue;
    // Exchange events have a record for each step.
    event = FirstRecord(_eventSetDataList, [&](const EventSetData& known) {
      return known.TableID == id && known.RewardStep == piece.step_;
    });
    if (event) event->UpdatePktData(piece);
  }
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiUserEventChange(const PktInfoEventChangeList::Piece& pkt) {
  if (auto* platform = Platforms::IBase::Inst()) platform->DoTestNotiUserEventChange(pkt);
  UpdatePktEventSetDataList(pkt.addReward_);
  return true;
}

bool GameInfo::RecvNotiUpdateArenaTime(const PktInfoArenaSeasonTime& pkt) {
  // Turned into local time on arrival, so readers of these fields must not convert again.
  _serverdata->ArenaSeasonEndTime = GameSupport::GetLocalTimeByServerTime(pkt.endTime_.GetTime());
  _serverdata->ArenaNextSeasonStartTime = GameSupport::GetLocalTimeByServerTime(pkt.nextStartTime_.GetTime());
  _serverdata->ArenaState = +pkt.seasonState_;
  return true;
}

// ---- Collection books

void GameInfo::Send_ReqBookNewConfirm(int type, int tableid, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqBookNewConfirm(type, tableid, callback);
  auto pkt = std::make_shared<PktInfoBookNewConfirm>();
  pkt->bookTID_ = tableid;
  // The caller passes the number of an eBookGroup value; it isn't checked here.
  pkt->bookGroup_ = static_cast<eBookGroup>(type);
  SendRequest(GlobalC2S::Common::ReqBookNewConfirm, pkt, callback);
}

bool GameInfo::RecvAckBookNewConfirm(const PktInfoBookNewConfirm& pkt) {
  // The group decides which list is searched, as the table id alone doesn't say which book is
  // meant. Any other group, or an unknown id, leaves this null and no flag is changed.
  std::shared_ptr<BookData> book;
  if (pkt.bookGroup_ == eBookGroup::Weapon) book = GetWeaponBookData(pkt.bookTID_);
  if (pkt.bookGroup_ == eBookGroup::Supporter) book = GetCardBookData(pkt.bookTID_);
  if (pkt.bookGroup_ == eBookGroup::Monster) book = GetMonsterBookData(pkt.bookTID_);
  if (book) book->StateFlag = pkt.retStateFlag_;
  RecvProtocolData(&pkt);
  return true;
}

// ---- The factions' contest, which only the server knows. These requests never wait in the queue for a reconnect.

void GameInfo::Send_ReqRewardInfluMission(const std::vector<std::uint8_t>& datas, OnReceiveCallBack callback) {
  // CheckConnect() comes last, so it is asked only when a request could really go out.
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoComRwd>();
  pkt->idxs_.vals_ = datas;
  SendRequest(GlobalC2S::Common::ReqRewardInfluMission, pkt, callback);
}

bool GameInfo::RecvAckRewardInfluMission(const PktInfoRwdInfluMissionAck& pkt) {
  // The server sends the complete flags, so they replace the old value rather than being added to
  // it.
  _influenceMissionData->RwdFlag = pkt.retRwdFlag_;
  AddPktItemList(pkt.item_.rets_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqInfluenceChoice(std::uint32_t InfluenceID, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoInfluenceChoice>();
  pkt->tid_ = InfluenceID;
  SendRequest(LobbyC2S::Common::ReqInfluenceChoice, pkt, callback);
}

bool GameInfo::RecvAckInfluenceChoice(const PktInfoInfluenceChoice& pkt) {
  // The choice is recorded only when the answer arrives. A request that was dropped or failed
  // leaves the former faction in place.
  _influenceMissionData->InfluID = pkt.tid_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqGetInfluenceInfo(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(LobbyC2S::Common::ReqGetInfluenceInfo, nullptr, callback);
}

bool GameInfo::RecvAckGetInfluenceInfo(const PktInfoInfluence& pkt) {
  _influenceData->SetPktData(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqGetInfluenceRankInfo(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoInfluRankListReq>();
  // The request names the update time of the ranking held here, along with the player's own id.
  pkt->lastUpTM_ = _influenceRankData->LaseUpdateTime;
  pkt->reqUuid_ = _userdata->UUID;
  SendRequest(LobbyC2S::Common::ReqGetInfluenceRankInfo, pkt, callback);
}

bool GameInfo::RecvAckGetInfluenceRankInfo(const PktInfoRankInfluence& pkt) {
  _influenceRankData->SetPktData(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqInfluenceTgtRwd(const std::vector<std::uint8_t>& datas, std::uint8_t rewardType,
                                       OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  auto pkt = std::make_shared<PktInfoRwdInfluenceTgtReq>();
  pkt->idxs_.vals_ = datas;
  // rewardType is passed on unchanged and applies to all the indexes in datas.
  pkt->rwdTP_ = rewardType;
  SendRequest(LobbyC2S::Common::ReqInfluenceTgtRwd, pkt, callback);
}

bool GameInfo::RecvAckInfluenceTgtRwd(const PktInfoRwdInfluenceTgtAck& pkt) {
  ApplyProduct(pkt.products_, false, false);
  // TgtRwdFlag is separate from RwdFlag, which RecvAckRewardInfluMission sets; the two must not be
  // mixed.
  _influenceMissionData->TgtRwdFlag = pkt.retTgtRwdFlag_;
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiUpdateInfluMission(const PktInfoMission::Influ& pkt) {
  _influenceMissionData->SetPktData(pkt);
  return true;
}

bool GameInfo::RecvNotiUserInfluMissionChange(const PktInfoInfluChangeList::Piece& pkt) {
  // A change meant for another user is ignored but still counts as handled.
  if (static_cast<std::int64_t>(pkt.uuid_) == _userdata->UUID) _influenceMissionData->SetPktData(pkt.addInfo_);
  return true;
}
