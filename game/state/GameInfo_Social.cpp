/*
 * Handles the mailbox, friends, friend points, visits to friends' rooms and arena teams. An answer
 * first changes the lists held here or in _communityData, then renews the friend marks where
 * friends are concerned, and last calls RecvProtocolData to free the queue and run the callback.
 * Notices, the RecvNoti functions, change the same lists but leave the queue alone, as no request
 * of the player's belongs to them. Mail also works offline through NetLocalSvr, whereas friend
 * requests are dropped without a server.
 */
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/data/CommunityData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/MailData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/ProductRecords.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

// Texts
constexpr int kGotFriendPoints = 3185;

// ---- The mailbox: the account holds one page of it

void GameInfo::Send_ReqMailList(std::uint64_t reciveStartIDX, std::uint32_t viewCount, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  auto pkt = std::make_shared<PktInfoMailListReq>();
  pkt->startIdx_ = reciveStartIDX;
  pkt->cnt_ = viewCount;
  // This stands ahead of the offline branch, so the account moves on to the mail lesson with or
  // without a server.
  if (GameSupport::IsTutorial()) {
    // The server ends the tutorial with this request; the client still has its last lesson to show.
    _userdata->SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 1);
    pkt->tutoVal_ = _userdata->TutorialNum;
    _userdata->SetTutorial(+eTutorialState::TUTORIAL_STATE_Mail, 1);
  }
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqMailList(reciveStartIDX, viewCount, callback);
  SendRequest(LobbyC2S::Common::ReqMailList, pkt, callback);
}

// Replaces the page as a whole. MailTotalCount comes from the record and not from the list's size,
// so it can be larger than the number of mails held.
void GameInfo::SetMailPage(const PktInfoMail& pkt) {
  _mailList.clear();
  MailTotalCount = pkt.maxCnt_;
  for (const PktInfoMail::Piece& piece : pkt.infos_)
    _mailList.emplace_back(std::make_shared<MailData>())->SetPktData(piece);
}

bool GameInfo::RecvAckMailList(const PktInfoMail& pkt) {
  SetMailPage(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqMailTakeProductList(const std::vector<std::uint64_t>& reciveMailUIDs,
                                           OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqMailTakeProductList(reciveMailUIDs, callback);
  auto pkt = std::make_shared<PktInfoMailProductTakeReq>();
  pkt->mailIDs_.uids_ = reciveMailUIDs;
  SendRequest(LobbyC2S::Common::ReqMailTakeProductList, pkt, callback);
}

bool GameInfo::RecvAckMailTakeProductList(const PktInfoMailProductTake& pkt) {
  std::vector<RewardData> rewards;
  // The rewards are read from the mails before SetMailPage clears them. A mail that is not on the
  // page held here adds nothing to the list shown, though its product is still applied below.
  for (std::uint64_t uid : pkt.delList_.uids_)
    if (std::shared_ptr<MailData> mail = GetMailData(uid))
      rewards.emplace_back(mail->ProductType, mail->ProductIndex, mail->ProductValue);
  SetMailPage(pkt.mails_);
  // Runs before _rewardList is assigned, so that the list made from the mails is the one that
  // stays.
  ApplyProduct(pkt.takeProduct_, false, true);
  _rewardList = std::move(rewards);  // shown by mail, not by what changed
  RecvProtocolData(&pkt);
  return true;
}

bool GameInfo::RecvNotiAddMail(const PktInfoMail& pkt) {
  // Only the count changes; the new mail itself appears when a page is next asked for.
  MailTotalCount = pkt.maxCnt_;
  return true;
}

// ---- Friends, whom only the server knows

static void CheckFriendMarks() {
  // The marks belong to the lobby's screens, so in other scenes this does nothing.
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby) NotificationManager::Instance().CheckALLFriend();
}

// Builds a record for one or more users. The ids are assigned as a range, which converts them one
// by one, so the caller's id type may differ from the record's.
template <class Record, class Uid>
static std::shared_ptr<Record> UserRecord(const std::vector<Uid>& uuids) {
  auto pkt = std::make_shared<Record>();
  pkt->tgtUids_.uids_.assign(uuids.begin(), uuids.end());
  return pkt;
}

// Gives the entry itself and not a copy, so a change made through it shows in the list.
static std::shared_ptr<FriendUserData> FindUser(const RecordList<FriendUserData>& list, std::int64_t uuid) {
  return FirstRecord(list, [uuid](const FriendUserData& user) { return user.UUID == uuid; });
}

// The user, who is no longer in the list; none when there was no such user.
static std::shared_ptr<FriendUserData> TakeUser(RecordList<FriendUserData>& list, std::int64_t uuid) {
  std::shared_ptr<FriendUserData> user = FindUser(list, uuid);
  // The erase compares pointers, not ids. The local pointer keeps the user alive, so that Befriend
  // can put the same object into another list.
  if (user) std::erase(list, user);
  return user;
}
// Two who have asked each other both answer.
static void Befriend(CommunityData& community, const std::shared_ptr<FriendUserData>& user) {
  // A null user, meaning that nobody was found to take, is passed over. The search by id keeps the
  // second of two crossing answers from adding the friend twice.
  if (user && !FindUser(community.FriendList, user->UUID)) community.FriendList.push_back(user);
}

void GameInfo::Send_ReqCommunityInfoGet(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  SendRequest(LobbyC2S::Common::ReqCommunityInfoGet, nullptr, callback);
}

bool GameInfo::RecvAckCommunityInfoGet(const PktInfoCommunity& pkt) {
  _communityData->SetCommunityData(pkt);
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

// A user's id, or nothing for suggestions.
void GameInfo::Send_ReqFriendSuggestList(const std::string& serachUUID, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoCommuSuggestReq>();
  if (!serachUUID.empty()) {
    long long uuid = -1;
    // A text that is no number, or a negative one such as -5, ends here: nothing is sent and the
    // callback does not run. An empty text skips this block and sends a record without ids.
    if (!ToNumber(serachUUID, uuid) || uuid < 0) return;
    pkt->sugUids_.uids_.push_back(uuid);
  }
  SendRequest(LobbyC2S::Common::ReqFriendSuggestList, pkt, callback);
}

bool GameInfo::RecvAckFriendSuggestList(const PktInfoCommuSuggestAck& pkt) {
  // Notes the server's time of this answer, not the device's, so a changed device clock does not
  // affect it.
  _communityData->FriendSerachTime = GameSupport::GetCurrentServerTime();
  _communityData->SetFriendSuggestList(pkt);
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqFriendAsk(std::int64_t friendAskUUID, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  // The record takes a list, so the single id is wrapped in one.
  auto pkt = UserRecord<PktInfoCommuAskReq>(UidList{friendAskUUID});
  SendRequest(LobbyC2S::Common::ReqFriendAsk, pkt, callback);
}

bool GameInfo::RecvAckFriendAsk(const PktInfoFriendAsk& pkt) {
  _communityData->UpdateFriendToAskList(pkt.addAsk_);
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqFriendAskDel(const UidList& uuidList, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = UserRecord<PktInfoCommuAskDel>(uuidList);
  SendRequest(LobbyC2S::Common::ReqFriendAskDel, pkt, callback);
}

// The answer names nobody, so no list changes here; RecvNotiFriendFromDel is what takes the users
// out.
bool GameInfo::RecvAckFriendAskDel() {
  CheckFriendMarks();
  RecvProtocolData(nullptr);
  return true;
}

void GameInfo::Send_ReqFriendAnswer(std::int64_t friendUUID, bool addflag, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = UserRecord<PktInfoCommuAnswer>(UidList{friendUUID});
  pkt->accept_ = addflag;
  SendRequest(LobbyC2S::Common::ReqFriendAnswer, pkt, callback);
}

bool GameInfo::RecvAckFriendAnswer(const PktInfoCommuAnswer& pkt) {
  for (std::uint64_t uuid : pkt.tgtUids_.uids_) {
    // The user leaves the list of those who asked, whatever the answer. If user 7 is accepted, the
    // same object moves to FriendList; if refused, 7 is also removed from those the player had
    // asked.
    std::shared_ptr<FriendUserData> user = TakeUser(_communityData->FriendAskFromUserList, uuid);
    if (!pkt.accept_)
      TakeUser(_communityData->FriendToAskList, uuid);
    else
      Befriend(*_communityData, user);
  }
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqFriendKick(std::int64_t kickUUID, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = UserRecord<PktInfoCommuKick>(UidList{kickUUID});
  SendRequest(LobbyC2S::Common::ReqFriendKick, pkt, callback);
}

bool GameInfo::RecvAckFriendKick(const PktInfoCommuKick& pkt) {
  // Ids that are not in the list are passed over, since TakeUser then gives null and nothing is
  // erased.
  for (std::uint64_t uuid : pkt.tgtUids_.uids_) TakeUser(_communityData->FriendList, uuid);
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

// ---- Friend points

void GameInfo::Send_ReqFriendPointGive(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  SendRequest(LobbyC2S::Common::ReqFriendPointGive, nullptr, callback);
}

bool GameInfo::RecvAckFriendPointGive(const PktInfoFriendPointGive& pkt) {
  // The new total, not what was gained. The time in the next line is turned from server time into
  // local time before it is kept.
  _userdata->Goods[+eGOODSTYPE::FRIENDPOINT] = pkt.userFriPoint_;
  _userdata->NextFrientPointGiveTime = GameSupport::GetLocalTimeByServerTime(pkt.nextFriPTGiveTM_.GetTime());
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqFriendPointTake(const UidList& uuidList, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = UserRecord<PktInfoFriendPointTakeReq>(uuidList);
  SendRequest(LobbyC2S::Common::ReqFriendPointTake, pkt, callback);
}

bool GameInfo::RecvAckFriendPointTake(const PktInfoFriendPointTakeAck& pkt) {
  std::int64_t& points = _userdata->Goods[+eGOODSTYPE::FRIENDPOINT];
  // Stores the new total and keeps the old one for the message: with 100 points before and 130 in
  // the answer, the toast says 30. Assigning first would lose the difference.
  std::int64_t before = std::exchange(points, pkt.userFriPoint_);
  MessageToastPopup::Show(FLocalizeString::Instance().GetText(kGotFriendPoints, {points - before}));
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

// ---- Friends' rooms and arena teams

void GameInfo::Send_ReqFriendRoomVisitFlag(const UidList& uuidList, bool roomAccept, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = UserRecord<PktInfoFriendRoomFlag>(uuidList);
  pkt->accept_ = roomAccept;
  SendRequest(LobbyC2S::Common::ReqFriendRoomVisitFlag, pkt, callback);
}

bool GameInfo::RecvAckFriendRoomVisitFlag(const PktInfoFriendRoomFlag& pkt) {
  // The answer's flags are not stored here; just the marks and the queue are brought up to date.
  CheckFriendMarks();
  RecvProtocolData(&pkt);
  return true;
}

// Needs the friend's whole entry and not just an id, because the request also names the room slot
// and the DBID held in it.
void GameInfo::Send_ReqFriendRoomInfoGet(const FriendUserData& friendUser, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoCommuRoomInfoGet>();
  pkt->tgtUuid_ = friendUser.UUID;
  pkt->roomSlotNum_ = friendUser.RoomSlotNum;
  pkt->dbID_ = friendUser.DBID;
  SendRequest(LobbyC2S::Common::ReqFriendRoomInfoGet, pkt, callback);
}

bool GameInfo::RecvAckFriendRoomInfoGet(const PktInfoRoomThemeSlotDetail& pkt) {
  // A friend's room has its own slot and figure list, so a visit leaves the player's themes
  // untouched. The figures are cleared first, or those of the room visited before would stand in
  // this one.
  _friendRoomSlotData->SetPktData(pkt.themeSlot_);
  _friendRoomFigureSlotList.clear();
  for (const PktInfoRoomFigureSlot::Piece& piece : pkt.figureSlot_.infos_)
    _friendRoomFigureSlotList.emplace_back(std::make_shared<RoomThemeFigureSlotData>())->SetPktData(piece);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqCommunityUserArenaInfoGet(eCommunityUserInfoGetType getType,
                                                 const std::vector<std::uint64_t>& friendAskUUID,
                                                 OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  // Remembered for the answer, which is handled by this type. It is set after the guard, so that a
  // dropped request cannot change how a waiting one is handled.
  CommunityUserInfoGetType = getType;
  auto pkt = std::make_shared<PktInfoCommuUserArenaInfoReq>();
  pkt->uids_.uids_ = friendAskUUID;
  pkt->reqUuid_ = _userdata->UUID;
  SendRequest(LobbyC2S::Common::ReqCommunityUserArenaInfoGet, pkt, callback);
}

bool GameInfo::RecvAckCommunityUserArenaInfoGet(const PktInfoCommuUserArenaInfoAck& pkt) {
  // Other types, and an answer without teams, leave _matchteam as it was; the request is finished
  // below all the same. Of several teams the first is taken.
  if (CommunityUserInfoGetType == eCommunityUserInfoGetType::ARENA && !pkt.infos_.empty()) {
    _matchteam->SetPktData(pkt.infos_.front());
    int slot = 0;
    for (const std::shared_ptr<BadgeData>& badge : _matchteam->badgelist) {
      // A badge with no place yet gets the slot of its position in the list. The count goes on
      // past placed badges too: if just the second of three is placed, the others get slots 0 and
      // 2.
      if (badge->PosKind == 0) {
        badge->PosSlotNum = slot;
        badge->PosKind = +eContentsPosKind::ARENA;
      }
      ++slot;
    }
    // Comes after the team is filled and its badges are placed, so that it works on the complete
    // opponent.
    AddOpponentPassiveSkills();
  }
  RecvProtocolData(&pkt);
  return true;
}

// ---- Notices of friends

// What others do shows at once.
static void ShowFriendNews() {
  CheckFriendMarks();
  RenewLobby({"FriendPopup"});
}

bool GameInfo::RecvNotiFriendFromAdd(const PktInfoFriend& pkt) {
  _communityData->UpdateFriendAskFromUserList(pkt);
  ShowFriendNews();
  return true;
}

// A friend request is over: it goes from both lists, whether the player or the other one had sent it.
bool GameInfo::RecvNotiFriendFromDel(const PktInfoUIDList& pkt) {
  _communityData->RemoveFriendToAskList(pkt);
  for (std::uint64_t uuid : pkt.uids_) TakeUser(_communityData->FriendAskFromUserList, uuid);
  ShowFriendNews();
  return true;
}

bool GameInfo::RecvNotiFriendAnswer(const PktInfoCommuAnswerNoti& pkt) {
  // The one who was asked leaves the list whatever the answer was; acceptance moves that same
  // entry to FriendList. If the user was not in the list, nobody is added.
  std::shared_ptr<FriendUserData> user = TakeUser(_communityData->FriendToAskList, pkt.uuidInAsk_);
  if (pkt.accept_) Befriend(*_communityData, user);
  ShowFriendNews();
  return true;
}

bool GameInfo::RecvNotiFriendKick(const PktInfoCommuKickNoti& pkt) {
  // Here reqUuid_ is the friend who ended the friendship, so that user is taken from the player's
  // list.
  TakeUser(_communityData->FriendList, pkt.reqUuid_);
  ShowFriendNews();
  return true;
}

bool GameInfo::RecvNotiFriendFlagUpdate(const PktInfoFriendFlagUpdateNoti& pkt) {
  // A flag for someone who is not a friend is ignored, though the screens are still renewed.
  if (std::shared_ptr<FriendUserData> user = FindUser(_communityData->FriendList, pkt.reqUuid_))
    user->UpdateBitFlag(pkt.flag_.flagIdx_, pkt.flag_.onFlag_);
  ShowFriendNews();
  return true;
}

bool GameInfo::RecvNotiCommunityUserArenaOn(std::uint64_t uuid) {
  std::shared_ptr<FriendUserData> user = FindUser(_communityData->FriendList, uuid);
  if (user) user->HasArenaInfo = true;
  // Unlike the other notices this one reports false when the user is not a friend, and it does not
  // renew the screens.
  return user != nullptr;
}

// The client has no use for calls and for the arena tower of friends.
bool GameInfo::RecvAckCommunityUserUseCallCnt(const PktInfoCommuUseCallCntAck&) {
  return true;
}
bool GameInfo::RecvNotiCommunityUserCallCnt(const PktInfoCommuCallCntNoti&) {
  return true;
}
bool GameInfo::RecvNotiCommunitySetArenaTowerID(const PktInfoCommuArenaTowerIDNoti&) {
  return true;
}
