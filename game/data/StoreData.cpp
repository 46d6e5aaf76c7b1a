/*
 * Keeps one number for each product bought, which may also be a time packed into decimal digits.
 */
#include "game/data/StoreData.h"

#include "game/data/StoredKeys.h"
#include "game/rules/GameSupport.h"

DateTime StoreData::GetTime() const {
  // PktInfoTime does the unpacking, so TypeVal must have the form in which the server sends times.
  PktInfoTime time;
  time.time_ = static_cast<std::uint64_t>(TypeVal);
  return time.GetTime();
}

DateTime StoreData::SaleReturns() const {
  return GameSupport::GetLocalTimeByServerTime(GetTime());
}

void StoreData::SetTime(DateTime time) {
  TypeVal = 0;
  // Each part takes two digits and the milliseconds three: 2024-03-05 07:08:09.012 becomes
  // 20240305070809012.
  for (const int digits : {time.year(), time.month(), time.day(), time.hour(), time.minute(), time.second()})
    TypeVal = TypeVal * 100 + digits;
  TypeVal = TypeVal * 1000 + time.millisecond();
}

void StoreData::SetPktData(const PktInfoStoreSale::Piece& pkt) {
  TableID = pkt.tableID_;
  TypeVal = pkt.typeVal_;
}

void StoreData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key("TypeVal_", TypeVal);
}

SAVE_AND_LOAD(StoreData)
