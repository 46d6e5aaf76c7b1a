#pragma once
#include "game/net/protocols/ReplyStubs.h"
#include "game/net/protocols/RequestLists.h"

class CallClient;

// A request facade: the only sender of one protocol's calls. These ones do nothing, so that code may send before any
// connection exists; the live ones derive from them. Each has an operation for every request, named like it, that takes
// its argument, and keeps the stub that hands out the replies.
class PacketBase {
 public:
  virtual ~PacketBase() = default;
  virtual void DoAttach(CallClient&) {}

 protected:
  virtual void DoRegistRecv() {}  // binds what the facade handles itself

  // The ways to travel that the request lists name.
  static constexpr SendContext Reliable{};
  static constexpr SendContext Secure{true, CallEncryption::Strong, CallCompression::None};
  static constexpr SendContext Zip{true, CallEncryption::None, CallCompression::Zip};
  static constexpr SendContext SecureZip{true, CallEncryption::Strong, CallCompression::Zip};
};

#define REQUEST_OPERATION(id, Name, Context, ...) \
  virtual void Name(__VA_OPT__(const __VA_ARGS__&)) {}
#define REQUEST_FACADE(Name, REQUESTS, Protocol) \
  class Name : public PacketBase {               \
   public:                                       \
    using Event = std::function<void(Name&)>;    \
    REQUESTS(REQUEST_OPERATION)                  \
    Protocol::Stub& Recv() { return m_S2CStub; } \
                                                 \
   protected:                                    \
    Protocol::Stub m_S2CStub;                    \
  };
REQUEST_FACADE(PacketGlobalBase, GLOBAL_C2S, GlobalS2C)
REQUEST_FACADE(PacketProductBase, PRODUCT_C2S, ProductS2C)
REQUEST_FACADE(PacketLobbyBase, LOBBY_C2S, LobbyS2C)
REQUEST_FACADE(PacketLoginBase, LOGIN_C2S, LoginS2C)
REQUEST_FACADE(PacketBattleBase, BATTLE_C2S, BattleS2C)
