#pragma once
#include "engine/net/CallProxy.h"
#include "game/net/protocols/RequestLists.h"
#include "game/net/records/CommunityRecords.h"
#include "game/net/records/LoginRecords.h"

// Writes the calls of one protocol: GlobalC2S::Proxy has an operation for each call of GLOBAL_C2S, named like the call.
// True when the message went on its way.
#define CALL_WRITER(id, Name, Context, ...) \
  bool Name(const std::vector<HostId>& hosts, const SendContext& context __VA_OPT__(, const __VA_ARGS__&));
#define REQUEST_PROXY(Protocol, CALLS)                            \
  namespace Protocol {                                            \
  class Proxy : public CallProxy {                                \
   public:                                                        \
    std::span<const std::uint16_t> GetRmiIDList() const override; \
    CALLS(CALL_WRITER)                                            \
  };                                                              \
  }
REQUEST_PROXY(GlobalC2S, GLOBAL_C2S)
REQUEST_PROXY(ProductC2S, PRODUCT_C2S)
REQUEST_PROXY(LobbyC2S, LOBBY_C2S)
REQUEST_PROXY(LoginC2S, LOGIN_C2S)
REQUEST_PROXY(BattleC2S, BATTLE_C2S)
