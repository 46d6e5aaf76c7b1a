#include "game/net/records/ArenaRecords.h"

#include "engine/base/Text.h"
#include "game/net/records/Wire.h"

std::string PktInfoArenaSeasonTime::GetStr() const {
  return Filled("SetTime:{0} {1}", {endTime_.GetTime().Text(), nextStartTime_.GetTime().Text()});
}

WIRE_RECORD(PktInfoUserArenaTeam)
WIRE_RECORD(PktInfoUserArenaRec)
WIRE_RECORD(PktInfoUserArena)
WIRE_RECORD(PktInfoArenaSeasonTime)
WIRE_RECORD(PktInfoArenaGameStartReq)
WIRE_RECORD(PktInfoArenaGameStartAck)
WIRE_RECORD(PktInfoArenaGameEndReq)
WIRE_RECORD(PktInfoArenaGameEndAck)
WIRE_RECORD(PktInfoArenaUserSimple)
WIRE_RECORD(PktInfoArenaUserBadge)
WIRE_RECORD(PktInfoConPosCharDetail::ComInfo)
WIRE_RECORD(PktInfoConPosCharDetail::GemInfo)
WIRE_RECORD(PktInfoConPosCharDetail::WpnInfo)
WIRE_RECORD(PktInfoConPosCharDetail::CardInfo)
WIRE_RECORD(PktInfoConPosCharDetail::CSkill)
WIRE_RECORD(PktInfoConPosCharDetail::ASkill)
WIRE_RECORD(PktInfoConPosCharDetail)
WIRE_RECORD(PktinfoArenaEnemy::CharInfo)
WIRE_RECORD(PktinfoArenaEnemy)
WIRE_RECORD(PktInfoArenaSearchEnemyAck)
WIRE_RECORD(PktInfoArenaSimple::CharInfo)
WIRE_RECORD(PktInfoArenaSimple)
WIRE_RECORD(PktInfoArenaRankList)
WIRE_RECORD(PktInfoArenaDetail)
WIRE_RECORD(PktInfoUserArenaTower::Info)
WIRE_RECORD(PktInfoUserArenaTower)
WIRE_RECORD(PktInfoArenaTowerGameStartReq)
WIRE_RECORD(PktInfoArenaTowerGameStartAck)
WIRE_RECORD(PktInfoArenaTowerGameEndReq)
