/*
 * Builds the wire code of the grant records and finds out whether a drawn weapon or card is new to
 * the collection.
 */
#include "game/net/records/ProductRecords.h"

#include "game/net/records/Wire.h"

template <class Book>
static bool Holds(const Book& book, std::uint32_t tableID) {
  // An empty book holds nothing, so the answer is then false.
  return std::any_of(book.infos_.begin(), book.infos_.end(), [&](auto& piece) { return piece.tableID_ == tableID; });
}

// The match is by idx_, not uid_, so two draws of the same new card both count as new.
bool PktInfoProductPack::IsNew(const Lottery& lottery) const {
  if (lottery.tp_ == eREWARDTYPE::WEAPON) return Holds(weaponBooks_, lottery.idx_);
  if (lottery.tp_ == eREWARDTYPE::CARD) return Holds(cardBooks_, lottery.idx_);
  return false;
}

WIRE_RECORD(PktInfoProductPack::Goods)
WIRE_RECORD(PktInfoProductPack::Lottery)
WIRE_RECORD(PktInfoProductPack)
WIRE_RECORD(PktInfoBookStateReward)
WIRE_RECORD(PktInfoEventRewardTake)
WIRE_RECORD(PktInfoRwdDailyMissionAck)
WIRE_RECORD(PktInfoRwdInfluenceTgtAck)
WIRE_RECORD(PktInfoMailProductTake)
WIRE_RECORD(PktInfoUseItemProductAck)
WIRE_RECORD(PktInfoArenaTowerGameEndAck)
