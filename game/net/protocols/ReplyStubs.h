#pragma once
#include <functional>

#include "engine/net/CallStub.h"
#include "game/net/protocols/ReplyLists.h"
#include "game/net/records/CommunityRecords.h"
#include "game/net/records/LoginRecords.h"

// Takes a call from a server; false when it wasn't handled.
template <class... Arguments>
using CallHandler = std::function<bool(HostId, const CallContext&, const Arguments&...)>;

// What the client understands of one protocol: GlobalS2C::Stub has a handler for each call of GLOBAL_S2C, named like
// the call. A call whose arguments are broken is dropped, with an error in the log.
#define CALL_HANDLER(id, Name, ...) CallHandler<__VA_ARGS__> Name;
#define REPLY_STUB(Protocol, CALLS)                                                    \
  namespace Protocol {                                                                 \
  class Stub : public CallStub {                                                       \
   public:                                                                             \
    CALLS(CALL_HANDLER)                                                                \
    std::function<void(const AfterCallSummary&)> AfterRmiInvocation;                   \
    std::function<void(const BeforeCallSummary&)> BeforeRmiInvocation;                 \
    std::span<const std::uint16_t> GetRmiIDList() const override;                      \
    bool ProcessReceivedMessage(ReceivedCall& received, const void* hostTag) override; \
  };                                                                                   \
  }
REPLY_STUB(GlobalS2C, GLOBAL_S2C)
REPLY_STUB(ProductS2C, PRODUCT_S2C)
REPLY_STUB(LobbyS2C, LOBBY_S2C)
REPLY_STUB(LoginS2C, LOGIN_S2C)
REPLY_STUB(BattleS2C, BATTLE_S2C)
