/*
 * Turns each request list into constants, using just the id and the name, so no record types need
 * to be declared here.
 */
#pragma once
#include <cstdint>

#include "game/net/protocols/RequestLists.h"

// The number of each call to the servers: GlobalC2S::Common::ReqStageStart.
#define CALL_CONSTANT(id, Name, ...) constexpr std::uint16_t Name = id;
namespace GlobalC2S::Common {
GLOBAL_C2S(CALL_CONSTANT)
}
namespace ProductC2S::Common {
PRODUCT_C2S(CALL_CONSTANT)
}
namespace LobbyC2S::Common {
LOBBY_C2S(CALL_CONSTANT)
}
namespace LoginC2S::Common {
LOGIN_C2S(CALL_CONSTANT)
}
namespace BattleC2S::Common {
BATTLE_C2S(CALL_CONSTANT)
}
