/*
 * Invokes WIRE_RECORD for the event reward records, with the pieces before their lists.
 */
#include "game/net/records/EventRecords.h"

#include "game/net/records/Wire.h"

WIRE_RECORD(PktInfoEventReward::Piece)
WIRE_RECORD(PktInfoEventReward)
WIRE_RECORD(PktInfoEvent)
WIRE_RECORD(PktInfoEventRewardReq)
WIRE_RECORD(PktInfoEventRewardReset)
WIRE_RECORD(PktInfoEventChangeList::Piece)
WIRE_RECORD(PktInfoEventChangeList)
