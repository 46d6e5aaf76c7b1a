#pragma once
#include "game/net/protocols/ReplyLists.h"
#include "game/net/protocols/RequestIds.h"

// The number of each call from the servers: GlobalS2C::Common::AckStageStart.
namespace GlobalS2C::Common {
GLOBAL_S2C(CALL_CONSTANT)
}
namespace ProductS2C::Common {
PRODUCT_S2C(CALL_CONSTANT)
}
namespace LobbyS2C::Common {
LOBBY_S2C(CALL_CONSTANT)
}
namespace LoginS2C::Common {
LOGIN_S2C(CALL_CONSTANT)
}
namespace BattleS2C::Common {
BATTLE_S2C(CALL_CONSTANT)
}
