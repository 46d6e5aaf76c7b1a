/*
 * Runs the two modes of the inventory in which taps collect uids instead of opening details.
 * Entering a mode first ends the other one, then clears the shared list and shows its bar; each
 * accepted tap updates the list and the bar's totals. A sale is passed on to SellPopup, while
 * locks are sent from here and end in OnNetLock, which rebuilds the list and leaves the mode.
 */
#include <algorithm>

#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/OwnedThing.h"
#include "game/ui/inventory/UIItemPanel.h"

// Choosing many things at once, to sell or to lock them. Locks change on the records at once; whoever leaves without
// confirming them gets them back.

enum { kLockChanged = 3050, kNoMore = 3056, kOutOf = 276 };
enum Clip { kSellIn = 2, kSellOut, kLockIn, kLockOut };  // of the two bars

// Toggles a uid. Removal is tried before the limit is tested, so a full list can still shrink:
// with a limit of 10 and 10 chosen, tapping one of them leaves 9, while an eleventh is refused.
bool UIItemPanel::Choose(std::int64_t uid) {
  if (std::erase(_sellitemlist, uid) > 0) return true;
  if (static_cast<int>(_sellitemlist.size()) >= Tables::Config().MatCount) return false;
  _sellitemlist.push_back(uid);
  return true;
}

// ---- To sell

void UIItemPanel::OnClick_ItemMenu01Btn() {
  if (bClose()) return;
  // Undoes unconfirmed locks while their uids are still listed; ReflashSellPopup clears the list.
  if (_blockpopup) HideLockPopup(-1);
  // Comes before the sell bar is shown, because it switches both bars off.
  HideItemMenu(eMenuType::MenuType_Sell);
  ReflashSellPopup();
  PlayAnimtion(kSellIn);
}

void UIItemPanel::ReflashSellPopup() {
  _bselpopup = true;
  _sellitemlist.clear();
  kSellPopup->SwitchOn(true);
  kAutoMatBtn.Show(TabType() != eTabType::TabType_ItemMat);
  RenewalSellPopup();
  RefreshList();
}

void UIItemPanel::HideSellPopup() {
  _bselpopup = false;
  _sellitemlist.clear();
  PlayAnimtion(kSellOut);
  HideItemMenu(eMenuType::MenuType_Info);
  RefreshList();
}

void UIItemPanel::ChooseToSell(std::int64_t uid) {
  if (!OwnedThing::Find(TabType(), uid).spare) return;
  if (TabType() == eTabType::TabType_ItemMat) {  // one stack at a time
    // Another stack replaces the first one and does not join it, so the count starts over.
    _sellitemlist = {uid};
    _sellcount = 1;
  } else if (!Choose(uid)) {
    Toast(kNoMore);
  }
  RefreshList();
  RenewalSellPopup();
}

void UIItemPanel::RenewalSellPopup() {
  const bool some = !_sellitemlist.empty(), isStack = TabType() == eTabType::TabType_ItemMat;
  const bool isBadge = TabType() == eTabType::TabType_Badge;
  std::int64_t price = 0, points = 0;
  for (const std::int64_t uid : _sellitemlist) {
    const OwnedThing thing = OwnedThing::Find(TabType(), uid);
    // Widened before multiplying, so that a large stack does not overflow an int. Five of a stack
    // at 120 each give 600; in other tabs each chosen thing counts once.
    price += std::int64_t{thing.price} * (isStack ? _sellcount : 1);
    points += thing.points;
  }
  kSellEmpty->SwitchOn(!some);
  kSellCount->SwitchOn(some && isStack);
  kSellSelected->SwitchOn(some && !isStack);
  kSellGoldUnit.Show(some);
  kSellPointUnit.Show(some && (TabType() == eTabType::TabType_Weapon || TabType() == eTabType::TabType_Card));
  FLocalizeString::SetLabel(kSellCountLabel, std::to_string(_sellcount));
  FLocalizeString::SetLabel(kSellSelectedLabel, kOutOf, {_sellitemlist.size(), Tables::Config().MatCount});
  kSellGoldUnit->InitGoodsUnit(isBadge ? eGOODSTYPE::BATTLECOIN : eGOODSTYPE::GOLD, price, false, false);
  kSellPointUnit->InitGoodsUnit(eGOODSTYPE::SUPPORTERPOINT, points, false, false);
}

void UIItemPanel::SetSellCount(int count) {
  if (_sellitemlist.empty() || TabType() != eTabType::TabType_ItemMat) return;
  const OwnedThing stack = OwnedThing::Find(TabType(), _sellitemlist.front());
  if (!stack) return;
  // The stack limits the count from above, then 1 from below: with 7 in the stack, 9 becomes 7 and
  // 0 becomes 1.
  _sellcount = std::max(std::min(count, stack.count), 1);
  RenewalSellPopup();
}

void UIItemPanel::OnClick_SellMax() {
  // Larger than any stack, so SetSellCount cuts it down to the whole of it.
  SetSellCount(std::numeric_limits<int>::max());
}

void UIItemPanel::OnClick_AutoMatBtn() {
  if (!_bselpopup || TabType() == eTabType::TabType_ItemMat) return;
  // Choose toggles, so the list has to be empty or things already chosen would drop out.
  _sellitemlist.clear();
  // Goes through the list as shown, so sorting and filters decide what is taken first. Empty cells
  // are skipped, and the first refusal by Choose, at the limit, ends the search.
  WithList(*this, [this](const auto& list) {
    for (const auto& thing : list)
      if (thing && OwnedThing::Find(TabType(), UidOf(*thing)).spare && !Choose(UidOf(*thing))) return;
  });
  RefreshList();
  RenewalSellPopup();
}

void UIItemPanel::OnClick_SellOK() {
  if (bClose()) return;
  if (_sellitemlist.empty()) return Toast(Refusal::kNothingChosen);
  if (_manager) _manager->ShowUI("SellPopup", true);
}

// ---- To lock

void UIItemPanel::OnClick_ItemMenu02Btn() {
  if (bClose()) return;
  if (_bselpopup) HideSellPopup();
  // When the button is pressed again during lock mode, the earlier changes are undone before their
  // uids are cleared.
  if (_blockpopup) RollbackLockInfo();
  HideItemMenu(eMenuType::MenuType_Lock);
  _blockpopup = true;
  _sellitemlist.clear();
  kLockPopup->SwitchOn(true);
  RenewalLockPopup();
  PlayAnimtion(kLockIn);
}

void UIItemPanel::ChooseToLock(std::int64_t uid) {
  const OwnedThing thing = OwnedThing::Find(TabType(), uid);
  // The list and the flags change together, so the list holds exactly those things whose lock
  // differs from before. A second tap takes the uid off and flips the flag back; at the limit
  // neither changes.
  if (!thing.lock || !Choose(uid)) return;
  *thing.lock = !*thing.lock;
  RenewalLockPopup();
}

void UIItemPanel::RenewalLockPopup() {
  kLockEmpty->SwitchOn(_sellitemlist.empty());
  kLockSelected->SwitchOn(!_sellitemlist.empty());
  FLocalizeString::SetLabel(kLockSelectedLabel, kOutOf, {_sellitemlist.size(), Tables::Config().MatCount});
  RefreshList();
}

void UIItemPanel::RollbackLockInfo() {
  // Looks in _tabindex and not in TabType(), as the tab bar may already stand on the next tab.
  // Things that are no longer found are skipped.
  for (const std::int64_t uid : _sellitemlist)
    if (const auto lock = OwnedThing::Find(static_cast<eTabType>(_tabindex), uid).lock) *lock = !*lock;
}

void UIItemPanel::HideLockPopup(int result) {
  if (result != 0) RollbackLockInfo();
  _blockpopup = false;
  _sellitemlist.clear();
  PlayAnimtion(kLockOut);
  HideItemMenu(eMenuType::MenuType_Info);
  RefreshList();
}

void UIItemPanel::OnClick_LockOk() {
  if (bClose()) return;
  if (_sellitemlist.empty()) return Toast(Refusal::kNothingChosen);
  std::vector<bool> locks;
  // The records already carry the new state, so each entry is the lock wanted for the uid at the
  // same position. If one thing has no lock to read, nothing is sent.
  for (const std::int64_t uid : _sellitemlist) {
    const OwnedThing thing = OwnedThing::Find(TabType(), uid);
    if (!thing.lock) return;
    locks.push_back(*thing.lock);
  }
  OwnedThing::SetLock(TabType(), _sellitemlist, locks, Bound(this, &UIItemPanel::OnNetLock));
}

void UIItemPanel::OnNetLock(int result, const PktMsgType*) {
  InitComponent();
  Renewal(true);
  if (result == 0) Toast(kLockChanged);
  // The player may have left lock mode before the reply came; hiding it then would clear a
  // selection made for selling.
  if (_blockpopup) HideLockPopup(result);
}
