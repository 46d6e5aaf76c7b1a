/*
 * Sends the account's own settings, tutorial progress, device details and account transfers, and
 * stores the answers. A typical Send_ function gives up while another request waits, turns to
 * NetLocalSvr when netFlag() is false, and otherwise queues a packet. The matching RecvAck writes
 * the answer into the game's state and then calls RecvProtocolData, which drops the request and
 * runs its callback; the order matters, since the callback may read that state. Some account
 * answers also run callbacks filed by name, and taking over an account skips the queue altogether.
 */
#include "engine/services/Analytics.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/Platforms.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/protocols/RequestIds.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/framework/WaitPopup.h"

// Wraps a text in the record that the queue holds until the request is answered; the name, the
// comment and the account password all travel this way.
static std::shared_ptr<PktInfoStr> TextRecord(const std::string& text) {
  auto pkt = std::make_shared<PktInfoStr>();
  pkt->str_ = text;
  return pkt;
}

// ---- What others see of the player

void GameInfo::Send_ReqUserMarkList(OnReceiveCallBack callback) {
  // While another request waits, this one is dropped: nothing is queued and the callback does not
  // run. The same guard opens most Send_ functions here, so a caller must not count on being
  // called back.
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUserMarkList(callback);
  SendRequest(LobbyC2S::Common::ReqUserMarkList, nullptr, callback);
}

bool GameInfo::RecvAckUserMarkList(const PktInfoTIDList& pkt) {
  // Cleared first, so that the answer replaces the old marks instead of adding to them.
  _usermarklist.clear();
  AddPktUserMarkList(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqUserSetMark(int mark, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUserSetMark(mark, callback);
  SendRequest(LobbyC2S::Common::ReqUserSetMark, mark, callback);
}

bool GameInfo::RecvAckUserSetMark(std::uint32_t userMarkTID) {
  _userdata->UserMarkID = userMarkTID;
  // A number picks the overload that gives the callback a null record. Callers have to read the
  // new mark from _userdata, which is why it is set before this call.
  RecvProtocolData(userMarkTID);
  return true;
}

// Never waits in the queue for a reconnect, nor does the next.
void GameInfo::Send_ReqUserLobbyThemeList(OnReceiveCallBack callback) {
  // With no server, or when CheckConnect() is false, both the request and its callback are
  // dropped; NetLocalSvr is not asked about lobby themes.
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(LobbyC2S::Common::ReqUserLobbyThemeList, nullptr, callback);
}

bool GameInfo::RecvAckUserLobbyThemeList(const PktInfoTIDList& pkt) {
  _UserLobbyThemeList.clear();
  AddUserLobbyThemeList(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqUserSetLobbyTheme(std::uint32_t tableid, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(LobbyC2S::Common::ReqUserSetLobbyTheme, tableid, callback);
}

bool GameInfo::RecvAckUserSetLobbyTheme(std::uint32_t lobbyThemeTID) {
  _userdata->UserLobbyThemeID = lobbyThemeTID;
  RecvProtocolData(lobbyThemeTID);
  return true;
}

void GameInfo::Send_ReqUserSetName(const std::string& nickname, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUserSetName(nickname, callback);
  SendRequest(LobbyC2S::Common::ReqUserSetName, TextRecord(nickname), callback);
}

bool GameInfo::RecvAckUserSetName(const PktInfoStr& pkt) {
  // The name comes from the answer and not from what was typed, so the account shows what the
  // server sent back.
  _userdata->NickName = pkt.str_;
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqUserSetCommentMsg(const std::string& word, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqUserSetCommentMsg(word, callback);
  SendRequest(LobbyC2S::Common::ReqUserSetCommentMsg, TextRecord(word), callback);
}

bool GameInfo::RecvAckUserSetCommentMsg(const PktInfoStr& pkt) {
  _userdata->UserWord = pkt.str_;
  RecvProtocolData(&pkt);
  return true;
}

// The client never asks for this.
bool GameInfo::RecvAckUserSetMainCardFormation(std::uint32_t) {
  return true;
}

// ---- Lessons that were learnt

void GameInfo::Send_ReqSetTutorialVal(int state, int step, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // Cleared ahead of the offline branch, so that it holds with and without a server and does not
  // wait for the answer.
  if (state == +eTutorialState::TUTORIAL_STATE_EndTutorial) CharSelete = false;
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSetTutorialVal(state, step, callback);
  // State and step share one number: state 3 with step 2 is sent as 3 + 2 * 256 = 515. The state
  // must stay below 256, or it would spill into the step.
  SendRequest(GlobalC2S::Common::ReqSetTutorialVal, state + step * 256, callback);
}

bool GameInfo::RecvAckSetTutorialVal(std::uint32_t tutoVal) {
  _userdata->TutorialNum = tutoVal;
  RecvProtocolData(tutoVal);
  return true;
}

void GameInfo::Send_ReqSetTutorialFlag(int flag, OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // The flag is set in the account at once, before any answer, because what goes out is the whole
  // mask and not the one flag.
  _userdata->DoOnTutorialFlag(flag);
  if (!netFlag()) return NetLocalSvr::Instance().Proc_ReqSetTutorialFlag(_userdata->TutorialFlag, callback);
  SendRequest(GlobalC2S::Common::ReqSetTutorialFlag, _userdata->TutorialFlag, callback);
}

bool GameInfo::RecvAckSetTutorialFlag(std::uint64_t tutoFlag) {
  // The server's mask replaces the local one, so a flag that was set on sending but is absent from
  // the answer is off again.
  _userdata->TutorialFlag = tutoFlag;
  RecvProtocolData(tutoFlag);
  return true;
}

// ---- What the server knows of the device

void GameInfo::Send_ReqUserSetCountryAndLangCode(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoCountryLangCode>();
  pkt->country_.str_ = Device::Current().region;
  // The language is the one the game now shows, while the region above comes from the device, so
  // the two need not belong together.
  pkt->lang_.str_ = NameOf(FLocalizeString::Language);
  SendRequest(LobbyC2S::Common::ReqUserSetCountryAndLangCode, pkt, callback);
}

bool GameInfo::RecvAckUserSetCountryAndLangCode(const PktInfoCountryLangCode& pkt) {
  // Nothing in the account changes; the answer just frees the queue and runs the callback.
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqPushNotifiTokenSet(const std::string& token, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoPushNotiSetToken>();
  pkt->token_.str_ = token;
  SendRequest(GlobalC2S::Common::ReqPushNotifiTokenSet, pkt, callback);
}

bool GameInfo::RecvAckPushNotifiTokenSet(const PktInfoPushNotiSetToken& pkt) {
  RecvProtocolData(&pkt);
  return true;
}

// ---- Taking the account to another device. These go out whether a server is joined or not: without one, their
// time-out leads back to the title.

void GameInfo::CallBackAccount(const std::string& sender) {
  WaitPopup::Hide();
  if (OnReceiveCallBack callback = GetCallBackList(sender, false)) callback(0, nullptr);
}

void GameInfo::Send_ReqAccountCode(OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  // Offline the callback runs at once, so that the caller can go on; AccountCode keeps its old
  // value.
  if (!netFlag()) return callback ? callback(0, nullptr) : void();
  // Queued by hand instead of through SendRequest, which would try to reconnect first when the
  // connection is gone. Here the packet is sent in either case and the time-out starts.
  AddProtocolData(ePacketType::Global, GlobalC2S::Common::ReqAccountCode, nullptr, callback);
  SendProtocolData(true);
}

bool GameInfo::RecvAckAccountCode(const PktInfoStr& code, const PktInfoStr& password) {
  _userdata->AccountCode = code.str_;
  // The account keeps just whether a password exists, not its text.
  _userdata->PasswordSet = !password.str_.empty();
  // The named callback runs while the request is still at the front of the queue. A request it
  // makes would be dropped by the IsProtocolData() guard; the callback given to
  // Send_ReqAccountCode runs in the next line, after the request has left.
  CallBackAccount("Send_ReqAccountCode");
  RecvProtocolData(nullptr);
  return true;
}

void GameInfo::Send_ReqAccountSetPassword(const std::string& password, OnReceiveCallBack callback) {
  // Unlike Send_ReqAccountCode, this does not call back when there is no server.
  if (IsProtocolData() || !netFlag()) return;
  AddProtocolData(ePacketType::Global, GlobalC2S::Common::ReqAccountSetPassword, TextRecord(password), callback);
  SendProtocolData(true);
}

bool GameInfo::RecvAckAccountSetPassword() {
  CallBackAccount("Send_ReqAccountSetPassword");
  RecvProtocolData(nullptr);
  return true;
}

void GameInfo::Send_ReqLinkAccountList(OnReceiveCallBack callback) {
  if (IsProtocolData()) return;
  if (!netFlag()) return callback ? callback(0, nullptr) : void();
  AddProtocolData(ePacketType::Global, GlobalC2S::Common::ReqLinkAccountList, nullptr, callback);
  SendProtocolData(true);
}

bool GameInfo::RecvAckLinkAccountList(const PktInfoAccountLinkList& pkt) {
  // The answer holds the full list, so the old links go first; otherwise asking twice would show
  // each link twice.
  _userdata->AccountLinkList.clear();
  for (const PktInfoAccountLinkInfo& link : pkt.infos_)
    _userdata->AccountLinkList.push_back({link.type_, link.linkID_.str_});
  CallBackAccount("Send_ReqLinkAccountList");
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqAddLinkAccountAuth(eAccountType type, const std::string& linkid, OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  auto pkt = std::make_shared<PktInfoAccountLinkInfo>();
  pkt->type_ = type;
  pkt->linkID_.str_ = linkid;
  AddProtocolData(ePacketType::Global, GlobalC2S::Common::ReqAddLinkAccountAuth, pkt, callback);
  SendProtocolData(true);
}

bool GameInfo::RecvAckAddLinkAccountAuth(const PktInfoAccountLinkInfo& pkt) {
  // This comes before the named callback, the reverse of the other account answers: the queue must
  // be empty by then, or the requests that follow the sign-in would be dropped.
  RecvProtocolData(nullptr);
  // The sign-in on a desktop goes on into the game, which has requests of its own.
  bool goesOn = pkt.type_ == eAccountType::STEAM;
  OnReceiveCallBack callback = GetCallBackList(goesOn ? "Send_ReqLogin" : "Send_ReqAddLinkAccountAuth", false);
  if (callback) callback(0, nullptr);
  return true;
}

// ---- Taking over an account: the next login is that of the account that the reply names

static void KeepAccount(std::uint64_t uuid) {
  Preferences::SetText("User_AccountUUID", std::to_string(uuid));
}

void GameInfo::Send_ReqGetUserInfoFromAccountLink(eAccountType type, const std::string& linkid,
                                                  const std::string& password, OnReceiveCallBack callback) {
  // There is no check for a waiting request, since this one does not enter the queue. It goes
  // straight to the global facade, starts no time-out, and has its callback filed by name for the
  // answer to find.
  if (!netFlag()) return;
  SetCallBackList("Send_ReqGetUserInfoFromAccountLink", callback);
  PktInfoUserInfoFromLinkReq pkt;
  pkt.type_ = type;
  pkt.linkID_.str_ = linkid;
  pkt.password_.str_ = password;
  // The device's id goes along with the link, so the request names both the account wanted and the
  // device that wants it.
  pkt.accountID_.str_ = Platforms::DeviceUniqueID();
  NETStatic::PktGbl().ReqGetUserInfoFromAccountLink(pkt);
  UsedAccountTypeInGetLink = type;
  Services::Current().analytics->Event("GetUserInfoFromAccountLink", {{"AccountType", std::string(NameOf(type))}});
}

bool GameInfo::RecvAckGetUserInfoFromAccountLink(const PktInfoUserInfoFromLinkAck& pkt) {
  UIValue::Instance().ClearParameter();
  // The id is kept before the callback runs, so a login that the callback starts already finds the
  // new account. The flush comes last and so covers what the callback writes to the preferences as
  // well.
  KeepAccount(pkt.uuid_);
  CallBackAccount("Send_ReqGetUserInfoFromAccountLink");
  Preferences::Flush();
  return true;
}

// ---- Moving the account from the Japanese service to another: it is offered there and completed here

static bool IsJapaneseService(const Config& config) {
  return config.m_ServiceType == Config::eServiceType::Japan;
}

void GameInfo::Send_ReqGetTotalRelocateCntToNotComplete(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  SendRequest(GlobalC2S::Common::ReqGetTotlaRelocateCntToNotComplete, nullptr, callback);
}

bool GameInfo::RecvAckGetTotlaRelocateCntToNotComplete(std::uint32_t count) {
  ServerMigrationCountOnWeek = count;
  RecvProtocolData(count);
  return true;
}

// Both halves of a move use this record. The completing half adds the device's id, and the
// account's uuid_ is read from its answer.
static std::shared_ptr<PktInfoRelocateUser> RelocateRecord(const std::string& id, const std::string& password) {
  auto pkt = std::make_shared<PktInfoRelocateUser>();
  pkt->id_.str_ = id;
  pkt->pw_.str_ = password;
  return pkt;
}

void GameInfo::Send_ReqRelocateUserInfoSet(const std::string& MoveID, const std::string& MovePW,
                                           OnReceiveCallBack callback) {
  const Config* config = AppMgr::Instance().configData.get();
  // Offering is for the Japanese service alone, and the completing request has the opposite test.
  // Without a loaded config neither is sent, and the callback does not run.
  if (!config || !IsJapaneseService(*config)) return;
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  SendRequest(GlobalC2S::Common::ReqRelocateUserInfoSet, RelocateRecord(MoveID, MovePW), callback);
}

bool GameInfo::RecvAckRelocateUserInfoSet(const PktInfoRelocateUser& pkt) {
  SetPktInfoRelocateUserInfo(pkt);
  RecvProtocolData(&pkt);
  return true;
}

void GameInfo::Send_ReqRelocateUserComplate(const std::string& MoveID, const std::string& MovePW,
                                            OnReceiveCallBack callback) {
  const Config* config = AppMgr::Instance().configData.get();
  if (!config || IsJapaneseService(*config)) return;
  if (IsProtocolData() || !netFlag() || !CheckConnect()) return;
  // The callback is filed by name as well as queued, because the answer does not take the request
  // off the queue; the named copy is the one that runs.
  SetCallBackList("Send_ReqRelocateUserComplate", callback);
  auto pkt = RelocateRecord(MoveID, MovePW);
  pkt->accountID_.str_ = Platforms::DeviceUniqueID();
  SendRequest(GlobalC2S::Common::ReqRelocateUserComplate, pkt, callback);
}

// The request goes on waiting: the screen leads back to the title, whose login empties the queue.
bool GameInfo::RecvAckRelocateUserComplate(const PktInfoRelocateUser& pkt) {
  // The new account id is stored before the callback leads on to the next login, which needs it.
  KeepAccount(pkt.uuid_);
  CallBackAccount("Send_ReqRelocateUserComplate");
  Preferences::Flush();
  return true;
}
