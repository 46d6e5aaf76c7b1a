/*
 * Builds the wire code of the room, facility and dispatch records and holds their few methods.
 * Those switch theme functions by bit, look for figures without saved detail, and work out a
 * facility's state from its end time. The GetStr methods hand the whole record to RecordText,
 * which keeps that header out of RoomRecords.h.
 */
#include "game/net/records/RoomRecords.h"

#include <algorithm>

#include "game/net/records/RecordText.h"
#include "game/net/records/Wire.h"
#include "game/rules/GameSupport.h"

// The word has 64 bits and the helper wraps beyond them, so index 64 would read bit 0; callers
// keep the index below 64.
bool PktInfoRoomThemeSlot::Piece::IsOnFunc(std::uint64_t index) const {
  return _IsOnBitIdx(funcStateFlag_, static_cast<int>(index));
}
void PktInfoRoomThemeSlot::Piece::DoOnFunc(std::uint64_t index) {
  _DoOnBitIdx(funcStateFlag_, static_cast<int>(index));
}
void PktInfoRoomThemeSlot::Piece::DoOffFunc(std::uint64_t index) {
  _DoOffBitIdx(funcStateFlag_, static_cast<int>(index));
}

bool PktInfoRoomFigureSlot::Piece::IsEmptyDefail() const {
  return detail_.IsEmpty();
}
// One figure without detail is enough. With no figures at all the answer is false.
bool PktInfoRoomFigureSlot::IsExistEmptyDefail() const {
  return std::any_of(infos_.begin(), infos_.end(), [](const Piece& piece) { return piece.IsEmptyDefail(); });
}
// themeSlot_ keeps its values, so the record still names its theme.
void PktInfoRoomThemeSlotDetail::DoClear() {
  figureSlot_.infos_.clear();
}

eFACILITYSTATS PktInfoFacility::Piece::GetState() const {
  // Must come first: 0 marks an idle facility and would otherwise be compared as if it were a real
  // end time.
  if (operationEndTime_.time_ == 0) return eFACILITYSTATS::WAIT;
  DateTime end = GameSupport::GetLocalTimeByServerTime(operationEndTime_);
  // The comparison is strict: at the very moment of the end the facility is still in USE, and it
  // is COMPLETE only after that.
  return end < GameSupport::GetCurrentServerTime() ? eFACILITYSTATS::COMPLETE : eFACILITYSTATS::USE;
}

std::string PktInfoRoomPurchase::GetStr() const {
  return RecordText(*this);
}
std::string PktInfoRoomThemeSlot::GetStr() const {
  return RecordText(*this);
}
std::string PktInfoRoomFigureSlot::GetStr() const {
  return RecordText(*this);
}
std::string PktInfoRoomPackage::GetStr() const {
  return RecordText(*this);
}
std::string PktInfoRoomThemeSlotDetail::GetStr() const {
  return RecordText(*this);
}
std::string PktInfoRoomStorePurchase::GetStr() const {
  return RecordText(*this);
}

WIRE_RECORD(PktInfoRoomPurchase::Piece)
WIRE_RECORD(PktInfoRoomPurchase)
WIRE_RECORD(PktInfoRoomThemeSlot::Piece)
WIRE_RECORD(PktInfoRoomThemeSlot)
WIRE_RECORD(PktInfoRoomFigureSlot::Piece)
WIRE_RECORD(PktInfoRoomFigureSlot)
WIRE_RECORD(PktInfoRoomPackage)
WIRE_RECORD(PktInfoRoomThemeSlotDetail)
WIRE_RECORD(PktInfoRoomStorePurchase::Piece)
WIRE_RECORD(PktInfoRoomStorePurchase)
WIRE_RECORD(PktInfoFacility::Piece)
WIRE_RECORD(PktInfoFacility)
WIRE_RECORD(PktInfoFacilityUpgrade::Piece)
WIRE_RECORD(PktInfoFacilityUpgrade)
WIRE_RECORD(PktInfoFacilityOperationReq)
WIRE_RECORD(PktInfoFacilityOperationAck)
WIRE_RECORD(PktInfoFacilityOperConfirmReq)
WIRE_RECORD(PktInfoFacilityOperConfirmAck)
WIRE_RECORD(PktInfoDispatch::Piece)
WIRE_RECORD(PktInfoDispatch)
WIRE_RECORD(PktInfoDispatchOpen)
WIRE_RECORD(PktInfoDispatchChange)
WIRE_RECORD(PktInfoDispatchOperReq)
WIRE_RECORD(PktInfoDispatchOperAck)
WIRE_RECORD(PktInfoDispatchOperConfirmReq)
WIRE_RECORD(PktInfoDispatchOperConfirmAck)
