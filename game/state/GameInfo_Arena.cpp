/*
 * Runs the arena: season entry, the player's team, finding an opponent, starting and ending a
 * battle, and the ranking. Each Send_ method stops if IsProtocolData() is true, hands over to
 * NetLocalSvr when netFlag() is off, and otherwise sends a request. The RecvAck methods for these
 * requests store the reply in GameInfo first and then pass it to RecvProtocolData. A battle draws
 * on earlier replies: the search fills _matchteam, the start reply supplies the key, and the end
 * request uses both.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/ArenaOpponents.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"

// Texts
constexpr int kChallenger = 1498;

// ---- Season and team

void GameInfo::Send_ReqArenaSeasonPlay(OnReceiveCallBack callback) {
  // When this returns early, nothing is sent and the callback is not called from here.
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqArenaSeasonPlay(callback);
  SendRequest(GlobalC2S::Common::ReqArenaSeasonPlay, std::int64_t{0}, callback);
}

bool GameInfo::RecvAckArenaSeasonPlay(const PktInfoUserArenaRec& pkt) {
  _userbattledata->SetPktData(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqSetArenaTeam(const UidList& teamCharList, std::uint32_t arenaCardFrmtID,
                                    OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSetArenaTeam(teamCharList, callback);
  auto pkt = std::make_shared<PktInfoUserArenaTeam>();
  // Copies no more than the packet has room for. If that were three, a list of five would lose its
  // last two, and a list of two would leave the third place as the new packet has it.
  std::copy_n(teamCharList.begin(), std::min(teamCharList.size(), pkt->CUIDs_.size()), pkt->CUIDs_.begin());
  pkt->cardFrmtID_ = arenaCardFrmtID;
  SendRequest(GlobalC2S::Common::ReqSetArenaTeam, pkt, callback);
}

bool GameInfo::RecvAckSetArenaTeam(const PktInfoUserArenaTeam& pkt) {
  SetPktInfoUserArenaTeam(pkt);
  RecvProtocolData(&pkt);
  return true;
}

// ---- A battle

void GameInfo::Send_ReqArenaGameStart(const UidList& buffItemUIDList, bool buffBattleCoin, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_ReqArenaGameStart(buffItemUIDList, buffBattleCoin, std::move(callback));
  auto pkt = std::make_shared<PktInfoArenaGameStartReq>();
  pkt->useItemUIDs_.assign(buffItemUIDList.begin(), buffItemUIDList.end());
  pkt->useBattleCoinBuff_ = buffBattleCoin;
  pkt->upCharSKBuffFlag_ = GameSupport::IsActiveUserBuff(eBuffEffectType::Buff_SkillSlot, 0);
  SendRequest(GlobalC2S::Common::ReqArenaGameStart, pkt, callback);
}

bool GameInfo::RecvAckArenaGameStart(const PktInfoArenaGameStartAck& pkt) {
  // A copy is kept beyond this call because Send_ReqArenaGameEnd needs its certifyKey_.
  PktArenaGameStart = std::make_shared<PktInfoArenaGameStartAck>(pkt);
  // The reply carries the new gold total, so it replaces the old amount and is not added to it.
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  ApplyPktInfoMaterItem(pkt.useItemInfos_);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqArenaGameEnd(std::uint8_t result, std::uint32_t playTime, bool isFriendPVP,
                                    OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // Set before the offline branch so that both routes record it. A lost friend match gives false,
  // and so does any result other than LOSE.
  bArenaLose = result == +PktInfoArenaGameEndReq::eRESULT::LOSE && !isFriendPVP;
  if (!netFlag())
    return NetLocalSvr::Instance().Proc_ReqArenaGameEnd(result, playTime, isFriendPVP, std::move(callback));
  auto pkt = std::make_shared<PktInfoArenaGameEndReq>();
  // Without a stored start reply the key keeps the packet's default and the request is still sent.
  if (PktArenaGameStart) pkt->certifyKey_ = PktArenaGameStart->certifyKey_;
  pkt->playTime_Ms_ = playTime;
  pkt->teamPower_ = GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA);
  pkt->enemyTeamPower_ = GameSupport::GetArenaEnemyTeamPower();
  // This is the score of the current opponent, which for a made-up one was drawn at random in
  // GetArenaEnemyRandomTeam.
  pkt->enemyScore_ = _matchteam->Score;
  pkt->result_ = result;
  SendRequest(GlobalC2S::Common::ReqArenaGameEnd, pkt, callback);
}

bool GameInfo::RecvAckArenaGameEnd(const PktInfoArenaGameEndAck& pkt) {
  _userdata->SetPktData(pkt.userGoods_);
  // A time of 0 leaves the previous BPRemainTime as it was.
  if (pkt.BPNextTime_.time_ != 0) _userdata->BPRemainTime = GameSupport::GetLocalTimeByServerTime(pkt.BPNextTime_);
  _userbattledata->SetPktData(pkt.record_);
  ArenaGameEnd_Flag = true;
  RecvProtocolData(&pkt);
  return true;
}

// ---- The opponent

void GameInfo::Send_ReqArenaEnemySearch(OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqArenaEnemySearch(std::move(callback));
  SendRequest(GlobalC2S::Common::ReqArenaEnemySearch, nullptr, callback);
}

bool GameInfo::RecvAckArenaEnemySearch(const PktInfoArenaSearchEnemyAck& pkt) {
  _userdata->Goods[+eGOODSTYPE::GOLD] = pkt.userGold_;
  // The order matters: the packet's team goes in first, because the next call either adds skills
  // to its members or replaces the whole team. The other way round, the packet would overwrite the
  // made-up team.
  _matchteam->SetPktData(pkt.enemyInfo_);
  GetArenaEnemyRandomTeam(pkt);
  RecvProtocolData(&pkt);
  return true;
}

// One of the numbers between commas.
static int AnyOf(const std::string& numbers) {
  std::vector<std::string> parts = Split(numbers, ',');
  int number = 0;
  // The drawn number is used as an index, so the upper bound must be exclusive: "3, 7, 9" has
  // three parts and needs 0 to 2. Spaces around a number are trimmed. With no parts the result is
  // 0.
  if (!parts.empty()) ToNumber(Trimmed(parts[Random::Whole(0, static_cast<int>(parts.size()))]), number);
  return number;
}

void GameInfo::AddOpponentPassiveSkills() {
  for (const std::shared_ptr<TeamCharData>& member : _matchteam->charlist)
    if (member && member->CharData) GameSupport::AddArenaOpponentPassiveSkills(*member->CharData);
}

// Decides by uuid whether the opponent from the search stays or is replaced. If no grade or no
// matching row is found, _matchteam keeps what the packet gave it.
void GameInfo::GetArenaEnemyRandomTeam(const PktInfoArenaSearchEnemyAck& pkt) {
  const PktInfoArenaUserSimple& opponent = pkt.enemyInfo_.userInfo_;
  // 10,000 itself still counts as a player, while 9,999 goes on to the tables.
  if (opponent.uuid_ >= 10'000) return AddOpponentPassiveSkills();  // a player

  // Otherwise the tables make one that suits the account's grade.
  using Grade = ::GameTable::ArenaGrade::Param;
  using Row = ::GameClientTable::NPCCharRnd::Param;
  // A grade id of 0 is raised to 1, so a new account meets opponents of the first grade id.
  const Grade* grade = GameTable().FindArenaGrade(std::max(_userbattledata->Now_GradeId, 1));  // a new one has none
  if (!grade) return;
  const Row* row = GameClientTable().FindNPCCharRnd(
      [grade](const Row& each) { return each.Grade == grade->Grade && each.Tier == grade->Tier; });
  if (!row) return;

  // Built apart and moved in whole, so what isn't set here comes from a new TeamData and not from
  // the packet. Only the uuid and rank are taken over from the opponent in the reply.
  TeamData team;
  team.UUID = opponent.uuid_;
  team.Rank = opponent.rank_;
  team.Grade = row->Grade;
  team.Tier = row->Tier;
  team.UserLv = GameSupport::GetNPCCharCndSplitRandomValue(row->UserRank);
  // The name is a localized text followed by a number drawn from the row.
  team.UserNickName = FLocalizeString::Instance().GetText(kChallenger) +
                      std::to_string(GameSupport::GetNPCCharCndSplitRandomValue(row->NickName));
  team.Score = GameSupport::GetNPCCharCndSplitRandomValue(row->Score);
  team.UserMark = AnyOf(row->MarkID);
  team.charlist = RandomMembers(*row);
  team.badgelist = GameSupport::CreateArenaDummyBadgeList(*row);
  *_matchteam = std::move(team);
  // Worked out last because the call is given no team: the new one must already be in _matchteam.
  _matchteam->TeamPower = GameSupport::GetArenaEnemyTeamPower();
}

// ---- Ranking

void GameInfo::Send_ReqArenaRankingList(std::int64_t updateTM, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqArenaRankingList(callback);
  SendRequest(GlobalC2S::Common::ReqArenaRankingList, updateTM, callback);
}

bool GameInfo::RecvAckArenaRankingList(const PktInfoArenaRankList& pkt) {
  _arenaRankingList->SetPktData(pkt);
  // Searches the list just stored for the account's own entry. If the account isn't in it,
  // Now_Rank keeps its earlier value.
  std::shared_ptr<TeamData> own = FirstRecord(_arenaRankingList->RankingSimpleList,
                                              [this](const TeamData& team) { return team.UUID == _userdata->UUID; });
  if (own) _userbattledata->Now_Rank = own->Rank;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqArenaRankerDetail(std::int64_t rankUID, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqArenaRankerDetail(rankUID, std::move(callback));
  SendRequest(GlobalC2S::Common::ReqArenaRankerDetail, rankUID, callback);
}

bool GameInfo::RecvAckArenaRankerDetail(const PktInfoArenaDetail& pkt) {
  _arenaRankerDetialData->SetPktData(pkt);
  RecvProtocolData(&pkt);
  return true;
}

// ---- Replies about the arena tower, for which the client never asks

bool GameInfo::RecvAckSetArenaTowerTeam(const PktInfoUserArenaTeam&) {
  // The tower replies are accepted without storing anything and, unlike the others here, without
  // calling RecvProtocolData.
  return true;
}
bool GameInfo::RecvAckArenaTowerGameStart(const PktInfoArenaTowerGameStartAck&) {
  return true;
}
bool GameInfo::RecvAckArenaTowerGameEnd(const PktInfoArenaTowerGameEndAck&) {
  return true;
}
