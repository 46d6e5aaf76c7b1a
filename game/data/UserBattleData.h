#pragma once
#include "engine/base/DateTime.h"

class StoredKeys;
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

  // Without a server
  DateTime SeasonDay;  // on which the season of these numbers ends
  bool Fights{};       // a battle was begun and hasn't ended yet
  bool CoinBuff{};     // it was bought for that battle

  void SetPktData(const PktInfoUserArenaRec& pkt);
  void UpdatePktData(const PktInfoUserArenaRec& pkt) { SetPktData(pkt); }
  void SaveData();
  void LoadData();
  void Stored(StoredKeys& key);
};
