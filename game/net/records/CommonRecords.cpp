/*
 * Cuts a time packed as decimal digits into its parts and builds a DateTime from them, appends
 * bytes to a stream record, writes a product as text and invokes WIRE_RECORD for the shared
 * records. The getters for the parts only divide and take remainders, so they return whatever the
 * digits say. GetTime calls them and is the place where date, hour, minute and second are checked.
 */
#include "game/net/records/CommonRecords.h"

#include "engine/base/Text.h"
#include "game/net/records/Wire.h"

// Dividing away the 13 digits after the year leaves it: 20240315123045678 gives 2024. It needs no
// remainder, as nothing stands above the year.
int PktInfoTime::Year() const {
  return static_cast<int>(time_ / 10'000'000'000'000);
}
int PktInfoTime::Month() const {
  // Drops 11 digits, which leaves 202403, and the remainder keeps 3. The getters below cut at
  // their own digit in the same way.
  return static_cast<int>(time_ / 100'000'000'000 % 100);
}
int PktInfoTime::MDay() const {
  return static_cast<int>(time_ / 1'000'000'000 % 100);
}
int PktInfoTime::Hour() const {
  return static_cast<int>(time_ / 10'000'000 % 100);
}
int PktInfoTime::Minute() const {
  return static_cast<int>(time_ / 100'000 % 100);
}
int PktInfoTime::Second() const {
  return static_cast<int>(time_ / 1'000 % 100);
}
int PktInfoTime::MilliSec() const {
  return static_cast<int>(time_ % 1'000);
}

DateTime PktInfoTime::GetTime() const {
  // A time_ of 0 has month 0 and ends here. Milliseconds need no check, as their remainder stays
  // below 1,000.
  if (!DateTime::Exists(Year(), Month(), MDay()) || Hour() > 23 || Minute() > 59 || Second() > 59) return {};
  return DateTime::Of(Year(), Month(), MDay(), Hour(), Minute(), Second(), MilliSec());
}

void PktInfoStream::DoAdd(const std::vector<std::uint8_t>& bytes) {
  // bytes must not be this record's own stm_: a vector can't insert a range taken from itself.
  stm_.insert(stm_.end(), bytes.begin(), bytes.end());
}
bool PktInfoStream::IsEmpty() const {
  return stm_.empty();
}

std::string PktInfoProductOne::GetStr() const {
  return Filled("[Product-TP:{0}, Idx:{1}, Val:{2}]",
                {std::string(NameOf(type_)), std::to_string(index_), std::to_string(value_)});
}

// Nested pieces stand before the records that hold them.
WIRE_RECORD(PktInfoTime)
WIRE_RECORD(PktInfoStr)
WIRE_RECORD(PktInfoStream)
WIRE_RECORD(PktInfoUIDList)
WIRE_RECORD(PktInfoTIDList)
WIRE_RECORD(PktInfoUInt8List)
WIRE_RECORD(PktInfoExpLv)
WIRE_RECORD(PktInfoGoods::Piece)
WIRE_RECORD(PktInfoGoods)
WIRE_RECORD(PktInfoGoodsAll)
WIRE_RECORD(PktInfoEffect::Buff)
WIRE_RECORD(PktInfoEffect)
WIRE_RECORD(PktInfoItemCntVec::Piece)
WIRE_RECORD(PktInfoItemCntVec)
WIRE_RECORD(PktInfoConsumeItem::Piece)
WIRE_RECORD(PktInfoConsumeItem)
WIRE_RECORD(PktInfoConsumeItemAndGoods)
WIRE_RECORD(PktInfoAddItem::Piece)
WIRE_RECORD(PktInfoAddItem)
WIRE_RECORD(PktInfoComRwd)
WIRE_RECORD(PktInfoComTimeAndTID::Piece)
WIRE_RECORD(PktInfoComTimeAndTID)
WIRE_RECORD(PktInfoFlagUpdate)
WIRE_RECORD(PktInfoContentsSlotPos::Piece)
WIRE_RECORD(PktInfoContentsSlotPos)
WIRE_RECORD(PktInfoAddSlot)
WIRE_RECORD(PktInfoSimpleSvr)
WIRE_RECORD(PktInfoProductOne)
