/*
 * Turns the server's monthly fee records into a list of passes, either rebuilt whole or merged by
 * table id.
 */
#include "game/data/UserMonthlyData.h"

#include "game/rules/GameSupport.h"

void MonthlyData::SetMonthlyData(const PktInfoMonthlyFee::Piece& pkt) {
  MonthlyEndTime = GameSupport::GetLocalTimeByServerTime(pkt.endTM_);
  MonthlyTableID = pkt.tableID_;
}

void UserMonthlyData::SetUserMonthlyData(const PktInfoMonthlyFee& pkt) {
  MonthlyDataList.clear();
  for (const PktInfoMonthlyFee::Piece& piece : pkt.infos_)
    MonthlyDataList.emplace_back(std::make_shared<MonthlyData>())->SetMonthlyData(piece);
}

void UserMonthlyData::UpdateUserMonthlyData(const PktInfoMonthlyFee& pkt) {
  for (const PktInfoMonthlyFee::Piece& piece : pkt.infos_) {
    std::shared_ptr<MonthlyData> data = GetMonthlyDataWithStoreID(piece.tableID_);
    // A table id without a pass gets a new one at the end. Known passes are refilled in place, and
    // passes the message leaves out stay as they are.
    if (!data) data = MonthlyDataList.emplace_back(std::make_shared<MonthlyData>());
    data->SetMonthlyData(piece);
  }
}

std::shared_ptr<MonthlyData> UserMonthlyData::GetMonthlyDataWithStoreID(std::int64_t tableID) const {
  return FirstRecord(MonthlyDataList, [tableID](const MonthlyData& data) { return data.MonthlyTableID == tableID; });
}
