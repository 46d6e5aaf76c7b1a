/*
 * Fills the displays of an event's items with picture and owned count, one unit for each item ID
 * in order.
 */
#include "game/ui/missions/events/UIGoodsTex.h"

#include "game/data/GameTable_Events.h"
#include "game/state/GameInfo.h"
#include "game/ui/missions/events/EventScreens.h"

REGISTER_CLASS(UIGoodsTex)

void UIGoodsTex::ShowOwned(int itemid) {
  goodsUnit.Show(itemid != 0);
  bgSpr.Show(itemid != 0);
  if (itemid == 0) return;
  texIcon->texture = ItemPicture(itemid);
  FLocalizeString::SetLabel(goodsUnit->kTextLabel, "{0}", {GameInfo::Instance().GetItemIDCount(itemid)});
}

void ShowEventItems(const std::vector<Part<UIGoodsTex>>& units, const GameTable::EventSet::Param& event) {
  const int items[] = {event.EventItemID1, event.EventItemID2, event.EventItemID3,
                       event.EventItemID4, event.EventItemID5, event.EventItemID6};
  // Stops at the shorter of the two: units beyond the sixth aren't touched, and with fewer units
  // the later items go unshown.
  for (std::size_t i = 0; i < std::min(units.size(), std::size(items)); ++i) units[i]->ShowOwned(items[i]);
}
