/*
 * Builds the wire code of the mission, pass, influence and fee records, and answers for the reward
 * bits of the weekly missions.
 */
#include "game/net/records/MissionRecords.h"

#include "game/net/records/Wire.h"

// The bound comes before the bit test because _IsOnBitIdx wraps its index at 32: index 32 would
// otherwise report bit 0. With rewardFlag_ at 5, indices 0 and 2 are on, while 1 and 32 are off.
bool PktInfoMission::Weekly::IsOnReward(int index) const {
  return index < 32 && _IsOnBitIdx(rewardFlag_, index);
}
// An index of 32 or more leaves the word as it is. Setting a bit that is already on changes
// nothing, so a repeated call has no further effect.
void PktInfoMission::Weekly::DoOnReward(int index) {
  if (index < 32) _DoOnBitIdx(rewardFlag_, index);
}

WIRE_RECORD(PktInfoComWeekMission)
WIRE_RECORD(PktInfoMission::Daily::Piece)
WIRE_RECORD(PktInfoMission::Daily)
WIRE_RECORD(PktInfoMission::Weekly)
WIRE_RECORD(PktInfoMission::Influ)
WIRE_RECORD(PktInfoMission::Guerrilla::Piece)
WIRE_RECORD(PktInfoMission::Guerrilla)
WIRE_RECORD(PktInfoMission::Pass::Piece)
WIRE_RECORD(PktInfoMission::Pass)
WIRE_RECORD(PktInfoMission)
WIRE_RECORD(PktInfoUserPass)
WIRE_RECORD(PktInfoPassChangeList::Piece)
WIRE_RECORD(PktInfoPassChangeList)
WIRE_RECORD(PktInfoPurchaseRWDTypePass)
WIRE_RECORD(PktInfoInfluChangeList::Piece)
WIRE_RECORD(PktInfoInfluChangeList)
WIRE_RECORD(PktInfoAchieve::Piece)
WIRE_RECORD(PktInfoAchieve)
WIRE_RECORD(PktInfoAchieveReward)
WIRE_RECORD(PktInfoRwdDailyMissionReq)
WIRE_RECORD(PktInfoRwdInfluMissionAck)
WIRE_RECORD(PktInfoUpdateGllaMission::Piece)
WIRE_RECORD(PktInfoUpdateGllaMission)
WIRE_RECORD(PktInfoRwdGllaMission)
WIRE_RECORD(PktInfoRwdPassMission)
WIRE_RECORD(PktInfoRwdPassReq)
WIRE_RECORD(PktInfoRwdPassAck)
WIRE_RECORD(PktInfoInfluenceChoice)
WIRE_RECORD(PktInfoInfluence::Piece)
WIRE_RECORD(PktInfoInfluence)
WIRE_RECORD(PktInfoInfluRankListReq)
WIRE_RECORD(PktInfoRankInfluence::Piece)
WIRE_RECORD(PktInfoRankInfluence)
WIRE_RECORD(PktInfoRwdInfluenceTgtReq)
WIRE_RECORD(PktInfoMonthlyFee::Piece)
WIRE_RECORD(PktInfoMonthlyFee)
WIRE_RECORD(PktInfoUpdateTicketUserNoti)
