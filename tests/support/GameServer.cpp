/*
 * Plays the login server and the lobby server over one loopback line. The constructor fills a
 * small account and registers the answers: log-in, the move to the lobby with a key, the check of
 * that key, ping and reconnection. Other requests are matched to a reply by name and get empty
 * records. Every answer ends in Send(const CallMessage&), where repeated answers and the loss of
 * the line are applied.
 */
#include "tests/support/GameServer.h"

#include <algorithm>

#include "engine/base/DateTime.h"
#include "game/net/connection/NetMgrRemoteCall.h"
#include "game/net/protocols/ReplyIds.h"

static PktInfoTime Now() {
  DateTime now = DateTime::UtcNow();
  std::uint64_t digits = 0;
  // Packs the date as decimal digits, two per part and three for milliseconds: noon on 29 April
  // 2026 becomes 20260429120000000. The order of the calls is the order of the digits.
  auto add = [&](int value, std::uint64_t places) { digits = digits * places + static_cast<std::uint64_t>(value); };
  add(now.year(), 1);
  for (int part : {now.month(), now.day(), now.hour(), now.minute(), now.second()}) add(part, 100);
  add(now.millisecond(), 1'000);
  PktInfoTime time;
  time.time_ = digits;
  return time;
}

static std::string NameOfRequest(std::uint16_t id) {
#define REQUEST_NAME(id, Name, ...) {id, #Name},
  static const std::map<std::uint16_t, std::string> names = {GLOBAL_C2S(REQUEST_NAME) PRODUCT_C2S(REQUEST_NAME)
                                                                 LOBBY_C2S(REQUEST_NAME) LOGIN_C2S(REQUEST_NAME)};
  auto found = names.find(id);
  return found == names.end() ? "" : found->second;
}

template <class... Arguments>
static LoopbackServer::Bytes EmptyCall(std::uint16_t id) {
  // Writes the id, then one value-initialized record for each argument type, in the order of the
  // call's signature.
  CallMessage message;
  message.Write(id);
  (RC_MarshalerEx::Write(message, Arguments{}), ...);
  return message.bytes();
}

GameServer::GameServer() {
  // The records refer to each other by these ids: mainCuid_ names the character, and its wpns_[0]
  // the weapon. A test that changes one must change both ends.
  constexpr std::uint64_t kUser = 7'001, kCharacter = 8'001, kWeapon = 9'001;
  PktInfoChar& character = account.charInfo_.emplace_back();
  character.cuid_ = kCharacter;
  character.tableID_ = 1;
  character.costumeID_ = 1'001;
  character.skillID_[0] = 1'101;
  character.lv_ = character.grade_ = 1;
  character.wpns_[0].wpnUID_ = kWeapon;
  PktInfoWeapon::Piece& weapon = account.weapons_.infos_.emplace_back();
  weapon.weaponUID_ = kWeapon;
  weapon.tableID_ = 1'001;
  weapon.lv_ = weapon.skillLv_ = 1;
  account.userInfo_.nickName_ = "Tester";
  account.userInfo_.uuid_ = kUser;
  account.userInfo_.mainCuid_ = kCharacter;
  account.userInfo_.expLv_.lv_ = 1;

  line.Listen(kLoginAddress, kLoginPort, NetMgrRemoteCall::RC_PKT_VER_ARR[2]);
  line.Listen(kLobbyAddress, kLobbyPort, NetMgrRemoteCall::RC_PKT_VER_ARR[3]);

  // The handlers read the public fields when a request arrives, so a test may change them after
  // construction. They hold this, so the server must stay where it was built.
  line.Answer(LoginC2S::Common::ReqAccountAuthLogin, [this](auto&) {
    common.svrTime_ = Now();
    Send(LoginS2C::Common::AckLoginAndUserInfo, common, account);
    Send(isFirstLogin ? LoginS2C::Common::NotiFirstLogin : LoginS2C::Common::NotiUserLoginChangeData, changes);
  });
  line.Answer(LoginC2S::Common::ReqMoveToLobby, [this](auto&) {
    PktInfoSimpleSvr lobby;
    lobby.startPort_ = lobby.endPort_ = kLobbyPort;
    lobby.svrTP_ = 3;
    lobby.addr_ = kLobbyAddress;
    Send(GlobalS2C::Common::NotiMoveUserInSvrToSvr, moveError, creditKey, lobby);
  });
  line.Answer(GlobalC2S::Common::ReqLogOnCreditKey, [this](const LoopbackServer::Request& request) {
    constexpr std::uint64_t kWrongKey = 1;
    // The client has to bring back the key that it got with the move. A wrong one is answered with
    // error 1, whatever creditKeyError says.
    bool fits = Read<Id16>(request) == creditKey;
    Send(GlobalS2C::Common::AckLogOnCreditKey, fits ? creditKeyError : kWrongKey);
  });
  line.Answer(GlobalC2S::Common::ReqPing, [this](auto&) { Send(GlobalS2C::Common::AckPing, Now()); });
  line.Answer(GlobalC2S::Common::ReqReConnectUserInfo, [this](auto&) {
    PktInfoReconnectUserInfoAck back;
    back.nowGoods_ = account.goodsInfo_;
    back.uuid_ = account.userInfo_.uuid_;
    if (reconnectError)
      Send(GlobalS2C::Common::NotiCommonErr, reconnectError);
    else
      Send(GlobalS2C::Common::AckReConnectUserInfo, back);
  });
  Echo(LobbyC2S::Common::ReqUserSetName, LobbyS2C::Common::AckUserSetName);
  line.AnswerOthers([this](const LoopbackServer::Request& request) {
    // A request without a matching reply stays unanswered.
    if (std::uint16_t reply = ReplyTo(request.id)) SendEmpty(reply);
  });
}

void GameServer::Send(const CallMessage& call) {
  // Checked for each call sent, so an answer made of two calls drops the line at the first. Last()
  // needs a request, and is evaluated only when losesLineAt is set.
  if (losesLineAt && Last().id == losesLineAt) return line.Drop();
  for (int i = 0; i < answers; ++i) line.Send(call);
}

std::uint16_t GameServer::ReplyTo(std::uint16_t request) {
#define REPLY_ID(id, Name, ...) {#Name, id},
  static const std::map<std::string, std::uint16_t> ids = {GLOBAL_S2C(REPLY_ID) PRODUCT_S2C(REPLY_ID)
                                                               LOBBY_S2C(REPLY_ID)};
  std::string name = NameOfRequest(request);
  if (name == "ReqUseItem") name = "ReqUseItemGoods";
  // Swaps the prefix: "ReqPing" looks for "AckPing". Login replies aren't in this map, so log-in
  // requests need an answer of their own.
  auto found = name.empty() ? ids.end() : ids.find("Ack" + name.substr(3));
  return found == ids.end() ? std::uint16_t{} : found->second;
}

void GameServer::SendEmpty(std::uint16_t id) {
#define EMPTY_CALL(id, Name, ...) {id, &EmptyCall<__VA_ARGS__>},
  static const std::map<std::uint16_t, LoopbackServer::Bytes (*)(std::uint16_t)> calls = {
      GLOBAL_S2C(EMPTY_CALL) PRODUCT_S2C(EMPTY_CALL) LOBBY_S2C(EMPTY_CALL) LOGIN_S2C(EMPTY_CALL)};
  // Throws std::out_of_range for an id that is in none of the four lists.
  Send(CallMessage(calls.at(id)(id)));
}

void GameServer::Echo(std::uint16_t request, std::uint16_t reply) {
  line.Answer(request, [this, reply](const LoopbackServer::Request& asked) {
    std::vector<std::uint8_t> bytes = asked.bytes;
    // Replaces the id, low byte first, and leaves the argument's bytes as they came. This fits
    // only where request and reply carry the same argument.
    bytes[0] = static_cast<std::uint8_t>(reply & 0xFF);
    bytes[1] = static_cast<std::uint8_t>(reply >> 8);
    Send(CallMessage(std::move(bytes)));
  });
}

int GameServer::Count(std::uint16_t id) const {
  return static_cast<int>(std::count_if(line.requests.begin(), line.requests.end(),
                                        [&](const LoopbackServer::Request& request) { return request.id == id; }));
}

std::vector<int> GameServer::Farewells() const {
  std::vector<int> reasons;
  // Throws if a connection was left without a comment byte.
  for (const LoopbackServer::Bytes& comment : line.disconnects) reasons.push_back(comment.at(0));
  return reasons;
}
