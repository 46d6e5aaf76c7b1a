#include "game/net/protocols/RequestProxies.h"

#include "game/net/records/RC_MarshalerEx.h"

template <class... Argument>
static bool Write(CallProxy& proxy, std::uint16_t id, const std::vector<HostId>& hosts, const SendContext& context,
                  const Argument&... argument) {
  CallMessage message;
  message.Write(id);
  (RC_MarshalerEx::Write(message, argument), ...);
  return proxy.Send(hosts, context, message, {}, id);
}

#define CALL_ID(id, ...) id,
#define CALL_BODY(id, Name, Context, ...)                                                  \
  bool Proxy::Name(const std::vector<HostId>& hosts,                                       \
                   const SendContext& context __VA_OPT__(, const __VA_ARGS__& argument)) { \
    return Write(*this, id, hosts, context __VA_OPT__(, argument));                        \
  }
#define DEFINE_PROXY(Protocol, CALLS)                          \
  namespace Protocol {                                         \
  std::span<const std::uint16_t> Proxy::GetRmiIDList() const { \
    static constexpr std::uint16_t ids[] = {CALLS(CALL_ID)};   \
    return ids;                                                \
  }                                                            \
  CALLS(CALL_BODY)                                             \
  }
DEFINE_PROXY(GlobalC2S, GLOBAL_C2S)
DEFINE_PROXY(ProductC2S, PRODUCT_C2S)
DEFINE_PROXY(LobbyC2S, LOBBY_C2S)
DEFINE_PROXY(LoginC2S, LOGIN_C2S)
DEFINE_PROXY(BattleC2S, BATTLE_C2S)
