/*
 * Declares the inventory panel and the filter types used to narrow its lists. The selected tab
 * decides which of the five record lists is in use, and WithList picks it for code that works on
 * any of them. Filters are stored in _filters by the SetFilter methods and applied again by
 * InitComponent, which ends in Fill and Sort. Selling and locking share one list of chosen uids,
 * so only one of these modes may run at a time, and the one that is left must clean up before the
 * other starts.
 */
#pragma once
#include <cstdint>
#include <vector>

#include "game/data/RecordList.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

// Named only, which keeps the definitions out of this header; sources that read the fields include
// the data headers themselves.
struct BadgeData;
struct CardData;
struct GemData;
struct ItemData;
struct PktMsgType;
struct WeaponData;
class UIItemListSlot;

// What lists of things are narrowed down to. Flags are ALL, or one bit for each thing that passes.
ENUM(eFilterFlag, std::int32_t, NONE = 0, Pick_1 = 1, Pick_2 = 2, Pick_3 = 4, Pick_4 = 8, Pick_5 = 16, Pick_6 = 32,
     Pick_7 = 64, Pick_8 = 128, Pick_9 = 256, ALL = 65535)
ENUM(eLvFilter, std::int32_t, ALL, LV_1, _COUNT_)
ENUM(eSkillLvFilter, std::int32_t, ALL, SLV_1, _COUNT_)
ENUM(eWakeFilter, std::int32_t, ALL, NoneWake, _COUNT_)
ENUM(eBadgeLvFilter, std::int32_t, ALL, LV_0, LV_1, _COUNT_)

// The inventory: all that the player owns, a tab for each kind. A tap shows the details, or chooses what is to be sold
// or locked.
class UIItemPanel : public FComponent {
  CLASS(UIItemPanel, FComponent)
 public:
  // The values are used as indices into the tab buttons, _btabopen and the tables in
  // UIItemPanel.cpp, so a new tab needs an entry in each of them. The values of eSortType below
  // serve the same way for the sort names, and the sort button steps through them by adding one.
  NESTED_ENUM(eTabType, std::int32_t, TabType_None = -1, TabType_Weapon, TabType_Gem, TabType_Card, TabType_ItemMat,
              TabType_Badge)
  NESTED_ENUM(eMenuType, std::int32_t, MenuType_None = -1, MenuType_Info, MenuType_Sell, MenuType_Lock)
  NESTED_ENUM(eSortType, std::int32_t, None, Grade, Level, Wake, SkillLevel, Get, Max)
  NESTED_ENUM(eSortOrder, std::int32_t, SortOrder_Up, SortOrder_Down)

  Part<FTab> kMainTab;
  Part<FList> _ItemListInstance;
  Part<PushButton> kSortBtn, kOrderBtn, kFilterBtn, kItemMenu02Btn;
  Part<TextLabel> kSortLabel, kOrderLabel;
  Part<AtlasSprite> kOrderSpr;
  // Indexed by eSortOrder, so at least two entries are needed.
  std::vector<std::string> m_sortIcon{"ico_Filter1", "ico_Filter2"};  // upwards, downwards
  Part<TextLabel> kOwnedLabel, kCapacityLabel;
  Part<TextLabel> kEmptyLabel;

  // The bar of what is to be sold.
  Part<SceneObject> kSellPopup, kSellEmpty, kSellCount, kSellSelected;
  Part<TextLabel> kSellCountLabel, kSellSelectedLabel;
  Part<UIGoodsUnit> kSellGoldUnit, kSellPointUnit;
  Part<PushButton> kAutoMatBtn;
  // And of what is to be locked, or no longer.
  Part<SceneObject> kLockPopup, kLockEmpty, kLockSelected;
  Part<TextLabel> kLockSelectedLabel;

  // Reads the tab bar directly; during a tab change it can already differ from _tabindex.
  eTabType TabType() const { return static_cast<eTabType>(kMainTab->kSelectTab); }
  bool IsSellPopup() const { return _bselpopup; }
  bool IsLockPopup() const { return _blockpopup; }
  // Serves both modes. In the item tab a sale holds a single uid here, and SellCount says how many
  // of that stack are meant.
  const std::vector<std::int64_t>& SelItemList() const { return _sellitemlist; }
  int SellCount() const { return _sellcount; }
  eSortType SortType() const;  // of the selected tab

  // What it lists, in this order; none for the cells that fill up the last line.
  const RecordList<WeaponData>& WeaponList() const { return _WeaponList; }
  const RecordList<GemData>& GemList() const { return _GemList; }
  const RecordList<CardData>& CardList() const { return _CardList; }
  const RecordList<ItemData>& ItemList() const { return _ItemList; }
  const RecordList<BadgeData>& BadgeList() const { return _BadgeList; }

  bool OnTabItemSelect(int nSelect, SelectEvent type);
  void SeleteItem(std::int64_t uid);
  void RefreshList() { _ItemListInstance->RefreshNotMove(); }  // the same things, drawn anew
  // Each of these setters keeps its arguments in _filters before it fills the list, so the choice
  // survives later calls of InitComponent until another tab is selected.
  void SetFilterWeapon(eFilterFlag rareFilter, eLvFilter lvFilter, eSkillLvFilter skillFilter, eWakeFilter wakeFilter,
                       eFilterFlag charFilter);
  void SetFilterGem(eFilterFlag rareFilter, eLvFilter lvFilter, eWakeFilter gemWakeFilter, eFilterFlag gemFilter);
  void SetFilterCard(eFilterFlag rareFilter, eLvFilter lvFilter, eSkillLvFilter skillFilter, eWakeFilter wakeFilter,
                     eFilterFlag cardFilter);
  // For the two options -1 lets everything through; the sub option may stand in either of a
  // badge's two sub slots.
  void SetFilterBadge(eBadgeLvFilter lvFilter, eBadgeLvFilter levelUpFilter, int mainOptID, int subOptID);

  void OnClick_SortBtn();
  void OnClick_OrderBtn();
  void OnClick_FilterBtn();
  void OnClick_InvenBuyBtn();
  void OnClick_ItemMenu01Btn();  // sell
  void OnClick_ItemMenu02Btn();  // lock
  void OnClick_SellOK();
  void OnClick_SellCancel() { HideSellPopup(); }
  // May ask for 0 or for more than the stack holds; SetSellCount brings the number back into
  // range.
  void OnClick_SellMinus() { SetSellCount(_sellcount - 1); }
  void OnClick_SellPlus() { SetSellCount(_sellcount + 1); }
  void OnClick_SellMax();
  void OnClick_AutoMatBtn();
  void OnClick_LockOk();
  void OnClick_LockCancel() { HideLockPopup(-1); }
  void ReflashSellPopup();  // sells on, with nothing chosen

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  // Calls with the list of the selected tab.
  template <class Self, class F>
  static auto WithList(Self& self, F f) {
    // Self is a template parameter so that const and changing callers share one switch. As the
    // return type is deduced, f has to return the same type for each list. An unknown or missing
    // tab falls back to the weapons.
    switch (self.TabType()) {
      case eTabType::TabType_Gem:
        return f(self._GemList);
      case eTabType::TabType_Card:
        return f(self._CardList);
      case eTabType::TabType_ItemMat:
        return f(self._ItemList);
      case eTabType::TabType_Badge:
        return f(self._BadgeList);
      default:
        return f(self._WeaponList);
    }
  }
  // Copies the owned things that pass, sorts them and then adds empty cells. The flag filtered
  // only selects the text shown when nothing is left.
  template <class T, class Test>
  void Fill(RecordList<T>& list, const RecordList<T>& owned, bool filtered, Test passes);
  // Expects empty cells at the end only, and leaves them there.
  template <class T>
  void Sort(RecordList<T>& list) const;
  void SortTab();
  void ShowSortName();
  void DefaultFilter();
  int _GetItemElementCount();
  void _UpdateItemListSlot(int index, UIItemListSlot& slot);

  void HideItemMenu(eMenuType menutype);
  void OpenInfo(std::int64_t uid);
  bool Choose(std::int64_t uid);  // or no longer; false when there are too many
  void ChooseToSell(std::int64_t uid);
  void ChooseToLock(std::int64_t uid);
  void SetSellCount(int count);
  void RenewalSellPopup();
  void RenewalLockPopup();
  void HideSellPopup();
  // A result of 0 keeps the changed locks; any other value, such as the -1 passed on cancelling,
  // puts them back first.
  void HideLockPopup(int result);
  // Flips each chosen lock once, so it must run before _sellitemlist is cleared and not twice for
  // the same choice.
  void RollbackLockInfo();
  void OnNetLock(int result, const PktMsgType* reply);

  RecordList<WeaponData> _WeaponList;
  RecordList<GemData> _GemList;
  RecordList<CardData> _CardList;
  RecordList<ItemData> _ItemList;
  RecordList<BadgeData> _BadgeList;
  // Decides what a tap does. It is set through HideItemMenu, along with the flags for the open
  // bar.
  eMenuType _menutype = eMenuType::MenuType_Info;
  int _tabindex = 0;  // whose things are chosen, while another tab opens
  // Multiplies the price in the item tab only; choosing another stack sets it back to 1.
  int _sellcount = 1;
  bool _bselpopup = false, _blockpopup = false;
  bool _btabopen[5] = {};  // looked at since the inventory opened
  // Comes from GameSupport and not from the list on show, so filters and empty cells do not change
  // it.
  int _itemcount = 0;
  // Kept for each tab while the panel lives, whereas the direction in _sortOrder is common to
  // them.
  eSortType _sortTypeWeapon = eSortType::Grade, _sortTypeGem = eSortType::Grade, _sortTypeCard = eSortType::Grade;
  eSortType _sortTypeBadge = eSortType::Level;
  eSortOrder _sortOrder = eSortOrder::SortOrder_Down;
  std::vector<std::int64_t> _sellitemlist;  // chosen to be sold or locked

  // Reset as a whole on a tab change. Weapons, gems and cards share rare and lv, and weapons and
  // cards also share skillLv and wake; the remaining fields belong to one kind each.
  struct Filters {
    eFilterFlag rare = eFilterFlag::ALL, weaponChar = eFilterFlag::ALL, cardType = eFilterFlag::ALL,
                gemType = eFilterFlag::ALL;
    eLvFilter lv = eLvFilter::ALL;
    eSkillLvFilter skillLv = eSkillLvFilter::ALL;
    eWakeFilter wake = eWakeFilter::ALL, gemWake = eWakeFilter::ALL;
    eBadgeLvFilter badgeLv = eBadgeLvFilter::ALL, badgeLevelUp = eBadgeLvFilter::ALL;
    int badgeMainOpt = -1, badgeSubOpt = -1;
  } _filters;
};
DESCRIBE(UIItemPanel, kMainTab, _ItemListInstance, kSortBtn, kOrderBtn, kFilterBtn, kItemMenu02Btn, kSortLabel,
         kOrderLabel, kOrderSpr, m_sortIcon, kOwnedLabel, kCapacityLabel, kEmptyLabel, kSellPopup, kSellEmpty,
         kSellCount, kSellSelected, kSellCountLabel, kSellSelectedLabel, kSellGoldUnit, kSellPointUnit, kAutoMatBtn,
         kLockPopup, kLockEmpty, kLockSelected, kLockSelectedLabel)
OPERATIONS(UIItemPanel, OnClick_SortBtn, OnClick_OrderBtn, OnClick_FilterBtn, OnClick_InvenBuyBtn,
           OnClick_ItemMenu01Btn, OnClick_ItemMenu02Btn, OnClick_SellOK, OnClick_SellCancel, OnClick_SellMinus,
           OnClick_SellPlus, OnClick_SellMax, OnClick_AutoMatBtn, OnClick_LockOk, OnClick_LockCancel)
