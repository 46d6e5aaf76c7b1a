#pragma once
#include <cstdint>

#include "engine/base/DateTime.h"
#include "game/data/RecordList.h"
#include "game/net/records/MissionRecords.h"

// One monthly pass of the account.
struct MonthlyData {
  DateTime MonthlyEndTime;
  std::int64_t MonthlyTableID{};

  void SetMonthlyData(const PktInfoMonthlyFee::Piece& pkt);
};

struct UserMonthlyData {
  RecordList<MonthlyData> MonthlyDataList;

  void SetUserMonthlyData(const PktInfoMonthlyFee& pkt);     // replaces all
  void UpdateUserMonthlyData(const PktInfoMonthlyFee& pkt);  // refills what is there and adds the rest
  std::shared_ptr<MonthlyData> GetMonthlyDataWithStoreID(std::int64_t tableID) const;
};
