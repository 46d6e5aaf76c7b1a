/*
 * Invokes WIRE_RECORD for the records of login, account data, reconnecting and linked accounts.
 * Smaller records come before those that embed them.
 */
#include "game/net/records/LoginRecords.h"

#include "game/net/records/Wire.h"

// PktInfoVersion is used by the login, common and reconnect records further down.
WIRE_RECORD(PktInfoVersion)
WIRE_RECORD(PktInfoAuthLogin)
WIRE_RECORD(PktInfoUserReflash)
WIRE_RECORD(PktInfoLoginCommon)
WIRE_RECORD(PktInfoCountryLangCode)
WIRE_RECORD(PktInfoUser)
WIRE_RECORD(PktInfoRelocateUser)
WIRE_RECORD(PktInfoDetailUser)
WIRE_RECORD(PktInfoUserDataChange)
WIRE_RECORD(PktInfoRefreahUserInfo)
WIRE_RECORD(PktInfoReconnectUserInfoReq)
WIRE_RECORD(PktInfoReconnectUserInfoAck)
WIRE_RECORD(PktInfoAccountLinkInfo)
WIRE_RECORD(PktInfoAccountLinkList)
WIRE_RECORD(PktInfoUserInfoFromLinkReq)
WIRE_RECORD(PktInfoUserInfoFromLinkAck)
WIRE_RECORD(PktInfoPushNotiSetToken)
WIRE_RECORD(PktInfoLoginBonus)
