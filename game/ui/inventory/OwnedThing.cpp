/*
 * Gives weapons, gems, cards, badges and item stacks one common form. Find looks up the record and
 * fills an OwnedThing: show holds the shared record, while grade, price, name and count are copies
 * of that moment. Sell and SetLock go the other way and turn a kind into its request. A missing
 * record or another kind gives a default OwnedThing, so callers have to expect one without show.
 */
#include "game/ui/inventory/OwnedThing.h"

#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/UIItemListSlot.h"

// The closure shares the record, which therefore lives as long as the thing does. The unnamed last
// argument is a count, of no use for single pieces.
template <class T>
static OwnedThing Shown(const std::shared_ptr<T>& record) {
  OwnedThing thing;
  thing.show = [record](UIItemListSlot& slot, int index, int) {
    slot.UpdateSlot(UIItemListSlot::ePosType::Info, index, record);
  };
  return thing;
}

template <class T>
static OwnedThing Equipment(const std::shared_ptr<T>& record) {
  // Grade, price and name come from the table row, so a record without one counts as missing.
  if (!record || !record->TableData) return {};
  OwnedThing thing = Shown(record);
  thing.spare = IsSpare(*record);
  thing.grade = record->TableData->Grade;
  thing.price = record->TableData->SellPrice;
  // Decided by the row's type when compiling: a row without this field leaves points at its
  // default.
  if constexpr (requires { record->TableData->SellMPoint; }) thing.points = record->TableData->SellMPoint;
  thing.name = record->TableData->Name;
  // Points at the record's own flag instead of copying it, so a later change of the lock shows.
  thing.lock = {record, &record->Lock};
  return thing;
}

static OwnedThing Badge(const std::shared_ptr<BadgeData>& badge) {
  if (!badge) return {};
  OwnedThing thing = Shown(badge);
  // Either a lock or a PosKind other than 0 keeps a badge from being spare. Its price is the same
  // for all badges, and name and grade stay at their defaults.
  thing.spare = !badge->Lock && badge->PosKind == 0;
  thing.price = Tables::Config().BadgeSellPrice;
  thing.lock = {badge, &badge->Lock};
  return thing;
}

static OwnedThing Stack(const std::shared_ptr<ItemData>& item) {
  if (!item || !item->TableData) return {};
  OwnedThing thing;
  // The slot gets the count the caller passes, which may be a part of the stack; the full size is
  // in thing.count.
  thing.show = [item](UIItemListSlot& slot, int index, int count) {
    slot.UpdateSlot(UIItemListSlot::ePosType::Info, index, item, count);
  };
  thing.spare = GameSupport::IsAbleSellItem(*item->TableData);
  thing.price = item->TableData->SellPrice;
  thing.name = item->TableData->Name;
  thing.count = item->Count;
  return thing;
}

OwnedThing OwnedThing::Find(Kind kind, std::int64_t uid) {
  const GameInfo& info = GameInfo::Instance();
  switch (kind) {
    case Kind::TabType_Weapon:
      return Equipment(info.GetWeaponData(uid));
    case Kind::TabType_Gem:
      return Equipment(info.GetGemData(uid));
    case Kind::TabType_Card:
      return Equipment(info.GetCardData(uid));
    case Kind::TabType_ItemMat:
      return Stack(info.GetItemData(uid));
    case Kind::TabType_Badge:
      return Badge(info.GetBadgeData(uid));
    default:
      return {};
  }
}

// With no uids nothing is sent and answer isn't called, so don't wait for it.
void OwnedThing::Sell(Kind kind, const Uids& uids, int count, Answer answer) {
  GameInfo& info = GameInfo::Instance();
  if (uids.empty()) return;
  // The kinds exclude each other, so answer is moved from once at most.
  if (kind == Kind::TabType_Weapon) info.Send_ReqSellWeaponList(uids, std::move(answer));
  if (kind == Kind::TabType_Gem) info.Send_ReqSellGemList(uids, std::move(answer));
  if (kind == Kind::TabType_Card) info.Send_ReqSellCardList(uids, std::move(answer));
  // A stack is sold by amount: only the first uid is used, and count matters here alone. {7} with
  // 3 sells three of stack 7.
  if (kind == Kind::TabType_ItemMat) info.Send_ReqSellItemList(uids.front(), count, std::move(answer));
  if (kind == Kind::TabType_Badge) info.Send_ReqSellBadge(uids, std::move(answer));
}

// Item stacks have no lock: for them nothing is sent and answer isn't called.
void OwnedThing::SetLock(Kind kind, const Uids& uids, const std::vector<bool>& locks, Answer answer) {
  GameInfo& info = GameInfo::Instance();
  if (kind == Kind::TabType_Weapon) info.Send_ReqSetLockWeaponList(uids, locks, std::move(answer));
  if (kind == Kind::TabType_Gem) info.Send_ReqSetLockGemList(uids, locks, std::move(answer));
  if (kind == Kind::TabType_Card) info.Send_ReqSetLockCardList(uids, locks, std::move(answer));
  if (kind == Kind::TabType_Badge) info.Send_ReqSetLockBadge(uids, locks, std::move(answer));
}
