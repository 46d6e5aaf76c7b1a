/*
 * Sells the arena store's wares in tabs, each tied to the grade it needs. OnEnabled takes the
 * wanted tab from UIValue; InitComponent works out the player's grade, prepares the buttons and
 * selects that tab; OnMainTabSelect then gathers the tab's wares, and the list's callbacks read
 * them from _selectTabArenaStoreList. A tap on a ware either names the missing grade or asks for
 * the purchase, whose callback renews the lobby panels and this screen.
 */
#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/StorePurchase.h"
#include "game/ui/store/StoreRows.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Grade = GameTable::ArenaGrade::Param;

// What arena points buy. Each tab opens with a grade of the season.
class UIArenaStorePopup : public FComponent, public StoreRowOwner {
  CLASS(UIArenaStorePopup, FComponent)
 public:
  Part<FTab> kMainTab;
  Part<FList> _StoreListSMInstance;

  void OnClickSlot(const DisplayGoods& ware) override;
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void InitComponent() override;

 private:
  static std::vector<const DisplayGoods*> GetStoreDisplayItems(int selectSubCategory);
  bool OnMainTabSelect(int nSelect, SelectEvent type);
  void ShowTab(int tab);
  int _GetStoreElementCount() { return static_cast<int>(_selectTabArenaStoreList.size()); }
  void _UpdateStoreListSMSlot(int index, UIStoreListSlotSM& slot);

  int _selectTab = 0;
  // This is compared with a ware's SubCategory, so it holds the Grade of a table row, not the id
  // by which that row is found.
  int _arenaGrade = 1;
  // Borrowed rows of the client table; ShowTab replaces them before it updates the list, so count
  // and slots work from the same selection.
  std::vector<const DisplayGoods*> _selectTabArenaStoreList;
};
DESCRIBE(UIArenaStorePopup, kMainTab, _StoreListSMInstance)
OPERATIONS(UIArenaStorePopup, OnClick_BackBtn)
REGISTER_CLASS(UIArenaStorePopup)

static bool IsOfThisScreen(const DisplayGoods& row) {
  // The client table holds the wares of other screens as well, so each search here has to pass
  // this test.
  constexpr int kArena = 4;  // a PanelType
  return row.PanelType == kArena;
}

void UIArenaStorePopup::OnCreated() {
  Base::OnCreated();
  kMainTab->EventCallBack = Bound(this, &UIArenaStorePopup::OnMainTabSelect);
  _StoreListSMInstance->Shows(this, &UIArenaStorePopup::_GetStoreElementCount,
                              &UIArenaStorePopup::_UpdateStoreListSMSlot);
}

void UIArenaStorePopup::OnEnabled() {
  // Set before the base call, so that whatever it sets off already finds the wanted tab.
  _selectTab = UIValue::Instance().GetValueOr(UIValue::EParamType::ArenaStoreTab, 0);
  Base::OnEnabled();
}

void UIArenaStorePopup::OnDisabled() {
  // A wanted tab holds for one showing; after this OnEnabled falls back to tab 0 unless the value
  // is set again.
  UIValue::Instance().RemoveValue(UIValue::EParamType::ArenaStoreTab);
  Base::OnDisabled();
}

void UIArenaStorePopup::InitComponent() {
  constexpr int kTopGrade = 4;
  // An id of 0 or less is looked up as 1.
  const int id = std::max(GameInfo::Instance().UserBattleData().Now_GradeId, 1);
  const Grade* grade = Tables::Game().FindArenaGrade(id);
  if (!grade) return;
  // Either flag alone gives the top grade, as || binds tighter than ?:. With 4, wares of
  // SubCategory 1 to 4 all pass the test in OnClickSlot.
  _arenaGrade = Tables::Config().TestMode || AppMgr::Instance().Review ? kTopGrade : grade->Grade;
  for (std::size_t i = 0; i < kMainTab->kBtnList.size(); ++i) {
    const int tab = static_cast<int>(i);
    // The first ware found speaks for the whole tab. It is found by Category, while ShowTab lists
    // by SubCategory, so the table has to give both the same number for a button to match its
    // wares.
    const DisplayGoods* first = Tables::Client().FindStoreDisplayGoods(
        [tab](const DisplayGoods& row) { return IsOfThisScreen(row) && row.Category == tab + 1; });
    if (!first) {
      kMainTab->SetEnabled(tab, false, false);
      continue;
    }
    kMainTab->SetEnabled(tab, true, false);
    // A tab above the player's grade is only dimmed: grade 2 against SubCategory 3 gives 0.25. It
    // can still be opened and looked through, and OnClickSlot refuses its wares.
    kMainTab->SetTabLabelAlpha(tab, _arenaGrade < first->SubCategory ? 0.25f : 1);
  }
  kMainTab->SetTab(_selectTab, SelectEvent::Code);
}

// Only a server has badges: offline, what changes them would be bought for nothing.
static bool IsOfUse(const DisplayGoods& row) {
  if (GameInfo::Instance().netFlag()) return true;
  const GameTable::Store::Param* ware = Tables::Game().FindStore(row.StoreID);
  const bool isItem = ware && ware->ProductType == +eREWARDTYPE::ITEM;
  const GameTable::Item::Param* item = isItem ? Tables::Game().FindItem(ware->ProductIndex) : nullptr;
  // Only the two badge materials are held back. A ware that is no item, or whose item has no table
  // row, leaves item null and passes.
  return !item || item->Type != +eITEMTYPE::MATERIAL ||
         (item->SubType != +eITEMSUBTYPE::MATERIAL_BADGE_LEVELUP &&
          item->SubType != +eITEMSUBTYPE::MATERIAL_BADGE_INIT_LV);
}

std::vector<const DisplayGoods*> UIArenaStorePopup::GetStoreDisplayItems(int selectSubCategory) {
  return Tables::Client().FindAllStoreDisplayGoods([selectSubCategory](const DisplayGoods& row) {
    return IsOfThisScreen(row) && row.SubCategory == selectSubCategory && GameSupport::IsShowStoreDisplay(row) &&
           IsOfUse(row);
  });
}

bool UIArenaStorePopup::OnMainTabSelect(int nSelect, SelectEvent type) {
  // The event Enable is turned down without touching the list; others, such as the Code sent by
  // InitComponent, load the tab.
  if (type == SelectEvent::Enable) return false;
  ShowTab(nSelect);
  return true;
}

void UIArenaStorePopup::ShowTab(int tab) {
  _selectTab = tab;
  // Tabs count from 0 and SubCategory from 1, so tab 2 lists the wares of SubCategory 3.
  _selectTabArenaStoreList = GetStoreDisplayItems(tab + 1);
  _StoreListSMInstance->UpdateList(true);
}

void UIArenaStorePopup::_UpdateStoreListSMSlot(int index, UIStoreListSlotSM& slot) {
  slot.UpdateSlot(*_selectTabArenaStoreList[static_cast<std::size_t>(index)], UIItemListSlot::ePosType::ArenaStore);
}

void UIArenaStorePopup::OnClickSlot(const DisplayGoods& ware) {
  constexpr int kFromGrade = 3173;
  if (bClose()) return;
  // An equal grade is enough: a player of grade 2 may buy from 1 and 2, and a ware of 3 brings the
  // toast. The toast's name stays empty if no row has that grade.
  if (_arenaGrade < ware.SubCategory) {
    const Grade* needed =
        Tables::Game().FindArenaGrade([&ware](const Grade& grade) { return grade.Grade == ware.SubCategory; });
    return Toast(kFromGrade, {needed ? Text(needed->Name) : std::string()});
  }
  StorePurchase::Ask(ware, ePOPUPGOODSTYPE::ARENAPOINT_NONE_BTN, Bound(this, [this] {
                       RenewLobby({"ArenaMainPanel", "ArenaTitlePanel"});
                       // This selects _selectTab again, which ShowTab keeps at the tab in use, so
                       // the player stays where the purchase was made.
                       InitComponent();
                       Renewal(true);
                     }));
}
