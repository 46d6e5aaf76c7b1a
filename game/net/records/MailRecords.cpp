/*
 * Builds the wire reading and writing code of the mailbox records.
 */
#include "game/net/records/MailRecords.h"

#include "game/net/records/Wire.h"

WIRE_RECORD(PktInfoMail::Piece)
WIRE_RECORD(PktInfoMail)
WIRE_RECORD(PktInfoMailListReq)
WIRE_RECORD(PktInfoMailEndTimeList)
WIRE_RECORD(PktInfoMailProductTakeReq)
