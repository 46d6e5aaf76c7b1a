/*
 * Turns a received message into a typed handler call. ProcessReceivedMessage reads the leading id
 * and picks the case for it, and Take reads the arguments in list order before it calls the
 * handler bound under that name. The message counts as processed once its id is known, even if its
 * arguments are broken or no handler takes it.
 */
#include "game/net/protocols/ReplyStubs.h"

#include <tuple>

#include "engine/base/Log.h"
#include "game/net/records/RC_MarshalerEx.h"

// Reads the arguments and calls the handler, if one is bound.
template <class Stub, class... Arguments>
static void Take(Stub& stub, std::uint16_t id, const CallHandler<Arguments...>& handler, ReceivedCall& received,
                 const void* hostTag) {
  std::tuple<Arguments...> arguments;
  // Reads from left to right and stops at the first failure; a call without arguments, such as
  // AckLogOut, is whole at once.
  bool whole =
      std::apply([&](auto&... each) { return (RC_MarshalerEx::Read(received.message, each) && ...); }, arguments);
  if (!whole) return LogError("call " + std::to_string(id) + " is broken and was dropped");

  CallContext context(received, hostTag);
  BeforeCallSummary summary{id, {}, received.sender, hostTag};
  // Started before the notices, so the time given to AfterRmiInvocation includes them.
  std::int64_t start = CallStub::ClockMilliseconds();
  if (stub.notify) stub.NotifyCall(id, {}, {});
  if (stub.profile && stub.BeforeRmiInvocation) stub.BeforeRmiInvocation(summary);
  // An unbound handler counts as unhandled, like one that returns false.
  bool handled =
      handler && std::apply([&](auto&... each) { return handler(received.sender, context, each...); }, arguments);
  if (!handled) LogErrorOnce("nothing in the game handled call " + std::to_string(id));
  if (stub.profile && stub.AfterRmiInvocation)
    stub.AfterRmiInvocation({summary, static_cast<std::uint32_t>(CallStub::ClockMilliseconds() - start)});
}

// List order isn't ascending: GLOBAL_S2C starts with 30206 and reaches 30201 only after 30255.
static std::vector<std::uint16_t> Sorted(std::vector<std::uint16_t> ids) {
  std::sort(ids.begin(), ids.end());
  return ids;
}

#define CALL_ID(id, ...) id,
#define CALL_CASE(id, Name, ...)              \
  case id:                                    \
    Take(*this, id, Name, received, hostTag); \
    return true;
// An unknown id puts the read position back to where it was, so another stub can try the same
// message. Two calls with one id in a list fail to compile, as duplicate cases.
#define DEFINE_STUB(Protocol, CALLS)                                                         \
  std::span<const std::uint16_t> Protocol::Stub::GetRmiIDList() const {                      \
    static const auto ids = Sorted({CALLS(CALL_ID)});                                        \
    return ids;                                                                              \
  }                                                                                          \
  bool Protocol::Stub::ProcessReceivedMessage(ReceivedCall& received, const void* hostTag) { \
    std::size_t start = received.message.pos();                                              \
    std::uint16_t id;                                                                        \
    if (received.message.Read(id)) switch (id) {                                             \
        CALLS(CALL_CASE)                                                                     \
      }                                                                                      \
    received.message.SetPos(start);                                                          \
    return false;                                                                            \
  }
DEFINE_STUB(GlobalS2C, GLOBAL_S2C)
DEFINE_STUB(ProductS2C, PRODUCT_S2C)
DEFINE_STUB(LobbyS2C, LOBBY_S2C)
DEFINE_STUB(LoginS2C, LOGIN_S2C)
DEFINE_STUB(BattleS2C, BATTLE_S2C)
