/*
 * Runs the inventory's life cycle, its tab changes, its labels and the meaning of a tap. Choosing
 * a tab leaves a running sell or lock mode, resets the filters, rebuilds the list through
 * InitComponent and then draws it through Renewal. A tap goes to selling, locking or the details
 * popup, depending on _menutype. Closing the inventory undoes unconfirmed locks and forgets the
 * marks for new things in the tabs that were looked at.
 */
#include "game/ui/inventory/UIItemPanel.h"

#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/OwnedThing.h"
#include "game/ui/lobby/NotificationManager.h"

REGISTER_CLASS(UIItemPanel)

void UIItemPanel::OnCreated() {
  Base::OnCreated();
  kMainTab->EventCallBack = Bound(this, &UIItemPanel::OnTabItemSelect);
  // One list control serves all tabs, as both callbacks go through WithList to the records of the
  // selected one.
  _ItemListInstance->Shows(this, &UIItemPanel::_GetItemElementCount, &UIItemPanel::_UpdateItemListSlot);
  _ItemListInstance->UpdateList(true);
  NotificationManager::Instance().TakeMarks(object());
}

void UIItemPanel::OnEnabled() {
  _bselpopup = _blockpopup = false;
  std::ranges::fill(_btabopen, false);
  constexpr std::size_t kBadges = +eTabType::TabType_Badge;  // only a server hands them out
  // The size is tested first, as the tab bar may have no button at this index.
  if (kBadges < kMainTab->kBtnList.size()) kMainTab->kBtnList[kBadges]->SwitchOn(GameInfo::Instance().netFlag());
  kMainTab->SetTab(+eTabType::TabType_Weapon, SelectEvent::Code);
  Base::OnEnabled();
}

// What is new is so until its tab was looked at.
void UIItemPanel::OnDisabled() {
  // Has to come before the list is cleared, because the rollback walks through the chosen uids.
  if (_blockpopup) RollbackLockInfo();
  _sellitemlist.clear();
  _bselpopup = _blockpopup = false;
  // In the order of eTabType, as the index into _btabopen is also the index here: 0 weapons, 1
  // gems, 2 cards, 3 items, 4 badges.
  constexpr void (GameInfo::*kForget[])() = {&GameInfo::DeleteNewWeapon, &GameInfo::DeleteNewGem,
                                             &GameInfo::DeleteNewCard, &GameInfo::DeleteNewItem,
                                             &GameInfo::DeleteNewBadge};
  for (std::size_t tab = 0; tab < std::size(_btabopen); ++tab)
    if (_btabopen[tab]) (GameInfo::Instance().*kForget[tab])();
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::ITEM);
  Base::OnDisabled();
}

bool UIItemPanel::OnTabItemSelect(int nSelect, SelectEvent) {
  // Both modes end before _tabindex changes, since a lock rollback looks up the chosen uids in the
  // old tab. Going from gems to cards with two gems toggled, they are restored while _tabindex is
  // still 1; only then does it become 2.
  if (_bselpopup) HideSellPopup();
  if (_blockpopup) HideLockPopup(-1);
  if (nSelect >= 0 && nSelect < static_cast<int>(std::size(_btabopen))) _btabopen[nSelect] = true;
  _tabindex = nSelect;
  // The order matters: InitComponent applies the filters that were just reset, and Renewal shows
  // the count that InitComponent took.
  DefaultFilter();
  InitComponent();
  Renewal(true);
  HideItemMenu(eMenuType::MenuType_Info);
  return true;
}

// ---- What it shows

void UIItemPanel::Renewal(bool bChildren) {
  constexpr int kSort = 1075;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kOrderLabel, kSort);
  kOrderSpr->sprite = m_sortIcon[+_sortOrder];
  // Items have a fixed order, no filters and no locks, so the buttons for these are hidden in
  // their tab.
  const bool ordered = TabType() != eTabType::TabType_ItemMat;
  for (const Part<PushButton>& button : {kOrderBtn, kSortBtn, kFilterBtn, kItemMenu02Btn}) button.Show(ordered);
  ShowSortName();
  FLocalizeString::SetLabel(kOwnedLabel, "{0:N0}", {_itemcount});
  FLocalizeString::SetLabel(kCapacityLabel, "/{0:N0}", {GameInfo::Instance().UserData().ItemSlotCnt});
  _ItemListInstance->ScrollPositionSet();
}

void UIItemPanel::ShowSortName() {
  enum { kNone = 0, kGrade = 1246, kLevel, kEnhanced, kSkillLevel, kNewest, kAwakened = 1369, kPolished };
  const int byWake = TabType() == eTabType::TabType_Gem    ? kPolished
                     : TabType() == eTabType::TabType_Card ? kAwakened
                                                           : kEnhanced;
  // Indexed by eSortType, with an unused entry at either end. Sorting cards by Wake reads index 3,
  // which holds byWake and so text 1369.
  const int names[] = {kNone, kGrade, kLevel, byWake, kSkillLevel, kNewest, kNone};
  FLocalizeString::SetLabel(kSortLabel, names[+SortType()]);
}

int UIItemPanel::_GetItemElementCount() {
  return WithList(*this, [](const auto& list) { return static_cast<int>(list.size()); });
}

void UIItemPanel::_UpdateItemListSlot(int index, UIItemListSlot& slot) {
  // The entry may be null: such cells only fill up the view.
  WithList(*this, [&](const auto& list) { slot.UpdateSlot(UIItemListSlot::ePosType::Item_Inven, index, list[index]); });
}

// ---- What a tap does

void UIItemPanel::HideItemMenu(eMenuType menutype) {
  // Sets the mode and turns off both bars, so whoever enters a mode calls this first and switches
  // its own bar on afterwards.
  _menutype = menutype;
  kSellPopup->SwitchOn(false);
  kLockPopup->SwitchOn(false);
}

void UIItemPanel::SeleteItem(std::int64_t uid) {
  if (bClose()) return;
  if (_menutype == eMenuType::MenuType_Sell) return ChooseToSell(uid);
  if (_menutype == eMenuType::MenuType_Lock) return ChooseToLock(uid);
  OpenInfo(uid);
}

void UIItemPanel::OpenInfo(std::int64_t uid) {
  using Param = UIValue::EParamType;
  struct Details {
    Param key;
    const char* screen;
  };
  // In the order of eTabType, which is used as the index.
  constexpr Details kDetails[] = {{Param::WeaponUID, "WeaponInfoPopup"},
                                  {Param::GemUID, "GemInfoPopup"},
                                  {Param::CardUID, "CardInfoPopup"},
                                  {Param::ItemUID, "ItemInfoPopup"},
                                  {Param::BadgeUID, "BadgeInfoPopup"}};
  if (!_manager || !OwnedThing::Find(TabType(), uid)) return;
  // A copy, so that the screen can be replaced for a box while the table stays constant.
  Details details = kDetails[+TabType()];
  const bool isItem = TabType() == eTabType::TabType_ItemMat;
  if (isItem && GameSupport::IsPackageInfoPopupItem(*GameInfo::Instance().GetItemData(uid)->TableData))
    details.screen = "ItemPackageInfoPopup";
  // Set before the screen opens, because the popup takes its uid from UIValue.
  UIValue::Instance().SetValue(details.key, uid);
  _manager->ShowUI(details.screen, true);
}

void UIItemPanel::OnClick_FilterBtn() {
  if (_manager && !bClose()) _manager->ShowUI("ItemFilterPopup", true);
}

void UIItemPanel::OnClick_InvenBuyBtn() {
  if (!bClose()) GameSupport::OnMsg_InvenExpansion();
}
