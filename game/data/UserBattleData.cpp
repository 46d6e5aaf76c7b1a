#include "game/data/UserBattleData.h"

#include "game/net/records/ArenaRecords.h"
#include "game/rules/GameSupport.h"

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
