/*
 * Runs the lobby's store. The selected tab and `_subcategory` decide which table rows ChooseWares
 * puts into `_wares`, and List picks the one of three lists that shows them. The lists read
 * `_wares` through WareCount and the Fill methods, so the wares must be chosen before a list is
 * updated. InitComponent builds the whole screen anew, while Renewal refreshes the list in place.
 * A tap arrives in OnClickSlot, which opens or closes a wardrobe, leads to a heroine, or asks
 * whether to buy.
 */
#include "game/ui/store/UIStorePanel.h"

#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/StorePurchase.h"

REGISTER_CLASS(UIStorePanel)

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;
using EParamType = UIValue::EParamType;

// A ware's Category. The tabs stand in the same order, from 0.
enum eStoreTabType : std::uint8_t {
  // A tab's place is its category less 1: STORE_CHAR is tab 0 and STORE_EVENT, which is 6, is tab
  // 5. Much of the code below converts with this 1.
  STORE_CHAR = 1,
  STORE_COSTUME,
  STORE_POINT,
  STORE_ETC,
  STORE_FRIENDPOINT,
  STORE_EVENT,
  // This and the next have no tab of their own: these are the costumes behind a wardrobe, and the
  // wares that the event's tab shows.
  STORE_COSTUME_SUB = 9,
  STORE_EVENT_WARES = 14
};

// ---- What is shown

static bool IsOfStore(const DisplayGoods& row, int category) {
  constexpr int kOfThisScreen = 1;  // a PanelType
  return row.PanelType == kOfThisScreen && row.Category == category;
}

// A subcategory of -1 stands for all of them. The pointers lead to the table's own rows, so
// nothing is copied.
static std::vector<const DisplayGoods*> WaresOf(int category, int subcategory = -1) {
  return Tables::Client().FindAllStoreDisplayGoods([=](const DisplayGoods& row) {
    return IsOfStore(row, category) && (subcategory == -1 || row.SubCategory == subcategory);
  });
}

void UIStorePanel::OnCreated() {
  Base::OnCreated();
  kMainTab->EventCallBack = Bound(this, &UIStorePanel::OnMainTabSelect);
  // The three lists share one count and one vector; they differ in the kind of slot that is
  // filled.
  _StoreListInstance->Shows(this, &UIStorePanel::WareCount, &UIStorePanel::FillBig);
  _StoreListSMInstance->Shows(this, &UIStorePanel::WareCount, &UIStorePanel::FillSmall);
  _EventStoreListInstance->Shows(this, &UIStorePanel::WareCount, &UIStorePanel::FillEvent);
}

// The server sells something on the event's tab.
static bool IsEventOn() {
  return AppMgr::Instance().HasContentFlag(eContentType::STORE_EVENT) &&
         std::ranges::any_of(WaresOf(STORE_EVENT_WARES), [](const DisplayGoods* ware) {
           // True is taken as still on sale, whatever the name suggests: ChooseWares negates the
           // same call to find what is over.
           return GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(*ware);
         });
}

// Only a server has friends, who give the points that their tab asks for.
static bool IsTabOn(int category) {
  if (category == STORE_FRIENDPOINT) return GameInfo::Instance().netFlag();
  return category != STORE_EVENT || IsEventOn();
}

// The tab and the wardrobe that were left are open again, unless the event is over or another tab is asked for.
void UIStorePanel::OnEnabled() {
  const int tab = UIValue::Instance().GetValueOr(EParamType::StoreTab, 0);
  // If tab 5 was left open and the event has ended, tab 0 opens. Selecting with SelectEvent::Code
  // makes OnMainTabSelect return early, so the stored tab isn't overwritten.
  kMainTab->SetTab(IsTabOn(tab + 1) ? tab : 0, SelectEvent::Code);
  // A wardrobe has a meaning on the costume tab only; on another tab its number would filter the
  // wares by a subcategory that isn't theirs.
  if (MainTab() + 1 != STORE_COSTUME) _subcategory = -1;
  MoneyShop::ShowLawButtons(kPaymentBtn, kCommercialBtn);
  Base::OnEnabled();
}

// A heroine's costumes stand behind her wardrobe, which closes them again.
void UIStorePanel::ChooseWares() {
  const int category = MainTab() + 1;
  const bool event = category == STORE_EVENT;
  // The event's tab reads category 14 instead of its own 6.
  _wares = WaresOf(event ? STORE_EVENT_WARES : category, _subcategory);
  if (_subcategory != -1) {
    const auto costumes = WaresOf(STORE_COSTUME_SUB, _subcategory);
    // Only the first row, the wardrobe itself, stays ahead of the costumes: one wardrobe and 5
    // costumes make 6 wares. The minimum keeps an empty list empty, since growing it to 1 would
    // add a null pointer that isOver dereferences.
    _wares.resize(std::min<std::size_t>(_wares.size(), 1));
    _wares.insert(_wares.end(), costumes.begin(), costumes.end());
  }
  const auto isOver = [event](const DisplayGoods* ware) {
    return !(event ? GameSupport::IsStoreGoodsTimeExpireByGachaCategoryData(*ware)
                   : GameSupport::IsStoreGoodsTimeExpire(*ware));
  };
  // Filtering comes last, so it covers the added costumes as well.
  std::erase_if(_wares, isOver);
}

FList& UIStorePanel::List() {
  const int category = MainTab() + 1;
  if (category == STORE_EVENT) return *_EventStoreListInstance;
  return category == STORE_CHAR || category == STORE_COSTUME ? *_StoreListInstance : *_StoreListSMInstance;
}

// Without the tab of friend points, the event's tab takes its place.
void UIStorePanel::ShowTabs() {
  // The highest place used below is 5, so at least 6 buttons are needed; with fewer the tabs stay
  // as they are.
  if (kMainTab->kBtnList.size() < STORE_EVENT) return;
  const auto &friends = kMainTab->kBtnList[STORE_FRIENDPOINT - 1], &event = kMainTab->kBtnList[STORE_EVENT - 1];
  friends->SwitchOn(IsTabOn(STORE_FRIENDPOINT));
  event->SwitchOn(IsTabOn(STORE_EVENT));
  if (!friends->ownSwitch()) event->SetLocal(friends->local());
}

void UIStorePanel::InitComponent() {
  // Comes first because UpdateList asks WareCount, which reads `_wares`.
  ChooseWares();
  ShowTabs();
  for (const auto& list : {_StoreListInstance, _StoreListSMInstance, _EventStoreListInstance})
    list.Show(list.get() == &List());
  List().UpdateList(true);
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(true);
  RenewLobby({"TopPanel"});
}

// The list stays where the player is: she may want more of what she bought.
void UIStorePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // What is on sale may have changed since the last time, so the rows are picked again before the
  // list reads them.
  ChooseWares();
  List().Refresh();
}

bool UIStorePanel::OnMainTabSelect(int nSelect, SelectEvent type) {
  constexpr int kTabChanges = 2;  // clip
  // Selections made by code stop here, because their callers see to the screen themselves, as
  // OfferWearer does with InitComponent.
  if (type != SelectEvent::Click) return true;
  UIValue::Instance().SetValue(EParamType::StoreTab, nSelect);
  // Closes a wardrobe and also builds the screen for the new tab, since OpenWardrobe ends in
  // InitComponent.
  OpenWardrobe(-1);
  PlayAnimtion(kTabChanges);
  return true;
}

// False means that the step back was used up by closing the wardrobe; the next one gives true.
bool UIStorePanel::OnClickTopBack() {
  if (_subcategory == -1) return true;
  OpenWardrobe(-1);
  return false;
}

void UIStorePanel::OpenWardrobe(int subcategory) {
  _subcategory = subcategory;
  InitComponent();
}

static bool IsOnSale(const DisplayGoods* ware) {
  const Product* product = Tables::Game().FindStore(ware->StoreID);
  // A product with a PurchaseValue of 1000 that now costs 800 is on sale; at 1000 it isn't.
  return product && GameSupport::PriceOf(*product) < product->PurchaseValue;
}

void UIStorePanel::FillBig(int index, UIStoreListSlot& slot) {
  const DisplayGoods& ware = *_wares[static_cast<std::size_t>(index)];
  slot.UpdateSlot(ware);
  // A wardrobe carries the mark for what is behind it: one reduced costume of its subcategory is
  // enough.
  if (ware.Category == STORE_COSTUME)
    slot.ShowSaleMark(std::ranges::any_of(WaresOf(STORE_COSTUME_SUB, ware.SubCategory), IsOnSale));
}

void UIStorePanel::FillSmall(int index, UIStoreListSlotSM& slot) {
  slot.UpdateSlot(*_wares[static_cast<std::size_t>(index)], UIItemListSlot::ePosType::Store);
}

void UIStorePanel::FillEvent(int index, UIEventStoreListSlot& slot) {
  slot.UpdateSlot(*_wares[static_cast<std::size_t>(index)]);
}

// ---- A ware is tapped

static void ShowHeroine(const CharData& heroine, int tab, int costume = 0) {
  UIValue& values = UIValue::Instance();
  values.SetValue(EParamType::CharSelUID, heroine.CUID);
  values.SetValue(EParamType::CharSelTableID, heroine.TableID);
  values.SetValue(EParamType::CharInfoTab, tab);
  // Without a costume the value set earlier is left as it is, not cleared.
  if (costume != 0) values.SetValue(EParamType::CharCostumeID, costume);
  OpenPanel(LobbyUIManager::ePANELTYPE::CHARINFO);
}

void UIStorePanel::OnClickSlot(const DisplayGoods& ware) {
  enum { kStatus = 0, kCostumes = 4 };  // tabs of a heroine
  if (bClose()) return;
  // The wardrobe is a door both ways: a tap opens its subcategory, and a tap on it while it is
  // open closes it.
  if (ware.Category == STORE_COSTUME) return OpenWardrobe(_subcategory == -1 ? ware.SubCategory : -1);
  const Product* product = Tables::Game().FindStore(ware.StoreID);
  const GameInfo& info = GameInfo::Instance();
  if (ware.Category == STORE_CHAR) {
    if (!product) return;
    // A heroine whom the player has isn't sold again; one she lacks falls through to Ask.
    if (const auto heroine = info.GetCharDataByTableID(product->ProductIndex)) return ShowHeroine(*heroine, kStatus);
  }
  if (ware.Category == STORE_COSTUME_SUB) {
    if (!product) return;
    // For a costume, Value1 is the table ID of the heroine who wears it, and ProductIndex is the
    // costume.
    if (const auto wearer = info.GetCharDataByTableID(product->Value1))
      return ShowHeroine(*wearer, kCostumes, product->ProductIndex);
    return OfferWearer();
  }
  Ask(ware);
}

// The player chose a costume for a heroine whom she doesn't have yet: offers the way to that heroine.
void UIStorePanel::OfferWearer() {
  constexpr int kGoToHer = 3051;
  // Done before the question, so the wardrobe is closed even if the player declines, and its
  // subcategory can't filter the heroines' tab.
  OpenWardrobe(-1);
  MessagePopup::OKCANCEL(eTEXTID::OK, kGoToHer, Bound(this, [this] {
                           kMainTab->SetTab(STORE_CHAR - 1, SelectEvent::Code);
                           // Needed because a tab selected by code doesn't rebuild the screen.
                           InitComponent();
                         }));
}

void UIStorePanel::Ask(const DisplayGoods& ware) {
  const ePOPUPGOODSTYPE goods =
      ware.Category == STORE_FRIENDPOINT ? ePOPUPGOODSTYPE::FRIENDPOINT_NONE_BTN : ePOPUPGOODSTYPE::MPOINT_NONE_BTN;
  // Renewal and not InitComponent, so that the list keeps its place after the purchase.
  StorePurchase::Ask(ware, goods, Bound(this, [this] { Renewal(true); }));
}

// ---- Other shops, and what the law wants to be told

void UIStorePanel::OnClick_CashBtn() {
  GameSupport::PaymentAgreement_Cash();
}
void UIStorePanel::OnClick_PackageBtn() {
  GameSupport::PaymentAgreement_Package(0, "PackagePopup");
}
void UIStorePanel::OnClick_PaymentBtn() {
  MoneyShop::ShowPaymentLaw();
}
void UIStorePanel::OnClick_CommercialBtn() {
  MoneyShop::ShowCommerceLaw();
}
