/*
 * Builds the reader and writer of each stage, time attack and special mode record and enters it by
 * name in the map behind WireRecords() during static initialization.
 */
#include "game/net/records/StageRecords.h"

#include "game/net/records/Wire.h"

// A nested record needs a line of its own, since its key is the name as written here, such as
// "PktInfoStage::Special".
WIRE_RECORD(PktInfoStageGameStartReq)
WIRE_RECORD(PktInfoStageGameStartAck)
WIRE_RECORD(PktInfoStageGameResultReq)
WIRE_RECORD(PktInfoStage::Special)
WIRE_RECORD(PktInfoStage)
WIRE_RECORD(PktInfoTimeAtkStageRec::Piece)
WIRE_RECORD(PktInfoTimeAtkStageRec)
WIRE_RECORD(PktInfoStageGameResultAck)
WIRE_RECORD(PktInfoStageGameEndFail)
WIRE_RECORD(PktInfoStageClear::Piece)
WIRE_RECORD(PktInfoStageClear)
WIRE_RECORD(PktInfoTimeAtkRankingHeader::Piece)
WIRE_RECORD(PktInfoTimeAtkRankingHeader)
WIRE_RECORD(PktInfoTimeAtkRankStage::Piece)
WIRE_RECORD(PktInfoTimeAtkRankStage)
WIRE_RECORD(PktInfoTimeAtkRankStageList)
WIRE_RECORD(PktInfoTimeAtkRankerDetailReq)
WIRE_RECORD(PktInfoTimeAtkRankerDetailAck)
WIRE_RECORD(PktInfoUseItemStageSpecialAck)
