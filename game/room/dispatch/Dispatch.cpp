/*
 * Keeps a dispatch slot in line with the account's cards. The cards' own positions are what
 * counts: RefreshData rebuilds UsingCardData from them, so it has to run again after a position or
 * MissionID changes.
 */
#include "game/room/dispatch/Dispatch.h"

#include "game/data/CardData.h"
#include "game/data/GameTableEnums.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

void Dispatch::SetDispatchData(const PktInfoDispatch::Piece& pkt) {
  EndTime = GameSupport::GetLocalTimeByServerTime(pkt.operEndTime_);
  TableID = static_cast<int>(pkt.tableID_);
  MissionID = static_cast<int>(pkt.missionID_);
  RefreshData();
}

void Dispatch::RefreshData() {
  GameInfo& info = GameInfo::Instance();
  TableData = info.GameTable().FindCardDispatchMission(MissionID);
  UsingCardData.clear();
  for (const std::shared_ptr<CardData>& card : info.CardList())
    if (card->PosKind == +eContentsPosKind::DISPATCH && card->PosValue == TableID) UsingCardData.push_back(card);
}

bool Dispatch::IsUnderWay() const {
  constexpr int kNever = 9'999;
  // Zero ticks and the year 9999 both stand for no end time.
  return EndTime.ticks > 0 && EndTime.year() < kNever;
}

RecordList<CardData> Dispatch::CardsFor(int type, const CardData* replaced) const {
  const auto isUsed = [&](int supporter) {
    // The supporter about to leave doesn't count as used, so another card of hers may take the
    // place.
    return (!replaced || supporter != replaced->TableID) &&
           FirstRecord(UsingCardData, [=](const CardData& card) { return card.TableID == supporter; });
  };
  // A copy, so the erasing below leaves the account's own list whole.
  RecordList<CardData> cards = GameInfo::Instance().CardList();
  std::erase_if(cards, [&](const std::shared_ptr<CardData>& card) {
    const bool isFree = card->PosKind == 0 && card->PosValue == 0 && card->PosSlot == 0;
    const bool fits = type == +eCARDTYPE::ALL || card->Type == type;
    return !isFree || !fits || !card->TableData || isUsed(card->TableID);
  });
  return cards;
}

void Dispatch::ReleaseCards() {
  for (const std::shared_ptr<CardData>& card : UsingCardData) card->InitPos();
  RefreshData();
}
