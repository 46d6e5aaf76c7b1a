/*
 * Gives the growth request and its answer a text form and invokes WIRE_RECORD for the records of
 * weapons, gems, items and the weapon depot. Both GetStr methods pass the whole record to
 * RecordText, so neither holds a list of members that would have to be kept up to date.
 */
#include "game/net/records/EquipmentRecords.h"

#include "game/net/records/RecordText.h"
#include "game/net/records/Wire.h"

std::string PktInfoProductComGrowReq::GetStr() const {
  // Defined here and not in the header, which therefore doesn't have to include RecordText.h.
  return RecordText(*this);
}
std::string PktInfoProductComGrowAck::GetStr() const {
  return RecordText(*this);
}

// Slot comes before Piece and Piece before PktInfoWeapon, from the innermost record outwards.
WIRE_RECORD(PktInfoWeapon::Slot)
WIRE_RECORD(PktInfoWeapon::Piece)
WIRE_RECORD(PktInfoWeapon)
WIRE_RECORD(PktInfoWeaponSell::Piece)
WIRE_RECORD(PktInfoWeaponSell)
WIRE_RECORD(PktInfoWeaponLock::Piece)
WIRE_RECORD(PktInfoWeaponLock)
WIRE_RECORD(PktInfoWeaponSlotGem)
WIRE_RECORD(PktInfoProductComGrowAck)
WIRE_RECORD(PktInfoWeaponGrow)
WIRE_RECORD(PktInfoProductComGrowReq)
WIRE_RECORD(PktInfoGem::Option)
WIRE_RECORD(PktInfoGem::Piece)
WIRE_RECORD(PktInfoGem)
WIRE_RECORD(PktInfoGemSell::Piece)
WIRE_RECORD(PktInfoGemSell)
WIRE_RECORD(PktInfoGemLock::Piece)
WIRE_RECORD(PktInfoGemLock)
WIRE_RECORD(PktInfoGemGrow)
WIRE_RECORD(PktInfoGemResetOptReq)
WIRE_RECORD(PktInfoGemResetOptAck)
WIRE_RECORD(PktInfoGemResetOptSelect)
WIRE_RECORD(PktInfoItem::Piece)
WIRE_RECORD(PktInfoItem)
WIRE_RECORD(PktInfoItemSell::Piece)
WIRE_RECORD(PktInfoItemSell)
WIRE_RECORD(PktInfoUseItemReq)
WIRE_RECORD(PktInfoWpnDepotSet::Piece)
WIRE_RECORD(PktInfoWpnDepotSet::Value)
WIRE_RECORD(PktInfoWpnDepotSet)
WIRE_RECORD(PktInfoWpnDepotApply)
WIRE_RECORD(PktInfoWpnDepotSlotAdd)
WIRE_RECORD(PktInfoRwdItem)
WIRE_RECORD(PktInfoUseItemGoodsAck)
WIRE_RECORD(PktInfoUseItemCodeAck)
