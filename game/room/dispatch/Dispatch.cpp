#include "game/room/dispatch/Dispatch.h"

#include "game/data/CardData.h"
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
