#include "game/net/records/BookRecords.h"

#include "game/net/records/Wire.h"

bool PktInfoCardBook::Piece::IsOnFlag(int index) const {
  return index < 32 && _IsOnBitIdx(stateFlag_, index);
}
void PktInfoCardBook::Piece::DoOnFlag(int index) {
  if (index < 32) _DoOnBitIdx(stateFlag_, index);
}

bool PktInfoWeaponBook::Piece::IsOnFlag(int index) const {
  return index < 32 && _IsOnBitIdx(stateFlag_, index);
}
void PktInfoWeaponBook::Piece::DoOnFlag(int index) {
  if (index < 32) _DoOnBitIdx(stateFlag_, index);
}

bool PktInfoMonsterBook::Piece::IsOnFlag(int index) const {
  return index < 32 && _IsOnBitIdx(stateFlag_, index);
}
void PktInfoMonsterBook::Piece::DoOnFlag(int index) {
  if (index < 32) _DoOnBitIdx(stateFlag_, index);
}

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
