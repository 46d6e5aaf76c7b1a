#pragma once
#include "engine/net/CallClient.h"
#include "game/net/connection/PacketBase.h"
#include "game/net/protocols/RequestProxies.h"

// The live facades. Each is attached once, to one connection, and sends its requests to the server there.
#define SEND_REQUEST(id, Name, Context, ...)                        \
  void Name(__VA_OPT__(const __VA_ARGS__& argument)) override {     \
    m_C2SProxy.Name({kServerHost}, Context __VA_OPT__(, argument)); \
  }
#define LIVE_FACADE(REQUESTS, Protocol)        \
 public:                                       \
  void DoAttach(CallClient& client) override { \
    client.Attach(m_C2SProxy);                 \
    client.Attach(m_S2CStub);                  \
    DoRegistRecv();                            \
  }                                            \
  REQUESTS(SEND_REQUEST)                       \
                                               \
 private:                                      \
  Protocol::Proxy m_C2SProxy;

// Besides, it moves the player from server to server: on a hand-over notice it connects to the new server, where the
// join sends the credit key. Refused there, it goes back to the login server.
class PacketGlobal : public PacketGlobalBase {
  LIVE_FACADE(GLOBAL_C2S, GlobalC2S)
  void DoRegistRecv() override;
  static bool NotiMoveUserInSvrToSvr(std::uint64_t error, const Id16& creditKey, const PktInfoSimpleSvr& target);
  static bool AckLogOnCreditKey(std::uint64_t error);
};

class PacketLogin : public PacketLoginBase {
  LIVE_FACADE(LOGIN_C2S, LoginC2S)
  void DoRegistRecv() override;
};

class PacketLobby : public PacketLobbyBase {
  LIVE_FACADE(LOBBY_C2S, LobbyC2S)
};

class PacketProduct : public PacketProductBase {
  LIVE_FACADE(PRODUCT_C2S, ProductC2S)
};

class PacketBattle : public PacketBattleBase {
  LIVE_FACADE(BATTLE_C2S, BattleC2S)
};
