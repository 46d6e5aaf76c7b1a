/*
 * Shows what something costs beside what the player owns, and tells whether the items suffice.
 * ShowRequirements turns a cost row into ids and counts and leaves the slots to ShowNeededItems.
 * Gold is only displayed: the result doesn't cover it, so callers check it themselves.
 */
#include "game/ui/equipment/Requirements.h"

#include <algorithm>

#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"

bool ShowNeededItems(const std::vector<int>& ids, const std::vector<int>& counts,
                     const std::vector<Part<UIItemListSlot>>& slots) {
  // Slots are reused, so those left over from a longer list must vanish first.
  for (const Part<UIItemListSlot>& slot : slots) slot.Show(false);
  bool all = true;
  for (std::size_t i = 0; i < std::min(ids.size(), slots.size()); ++i) {
    const int owned = GameInfo::Instance().GetItemIDCount(ids[i]);
    // Counts runs parallel to ids and must be at least as long.
    const int needed = counts[i];
    const bool enough = owned >= needed;
    all = all && enough;
    slots[i].Show(true);
    slots[i]->UpdateSlot(UIItemListSlot::ePosType::Mat, static_cast<int>(i), Tables::Game().FindItem(ids[i]));
    slots[i]->SetCountLabel(Text(+(enough ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::RED_TEXT_COLOR),
                                 {Text(Phrase::kOwnedOfNeeded, {owned, needed})}));
  }
  return all;
}

bool ShowRequirements(const GameTable::ItemReqList::Param* cost, const std::vector<Part<UIItemListSlot>>& slots,
                      const Part<UIGoodsUnit>& gold, int times) {
  std::vector<int> ids, counts;
  if (cost) GameSupport::SetMatList(*cost, ids, counts);
  for (int& count : counts) count *= times;
  const bool all = ShowNeededItems(ids, counts, slots);
  // Widened before multiplying: 3,000,000 gold taken 1,000 times no longer fits an int.
  if (cost) gold->InitGoodsUnit(eGOODSTYPE::GOLD, std::int64_t{cost->Gold} * times, true, false);
  return all;
}
