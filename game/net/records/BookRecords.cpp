#include "game/net/records/BookRecords.h"

#include "game/net/records/Wire.h"

WIRE_RECORD(PktInfoCardBook::Piece)
WIRE_RECORD(PktInfoCardBook)
WIRE_RECORD(PktInfoWeaponBook::Piece)
WIRE_RECORD(PktInfoWeaponBook)
WIRE_RECORD(PktInfoMonsterBook::Piece)
WIRE_RECORD(PktInfoMonsterBook)
WIRE_RECORD(PktInfoBookNewConfirm)
WIRE_RECORD(PktInfoBookOnStateReq)
WIRE_RECORD(PktInfoBookChangeState)
WIRE_RECORD(PktInfoUserMark)
WIRE_RECORD(PktInfoLobbyTheme)
WIRE_RECORD(PktInfoUserMarkTake)
WIRE_RECORD(PktInfoLobbyThemeTake)
