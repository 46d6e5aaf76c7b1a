/*
 * Keeps requests in a queue, sends the front one and matches the answer to it. SendRequest appends
 * a request and, when connected, SendProtocolData passes it to the facade of its protocol and
 * starts a time-out. An incoming call runs inside TakeCall, which notes its name; RecvProtocolData
 * compares that name with the front request, removes the request and runs its callback. If no
 * answer comes, the time-out offers the way back to the title. One timer handle, _timeout, serves
 * sending and connecting alike.
 */
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/data/GameConfig.h"
#include "game/data/UserData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/protocols/RequestIds.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/WaitPopup.h"

void GameInfo::AddProtocolData(ePacketType type, int packetid, std::shared_ptr<PktMsgType> record,
                               OnReceiveCallBack callback) {
  _protocallist.emplace_back(type, packetid, std::move(record), std::move(callback));
}
// For requests whose argument is a plain number, such as a table id, a slot or a mask. Pass casts
// it back to the type that the operation takes.
void GameInfo::AddProtocolData(ePacketType type, int packetid, std::int64_t number, OnReceiveCallBack callback) {
  _protocallist.emplace_back(type, packetid, number, std::move(callback));
}
void GameInfo::ClearProtocolData() {
  _protocallist.clear();
}

// The protocols share no numbers.
static ePacketType TypeOf(int packetid) {
  // The highest range is tested first: 31'000 is Product, 30'999 is Global and 29'999 is Lobby.
  if (packetid >= 31'000) return ePacketType::Product;
  return packetid >= 30'000 ? ePacketType::Global : ePacketType::Lobby;
}

// The request is queued before the connection is looked at, so that OnNetReLogin finds it at the
// front and can send it.
void GameInfo::SendRequest(int packetid, std::shared_ptr<PktMsgType> record, OnReceiveCallBack callback) {
  AddProtocolData(TypeOf(packetid), packetid, std::move(record), std::move(callback));
  SendOrReconnect();
}
void GameInfo::SendRequest(int packetid, std::int64_t number, OnReceiveCallBack callback) {
  AddProtocolData(TypeOf(packetid), packetid, number, std::move(callback));
  SendOrReconnect();
}

void GameInfo::SendOrReconnect() {
  if (IsConnect())
    SendProtocolData(true);
  else if (!ReSvrConnect())
    StartTimeOutConnect();  // it would block the queue for ever; this leads back to the title
}

int GameInfo::TutorialValue() const {
  // Outside the tutorial this is 0, whatever TutorialNum still holds.
  return GameSupport::IsTutorial() ? _userdata->TutorialNum : 0;
}

// Gives a facade's operation the argument that it takes: none, the request's record or its number.
template <class Facade>
static void Pass(Facade& facade, void (Facade::*operation)(), const ProtocolData&) {
  (facade.*operation)();
}
template <class Facade, class Argument>
static void Pass(Facade& facade, void (Facade::*operation)(const Argument&), const ProtocolData& request) {
  if constexpr (std::is_arithmetic_v<Argument>) {
    (facade.*operation)(static_cast<Argument>(request.PktNumData));
  } else if constexpr (std::derived_from<Argument, PktMsgType>) {
    // A null record or one of another type ends in the log and nothing is sent. The request stays
    // at the front, and the time-out of a waiting send clears up the standstill.
    if (auto* record = dynamic_cast<const Argument*>(request.PktMsgData.get())) return (facade.*operation)(*record);
    LogError("request " + std::to_string(request.PacketID) + " has another record than its call takes");
  }
}

// Makes one case for each entry of a protocol table. It relies on the names facade, Facade and
// request at the place of use, and Pass picks the argument from the operation's signature, so a
// new table entry needs no code here.
#define SEND_CALL(id, Name, ...) \
  case id:                       \
    return Pass(facade, &Facade::Name, request);
static void Send(PacketGlobalBase& facade, const ProtocolData& request) {
  using Facade = PacketGlobalBase;
  switch (request.PacketID) { GLOBAL_C2S(SEND_CALL) }
}
static void Send(PacketLobbyBase& facade, const ProtocolData& request) {
  using Facade = PacketLobbyBase;
  switch (request.PacketID) { LOBBY_C2S(SEND_CALL) }
}
static void Send(PacketProductBase& facade, const ProtocolData& request) {
  using Facade = PacketProductBase;
  switch (request.PacketID) { PRODUCT_C2S(SEND_CALL) }
}

static bool IsRelocation(const ProtocolData& request) {
  return request.PacketID == GlobalC2S::Common::ReqRelocateUserInfoSet ||
         request.PacketID == GlobalC2S::Common::ReqRelocateUserComplate;
}

void GameInfo::SendProtocolData(bool wait) {
  if (_protocallist.empty()) return;
  // A copy, because a reference into the queue would dangle if the call below led to the front
  // being removed; LogRequest still needs it.
  const ProtocolData request = _protocallist.front();
  WaitPopup::Show(false);
  // Without the content flag a relocation is not sent, yet the time-out below still starts, so the
  // player is not left with a blocked queue.
  if (IsRelocation(request) && !AppMgr::Instance().HasContentFlag(eContentType::SERVER_RELOCATE)) {
    // It stays here.
  } else if (request.PacketType == ePacketType::Global) {
    Send(NETStatic::PktGbl(), request);
  } else if (request.PacketType == ePacketType::Lobby) {
    Send(NETStatic::PktLby(), request);
  } else if (request.PacketType == ePacketType::Product) {
    Send(NETStatic::PktProd(), request);
  }
  LogRequest(request);

  // A waiting request stays queued until its answer. Without waiting it is removed right after
  // sending, and its callback does not run.
  if (wait) return StartTimeOutSend();
  _protocallist.pop_front();
  WaitPopup::Hide();
}

#define REQUEST_NAME(id, Name, ...) \
  case id:                          \
    return #Name;
static std::string_view NameOfRequest(int packetid) {
  switch (packetid) { GLOBAL_C2S(REQUEST_NAME) LOBBY_C2S(REQUEST_NAME) PRODUCT_C2S(REQUEST_NAME) }
  return {};
}

// AckSellCard answers ReqSellCard. An item's use is answered by what it gave.
static bool Answers(std::string_view call, int packetid) {
  // Both names lose their first three letters before they are compared, so AckSellCard and
  // ReqSellCard meet as SellCard. The id must be in one of the tables, since substr(3) throws on
  // an empty name.
  if (packetid == ProductC2S::Common::ReqUseItem) return call.starts_with("AckUseItem");
  return call.substr(3) == NameOfRequest(packetid).substr(3);
}

// The name is set just while receive runs. Outside it the name is empty, and RecvProtocolData then
// takes a reply without comparing.
bool GameInfo::TakeCall(const char* name, const std::function<bool()>& receive) {
  _takenCall = name;
  const bool taken = receive();
  _takenCall = "";
  return taken;
}

void GameInfo::RecvProtocolData(const PktMsgType* reply) {
  const bool asked = !*_takenCall || _protocallist.empty() || Answers(_takenCall, _protocallist.front().PacketID);
  // The waiting request and its time-out are left alone, as its own answer may still come.
  if (!asked) return LogError(std::string(_takenCall) + " came unasked");
  WaitPopup::Hide();
  StopTimeOut();
  if (_protocallist.empty()) return;
  // Taken out before the callback runs, so that the callback finds the queue free and can send the
  // next request.
  ProtocolData request = std::move(_protocallist.front());
  _protocallist.pop_front();
  if (request.ReceiveCallBack) request.ReceiveCallBack(0, reply);
}
void GameInfo::RecvProtocolData(std::int64_t) {
  RecvProtocolData(nullptr);
}

void GameInfo::OnNetReLogin(int, const PktMsgType*) {
  WaitPopup::Hide();
  SendProtocolData(true);
}

void GameInfo::StartTimeOutSend() {
  StartTimeoutCheckSend([this] { ShowWayToTitle(3131, 3131, true); });
}
void GameInfo::StartTimeOutConnect() {
  StartTimeoutCheckSend([this] { ShowWayToTitle(3132, 3132, true); });
}
void GameInfo::StartTimeoutCheckSend(OnTimeOutCallBack callback) {
  // The old timer is halted first; two at once could report a time-out for a request already
  // answered.
  StopTimeOut();
  Run(WaitForTimeOut(std::move(callback)), _timeout);
}

Routine GameInfo::WaitForTimeOut(OnTimeOutCallBack callback) {
  const double due = Clock::RealTime() + GameConfig().NetTimeOutSend;  // also while the game stands still
  co_yield Until([due] { return Clock::RealTime() >= due; });
  // The handle is emptied before the callback, since ShowWayToTitle may start a new time-out, and
  // StopTimeOut would then halt this very routine while it runs.
  _timeout = {};
  if (callback) callback();
  WaitPopup::Hide();
}

void GameInfo::StopTimeOut() {
  Halt(std::exchange(_timeout, {}));
}

void GameInfo::ShowWayToTitle(int titleText, int otherText, bool ignoreBGBtn) {
  using Scene = AppMgr::eSceneType;
  const Scene scene = AppMgr::Instance().SceneType;
  // Where no message can be shown, the timer starts over and tries again after another full wait;
  // with an empty queue the message is dropped.
  if (scene == Scene::None || scene == Scene::Training || !MessagePopup::GetMessagePopup()) {
    // Told later: what waits in the queue would hold up all requests.
    if (IsProtocolData()) StartTimeoutCheckSend([=, this] { ShowWayToTitle(titleText, otherText, ignoreBGBtn); });
    return;
  }
  const bool inTitle = scene == Scene::Title;
  MessagePopup::MustOK(eTEXTID::TITLE_NOTICE, inTitle ? titleText : otherText,
                       Bound(this, inTitle ? &GameInfo::OnMsg_TitleReset : &GameInfo::OnMsg_ToTitle), ignoreBGBtn);
}

void GameInfo::SetCallBackList(const std::string& key, OnReceiveCallBack callback) {
  _callbacklist[key] = std::move(callback);
}

OnReceiveCallBack GameInfo::GetCallBackList(const std::string& key, bool remove) {
  auto found = _callbacklist.find(key);
  if (found == _callbacklist.end()) return {};
  // Copied before the erase, which makes found invalid. An unknown key gives an empty callback, so
  // the caller has to test it.
  OnReceiveCallBack callback = found->second;
  if (remove) _callbacklist.erase(found);
  return callback;
}
