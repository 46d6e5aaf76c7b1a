/*
 * Logs the player in, fills the account's data and restores it after a lost connection.
 * SvrConnect_Login connects to the log-in server and Send_ReqLogin asks for the account; offline
 * both end in NetLocalSvr. Online the account arrives in RecvAckLoginAndUserInfo, and a separate
 * notice then runs GoOnAfterLogin, which calls the waiting callback or moves on to the lobby
 * server. Since the steps come as separate packets, callbacks wait in a list under the name of the
 * method that stored them, and _accountArrived tells whether the account was read.
 */
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/Platforms.h"
#include "game/data/CharData.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/UserData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/net/protocols/RequestIds.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/WaitPopup.h"

// Texts
constexpr int kNoAnswer = 3131, kBlockedUntil = 3150;

static constexpr const char* kAccountKey = "User_AccountUUID";

// Sent with the log-in and with a reconnect. NotiCheckVersionErr shows the same two numbers beside
// those from the server when the versions don't match.
static PktInfoVersion ProtocolVersion() {
  PktInfoVersion version;
  version.verMain_ = static_cast<std::uint32_t>(AppMgr::Configuration().m_serverversionmain);
  version.verSub_ = static_cast<std::uint32_t>(AppMgr::Configuration().m_serverversionsub);
  return version;
}

static std::string DeviceId() {
  // In a network test the device id and the account both come from the configuration, and what the
  // device itself has stored is not consulted.
  if (AppMgr::Configuration().m_NetworkTest) return AppMgr::Configuration().m_TestDeviceUniqueIdentifier;
  return Platforms::DeviceUniqueID();
}

// The account that logged in last on this device; 0 for none.
static std::int64_t StoredAccount() {
  if (AppMgr::Configuration().m_NetworkTest) return AppMgr::Configuration().m_TestAccountUUID;
  long long uuid = 0;
  // A missing entry or one that isn't a number counts as no account: "12345" gives 12345, and
  // "abc" gives 0.
  return ToNumber(Preferences::GetText(kAccountKey), uuid) ? uuid : 0;
}

void GameInfo::SvrConnect_Login(bool autologin, OnReceiveCallBack callback) {
  _bautologin = autologin;
  _netconnetinfo.ipAddr_ = AppMgr::Instance().GetServerAddr();
  _netconnetinfo.port_ = static_cast<std::uint16_t>(AppMgr::Instance().GetServerPort());
  SetCallBackList("SvrConnect_Login", callback);
  // Offline there is no connection to wait for, so the log-in follows at once.
  if (!netFlag()) return Send_ReqLogin(std::move(callback));
  // The timer starts before the connection is tried, so a server that doesn't answer ends in the
  // timeout.
  StartTimeOutConnect();
  if (NetMgr* manager = NETStatic::Mgr()) manager->DoAllInOneConnect(eServerType::LOGIN, _netconnetinfo, true);
}

void GameInfo::Send_ReqLogin(OnReceiveCallBack callback) {
  ClearProtocolData();
  // Lowered for each attempt, so an account read in an earlier log-in can't pass for the answer to
  // this one.
  _accountArrived = false;
  SetCallBackList("Send_ReqLogin", callback);
  if (!netFlag()) return NetLocalSvr::Instance().Proc_Login(std::move(callback));

  const Config& config = AppMgr::Configuration();
  _accountUUID = StoredAccount();
  PktInfoAuthLogin pkt;
  pkt.ver_ = ProtocolVersion();
  pkt.accountID_.str_ = DeviceId();
  pkt.uuid_ = static_cast<std::uint64_t>(_accountUUID);
  pkt.country_.str_ = Device::Current().region;
  // The Japanese service sends JPN whatever language is set. Elsewhere the current language is
  // sent by name.
  pkt.lang_.str_ = config.m_ServiceType == Config::eServiceType::Japan ? "JPN" : NameOf(FLocalizeString::Language);
  // Steam has its own kind. For other services the kind is the configured platform type plus one,
  // so type 0 is sent as 1 and type 1 as 2.
  pkt.platform_ = config.m_ServiceType == Config::eServiceType::Steam
                      ? ePlatformKind::STEAM
                      : static_cast<ePlatformKind>(+config.ResLoadPlatformType + 1);
  // Goes out directly and not through SendRequest, so the timeout has to be started by hand here.
  NETStatic::PktLgn().ReqAccountAuthLogin(pkt);
  StartTimeOutConnect();
  Services::Current().analytics->LoginEvent();
}

// Spreads the reply over the player's data, but neither stops the timeout nor calls the callback.
// That is left to the notice that follows, RecvNotiFirstLogin or RecvNotiUserLoginChangeData.
bool GameInfo::RecvAckLoginAndUserInfo(const PktInfoLoginCommon& common, const PktInfoDetailUser& user) {
  _accountArrived = true;
  // The gap comes first: every time in the reply needs it.
  _serverdata->ServerTimeGap = -common.gmTimeGap_;
  _userdata->SetPktData(user.userInfo_);
  _userdata->SetPktData(user.goodsInfo_);

  SetPktFacilityList(user.facilityes_);
  SetPktEventSetDataList(user.events_.reward_);
  SetPktCostumeList(user.costumes_);
  SetPktWeaponList(user.weapons_);
  SetPktItemList(user.items_);
  SetPktGemList(user.gems_);
  SetPktStageClearList(user.stageClears_);
  SetPktTimeAttackClearList(user.timeRecord_);
  SetPktWeaponBookList(user.weaponBooks_);
  SetPktCardBookList(user.cardBooks_);
  SetPktMonsterBookList(user.monsterBooks_);
  SetPktCharList(user.charInfo_);
  SetPktCharSkillList(user.charSkls_);
  SetPktAwakenSkillData(user.userSkls_);
  SetPktCardList(user.cards_);
  SetPktSaleStore(user.storeSales_);
  SetPktAchieves(user.achieves_);
  SetPktInfoRoomPurchase(user.roomPackage_.purchase_);
  SetPktInfoRoomThemeSlot(user.roomPackage_.themeSlot_);
  SetPktInfoRoomFigureSlotAndClear(user.roomPackage_.figureSlot_);
  SetPktInfoMonthlyFee(user.monFees_);
  SetPktInfoBuffEffect(user.effs_);
  // Just the number of mails is kept here, not the mails.
  MailTotalCount = static_cast<int>(user.mails_.maxCnt_);
  SetPktArenaData(user.arena_);
  SetPktBadgeList(user.badges_);
  SetPktPassSetData(user.userInfo_.pass_);
  SetPktPassMissionData(user.mission_.pass_);
  SetPktDispatch(user.dispatches_);
  SetPktInfluenceData(user.mission_.influ_);
  SetPktInfoRelocateUserInfo(user.relocate_);

  // Stored only when the server has sent the account, so a refused log-in leaves the old entry
  // alone. An account created by a log-in with uuid 0 gets its entry here, and StoredAccount finds
  // it next time.
  Preferences::SetText(kAccountKey, std::to_string(user.userInfo_.uuid_));
  _serverdata->Version = 1;
  SetPktInfoUserReflashData(common.reflash_);
  _serverdata->LoginTime = common.svrTime_.GetTime();
  const PktInfoArenaSeasonTime& season = common.arenaSeasonTime_;
  // The season times are converted to local time like the others, which relies on the
  // ServerTimeGap set at the top.
  _serverdata->ArenaSeasonEndTime = GameSupport::GetLocalTimeByServerTime(season.endTime_);
  _serverdata->ArenaNextSeasonStartTime = GameSupport::GetLocalTimeByServerTime(season.nextStartTime_);
  _serverdata->ArenaState = +season.seasonState_;

  _weekMissionData->SetPktData(user.mission_.weekly_);
  SetPktGllaMissionData(user.mission_.guerrilla_);

  _usermarklist.clear();  // asked for when it is needed; another account may have logged in before

  LoadNewCard();
  LoadNewWeapon();
  LoadNewGem();
  LoadNewItem();
  LoadNewIcon();
  LoadNewBadge();

  const PktInfoStage& stage = user.stageInfo_;
  _userdata->LastPlaySpecialModeTime = GameSupport::GetLocalTimeByServerTime(stage.special_.nextTime_);
  _userdata->NextPlaySpecialModeTableID = static_cast<int>(stage.special_.tableID_);
  _userdata->ArenaPrologueValue = static_cast<int>(stage.arenaProc_);
  return true;
}

// Ends the log-in just as RecvNotiUserLoginChangeData does, but applies the influence missions as
// well.
bool GameInfo::RecvNotiFirstLogin(const PktInfoUserDataChange& pkt) {
  SetPktUserDataChange(pkt);
  SetPktInfluenceData(pkt.mission_.influ_);
  GoOnAfterLogin();
  return true;
}
bool GameInfo::RecvNotiUserLoginChangeData(const PktInfoUserDataChange& pkt) {
  SetPktUserDataChange(pkt);
  GoOnAfterLogin();
  return true;
}

void GameInfo::GoOnAfterLogin() {
  StopTimeOut();
  if (!_accountArrived) return ShowWayToTitle(kNoAnswer, kNoAnswer, true);  // its reply couldn't be read
  // The false keeps the callback in the list, so OnMsg_NewAccountYes, for example, can still fetch
  // it for another log-in.
  OnReceiveCallBack callback = GetCallBackList("Send_ReqLogin", false);
  if (!callback) return;
  // An account without characters is handed back to the caller, who has to go on from there. With
  // at least one character the way leads to the lobby server, and the callback isn't called here.
  if (_charlist.empty())
    callback(0, nullptr);
  else
    SvrConnect_LoginToLobby();
}

bool GameInfo::RecvAckErrLoginUserBlock(const PktInfoTime& blockEnd) {
  StopTimeOut();
  std::string text = FLocalizeString::Instance().GetText(kBlockedUntil, {blockEnd.GetTime().Text()});
  // The popup shows when the block ends, and its button ends the run.
  MessagePopup::MustOK(eTEXTID::TITLE_NOTICE, text, [] { Engine::Current().EndRun(); });
  return true;
}

void GameInfo::Send_ReqAddCharacter(int tableid, OnReceiveCallBack callback) {
  // This request bypasses the queue too, so a missing connection is noticed here and leads to the
  // title. Offline play skips the test.
  if (netFlag() && !IsConnect())
    return MessagePopup::MustOK(eTEXTID::TITLE_NOTICE, kNoAnswer, Bound(this, &GameInfo::OnMsg_ToTitle), true);
  WaitPopup::Show(false);
  SetCallBackList("Send_ReqAddCharacter", callback);
  if (netFlag()) {
    // The table id travels as one byte, so it has to lie between 0 and 255.
    NETStatic::PktGbl().ReqAddCharacter(static_cast<std::uint8_t>(tableid));
    StartTimeOutSend();
    return Services::Current().analytics->Event("AddCharacter", {{"CharTableID", tableid}});
  }
  // Offline the character is added at once. The first one in the list becomes the main character,
  // and the callback runs before this method returns, while online it stays in the list under this
  // method's name.
  NetLocalSvr::Instance().AddChar(tableid);
  if (!_charlist.empty()) _userdata->MainCharUID = _charlist.front()->CUID;
  if (callback) callback(0, nullptr);
}

void GameInfo::Send_ReqReConnectUserInfo(OnReceiveCallBack callback) {
  SetCallBackList("Send_ReqReConnectUserInfo", std::move(callback));
  if (!netFlag()) return;
  PktInfoReconnectUserInfoReq pkt;
  pkt.ver_ = ProtocolVersion();
  pkt.accountID_.str_ = DeviceId();
  // Takes the uuid from the account in memory, since a reconnect continues a session that has
  // already logged in.
  pkt.uuid_ = static_cast<std::uint64_t>(_userdata->UUID);
  NETStatic::PktGbl().ReqReConnectUserInfo(pkt);
  StartTimeOutConnect();
}

bool GameInfo::RecvAckReConnectUserInfo(const PktInfoReconnectUserInfoAck& pkt) {
  _userdata->SetPktData(pkt.nowGoods_);
  // Called once: a second answer must not send the waiting request again.
  OnReceiveCallBack callback = GetCallBackList("Send_ReqReConnectUserInfo", true);
  // Without a waiting callback only the goods are updated, and the reconnect flag, popup and
  // timeout stay untouched.
  if (!callback) return true;
  // Lowered before the callback runs. If it were still raised, NotiCommonErr would treat an error
  // in the repeated request as a failed reconnect and send the player to the title.
  _reconnect = false;
  WaitPopup::Hide();
  StopTimeOut();
  callback(0, nullptr);
  return true;
}

void GameInfo::Send_ReqRefrashUserInfo(OnReceiveCallBack callback) {
  if (IsProtocolData() || !netFlag()) return;
  // The request has no content, hence the null record.
  SendRequest(GlobalC2S::Common::ReqRefrashUserInfo, nullptr, std::move(callback));
}

bool GameInfo::RecvAckRefrashUserInfo(const PktInfoRefreahUserInfo& pkt) {
  // The goods are replaced before RecvProtocolData closes the request, in the same order as in the
  // facility replies.
  _userdata->SetPktData(pkt.nowGoods_);
  RecvProtocolData(&pkt);
  return true;
}
