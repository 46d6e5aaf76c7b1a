/*
 * Builds the reader and writer of each purchase record and login table and enters it by name in
 * the map behind WireRecords() during static initialization.
 */
#include "game/net/records/StoreRecords.h"

#include "game/net/records/Wire.h"

// The order of these lines doesn't matter: the map sorts by name.
WIRE_RECORD(PktInfoStorePurchaseReq)
WIRE_RECORD(PktInfoStorePurchaseInAppReq)
WIRE_RECORD(PktInfoSteamPurchaseReq)
WIRE_RECORD(PktInfoStoreSale::Piece)
WIRE_RECORD(PktInfoStoreSale)
WIRE_RECORD(PktInfoStorePurchase)
WIRE_RECORD(PktInfoUserRGachaOpenAck)
WIRE_RECORD(PktInfoTblSvrBanner::Piece)
WIRE_RECORD(PktInfoTblSvrBanner)
WIRE_RECORD(PktInfoTblSvrGuerrillaCamp::Piece)
WIRE_RECORD(PktInfoTblSvrGuerrillaCamp)
WIRE_RECORD(PktInfoTblSvrGuerrillaStore::Piece)
WIRE_RECORD(PktInfoTblSvrGuerrillaStore)
WIRE_RECORD(PktInfoTblSvrGuerrillaMission::Piece)
WIRE_RECORD(PktInfoTblSvrGuerrillaMission)
WIRE_RECORD(PktInfoTblSvrStoreSale::Piece)
WIRE_RECORD(PktInfoTblSvrStoreSale)
