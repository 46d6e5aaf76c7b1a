/*
 * Fills the arena record from the server's packet or from stored keys. SaveData and LoadData both
 * run through Stored, so a field listed there is covered in both directions.
 */
#include "game/data/UserBattleData.h"

#include "game/data/StoredKeys.h"
#include "game/net/records/ArenaRecords.h"
#include "game/rules/GameSupport.h"

// Leaves alone what the packet doesn't bring: Now_Rank, Now_RewardFalg and the fields for play
// without a server.
void UserBattleData::SetPktData(const PktInfoUserArenaRec& pkt) {
  Now_Score = pkt.nowScore_;
  Now_WinLoseCnt = pkt.nowWinLoseCnt_;
  Now_RewardDate = GameSupport::GetLocalTimeByServerTime(pkt.lastRewardTime_);
  Now_GradeId = pkt.nowGradeID_;
  Now_PromotionWinCnt = pkt.promotionWinCnt_;
  Now_PromotionRemainCnt = pkt.promotionRemainCnt_;
  SR_BestScore = pkt.sr_BestScore_;
  SR_BestWinningStreak = pkt.sr_BestWinCnt_;
  SR_TotalCnt = pkt.sr_TotalCnt_;
  SR_FirstWinCnt = pkt.sr_FirstWinCnt_;
  SR_SecondWinCnt = pkt.sr_SecondWinCnt_;
  SR_ThirdWinCnt = pkt.sr_ThirdWinCnt_;
  SR_Rank = pkt.exSeasonRank_;
}

// Without the date of the last reward: it follows from the season's day.
void UserBattleData::Stored(StoredKeys& key) {
  key("Now_Score", Now_Score);
  key("Now_WinLoseCnt", Now_WinLoseCnt);
  key("Now_GradeId", Now_GradeId);
  key("SR_BestScore", SR_BestScore);
  key("SR_BestWinningStreak", SR_BestWinningStreak);
  key("SR_TotalCnt", SR_TotalCnt);
  key("SR_FirstWinCnt", SR_FirstWinCnt);
  key("SR_SecondWinCnt", SR_SecondWinCnt);
  key("SR_ThirdWinCnt", SR_ThirdWinCnt);
  key("SeasonDay", SeasonDay);
  // Stored so that a battle that was cut off can still be told after a restart. CoinBuff isn't
  // stored with it.
  key("Fights", Fights);
}

void UserBattleData::SaveData() {
  StoredKeys key(false, "UserBattleData_");
  Stored(key);
}

void UserBattleData::LoadData() {
  StoredKeys key(true, "UserBattleData_");
  Stored(key);
}
