#pragma once
#include "engine/base/DateTime.h"

struct PktInfoUserArenaRec;

// The account's record in the arena.
struct UserBattleData {
  int Now_Score{};
  int Now_Rank{};        // the place in the ranking list
  int Now_WinLoseCnt{};  // wins in a row, or losses when negative
  int Now_RewardFalg{};
  int Now_GradeId{};
  DateTime Now_RewardDate;
  int Now_PromotionRemainCnt{};
  int Now_PromotionWinCnt{};
  int SR_BestScore{};  // SR_: this season
  int SR_BestWinningStreak{};
  int SR_TotalCnt{};
  int SR_FirstWinCnt{};
  int SR_SecondWinCnt{};
  int SR_ThirdWinCnt{};
  int SR_Rank{};  // of the season before

  void SetPktData(const PktInfoUserArenaRec& pkt);
  void UpdatePktData(const PktInfoUserArenaRec& pkt) { SetPktData(pkt); }
};
